const topGames = ['com.miHoYo.bh3.mi', 'com.tencent.tmgp.sgame', 'com.tencent.tmgp.pubgmhd'];

/** Whether a game can be started from its preview. */
export const isTopGame = (packageName: string) => topGames.includes(packageName);
