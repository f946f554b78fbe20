import { useState } from 'preact/hooks';
import { FloatingWindowGamePad } from '../../../plugins/floating_window/floating_window_game_pad';
import { permissions } from '../../../plugins/phone/permissions';
import { system } from '../../../plugins/phone/system';
import { showActivatorPermission } from '../../gamepad/activation/activator_permission_widget';
import { ask, type Question } from '../../kit/dialogs/ask';
import { showToast } from '../../kit/dialogs/toast';
import { WhiteAppBar } from '../../kit/lists/white_app_bar';
import { Log } from '../../kit/log';
import { ProviderWidget } from '../../kit/provider_widget';
import { AppInfoRepository } from '../../web/app_info_repository';
import { UpgradeRepository } from '../../web/upgrade_repository';
import { GameViewModel } from './game_view_model';
import styles from './net_test_page.module.css';

const log = (answer: unknown) => Log.d('NetTestPage', JSON.stringify(answer));

/** Logs what a service answers, or says that it has nothing. */
const logAnswer = (request: () => Promise<unknown>, nothing: string) => async () => {
  const answer = await request();
  if (answer) log(answer);
  else showToast(nothing);
};

const storagePermissionDenied: Question = {
  title: () => '存储权限被拒绝',
  content: () => '使用功能需要打开存储权限',
  yes: () => '去设置',
  height: 300,
  backgroundColor: '#181818',
  color: 'white',
};

async function pushFile() {
  if ((await permissions.request('storage')) === 'granted') await FloatingWindowGamePad.pushFile();
  else if (await ask(storagePermissionDenied)) await system.openSettings('app');
}

async function stopActivation() {
  void showActivatorPermission();
  await FloatingWindowGamePad.stopSwitchAppService();
}

async function searchGames(model: GameViewModel) {
  const [first] = (await model.searchGames()) ?? [];
  if (first) log(first);
  if (model.viewStateError?.errorType === 'networkTimeOutError') model.showErrorMessage();
}

/** For developers: calls of the services and of the gamepad's overlay, one by one. */
export default function NetTestPage() {
  const [hasAdbPermission, setAdbPermission] = useState(false);
  const checkAdbPermission = async () => {
    const answer = await FloatingWindowGamePad.checkAdbDebugPermission();
    Log.d('NetTestPage', `AndroidPermission : ${answer}`);
    setAdbPermission(answer);
  };

  const calls: [label: string, call: () => Promise<unknown>][] = [
    [`ADB权限状态：${hasAdbPermission ? '开启' : '关闭'}`, checkAdbPermission],
    ['App激活服务启动', FloatingWindowGamePad.startSwitchAppService],
    ['App激活服务停止', stopActivation],
    ['Push File', pushFile],
    ['跳转开发者选项', FloatingWindowGamePad.startDevelopmentSetting],
    ['手柄固件检查更新接口', logAnswer(UpgradeRepository.checkGamepadVersion, '当前版本最新')],
    ['APP检查更新接口', logAnswer(UpgradeRepository.checkAppVersion, '当前版本最新')],
    ['app信息获取接口', logAnswer(AppInfoRepository.getAppInfo, '找不到该游戏')],
  ];
  return (
    <main className={styles.page}>
      <WhiteAppBar title="" />
      {calls.map(([label, call]) => (
        <button
          key={label}
          type="button"
          onClick={() => call().catch((error) => Log.i('NetTestPage', error))}
        >
          {label}
        </button>
      ))}
      <ProviderWidget create={() => new GameViewModel()}>
        {(model) => (
          <button type="button" onClick={() => void searchGames(model)}>
            {model.isBusy ? '加载中...' : '搜索游戏信息'}
          </button>
        )}
      </ProviderWidget>
    </main>
  );
}
