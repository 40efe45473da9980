import { s_free_vip } from '#game';
import type { Connection } from './Connection';
import { dailyState } from './state';

/** The free VIP ladder: its experience, the level whose gift was taken last, and a bit for each daily gift taken. */
export const freeVip = dailyState(
    'freeVip',
    () => ({ daily: 0 }),
    () => ({ exp: 0, taken: 0 }),
);

export function freeVipLevel(c: Connection): number {
    const most = s_free_vip.Ins.getMaxLev()!;
    let level = 0;
    while (level < most && freeVip(c).exp >= s_free_vip.Ins.Query(level + 1)!.need_exp) level++;
    return level;
}
