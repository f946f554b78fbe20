/*
 * Picks the games that have an icon here and adds it as bare base64: of an inlined
 * "data:image/png;base64,AAAA" only the "AAAA" after the comma is kept.
 */
import type { InstalledGame } from '../../src/plugins/floating_window/floating_window';
import { games } from '../backends/games';
import kiteKing from './icons/kiteking.png?inline';
import lanternRace from './icons/lanternrace.png?inline';
import paperArmada from './icons/paperarmada.png?inline';

/**
 * A package name without an entry here is left out of installedGames.
 */
const icons: Record<string, string> = {
  'com.example.kiteking': kiteKing,
  'com.example.lanternrace': lanternRace,
  'com.example.paperarmada': paperArmada,
};

/** The games that the user has; the search knows more. */
export const installedGames: InstalledGame[] = games
  .filter(({ packageName }) => packageName in icons)
  .map((game) => ({ ...game, icon: icons[game.packageName]?.split(',')[1] ?? '' }));
