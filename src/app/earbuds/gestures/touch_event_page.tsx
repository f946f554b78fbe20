import { system } from '../../../plugins/phone/system';
import { CheckImageButton } from '../../kit/buttons/check_image_button';
import type { ChangeNotifier } from '../../kit/change_notifier';
import { BasicDialogWidget, DialogButtons } from '../../kit/dialogs/basic_dialog_widget';
import { showPopupMenu } from '../../kit/dialogs/popup_menu';
import { SvgImage } from '../../kit/image_util';
import { showSheet, useClose } from '../../kit/navigation/navigation';
import { S } from '../../text/s';
import { EarbudPage } from '../earbud_page';
import type { PeripheralState } from '../peripheral_state';
import { type GestureActions, labelOf } from './gesture_actions';
import type { GestureCard } from './gesture_cards';
import styles from './touch_event_page.module.css';

/** Earbuds whose gestures are a list of action codes. */
interface TouchModel extends ChangeNotifier {
  state: PeripheralState;
  /** The codes are missing until the earbuds have reported them. */
  deviceBean: { clickEvents?: number[] };
  changeClickEvent(codes: number[]): void;
  setDeviceBean(codes: number[]): void;
}

interface TouchEventPageProps {
  model: TouchModel;
  actions: GestureActions;
  cards: GestureCard[];
  defaults: number[];
  /** The code of a gesture that does nothing. */
  none: number;
}

/** What each touch on the earbuds does. The model's owner draws this again after every change. */
export function TouchEventPage({ model, actions, cards, defaults, none }: TouchEventPageProps) {
  /** What the earbuds do now, as far as it is known. */
  const read = () => (model.state === 'CONNECTED' ? model.deviceBean.clickEvents : undefined);
  const codes = read();
  const nameOf = (slot: number) => (codes ? labelOf(actions, codes[slot]) : '');

  const change = (edit: (codes: number[]) => number[]) => {
    const newest = read();
    if (!newest) return;
    const changed = edit(newest);
    model.changeClickEvent(changed);
    model.setDeviceBean(changed);
  };
  const switchAll = (on: boolean) => {
    change(() => (on ? defaults : defaults.map(() => none)));
    void system.mediumImpact();
  };
  const restore = async () => {
    if (await showSheet<boolean>(<RestoreDefaultDialog />).closed) change(() => defaults);
  };
  const choose = async ({ slot, kind }: GestureCard['gestures'][number], anchor: Element) => {
    void system.mediumImpact();
    const choices = actions.choices[kind] ?? [];
    const chosen = await showPopupMenu({
      items: () => choices.map((code) => actions.menuLabels?.[code] ?? labelOf(actions, code)),
      selected: choices.indexOf(codes?.[slot] ?? none),
      mark: actions.mark,
      width: 248,
      anchor,
    });
    const code = choices[chosen ?? -1];
    if (code !== undefined) change((newest) => newest.with(slot, code));
  };

  return (
    <EarbudPage title={S.touch_event} state={model.state}>
      <section className={styles.switch}>
        <strong>{S.touch_event}</strong>
        <CheckImageButton
          label={S.touch_event}
          width={48}
          isCheck={codes?.some((code) => code !== none)}
          disable={!codes}
          onImage={<SvgImage name="switch_on" />}
          offImage={<SvgImage name="switch_off" />}
          onChanged={switchAll}
        />
      </section>
      {cards.map((card) => (
        <section key={card.title} className={styles.card} aria-label={S[card.title]}>
          <h2>{S[card.title]}</h2>
          <ul>
            {card.gestures.map((gesture) => (
              <li key={gesture.slot}>
                <strong>{S[gesture.title]}</strong>
                <button
                  type="button"
                  aria-label={`${S[gesture.title]}: ${nameOf(gesture.slot)}`}
                  disabled={!codes}
                  onClick={(event) => choose(gesture, event.currentTarget)}
                >
                  {nameOf(gesture.slot)}
                  <SvgImage name="icon_event_switch" color="currentColor" size={18} />
                </button>
              </li>
            ))}
          </ul>
        </section>
      ))}
      <section>
        <button type="button" className={styles.restore} disabled={!codes} onClick={restore}>
          {S.restore_default_settings}
        </button>
      </section>
    </EarbudPage>
  );
}

function RestoreDefaultDialog() {
  const close = useClose<boolean>();
  return (
    <BasicDialogWidget
      radius={10}
      title={S.restore_default_settings_title}
      content={S.restore_default_settings_content}
      buttons={
        <DialogButtons
          cancel={{ label: S.buttonCancel, onTap: () => close() }}
          confirm={{ label: S.confirm, onTap: () => close(true) }}
        />
      }
    />
  );
}
