import type { ComponentChildren } from 'preact';
import { useEffect } from 'preact/hooks';
import { AccessoryPage } from '../../../kit/accessory/accessory_page';
import { useClose } from '../../../kit/navigation/navigation';
import { S } from '../../../text/s';
import { linkOf } from '../../cooler_link';
import type { CoolerType } from '../../cooler_types';
import { useCoolerPage } from '../../use_cooler_page';
import styles from './light_page.module.css';

const GOODBYE_MS = 500;

interface LightPageProps {
  name: CoolerType['lightPage'];
  /** When the cooler has gone, the page says so; else it closes itself. */
  staysOpen?: boolean;
  /** Sections, which nobody can use before the cooler has told its light, or while it is away. */
  children: ComponentChildren;
}

/** The frame of a page about a cooler's light. */
export function LightPage({ name, staysOpen = false, children }: LightPageProps) {
  const model = useCoolerPage('lightPage', name);
  const { isConnected } = model;
  const isUsable = isConnected && linkOf(model).light.isShowable;
  const close = useClose();
  useEffect(() => {
    if (isConnected || staysOpen) return;
    const timer = setTimeout(close, GOODBYE_MS);
    return () => clearTimeout(timer);
  }, [isConnected, staysOpen, close]);

  return (
    <AccessoryPage
      title={S.coolerLightSetting}
      connected={isUsable}
      notice={!isConnected && staysOpen && S.coolerDisconnectToast}
    >
      <div className={styles.sections} inert={!isUsable}>
        {children}
      </div>
    </AccessoryPage>
  );
}
