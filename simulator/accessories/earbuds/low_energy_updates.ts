import type { Update } from '../../backends/publications';

export const newVersion = '1.0.13';

/** What the newest firmware of each product is made for. */
export const targets = {
  EK44: ['VARNELKITE_TONELET_EK44'],
  EK50: ['VARNELKITE_TONELET_EK50', 'VARNELKITE_TONELET_EK50_OVERSEA'],
};

export const updatesOf = (product: keyof typeof targets) =>
  targets[product].map(
    (target): Update => ({
      target,
      edition: target.endsWith('_OVERSEA') ? 'overseas' : undefined,
      version: newVersion.replaceAll('.', ''), // as the services know it
      file: `${target}.ufw`,
    }),
  );
