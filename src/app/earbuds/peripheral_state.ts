/** The state of an earbud link. */
export type PeripheralState = 'SCANING' | 'SCANEND' | 'CONNECTING' | 'CONNECTED' | 'DISCONNECTED';

/** The state of a firmware or voice transfer to the earbuds. */
export type PeripheralOtaState = 'IDLE' | 'UPDATING' | 'SUCCESS' | 'ERROR';
