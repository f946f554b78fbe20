/*
 * Builds the home page of one accessory from its status card, the guide card and the game list.
 * The kind picks the gamepad or keyboard model, which supplies the connection state for the frame.
 * The gamepad also gets a row about its activation where StorageManager.supportVkGamePad is false.
 * The root element is held in a ref, because the guide needs it once GameListWidget reports that
 * its list can be seen.
 */
import { CircleAlert, CircleCheck } from 'lucide-preact';
import { useCallback, useRef } from 'preact/hooks';
import { offerActivation } from '../../gamepad/activation/activator_permission_widget';
import { useActivation } from '../../gamepad/activation/use_activation';
import { askForReset } from '../../gamepad/ask_for_reset';
import { gamepadModel } from '../../gamepad/gamepad_model';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { AccessoryPage } from '../../kit/accessory/accessory_page';
import { useModel } from '../../kit/change_notifier';
import { Log } from '../../kit/log';
import { StorageManager } from '../../kit/storage_manager';
import { useResumed } from '../../kit/use_resumed';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { S } from '../../text/s';
import { CardUserGuide } from './card_user_guide';
import styles from './device_home_page.module.css';
import { DevicesListPageWidget } from './devices_list_page_widget';
import { GameListWidget } from './game_list_widget';
import { showGuideOnce } from './guide_page';

/** The home of the gamepad or the keyboard: how it does, and the games that it is used with. */
export default function DeviceHomePage({ kind }: { kind: VKDeviceType }) {
  // Any kind other than 'GAME_PAD' is treated as the keyboard throughout the page.
  const isGamepad = kind === 'GAME_PAD';
  const page = useRef<HTMLDivElement>(null);
  // The choice is made inside a single useModel call, so the order of hooks is the same for both
  // kinds.
  const device = useModel(isGamepad ? gamepadModel() : keyboardModel());
  // Must stay the same function between renders: GameListWidget has it among an effect's
  // dependencies, and a new one each time would run that effect again.
  const guide = useCallback(() => page.current && showGuideOnce(kind, page.current), [kind]);
  return (
    <div ref={page} className={styles.page}>
      <AccessoryPage
        title={isGamepad ? S.vkGamepadName : S.homeKeyboardTitle}
        connected={device.isConnected}
      >
        <DevicesListPageWidget kind={kind} />
        <CardUserGuide kind={kind} />
        {isGamepad && !StorageManager.supportVkGamePad && <MappingService />}
        <GameListWidget kind={kind} onShown={guide} />
      </AccessoryPage>
    </div>
  );
}

/** Whether the phone lets the gamepad touch the screen, and the way to that. */
function MappingService() {
  const { firmwareVersion, isIntroducing } = useModel(gamepadModel());
  // Soundness is decided before activation. Without it the button offers the reset even if
  // activation is complete; with it, an incomplete activation makes the same button offer
  // activation.
  const isSound = firmwareVersion !== '' || isIntroducing;
  // This callback does nothing but log; whether activation is complete comes from useActivation.
  useResumed(() => Log.i('DeviceHomePage', 'didChangeAppLifecycleState resume checkPermission'));
  const { isComplete } = useActivation();
  const activate = () => void offerActivation();
  const reset = () => void askForReset();
  return (
    <section className={styles.service}>
      {isSound && isComplete ? (
        <p>
          {S.mappingEable}
          <CircleCheck color="var(--accent-ink)" />
        </p>
      ) : (
        <button type="button" onClick={isSound ? activate : reset}>
          {isSound ? S.mappingUnEable : S.gamepadStateError}
          <CircleAlert color="#fc4c4f" />
        </button>
      )}
    </section>
  );
}
