import { UIMgr } from '#core';
import {
    ACT_TYPE,
    ANY_SUPER_ELEMENT,
    BattleMgr,
    ENABLE_POSITION_SKILL,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_SHOWN,
    EVT_POS_BUFF,
    GloryBuffMgr,
    GM_POS_SORT,
    GodMerMgr,
    MainCommon,
    MultiBattleInfoMgr,
    OPEN_LEV_POSITION_SKILL,
    PET_OPN_LEV,
    POS_BUFF_CFG,
    s_pet_pos_buff_new,
    TROOP,
    ui,
    WND,
    type EntryRows,
    type GMBuffObj,
    FORM_TYPE,
} from '#game';
import type { BattleTopSkin } from '#types';

/** The formation that fights in each kind of battle that has one of its own. */
const FORMATIONS: Readonly<Record<number, number>> = {
    [ACT_TYPE.fireTrial]: FORM_TYPE.trialFire,
    [ACT_TYPE.waterTrial]: FORM_TYPE.trialWater,
    [ACT_TYPE.woodTrial]: FORM_TYPE.trialWood,
    [ACT_TYPE.expedition]: FORM_TYPE.expedition,
    [ACT_TYPE.areaBoss]: FORM_TYPE.huntBoss,
    [ACT_TYPE.petChallenge]: FORM_TYPE.petChallenge,
    [ACT_TYPE.chipFight]: FORM_TYPE.chipPk,
    [ACT_TYPE.chipRetake]: FORM_TYPE.chipPk,
    [ACT_TYPE.contendLadder]: FORM_TYPE.guildContend,
    [ACT_TYPE.contendFort]: FORM_TYPE.guildContend,
};
/** The troop whose three teams fight in turn. */
const TROOPS: Readonly<Record<number, number>> = {
    [ACT_TYPE.serverWar]: TROOP.serverWar,
    [ACT_TYPE.weekendServerWar]: TROOP.serverWar,
    [ACT_TYPE.guildRace]: TROOP.guildRace,
    [ACT_TYPE.mineFight]: TROOP.mine,
};
/** Those above it are the god kings'. */
const LAST_COMMON_ELEMENT = 3;

/** A formation has a buff with two of one element, or with a god king. */
export function elementsGiveBuff(elements: readonly number[]): boolean {
    return elements.some(element => element > LAST_COMMON_ELEMENT) || new Set(elements).size < elements.length;
}

const inBattle = () => BattleMgr.Ins.InUIBtlStatus() && !UIMgr.Ins.IsWndOpn(WND.mainCity),
    inExpedition = () => inBattle() && BattleMgr.Ins.GetAttMapType() === ACT_TYPE.expedition,
    inGloryFight = () => BattleMgr.Ins.EType === ACT_TYPE.gloryFight;

/** The buffs of the formation that fights, of a troop that of this round; undefined for the main one. */
function buffsOfFight(): GMBuffObj | undefined {
    const { EType } = BattleMgr.Ins,
        formation = FORMATIONS[EType],
        troop = TROOPS[EType];
    if (formation) return GodMerMgr.Ins.getBuffObj(formation) ?? {};
    if (!troop) return undefined;
    const draft = ui.callInsFn('TroopDraftMgr', 'of', troop),
        team = draft?.order[MultiBattleInfoMgr.Ins.CurRound] ?? 0;
    return GodMerMgr.Ins.getBuffObjByCardInfo(draft?.lineupOf(team)?.placed ?? []);
}

function onBtnPosSkill(): void {
    const buffs = buffsOfFight();
    if (inGloryFight()) ui.openFor(WND.gloryBuffs);
    else if (buffs) ui.openFor(WND.positionBuffs, 2, buffs);
    else ui.openFor(WND.positionBuffs, 1);
}

/** The buttons that tell, during a battle, which buffs the player's side has. */
export function battleBuffEntries(): EntryRows<BattleTopSkin> {
    const on = { events: [EVT_POS_BUFF, EVT_BATTLE_SHOWN, EVT_BATTLE_ENDED] };
    return {
        bt_pos_skill: {
            wnd: WND.positionBuffs,
            shows: () => inExpedition() || (!!ENABLE_POSITION_SKILL && inBattle() && MainCommon.CheckTeamLev(OPEN_LEV_POSITION_SKILL)),
            tap: onBtnPosSkill,
            draw(button) {
                const { iconDisplay: icon, s_g } = button,
                    buffs = buffsOfFight(),
                    show = (isActive: boolean, hasGodKing: boolean) => {
                        ui.SetImg(icon, isActive ? POS_BUFF_CFG.GM.active_icon : POS_BUFF_CFG.GM.inactive_icon);
                        ui.ShowCtrl(s_g, hasGodKing);
                    };
                if (inExpedition()) {
                    const elements = MainCommon.GetExpeditionGMBuffArr(
                        GM_POS_SORT,
                        ui.callInsFn('VQExpeditionMgr', 'ActiveBattlePos') ?? {},
                    );
                    show(elementsGiveBuff(elements), Math.max(...elements) > LAST_COMMON_ELEMENT);
                } else if (inGloryFight()) {
                    ui.SetImg(icon, GloryBuffMgr.Ins.curBuffState > 0 ? 'vxbg1350_png' : 'vxbg1350_1_png');
                    ui.ShowCtrl(s_g, false);
                } else if (buffs) show(Object.keys(buffs).length > 0, ANY_SUPER_ELEMENT in buffs);
                else MainCommon.setGMPosBuffBtn({ icon, s_g });
            },
            on,
        },
        bt_pos_skill1: {
            wnd: WND.petPositionBuffs,
            shows: () => inBattle() && MainCommon.CheckTeamLev(PET_OPN_LEV),
            draw: button => ui.SetImgByFlag2(button.iconDisplay, !!s_pet_pos_buff_new.Ins.getFirstActiveItem()),
            on,
        },
        bt_zd: {
            wnd: WND.teamBuff,
            shows: () => inBattle() && !!ui.callInsFn('MissionTeamMgr', 'getTeamState'),
            draw: button => ui.SetBtnImg(button, ui.callInsFn('MissionTeamMgr', 'getCurTeamBuff') ? 'vxbg1300_png' : 'vxbg1300_1_png'),
            on,
        },
        bt_yz: {
            wnd: WND.expeditionBuffTip,
            shows: inExpedition,
            tap() {
                const buff = ui.callInsFn('VQExpeditionMgr', 'nCurBuff');
                if (buff) ui.openFor(WND.expeditionBuffTip, buff);
            },
            on,
        },
    };
}
