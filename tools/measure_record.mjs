/** Long enough for all packets of a configuration, between which the pad needs no pause. */
const QUIET = 100;

/**
 * Milliseconds from a released slider of the configuration's editor to the last packet of the 240
 * bytes that the pad gets, for each run. Begins with a GP72 that has been connected before.
 */
export async function measureRecord(page, runs) {
  await page.reload();
  await page.getByRole('button', { name: /^Varnel Kite GP72/ }).click();
  const press = (name) => page.getByRole('button', { name, exact: true }).last().click();
  await press('Device config settings');
  await press('Add');
  await press('Sticks');
  const times = [];
  for (let run = 1; run <= runs; run++) {
    await page.waitForTimeout(QUIET);
    times.push(await page.evaluate(releaseToLastPacket, { value: run, quiet: QUIET }));
  }
  return times;
}

/** In the page: lets a slider go and waits until the simulated phone marks no more packets. */
async function releaseToLastPacket({ value, quiet }) {
  const slider = [...document.querySelectorAll('input[type="range"]')].at(-1);
  slider.valueAsNumber = value;
  slider.dispatchEvent(new Event('input', { bubbles: true }));
  performance.clearMarks('frame');
  const start = performance.now();
  slider.dispatchEvent(new Event('change', { bubbles: true }));
  await new Promise((next) => setTimeout(next, quiet));
  const [last] = performance.getEntriesByName('frame');
  if (!last) throw new Error('The slider wrote nothing');
  return last.startTime - start;
}
