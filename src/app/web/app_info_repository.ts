import { Log } from '../kit/log';
import { settings } from '../settings';
import { requestTime } from './base_http';
import { appInfoApi } from './clients';
import { asObject, type Fields, readFields } from './record';

const categoryFields = {
  category: 'string',
  package_name: 'string',
  sub_category: 'string',
  display_name: 'string',
  app_tags: 'string',
} as const;

export interface AppInfo {
  app_category?: Fields<typeof categoryFields>;
}

export const AppInfoRepository = {
  /** What the service knows of the sample game, or nothing. */
  async getAppInfo(): Promise<AppInfo | undefined> {
    const { DigestUtil } = await import('./encrypt_util');
    const Timestamp = requestTime();
    const Sign = DigestUtil.getSign({
      AppID: '2000005070',
      Timestamp,
      AppPkgName: settings.samplePackage,
      AppKey: settings.applicationKey,
    });
    const data = await appInfoApi.get('/app/app_info', {
      headers: { Sign, Timestamp },
      query: { package_name: settings.samplePackage },
    });
    if (data == null) {
      Log.i('AppInfoRepository', '无此游戏');
      return undefined;
    }
    const { app_category } = asObject(data);
    return app_category == null ? {} : { app_category: readFields(app_category, categoryFields) };
  },
};
