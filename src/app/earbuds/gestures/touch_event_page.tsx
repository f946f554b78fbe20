import { system } from '../../../plugins/phone/system';
import type { ChangeNotifier } from '../../kit/change_notifier';
import { ask } from '../../kit/dialogs/ask';
import { showPopupMenu } from '../../kit/dialogs/popup_menu';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import { S } from '../../text/s';
import { SwitchCard } from '../advanced/switch_card';
import { EarbudPage } from '../earbud_page';
import type { PeripheralState } from '../peripheral_state';
import { type ActionCodes, type GestureActions, labelOf } from './gesture_actions';
import type { Gesture, GestureCard } from './gesture_cards';
import styles from './touch_event_page.module.css';

interface TouchModel extends ChangeNotifier {
  state: PeripheralState;
  /** The codes are missing until the earbuds have reported them. */
  deviceBean: { clickEvents?: ActionCodes };
  /** Is given a whole list of codes, or of a map at least the new ones. */
  changeClickEvent(codes: ActionCodes): void;
}

interface TouchSwitch {
  /** Undefined while it is not known. */
  isOn?: boolean;
  onChanged: (isOn: boolean) => void;
}

interface TouchEventPageProps {
  model: TouchModel;
  actions: GestureActions;
  cards: GestureCard[];
  /** For earbuds that can ignore all touches. What they would do shows only while they don't. */
  touchSwitch?: TouchSwitch;
}

/** What each touch on the earbuds does. The model's owner draws this again after every change. */
export function TouchEventPage({ model, actions, cards, touchSwitch }: TouchEventPageProps) {
  /** What the earbuds do now, as far as it is known. */
  const read = () => (model.state === 'CONNECTED' ? model.deviceBean.clickEvents : undefined);
  const codes = read();

  const restore = async () => {
    const isConfirmed = await ask({
      title: 'restore_default_settings_title',
      content: 'restore_default_settings_content',
      no: 'buttonCancel',
      yes: 'confirm',
      radius: 10,
    });
    if (isConfirmed && read()) model.changeClickEvent(actions.defaults);
  };
  const change = (slot: number, code: number) => {
    const newest = read();
    if (!newest) return;
    model.changeClickEvent(Array.isArray(newest) ? newest.with(slot, code) : { [slot]: code });
  };
  const toggle = touchSwitch ?? switchByCodes(model, actions, codes);
  return (
    <EarbudPage title={S.touch_event} state={model.state}>
      {toggle && (
        <SwitchCard
          title={S.touch_event}
          isOn={!!toggle.isOn}
          disable={!codes || toggle.isOn === undefined}
          onChanged={toggle.onChanged}
        />
      )}
      {touchSwitch?.isOn !== false && (
        <>
          {cards.map(({ title, picture, groups }) => (
            <section key={title} className={styles.card} aria-label={title}>
              <h2>
                {title}
                {picture && <img src={ImageUtil.loadPng(picture)} alt="" />}
              </h2>
              {groups.map((gestures, index) => (
                <ul key={index}>
                  {gestures.map((gesture) => (
                    <GestureRow
                      key={gesture.title}
                      gesture={gesture}
                      actions={actions}
                      codes={codes}
                      onChosen={change}
                    />
                  ))}
                </ul>
              ))}
            </section>
          ))}
          <section>
            <button type="button" className={styles.restore} disabled={!codes} onClick={restore}>
              {S.restore_default_settings}
            </button>
          </section>
        </>
      )}
    </EarbudPage>
  );
}

/** Earbuds without a switch of their own are off when no gesture does anything. */
function switchByCodes(
  model: TouchModel,
  { none, defaults }: GestureActions,
  codes?: ActionCodes,
): TouchSwitch | undefined {
  if (none === undefined) return undefined;
  const all = Object.values(defaults);
  return {
    isOn: codes && Object.values(codes).some((code) => code !== none),
    onChanged: (isOn) => model.changeClickEvent(isOn ? all : all.map(() => none)),
  };
}

interface GestureRowProps {
  gesture: Gesture;
  actions: GestureActions;
  codes?: ActionCodes;
  onChosen: (slot: number, code: number) => void;
}

function GestureRow({ gesture, actions, codes, onChosen }: GestureRowProps) {
  const { title } = gesture;
  if ('action' in gesture) return <FixedRow title={title} action={gesture.action} />;
  const { slot, kind, usual = actions.none ?? 0 } = gesture;
  const code = codes?.[slot] ?? usual;
  const action = codes ? labelOf(actions, code) : '';
  if (!kind) return <FixedRow title={title} action={action} />;

  const choose = async (anchor: Element) => {
    void system.mediumImpact();
    const choices = actions.choices[kind] ?? [];
    const chosen = await showPopupMenu({
      items: () => choices.map((code) => actions.menuLabels?.()[code] ?? labelOf(actions, code)),
      selected: choices.indexOf(code),
      mark: actions.mark,
      width: 248,
      anchor,
    });
    const newCode = choices[chosen ?? -1];
    if (newCode !== undefined) onChosen(slot, newCode);
  };
  return (
    <li>
      <strong>{title}</strong>
      <button
        type="button"
        aria-label={`${title}: ${action}`}
        disabled={!codes}
        onClick={(event) => choose(event.currentTarget)}
      >
        {action}
        <SvgImage name="icon_event_switch" color="currentColor" size={18} />
      </button>
    </li>
  );
}

const FixedRow = ({ title, action }: { title: string; action: string }) => (
  <li>
    <strong>{title}</strong>
    <span>{action}</span>
  </li>
);
