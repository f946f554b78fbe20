/*
 * Drives a simulated cooler as the app would, with command frames and image packets, and checks
 * what its bench rows and frames then show. The tests share one cooler whose memory outlasts a
 * transfer, so the transfers that fail come first and the one that installs comes last. Fake
 * timers move timeouts and clock together, so the pauses between packets and the restart take no
 * real time.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { SimulatedLink } from '../../phone/simulated_link';
import { SimulatedPhone } from '../../phone/simulated_phone';
import { memoryTexts } from '../../phone/storage';
import { lowFirst } from '../two_bytes';
import publications from './cooler_publications';
import type { PhoneCooler } from './phone_cooler';
import { phoneCoolers } from './phone_coolers';

const cooler = phoneCoolers(memoryTexts()).find(
  ({ name }) => name === 'Varnel Kite Chillvane 4pro',
) as PhoneCooler;
const shown = (label: string) =>
  cooler
    .rows()
    .map((row) => row.label === label && 'value' in row && row.value)
    .find(Boolean);

beforeEach(() => vi.useFakeTimers());

const send = (...bytes: number[]) => cooler.receiveImage(Uint8Array.from(bytes));

/** The checksum of the text 123456789 is 0x4b37. */
function checked(bytes: number[]) {
  // A CRC-16 taken low bit first, starting at 0xffff. The polynomial 0xa001 is applied only when
  // the bit shifted out is 1; otherwise the term is 0.
  const rest = bytes.reduce((sum, byte) => {
    let next = sum ^ byte;
    for (let bit = 0; bit < 8; bit++) next = (next >>> 1) ^ (next & 1 && 0xa001);
    return next;
  }, 0xffff);
  return [...bytes, ...lowFirst(rest)];
}

const asIs = (packet: number[], _index: number) => packet;

/** Sends an image as the app does; `spoil` may change a packet on its way. */
async function transfer(path: string, { spoil = asIs, asks = true, pause = 6 } = {}) {
  const image = [...(publications.files[path]?.() ?? [])];
  // The index of the last packet: 33 bytes need 3 packets, numbered 0 to 2.
  const last = Math.ceil(image.length / 16) - 1;
  if (asks) cooler.receive(Uint8Array.of(5, 11, 0, 0, 0));
  send(0x01, 0xff);
  for (let index = 0; index <= last; index++) {
    const piece = image.slice(16 * index, 16 * index + 16);
    const padded = [...piece, ...Array(16 - piece.length).fill(0xff)];
    send(...spoil(checked([...lowFirst(index), ...padded]), index));
    await vi.advanceTimersByTimeAsync(pause);
  }
  // The closing packet carries the last index and its complement, so 5 goes with 0xfffa.
  send(...checked([0x02, 0xff, ...lowFirst(last), ...lowFirst(~last & 0xffff)]));
  // Longer than the 500 ms before the restart and its 2000 ms together, so the cooler is back
  // before its rows are read.
  await vi.advanceTimersByTimeAsync(3000);
  expect(cooler.inReach.value).toBe(true);
  return [shown('Transfer'), shown('Firmware')];
}

test('a cooler installs only a whole, sound image that is made for it', async () => {
  expect(checked([...new TextEncoder().encode('123456789')]).slice(-2)).toEqual([0x37, 0x4b]);
  const fit = '/updates/VARNELKITE_COOLER_V4_PRO.bin';
  const old = 'CL60231105V0';
  // The bit flips after the checksum was made, so the two no longer agree.
  const flip = (packet: number[], index: number) =>
    index === 12 ? packet.with(5, (packet[5] ?? 0) ^ 1) : packet;
  // The checksum is made anew, so only the packet's number is wrong, 6 instead of 7.
  const repeat = (packet: number[], index: number) =>
    index === 7 ? checked([...lowFirst(6), ...packet.slice(2, 18)]) : packet;
  expect(await transfer(fit, { asks: false })).toEqual(['refused, as it was not asked', old]);
  expect(await transfer(fit, { pause: 0 })).toEqual(['packet 4 too early', old]);
  expect(await transfer(fit, { spoil: flip })).toEqual(['packet 12 damaged', old]);
  expect(await transfer(fit, { spoil: repeat })).toEqual(['packet 7 damaged', old]);
  expect(await transfer('/updates/VARNELKITE_COOLER_MagsafeV4.bin')).toEqual([
    'not made for this cooler',
    old,
  ]);
  expect(await transfer(fit)).toEqual(['CL60240312V0 installed', 'CL60240312V0']);
});

test('what a cooler has yet to answer when Bluetooth goes off is never heard', async () => {
  const phone = new SimulatedPhone();
  const link = new SimulatedLink(phone, cooler);
  const heard = vi.fn();
  cooler.frames.subscribe(heard);
  const ask = () => {
    cooler.answers([2, 16], (own) => [own], { late: 1000 });
    cooler.receive(Uint8Array.of(5, 2, 16, 0, 0));
  };
  await link.connect(500);
  ask();
  phone.change({ bluetooth: false });
  phone.change({ bluetooth: true });
  await vi.advanceTimersByTimeAsync(2000);
  expect(heard).not.toHaveBeenCalled();
  await link.connect(500);
  ask();
  await vi.advanceTimersByTimeAsync(2000);
  // The late answer does arrive on an unbroken link, so the silence above comes from the loss of
  // Bluetooth.
  expect(heard).toHaveBeenCalledOnce();
});
