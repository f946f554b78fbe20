import { ImageUtil } from '../../kit/image_util';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import type { VKDeviceType } from '../../kit/vk_device_type';
import { type MessageKey, S } from '../../text/s';
import { useTextKey } from '../use_text_key';
import { type BaseViewItemBean, GuideItems } from './guide_items';
import styles from './raiders_detail_page.module.css';

const topics = [
  'keyMap',
  'advanceFeatures',
  'previewBtMarco',
  'advanceDialogBodily',
  'raidersKeyboardTitle',
  'raidersMouseTitle',
] as const;
type Topic = (typeof topics)[number];

/** What the topic is about, whichever accessory it is for. */
const summaries: Partial<Record<Topic, MessageKey>> = {
  advanceFeatures: 'raiderGamepadAdvance1',
  advanceDialogBodily: 'raiderGamepadBodily2',
  keyMap: 'raiderGamepadKeyMap1',
  previewBtMarco: 'raiderGamepadMarco1',
};

const mapping = (text: MessageKey): BaseViewItemBean[] => [
  { image: 'raiders_gamepad_keymap1' },
  { image: 'raiders_gamepad_keymap2' },
  { text },
  { image: 'raiders_gamepad_keymap3' },
];
const macros = (content: string): BaseViewItemBean[] => [
  { heading: 'raiderGamepadMarcoTitle1' },
  { text: 'raiderGamepadMarco2' },
  { image: 'raiders_gamepad_marco1' },
  { heading: 'raiderGamepadMarcoTitle2' },
  { text: 'raiderGamepadMarco3' },
  { image: content },
  { heading: 'raiderGamepadMarcoTitle3' },
  { text: 'raiderGamepadMarco4' },
  { image: 'raiders_gamepad_marco3' },
];

const gamepad: Partial<Record<Topic, BaseViewItemBean[]>> = {
  keyMap: mapping('raiderGamepadKeyMap2'),
  advanceFeatures: [
    { heading: 'advanceDialogContinue' },
    { text: 'raiderGamepadAdvance2' },
    { heading: 'advanceDialogPress' },
    { text: 'raiderGamepadAdvance3' },
    { heading: 'advanceDialogTapRelease' },
    { text: 'raiderGamepadAdvance4' },
  ],
  previewBtMarco: macros('raiders_gamepad_marco2'),
  advanceDialogBodily: [{ image: 'raiders_gamepad_bodily' }],
};
const keyboard: typeof gamepad = {
  keyMap: mapping('raiderKeyboardKeyMap'),
  previewBtMarco: macros('raiders_keyboard_marco2'),
  raidersKeyboardTitle: [
    { heading: 'raiderKeyboardTitle' },
    { text: 'raiderKeyboardContent1' },
    { image: 'raiders_keyboard_introduction' },
    { text: 'raiderKeyboardContent2' },
  ],
  raidersMouseTitle: [
    { heading: 'raiderMouseTitle' },
    { text: 'raiderMouseContent1' },
    { image: 'raiders_mouse_introduction' },
    { text: 'raiderMouseContent2' },
  ],
};

/** Accessories whose whole guide is one page. */
const products: Partial<Record<VKDeviceType, { picture: string; items: BaseViewItemBean[] }>> = {
  COOLER: {
    picture: 'raiders_cooler',
    items: [
      { heading: 'raiderCoolerTitle' },
      { text: 'raiderCoolerContent1' },
      { image: 'raiders_cooler_install' },
      { text: 'raiderCoolerContent2' },
    ],
  },
  HEADSET: {
    picture: 'raiders_headset',
    items: [{ heading: 'raiderHeadsetTitle1' }, { text: 'raiderHeadsetContent1' }],
  },
};

interface Props {
  kind: VKDeviceType;
  title: string;
  topic: string;
}

/** One subject of a guide. */
export default function RaidersDetailPage({ kind, title, topic }: Props) {
  const titleKey = useTextKey(title, [
    'gamepadRaiders',
    'keyboardMouseRaiders',
    'coolerRaiders',
    'headsetRaiders',
  ]);
  const topicKey = useTextKey(topic, topics);
  const shownTitle = titleKey ? S[titleKey] : title;
  const product = products[kind];
  if (product)
    return (
      <main className={styles.page}>
        <WhiteAppBar title="" />
        <header>
          <img src={ImageUtil.loadPng(product.picture)} alt="" />
          <h1>{shownTitle}</h1>
        </header>
        <GuideItems items={product.items} />
      </main>
    );

  const summary = topicKey && summaries[topicKey];
  const items = topicKey && (kind === 'GAME_PAD' ? gamepad : keyboard)[topicKey];
  return (
    <main className={styles.page}>
      <WhiteAppBar title={shownTitle} />
      <h1>{topicKey ? S[topicKey] : topic}</h1>
      {topicKey === 'advanceDialogBodily' && (
        <p>
          <strong>{S.raiderGamepadBodily1}</strong>
        </p>
      )}
      {summary && <p>{S[summary]}</p>}
      {items && <GuideItems items={items} />}
    </main>
  );
}
