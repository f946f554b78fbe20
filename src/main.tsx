import { createRoot } from 'react-dom/client';
import { Log } from './app/kit/log';
import './app/kit/theme.css';
import { back, push } from './app/shell/navigation';
import { PeripheralApp } from './app/shell/peripheral_app';
import { startUp } from './app/shell/start_up/start_up';
import { appLocale, loadLocale } from './app/text/locale';
import { connectHost } from './plugins/channel';
import { system } from './plugins/phone/system';

addEventListener('unhandledrejection', ({ reason }) => Log.i('main', reason));

const { startPhone } = await import('../simulator/start');
const { host, screen } = startPhone(push);
connectHost(host);
system.onBack(back);
system.languageChanges.subscribe(loadLocale);
appLocale.addListener(() => {
  screen.lang = appLocale.lang;
});

const permitted = await startUp();
Log.d('main', `PeripheralAppWidget : ${Date.now()}`);
createRoot(screen).render(<PeripheralApp permitted={permitted} />);
