import { render } from 'preact';
import { bus } from './app/kit/event_bus';
import { Log } from './app/kit/log';
import './app/kit/theme.css';
import { appLocale, loadLocale } from './app/kit/locale';
import { back, connectRoutes, push } from './app/kit/navigation/navigation';
import { bringNewerBuild } from './app/kit/newer_build';
import { SpUtil } from './app/kit/sp_util';
import { PeripheralApp } from './app/shell/peripheral_app';
import { routeOf } from './app/shell/routes';
import { startUp } from './app/shell/start_up/start_up';
import { accountService } from './plugins/account_service/account_service';
import { connectHost, type Host } from './plugins/channel';
import { system } from './plugins/phone/system';
import './app/kit/pixels';

declare global {
  /** The phone around the web view, there before the app; a browser has none. */
  var kitePhone: Host | undefined;
}

async function start(screen: HTMLElement) {
  const simulated = async () => (await import('../simulator/start')).startPhone(screen, push);
  connectHost(globalThis.kitePhone ?? (await simulated()));
  system.lifecycleState.subscribe(); // it is known from now on
  connectRoutes(routeOf);
  system.onBack(back);
  system.languageChanges.subscribe(loadLocale);
  accountService.onLogin(async (record) => {
    await SpUtil.refresh();
    bus.emit('accountLogin', record);
  });
  appLocale.addListener(() => {
    screen.lang = appLocale.lang;
  });

  const permitted = await startUp();
  Log.d('main', `PeripheralAppWidget : ${Date.now()}`);
  render(<PeripheralApp permitted={permitted} />, screen);
}

// Web views before Chromium 120 lack it.
URL.canParse ??= (address) => {
  try {
    return !!new URL(address);
  } catch {
    return false;
  }
};
addEventListener('vite:preloadError', bringNewerBuild);
addEventListener('unhandledrejection', ({ reason }) => Log.i('main', reason));
void start(document.querySelector('.screen') as HTMLElement);
