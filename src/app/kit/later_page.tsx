import { Construction } from 'lucide-preact';
import type { VNode } from 'preact';
import styles from './later_page.module.css';
import { WhiteAppBar } from './lists/white_app_bar';
import { appLocale } from './locale';

/** Stands in for every page that is not built yet. */
export function LaterPage({ name }: { name: string }) {
  const isChinese = appLocale.name === 'zh_CN';
  return (
    <main className={styles.page}>
      <WhiteAppBar title="" />
      <Construction size={48} strokeWidth={1.5} />
      <h2>{isChinese ? '此页面即将推出' : 'This page comes with a later version'}</h2>
      <p>{name}</p>
    </main>
  );
}

/** A route to a page that comes later; its arguments are settled already. */
export const later = <Arguments extends unknown[] = []>(name: string) =>
  Object.assign((..._: Arguments): VNode => <LaterPage name={name} />, {
    comesLater: true,
  });
