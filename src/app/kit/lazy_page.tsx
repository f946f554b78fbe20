import { type ComponentType, createElement, lazy } from 'react';

/** A page whose code is loaded when it is first shown, and again after a failed attempt. */
export function lazyPage<Props extends object>(
  load: () => Promise<{ default: ComponentType<Props> }>,
) {
  const make = () =>
    lazy(() =>
      load().catch((error) => {
        Page = make();
        throw error;
      }),
    );
  let Page = make();
  return (props: Props) => createElement(Page as ComponentType<Props>, props);
}
