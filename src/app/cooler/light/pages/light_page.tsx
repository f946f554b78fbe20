import { type ReactNode, useEffect } from 'react';
import { useModel } from '../../../kit/change_notifier';
import { WhiteAppBar } from '../../../kit/lists/white_app_bar';
import { useClose } from '../../../shell/navigation';
import { ProviderManager } from '../../../shell/provider_manager';
import { S } from '../../../text/s';
import styles from './light_page.module.css';

interface LightPageProps {
  backgroundColor?: string;
  /** Sections, which pale while the cooler is away. */
  children: ReactNode;
}

/** The frame of a page about a cooler's light. */
export function LightPage({ backgroundColor = 'var(--ground)', children }: LightPageProps) {
  const { isConnected } = useModel(ProviderManager.coolerModel);
  return (
    <main className={styles.page} style={{ backgroundColor }}>
      <WhiteAppBar title={S.coolerLightSetting} backgroundColor={backgroundColor} />
      <div className={styles.sections} inert={!isConnected}>
        {children}
      </div>
    </main>
  );
}

const GOODBYE_MS = 500;

/** Closes the calling view's page soon after the cooler has gone. */
export function useCloseWithoutCooler() {
  const { isConnected } = useModel(ProviderManager.coolerModel);
  const close = useClose();
  useEffect(() => {
    if (isConnected) return;
    const timer = setTimeout(close, GOODBYE_MS);
    return () => clearTimeout(timer);
  }, [isConnected, close]);
}
