/*
 * Applies a fan mode given by the page, then explains the effect on cooling unless a stored flag
 * says that this has been done.
 */
import { SingleMessageDialog } from '../../../kit/dialogs/single_message_dialog';
import { SpUtil } from '../../../kit/sp_util';
import { S } from '../../../text/s';
import { coolerModel } from '../../cooler_model';
import styles from './only_light_row.module.css';

const EXPLAINED = 'chaowantip';

/** Lets the light shine without the fan. What that means for the cooling is told once. */
export function OnlyLightRow({ fanMode }: { fanMode: number }) {
  const apply = async () => {
    coolerModel().setFanMode(fanMode);
    if (SpUtil.getBool(EXPLAINED)) return;
    // The mode is already set by now. The flag waits until the dialog is closed, so an explanation
    // cut short appears again.
    await SingleMessageDialog.showDialog('only_open_light', 'only_open_light_alert_des').closed;
    void SpUtil.putBool(EXPLAINED, true);
  };
  return (
    <div className={styles.row}>
      <h2>{S.only_open_light}</h2>
      <button type="button" onClick={apply}>
        {S.apply}
      </button>
      <p>{S.only_open_light_des}</p>
    </div>
  );
}
