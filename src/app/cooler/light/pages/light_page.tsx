import { type ReactNode, useEffect } from 'react';
import { AccessoryPage } from '../../../kit/accessory/accessory_page';
import { useModel } from '../../../kit/change_notifier';
import { useClose } from '../../../shell/navigation';
import { ProviderManager } from '../../../shell/provider_manager';
import { S } from '../../../text/s';
import styles from './light_page.module.css';

const GOODBYE_MS = 500;

interface LightPageProps {
  /** When the cooler has gone, the page says so; else it closes itself. */
  staysOpen?: boolean;
  /** Sections, which nobody can use while the cooler is away. */
  children: ReactNode;
}

/** The frame of a page about a cooler's light. */
export function LightPage({ staysOpen = false, children }: LightPageProps) {
  const { isConnected } = useModel(ProviderManager.coolerModel);
  const close = useClose();
  useEffect(() => {
    if (isConnected || staysOpen) return;
    const timer = setTimeout(close, GOODBYE_MS);
    return () => clearTimeout(timer);
  }, [isConnected, staysOpen, close]);

  return (
    <AccessoryPage
      title={S.coolerLightSetting}
      connected={isConnected}
      notice={!isConnected && staysOpen && S.coolerDisconnectToast}
    >
      <div className={styles.sections} inert={!isConnected}>
        {children}
      </div>
    </AccessoryPage>
  );
}
