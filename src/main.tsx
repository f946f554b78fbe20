import { render } from 'preact';
import { Log } from './app/kit/log';
import './app/kit/theme.css';
import { appLocale, loadLocale } from './app/kit/locale';
import { back, connectRoutes, push } from './app/kit/navigation/navigation';
import { PeripheralApp } from './app/shell/peripheral_app';
import { isBuilt, routeOf } from './app/shell/routes';
import { startUp } from './app/shell/start_up/start_up';
import { connectHost } from './plugins/channel';
import { system } from './plugins/phone/system';
import './app/kit/pixels';

addEventListener('unhandledrejection', ({ reason }) => Log.i('main', reason));

const { startPhone } = await import('../simulator/start');
const { host, screen } = startPhone({ open: push, isBuilt });
connectHost(host);
connectRoutes(routeOf);
system.onBack(back);
system.languageChanges.subscribe(loadLocale);
appLocale.addListener(() => {
  screen.lang = appLocale.lang;
});

const permitted = await startUp();
Log.d('main', `PeripheralAppWidget : ${Date.now()}`);
render(<PeripheralApp permitted={permitted} />, screen);
