import { useEffect } from 'preact/hooks';
import { SingleMessageDialog } from '../../kit/dialogs/single_message_dialog';
import { bus } from '../../kit/event_bus';
import type { Opened } from '../../kit/navigation/navigation_stack';
import type { CoolerModel } from '../cooler_model';
import type { CoolerType } from '../cooler_types';

const TOO_COLD = -8;

/** Warns once of a plate that is too cold. The warning goes when the plate gets warmer. */
export class LowTempAlert {
  private sheet?: Opened<void>;
  private raised = false;

  constructor(
    private readonly show = () => SingleMessageDialog.showDialog('cooler_lt_pro', 'cooler_lt_tip'),
  ) {}

  follow(
    coldAlert: CoolerType['coldAlert'],
    { temperature = 0, lowTempProtection }: CoolerModel['coolerDeviceBean'],
  ) {
    if (temperature > TOO_COLD) {
      this.sheet?.close();
      return;
    }
    const isDue = coldAlert === 'protected' ? lowTempProtection : true;
    if (coldAlert === 'never' || this.raised || isDue === undefined) return;
    this.raised = true;
    if (isDue) this.sheet = this.show();
  }
}

/** Follows the temperature for as long as the calling page is open. */
export function useLowTempAlert(model: CoolerModel) {
  useEffect(() => {
    const alert = new LowTempAlert();
    const follow = () => alert.follow(model.coolerType.coldAlert, model.coolerDeviceBean);
    bus.on('showTECDialog', follow);
    return () => bus.off('showTECDialog', follow);
  }, [model]);
}
