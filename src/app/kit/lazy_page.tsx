import type { ComponentType } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { HttpError } from '../../plugins/http/http_error';
import { Log } from './log';

/** Brings the newest build of the app; without a way to that, the old one stays. */
async function loadAnew() {
  const { ok } = await fetch(location.href, { cache: 'no-store' });
  if (ok) location.reload();
}

/**
 * A page whose code is loaded when it is first shown, and again after a failed attempt. When that
 * fails too, a newer build may have taken its place. Whoever calls its `prepare` before spares the
 * user the wait.
 */
export function lazyPage<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
) {
  let Page: ComponentType<Props> | undefined;
  let hasFailed = false;
  const prepare = async () => {
    Page = (await load()).default;
  };

  function LazyPage(props: Props) {
    const [{ failure }, settle] = useState<{ failure?: Error }>({});
    useLayoutEffect(() => {
      if (Page) return;
      prepare().then(
        () => settle({}),
        (cause) => {
          settle({ failure: new HttpError('connection', 'No code came', { cause }) });
          if (hasFailed) loadAnew().catch((error) => Log.i('LazyPage', error));
          hasFailed = true;
        },
      );
    }, []);
    if (failure) throw failure;
    return Page && <Page {...props} />;
  }
  return Object.assign(LazyPage, { prepare });
}
