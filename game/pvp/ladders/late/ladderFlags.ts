import { Ins } from '#core';
import {
    ARENA_OPEN_LEV,
    ATTR,
    CARD_KIND,
    ComPKMgr,
    EVT_RACE_FORMATION,
    EVT_TROOP,
    EVT_CARD_GAINED,
    EVT_PK_FORMATION,
    EVT_PK_INFO,
    EVT_SKIN_SKILLS,
    Flag,
    FLAG,
    FlagBase,
    GM_PK_DAY_NUM,
    GMPkFormationMgr,
    MainCommon,
    ownAttr,
    s_card,
    s_card_item,
    s_sys_open_limit,
    SYSTEM,
    type FlagTriggers,
} from '#game';

/** A free fight is left in the arena. */
export class ArenaFlag extends FlagBase {
    static get Ins(): ArenaFlag {
        return Ins(ArenaFlag);
    }

    override flagID = FLAG.arena;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level], events: [EVT_PK_INFO] };
    }

    override UpdateOp(): void {
        this.Reset();
        const ladder = ComPKMgr.Ins;
        this.Set(MainCommon.CheckOpen(ARENA_OPEN_LEV) && ladder.GetFightTimes() < ladder.GetFreeFightTimes());
    }
}

/** A free fight is left on the glory ladders. */
export class GmPkFlag extends FlagBase {
    static get Ins(): GmPkFlag {
        return Ins(GmPkFlag);
    }

    override flagID = FLAG.gmPk;

    protected override triggers(): FlagTriggers {
        return { attrs: [ATTR.level, ATTR.gloryFights] };
    }

    override UpdateOp(): void {
        this.Reset();
        this.Set(s_sys_open_limit.Ins.checkOpen(SYSTEM.godPk) && ownAttr(ATTR.gloryFights) < GM_PK_DAY_NUM);
    }
}

const LAST_FORMATION = 25;

/** By formation type: one more god mercenary could be placed there. */
export class GMbattleFlag extends FlagBase {
    static get Ins(): GMbattleFlag {
        return Ins(GMbattleFlag);
    }

    override flagID = FLAG.gmBattle;

    protected override triggers(): FlagTriggers {
        const keys = s_card.Ins.QueryByType(CARD_KIND.godMercenary).map(row => new s_card_item(row).activate_item);
        return {
            attrs: [ATTR.openPositions, ...keys],
            events: [EVT_CARD_GAINED, EVT_PK_FORMATION, EVT_TROOP, EVT_RACE_FORMATION, EVT_SKIN_SKILLS],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        for (let type = 1; type <= LAST_FORMATION; type++) this.Set(GMPkFormationMgr.Ins.CheckPosComplete(type) === 1, type);
    }
}

/** For `bindDot`: a card or skill could be added to one of the formations. */
export const formationDot = (...types: readonly number[]): [flags: number[], isLit: () => boolean] => [
    [FLAG.gmBattle, FLAG.petForm, FLAG.skinSkill],
    () => types.some(type => Flag.Get(FLAG.gmBattle, type) || Flag.Get(FLAG.petForm, type) || Flag.Get(FLAG.skinSkill, 0, type)),
];
