import type { ComponentChildren } from 'preact';
import { useEffect } from 'preact/hooks';
import { system } from '../../../plugins/phone/system';
import styles from './stage.module.css';
import { stage } from './stage_place';

/** What the app plays on. In landscape it turns itself where the phone stays upright. */
export function Stage({
  landscape,
  children,
}: {
  landscape: boolean;
  children: ComponentChildren;
}) {
  useEffect(() => {
    void system.setOrientations([landscape ? 'landscapeRight' : 'portraitUp']);
    void system.setSystemBars(landscape ? 'hidden' : 'transparent');
  }, [landscape]);
  return (
    <div ref={stage} className={`${styles.stage} ${landscape ? styles.landscape : ''}`}>
      {children}
    </div>
  );
}
