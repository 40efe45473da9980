// The maps that give materials every day, and fast fights.
import {
    ACT_TYPE,
    ATTR,
    GAIN,
    ITEM,
    MAP_SWEEP_DLEV,
    MATERIAL_MAP_COST,
    PRICE_LIST,
    PRIVILEGE,
    s_activity_instance,
    s_map,
    s_sacrifice_price,
    VIP_RIGHT,
    type s_map_item,
} from '#game';
import { MsgML } from '#late';
import { on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atNewDay, beforeLogin } from '../../game/hooks';
import { canPay, giftOf, grant, pay, type Amount } from '../../game/items';
import { privilegeOf } from '../../game/privileges';
import { attr, setAttr, vipRight } from '../../game/role';
import { tells } from '../../game/state';

const TYPE = ACT_TYPE.materialCopy;
const PRICE: Amount[] = [[ITEM.premiumMoney, MATERIAL_MAP_COST]];

const recordOf = (c: Connection, map: number) => progressOf(c, TYPE, map)!;
const maps = () => s_map.Ins.mapsOf(TYPE).map(it => it.id);

/** The purchases of a day that a privilege card pays for. */
const covered = (c: Connection) => privilegeOf(c, PRIVILEGE.mapAttempts);

/** What the next attempt costs; undefined when none can be had. */
function costOf(c: Connection, map: number): Amount[] | undefined {
    const { RemainAmount: free, BuyAmount: bought } = recordOf(c, map);
    if (free > 0 || bought < covered(c)) return [];
    return bought < vipRight(c, VIP_RIGHT.materialFights) ? PRICE : undefined;
}

function mayFight(c: Connection, { id, needlev }: s_map_item, sweeps: number): boolean {
    const cost = costOf(c, id),
        maySweep = recordOf(c, id).nAmount > 0 || attr(c, ATTR.level) >= needlev + MAP_SWEEP_DLEV;
    return !!cost && canPay(c, cost) && (!sweeps || maySweep);
}

tells(MsgML, 194, (c, tell) => tell(maps().filter(id => recordOf(c, id).nAmount)));

function renew(c: Connection): void {
    for (const id of maps()) setProgress(c, TYPE, id, { RemainAmount: s_activity_instance.Ins.GetFightNum(TYPE), BuyAmount: 0 });
}
beforeLogin(c => {
    if (!maps().every(id => recordOf(c, id))) renew(c);
});
atNewDay(c => {
    renew(c);
    setAttr(c, ATTR.fastFightsBought, 0);
});

activityRule([TYPE], {
    isDaily: true,
    mayFight,
    gains: (c, map) => giftOf(recordOf(c, map.id).nAmount ? map.boss_gift : map.sweep_gift),
    onWin(c, { id }) {
        const { RemainAmount: free, BuyAmount: bought, nAmount, nBattledTimes } = recordOf(c, id);
        pay(c, costOf(c, id) ?? []);
        setProgress(c, TYPE, id, {
            ...(free > 0 ? { RemainAmount: free - 1 } : { BuyAmount: bought + 1 }),
            nAmount: nAmount + 1,
            nBattledTimes: nBattledTimes + 1,
        });
        did(c, 'copyPassed', id);
    },
});

on(MsgML.createRapidFight, c => {
    const bought = attr(c, ATTR.fastFightsBought),
        stage = s_map.Ins.Query(progressOf(c, ACT_TYPE.stageBoss)!.i64PhaseMax)!,
        price = s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.fastFight, bought);
    if (bought >= vipRight(c, VIP_RIGHT.fastFights) || !pay(c, [[ITEM.premiumMoney, price]])) return;
    setAttr(c, ATTR.fastFightsBought, bought + 1);
    grant(c, stage.rapid_gift_fight, GAIN.awardWindow);
});
