// Installs what is missing before a command runs: the packages, and with --browser a Chromium.
import { execFileSync } from 'node:child_process';
import { existsSync, statSync } from 'node:fs';
import { findChromium } from './chromium.mjs';

const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
const run = (command, ...args) => execFileSync(command, args, { stdio: 'inherit', env });
const changed = (path) => (existsSync(path) ? statSync(path).mtimeMs : 0);

if (changed('node_modules/.package-lock.json') < changed('package-lock.json'))
  // Two packages ask for a newer Node.js than they need, which npm would warn of.
  run('npm', 'ci', '--loglevel=error');

if (process.argv.includes('--browser') && !findChromium()) {
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    run('apt-get', 'update', '-qq');
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
  } else {
    run('npx', 'playwright', 'install', 'chromium');
  }
}
