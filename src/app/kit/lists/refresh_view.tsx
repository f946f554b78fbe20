import type { ComponentChildren, TargetedPointerEvent } from 'preact';
import { useEffect, useRef, useState } from 'preact/hooks';
import { system } from '../../../plugins/phone/system';
import { S } from '../../text/s';
import { between } from '../between';
import { Spinner } from '../buttons/spinner';
import { showErrorToast } from '../dialogs/toast';
import { pause } from '../pause';
import { stagePlace } from '../stage/stage_place';
import styles from './refresh_view.module.css';

interface RefreshViewProps {
  children: ComponentChildren;
  /** Runs after a pull at the top, with a spinner until the answer: whether it worked. */
  onRefresh: () => Promise<boolean>;
  /**
   * Runs when the end of the list comes into view, with a spinner until the answer: whether it worked.
   * Leave it out when there is no more.
   */
  onLoading?: () => Promise<boolean>;
}

/** How far the list must be pulled, and how far it can be. */
const ENOUGH = 50;
const FARTHEST = 90;
/** How long the header stays when the list is new. */
const COMPLETED_MS = 600;

/** A scrolling list that is pulled down to refresh and loads more at its end. */
export function RefreshView({ children, onRefresh, onLoading }: RefreshViewProps) {
  const [pulled, setPulled] = useState(0);
  const [running, setRunning] = useState<'refresh' | 'completed' | 'more'>();
  const [hasStopped, setStopped] = useState(false);
  const list = useRef<HTMLDivElement>(null);
  const footer = useRef<HTMLDivElement>(null);
  const start = useRef<{ x: number; y: number }>(undefined);

  const run = async (kind: 'refresh' | 'more', work: () => Promise<boolean>) => {
    setRunning(kind);
    const hasWorked = await work();
    if (!hasWorked) showErrorToast(S.networkClickRetry);
    // After a failure the end of the list waits for the user, who may have to find a network first.
    if (hasWorked || kind === 'more') setStopped(!hasWorked);
    if (kind === 'refresh' && hasWorked) {
      setRunning('completed');
      await pause(COMPLETED_MS);
    }
    setRunning(undefined);
  };

  // A finger that pulls at the top belongs to this view and not to the browser's scrolling.
  useEffect(() => {
    const element = list.current;
    const keep = (event: TouchEvent) => start.current && event.cancelable && event.preventDefault();
    element?.addEventListener('touchmove', keep, { passive: false });
    return () => element?.removeEventListener('touchmove', keep);
  }, []);

  const loadMore = useRef(() => {});
  loadMore.current = () => onLoading && void run('more', onLoading);
  const hasMore = !!onLoading;
  const isWatching = hasMore && !running && !hasStopped;
  useEffect(() => {
    if (!isWatching || !footer.current) return;
    const observer = new IntersectionObserver(
      ([entry]) => entry?.isIntersecting && loadMore.current(),
      { root: list.current },
    );
    observer.observe(footer.current);
    return () => observer.disconnect();
  }, [isWatching]);

  const follow = (event: TargetedPointerEvent<HTMLElement>) => {
    if (!start.current) return;
    const { x, y } = stagePlace(event);
    const distance = (y - start.current.y) / 2;
    const sideways = Math.abs(x - start.current.x) / 2;
    if (!pulled && distance < sideways) start.current = undefined;
    if (!start.current) return;
    if (distance > 4) event.currentTarget.setPointerCapture(event.pointerId);
    if (distance >= ENOUGH && pulled < ENOUGH) void system.mediumImpact();
    setPulled(between(0, distance, FARTHEST));
  };
  const letGo = () => {
    if (pulled >= ENOUGH) void run('refresh', onRefresh);
    start.current = undefined;
    setPulled(0);
  };

  return (
    <div
      ref={list}
      className={styles.list}
      onPointerDown={(event) => {
        if (list.current?.scrollTop === 0 && !running) start.current = stagePlace(event);
      }}
      onPointerMove={follow}
      onPointerUp={letGo}
      onPointerCancel={letGo}
    >
      <div
        className={styles.header}
        style={
          running === 'refresh' || running === 'completed'
            ? { height: 60 }
            : { height: pulled, transition: pulled ? 'none' : undefined }
        }
        role="status"
      >
        {running === 'refresh' && <Spinner />}
        {pulled > 0 && (pulled < ENOUGH ? S.pull_refresh : S.release_refresh)}
      </div>
      {children}
      {hasMore && (
        <div ref={footer} className={styles.footer}>
          {running === 'more' && <Spinner />}
          {!running && hasStopped && (
            <button type="button" onClick={() => loadMore.current()}>
              {S.retry}
            </button>
          )}
        </div>
      )}
    </div>
  );
}
