import { useEffect } from 'preact/hooks';
import { useModel } from '../kit/change_notifier';
import { useClose } from '../kit/navigation/navigation';
import { coolerModel } from './cooler_model';
import { type CoolerType, typeNamed } from './cooler_types';

/**
 * The model, for a page that belongs to one cooler. It closes, with all that it has asked, when
 * another cooler has come, or one without such a page: one that differs in this trait.
 */
export function useCoolerPage<Trait extends keyof CoolerType>(
  trait: Trait,
  value: CoolerType[Trait],
) {
  const model = useModel(coolerModel());
  const close = useClose();
  useEffect(() => {
    const { address } = model;
    const check = () => {
      const isItsOwn = model.address === address && typeNamed(model.deviceName)[trait] === value;
      if (model.connected && !isItsOwn) close();
    };
    check();
    return model.addListener(check);
  }, [model, close, trait, value]);
  return model;
}
