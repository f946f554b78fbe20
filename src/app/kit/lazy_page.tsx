import type { ComponentType } from 'preact';
import { useEffect, useState } from 'preact/hooks';

/** A page whose code is loaded when it is first shown, and again after a failed attempt. */
export function lazyPage<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
) {
  let Page: ComponentType<Props> | undefined;

  return function LazyPage(props: Props) {
    const [{ failure }, settle] = useState<{ failure?: Error }>({});
    useEffect(() => {
      if (Page) return;
      load().then(
        (module) => {
          Page = module.default;
          settle({});
        },
        (failure) => settle({ failure }),
      );
    }, []);
    if (failure) throw failure;
    return Page && <Page {...props} />;
  };
}
