import { TabPages } from '../../kit/lists/tab_pages';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { type MessageKey, S } from '../../text/s';
import { type BaseViewItemBean, GuideItems } from './guide_items';
import styles from './raiders_detail_view_page.module.css';

interface TabPage {
  title: MessageKey;
  pages: [label: MessageKey, items: BaseViewItemBean[]][];
}

const small = { size: 17, color: 'black' };

const guides: Record<VKDeviceType, TabPage> = {
  KEYBOARD: {
    title: 'keyboardMouseRaiders',
    pages: [
      [
        'keyMap',
        [
          { heading: 'keyMap' },
          { text: 'raiderGamePadKeyMapAndroid1' },
          { image: 'raiders_keyboard_keymap_android1', hasFlavor: true },
          { text: 'raiderKeyboardKeyMap' },
          { image: 'raiders_keyboard_keymap3', hasFlavor: true },
        ],
      ],
      [
        'raidersKeyboardTitle',
        [
          { heading: 'raiderKeyboardTitle' },
          { image: 'device_manager_keyboard', size: [144, 144] },
          { text: 'raiderKeyboardContent1' },
          { image: 'raiders_keyboard_introduction' },
          { text: 'raiderKeyboardContent2' },
        ],
      ],
      [
        'raidersMouseTitle',
        [
          { heading: 'raiderMouseTitle' },
          { image: 'raiders_mouse_desc', hasFlavor: true, size: [325, 202] },
          { text: 'raiderMouseContent1' },
          { image: 'raiders_mouse_introduction' },
          { heading: 'raidersMouseTitle', size: 17 },
          { text: 'raiderMouseContent2' },
        ],
      ],
    ],
  },
  GAME_PAD: {
    title: 'gamepadRaiders',
    pages: [
      [
        'keyMap',
        [
          { heading: 'keyMap' },
          { text: 'raiderGamePadKeyMapAndroid1' },
          { image: 'raiders_gamepad_keymap_android_1', hasFlavor: true },
          { image: 'raiders_gamepad_keymap_android_2', hasFlavor: true },
          { text: 'raiderGamepadKeyMap2' },
        ],
      ],
      [
        'advanceDialogBodily',
        [
          { heading: 'advanceDialogBodily' },
          { text: 'raiderGamepadBodily1', color: 'black' },
          { text: 'raiderGamepadBodily2' },
          { image: 'raiders_gamepad_bodily3', hasFlavor: true },
        ],
      ],
    ],
  },
  HEADSET: {
    title: 'headsetRaiders',
    pages: [
      [
        'headsetRaiders',
        [
          { image: 'raiders_headset', size: [183, 183] },
          { heading: 'raiderHeadsetTitle1', ...small },
          { text: 'raiderHeadsetContent1' },
          { heading: 'raiderInstructions', ...small },
          { text: 'raiderHeadsetContent2' },
        ],
      ],
    ],
  },
  COOLER: {
    title: 'coolerRaiders',
    pages: [
      [
        'coolerRaiders',
        [
          { image: 'raiders_cooler', size: [144, 144] },
          { heading: 'raiderCoolerTitle', ...small },
          { text: 'raiderCoolerContent1' },
          { image: 'raiders_cooler_install' },
          { text: 'raiderCoolerContent2' },
        ],
      ],
    ],
  },
};

/** The guide of a kind of accessory, with a tab for each subject. */
export default function RaidersDetailViewPage({ kind }: { kind: VKDeviceType }) {
  const { title, pages } = guides[kind];
  return (
    <TabPages
      title={S[title]}
      pages={pages.map(([label, items]) => [
        S[label],
        <div className={styles.items}>
          <GuideItems items={items} />
        </div>,
      ])}
    />
  );
}
