/*
 * Draws bench rows and picks the control for each by what the row holds. `Rows` calls its `read`
 * function at every draw, and a shared hook causes a draw twice a second and after each change. A
 * control passes a new value to the row's setter and then asks for that redraw, so what it shows
 * comes back from the source and not from a copy. Text being typed is the exception and is held
 * until the field is left.
 */
import { useCallback, useEffect, useState } from 'preact/hooks';
import styles from './bench.module.css';
import type { BenchRow, Options } from './bench_row';

/** Draws anew twice a second, and when what it answers is called. */
export function useSteadyRedraw() {
  // The number is never read; raising it is what makes the component draw again.
  const [, count] = useState(0);
  const redraw = useCallback(() => count((draws) => draws + 1), []);
  useEffect(() => {
    const timer = setInterval(redraw, 500);
    return () => clearInterval(timer);
  }, [redraw]);
  return redraw;
}

/** The rows as they are now: read again after every change, and twice a second. */
export function Rows({ read }: { read: () => BenchRow[] }) {
  const redraw = useSteadyRedraw();

  // The label is the key, so labels must differ within a list. A row whose label changes loses its
  // state, such as a half-typed text.
  return (
    <div className={styles.rows}>
      {read().map((row) => (
        <Row key={row.label} row={row} onChange={redraw} />
      ))}
    </div>
  );
}

function Row({ row, onChange }: { row: BenchRow; onChange: () => void }) {
  // The redraw follows as soon as `press` returns. What an asynchronous action changes later
  // appears with the timer.
  if ('press' in row) {
    const press = () => {
      row.press();
      onChange();
    };
    return (
      <button type="button" className={styles.button} onClick={press}>
        {row.label}
      </button>
    );
  }
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the control stands in `Control`
    <label className={styles.row}>
      <span>{row.label}</span>
      <Control row={row as ControlProps['row']} onChange={onChange} />
    </label>
  );
}

type Value = boolean | number | string;

interface ControlProps {
  row: { value: Value; set?(value: Value): void; options?: Options; min?: number; max?: number };
  onChange(): void;
}

function Control({ row, onChange }: ControlProps) {
  const { value, options, min = 0, max = 100 } = row;
  // Comes before the tests for types, so a value without a setter is shown as plain output
  // whatever its type.
  if (!row.set) return <output>{value}</output>;
  const set = (changed: Value) => {
    row.set?.(changed);
    onChange();
  };

  if (typeof value === 'boolean')
    return (
      <input
        type="checkbox"
        role="switch"
        aria-checked={value}
        checked={value}
        onChange={(event) => set(event.currentTarget.checked)}
      />
    );
  if (typeof value === 'number')
    return (
      <>
        <input
          type="range"
          min={min}
          max={max}
          value={value}
          onInput={(event) => set(event.currentTarget.valueAsNumber)}
        />
        <output>{value}</output>
      </>
    );
  if (!options) return <TextField value={value} set={set} />;
  // `Object.entries` gives indices as names for a list, so there the label is the value: ['60',
  // '60, 90'] sets '60, 90' and not '1'. For a record the key is set and its label shown.
  return (
    <select value={value} onChange={(event) => set(event.currentTarget.value)}>
      {Object.entries(options).map(([name, label]) => (
        <option key={name} value={Array.isArray(options) ? label : name}>
          {label}
        </option>
      ))}
    </select>
  );
}

/** What is typed counts once the field is left, or with Enter. */
function TextField({ value, set }: { value: string; set(value: string): void }) {
  // Undefined means that nothing is being typed and the row's value shows. While a draft exists,
  // the steady redraws can't overwrite it. On leaving, the change event sets the value before blur
  // drops the draft.
  const [draft, setDraft] = useState<string>();
  return (
    <input
      value={draft ?? value}
      onInput={(event) => setDraft(event.currentTarget.value)}
      onChange={(event) => set(event.currentTarget.value)}
      onBlur={() => setDraft(undefined)}
    />
  );
}
