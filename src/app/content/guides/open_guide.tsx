import { lazyPage } from '../../kit/lazy_page';
import { openPage } from '../../kit/navigation/navigation';
import type { VKDeviceType } from '../../kit/vk_device_type';

const RaidersDetailViewPage = lazyPage(() => import('./raiders_detail_view_page'));

/** Opens the guide of a kind of accessory. */
export const openGuide = (kind: VKDeviceType) =>
  void openPage(<RaidersDetailViewPage kind={kind} />);
