import { useState } from 'preact/hooks';
import { Log } from '../../kit/log';
import { showPopup, useClose } from '../../kit/navigation/navigation';
import { SpUtil } from '../../kit/sp_util';
import { stageBox } from '../../kit/stage/stage_place';
import { StorageManager } from '../../kit/storage_manager';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { S } from '../../text/s';
import styles from './guide_page.module.css';

/** The places that the guide points at, by their `data-guide`, and what it says about them. */
const steps: [place: string, text: () => string][] = [
  ['device', () => S.guideStep1],
  ['start', () => S.guideStep2],
  ['entrance', () => (StorageManager.appFlavor === 'oversea' ? S.guideStep3Oversea : S.guideStep3)],
];

/** Where a place lies on the page, which may still be on its way in from the right. */
function boxOf(place: string, page: HTMLElement) {
  const box = stageBox(page.querySelector(`[data-guide="${place}"]`) ?? page);
  return { ...box, left: box.left - stageBox(page).left };
}

/** On the first visit of an accessory's home, shows what can be done there, unless the user has gone on. */
export function showGuideOnce(kind: VKDeviceType, page: HTMLElement) {
  Log.i('DeviceHomePage', 'addPostFrameCallback be invoke');
  const seen = kind === 'GAME_PAD' ? 'GUIDE_GAME_PAD' : 'GUIDE_KEYBOARD';
  if (SpUtil.getInt(seen) >= 1 || page.closest('[inert]')) return;
  void SpUtil.putInt(seen, 1);
  const centres = steps.map(([place], index) => {
    const { left, top, width, height } = boxOf(place, page);
    return `step${index + 1}CenterOffset: (${left + width / 2}, ${top + height / 2})`;
  });
  Log.i('DeviceHomePage', centres.join(' , '));
  showPopup(<GuidePage page={page} />);
}

const ROOM = 6;

function GuidePage({ page }: { page: HTMLElement }) {
  const close = useClose();
  const [step, setStep] = useState(0);
  const [place = '', text] = steps[step] ?? [];
  const { left, top, width, height } = boxOf(place, page);
  const isLast = step === steps.length - 1;
  return (
    <section className={styles.guide}>
      <div
        className={styles.frame}
        style={{
          left: left - ROOM,
          top: top - ROOM,
          width: width + 2 * ROOM,
          height: height + 2 * ROOM,
        }}
      />
      <i
        className={isLast ? styles.tipAbove : styles.tipBelow}
        style={{ left: left + width / 2, top: isLast ? top - ROOM : top + height + ROOM }}
      />
      {/* Room before the card, which shrinks where the card would leave a small screen. */}
      <div className={isLast ? styles.above : styles.below}>
        <i
          style={{
            flexBasis: isLast ? `calc(100% - ${top - ROOM}px)` : `${top + height + ROOM}px`,
          }}
        />
        <div>
          <p role="status">{text?.()}</p>
          <footer>
            <span>
              {step + 1}
              <small>/{steps.length}</small>
            </span>
            <button type="button" onClick={() => (isLast ? close() : setStep(step + 1))}>
              {isLast ? S.finish : S.next}
            </button>
          </footer>
        </div>
      </div>
    </section>
  );
}
