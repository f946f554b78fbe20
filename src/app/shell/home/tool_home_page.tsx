import { useCallback, useEffect, useRef, useState } from 'preact/hooks';
import { system } from '../../../plugins/phone/system';
import { openGuide } from '../../content/guides/open_guide';
import { useModel } from '../../kit/change_notifier';
import { showToast } from '../../kit/dialogs/toast';
import { type BusEvents, bus } from '../../kit/event_bus';
import { ImageUtil } from '../../kit/image_util';
import { lazyPage } from '../../kit/lazy_page';
import { Log } from '../../kit/log';
import { EntryBoundary } from '../../kit/navigation/entry_boundary';
import { showSheet, useBackHandler } from '../../kit/navigation/navigation';
import { pause } from '../../kit/pause';
import { SpUtil } from '../../kit/sp_util';
import { EQUIPMENT_TAB, MINE_TAB, ToolHomeUtil } from '../../kit/tool_home_util';
import { S } from '../../text/s';
import type { UpdatableModel } from '../../update/device_texts';
import { useDevicesConnected } from '../equipment/connected_devices';
import { DevicePage } from '../equipment/device_page';
import { AppConfigUtils } from './app_config_utils';
import styles from './tool_home_page.module.css';

const MinePage = lazyPage(() => import('../../account/mine_page'));
const PrivacyConsent = lazyPage(() => import('./privacy_consent'));
const EXIT_WITHIN_MS = 3000;
/** The update check waits until the tabs have been drawn. */
const TABS_FIRST_MS = 300;

const showKeyboardPage = () => openGuide('KEYBOARD');
const showGamePadGuidePage = () => openGuide('GAME_PAD');

const logFailure = (error: unknown) => Log.i('ToolHomePage', error);

async function onLogin(record: string) {
  const { getLoginInfo } = await import('../../web/login_entity');
  const isSignedIn = record !== '' && !!getLoginInfo();
  Log.d('MinePage', `_loginCallback: ${isSignedIn}`);
  if (isSignedIn) bus.emit('accountLogged');
}

/** Offers an update of the app itself, and refreshes what the account service reads. */
async function checkAppVersion() {
  AppConfigUtils.getSupportedVarnelKiteGamePadModels().catch(logFailure);
  try {
    const { AppUpdateUtil } = await import('../../update/app_update_util');
    const update = await AppUpdateUtil.checkUpdateFromHome();
    if (!update) return await AppConfigUtils.initAccountConfig();
    const accepted = await AppUpdateUtil.showUpdateDialog(update);
    if (accepted === false) await AppConfigUtils.initAccountConfig();
  } catch (error) {
    logFailure(error);
  }
}

async function remindOfFirmware(model: object) {
  try {
    const { AppUpdateUtil } = await import('../../update/app_update_util');
    return await AppUpdateUtil.checkPeripheralUpdate(model as UpdatableModel);
  } catch (error) {
    logFailure(error);
    return false;
  }
}

/** Asks for consent where it is still missing; the app ends without it. */
async function enter() {
  if (!ToolHomeUtil.isAgreePrivacy) {
    // Without its code, the sheet offers to try again.
    await PrivacyConsent.prepare().catch(logFailure);
    const { closed } = showSheet<boolean>(<PrivacyConsent />, { dismissible: false });
    const agreed = await closed;
    if (agreed === false) await system.exit(0);
    // Nothing is answered when the shell began anew.
    if (!agreed) return;
  }
  await pause(TABS_FIRST_MS);
  await checkAppVersion();
}

/** Two presses within three seconds leave the app. Without a bar, back is the way to the first tab. */
function useExitOnSecondBack(hasBar: boolean) {
  const lastPress = useRef(Number.NEGATIVE_INFINITY);
  const onBack = useCallback(() => {
    if (!hasBar && ToolHomeUtil.selectIndex !== EQUIPMENT_TAB) {
      ToolHomeUtil.select(EQUIPMENT_TAB);
      return;
    }
    const now = performance.now();
    if (now - lastPress.current < EXIT_WITHIN_MS) void system.exit(0);
    else showToast(S.toastOnBackpress);
    lastPress.current = now;
  }, [hasBar]);
  useBackHandler(onBack);
}

/** The main shell: the equipment tab and the mine tab. */
export function ToolHomePage() {
  const { selectIndex, isAgreePrivacy } = useModel(ToolHomeUtil);
  const hasBar = useDevicesConnected();
  useExitOnSecondBack(hasBar);

  // The bar is the only way back from the mine tab, so that tab goes with it.
  useEffect(() => {
    if (!hasBar) ToolHomeUtil.select(EQUIPMENT_TAB);
  }, [hasBar]);

  useEffect(() => {
    ToolHomeUtil.isAgreePrivacy = SpUtil.getBool('agree_privacy_policy');
    ToolHomeUtil.selectFromMessage();
    void enter();
  }, []);

  useEffect(() => {
    /** One reminder is enough for this shell, but an accessory that goes too soon has had none. */
    let firmwareChecked = Promise.resolve(false);
    const checkFirmware = ([model]: BusEvents['checkFirmware']) => {
      firmwareChecked = firmwareChecked.then((seen) => seen || remindOfFirmware(model));
    };
    bus.on('accountLogin', onLogin);
    bus.on('checkFirmware', checkFirmware);
    bus.on('gotoKeyboardGuidePage', showKeyboardPage);
    bus.on('gotoGamePadGuidePage', showGamePadGuidePage);
    bus.on('gotoTabPage', ToolHomeUtil.selectFromMessage);
    return () => {
      bus.off('accountLogin', onLogin);
      bus.off('checkFirmware', checkFirmware);
      bus.off('gotoKeyboardGuidePage', showKeyboardPage);
      bus.off('gotoGamePadGuidePage', showGamePadGuidePage);
      bus.off('gotoTabPage', ToolHomeUtil.selectFromMessage);
    };
  }, []);

  const [mineOpened, setMineOpened] = useState(false);
  if (selectIndex === MINE_TAB && !mineOpened) setMineOpened(true);

  if (!isAgreePrivacy) return <main />;
  return (
    <div className={styles.shell}>
      <div className={styles.tab} hidden={selectIndex !== EQUIPMENT_TAB}>
        <DevicePage />
      </div>
      <div className={styles.tab} hidden={selectIndex !== MINE_TAB}>
        <EntryBoundary>{mineOpened && <MinePage asTab />}</EntryBoundary>
      </div>
      {hasBar && <BottomBar selected={selectIndex} />}
    </div>
  );
}

function BottomBar({ selected }: { selected: number }) {
  const item = (index: number, label: string, picture: string) => (
    <button
      type="button"
      aria-current={selected === index ? 'page' : undefined}
      onClick={() => ToolHomeUtil.select(index)}
    >
      <img src={ImageUtil.loadPng(selected === index ? `${picture}_select` : picture)} alt="" />
      {label}
    </button>
  );
  return (
    <nav className={styles.bar}>
      {item(EQUIPMENT_TAB, S.equipment, 'bottom_bar_home')}
      {item(MINE_TAB, S.mine, 'bottom_bar_mine')}
    </nav>
  );
}
