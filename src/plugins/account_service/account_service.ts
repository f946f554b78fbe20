import { MethodChannel } from '../channel';

export type AccountMethods = {
  /** Ends once the stored record is gone; fails when the user stays signed in. */
  signOut(): void;
};

export type AccountCalls = {
  /** Someone has signed in; the record as JSON. */
  accountLogin(record: string): void;
};

const channel = new MethodChannel<AccountMethods, AccountCalls>('account_service');

/**
 * The service on the phone where users of the brand sign in and out. It leaves the account record as
 * JSON in the app's preference `vk_user_info`.
 */
export const accountService = {
  signOut: () => channel.invoke('signOut'),
  onLogin: (accountLogin: AccountCalls['accountLogin']) => channel.answer({ accountLogin }),
};
