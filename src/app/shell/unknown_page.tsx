import { WhiteAppBar } from '../kit/lists/white_app_bar';

/** Stands where a name leads nowhere. */
export default function UnknownPage({ name }: { name: string }) {
  return (
    <main style={{ display: 'grid', gridTemplateRows: 'auto 1fr', height: '100%' }}>
      <WhiteAppBar title="" />
      <p style={{ placeSelf: 'center', padding: 24 }}>No route defined for {name}</p>
    </main>
  );
}
