import { Gamepad } from '../simulator/accessories/gamepad/gamepad';
import { serveBluetoothLe } from '../simulator/phone/bluetooth_le';
import { createPhone } from '../simulator/phone/create_phone';
import { gamepadModel } from '../src/app/gamepad/gamepad_model';
import { SpUtil } from '../src/app/kit/sp_util';
import { SendUtil } from '../src/app/mapping/send_util';
import { GameMapBtList } from '../src/app/stored_games/game_map_bt';
import { SqlDatabaseHelp } from '../src/app/stored_games/sql_database_help';
import { templateButtons } from '../src/app/stored_games/templates';
import { BleDevice } from '../src/plugins/bluetooth_le/bluetooth_le';
import { connectHost } from '../src/plugins/channel';

const RUNS = 21;
const BUTTONS = 40;

/** Milliseconds from the start of a game with 40 buttons to the first frame that the gamepad gets, for each run. */
export async function measureLayout() {
  Object.assign(globalThis, { devicePixelRatio: 3 });
  const phone = createPhone();
  const pad = new Gamepad();
  serveBluetoothLe(phone, [pad]);
  connectHost(phone);
  await SpUtil.getInstance();
  const model = gamepadModel();
  const ready = new Promise<void>((resolve) =>
    model.addListener(() => model.padMode >= 0 && resolve()),
  );
  await model.connect(new BleDevice(pad.address));
  await ready;

  const { gameBtConfigurePorvider } = await SqlDatabaseHelp.getInstance();
  const template = templateButtons('gamepad');
  const buttons = Array.from({ length: BUTTONS }, (_, i) => template[i % template.length] ?? {});
  await gameBtConfigurePorvider.insert({
    parentGameId: 'game',
    deviceType: 'gamepad',
    gameBtConfigureName: 'layout',
    configureMapBtList: GameMapBtList.toText(buttons),
    bgPath: 'images/gamebg.png',
    enable: true,
    check: true,
  });

  const times: number[] = [];
  const receive = pad.receive.bind(pad);
  for (let run = 0; run < RUNS; run++) {
    let first = 0;
    pad.receive = (frame) => {
      first ||= performance.now();
      receive(frame);
    };
    const start = performance.now();
    await SendUtil.sendKeyMapping('game', 'gamepad');
    while (!first) await new Promise((next) => setTimeout(next));
    times.push(first - start);
  }
  phone.change({ bluetooth: false }); // or the app goes on looking for the gamepad
  return times;
}
