import type { Event } from '#engine';
import { Ins, SIZE_RULE, UIEffect, UIMgr, WND_EVT } from '#core';
import {
    afterGuide,
    anyDotLit,
    ATTR,
    battleBuffEntries,
    CfgOpFunc,
    collectEntry,
    DecorationMgr,
    DEPTH,
    Entries,
    EVT_BATTLE_POWER,
    EVT_DECORATIONS,
    EVT_CHAT_BAR_BUTTONS,
    EVT_EXP_TEAM,
    EVT_FREE_VIP,
    EXP_TEAM_DOT,
    FLAG,
    FreeVipMgr,
    GetMonthCardLeftT,
    GetWeekCardLeftT,
    GOAL_CATEGORY,
    guidePassed,
    isTabOpen,
    JUMP,
    MainCommon,
    ownAttr,
    ownName,
    purseEntries,
    RechargeFirstMgr,
    TAB_WINDOWS,
    totalRankEntry,
    ui,
    WND,
    WndBase,
    type EntryRows,
} from '#game';
import type { BattleTopSkin } from '#types';

const FRAME = 1,
    BADGE = 2;

function playerEntries(skin: BattleTopSkin): EntryRows<BattleTopSkin> {
    const paysVip = () => RechargeFirstMgr.Ins.isRechargeFirstGot();
    const card = (tab: number, left: () => number, end: number) => ({
        wnd: WND.welfareHall,
        shows: () => left() > 0,
        tap: () => ui.openFor(WND.welfareHall, tab),
        on: { attrs: [end] },
    });
    return {
        user_name: { draw: label => ui.SetText(label, ownName()), on: { attrs: [ATTR.name] } },
        lev: { draw: label => ui.SetText(label, ownAttr(ATTR.level)) },
        battle_power: {
            draw: label => ui.SetText(label, MainCommon.MoneyFormate(ownAttr(ATTR.battlePower))),
            on: { attrs: [ATTR.battlePower], events: [EVT_BATTLE_POWER] },
        },
        eff: {
            draw(head) {
                MainCommon.showSelfRoleTopEff(head);
                MainCommon.SetRoleJobImg(skin.job_logo, ownAttr(ATTR.look));
            },
            on: { attrs: [ATTR.look] },
        },
        game_setting: {
            tap: afterGuide(() => ui.openFor(WND.playerInfo)),
            draw(button) {
                DecorationMgr.Ins.setSelfDecoration(button.iconDisplay, FRAME);
                DecorationMgr.Ins.setSelfDecoration(skin.mzk, BADGE);
                if (anyDotLit([FLAG.userInfo, FLAG.decoration])) UIEffect.AddEffectFront(skin.cj_rect, 'ui_txsg');
                else UIEffect.DelSeqAni(skin.cj_rect);
            },
            on: { events: [EVT_DECORATIONS], flags: [FLAG.userInfo, FLAG.decoration] },
        },
        rect: {
            wnd: WND.vipHub,
            tells: true,
            shows: guidePassed,
            tap: () => (paysVip() ? CfgOpFunc(JUMP.vip, ownAttr(ATTR.vipLevel)) : CfgOpFunc(JUMP.freeVip)),
            draw({ iconDisplay: badge }) {
                ui.ShowCtrl(badge, true);
                if (paysVip() && ownAttr(ATTR.vipLevel)) MainCommon.SetVipImg(badge, ownAttr(ATTR.vipLevel));
                else ui.SetImg(badge, `wd110_${FreeVipMgr.Ins.GetLevelInfo()?.u8VipLevel ?? 0}_png`);
            },
            dots: [[FLAG.activity, GOAL_CATEGORY.vipLevels], FLAG.freeVip],
            on: { attrs: [ATTR.vipLevel, ATTR.isFirstRechargeFlag], events: [EVT_FREE_VIP] },
        },
        month_card: card(3, GetMonthCardLeftT, ATTR.monthCardEnd),
        week_card: card(8, GetWeekCardLeftT, ATTR.weekCardEnd),
        spd: { wnd: WND.gameSettings },
        rank_total: totalRankEntry(),
        bth_sc: collectEntry(),
        jrxd_g: {
            wnd: WND.experienceTeam,
            // The icon would cover the lines of the chat.
            shows: () => !!ui.callInsFn('ExpTeamMgr', 'isOpen') && !isTabOpen() && !ui.callInsFn('ChatBar', 'isUnfolded'),
            tap: () => ui.callInsFn('ExpTeamMgr', 'openEntry'),
            lit: () =>
                anyDotLit([
                    [FLAG.expTeam, EXP_TEAM_DOT.invitation],
                    [FLAG.expTeam, EXP_TEAM_DOT.speedUp],
                ]),
            draw({ user_g, g_change, user1, user2, lev1, lev2, flag }) {
                const hasTeam = !!ui.callInsFn('ExpTeamMgr', 'hasTeam'),
                    [first, second] = ui.callInsFn('ExpTeamMgr', 'getTeammates') ?? [];
                ui.ShowCtrl(user_g, hasTeam);
                ui.ShowCtrl(g_change, !hasTeam);
                // Two faces are wider than the icon.
                flag.right = hasTeam ? 0 : 24;
                for (const [seat, lev, mate] of [[user1, lev1, first] as const, [user2, lev2, second] as const]) {
                    MainCommon.showCommonRoleAvatar(seat, mate?.look_face, mate?.job_quality, mate?.uid);
                    ui.SetText(lev, mate?.lev ?? '');
                }
            },
            on: { events: [EVT_EXP_TEAM, EVT_CHAT_BAR_BUTTONS], flags: [FLAG.expTeam] },
        },
    };
}

/** The bar over the map: who the player is and what he owns. */
export class WndBattleTop extends WndBase<BattleTopSkin> {
    static get Ins(): WndBattleTop {
        return Ins(WndBattleTop);
    }
    static wnd = { id: WND.topBar, skin: 'BattleTopSkin', zVal: DEPTH.topBar, stays: true, adapter: SIZE_RULE.stage };

    private entries!: Entries<BattleTopSkin>;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!;
        ui.setMask(skin.eff, skin.touxiang_mask);
        this.entries = new Entries<BattleTopSkin>(skin, { ...purseEntries(skin), ...playerEntries(skin), ...battleBuffEntries() });
    }

    override OnInit(): void {
        super.OnInit();
        this.untilHidden(this.entries.start());
        for (const news of [WND_EVT.shown, WND_EVT.closed])
            this.listen(UIMgr.Ins, String(news), (e: Event) => TAB_WINDOWS.includes(e.data) && this.OnUpdateUI());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.entries.refresh();
    }
}
