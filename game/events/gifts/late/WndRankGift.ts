import { Ins, Observer, UIMgr } from '#core';
import {
    ACTID2ACTTYPE,
    BsnsSerInfoMgr,
    checkBagRoom,
    DEPTH,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    MainCommon,
    s_card,
    timeLeftText,
    ui,
    WND,
    WndBase,
} from '#game';
import type { RankGiftSkin } from '#types';
import { TEXT } from '#texts';

/** The gifts for the ranks of one kind of card, one after the other. */
export class WndRankGift extends WndBase<RankGiftSkin> {
    static get Ins(): WndRankGift {
        return Ins(WndRankGift);
    }
    static wnd = { id: WND.rankGift, skin: 'RankGiftSkin', zVal: DEPTH.eventAwards, need_black: true };

    private htype = 0;
    private actId = 0;
    /** The step that the player's next tap concerns. */
    private get step() {
        return BsnsSerInfoMgr.Ins.GetFirstGetItem(this.actId);
    }

    /** @param kind one of `CARD_KIND` */
    OpenFor(kind: number): void {
        this.htype = kind;
        this.actId = BsnsSerInfoMgr.Ins.trans2Act(kind, true);
        if (!BsnsSerInfoMgr.Ins.IsValid(this.actId)) return void ui.refuse(TEXT.eventHasEnded);
        BsnsSerInfoMgr.Ins.CheckInit(this.actId);
        UIMgr.Ins.OpenWindow(WND.rankGift);
    }
    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', this.onGet);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_INFO, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, this.onEnd);
        this.every(500, this.updTime);
    }

    /** @returns whether the activity still runs; else the window closes */
    private onEnd(): boolean {
        if (BsnsSerInfoMgr.Ins.IsValid(this.actId)) return true;
        ui.refuse(TEXT.eventHasEnded);
        this.SimpleClose();
        return false;
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, step } = this,
            name = MainCommon.GetHeroTypeStr(this.htype);
        if (!skin) return;
        ui.SetText(skin.title, name);
        ui.SetStr(skin.desc, TEXT.rankGiftDescription, name);
        ui.ShowCtrl(skin.flag, !!step?.canGet);
        this.updTime();
        if (!step?.itemObj.length) return;
        MainCommon.showGiftWithEffects(step.itemObj, skin, 'item');
        ui.SetStr(skin.gname, TEXT.goalReachRank, s_card.Ins.GetRankDesc(this.htype, step.maxPrg1));
        ui.SetBtnText(skin.get, ui.text(step.hasGet ? TEXT.alreadyClaimed : TEXT.claimAchievementAward));
        ui.toggleAbleShow(skin.get, step.canGet);
    }

    private updTime(): void {
        const left = this.step ? BsnsSerInfoMgr.Ins.GetLeftTime(ACTID2ACTTYPE(this.step.id)) : 0;
        ui.ShowCtrl(this.curSkin?.time_g, left < Infinity);
        ui.SetText(this.curSkin?.time, timeLeftText(left));
    }

    private onGet(): void {
        const { step } = this;
        if (!this.onEnd() || !step) return;
        if (step.hasGet) ui.refuse(TEXT.rankGiftAlreadyClaimed);
        else if (!step.canGet) ui.refuse(TEXT.rankGiftNotReached, s_card.Ins.GetRankDesc(this.htype, step.maxPrg1));
        else if (checkBagRoom()) BsnsSerInfoMgr.Ins.AskGetAward(step);
    }
}
