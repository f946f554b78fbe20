import type { VNode } from 'preact';
import { accountRoutes } from '../account/account_routes';
import { contentRoutes } from '../content/content_routes';
import { gamesRoutes } from '../games/games_routes';
import { lazyPage } from '../kit/lazy_page';
import type { RouteName } from '../kit/navigation/navigation';
import type { EntryKind } from '../kit/navigation/navigation_stack';
import { mappingRoutes } from '../mapping/mapping_routes';
import { DeviceManagerPage } from './equipment/device_manager_page';
import { ToolHomePage } from './home/tool_home_page';
import { rooms } from './rooms';
import { SplashPage } from './splash_page';

const DeviceConnectPage = lazyPage(() => import('./connection/device_connect_page'));
const UnknownPage = lazyPage(() => import('./unknown_page'));

const shellRoutes = {
  splash: () => <SplashPage />,
  toolHomePage: () => <ToolHomePage />,
  deviceManagerPage: () => <DeviceManagerPage />,
  deviceConnectPage: () => <DeviceConnectPage />,
  ...accountRoutes,
  ...contentRoutes,
  ...gamesRoutes,
  ...mappingRoutes,
};

type InAll<Union> = (Union extends unknown ? (_: Union) => void : never) extends (
  _: infer All,
) => void
  ? All
  : never;
type ShellRoutes = typeof shellRoutes;
type RoomRoutes = InAll<(typeof rooms)[number]['routes']>;

declare module '../kit/navigation/navigation' {
  interface Routes extends ShellRoutes, RoomRoutes {}
}

/** Every page that can be opened by name. */
const routes: Record<string, (...args: never[]) => VNode> = Object.assign(
  {},
  shellRoutes,
  ...rooms.map((room) => room.routes),
);

const kinds: { [Name in RouteName]?: EntryKind } = {
  splash: 'still',
  webviewPage: 'still',
  statementPage: 'still',
  toolHomePage: 'standard',
};

/** The page of a name, and how it is shown. Names from outside the program may be unknown. */
export function routeOf(name: RouteName, args: unknown[]) {
  const page = Object.hasOwn(routes, name) ? routes[name] : undefined;
  const view = page ? page(...(args as never[])) : <UnknownPage name={name} />;
  const landscape = Object.hasOwn(mappingRoutes, name);
  const subject = rooms.find(({ routes }) => Object.hasOwn(routes, name))?.model();
  return { kind: kinds[name] ?? ('slide' as const), view, landscape, subject };
}
