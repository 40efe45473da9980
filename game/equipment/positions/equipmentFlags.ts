import { Ins } from '#core';
import {
    ATTR,
    EQUIP_POSITIONS,
    EquipMgr,
    EquipPosEnhanceMgr,
    EVT_CARD_EXTRA_STAR,
    EVT_EQUIP_CHANGED,
    EVT_EQUIP_ENHANCED,
    EVT_EQUIP_MAGIC_RANK,
    EVT_EQUIP_MASTER,
    EVT_EQUIP_ONE_KEY_ENHANCED,
    EVT_EQUIP_POSITION_OFF,
    EVT_EQUIP_POSITION_ON,
    EVT_EQUIP_POSITIONS,
    EVT_EQUIP_STARS,
    EVT_EQUIP_SUITS,
    EVT_EQUIP_WORN,
    EVT_GM_CARD,
    EVT_GUIDE_DELAY_ENDED,
    EVT_JEWELS,
    EVT_LOGIN,
    FLAG,
    FlagBase,
    FORGE_PLACES,
    forgeableCopies,
    GuideNewMgr,
    idsBetween,
    ITEM,
    MainCommon,
    MASTER,
    PKG,
    ROLE_EQUIP_ENHANCE_OPEN_LEV,
    s_equip,
    s_equip_compose,
    s_equip_enhance,
    s_equip_magic_rank,
    s_sys_open_limit,
    SYSTEM,
    VQComAttrMgr,
    WndBag,
    type FlagTriggers,
} from '#game';

/** Keys of `EquipFlag` after the positions. */
export const BAG_DOT = { smelt: 11, full: 12 };
/** The second keys of `EquipEnhanceFlag`. */
export const ENHANCE_DOT = { enhance: 1, magicRank: 2 } as const;
const LAST_MASTER = 13;

/** By position: the bag holds a better piece. Also whether the bag wants smelting. */
export class EquipFlag extends FlagBase {
    static get Ins(): EquipFlag {
        return Ins(EquipFlag);
    }

    override flagID = FLAG.equip;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ATTR.job, ATTR.bagCapacity, ATTR.autoSmelt],
            packages: [PKG.equipment],
            events: [EVT_EQUIP_CHANGED, EVT_GUIDE_DELAY_ENDED, EVT_EQUIP_WORN, EVT_LOGIN],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (GuideNewMgr.Ins.Delay) return;
        this.Set(WndBag.Ins.ISred(), BAG_DOT.smelt);
        this.Set(WndBag.Ins.ISFull(), BAG_DOT.full);
        const held = VQComAttrMgr.Ins.heldEquipRows();
        for (const pos of EQUIP_POSITIONS) this.Set(!!VQComAttrMgr.Ins.GetHighestPointEquipId(pos, held), pos);
    }
}

/** The lowest class that has enough spare pieces can be forged. */
export class EquipCreateFlag extends FlagBase {
    static get Ins(): EquipCreateFlag {
        return Ins(EquipCreateFlag);
    }

    override flagID = FLAG.equipCreate;

    protected override triggers(): FlagTriggers {
        return { attrs: [ITEM.money, ATTR.level], packages: [PKG.equipment], events: [EVT_EQUIP_WORN, EVT_EQUIP_CHANGED, EVT_LOGIN] };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckTeamLev(s_sys_open_limit.Ins.getLev(SYSTEM.equipmentCreation))) return;
        const spare = new Map<number, number>();
        for (const item of VQComAttrMgr.Ins.itemsIn(PKG.equipment)) {
            const row = item.IsEffect() && s_equip.Ins.Query(item.TypeID),
                recipe = row && s_equip_compose.Ins.QueryByPiece(row.id);
            if (recipe) spare.set(recipe.id, (spare.get(recipe.id) ?? 0) + forgeableCopies(item, row));
        }
        const classes = [...spare].flatMap(([classLev, count]) => (count >= FORGE_PLACES ? classLev : [])),
            recipe = s_equip_compose.Ins.Query(Math.min(...classes));
        if (recipe) this.Set(MainCommon.CheckItemNumEx(recipe.costItem, recipe.costNum));
    }
}

/** By position and `ENHANCE_DOT`: its next step can be paid. */
export class EquipEnhanceFlag extends FlagBase {
    static get Ins(): EquipEnhanceFlag {
        return Ins(EquipEnhanceFlag);
    }

    override flagID = FLAG.equipEnhance;

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ITEM.money],
            events: [EVT_LOGIN, EVT_EQUIP_ENHANCED, EVT_EQUIP_ONE_KEY_ENHANCED, EVT_EQUIP_MAGIC_RANK, EVT_EQUIP_WORN, EVT_EQUIP_POSITIONS],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        if (!MainCommon.CheckTeamLev(ROLE_EQUIP_ENHANCE_OPEN_LEV)) return;
        for (const pos of EquipMgr.Ins.filledPositions) {
            const level = EquipPosEnhanceMgr.Ins.GetEquiPosEnhanceLev(pos),
                rank = EquipPosEnhanceMgr.Ins.GetEquiPosMagicRank(pos);
            if (s_equip_enhance.Ins.IsMax(pos, level, rank)) {
                const next = s_equip_magic_rank.Ins.QueryByRank(pos, rank + 1);
                if (next && level >= next.enhanceReq)
                    this.Set(
                        this.holds(next.costType1, next.costNum1) && this.holds(next.costType2, next.costNum2),
                        pos,
                        ENHANCE_DOT.magicRank,
                    );
            } else {
                const next = s_equip_enhance.Ins.QueryByEnhLev(pos, level + 1)!;
                this.Set(
                    MainCommon.CheckTeamLev(next.user_lev_req) && this.holds(next.cost_itemtype, next.cost_itemnum),
                    pos,
                    ENHANCE_DOT.enhance,
                );
            }
        }
    }

    getFlagByType(kind: number): boolean {
        return EQUIP_POSITIONS.some(pos => this.Get(pos, kind));
    }
}

/** By master type: its next stage is reached. */
export class MasterFlag extends FlagBase {
    static get Ins(): MasterFlag {
        return Ins(MasterFlag);
    }

    override flagID = FLAG.master;

    protected override triggers(): FlagTriggers {
        return {
            events: [
                EVT_EQUIP_SUITS,
                EVT_EQUIP_MASTER,
                EVT_EQUIP_POSITIONS,
                EVT_EQUIP_POSITION_ON,
                EVT_EQUIP_POSITION_OFF,
                EVT_EQUIP_STARS,
                EVT_EQUIP_ENHANCED,
                EVT_EQUIP_ONE_KEY_ENHANCED,
                EVT_JEWELS,
                EVT_GM_CARD,
                EVT_CARD_EXTRA_STAR,
            ],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        for (const type of idsBetween(MASTER.stars, LAST_MASTER)) {
            const next = EquipMgr.Ins.MasterInfo(type).arr[1];
            this.Set(!!next && EquipMgr.Ins.CheckMaster(type, next.mLev, next.mQua), type);
        }
    }
}
