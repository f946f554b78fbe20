import { AccessoryPage } from '../../kit/accessory/accessory_page';
import { TimeColosSingleChoiceItem } from '../../kit/dialogs/single_choice_dialog';
import { useClose } from '../../kit/navigation/navigation';
import { SpUtil } from '../../kit/sp_util';
import { I18tUtil } from '../../text/i18t_util';
import { S } from '../../text/s';
import { linkOf } from '../cooler_link';
import { useCoolerPage } from '../use_cooler_page';
import styles from './cooler_time_off_page.module.css';
import { showCoolerTimeSheet } from './cooler_time_sheet_widget';
import { optionOf, optionTimes } from './wheel_times';

const texts = [
  I18tUtil.coolerTimeOff0,
  I18tUtil.coolerTimeOff30,
  I18tUtil.coolerTimeOff60,
  I18tUtil.coolerTimeOff120,
  I18tUtil.coolerTimeOff180,
  I18tUtil.coolerTimeOffCustom,
];

/** When the cooler is to switch itself off. */
export default function CoolerTimeOffPage() {
  const model = useCoolerPage('hasTimeOff', true);
  const close = useClose();
  const { timeUnit, hasQuarters } = model.coolerType;
  const [choice, units] = SpUtil.getStringList('cooler_time_off', []);
  // The units are the cooler's own word. Before it has told them, none is chosen.
  const minutesSet = Number(units) * timeUnit || 0;
  const chosen = units === undefined ? undefined : optionOf(minutesSet, Number(choice));

  const choose = async (index: number) => {
    const minutes = optionTimes[index] ?? (await showCoolerTimeSheet(hasQuarters, minutesSet));
    if (minutes === undefined) return;
    const stored = [`${index}`, `${Math.trunc(minutes / timeUnit)}`, '0'];
    void SpUtil.putStringList('cooler_time_off', stored);
    linkOf(model).timeOff.sendTimeOff(minutes);
    close();
  };
  return (
    <AccessoryPage
      title={S.cooler_time_off_title}
      connected={model.isConnected}
      notice={!model.isConnected && S.coolerDisconnectToast}
    >
      <p className={styles.note}>{S.cooler_time_off_desc}</p>
      <section className={styles.options}>
        {texts.map((text, index) => (
          <TimeColosSingleChoiceItem
            key={index}
            text={text()}
            selected={index === chosen}
            onTap={() => void choose(index)}
          />
        ))}
      </section>
    </AccessoryPage>
  );
}
