import {
    ACT_TYPE,
    ANY_SUPER_ELEMENT,
    BattleInfoMgr,
    BattleMgr,
    CAMP,
    ENABLE_POSITION_SKILL,
    EVT_BATTLE_ENDED,
    EVT_BATTLE_SHOWN,
    EVT_POS_BUFF,
    GloryBuffMgr,
    GodMerMgr,
    isTabOpen,
    MainCommon,
    OPEN_LEV_POSITION_SKILL,
    PET_OPN_LEV,
    POS_BUFF_CFG,
    s_pet_pos_buff_new,
    ui,
    WND,
    type EntryRows,
    type GMBuffObj,
} from '#game';
import type { BattleTopSkin } from '#types';

/** The buffs of the gods who fight on the player's side: many battles have a formation of their own, and a series one for each round. */
function buffsInForce(): GMBuffObj {
    const fighters = Object.values(BattleInfoMgr.Ins.GetCamp(CAMP.own));
    return GodMerMgr.Ins.getBuffObjByTypeId(fighters.map(card => card.card_type));
}

const inBattle = () => BattleMgr.Ins.InUIBtlStatus() && !isTabOpen(),
    inExpedition = () => inBattle() && BattleMgr.Ins.GetAttMapType() === ACT_TYPE.expedition;

/** The buttons that tell, during a battle, which buffs the player's side has. */
export function battleBuffEntries(): EntryRows<BattleTopSkin> {
    const on = { events: [EVT_POS_BUFF, EVT_BATTLE_SHOWN, EVT_BATTLE_ENDED] };
    return {
        bt_pos_skill: {
            wnd: WND.positionBuffs,
            shows: () => inExpedition() || (!!ENABLE_POSITION_SKILL && inBattle() && MainCommon.CheckTeamLev(OPEN_LEV_POSITION_SKILL)),
            tap: () => (BattleMgr.Ins.glorybuff ? ui.openFor(WND.gloryBuffs) : ui.openFor(WND.positionBuffs, 2, buffsInForce())),
            draw(button) {
                const { iconDisplay: icon, s_g } = button,
                    isGlory = BattleMgr.Ins.glorybuff,
                    buffs = buffsInForce(),
                    { active_icon, inactive_icon } = POS_BUFF_CFG.GM;
                if (isGlory) ui.SetImg(icon, GloryBuffMgr.Ins.curBuffState > 0 ? 'vxbg1350_png' : 'vxbg1350_1_png');
                else ui.SetImg(icon, Object.keys(buffs).length ? active_icon : inactive_icon);
                ui.ShowCtrl(s_g, !isGlory && ANY_SUPER_ELEMENT in buffs);
            },
            on,
        },
        bt_pos_skill1: {
            wnd: WND.petPositionBuffs,
            shows: () => inBattle() && MainCommon.CheckTeamLev(PET_OPN_LEV),
            draw: button => ui.SetImgByFlag2(button.iconDisplay, s_pet_pos_buff_new.Ins.active_skills.length > 0),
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
