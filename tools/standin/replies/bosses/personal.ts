// Personal bosses: each has fights of its own every day.
import { ACT_TYPE, GAIN, MAP_SWEEP_DLEV, ATTR, s_activity_instance, s_map } from '#game';
import { MsgML2 } from '#late';
import { on } from '../../game/answers';
import { activityRule, progressOf, setProgress } from '../../game/battle/activities';
import type { Connection } from '../../game/Connection';
import { did } from '../../game/deeds';
import { atNewDay } from '../../game/hooks';
import { giftOf, grant } from '../../game/items';
import { attr } from '../../game/role';

const TYPE = ACT_TYPE.personalBoss;

const fightsOf = (c: Connection, map: number) => progressOf(c, TYPE, map)?.RemainAmount ?? s_activity_instance.Ins.GetFightNum(TYPE);

function spend(c: Connection, map: number): void {
    const { nAmount = 0, nBattledTimes = 0 } = progressOf(c, TYPE, map) ?? {};
    setProgress(c, TYPE, map, { RemainAmount: fightsOf(c, map) - 1, nAmount: nAmount + 1, nBattledTimes: nBattledTimes + 1 });
    did(c, 'bossBeaten', map);
}

activityRule([TYPE], {
    isDaily: true,
    mayFight: (c, map, sweeps) => !sweeps && fightsOf(c, map.id) > 0,
    onWin: (c, map) => spend(c, map.id),
});

on(MsgML2.OneKeySweepUserBossReq, c => {
    const swept = s_map.Ins.mapsOf(TYPE).filter(it => fightsOf(c, it.id) > 0 && attr(c, ATTR.level) >= it.needlev + MAP_SWEEP_DLEV);
    for (const map of swept) spend(c, map.id);
    grant(
        c,
        swept.flatMap(it => giftOf(it.boss_gift)),
        GAIN.awardWindow,
    );
});

atNewDay(c => {
    for (const { id } of s_map.Ins.mapsOf(TYPE))
        if (progressOf(c, TYPE, id)) setProgress(c, TYPE, id, { RemainAmount: s_activity_instance.Ins.GetFightNum(TYPE), nAmount: 0 });
});
