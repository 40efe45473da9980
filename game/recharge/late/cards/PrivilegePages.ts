import { Ins, Observer } from '#core';
import {
    AddRmbMgr,
    ATTR,
    BaseItemRenderer,
    CfgOpFunc,
    claimGoal,
    DAY_SECONDS,
    EARNED_CARDS,
    EVT_ACHIEVE_PROGRESS,
    EVT_PRIVILEGE_RECHARGE,
    GOAL,
    JUMP,
    MainCommon,
    MINUTE_MS,
    PRIVILEGE,
    PRIVILEGE_CARD,
    PRIVILEGE_CARD_END,
    PrivilegeMgr,
    s_achieve,
    s_privilege,
    ui,
    VQAttrObserver,
    WEEK_CARD_PRIVILEGE_ID,
    WEEK_CARD_PRIVILEGE_ID_PET,
    WND,
} from '#game';
import { cardStartGift, grantsOf, packagePremium, packagePriceText, WndDailyAchieveGiftBase } from '#late';
import type { PrivilegesSkin, PrivilegeTblSkin } from '#types';
import { TEXT } from '#texts';

/** What differs between the pages. */
interface Page {
    cards: number[];
    /** The package with all of them; cards without one are earned by recharging. */
    bundle?: number;
    title: number;
    desc: number;
    banner: string;
    /** Leads to the VIP levels. */
    hasDetail?: true;
}

const PAGES = {
    earned: {
        cards: [...EARNED_CARDS],
        title: TEXT.supremeMonthCard,
        desc: TEXT.privilegeByTotalRecharge,
        banner: 'recharge_supreme_png',
        hasDetail: true,
    },
    week: {
        cards: [PRIVILEGE_CARD.explorer, PRIVILEGE_CARD.collector, PRIVILEGE_CARD.conqueror],
        bundle: WEEK_CARD_PRIVILEGE_ID,
        title: TEXT.privilegeCard,
        desc: TEXT.privilegeDailyGiftHint,
        banner: 'recharge_weekly_png',
    },
    pets: {
        cards: [PRIVILEGE_CARD.navigator, PRIVILEGE_CARD.guardian],
        bundle: WEEK_CARD_PRIVILEGE_ID_PET,
        title: TEXT.petPrivilege,
        desc: TEXT.privilegeDailyGiftHint,
        banner: 'recharge_material_png',
    },
} satisfies Record<string, Page>;

const dailyGoalOf = (card: number) => s_achieve.Ins.QueryItemByAchieveType(s_privilege.Ins.GetParm(card, PRIVILEGE.dailyGoal));

/** A day that has begun counts; the server's clock may be a moment ahead. */
const daysLeft = (card: number): number => Math.ceil((PrivilegeMgr.Ins.GetLeftTime(card) - 60) / DAY_SECONDS);

/** The week card of its own page is one of them. */
function grantsText(card: number): string {
    const { card_name: name, remaindays } = s_privilege.Ins.Query(card)!,
        grants = [ui.text(TEXT.cardRunsDays, remaindays), ...grantsOf(card)];
    if (card === PRIVILEGE_CARD.supremeWeek) grants.push(ui.text(TEXT.weekCardIsEarnedCard, ui.text(TEXT.weekCard)));
    return `<b>${name}</b>　${grants.join('；')}`;
}

/** Privilege cards, each with its gift of the day. */
abstract class WndPrivilegePage extends WndDailyAchieveGiftBase<PrivilegesSkin> {
    protected abstract readonly page: Page;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { page, curSkin: skin } = this;
        ui.SetImg(skin?.banner, page.banner);
        ui.SetStr(skin?.title, page.title);
        ui.SetStr(skin?.desc, page.desc);
        ui.SetBtnText(skin?.receive5, packagePriceText(page.bundle ?? 0));
        ui.SetStr(skin?.bundle, TEXT.bundleOfCards, packagePremium(page.bundle ?? 0));
        const grants = page.cards.filter(card => grantsOf(card).length).map(grantsText);
        ui.showInLayout(skin?.grants_g, grants.length > 0);
        ui.SetTextFlow(skin?.grants, grants.join('\n'));
        ui.InitList(skin?.list, [], PrivilegeTbl);
        ui.ShowCtrl(skin?.detail, !!page.hasDetail);
        this.AddEvt('detail', () => CfgOpFunc(JUMP.freeVip));
        this.AddClickCTEvt('receive5', () => AddRmbMgr.Ins.PrepareToBuy2(page.bundle ?? 0), this, 500);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_ACHIEVE_PROGRESS, EVT_PRIVILEGE_RECHARGE]) this.listen(Observer, event, this.OnUpdateUI);
        for (const id of [ATTR.totalRecharge, ...this.page.cards.map(card => PRIVILEGE_CARD_END[card]!)])
            this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.every(MINUTE_MS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { cards, bundle } = this.page;
        ui.SetListData(this.curSkin?.list, cards);
        ui.showInLayout(this.curSkin?.receive5_g, !!bundle && PrivilegeMgr.Ins.WeekCardIsCanRecharge(cards));
    }
}

export class WndPrivilege1 extends WndPrivilegePage {
    static get Ins(): WndPrivilege1 {
        return Ins(WndPrivilege1);
    }
    static wnd = { id: WND.firstPrivilegeCard, skin: 'PrivilegesSkin' };
    protected readonly page: Page = PAGES.earned;
    protected override dailyAchieveGiftAchType = GOAL.earnedCardsGift;
}

export class WndNewWeekCard extends WndPrivilegePage {
    static get Ins(): WndNewWeekCard {
        return Ins(WndNewWeekCard);
    }
    static wnd = { id: WND.weekCardPrivileges, skin: 'PrivilegesSkin' };
    protected readonly page: Page = PAGES.week;
    protected override dailyAchieveGiftAchType = GOAL.weekPrivilegesGift;
}

export class WndPetWeekCard extends WndPrivilegePage {
    static get Ins(): WndPetWeekCard {
        return Ins(WndPetWeekCard);
    }
    static wnd = { id: WND.petWeekCard, skin: 'PrivilegesSkin' };
    protected readonly page: Page = PAGES.pets;
    protected override dailyAchieveGiftAchType = GOAL.petWeekPrivilegesGift;
}

class PrivilegeTbl extends BaseItemRenderer<PrivilegeTblSkin, number> {
    static skin = 'PrivilegeTblSkin';

    override OnCreateTbl(): void {
        ui.AddClickCTEvt(this.parts.get, this.onGet, this, 500);
    }

    override OnDataChg(): void {
        const { parts, data: card } = this,
            row = s_privilege.Ins.Query(card),
            goal = dailyGoalOf(card);
        if (!row || !goal) return;
        const isDue = goal.CanGet(),
            isRunning = PrivilegeMgr.Ins.HasPrivilegeCard(card),
            // A card that has ended since can be bought again.
            isTaken = isRunning && goal.IsDone(),
            isEarned = row.recharge_num > 0,
            amount = isRunning ? row.recharge_num : PrivilegeMgr.Ins.getRechargedRMB(card);
        ui.SetText(parts.card_name, row.card_name);
        ui.SetImg(parts.icon, row.icon);
        ui.ShowCtrl(parts.time_left, isRunning || !isEarned);
        ui.SetStr(parts.time_left, isRunning ? TEXT.privilegeDaysLeft : TEXT.cardRunsDays, isRunning ? daysLeft(card) : row.remaindays);
        ui.ShowCtrl(parts.pb, isEarned && !isRunning);
        ui.SetPrgCustomText(parts.pb, amount, row.recharge_num, `$${amount / 100} / $${row.recharge_num / 100}`);
        MainCommon.showGiftWithEffects(goal.GiftArr, parts, 'item');
        const atOnce = cardStartGift(card, isEarned ? 0 : row.add_lev);
        ui.ShowCtrl(parts.first_g, !isRunning && atOnce.length > 0);
        MainCommon.showGiftWithEffects(atOnce, parts, 'first');
        ui.SetBtnText(
            parts.get,
            isDue ? ui.text(TEXT.claimPrivilegeGift) : isEarned ? ui.text(TEXT.rechargeForPrivilege) : packagePriceText(row.add_lev),
        );
        ui.ShowCtrl(parts.get, !isTaken);
        ui.ShowCtrl(parts.got, isTaken);
        ui.ShowCtrl(parts.flag, isDue);
    }

    private onGet(): void {
        const row = s_privilege.Ins.Query(this.data),
            goal = dailyGoalOf(this.data);
        if (goal?.CanGet()) claimGoal(goal, { inOrder: false });
        else if (row?.recharge_num) CfgOpFunc(JUMP.recharge);
        else if (row) AddRmbMgr.Ins.PrepareToBuy2(row.add_lev);
    }
}
