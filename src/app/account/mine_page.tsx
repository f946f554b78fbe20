import { useState } from 'preact/hooks';
import { system } from '../../plugins/phone/system';
import { ImageUtil } from '../kit/image_util';
import { SettingItemArrow, SettingLine } from '../kit/lists/setting_rows';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { push } from '../kit/navigation/navigation';
import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';
import { format } from '../text/format';
import { S } from '../text/s';
import { AppUpdateUtil } from '../update/app_update_util';
import styles from './mine_page.module.css';

/** About the app itself: the shell's second tab, and a page of its own while no bar is there. */
export default function MinePage({ asTab = false }) {
  const [updateOffered, setUpdateOffered] = useState(false);

  const checkUpdate = async () => {
    if (await AppUpdateUtil.checkUpdate()) setUpdateOffered(true);
  };

  return (
    <main className={styles.page}>
      {asTab ? <div className={styles.glow} /> : <WhiteAppBar title="" />}
      <header className={styles.header}>
        <img src={ImageUtil.loadPng('icon_logo')} alt="" />
        <h1>{S.appName}</h1>
        <p>Version {StorageManager.appVersion}</p>
      </header>
      <div className={styles.rows}>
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
        <SettingItemArrow
          title={S.checkUpdateApp}
          showRedPoint={updateOffered}
          onTap={checkUpdate}
        />
      </div>
    </main>
  );
}
