// Installs what is missing before a command runs: the packages, and with --browser a Chromium.
import { execFileSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { findChromium } from './chromium.mjs';

const [major = 0, minor = 0] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Kite Hangar needs Node.js 20.19 or newer, and this is ${process.versions.node}.`);
  process.exit(1);
}

const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
const run = (command, ...args) => execFileSync(command, args, { stdio: 'inherit', env });
const packagesIn = (path) =>
  existsSync(path) ? JSON.parse(readFileSync(path, 'utf8')).packages : {};

const installed = packagesIn('node_modules/.package-lock.json');
const isMissing = Object.entries(packagesIn('package-lock.json')).some(
  // The optional ones are for one kind of machine each.
  ([path, { integrity, optional }]) =>
    !optional && !(existsSync(`./${path}`) && installed[path]?.integrity === integrity),
);
// Two packages ask for a newer Node.js than they need, which npm would warn of. On machines that
// are set to production, it would leave out what builds the app.
if (isMissing) run('npm', 'ci', '--include=dev', '--loglevel=error');

if (process.argv.includes('--browser') && !findChromium()) {
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    run('apt-get', 'update', '-qq');
    run('apt-get', 'install', '-y', '-qq', '--no-install-recommends', 'chromium');
  } else {
    run('npx', 'playwright', 'install', 'chromium');
  }
}
