import { Ins } from '#core';
import {
    ACT_TYPE,
    BattleMgr,
    BsnsSerInfoMgr,
    GetEDBossByDay,
    GetEDBossDay,
    GOAL,
    ITEM,
    MainCommon,
    PAPER_COLOR,
    PRICE_LIST,
    s_activity_instance,
    s_map,
    s_sacrifice_price,
    ui,
    VQActivityMapMgr,
    VQAttrObserver,
    VQComAttrMgr,
    WND,
} from '#game';
import { hasFreeDailyBoss, hasRoomForAwards, WndOpeningBoss } from '#late';
import type { EightDayBossSkin, OpeningBossSkin } from '#types';
import { TEXT } from '#texts';

const RULES = [TEXT.openingBossRulesTitle, TEXT.openingBossRules] as const;

/** One boss for each of a new server's first eight days. */
export class WndEDBoss extends WndOpeningBoss<EightDayBossSkin> {
    static get Ins(): WndEDBoss {
        return Ins(WndEDBoss);
    }
    static wnd = { id: WND.eightDayBoss, skin: 'EightDayBossSkin', need_black: true };

    protected readonly type = ACT_TYPE.eightDayBoss;

    protected get page(): OpeningBossSkin | undefined {
        return this.curSkin?.page;
    }
    protected get due(): number {
        return GetEDBossByDay(BsnsSerInfoMgr.Ins.OpenDay);
    }

    private fights(map: number): number {
        return VQActivityMapMgr.Ins.GetActivityData(this.type, map)?.nAmount ?? 0;
    }

    private get today(): { done: number; free: number; all: number; price: number } {
        const done = this.fights(this.due),
            { amount: free, max_buy_amount: more } = s_activity_instance.Ins.Query(this.type)!;
        return {
            done,
            free,
            all: free + more,
            price: done < free ? 0 : s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.openingBossFight, done),
        };
    }

    protected titleOf(n: number): string {
        return ui.text(TEXT.openingBossDay, n);
    }
    private isGone(map: number): boolean {
        return GetEDBossDay(map) < BsnsSerInfoMgr.Ins.OpenDay;
    }
    protected isDone(map: number): boolean {
        return this.isGone(map) && this.fights(map) > 0;
    }
    protected get hindrance(): string {
        const { needlev } = s_map.Ins.Query(this.shown)!,
            { done, all } = this.today;
        if (this.isGone(this.shown)) return ui.text(TEXT.openingBossGone);
        if (this.shown !== this.due) return ui.text(TEXT.openingBossAppearsOnDay, GetEDBossDay(this.shown));
        if (!MainCommon.CheckTeamLev(needlev)) return ui.text(TEXT.needsLevel, needlev);
        return done < all ? '' : ui.text(TEXT.noOpeningBossFightsLeft);
    }
    protected get isLit(): boolean {
        return hasFreeDailyBoss();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.AddClickCTEvt(this.page?.rule, () => ui.openFor(WND.rules, ...RULES));
        ui.ShowCtrl(this.page?.rule, true);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ITEM.eightDayBossItem, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        // A fight may end after the last midnight.
        if (BsnsSerInfoMgr.Ins.isOverEDay) return this.SimpleClose();
        VQActivityMapMgr.Ins.GetActivityEx(this.type);
        super.OnUpdateUI();
        const { page } = this,
            { done, free, all, price } = this.today,
            bonus = s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.openingBossBonus, done),
            owned = VQComAttrMgr.Ins.QueryAmount(ITEM.eightDayBossItem);
        if (!page) return;
        ui.ShowCtrl(page.count, true);
        ui.SetTextByFlag(
            page.count,
            ui.text(TEXT.openingBossFights, Math.max(0, all - done), all),
            done < all,
            PAPER_COLOR.green,
            PAPER_COLOR.red,
        );
        ui.ShowCtrl(page.free_chance, done < free);
        ui.SetStr(page.free_chance, TEXT.openingBossFightFree);
        ui.ShowCtrl(page.cost_g, done >= free);
        ui.SetImgEx(page.cost_item, ITEM.eightDayBossItem);
        ui.SetTextByFlag(page.cost_num, `${owned}/${price}`, owned >= price, PAPER_COLOR.green, PAPER_COLOR.red);
        ui.showInLayout(page.bonus, bonus > 0 && done < all);
        MainCommon.SetItemById(page.bonus, ITEM.giftMoney, bonus);
    }

    protected onFight(): void {
        const { done, all, price } = this.today;
        if (this.hindrance || !hasRoomForAwards()) return;
        if (done >= all) ui.refuse(TEXT.noOpeningBossFightsLeft);
        else if (MainCommon.requireItems(ITEM.eightDayBossItem, price)) BattleMgr.Ins.ReqActivityBattle(this.shown, this.type);
    }
}

/** A chain of bosses, on a page of the new server's hub. */
export class WndSerOpenBoss extends WndOpeningBoss<OpeningBossSkin> {
    static get Ins(): WndSerOpenBoss {
        return Ins(WndSerOpenBoss);
    }
    static wnd = { id: WND.serverOpeningBoss, skin: 'OpeningBossSkin' };

    protected readonly type = ACT_TYPE.activityBoss;
    protected override dailyAchieveGiftAchType = GOAL.openingBossGift;

    protected get page(): OpeningBossSkin | null {
        return this.curSkin;
    }
    protected get due(): number {
        return VQActivityMapMgr.Ins.GetActivityItem(this.type)?.nPhase ?? s_map.Ins.GetCopyMapIdFirst(this.type);
    }
    protected titleOf(n: number): string {
        return ui.text(TEXT.stageNumber, n);
    }
    protected isDone(map: number): boolean {
        return VQActivityMapMgr.Ins.isFighted(map);
    }
    protected get hindrance(): string {
        const { needlev } = s_map.Ins.Query(this.shown)!;
        if (this.isDone(this.shown)) return ui.text(TEXT.openingBossBeaten);
        if (this.shown !== this.due) return ui.text(TEXT.beatEarlierBossesFirst);
        return MainCommon.CheckTeamLev(needlev) ? '' : ui.text(TEXT.needsLevel, needlev);
    }
    protected get isLit(): boolean {
        return !this.isDone(this.due) && MainCommon.CheckTeamLev(s_map.Ins.Query(this.due)!.needlev);
    }

    protected onFight(): void {
        if (!this.hindrance && hasRoomForAwards()) BattleMgr.Ins.ReqBattleBoss(this.shown, this.type);
    }
}
