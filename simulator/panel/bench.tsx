import { X } from 'lucide-preact';
import { render } from 'preact';
import { useState } from 'preact/hooks';
import type { push } from '../../src/app/kit/navigation/navigation';
import type { Neighbour } from '../accessories/surround';
import type { SimulatedPhone } from '../phone/simulated_phone';
import styles from './bench.module.css';
import type { BenchRow } from './bench_row';
import { phoneRows } from './phone_rows';
import { Rows } from './rows';
import { sampleArguments } from './sample_arguments';
import { offerRow, serviceRows } from './service_rows';

interface BenchProps {
  phone: SimulatedPhone;
  neighbours: Neighbour[];
  openPage: typeof push;
  /** Closes the bench where it stands over the phone. */
  uncover(): void;
}

/** Everything around the app that a tester can set or set off. */
function Bench({ phone, neighbours, openPage, uncover }: BenchProps) {
  const [rows] = useState(() => phoneRows(phone));
  const open = (name: string, args: unknown[]) => {
    uncover();
    void (openPage as (name: string, ...args: unknown[]) => Promise<unknown>)(name, ...args);
  };

  return (
    <div className={styles.bench}>
      <button type="button" className={styles.close} onClick={uncover} aria-label="Close the bench">
        <X size={20} />
      </button>
      <div>
        {neighbours.map((neighbour) => (
          <Section
            key={neighbour.accessory.name}
            name={neighbour.accessory.name}
            read={() => rowsOf(phone, neighbour)}
            folded
          />
        ))}
        <Section name="Services" read={() => serviceRows(phone.texts)} folded />
        <Section name="App" read={rows.app} />
        <Section name="Overlays" read={rows.overlays} />
      </div>
      <div>
        <Section name="Phone" read={rows.connections} />
        <Section name="Permissions" read={rows.permissions} />
        <Section name="Build" read={rows.build} />
      </div>
      <Pages open={open} />
    </div>
  );
}

const beginsWithSwitch = ([first]: BenchRow[]) =>
  first !== undefined && 'value' in first && typeof first.value === 'boolean';
function rowsOf(phone: SimulatedPhone, { accessory, link }: Neighbour): BenchRow[] {
  const near = accessory.near ?? accessory.inReach;
  return [
    { label: 'On and near', value: near.value, set: (on) => near.next(on) },
    ...(link?.rows?.() ?? []),
    ...accessory.rows(),
    ...(accessory.updates ?? []).map((update) =>
      offerRow(phone.texts, update, `Update to ${update.version}`),
    ),
  ];
}

interface SectionProps {
  name: string;
  read: () => BenchRow[];
  /** Shows only a switch that comes first, until it is unfolded. */
  folded?: boolean;
}

function Section({ name, read, folded = false }: SectionProps) {
  const hasSwitch = folded && beginsWithSwitch(read());
  return (
    <section className={styles.section} aria-label={name}>
      {hasSwitch && (
        <div className={styles.first}>
          <Rows read={() => read().slice(0, 1)} />
        </div>
      )}
      <details open={!folded}>
        <summary>{name}</summary>
        <Rows read={hasSwitch ? () => read().slice(1) : read} />
      </details>
    </section>
  );
}

function Pages({ open }: { open(name: string, args: unknown[]): void }) {
  const [search, setSearch] = useState('');
  const found = Object.entries(sampleArguments).filter(([name]) =>
    name.toLowerCase().includes(search.trim().toLowerCase()),
  );
  return (
    <section className={`${styles.section} ${styles.pages}`} aria-label="Pages">
      <input
        type="search"
        placeholder="Find a page"
        aria-label="Find a page"
        value={search}
        onInput={(event) => setSearch(event.currentTarget.value)}
        onKeyDown={(event) => event.key === 'Escape' && event.stopPropagation()}
      />
      <ul>
        {found.map(([name, args]) => (
          <li key={name}>
            <button type="button" onClick={() => open(name, args)}>
              {name}
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}

export function drawBench(place: Element, props: BenchProps) {
  if (!place.hasChildNodes()) render(<Bench {...props} />, place);
}
