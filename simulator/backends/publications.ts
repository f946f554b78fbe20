/** An update that the services know of. */
export interface Update {
  /** What the app names when it asks for it. */
  target: string;
  version: string;
  /** Tells it apart from the accessory's other updates. */
  edition?: string;
  /** The name of its file. */
  file: string;
  /** On offer from the start. */
  isOffered?: boolean;
}

/** A pack of prompts. */
export interface Voice {
  id: string;
  title: string;
  description: string;
}

/** What the services hand out beside the updates' descriptions. */
export interface Publications {
  /** By their paths. Files are made when they are first asked for. */
  files: Record<string, () => Uint8Array>;
  voices?: Voice[];
}
