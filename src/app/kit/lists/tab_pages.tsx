import type { ComponentChildren, TargetedEvent } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import styles from './tab_pages.module.css';
import { TabStrip } from './tab_strip';
import { WhiteAppBar } from './white_app_bar';

interface TabPagesProps {
  title: string;
  pages: [label: string, content: ComponentChildren][];
}

/** Pages side by side, one shown at a time; a tap on its label or a swipe brings another one. */
export function TabPages({ title, pages }: TabPagesProps) {
  const [current, setCurrent] = useState(0);
  const shelf = useRef<HTMLDivElement>(null);

  // Keys scroll the page that is shown.
  useLayoutEffect(() => {
    const shown = shelf.current?.querySelector<HTMLElement>('section:not([inert])');
    shown?.focus({ preventScroll: true });
  }, [current]);

  const follow = ({ currentTarget: { scrollLeft, clientWidth } }: TargetedEvent<HTMLElement>) =>
    setCurrent(Math.round(scrollLeft / clientWidth));
  const tabs = pages.length > 1 && (
    <TabStrip
      labels={pages.map(([label]) => label)}
      current={current}
      onSelect={(index) => shelf.current?.scrollTo(index * shelf.current.clientWidth, 0)}
    />
  );
  return (
    <main className={styles.page}>
      <WhiteAppBar title={title} bottom={tabs} />
      <div ref={shelf} className={styles.shelf} onScroll={follow}>
        {pages.map(([label, content], index) => (
          <section
            key={index}
            aria-label={label}
            inert={index !== current}
            // biome-ignore lint/a11y/noNoninteractiveTabindex: keys scroll it
            tabIndex={0}
            // biome-ignore lint/a11y/noAutofocus: from the first moment on
            autoFocus={index === current}
          >
            {content}
          </section>
        ))}
      </div>
    </main>
  );
}
