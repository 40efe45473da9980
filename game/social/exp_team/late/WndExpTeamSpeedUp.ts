import { Ins, Observer } from '#core';
import {
    BaseItemRenderer,
    EVT_EXP_TEAM_SPEED_UPS,
    EXP_TEAM_CFG,
    EXP_TEAM_GOD_EXPLORE_NUM,
    EXP_TEAM_GOD_EXPLORE_TIME,
    GetCurDailyTime,
    IconInfoMgr,
    ITEM,
    MainCommon,
    NumToChNum,
    TEAM_SKILL,
    ui,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
    WndBaseAutoClose,
} from '#game';
import { ExpTeamMgr, GodExploreMgr, MsgVX2, s_exp_team, type s_exp_team_item } from '#late';
import type { ExpTeamSpeedUpSkin, XdjsSkinTbl } from '#types';
import { TEXT } from '#texts';

const COLOR = { enough: 0x00930e, missing: 0xff0000, plain: 0xffffff, line: 0x194c78, usedLine: 0x6d0000 };
const SKILL = EXP_TEAM_CFG.skill.spdup_skill;

/** Speeds the whole team up; each tier of a day costs more. */
export class WndExpTeamSpeedUp extends WndBaseAutoClose<ExpTeamSpeedUpSkin> {
    static get Ins(): WndExpTeamSpeedUp {
        return Ins(WndExpTeamSpeedUp);
    }
    static wnd = { id: WND.experienceTeamSpeedUp, skin: 'ExpTeamSpeedUpSkin', need_black: true };

    override getAutoCloseConf() {
        return { interval: 1000, repeat: 0, auto_close: true };
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ExpTeamSpeedUpTbl);
        this.AddEvt('change', this.speedUp);
        this.AddEvt('skill', () => ExpTeamMgr.Ins.openSkillTip(TEAM_SKILL.speedUp, SKILL, false));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXP_TEAM_SPEED_UPS, this.OnUpdateUI);
        for (const money of [ITEM.premiumMoney, ITEM.giftMoney]) this.listen(VQAttrObserver, money, this.showCost);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        ui.SetListData(this.curSkin?.list, s_exp_team.Ins.getTiers());
        this.showCost();
        MainCommon.SetExpTeamSkillIcon(this.curSkin?.skill, SKILL);
    }

    override onCloseTimer(): void {
        ui.SetText(this.curSkin?.time, GetCurDailyTime());
    }

    private showCost(): void {
        const { curSkin: skin } = this,
            tier = ExpTeamMgr.Ins.getCurrCfgItem(),
            isLeft = !!tier && tier.left_times > 0,
            costs = isLeft && !!tier.cost_type && !!tier.cost_num;
        if (!skin) return;
        ui.showInLayout(skin.item, costs);
        ui.SetTxtColor(skin.item_num, COLOR.enough);
        if (costs) {
            const held = VQComAttrMgr.Ins.QueryAmount(tier.cost_type);
            ui.SetImg(skin.item, IconInfoMgr.Ins.QueryItem(tier.cost_type, false));
            ui.SetStr(skin.item_num, TEXT.teamSpeedUpCost, MainCommon.MoneyFormate(held), tier.cost_num);
            if (held < tier.cost_num) ui.SetTxtColor(skin.item_num, COLOR.missing);
        } else ui.SetStr(skin.item_num, isLeft ? TEXT.freeThisTime : TEXT.teamSpeedUpsUsed);
        ui.toggleAbleShow(skin.change, isLeft, TEXT.teamSpeedUpsUsed);
    }

    private speedUp(): void {
        if (!ExpTeamMgr.Ins.reqSpeedUp()) return;
        GodExploreMgr.Ins.checkVoyagePoint(EXP_TEAM_GOD_EXPLORE_TIME * EXP_TEAM_GOD_EXPLORE_NUM, () => MsgVX2.AskExpTeamBuyReq().send());
    }
}

/** A tier: how many speed-ups are left to give and to receive. */
class ExpTeamSpeedUpTbl extends BaseItemRenderer<XdjsSkinTbl, s_exp_team_item> {
    static skin = 'xdjs_Skin_tbl';

    override OnDataChg(): void {
        const { parts, data } = this,
            { spd_up_rank: rank, spd_up_max_times: mostGiven, recv_max_times: mostReceived } = data,
            counts = ExpTeamMgr.Ins.buy_infos.getBuyInfo(rank),
            toGive = mostGiven - (counts?.send_num ?? 0),
            toReceive = mostReceived - (counts?.receive_num ?? 0),
            isCurrent = rank === ExpTeamMgr.Ins.getCurrCfgItem()?.spd_up_rank,
            label = parts.give;
        ui.SetStr(parts.title, TEXT.teamSpeedUpTier, NumToChNum(rank));
        ui.SetStr(label, TEXT.teamSpeedUpGiftsGiven, toGive, mostGiven);
        ui.SetTxtColor(label, toGive > 0 ? COLOR.plain : COLOR.missing);
        ui.SetTxtStrokeColor(label, toGive > 0 ? COLOR.line : COLOR.usedLine);
        ui.SetStr(parts.dy_title, TEXT.teamSpeedUpGiftsGiven, toReceive, mostReceived);
        ui.SetTxtColor(parts.dy_title, toReceive > 0 ? COLOR.plain : COLOR.missing);
        ui.ShowCtrl(parts.current, isCurrent);
    }
}
