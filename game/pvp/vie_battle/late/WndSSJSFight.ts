import { Ins, Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BattleMgr,
    clockText,
    DEPTH,
    EVT_ACTIVITY_MAPS,
    EVT_BATTLE_ENDED,
    EVT_GUILD_INFO,
    EVT_USER_CARD,
    EVT_VIE_ALTAR,
    EVT_VIE_ALTARS,
    EVT_VIE_FIGHTS,
    EVT_VIE_HOLDER,
    EVT_VIE_NEW_ALTAR,
    EVT_VIE_SCORES,
    MainCommon,
    s_gift,
    SerTimeMgr,
    SSJS_SY_TIME,
    ui,
    VQAttrObserver,
    VQConstVal,
    WND,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import {
    altarTimeLeft,
    fightsLeft,
    MsgVX2,
    s_vie_battle,
    showFights,
    showWaits,
    SSJS_DOT,
    SSJSFlag,
    VieBattleMgr,
    VQSSJSMgr,
    WndSSJSResult,
} from '#late';
import type { VieAltarSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.vieGuard;

/** One altar: who holds it, what it brings, and the fight for it. */
export class WndSSJSFight extends WndBase<VieAltarSkin> {
    static get Ins(): WndSSJSFight {
        return Ins(WndSSJSFight);
    }
    static wnd = { id: WND.vieBattleAltar, skin: 'VieAltarSkin', zVal: DEPTH.vieBattlePopUp, need_black: true };

    /** The altar on show: 0 before the first opening, -1 after a return to the login. */
    altarId = 0;

    openFor(altar = this.altarId): void {
        this.altarId = altar;
        if (altar > 0) UIMgr.Ins.OpenWindow(WND.vieBattleAltar);
    }

    private get row() {
        return s_vie_battle.Ins.QueryById(this.altarId);
    }
    /** Everybody may hold it at once. */
    private get isCommon(): boolean {
        return this.altarId === VieBattleMgr.Ins.SpecialOne;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const mgr = VQSSJSMgr.Ins;
        ui.AddClickCTEvt(this.curSkin?.fight, () => this.OnClick(), this, 200);
        this.AddEvt('inspire', () => mgr.DoPersionGuWu());
        this.AddEvt('bp_inspire', () => mgr.DoBPGuWu());
        this.AddEvt('add', () => mgr.OnBuyFightNum());
        this.AddEvt('btn_tzjl', () => ui.openFor(WND.vieBattleLog, this.altarId));
    }

    override OnInit(): void {
        super.OnInit();
        // prettier-ignore
        for (const event of [EVT_USER_CARD, EVT_VIE_ALTARS, EVT_VIE_ALTAR, EVT_VIE_HOLDER, EVT_VIE_SCORES, EVT_VIE_FIGHTS, EVT_BATTLE_ENDED, EVT_ACTIVITY_MAPS, EVT_GUILD_INFO])
            this.listen(Observer, event, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.vieInspireLevel, this.OnUpdateUI);
        this.listen(Observer, EVT_VIE_NEW_ALTAR, this.SimpleClose);
        SSJSFlag.Ins.RegToListnen(this.showDot, this);
        this.untilHidden(() => SSJSFlag.Ins.UnRegFromListnen(this.showDot, this));
        this.every(1000, this.onTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { row, altarId, isCommon } = this,
            mgr = VQSSJSMgr.Ins;
        if (!skin || !row) return;
        const isHeld = mgr.CheckIsJT(altarId),
            isOwn = mgr.CheckIsMyJT(altarId);
        ui.SetTextByQua(skin.title, row.map_name, row.quality);
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(row.gift_id), skin, 'item');
        ui.SetStr(skin.zl_sy_tips, TEXT.altarScoreIncome, SSJS_SY_TIME, row.jifen_point);
        ui.SetBtnText(skin.fight, ui.text(isOwn ? TEXT.occupyingAltar : isHeld ? TEXT.attackOpponent : TEXT.occupyAltar));
        ui.SetEnable(skin.fight, !isOwn);
        ui.ShowCtrl(skin.g_gw, isHeld && !isCommon);
        ui.ShowCtrl(skin.g_fight_num, isHeld && !isOwn && !isCommon);
        ui.ShowCtrl(skin.say, isCommon);
        ui.ShowCtrl(skin.btn_tzjl, !isCommon);
        this.showDot();
        this.showHolder();
        showFights(skin);
        this.onTime();
    }

    private showDot(): void {
        ui.ShowCtrl(this.curSkin?.fight_flag, !VQSSJSMgr.Ins.CheckIsMyJT(this.altarId) && SSJSFlag.Ins.getFlag(SSJS_DOT.fights));
    }

    private showHolder(): void {
        const skin = this.curSkin!,
            mgr = VQSSJSMgr.Ins,
            holder = mgr.GetUserInfo(this.altarId),
            card = mgr.GetSUserInfo(this.altarId);
        ui.ShowCtrl(skin.holder, !!holder?.idUser);
        ui.ShowCtrl(skin.nobody, !holder?.idUser);
        if (!holder?.idUser) return;
        ui.SetText(skin.user_name, holder.szName);
        ui.SetText(skin.lev, `${holder.u16UserLev}${VQConstVal.LEVEL}`);
        ui.SetText(skin.battle_power, MainCommon.PowerFormate(holder.i64BattlePower));
        ui.SetPrgCustomText(skin.pro, holder.u8HpPercent, 100, ui.text(TEXT.percent, holder.u8HpPercent));
        ui.ShowCtrl(skin.body, !!card);
        if (card) MainCommon.UpdModeByUserInfo(skin.body, card, 0, false);
        else mgr.ReqUserInfo(this.altarId);
    }

    private onTime(): void {
        const { curSkin: skin, row } = this;
        if (!skin || !row) return;
        const mgr = VQSSJSMgr.Ins,
            [isOpen] = mgr.CheckTime(),
            isOwn = mgr.CheckIsMyJT(this.altarId);
        showWaits(skin);
        ui.toggleAbleShow(skin.fight, isOpen);
        ui.SetText(skin.close_time, altarTimeLeft());
        ui.ShowCtrl(skin.held_g, isOwn);
        if (!isOwn) return;
        const since = mgr.ActMapData?.nLastAtkTime ?? 0,
            until = isOpen ? SerTimeMgr.Ins.NowRelSec : mgr.getNearCloseTime(this.altarId, TYPE),
            held = since ? Math.max(0, until - since) : 0;
        ui.SetText(skin.zl_time, clockText(held));
        ui.SetStr(skin.sy_num, TEXT.altarScore, Math.floor(held / SSJS_SY_TIME) * row.jifen_point);
    }

    // Taking it

    private OnClick(): void {
        const mgr = VQSSJSMgr.Ins;
        if (!mgr.CheckIsJT(this.altarId)) this.take();
        else if (!mgr.CheckIsMyJT(this.altarId)) this.attack();
    }

    /** A player who holds another altar is asked before he leaves it. */
    private leaveOther(act: () => void): void {
        const held = VieBattleMgr.Ins.CurOccupy;
        if (!held) return act();
        WndConfirm.Ins.openForFilter(ui.text(TEXT.askLeaveAltar, held.map_name, held.map_name), YES_NO, null, act);
    }

    private take(): void {
        const { altarId } = this,
            mgr = VQSSJSMgr.Ins;
        if (!mgr.CheckTime()[0]) ui.refuse(TEXT.altarOccupationClosed);
        else if (mgr.GetXZTime(TYPE) > 0) ui.refuse(TEXT.waitBeforeNextStrike);
        else
            this.leaveOther(() => {
                MsgVX2.VieBattleInspire(altarId).send();
                // Only the scores tell that the common altar is held.
                MsgVX2.VieBattleRankScore().send();
            });
    }

    private attack(): void {
        const { altarId } = this,
            mgr = VQSSJSMgr.Ins,
            holder = mgr.GetUserInfo(altarId);
        if (!mgr.CheckTime()[0]) ui.refuse(TEXT.altarGuardsClosed);
        else if (mgr.GetXZTime(TYPE) > 0) ui.refuse(TEXT.waitBeforeNextStrike);
        else if (mgr.CheckIsMyJT(altarId)) ui.refuse(TEXT.altarIsYours);
        // No fight is sold for an attack that can't begin.
        else if (!BattleMgr.Ins.canReqActivityBattle(true)) return;
        else if (fightsLeft() <= 0) this.buyFight();
        else if (holder)
            this.leaveOther(() => {
                WndSSJSResult.Ins.setPos(altarId);
                BattleMgr.Ins.ReqSSJSBattle(altarId, holder.idUser);
            });
    }

    /** Attacks once the fight is bought, if the player still looks at this altar. */
    private buyFight(): void {
        const { altarId } = this;
        VQSSJSMgr.Ins.OnBuyFightNum(TEXT.askBuyFightAndAttack, () => {
            if (this.IsSkinShow() && this.altarId === altarId && fightsLeft() > 0) this.attack();
        });
    }
}
