import { firstValueFrom, ReplaySubject, Subject, timeout } from 'rxjs';
import { BluetoothManagerCenter } from '../../app/bluetooth/bluetooth_manager_center';
import { frameOf, packetsOf } from '../../app/bluetooth/packets';
import { withoutPadding } from '../../app/bluetooth/without_padding';
import { restAfter } from '../../app/kit/patience';
import { pause } from '../../app/kit/pause';
import type { BleDevice } from '../../plugins/bluetooth_le/bluetooth_le';
import { GamepadSet30 } from '../record/gamepad_set30';
import { KnownPad } from './known_pad';
import { hexOf, PadConnection, say } from './pad_connection';
import {
  Command,
  commit,
  isReplyTo,
  questionOf,
  questions,
  recordPackets,
  valuesIn,
} from './pad_frames';
import { RecordReader, recordValues } from './record_reader';

/** Milliseconds that whoever needs the pad's id waits for it. */
const PATIENCE = 5000;
/** How often the pad is asked something. */
const TRIES = 10;
/** Milliseconds between the steps of what the pad is to keep. */
const REST = 200;
/** Milliseconds after which a pad tells what it was given, and not what it held before. */
const SETTLING = 1000;
/** Milliseconds that an open editor waits for a pad that has dropped. No new firmware gets on it meanwhile. */
const ABSENCE = 20_000;

/**
 * One connection with a pad, and all that the pad has told in it. The next connection is another
 * object, so that nothing of one pad is ever taken for another's. Only a pad that drops while an editor
 * is open may come back to the same one.
 */
export class Pad extends KnownPad {
  /** Whatever the pad says, until it goes. */
  readonly told = new Subject<Uint8Array>();
  /** By which the phone knows it, also when it has gone. */
  device?: BleDevice;
  /** The pad has gone. What it told stays here, for those who still show it. */
  closed = false;
  /** How often the pad was asked for its configuration and hasn't told it yet: it may be slow. */
  owed = 0;

  private connection = new PadConnection();
  private ids = new ReplaySubject<string>(1);
  private readonly reader = new RecordReader();
  /** The questions that wait for their answer. */
  private readonly asked = new Set<number[]>();
  private reading?: Promise<void>;
  /** Until then, the pad may tell the report rate that it had before. */
  private settled = 0;
  /** What the pad was given to keep. Until it has `settled`, it may tell another configuration. */
  private given = { record: '', settled: 0 };
  /** Gives the pad what the open editor has. */
  private trial?: () => Promise<unknown>;

  /** The pad has dropped, and may come back. */
  get isAway() {
    return this.connection.closed && !this.closed;
  }

  /** The pad's id, once lists and transfers can begin. Fails when the pad goes or stays silent. */
  get known() {
    return firstValueFrom(this.ids.pipe(timeout(PATIENCE)));
  }

  /** Ends when the pad can be spoken to, and fails when it can't. */
  async open(device: BleDevice) {
    this.device = device;
    if (this.isAway) this.connection = new PadConnection();
    this.owed = 0;
    await this.connection.open(device, (bytes) => this.receive(bytes));
    this.notifyListeners();
    void this.insist(async () => this.trial?.());
    void this.readAll();
  }

  /** The connection has ended. An open editor waits a while for the next one. */
  drop() {
    const { connection } = this;
    connection.unsubscribe();
    if (!this.trial) return this.close();
    this.ids = new ReplaySubject(1);
    this.notifyListeners();
    setTimeout(() => {
      if (this.connection === connection) this.giveUp();
    }, ABSENCE);
  }

  /** Waits no longer. Other pads may have been heard already, and then are told only by a new search. */
  private giveUp() {
    this.close();
    BluetoothManagerCenter.goOn();
  }

  close() {
    this.closed = true;
    this.connection.unsubscribe();
    this.told.complete();
    this.ids.complete();
    this.notifyListeners();
  }

  write(frame: number[]) {
    return this.connection.write('frames', frame);
  }

  /** Holds off all other whole transfers meanwhile. Single frames need no turn. */
  alone<T>(work: () => Promise<T>) {
    return this.connection.alone(work);
  }

  /**
   * Holds off all other whole transfers meanwhile. Of works that wait with the same command, only the
   * last is done. Fails when the pad doesn't take it at once: then it gets it later.
   */
  untilTaken(command: number | string, work: () => Promise<unknown>) {
    return this.connection.untilTaken(command, work);
  }

  /** Asks the pad for all that it tells of itself. Never fails: ends when the id is known, or can't be. */
  readAll() {
    this.reading ??= this.askAll().finally(() => {
      this.reading = undefined;
    });
    return this.reading;
  }

  /** An editor opens. Until it has closed, a pad that drops may come back to it. */
  beginTrial() {
    this.trial = async () => {};
  }

  /** Lets the pad have what the editor has now, and again whenever it comes back. */
  tryOut(trial: () => Promise<unknown>) {
    if (this.trial) this.trial = trial;
    return trial();
  }

  endTrial() {
    this.trial = undefined;
    if (this.isAway) this.giveUp();
  }

  /** Lets the pad report its keys. Nothing ends that but the connection. */
  testModeSwitch() {
    return this.write(frameOf(Command.testMode, [1]));
  }

  getInputModel() {
    return this.ask(questions.inputMode);
  }

  /** Lets the pad tell its configuration, and answers it whole: not one that it is about to replace. */
  getDeviceConfig() {
    return this.alone(async () => {
      const told = await this.readRecord();
      const { record, settled } = this.given;
      if (performance.now() >= settled || `${new GamepadSet30(told).toList(this)}` === record)
        return told;
      await pause(SETTLING);
      return this.readRecord();
    });
  }

  /** Sets how often the pad reports, for good. Fails when the pad isn't reached. */
  async writeDpiConfig(level: number) {
    try {
      await this.write(frameOf(Command.reportRate, [level & 0x0f]));
      await this.writeDevice();
      this.keep({ dpiLevel: level });
    } finally {
      this.settled = performance.now() + SETTLING;
      // The pad may have taken it all the same.
      void pause(SETTLING).then(() => this.insistOn(questions.reportRate));
    }
  }

  /** Lets the pad keep what it was sent. */
  writeDevice() {
    return this.write(commit);
  }

  /** For those who are `alone`. `rest`: milliseconds after each packet. */
  async sendInPackets(command: number, data: number[], rest?: number) {
    for (const packet of packetsOf(command, data, this.subpackageLength)) {
      await this.write(packet);
      if (rest) await pause(rest);
    }
  }

  /**
   * Lets the pad work with a configuration, as that stands when its turn comes. Of quick changes
   * only the newest is sure to be sent.
   */
  writeDeviceConfig(set: GamepadSet30) {
    return this.connection.latest(Command.writeRecord, async () => {
      for (const packet of this.packetsWith(set)) await this.write(packet);
    });
  }

  /**
   * Lets the pad work with a configuration and keep it, then reads what it holds. Goes on to the end
   * without the page that wanted it, and fails when the pad leaves a step unanswered.
   */
  async apply(set: GamepadSet30) {
    // Until it takes them, the pad may tell a vibration that was only tried out.
    const packets = this.packetsWith(set);
    const wanted = `${set.toList(this)}`;
    const readAgain = () => void this.insist(() => this.getDeviceConfig());
    let tries = 0;
    try {
      await this.connection.untilTaken(Command.writeRecord, async () => {
        if (++tries > TRIES) return;
        for (const frames of [packets, [commit]]) {
          const isReply = (bytes: Uint8Array) => isReplyTo(frames[0] ?? [], bytes);
          await this.connection.exchange({ frames, isReply, patience: PATIENCE });
          await pause(REST);
        }
        this.given = { record: wanted, settled: performance.now() + SETTLING };
        if (tries > 1) void pause(SETTLING).then(() => this.trial || readAgain());
      });
      return await this.getDeviceConfig();
    } catch (error) {
      // The pad may have taken it all the same.
      readAgain();
      throw error;
    }
  }

  /** For those who are `alone`. If a packet gets lost, asks again. */
  private async readRecord() {
    const { record } = this;
    const question = {
      frames: [questions.record],
      isReply: () => this.record !== record,
      patience: (PATIENCE - restAfter(1)) / 2,
    };
    const ask = () => {
      this.owed++;
      return this.connection.exchange(question);
    };
    await ask().catch(() => pause(restAfter(1)).then(ask));
    return this.record;
  }

  private packetsWith(set: GamepadSet30) {
    const record = set.toList(this);
    if (record.length !== this.configLength) throw new Error('The pad has another configuration');
    return recordPackets(record, this.subpackageLength);
  }

  /** Each answer names its command, so that no question waits for another or for a transfer. */
  private async ask(frame: number[]) {
    const isReply = (bytes: Uint8Array) => isReplyTo(frame, bytes);
    this.asked.add(frame);
    return this.connection
      .exchange({ frames: [frame], isReply })
      .finally(() => this.asked.delete(frame));
  }

  private insistOn(question: number[]) {
    return this.insist(() => this.ask(question));
  }

  /** Tries again when the pad says nothing. Answers nothing when all was in vain. */
  private async insist<T>(question: () => Promise<T>) {
    for (let tries = 1; tries <= TRIES && !this.connection.closed; tries++) {
      try {
        return await question();
      } catch (error) {
        say(error);
        await pause(restAfter(tries));
      }
    }
    return undefined;
  }

  private async askAll() {
    const version = await this.insistOn(questions.zkmVersion);
    const id = version && (await this.insistOn(questions.id));
    // Without a firmware version the pad stays without an id.
    if (!id || !this.connection.find('firmwareVersion')) return;
    void this.insistOn(questions.inputMode);
    const firmware = await this.insist(() => this.connection.read('firmwareVersion'));
    if (!firmware) return;
    void this.insistOn(questions.battery);
    // What is tried out may be newer than what the pad would tell.
    if (!this.trial) void this.insist(() => this.getDeviceConfig());
    const devUuid = hexOf(id.subarray(3, 11)).join('');
    const firmwareVersion = withoutPadding(String.fromCharCode(...firmware));
    this.keep({ devUuid, firmwareVersion });
    this.ids.next(devUuid);
  }

  private receive(bytes: Uint8Array) {
    const record = this.reader.take(bytes);
    if (record && this.owed) this.owed--;
    const values = record ? recordValues(record, this.zkmVersion) : valuesIn(bytes);
    const question = questionOf(bytes);
    const isFormer = question === questions.reportRate && performance.now() < this.settled;
    const isNew = values !== undefined && !isFormer && this.keep(values);
    // What comes unasked may be late, and no longer true.
    if (isNew && question && !this.asked.has(question)) void this.insistOn(question);
    if (question === questions.inputMode && this.isXinput) void this.insistOn(questions.reportRate);
    if (bytes.length) this.told.next(bytes);
  }
}
