import { useModel } from '../../kit/change_notifier';
import { TwsAdvancedPage } from '../advanced/tws_advanced_page';
import { twsEarphoneModel } from './tws_earphone_model';

/** The EK38 earbuds' settings that their home page has no room for. */
export default function TwsEarphoneAdvancedPage() {
  const model = useModel(twsEarphoneModel());
  return <TwsAdvancedPage model={model} hasVolume={model.deviceBean.voiceVolume > 0} />;
}
