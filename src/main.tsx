import { createRoot } from 'react-dom/client';
import { Navigation, push } from './app/shell/navigation';
import { connectHost } from './plugins/channel';

const { startPhone } = await import('../simulator/start');
const { host, screen } = startPhone();
connectHost(host);
void push('toolHomePage');
createRoot(screen).render(<Navigation />);
