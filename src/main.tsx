import { createRoot } from 'react-dom/client';
import { Log } from './app/kit/log';
import './app/kit/theme.css';
import { back, push } from './app/shell/navigation';
import { PeripheralApp } from './app/shell/peripheral_app';
import { startUp } from './app/shell/start_up';
import { loadLocale } from './app/text/locale';
import { connectHost } from './plugins/channel';
import { system } from './plugins/phone/system';

addEventListener('unhandledrejection', ({ reason }) => Log.i('main', reason));

const { startPhone } = await import('../simulator/start');
const { host, screen } = startPhone(push);
connectHost(host);
system.onBack(back);
system.languageChanges.subscribe(loadLocale);

const permitted = await startUp();
createRoot(screen).render(<PeripheralApp permitted={permitted} />);
