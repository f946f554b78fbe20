import { TriangleAlert } from 'lucide-react';
import { Component, type ReactNode } from 'react';
import { Log } from '../kit/log';
import { S } from '../text/s';
import styles from './entry_boundary.module.css';

/** Keeps a page that fails from taking the app down, and offers to draw it again. */
export class EntryBoundary extends Component<{ children: ReactNode }, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override componentDidCatch(error: unknown) {
    Log.i('EntryBoundary', error);
  }

  override render() {
    if (!this.state.failed) return this.props.children;
    return (
      <div className={styles.failed} role="alert">
        <TriangleAlert size={40} />
        <button type="button" onClick={() => this.setState({ failed: false })}>
          {S.retry}
        </button>
      </div>
    );
  }
}
