import type { ComponentType } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { HttpError } from '../../plugins/http/http_error';

/**
 * A page whose code is loaded when it is first shown, and again after a failed attempt. Whoever calls
 * its `prepare` before spares the user the wait.
 */
export function lazyPage<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
) {
  let Page: ComponentType<Props> | undefined;
  const prepare = async () => {
    Page = (await load()).default;
  };

  function LazyPage(props: Props) {
    const [{ failure }, settle] = useState<{ failure?: Error }>({});
    useLayoutEffect(() => {
      if (Page) return;
      prepare().then(
        () => settle({}),
        (cause) => settle({ failure: new HttpError('connection', 'No code came', { cause }) }),
      );
    }, []);

    // The focus came in before a field that asks for it was there.
    const isHere = !!Page;
    useLayoutEffect(() => {
      const field = isHere && document.activeElement?.querySelector<HTMLElement>('[autofocus]');
      if (field) field.focus({ preventScroll: true });
    }, [isHere]);

    if (failure) throw failure;
    return Page && <Page {...props} />;
  }
  return Object.assign(LazyPage, { prepare });
}
