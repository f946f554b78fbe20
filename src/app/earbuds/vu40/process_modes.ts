/** What the VU40 earbuds keep in one byte. */
export interface ProcessMode {
  /** 0 noise reduction, 1 normal, 2 transparent. */
  earphoneMode: number;
  /** How noise is reduced: 0 wind, 1 deep, 2 balanced, 3 mild, 4 self-adaptive. */
  fitMode: number;
  /** 0 music, 1 games. */
  musicGameMode: number;
}

/** The bytes of noise reduction by its levels, those for music and those for games. */
const reductions = [
  [0x18, 0x12, 0x13, 0x14, 0x10],
  [0x19, 0x15, 0x16, 0x17, 0x11],
];
const others = [0x00, 0x20];
const DEEP = 1;

/** The byte that stands for a mode. */
export function modeToCommand({ earphoneMode, fitMode, musicGameMode }: ProcessMode) {
  const other = others[earphoneMode - 1];
  if (other !== undefined) return other + musicGameMode;
  return reductions[musicGameMode]?.[fitMode] ?? 0x12;
}

/** The mode that a byte stands for; undefined for one that stands for none. */
export function commandToMode(command: number): ProcessMode | undefined {
  const musicGameMode = reductions.findIndex((levels) => levels.includes(command));
  const fitMode = reductions[musicGameMode]?.indexOf(command);
  if (fitMode !== undefined) return { earphoneMode: 0, fitMode, musicGameMode };
  const other = others.indexOf(command & ~1);
  return other < 0
    ? undefined
    : { earphoneMode: other + 1, fitMode: DEEP, musicGameMode: command & 1 };
}
