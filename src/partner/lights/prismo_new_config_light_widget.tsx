import { ChevronRight } from 'lucide-preact';
import type { CSSProperties } from 'preact';
import { useLayoutEffect, useState } from 'preact/hooks';
import { colorOf, type LightColor } from '../../app/kit/colors/color';
import { ColorPickerView } from '../../app/kit/colors/color_picker_view';
import { Slider } from '../../app/kit/sliders/slider';
import { S } from '../../app/text/partner_s';
import type { SavedConfig } from '../config/configs_config_widget';
import { showBottomSelectAlert } from '../kit/bottom_select_alert';
import { ConfigBackground, PadPage } from '../kit/pad_page';
import { ThemeCheckBox } from '../kit/theme_switch';
import type { Store } from '../lists/profile_list';
import { SaveButton } from '../lists/save_button';
import { say } from '../pad/pad_connection';
import { usePad } from '../pad/use_pad';
import { GRADIENT } from './built_in_lights';
import { ColorPickerList } from './color_picker_list';
import { EditedColors, type Slot } from './edited_colors';
import { type LightData, toJson, type Zone } from './light_data';
import styles from './lights.module.css';
import { showLight } from './write_light';

const NORMAL = 1;
const WHITE = 0xffffff;
/** Of a light's brightness and speed. */
const MOST = 255;
const modes: [mode: number, name: () => string][] = [
  [NORMAL, () => S.prismo_newconfig_light_mode_normal],
  [2, () => S.prismo_newconfig_light_mode_breathing],
  [GRADIENT, () => S.prismo_newconfig_light_mode_colorful],
  [5, () => S.prismo_newconfig_light_mode_flashing],
];

export interface LightEditorProps {
  /** It gets its name when it is saved. */
  isNew: boolean;
  light: LightData;
  store: Store<SavedConfig>;
}

/** The editor of a light, which the pad shows as it is edited. */
export function PrismoNewConfigLightWidget({ isNew, light: first, store }: LightEditorProps) {
  const pad = usePad();
  const [light, setLight] = useState(first);
  const [colors] = useState(() => new EditedColors(first));
  const [slot, setSlot] = useState<Slot>({ zone: 'left', place: 0 });
  /** What the wheel shows before it is touched, and how often it was set to that. */
  const [wheel, setWheel] = useState({ color: WHITE, times: 0 });

  const show = (next: LightData) => {
    setLight(next);
    pad.tryOut(() => showLight(pad, next)).catch(say);
  };
  // Before the first tap, which it would undo.
  useLayoutEffect(() => show(first), []);

  const select = (slot: Slot, { leftList, rightList }: LightData) => {
    const color = (slot.zone === 'left' ? leftList : rightList)[slot.place];
    setSlot(slot);
    if (color) setWheel(({ times }) => ({ color: colorOf(color), times: times + 1 }));
  };
  const take = (change?: { light: LightData; slot: Slot }) => {
    if (!change) return;
    select(change.slot, change.light);
    show(change.light);
  };
  const paint = (color: LightColor, isFinal: boolean) => {
    const next = colors.with(light, slot, color);
    if (isFinal) show(next);
    else setLight(next);
  };
  const share = (same: boolean) => {
    const next = { ...light, same };
    if (same && slot.zone === 'right') select({ zone: 'left', place: 0 }, next);
    show(next);
  };

  const shownMode = Math.max(
    0,
    modes.findIndex(([mode]) => mode === light.mode),
  );
  const chooseMode = async () => {
    const items = () => modes.map(([, name]) => name());
    const chosen = modes[(await showBottomSelectAlert({ items, selected: shownMode })) ?? -1];
    if (chosen) show({ ...light, mode: chosen[0] });
  };
  const save = (configName: string) => store({ configName, configJson: toJson(light) });

  const list = (zone: Zone, title: string) => (
    <ColorPickerList
      title={title}
      zone={zone}
      colors={zone === 'left' ? light.leftList : light.rightList}
      selected={slot}
      onSelect={(slot) => take({ light, slot })}
      onAdd={() => take(colors.add(light, zone))}
      onRemove={() => take(colors.remove(light, zone))}
    />
  );
  return (
    <PadPage title={S.prismo_newconfig_light} actions={<SaveButton isNew={isNew} onSave={save} />}>
      <ConfigBackground>
        <button type="button" className={styles.mode} onClick={() => void chooseMode()}>
          <strong>{S.light_type}</strong>
          {modes[shownMode]?.[1]()}
          <ChevronRight size={20} />
        </button>
        <h2 className={styles.title}>{S.color_selection}</h2>
        {list(
          'left',
          light.same ? S.prismo_newconfig_light_light_set : S.prismo_newconfig_light_light_left,
        )}
        {!light.same && list('right', S.prismo_newconfig_light_light_right)}
        <div className={styles.same}>
          <ThemeCheckBox
            title={S.prismo_newconfig_light_same_color}
            value={light.same}
            onChanged={share}
          />
        </div>
        <div className={styles.wheel}>
          <ColorPickerView
            wheelRadius={120}
            thumbRadius={5}
            resetToken={wheel.times}
            initialColor={wheel.color}
            onChanged={paint}
          />
        </div>
        <LightSlider
          title={S.light_effect_brightness}
          min={50}
          value={light.bright}
          onChanged={(bright) => show({ ...light, bright })}
        />
        {light.mode !== NORMAL && (
          <LightSlider
            title={S.light_effect_speed}
            min={0}
            value={light.speed}
            onChanged={(speed) => show({ ...light, speed })}
          />
        )}
      </ConfigBackground>
    </PadPage>
  );
}

interface LightSliderProps {
  title: string;
  min: number;
  value: number;
  /** Runs once when the thumb is let go; only then the number beside the slider changes, too. */
  onChanged: (value: number) => void;
}

function LightSlider({ title, min, value, onChanged }: LightSliderProps) {
  const [dragged, drag] = useState<number>();
  return (
    <>
      <h2 className={styles.title}>{title}</h2>
      <div className={styles.slider}>
        <output>{value}</output>
        <div className={styles.track}>
          <Slider
            label={title}
            min={min}
            max={MOST}
            value={dragged ?? value}
            trackColor="#f6f6f6"
            onChanged={drag}
            onChangeEnd={(next) => {
              drag(undefined);
              onChanged(next);
            }}
          />
          {dragged !== undefined && (
            <b style={{ '--part': (dragged - min) / (MOST - min) } as CSSProperties}>{dragged}</b>
          )}
        </div>
      </div>
    </>
  );
}
