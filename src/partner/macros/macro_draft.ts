import { ChangeNotifier } from '../../app/kit/change_notifier';
import { S } from '../../app/text/partner_s';
import { stepKeyName } from '../pad/definitions';
import type { Device } from '../pad/devices';
import type { MacroEntry } from '../server/profile_entries';
import { type MacroRow, macroJsonOf, rowsOf } from './macro_row';

const newRow = (index: number): MacroRow => ({
  index,
  keyText: S.key_C,
  mapList: [],
  keyNameList: [],
  duration: 200,
  interval: 100,
  showUpLine: false,
  showDownLine: false,
  showInterval: false,
  showAdd: true,
});

/** Says of each row what stands above and below it. */
const joined = (rows: MacroRow[]) =>
  rows.map((row, at) => {
    const isLast = at === rows.length - 1;
    return { ...row, showUpLine: at > 0, showDownLine: !isLast, showInterval: !isLast };
  });

function readableRows(macroJson: string) {
  try {
    return rowsOf(macroJson);
  } catch {
    return [];
  }
}

/** A macro that is being changed. New rows are part of it from the next change on. */
export class MacroDraft extends ChangeNotifier {
  rows: MacroRow[];
  /** Nobody can read the rows that it had. */
  readonly isBroken: boolean;

  /** `onChange` gets the macro as it is now, for the pad to run it. */
  constructor(
    public macro: MacroEntry,
    private readonly device: Device,
    private readonly maxRows: number,
    private readonly onChange: (macro: MacroEntry) => void,
  ) {
    super();
    this.rows = readableRows(macro.macroJson);
    this.isBroken = !this.rows.length && macro.macroJson !== '';
    if (this.rows.length) onChange(macro);
    else {
      this.macro = { ...macro, macroJson: '' };
      this.rows = [newRow(0)];
    }
  }

  /** The macro with all its rows. */
  get whole(): MacroEntry {
    return { ...this.macro, macroJson: macroJsonOf(this.rows) };
  }

  get isFull() {
    return this.rows.length >= this.maxRows;
  }

  set(change: Partial<Pick<MacroEntry, 'isRepeat' | 'repeatTime'>>) {
    this.take({ ...this.macro, ...change });
  }

  setKeys(at: number, mapList: number[]) {
    const keyNameList = mapList.map((key) => stepKeyName(this.device, key));
    this.setRows({ mapList, keyNameList, keyText: keyNameList.join('+') || S.key_C }, at);
  }

  /** Changes one row, or all of them. */
  setRows(change: Partial<MacroRow>, at?: number) {
    const isMeant = (index: number) => at === undefined || at === index;
    this.show(this.rows.map((row, index) => (isMeant(index) ? { ...row, ...change } : row)));
    this.take(this.whole);
  }

  add(after: number) {
    if (this.isFull) return;
    this.show(this.rows.toSpliced(after + 1, 0, newRow(after + 1)));
  }

  remove(at: number) {
    if (this.rows.length === 1) return;
    this.show(this.rows.toSpliced(at, 1));
    this.take(this.whole);
  }

  clear() {
    this.show([newRow(0)]);
  }

  private show(rows: MacroRow[]) {
    this.rows = joined(rows);
    this.notifyListeners();
  }

  private take(macro: MacroEntry) {
    this.macro = macro;
    this.onChange(macro);
    this.notifyListeners();
  }
}
