import { Mutex } from 'async-mutex';
import { useEffect, useState } from 'preact/hooks';
import { ChangeNotifier, useModel } from '../../app/kit/change_notifier';
import { showLoadingDialog, whileLoading } from '../../app/kit/dialogs/loading_dialog';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { S } from '../../app/text/partner_s';
import { ChangeTimeDialog } from '../kit/change_time_dialog';
import type { Pad } from '../pad/pad';
import { say } from '../pad/pad_connection';
import { type Answer, profilesOf, showServerError } from '../server/profile_server';

type Server = ReturnType<typeof profilesOf>;
type Listed = { id: number };

/** Stores what an editor has made. Answers whether that may close; if not, the user has read why. */
export type Store<Saved> = (saved: Saved) => Promise<boolean>;

/** What the server answered; when it didn't do as it was asked, the user reads why. */
export function dataOf<Data>({ code, data }: Answer<Data>) {
  if (data === undefined) showServerError(code);
  return data;
}

const isLike = (wanted: object) => (profile: object) =>
  Object.entries(wanted).every(([name, value]) => Reflect.get(profile, name) === value);

/** The profiles of one kind that the server keeps for a pad. */
export class ProfileList<Profile extends Listed> extends ChangeNotifier {
  /** Nothing until the server has told them; they stay when it can't tell them again. */
  profiles?: readonly Profile[];
  hasFailed = false;
  readonly server: Server;
  /** An editor is open, and the pad tries out what it has. */
  protected isEditing = false;
  /** The server may have done what the list doesn't show: an answer is awaited, or got lost. */
  protected isUnsure = false;
  private readonly turns = new Mutex();
  /** Older readings no longer count. */
  protected newestReading?: object;

  constructor(
    readonly pad: Pad,
    private readonly query: (server: Server) => Promise<Answer<Profile[]>>,
  ) {
    super();
    this.server = profilesOf(pad);
  }

  /** Reads the list as soon as the pad's id is known. Never fails. */
  async load(isQuiet = false) {
    const reading = {};
    this.newestReading = reading;
    this.show(this.profiles);
    // Whoever edits has the id already; the pad may be away, and what it tries out is not its own.
    const isReady = this.isEditing || (await this.isReady());
    const answer = isReady && (await this.query(this.server));
    if (this.newestReading !== reading) return;
    const profiles = answer && (isQuiet ? answer.data : dataOf(answer));
    if (profiles) this.isUnsure = false;
    this.show(profiles || this.profiles, !profiles);
  }

  /**
   * Lets the server change something and reads the list anew, under a spinner. Changes take turns;
   * `request` may find then that there is nothing to ask for. Answers what came of it: when the answer
   * gets lost, the profile that is new in the list and as `wanted`. `held` is what the list has then,
   * also when it can't be read. `words` stand under the spinner.
   */
  change<Data>(
    request: () => Promise<Answer<Data>> | undefined,
    wanted?: Partial<Profile>,
    held = (profiles: readonly Profile[], _data: Data) => profiles,
    words?: () => string,
  ) {
    const find = () => (wanted && this.profiles?.filter(isLike(wanted))) ?? [];
    const read = async (isQuiet?: boolean) => {
      const { length } = find();
      await this.load(isQuiet);
      return find()[length];
    };
    const changing = async () => {
      if (this.isUnsure) {
        const found = await read();
        if (found || this.isUnsure) return found;
      }
      const asked = request();
      if (!asked) return undefined;
      this.isUnsure = true;
      const answer = await asked;
      const { data } = answer;
      this.isUnsure = data === undefined;
      if (data) this.profiles = this.profiles && held(this.profiles, data);
      const found = answer.isLate ? undefined : await read(this.isUnsure);
      return data ?? found ?? dataOf(answer);
    };
    // Nobody goes on in an editor that is about to close.
    const dismissible = !this.isEditing;
    return whileLoading(this.turns.runExclusive(changing), { dismissible, words });
  }

  /** Lets the server store a profile, or new values of one. */
  put(
    request: () => Promise<Answer<Partial<Profile> & Listed>> | undefined,
    wanted?: Partial<Profile>,
    words?: () => string,
  ) {
    const held = (profiles: readonly Profile[], stored: Partial<Profile> & Listed) =>
      profiles.some(({ id }) => id === stored.id)
        ? profiles.map((one) => (one.id === stored.id ? { ...one, ...stored } : one))
        : [...profiles, stored as Profile];
    return this.change(request, wanted, held, words);
  }

  remove(id: number, send: (id: number) => Promise<Answer<boolean>>) {
    const held = (profiles: readonly Profile[]) => profiles.filter((one) => one.id !== id);
    return this.change(() => send(id), undefined, held);
  }

  /** Asks for a new name, which `send` gives to the server. */
  async rename(send: (name: string) => Promise<Answer<Partial<Profile> & Listed>>) {
    const name = await ChangeTimeDialog.askName(() => S.menu_rename);
    if (name) await this.put(() => send(name));
  }

  /**
   * Lets the user edit something in an editor that stays open until `send` has stored it. Answers
   * whether it was stored.
   */
  protected async store<Saved>(
    openEditor: (store: Store<Saved>) => Promise<unknown>,
    send: (saved: Saved) => Promise<unknown>,
  ) {
    let storing = Promise.resolve(false);
    this.isEditing = true;
    this.pad.beginTrial();
    await openEditor((saved) => {
      storing = send(saved).then(Boolean, (error) => {
        this.tellFailure(error);
        return false;
      });
      return storing;
    });
    // A pad that goes takes the editor along, whatever is being stored.
    const isStored = await storing;
    // One that has dropped may be about to come back, and then gets what it is to end with.
    if (this.pad.isAway) await whileLoading(this.pad.known.catch(say), { dismissible: false });
    this.pad.endTrial();
    this.isEditing = false;
    return isStored;
  }

  /** Whether the pad has told what its profiles need. */
  get isKnown() {
    return this.pad.devUuid !== '';
  }

  /** Waits until profiles can be made, if need be. When they can't, the user is told. */
  protected async canMake() {
    return this.isKnown || this.isAwaited();
  }

  /** Whether the pad can be worked with, before the user has dismissed the spinner. */
  protected async isAwaited() {
    const loading = showLoadingDialog();
    const isReady = await Promise.race([this.isReady(), loading.closed.then(() => false)]);
    loading.close();
    return isReady;
  }

  /** Whether the pad can be worked with; else the user is told. */
  protected async isReady() {
    try {
      await this.connect();
      return true;
    } catch (error) {
      this.tellFailure(error);
      return false;
    }
  }

  /** Tells the user that the pad didn't do as it was asked. When it has gone, its home says so. */
  protected tellFailure(error: unknown) {
    say(error);
    if (!this.pad.closed) showErrorToast(S.timeoutConnectError);
  }

  /** Fails when the pad doesn't tell what the list needs to know. */
  protected async connect() {
    const { pad } = this;
    if (!pad.devUuid) void pad.readAll();
    await pad.known;
  }

  private show(profiles?: readonly Profile[], hasFailed = false) {
    Object.assign(this, { profiles, hasFailed });
    this.notifyListeners();
  }
}

/** The calling page's own list, which loads with it. */
export function useProfileList<List extends ProfileList<Listed>>(create: () => List) {
  const list = useModel(useState(create)[0]);
  useEffect(() => void list.load(), [list]);
  return list;
}
