import { Component, type ComponentChildren } from 'preact';
import { TryAgain } from '../lists/try_again';
import { Log } from '../log';

/** Keeps a page that fails from taking the app down, and offers to draw it again. */
export class EntryBoundary extends Component<{ children: ComponentChildren }, { failed: boolean }> {
  override state = { failed: false };

  static override getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    Log.i('EntryBoundary', error);
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    return <TryAgain onRetry={() => this.setState({ failed: false })} />;
  }
}
