import { frameLoop, getTimer, setTimeout, type DisplayObject } from '#engine';
import { Observer, UIMgr } from '#core';
import {
    ACT_TYPE,
    AMDynInfoMgr,
    awardSlots,
    BATTLE_STEP,
    BATTLE_TYPE,
    BattleMgr,
    compareAwards,
    DynFlag,
    Entries,
    EVT_BATTLE_NO_AWARD,
    fillSlots,
    GetItemPriority,
    isArenaTop,
    isWeeklyTop,
    ITEM,
    JOB_TAB,
    MainCommon,
    returnFromBattle,
    revealNext,
    ROLE_TAB,
    slotParts,
    ui,
    WND,
    WndBase,
    type AwardSlot,
    type EntryRows,
    type Gains,
} from '#game';
import type { ArenaResSkin } from '#types';
import { TEXT } from '#texts';

/** Keys of the record that the arena hands over. */
const ARENA_RESULT = { highest: 1, rank: 2, change: 5, giftMoney: 8 };
const TICK_MS = 60,
    LEVEL_UP_MS = 1500;
/** How long the window stays open, with an award and without one. */
const HOLD_MS = { award: 3000, quickAward: 2000, noAward: 15000, quickNoAward: 5000 };

/** Closes a battle: its award, or ways to get stronger. The battle stays at its last step until this window closes. */
export abstract class WndBattleResultBase extends WndBase<ArenaResSkin> {
    protected abstract readonly isMine: boolean;
    protected won = false;
    protected hasAward = false;
    private isEmpty = false;
    private gains: Gains = {};
    private hiddenSlots: DisplayObject[] = [];
    /** When the window closes by itself (ms); Infinity while it waits for the player. */
    private closesAt = Infinity;
    private noReturn = false;
    private isLevUpPending = false;
    private arenaResult: Record<number, number> | null = null;
    private links!: Entries<ArenaResSkin>;

    protected abstract showsAward(): boolean;
    protected abstract countsDownWithoutAward(): boolean;
    protected abstract countStars(): number;
    protected abstract ownLinks(): EntryRows<ArenaResSkin>;
    /** Shows the seconds until the window without an award closes, or null while it waits for the player. */
    protected abstract showLeft(seconds: number | null): void;

    protected shownGains(gains: Gains): Gains {
        return gains;
    }

    SetLevUpFlag(isPending = true): void {
        this.isLevUpPending = isPending;
    }

    OnCachePKResult(result: Record<number, number>): void {
        this.arenaResult = result;
    }

    GetItemPriority(itemId: number): number {
        return GetItemPriority(itemId);
    }

    sortItem(a: AwardSlot, b: AwardSlot): number {
        return Math.sign(compareAwards(a.itemId, b.itemId));
    }

    OnBtnClose(): void {
        this.SimpleClose();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const slot of slotParts(this.curSkin)) this.AddEvtObj(slot.goos_icon, e => MainCommon.ShowItemTip(e));
        this.AddEvt('award', this.OnBtnClose);
        this.AddEvt('exit', this.OnBtnClose);
        const skin = this.curSkin!,
            rows = { reqHelp: { ...this.linkTo(WND.askBossHelp), shows: () => BattleMgr.Ins.CanReqTransferHelp() }, ...this.ownLinks() };
        this.links = new Entries<ArenaResSkin>(skin, rows, () =>
            ui.showInLayout(skin.g3, skin.exit.visible && (skin.reqHelp.visible || skin.bq.visible)),
        );
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!,
            battle = BattleMgr.Ins;
        this.noReturn = false;
        this.won = battle.isWin;
        this.hasAward = battle.hasAward;
        this.gains = this.hasAward ? AMDynInfoMgr.Ins.battleGains : {};
        this.untilHidden(this.links.start());
        const showsAward = this.showsAward();
        ui.ShowCtrl(skin.winG, this.won);
        ui.ShowCtrl(skin.failG, !this.won);
        ui.SetStr(skin.title, this.won ? TEXT.battleWon : TEXT.battleLost);
        ui.SetStr(skin.advice, this.won ? TEXT.victoryWithoutAward : TEXT.comeBackStronger);
        for (const part of [skin.award_chapter, skin.award]) ui.showInLayout(part, showsAward);
        for (const part of [skin.no_award_chapter, skin.exit, skin.g3]) ui.showInLayout(part, !showsAward);
        ui.showInLayout(skin.win_tip, false);
        if (showsAward) this.OpenAwardWnd();
        else this.OpenNoAwardWnd();
        this.every(TICK_MS, this.OnTimerUpdateCD);
        this.OnTimerUpdateCD();
        // The countdown begins when the player sees the window.
        const openedAt = getTimer();
        frameLoop.callOnceDrawn(() => (this.closesAt += getTimer() - openedAt));
    }

    private get isQuick(): boolean {
        return BattleMgr.Ins.GetAttMapType() === ACT_TYPE.guildKillTask;
    }

    private OpenAwardWnd(): void {
        const skin = this.curSkin!,
            records = awardSlots(this.shownGains(this.gains)),
            hasStars = BattleMgr.Ins.GetAttMapType() === ACT_TYPE.petChallenge;
        this.showRanks();
        // A win whose award was taken before brings nothing.
        this.isEmpty = !records.length && !skin.award_g.visible;
        ui.SetStr(skin.loot, !this.isEmpty ? TEXT.loot : this.won ? TEXT.victoryWithoutAward : TEXT.comeBackStronger);
        ui.showInLayout(skin.star, hasStars);
        if (hasStars) MainCommon.ShowStarWndByPoint(skin.star, this.countStars());
        this.hiddenSlots = fillSlots(skin, records);
        this.closesAt = getTimer() + (this.isQuick ? HOLD_MS.quickAward : HOLD_MS.award);
    }

    private showRanks(): void {
        const skin = this.curSkin!,
            top = BattleMgr.Ins.GetBattleType() === BATTLE_TYPE.player ? BattleMgr.Ins.GetBattleTypeEx() : 0,
            arena = isArenaTop(top) ? this.arenaResult : null,
            prize = arena?.[ARENA_RESULT.giftMoney] ?? 0,
            place = arena?.[ARENA_RESULT.rank] ?? ui.callInsFn('WeekKFBattleRankMgr', 'GetMyPos'),
            rise = arena?.[ARENA_RESULT.change] ?? ui.callInsFn('WeekKFBattleRankMgr', 'GetPosChg') ?? 0;
        ui.showInLayout(skin.his_g, !!arena?.[ARENA_RESULT.highest]);
        ui.showInLayout(skin.rank_g, !!arena || isWeeklyTop(top));
        ui.showInLayout(skin.award_g, !!prize);
        ui.SetText(skin.HighPos, arena?.[ARENA_RESULT.highest] ?? '');
        ui.SetText(skin.pos, place || ui.text(TEXT.unranked));
        ui.showInLayout(skin.rise_g, rise > 0);
        ui.SetText(skin.changepos, rise);
        ui.SetImgEx(skin.item, ITEM.giftMoney);
        ui.SetText(skin.item_num, prize);
    }

    protected OpenNoAwardWnd(): void {
        const hold = this.isQuick || !this.isMine ? HOLD_MS.quickNoAward : HOLD_MS.noAward;
        Observer.dispatchEvent(EVT_BATTLE_NO_AWARD);
        BattleMgr.Ins.ClearBossBox();
        this.links.refresh();
        this.hiddenSlots = [];
        this.closesAt = this.countsDownWithoutAward() ? getTimer() + hold : Infinity;
    }

    private OnTimerUpdateCD(): void {
        const left = Math.max(0, this.closesAt - getTimer()),
            seconds = Math.floor(left / 1000);
        if (!revealNext(this.hiddenSlots) && !left) return this.OnBtnClose();
        if (this.showsAward()) ui.SetBtnText(this.curSkin?.award, ui.text(this.isEmpty ? TEXT.leaveBattleIn : TEXT.claimAwardIn, seconds));
        else this.showLeft(left === Infinity ? null : seconds);
    }

    /** Closes every window without going back to where the battle began. */
    leave(then: () => unknown): void {
        this.noReturn = true;
        UIMgr.Ins.CloseAllWindow();
        then();
    }

    protected linkTo(wnd: number): { wnd: number; tap(): void } {
        return { wnd, tap: () => this.leave(() => ui.openFor(wnd)) };
    }

    /** The hero's own ways to grow. */
    protected leaderLinks(): EntryRows<ArenaResSkin> {
        return {
            leader_skill: { wnd: WND.jobHub, tap: () => this.leave(() => ui.openFor(WND.jobHub, JOB_TAB.skills)) },
            leader_wing: { wnd: WND.role, tap: () => this.leave(() => ui.openFor(WND.role, ROLE_TAB.wing)) },
            leader_warp: { wnd: WND.jobHub, tap: () => this.leave(() => ui.openFor(WND.jobHub, JOB_TAB.looks)) },
            skill_setting: this.linkTo(WND.roleSkillOrder),
            second_way: this.linkTo(WND.equipmentCopyShop),
        };
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // Lets go of the gains, so that the new level can show.
        this.stopListening();
        const battle = BattleMgr.Ins,
            { gains, isLevUpPending } = this;
        this.arenaResult = null;
        this.isLevUpPending = false;
        // The chat stays open where the battle has left it open: the player may be writing.
        if (!battle.steps.leavesWindows) UIMgr.Ins.CloseWindow(WND.fullChat);
        // The next battle also closes this window, and must stay in sight.
        if (!this.noReturn && battle.CheckBattleStep(BATTLE_STEP.result)) {
            battle.CheckOpnWnd();
            returnFromBattle(this.won, this.isMine);
        }
        battle.ResetBattleRun();
        if (!DynFlag.IsLogined) return;
        if (isLevUpPending) battle.OnTeamLevUp();
        if (this.hasAward) setTimeout(() => AMDynInfoMgr.Ins.ShowNormalFlyWnd(gains), null, isLevUpPending ? LEVEL_UP_MS : 0);
    }
}
