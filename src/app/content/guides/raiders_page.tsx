import { ChevronRight } from 'lucide-preact';
import { useCallback } from 'preact/hooks';
import { ImageUtil } from '../../kit/image_util';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { push, useBackHandler, useClose } from '../../kit/navigation/navigation';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { type MessageKey, S } from '../../text/s';
import { useTextKey } from '../use_text_key';
import styles from './raiders_page.module.css';

/** The subjects of the guide to the gamepad, or to keyboard and mouse. */
export default function RaidersPage({ kind, title }: { kind: VKDeviceType; title: string }) {
  const titleKey = useTextKey(title, ['gamepadRaiders', 'keyboardMouseRaiders']);
  const shownTitle = titleKey ? S[titleKey] : title;
  const close = useClose<'raider'>();
  // Whoever plays in landscape learns from this that the guide is closed.
  const leave = useCallback(() => close('raider'), [close]);
  useBackHandler(leave);

  const topics: MessageKey[] = ['keyMap'];
  if (kind === 'GAME_PAD') topics.push('advanceFeatures');
  topics.push('previewBtMarco');
  if (titleKey === 'gamepadRaiders') topics.push('advanceDialogBodily');
  else topics.push('raidersKeyboardTitle', 'raidersMouseTitle');

  const pictures =
    kind === 'GAME_PAD' ? ['gamepad_detail_img'] : ['raiders_keyboard', 'raiders_mouse'];
  return (
    <main className={styles.page}>
      <WhiteAppBar title="" onBack={leave} />
      <div className={styles.pictures}>
        {pictures.map((name) => (
          <img key={name} src={ImageUtil.loadPng(name)} alt="" />
        ))}
      </div>
      <h1>{shownTitle}</h1>
      <ul>
        {topics.map((topic) => (
          <li key={topic}>
            <button
              type="button"
              onClick={() => void push('raidersDetail', kind, shownTitle, S[topic])}
            >
              <span>{S[topic]}</span>
              <ChevronRight size={14} color="#0000007f" />
            </button>
          </li>
        ))}
      </ul>
    </main>
  );
}
