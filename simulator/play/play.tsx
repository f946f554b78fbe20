import { ArrowLeft } from 'lucide-preact';
import { useEffect, useState } from 'preact/hooks';
import { cover } from '../panel/covers';
import type { Frame } from '../panel/frame';
import type { SimulatedPhone } from '../phone/simulated_phone';
import { Game } from './game';
import { GamepadOverlay } from './gamepad_overlay';
import { KeyboardOverlay } from './keyboard_overlay';
import styles from './play.module.css';

/** Shows what stands in front of the app. Ends when the user goes back to the app. */
export const showPlay = (phone: SimulatedPhone, frame: Frame) =>
  cover<void>(phone, frame, (leave) => <Play phone={phone} leave={leave} />);

function Play({ phone, leave }: { phone: SimulatedPhone; leave: () => void }) {
  const [scene, setScene] = useState(phone.scene.value);
  useEffect(() => {
    const subscription = phone.scene.subscribe(setScene);
    return () => subscription.unsubscribe();
  }, [phone]);
  const { game = '', gamepadLayout, showsGamepad, keyboard } = scene;
  const shared = { phone, scene, leave };

  return (
    <div className={styles.stage}>
      <Game key={game} phone={phone} game={game} />
      {showsGamepad && <GamepadOverlay {...shared} game={game} sent={gamepadLayout} />}
      {keyboard && (
        <KeyboardOverlay
          key={keyboard}
          {...shared}
          sent={keyboard.configures}
          battery={keyboard.battery}
        />
      )}
      <button
        type="button"
        className={styles.back}
        aria-label="Back to the app"
        onClick={() => leave()}
      >
        <ArrowLeft size={22} />
      </button>
    </div>
  );
}
