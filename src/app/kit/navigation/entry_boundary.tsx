import { Component, type ComponentChildren } from 'preact';
import { HttpError } from '../../../plugins/http/http_error';
import { TryAgain } from '../lists/try_again';
import { Log } from '../log';

/** Keeps a page that fails from taking the app down, and offers to draw it again. */
export class EntryBoundary extends Component<{ children: ComponentChildren }> {
  override state = { failed: false, isNetwork: false };

  static override getDerivedStateFromError(error: unknown) {
    return { failed: true, isNetwork: error instanceof HttpError };
  }

  override componentDidCatch(error: unknown) {
    Log.i('EntryBoundary', error);
  }

  override render() {
    const { failed, isNetwork } = this.state;
    if (!failed) return this.props.children;
    return <TryAgain isNetwork={isNetwork} onRetry={() => this.setState({ failed: false })} />;
  }
}
