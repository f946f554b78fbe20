import { S } from '../text/s';

/** Stands in for every page that is not built yet. */
export function LaterPage({ name }: { name: string }) {
  return (
    <main>
      <p>This page is still being built: {name}</p>
      <p>{S.known}</p>
    </main>
  );
}
