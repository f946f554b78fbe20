import { Pencil, X } from 'lucide-preact';
import { useMemo } from 'preact/hooks';
import { CheckImageButton } from '../../kit/buttons/check_image_button';
import { ImageUtil, SvgImage } from '../../kit/image_util';
import { push, useClose } from '../../kit/navigation/navigation';
import { ProviderWidget } from '../../kit/provider_widget';
import type { GameMacroConfigure, MappedDevice } from '../../stored_games/rows';
import { usableButtons } from '../../stored_games/usable_buttons';
import { S } from '../../text/s';
import { MappingCanvas } from '../canvas/mapping_canvas';
import styles from './device_macro_widget.module.css';
import { GameMacroDialogViewModel } from './game_macro_dialog_view_model';
import { tapsOf } from './game_macro_view_model';

/** What the list is closed for: a new macro, or one that is to be edited. */
export type MacroWish = 'create' | GameMacroConfigure;

/** A longer name is cut in the head of its macro, where little room is left for it. */
const LONGEST_NAME = 6;

const shorten = (name: string) => {
  const letters = [...name];
  return letters.length > LONGEST_NAME ? `${letters.slice(0, LONGEST_NAME + 1).join('')}...` : name;
};

/** What stands on the key that starts a macro. */
const triggerOf = ({ btType }: GameMacroConfigure) => btType.split('_')[0]?.toUpperCase();

interface MacrosProps {
  /** The game's package. */
  gameId: string;
  deviceType: MappedDevice;
}

/** The sheet with a game's macros. It closes with a `MacroWish`, if there is one. */
export const DeviceMacroWidget = ({ gameId, deviceType }: MacrosProps) => (
  <ProviderWidget
    create={() => new GameMacroDialogViewModel(gameId, deviceType)}
    onModelReady={(model) => void model.initData()}
  >
    {(model) => <MacroList model={model} />}
  </ProviderWidget>
);

function MacroList({ model }: { model: GameMacroDialogViewModel }) {
  const close = useClose<MacroWish>();
  const { gameMacroConfigureList: macros, selectGameMacroConfigure: selected } = model;
  return (
    <section className={styles.panel}>
      <header>
        <h2>{S.previewBtMarco}</h2>
        <CreateButton />
        <button type="button" aria-label={S.buttonCancel} onClick={() => close()}>
          <X size={20} />
        </button>
      </header>
      {selected ? (
        <div className={styles.content}>
          <ul className={styles.list}>
            {macros?.map((macro) => (
              <li key={macro.macroName}>
                <button
                  type="button"
                  aria-current={macro === selected}
                  onClick={() => model.select(macro)}
                >
                  <span>
                    <b>{macro.macroName}</b>
                    {macro.official && <small>{S.official}</small>}
                  </span>
                  {macro.enable ? S.editMacroOn : S.editMacroOff}
                </button>
              </li>
            ))}
          </ul>
          <MacroDetail model={model} macro={selected} />
        </div>
      ) : (
        macros && (
          <div className={styles.empty}>
            <img src={ImageUtil.loadPng('empty_list')} alt="" />
            <p>{S.createMarco}</p>
            <CreateButton />
            <Tutorial deviceType={model.deviceType} />
          </div>
        )
      )}
    </section>
  );
}

function CreateButton() {
  const close = useClose<MacroWish>();
  return (
    <button type="button" className={styles.create} onClick={() => close('create')}>
      {S.newCreateMarco}
    </button>
  );
}

const Tutorial = ({ deviceType }: Pick<MacrosProps, 'deviceType'>) => (
  <footer>
    {S.notUseMacro}
    <button
      type="button"
      onClick={() =>
        void (deviceType === 'gamepad'
          ? push('raidersDetail', 'GAME_PAD', S.gamepadRaiders, S.previewBtMarco)
          : push('raidersDetail', 'KEYBOARD', S.keyboardMouseRaiders, S.previewBtMarco))
      }
    >
      {S.macroTutorial}
    </button>
  </footer>
);

interface DetailProps {
  model: GameMacroDialogViewModel;
  macro: GameMacroConfigure;
}

function MacroDetail({ model, macro }: DetailProps) {
  const close = useClose<MacroWish>();
  const isOccupied = model.isOccupied(macro);
  const taps = useMemo(() => tapsOf(macro), [macro]);
  return (
    <article className={styles.detail} aria-label={macro.macroName}>
      <header>
        <div>
          <h3>
            {shorten(macro.macroName)}
            <span>{triggerOf(macro)}</span>
          </h3>
          <p>
            {S.editMacroTime}:{macro.createTime}
          </p>
        </div>
        {isOccupied ? (
          <p className={styles.occupied}>{`${triggerOf(macro)}${S.editMacroOccupied}`}</p>
        ) : (
          <button type="button" onClick={() => close(macro)}>
            {S.editMacro}
            <Pencil size={14} />
          </button>
        )}
        <CheckImageButton
          onImage={<SvgImage name="switch_on" />}
          offImage={<SvgImage name="switch_off" />}
          label={S.editMacroOn}
          isCheck={macro.enable && !isOccupied}
          disable={isOccupied}
          onChanged={(isOn) => void model.enableMacro(isOn, macro)}
        />
      </header>
      <div className={styles.preview}>
        <MappingCanvas
          background={macro.macroBgPath}
          buttons={usableButtons(macro.parentGameId, taps)}
        />
      </div>
      <button type="button" className={styles.delete} onClick={() => void model.delete(macro)}>
        {S.editMacroDelete}
      </button>
    </article>
  );
}
