import { useEffect, useRef } from 'preact/hooks';
import { keyboardModel } from '../../keyboard/keyboard_model';
import { Log } from '../../kit/log';

/** Gives each key that is pressed on the keyboard while the calling view is shown. */
export function usePressedKeys(take: (keyCode: number) => void) {
  const model = keyboardModel();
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

  // Each connection has to be asked anew.
  useEffect(() => {
    const ask = () => void model.openReceiverKeyboardData();
    const connections = model.opened.subscribe(ask);
    ask();
    return () => {
      connections.unsubscribe();
      void model.closeReceiverKeyboardData();
    };
  }, [model]);
}
