const write = (print: (line: string) => void, tag: string, message: unknown) => {
  if (import.meta.env.DEV && import.meta.env.MODE !== 'test') print(`${tag} , ${message}`);
};

/** The tagged log: details with `d`, what happened with `i`. Silent in release builds. */
export const Log = {
  d: (tag: string, message: string) => write(console.debug, tag, message),
  i: (tag: string, message: unknown) => write(console.info, tag, message),
};
