import type { Button, DisplayObject, Panel } from '#engine';
import { Observer } from '#core';
import {
    AddRmbMgr,
    BsnsSerInfoMgr,
    CARD_ATTR,
    CARD_KIND,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    HasOpenSkill,
    IconInfoMgr,
    MainCommon,
    openInFront,
    partN,
    PET_TAB,
    s_card,
    s_card_skin_skill,
    s_gift,
    s_skill,
    timeLeftText,
    ui,
    WND,
} from '#game';
import { EventTabTbl, packageContents, packagePriceText, type EventTab, WndDailyAchieveGiftBase } from '#late';
import type { OfferSkin } from '#types';
import { TEXT } from '#texts';

/** The items of a gift, as the tables or the server list them. */
export type Gift = Parameters<typeof MainCommon.ShowGiftAuto>[0];

/** The large button of a page. */
export interface PageButton {
    text: string;
    tap: () => unknown;
    isOff?: boolean;
    /** Text that says why it can't be used now. */
    refusal?: number | false;
    isLit?: boolean;
    /** The package for money that it buys. An offer shows its premium money among the gift. */
    pkg?: number;
}

/** Buys a package for money, and says its price. */
export const buyButton = (pkg: number, tap = (): unknown => AddRmbMgr.Ins.PrepareToBuy2(pkg)): PageButton => ({
    text: packagePriceText(pkg),
    pkg,
    tap,
});

export function showPageButton(part: Button, flag: DisplayObject, button: PageButton | null | undefined): void {
    ui.ShowCtrl(part, !!button);
    ui.SetBtnText(part, button?.text ?? '');
    ui.SetEnable(part, !!button && !button.isOff);
    ui.toggleAbleShow(part, !button?.refusal, button?.refusal || 0);
    ui.ShowCtrl(flag, !!button?.isLit);
}

/** What an offer shows: a picture or a card, what it holds, what it costs, and its button. */
export interface OfferView {
    /** Text of the frame, in place of the window's own. */
    title?: string;
    picture?: string;
    card?: number;
    /** Over the picture, as a text or as a picture. */
    name?: string;
    titleImg?: string;
    /** A gift of `s_gift`, or its items. */
    gift: number | Gift;
    /** Written on the gift's items. */
    marks?: readonly string[];
    /** A line above the button. */
    note?: string;
    formerPrice?: number;
    cost?: readonly [item: number, count: number];
    /** Without one it is marked as claimed. */
    button?: PageButton | null;
    /** Seconds. */
    left?: number;
}

/**
 * A window with one offer at a time, behind tabs if there are several. As a window of its own it takes the skin `OfferPopupSkin`, inside a
 * hub `OfferSkin`.
 */
export abstract class WndOffer extends WndDailyAchieveGiftBase<OfferSkin & { frame?: Panel; page?: OfferSkin }> {
    /** Text id. */
    protected abstract readonly title: number;
    protected readonly activities: readonly number[] = [];
    protected readonly rules: readonly [title: number, text: number] | null = null;
    /** The chosen tab. */
    protected tab = 0;

    /** Nothing closes the window, once its activities are fetched: the offer is gone. */
    protected abstract offer(): OfferView | null | undefined;

    protected tabs(): readonly EventTab[] {
        return [];
    }

    protected get page(): OfferSkin | undefined {
        return this.curSkin?.page ?? this.curSkin ?? undefined;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { page } = this;
        ui.InitList(page?.tabs, [], EventTabTbl);
        ui.AddClickCTEvt(page?.buy, () => this.offer()?.button?.tap(), this, 500);
        this.AddEvtObj(page?.detail, () => openInFront(WND.petHub, PET_TAB.training, this.offer()?.card ?? 0));
        this.AddEvtObj(page?.rule, () => this.rules && ui.openFor(WND.rules, ...this.rules));
        for (const i of [0, 1]) this.AddEvtObj(partN(page, 'skill', i), MainCommon.OnSkillItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        this.askContent();
        this.listen(Observer, EVT_ACTIVITY_INFO, this.OnUpdateUI);
        this.listen(Observer, EVT_SERVER_DAY, () => (this.askContent(), this.OnUpdateUI()));
        this.every(1000, this.showTime);
    }

    private askContent(): void {
        for (const type of this.activities) BsnsSerInfoMgr.Ins.CheckInit(type);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        // This also marks what a new day brings while the window is open.
        for (const type of this.activities) BsnsSerInfoMgr.Ins.UpdateLogVersion(type);
        const { page } = this,
            tabs = this.tabs();
        if (!page) return;
        if (tabs.length && !tabs.some(it => it.id === this.tab)) this.tab = tabs[0].id;
        const view = this.offer();
        if (!view) return this.isWaiting() ? undefined : this.onOver();
        if (this.curSkin?.frame) this.curSkin.frame.title = view.title || ui.text(this.title);
        ui.showInLayout(page.tabs, tabs.length > 1);
        ui.SetListData(
            page.tabs,
            tabs.map(it => ({ ...it, isOn: it.id === this.tab, choose: () => this.choose(it.id) })),
        );
        ui.ShowCtrl(page.rule, !!this.rules);
        ui.SetImg(page.guanggao, view.card ? '' : (view.picture ?? ''));
        ui.SetImg(page.title_img, view.titleImg ?? '');
        ui.SetText(page.name_txt, view.titleImg ? '' : (view.name ?? ''));
        this.showCard(page, view.card ?? 0);
        const content = typeof view.gift === 'number' ? s_gift.Ins.QueryImm(view.gift) : view.gift,
            gift = view.button?.pkg ? packageContents(view.button.pkg, content) : content;
        ui.showInLayout(page.gift_g, !!gift?.length);
        MainCommon.showGiftWithEffects(gift, page, 'item');
        view.marks?.forEach((mark, i) => ui.SetText(partN(page, 'item', i + 1)?.str, mark));
        ui.SetTextFlow(page.note, view.note ?? '');
        ui.showInLayout(page.note, !!view.note);
        ui.showInLayout(page.price, !!view.formerPrice);
        ui.SetStr(page.price_num, TEXT.formerPrice, view.formerPrice);
        ui.showInLayout(page.cost, !!view.cost);
        ui.SetImg(page.cost_type, IconInfoMgr.Ins.QueryItem(view.cost?.[0] ?? 0));
        ui.SetText(page.cost_num, view.cost?.[1] ?? '');
        showPageButton(page.buy, page.flag, view.button);
        ui.ShowCtrl(page.got, !view.button);
        this.showTime();
    }

    /** What it shows is on its way: a new day begins without the content of any activity. */
    protected isWaiting(): boolean {
        return this.activities.some(type => BsnsSerInfoMgr.Ins.NeedRefreshContent(type));
    }

    /** Another tab was tapped. */
    protected choose(tab: number): void {
        this.tab = tab;
        this.OnUpdateUI();
    }

    /** Called when there is nothing more to show. */
    protected onOver(): void {
        this.SimpleClose();
    }

    private showTime(): void {
        const view = this.offer();
        if (!view) return this.OnUpdateUI();
        const { left } = view;
        ui.ShowCtrl(this.page?.time_g, left !== undefined && left < Infinity);
        ui.showInLayout(this.page?.time_caption, !!left && left > 0);
        ui.SetText(this.page?.time, left && left > 0 ? timeLeftText(left) : ui.text(TEXT.eventHasEnded));
    }

    /** The card that the offer is about, with its skills. */
    private showCard(page: OfferSkin, card: number): void {
        const kind = s_card.Ins.getHeroType(card),
            isLook = kind >= CARD_KIND.wing && kind <= CARD_KIND.talisman;
        ui.ShowCtrl(page.body, !!card && !isLook);
        if (card && !isLook) MainCommon.SetUIMerBody(page.body, card);
        MainCommon.ShowTSModel(page, isLook ? kind : 0, card);
        ui.ShowCtrl(page.detail, kind === CARD_KIND.mercenary);
        const info = s_card.Ins.GetCardInfo(card),
            skills: (number | undefined)[] = isLook
                ? [s_card_skin_skill.Ins.getMaxSkill(card)]
                : [info?.GetAttr(CARD_ATTR.mainSkill, 0), HasOpenSkill(card) ? info?.GetAttr(CARD_ATTR.godSkill, 0) : 0];
        [0, 1].forEach(i => {
            const slot = partN(page, 'skill', i),
                skill = skills[i] ?? 0,
                shows = !!skill && s_skill.Ins.IsEffectSkill(skill);
            if (shows) MainCommon.showCardSkill(slot, s_skill.Ins.GetSkillMaxLevId(skill));
            ui.showInLayout(slot, shows);
        });
    }
}
