/** A pad as it leaves the factory. */
export interface PadType {
  /** The name that it advertises. */
  name: string;
  version: string;
  /** The number of its protocol. */
  protocol: string;
  recordLength: string;
  /** The length of its packets, where that doesn't follow from the protocol. */
  packetLength?: number;
}

export const padTypes: PadType[] = [
  {
    name: 'Varnel Kite Gamepad GP71',
    version: 'GP71_1.0.8',
    protocol: '49',
    recordLength: '144',
    packetLength: 20,
  },
  { name: 'VarnelKite GP72', version: 'GP72_2.1.4', protocol: '55', recordLength: '240' },
];

export const protocols = ['38', '48', '49', '52', '53', '54', '55'];
export const recordLengths = ['144', '240'];
