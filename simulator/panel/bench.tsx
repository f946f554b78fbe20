/*
 * Draws the tester's bench: the accessories, foldable sections of rows and a searchable list of
 * pages. Sections and accessories hand functions, not finished rows, to `Rows`, which calls them
 * at each draw, so the bench shows the present state without subscribing to it. Changes go
 * straight into the phone, the accessory or the stored switches through the rows' setters. Opening
 * a page first uncovers the app and then calls the given `open`.
 */
import { X } from 'lucide-preact';
import { type ComponentChildren, render } from 'preact';
import { useState } from 'preact/hooks';
import type { push, RouteName } from '../../src/app/kit/navigation/navigation';
import type { Neighbour } from '../accessories/surround';
import type { SimulatedPhone } from '../phone/simulated_phone';
import styles from './bench.module.css';
import { type BenchRow, switchRow } from './bench_row';
import { phoneRows } from './phone_rows';
import { Rows, useSteadyRedraw } from './rows';
import { sampleArguments } from './sample_arguments';
import { offerRow, serviceRows } from './service_rows';

/** Opens one of the app's pages. */
export type Open = typeof push;

interface BenchProps {
  phone: SimulatedPhone;
  neighbours: Neighbour[];
  open: Open;
  /** It stands over the phone, where it finds less room. */
  isCover: boolean;
  /** Closes the bench where it stands over the phone. */
  uncover(): void;
}

/** Everything around the app that a tester can set or set off. */
function Bench({ phone, neighbours, open, isCover, uncover }: BenchProps) {
  // Built once for each mounted bench. `phoneRows` keeps the settings from the moment of its call
  // and the typed tab message in its closure; building it at each draw would reset both, and the
  // row that asks for a restart would never appear.
  const [rows] = useState(() => phoneRows(phone));
  // The bench gives way before the page opens, so that it doesn't cover it. The cast is needed
  // because the name comes from a list, where the compiler can't pair it with its arguments.
  const openPage: OpenPage = (name, args) => {
    uncover();
    void (open as (name: string, ...args: unknown[]) => Promise<unknown>)(name, ...args);
  };

  // `Fold` reads `isOpen` at its first draw alone, so a later change of `isCover` neither folds
  // nor unfolds a section.
  return (
    <div className={styles.bench}>
      <button type="button" className={styles.close} onClick={uncover} aria-label="Close the bench">
        <X size={20} />
      </button>
      <Accessories phone={phone} neighbours={neighbours} />
      <div>
        <Section name="App" read={rows.app} isOpen />
        <Section name="Phone" read={rows.connections} isOpen={!isCover} />
        <Section name="Permissions" read={rows.permissions} isOpen={!isCover} />
        <Section name="Overlays" read={rows.overlays} />
        <Section name="Services" read={() => serviceRows(phone.texts)} />
        <Section name="Build" read={rows.build} />
      </div>
      <PageList open={openPage} />
    </div>
  );
}

function Accessories({ phone, neighbours }: Pick<BenchProps, 'phone' | 'neighbours'>) {
  // Nothing here subscribes to the links or to `near`, so this redraw is what brings the
  // "connected" mark and the switch up to date.
  useSteadyRedraw();
  return (
    <div className={`${styles.section} ${styles.accessories}`}>
      <h2>Accessories</h2>
      {neighbours.map((neighbour) => (
        <Accessory key={neighbour.accessory.name} phone={phone} neighbour={neighbour} />
      ))}
    </div>
  );
}

function Accessory({ phone, neighbour }: { phone: SimulatedPhone; neighbour: Neighbour }) {
  const { accessory, link } = neighbour;
  const { name, kind, near } = accessory;
  // A function, so that each draw reads the link and the accessory afresh. Where there is no link,
  // or no updates, that part is an empty list. The labels serve as keys in `Rows` and must differ
  // within one accessory.
  const rows = () => [
    ...(link?.rows?.() ?? []),
    switchRow('Stay silent', accessory, 'silent'),
    ...accessory.rows(),
    ...(accessory.updates ?? []).map((update) => {
      const { version, edition } = update;
      // Version 1.2 with the edition "blue" reads "Update to 1.2, blue"; without an edition the
      // comma goes too.
      const label = `Update to ${version}${edition ? `, ${edition}` : ''}`;
      return offerRow(phone.texts, update, label);
    }),
  ];
  // A row is held when it has a value and no `set` key, so it is for reading alone. Buttons have
  // no `value` and fall into the other list with the settable rows. The test is for the key
  // itself: a row with `set: undefined` would not count as held.
  const isHeld = (row: BenchRow) => 'value' in row && !('set' in row);
  return (
    <section aria-label={name}>
      <Fold
        group="accessory"
        title={
          <>
            {name.replace('Varnel Kite ', '')}
            {kind && <small> · {kind}</small>}
            {link?.isConnected && <em>connected</em>}
          </>
        }
      >
        <div className={styles.held}>
          <Rows read={() => rows().filter(isHeld)} />
        </div>
        <Rows read={() => rows().filter((row) => !isHeld(row))} />
      </Fold>
      <input
        type="checkbox"
        role="switch"
        aria-label="On and near"
        aria-checked={near.value}
        checked={near.value}
        onChange={(event) => near.next(event.currentTarget.checked)}
      />
    </section>
  );
}

interface SectionProps {
  name: string;
  read: () => BenchRow[];
  isOpen?: boolean;
}

const Section = ({ name, read, isOpen }: SectionProps) => (
  <section className={styles.section} aria-label={name}>
    <Fold title={name} isOpen={isOpen}>
      <Rows read={read} />
    </Fold>
  </section>
);

interface FoldProps {
  title: ComponentChildren;
  isOpen?: boolean;
  /** Of each group one is open. */
  group?: string;
  children: ComponentChildren;
}

/** A title that unfolds what belongs to it. */
function Fold({ title, isOpen: isOpenAtFirst = false, group, children }: FoldProps) {
  // The state follows the element's toggle event, also when the browser closes this fold because
  // another of the same group opened. Children are mounted just while it is open, so the redraw
  // timers of folded rows don't run.
  const [isOpen, setOpen] = useState(isOpenAtFirst);
  return (
    <details name={group} open={isOpen} onToggle={(event) => setOpen(event.currentTarget.open)}>
      <summary>{title}</summary>
      {isOpen && children}
    </details>
  );
}

type OpenPage = (name: string, args: unknown[]) => void;

function PageList({ open }: { open: OpenPage }) {
  const [search, setSearch] = useState('');
  // An empty search matches every name. Spaces around the search and the case of letters don't
  // matter: " HOME " finds a name that contains "home".
  const found = (Object.keys(sampleArguments) as RouteName[]).filter((name) =>
    name.toLowerCase().includes(search.trim().toLowerCase()),
  );
  // Escape stops at the search field, so key handlers on the elements around it don't hear it;
  // other keys pass.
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
        {found.map((name) => (
          <li key={name}>
            <button type="button" onClick={() => open(name, sampleArguments[name])}>
              {name}
            </button>
          </li>
        ))}
      </ul>
    </section>
  );
}

/**
 * Draws into an empty place and otherwise does nothing, so repeated calls keep the open folds and
 * the search. The props of such a later call are ignored.
 */
export function drawBench(place: Element, props: BenchProps) {
  if (!place.hasChildNodes()) render(<Bench {...props} />, place);
}
