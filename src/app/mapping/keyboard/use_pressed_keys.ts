import { useEffect, useRef } from 'preact/hooks';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { useModel } from '../../kit/change_notifier';
import { Log } from '../../kit/log';

/** Gives each key that is pressed on the keyboard while the calling view is shown. */
export function usePressedKeys(take: (keyCode: number) => void) {
  const model = useModel(keyboardModel());
  const latest = useRef(take);
  latest.current = take;
  useEffect(() => {
    const pressed = model.pressedKeys.subscribe((keyCode) => {
      try {
        latest.current(keyCode);
      } catch (error) {
        Log.i('usePressedKeys', error); // no layout knows this key
      }
    });
    return () => pressed.unsubscribe();
  }, [model]);

  // Whenever a keyboard comes, it has to be asked anew.
  const canReport = model.isConnected && model.firmwareVer !== '';
  useEffect(() => {
    if (!canReport) return undefined;
    void model.openReceiverKeyboardData();
    return () => void model.closeReceiverKeyboardData();
  }, [model, canReport]);
}
