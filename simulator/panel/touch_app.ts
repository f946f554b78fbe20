import type { SimulatedPhone } from '../phone/simulated_phone';

/** Lets accessories touch the app, as long as no game is in front of it. */
export function touchApp(phone: SimulatedPhone, screen: HTMLElement) {
  const fingers = new Map<string, Element>();
  phone.touches.subscribe(({ finger, point: [right, down], isDown }) => {
    const { left, top, width, height } = screen.getBoundingClientRect();
    // The points are those of a phone that lies on its right side.
    const [x, y] = height > width ? [down, 1 - right] : [right, down];
    const [clientX, clientY] = [left + x * width, top + y * height];
    const touched = fingers.get(finger);
    const element = touched ?? document.elementFromPoint(clientX, clientY);
    if (!element || !screen.contains(element) || phone.scene.value.game) return;
    const tell = (type: string) =>
      element.dispatchEvent(
        new PointerEvent(type, { clientX, clientY, pointerType: 'touch', bubbles: true }),
      );
    tell(!isDown ? 'pointerup' : touched ? 'pointermove' : 'pointerdown');
    if (isDown) fingers.set(finger, element);
    else fingers.delete(finger);
  });
}
