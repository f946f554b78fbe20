import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef, useState } from 'preact/hooks';
import { type ChangeNotifier, useModel } from './change_notifier';

interface ProviderWidgetProps<M> {
  create: () => M;
  /** Runs once, when the view is there; the place to start a load. */
  onModelReady?: (model: M) => void;
  children: (model: M) => ComponentChildren;
}

/** Owns a model for as long as it is shown, and draws its content again whenever that notifies. */
export function ProviderWidget<M extends ChangeNotifier & { dispose?(): void }>({
  create,
  onModelReady,
  children,
}: ProviderWidgetProps<M>) {
  const model = useModel(useState(create)[0]);
  const ready = useRef(onModelReady);
  useLayoutEffect(() => {
    ready.current?.(model);
    return () => model.dispose?.();
  }, [model]);
  return children(model);
}
