import { GameListProvider } from '../../partner/game_list_provider';
import { GamepadBleModel } from '../../partner/gamepad_ble_model';
import { CoolerModel } from '../cooler/cooler_model';
import { TwsEarphoneModel } from '../earbuds/ek38/tws_earphone_model';
import { TwsEK41EarphoneModel } from '../earbuds/ek41/tws_ek41_earphone_model';
import { TwsEK44EarphoneModel } from '../earbuds/ek44/tws_ek44_earphone_model';
import { TwsEK50EarphoneModel } from '../earbuds/ek50/tws_ek50_earphone_model';
import { TwsNrEarphoneModel } from '../earbuds/vu40/tws_nr_earphone_model';
import { GamepadModel } from '../gamepad/gamepad_model';
import { GameListModel } from '../games/game_list_model';
import { SearchListModel } from '../games/search_list_model';
import { HeadsetModel } from '../headset/headset_model';
import { KeyboardModel } from '../keyboard/keyboard_model';
import { lazily } from '../kit/lazily';

/** The models that live as long as the app. None exists before the app has its permissions. */
export const ProviderManager = lazily({
  headsetModel: () => new HeadsetModel(),
  twsEarphoneModel: () => new TwsEarphoneModel(),
  twsNrEarphoneModel: () => new TwsNrEarphoneModel(),
  twsEK41EarphoneModel: () => new TwsEK41EarphoneModel(),
  twsEK44EarphoneModel: () => new TwsEK44EarphoneModel(),
  twsEK50EarphoneModel: () => new TwsEK50EarphoneModel(),
  keyboardModel: () => new KeyboardModel(),
  coolerModel: () => new CoolerModel(),
  gamepadModel: () => new GamepadModel(),
  gamePadProvider: () => new GameListProvider(),
  gameListModel: () => new GameListModel(),
  gamepadBleModel: () => GamepadBleModel.instance,
  searchListModel: () => new SearchListModel(),
});

/** Makes every model, in the order above. */
export const initProviders = () => Object.values(ProviderManager);
