import { useRef } from 'preact/hooks';
import { DeviceIdPlugin } from '../../plugins/device_id_plugin/device_id_plugin';
import { system } from '../../plugins/phone/system';
import { showToast } from '../kit/dialogs/toast';
import { ImageUtil, SvgImage } from '../kit/image_util';
import { SettingItemArrow } from '../kit/lists/setting_rows';
import { WhiteAppBar } from '../kit/lists/white_app_bar';
import { Log } from '../kit/log';
import { push } from '../kit/navigation/navigation';
import { SpUtil } from '../kit/sp_util';
import { StorageManager } from '../kit/storage_manager';
import { settings } from '../settings';
import { S } from '../text/s';
import styles from './about_page.module.css';

const LONG_PRESS_MS = 500;
/** So many taps on the version lead to the developers' page. */
const DEVELOPER_TAPS = 5;

async function copyDeviceId() {
  const id = (await DeviceIdPlugin.getDeviceID()) ?? '';
  await system.copyText(id);
  Log.d('AboutPage', id);
  if (id) showToast(S.imeiCopied);
}

async function writeToSupport() {
  const address = `mailto:${settings.supportEmail}`;
  if (await system.canOpen(address)) {
    await system.open(address);
    return;
  }
  await system.copyText(settings.supportEmail);
  showToast(S.mailToClipboard, { at: 'bottom' });
}

async function openFilingSite() {
  if (await system.canOpen(settings.filingAddress)) await system.open(settings.filingAddress);
}

export default function AboutPage() {
  const holding = useRef<ReturnType<typeof setTimeout>>(undefined);
  const release = () => clearTimeout(holding.current);
  const taps = useRef(0);
  const onVersionTap = () => {
    taps.current++;
    if (taps.current % DEVELOPER_TAPS === 0) void push('netTestPage');
  };
  const { rightsStartYear, rightsText, supportEmail, filingNotice } = settings;
  return (
    <main className={styles.page}>
      <WhiteAppBar title="" />
      <button
        type="button"
        className={styles.logo}
        aria-label={S.appName}
        onDblClick={() => void system.copyText(SpUtil.getString('J_PUSH_DEVICE_ID'))}
        onPointerDown={() => {
          holding.current = setTimeout(copyDeviceId, LONG_PRESS_MS);
        }}
        onPointerUp={release}
        onPointerLeave={release}
        onPointerCancel={release}
      >
        <img src={ImageUtil.loadPng('icon_logo')} alt="" />
      </button>
      <h1>{S.appName}</h1>
      <button type="button" className={styles.version} onClick={onVersionTap}>
        {S.gamepadFirmwareVersion} {StorageManager.appVersion}
      </button>
      <SettingItemArrow
        title={S.contractVarnelKite}
        subtitle={supportEmail}
        onTap={writeToSupport}
      />
      <footer>
        <SvgImage name="ic_varnelkite" alt="Varnel Kite" />
        <button type="button" onClick={openFilingSite}>
          {filingNotice}
        </button>
        <p>
          © {rightsStartYear}-{new Date().getFullYear()} {rightsText}
        </p>
      </footer>
    </main>
  );
}
