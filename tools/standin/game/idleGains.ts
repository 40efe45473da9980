import { ATTR, EXP_TEAM_CFG, HOUR_SECONDS, IsEquipItem, ITEM, s_offline_map, VIP_RIGHT } from '#game';
import type { Connection } from './Connection';
import { isTeamFull } from './expTeams';
import { giftOf, type Amount } from './items';
import { attr, vipRight } from './role';

/** The most of each piece of equipment that one claim or hourglass brings, so that days of gains don't flood the bag. */
const MOST_PIECES = 5;

export const incomeOf = (c: Connection) => s_offline_map.Ins.Query(attr(c, ATTR.mainMap));

/**
 * The gains of so many seconds on the role's stage; its gift comes once for each whole hour.
 * @param before seconds that were paid already: what they fell short of a whole piece or hour counts on
 * @param hourglasses that are used together, and bring what they would bring one by one
 */
export function idleGains(c: Connection, seconds: number, before = 0, hourglasses = 1): Amount[] {
    const income = incomeOf(c),
        bonus = vipRight(c, VIP_RIGHT.offlineGains) + (isTeamFull(c) ? EXP_TEAM_CFG.addition_full : 0),
        hours = (time: number) => (time / HOUR_SECONDS) * (1 + bonus / 10000),
        gainOf = (rate: number) => Math.floor(rate * hours(before + seconds)) - Math.floor(rate * hours(before)),
        withBonus = (rate: number, id: number) => rate * (1 + attr(c, id) / 10000);
    if (!income) return [];
    const rates: Amount[] = [
        [ITEM.money, withBonus(income.money, ATTR.offlineMoneyBonus)],
        [ITEM.exp, withBonus(income.exp, ATTR.offlineExpBonus)],
        [ITEM.godPill, income.exp_crystal],
        [ITEM.petRankItem, income.pet_stone],
    ];
    return [
        ...rates.map(([type, rate]): Amount => [type, gainOf(rate)]),
        ...giftOf(income.pkg).map(([type, count]): Amount => [
            type,
            Math.min(count * gainOf(1), IsEquipItem(type) ? hourglasses * MOST_PIECES : Infinity),
        ]),
    ].filter(([, count]) => count > 0);
}
