import { useEffect } from 'preact/hooks';
import { system } from '../../plugins/phone/system';
import { useRedraw } from '../kit/change_notifier';
import { bus } from '../kit/event_bus';
import { ImageUtil } from '../kit/image_util';
import { SettingItemArrow, SettingLine } from '../kit/lists/setting_rows';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { push } from '../kit/navigation/navigation';
import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';
import { format } from '../text/format';
import { S } from '../text/s';
import { getLoginInfo } from '../web/login_entity';
import styles from './mine_page.module.css';
import { useUpdateCheck } from './use_update_check';

/** About the app itself: the shell's second tab, and a page of its own while no bar is there. */
export default function MinePage({ asTab = false }) {
  const { isOffered, check } = useUpdateCheck();
  const redraw = useRedraw();

  useEffect(() => {
    bus.on('accountLogged', redraw);
    return () => bus.off('accountLogged', redraw);
  }, [redraw]);

  return (
    <main className={styles.page}>
      {asTab ? <div className={styles.glow} /> : <WhiteAppBar title="" />}
      <header className={styles.header}>
        <img src={ImageUtil.loadPng('icon_logo')} alt="" />
        <h1>{S.appName}</h1>
        <p>
          {S.gamepadFirmwareVersion} {StorageManager.appVersion}
        </p>
      </header>
      <div className={styles.rows}>
        {getLoginInfo() && (
          <SettingItemArrow
            title={S.kiteAccount}
            onTap={() => void push('logoutPage').then(redraw)}
          />
        )}
        <SettingItemArrow
          title={format(S.aboutUs, S.appName)}
          onTap={() => void push('aboutPage')}
        />
        <SettingItemArrow title={S.privacy_and_agreement} onTap={() => void push('privacyPage')} />
        <SettingLine />
        <SettingItemArrow
          title={S.after_sales_repair_report}
          onTap={() => void system.open(`${settings.repairShopHost}/p/109706#/mall/index`)}
        />
        <SettingItemArrow title={S.checkUpdateApp} showRedPoint={isOffered} onTap={check} />
        <SettingItemArrow title={S.moreTitle} onTap={() => void push('morePage', isOffered)} />
      </div>
    </main>
  );
}
