import { ChevronRight } from 'lucide-preact';
import { useModel } from '../../app/kit/change_notifier';
import { SingleMessageDialog } from '../../app/kit/dialogs/single_message_dialog';
import { showErrorToast } from '../../app/kit/dialogs/toast';
import { S } from '../../app/text/partner_s';
import { showBottomSelectAlert } from '../kit/bottom_select_alert';
import { PadPage } from '../kit/pad_page';
import { usePad } from '../pad/use_pad';
import styles from './prismo_dpi_setting.module.css';

/** By the level that the pad knows them by. */
const rates = ['1000hz', '500hz', '250hz'];

const explain = () =>
  SingleMessageDialog.showDialog(
    () => S.dpi_info,
    () => S.dpi_alert_info,
    () => S.understood,
    styles.explanation,
  );

/** How often the pad reports to what it is plugged into. */
export default function PrismoDpiSetting() {
  const pad = useModel(usePad());
  const choose = async () => {
    const level = await showBottomSelectAlert({
      title: () => S.game_pad_dpi_setting,
      items: () => rates,
      selected: pad.dpiLevel,
    });
    if (level !== undefined) pad.writeDpiConfig(level).catch(() => showErrorToast(S.error));
  };
  return (
    <PadPage title={S.game_pad_dpi_setting}>
      <button type="button" className={styles.row} onClick={choose}>
        <strong>{S.dpi_rate}</strong>
        {rates[pad.dpiLevel]}
        <ChevronRight size={16} />
      </button>
      <button type="button" className={styles.row} onClick={explain}>
        <strong>{S.dpi_info}</strong>
        <span>{S.on_tap_view}</span>
      </button>
    </PadPage>
  );
}
