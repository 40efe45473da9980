import { Observer } from '#core';
import {
    ATTR,
    AUTOLEVUP_MAX,
    canJump,
    CARD_KIND,
    CfgOpFunc,
    CheckClickDT,
    EQUIP_MAX_NUM,
    EquipMgr,
    EVT_BATTLE_POWER,
    EVT_CARD_TYPE_DATA,
    EVT_EQUIP_MASTER,
    EVT_EQUIP_POSITION_OFF,
    EVT_EQUIP_POSITION_ON,
    EVT_EQUIP_POSITIONS,
    EVT_EQUIP_STARS,
    EVT_EQUIP_SUITS,
    EVT_JOB_TRANSFER,
    EVT_LOOK_APPLIED,
    EVT_MARRIAGE,
    GetEqpPosDesc,
    isTopRank,
    ITEM,
    levelCap,
    JUMP,
    MainCommon,
    MASTER,
    MsgML,
    MsgQOLM,
    ownJobStage,
    partN,
    s_team,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    VQGuildMgr,
    VQUserCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import type { RoleHeroSkin } from '#types';
import { TEXT } from '#texts';

/** Least time between two requests for a level. */
const WAIT_MS = 500;
/** The masters beside that of the equipment, which shows its progress. */
export const OTHER_MASTERS = [
    ['star_master', MASTER.stars],
    ['enhance_master', MASTER.enhancement],
    ['jewel_master', MASTER.jewels],
] as const;

const own = (id: number): number => VQComAttrMgr.Ins.Query(id, 0);

export function ownGuildName(): string | undefined {
    return VQGuildMgr.Ins.GetMyGuildInfo()?.guildName;
}

/** The hero with his level and his equipment. */
export class WndRoleHeroTblBase extends WndBase<RoleHeroSkin> {
    protected get positions() {
        return Array.from({ length: EQUIP_MAX_NUM }, (_, i) => ({ pos: i + 1, cell: partN(this.curSkin, 'equip', i + 1) }));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('levUp', () => (own(ATTR.level) >= levelCap() ? ui.openFor(WND.roleRankUp) : this.OnLevelUp()));
        this.AddClickCTEvt('change', this.OnOneKeyEquip);
        for (const part of ['detail', 'heroTap'] as const) this.AddEvt(part, () => ui.openFor(WND.roleAttributes));
        this.AddEvt('advanced', () => ui.openFor(WND.roleRankUp));
        this.AddEvt('ring', () => CfgOpFunc(JUMP.weddingRing));
        this.AddEvt('master', () => ui.openFor(WND.enhanceMaster, MASTER.equipment));
        for (const [part, master] of OTHER_MASTERS) this.AddEvt(part, () => ui.openFor(WND.enhanceMaster, master));
        for (const { pos, cell } of this.positions)
            this.AddEvtObj(cell, () => {
                const worn = EquipMgr.Ins.GetPosInfoByIndex(pos),
                    best = VQComAttrMgr.Ins.GetHighestPointEquipId(pos);
                if (worn?.TypeID) ui.openFor(WND.wornEquipmentTip, worn.TypeID, worn.eqpID);
                else if (best) MsgQOLM.EquipPlayerReq([best]).send();
                else ui.refuse(TEXT.noPieceForPosition, GetEqpPosDesc(pos));
            });
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [ITEM.exp, ATTR.level, ATTR.roleRank, ATTR.battlePower]) this.listen(VQAttrObserver, id, this.OnUpdateAttr);
        for (const event of [EVT_BATTLE_POWER, EVT_JOB_TRANSFER]) this.listen(Observer, event, this.OnUpdateAttr);
        for (const event of [
            EVT_EQUIP_POSITIONS,
            EVT_EQUIP_POSITION_ON,
            EVT_EQUIP_POSITION_OFF,
            EVT_EQUIP_STARS,
            EVT_EQUIP_SUITS,
            EVT_EQUIP_MASTER,
        ])
            this.listen(Observer, event, this.UpdateEquippos);
        for (const event of [EVT_CARD_TYPE_DATA, EVT_LOOK_APPLIED, EVT_MARRIAGE]) this.listen(Observer, event, this.showLooks);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showLooks();
        this.UpdateEquippos();
        this.OnUpdateAttr();
    }

    // Level

    /** The level button leads to the next rank at the cap, and gives the levels that don't come by themselves. */
    OnInitBtnFunc(): void {
        const button = this.curSkin?.levUp,
            level = own(ATTR.level),
            isAtCap = level >= levelCap();
        const isShown = isAtCap ? !isTopRank() && level < s_team.Ins.maxLev : level >= AUTOLEVUP_MAX;
        ui.ShowCtrl(button, isShown);
        // The bar reaches up to the buttons.
        if (this.curSkin) this.curSkin.exp.right = isShown ? 278 : 140;
        ui.SetBtnText(button, ui.text(isAtCap ? TEXT.promote : TEXT.levelUpHero));
        ui.toggleAbleShow(button, isAtCap || this.RoleCanLevUp());
    }

    RoleCanLevUp(): boolean {
        return !this.levelRefusal();
    }

    OnLevelUp(): void {
        const refusal = this.levelRefusal();
        if (refusal) ui.refuse(refusal, AUTOLEVUP_MAX);
        else if (CheckClickDT(this, WAIT_MS)) MsgML.Creat_LEVELUP_REQ().send();
    }

    /** The text that says why no level can be asked for, or 0. */
    private levelRefusal(): number {
        const level = own(ATTR.level),
            needed = s_team.Ins.Query(level)?.exp;
        if (needed === undefined) return TEXT.levelCannotRise;
        if (level < AUTOLEVUP_MAX) return TEXT.needsLevel;
        if (level >= levelCap()) return TEXT.levelLimitPromoteFirst;
        if (level >= s_team.Ins.maxLev) return TEXT.highestLevelReached;
        return VQComAttrMgr.Ins.QueryAmount(ITEM.exp) < needed ? TEXT.expShort : 0;
    }

    protected OnUpdateAttr(): void {
        const skin = this.curSkin;
        if (!skin) return;
        const exp = VQComAttrMgr.Ins.QueryAmount(ITEM.exp),
            needed = s_team.Ins.Query(own(ATTR.level))?.exp || 1,
            job = ownJobStage();
        ui.SetStr(skin.lev, TEXT.rankLevel, own(ATTR.level));
        ui.SetPrgCustomText(skin.exp, Math.min(exp, needed), needed, `${MainCommon.MoneyFormate(exp)}/${MainCommon.MoneyFormate(needed)}`);
        ui.SetText(skin.uname, VQComAttrMgr.Ins.Query(ATTR.name, ''));
        ui.SetImg(skin.emblem, job.emblem);
        ui.SetText(skin.zy, job.name);
        ui.SetText(skin.gh, ownGuildName() ?? ui.text(TEXT.heroWithoutGuild));
        ui.SetText(skin.battlePower, MainCommon.MoneyFormate(VQComAttrMgr.Ins.GetBv()));
        this.OnInitBtnFunc();
    }

    // What he wears

    UpdateEquippos(): void {
        for (const { pos, cell } of this.positions) {
            const worn = EquipMgr.Ins.GetPosInfoByIndex(pos),
                row = worn?.eqpSInfo,
                stars = EquipMgr.Ins.GetEqpStarByPos(pos)?.star ?? 0;
            MainCommon.SetItemById(cell?.piece, worn?.TypeID ?? 0);
            ui.ShowCtrl(cell?.piece, !!row);
            ui.SetText(cell?.place, row ? '' : GetEqpPosDesc(pos));
            ui.SetText(cell?.equip_lev, row ? `Lv.${row.lev_req}` : '');
            ui.SetText(cell?.star, stars ? ui.text(TEXT.heroStars, stars) : '');
            ui.ShowCtrl(cell?.starimg, stars > 0);
        }
        MainCommon.setMasterComponent(this.curSkin?.master, MASTER.equipment);
    }

    OnOneKeyEquip(): void {
        const uids = this.betterPieces();
        if (uids.length) MsgQOLM.EquipPlayerReq(uids).send();
    }

    /** The pieces in the bag that beat what is worn, by position. */
    protected betterPieces(): number[] {
        return this.positions.map(({ pos }) => VQComAttrMgr.Ins.GetHighestPointEquipId(pos)).filter(Boolean);
    }

    private showLooks(): void {
        const skin = this.curSkin,
            looks = VQUserCardInfoMgr.Ins,
            ring = looks.Query(CARD_KIND.ring);
        MainCommon.updRolePartBase(skin?.heroModel);
        MainCommon.SetRoleBg(skin?.icon, own(ATTR.look));
        ui.ShowCtrl(skin?.ring, canJump(JUMP.weddingRing));
        if (ring)
            MainCommon.SetWeddingRing(
                skin?.ring_item,
                ring.rankLev,
                looks.GetCardId(CARD_KIND.ring) || looks.GetCardInitTypeId(CARD_KIND.ring),
                own(ATTR.look),
            );
    }
}
