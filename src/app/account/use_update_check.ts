import { useState } from 'preact/hooks';
import { AppUpdateUtil } from '../update/app_update_util';

/** What a "Check for updates" does, and whether an update of the app is known. */
export function useUpdateCheck(isKnown = false) {
  const [isOffered, setOffered] = useState(isKnown);
  const check = async () => {
    if (await AppUpdateUtil.checkUpdate()) setOffered(true);
  };
  return { isOffered, check };
}
