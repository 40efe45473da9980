import { Ins } from '#core';
import {
    AddRmbMgr,
    ATTR,
    checkBagRoom,
    ENABLE_SSJS,
    FormatDDHHMM_CN,
    GetMonthCardLeftT,
    GetPetCardLeftT,
    GetWeekCardLeftT,
    MainCommon,
    MONTH_CARD_CELLS,
    MONTH_CARD_GIFT,
    MONTH_CARD_ID,
    MsgH5,
    ownAttr,
    PET_CARD,
    PRIVILEGE_CARD,
    s_privilege,
    PET_CARD_GIFT,
    PETCARDLEV,
    RechargeCardShowMgr,
    s_gift,
    ui,
    VQAttrObserver,
    WEEK_CARD_GIFT,
    WEEK_CARD_ID,
    WEEK_CARD_VIP_LEV,
    WND,
    WndBase,
    type s_privilege_item,
} from '#game';
import { cardStartGift, grantsOf, MsgML2, packagePriceText } from '#late';
import type { CardOfferSkin } from '#types';
import { TEXT } from '#texts';

/** What differs between the cards. */
interface Card {
    package: number;
    end: number;
    taken: number;
    left: () => number;
    gift: number;
    title: number;
    benefits: () => string;
    banner: string;
    picture: string;
    claim: () => void;
    /** Told where cards are not sold. */
    closed: number;
    /** Whether the player may have it; may say why not. */
    isOpen?: (showTip: boolean) => boolean;
}

function hasWeekCardVip(showTip: boolean): boolean {
    return ownAttr(ATTR.vipLevel) >= WEEK_CARD_VIP_LEV || (showTip && ui.refuse(TEXT.weekCardNeedsVip, WEEK_CARD_VIP_LEV));
}

/** The pet card goes with a running month card. */
function mayHavePetCard(showTip: boolean): boolean {
    if (!MainCommon.CheckOpen(PETCARDLEV, 1, showTip)) return false;
    if (GetPetCardLeftT() > 0 || GetMonthCardLeftT() > 0) return true;
    return showTip && ui.refuse(TEXT.buyMonthCardFirst);
}

const CARDS = {
    month: {
        package: MONTH_CARD_ID,
        end: ATTR.monthCardEnd,
        taken: ATTR.monthCardTaken,
        left: () => GetMonthCardLeftT(),
        gift: MONTH_CARD_GIFT,
        title: TEXT.monthCard,
        benefits: () =>
            ui.text(TEXT.monthCardBenefits, MONTH_CARD_CELLS) + (ENABLE_SSJS ? `\n${ui.text(TEXT.monthCardRaisesAltarAward)}` : ''),
        banner: 'recharge_monthly_png',
        picture: 'recharge_card_month_png',
        claim: () => MsgH5.CreateGET_MONTH_CARD_REWARD_REQ().send(),
        closed: TEXT.monthCardClosed,
    },
    week: {
        package: WEEK_CARD_ID,
        end: ATTR.weekCardEnd,
        taken: ATTR.weekCardTaken,
        left: () => GetWeekCardLeftT(),
        gift: WEEK_CARD_GIFT,
        title: TEXT.weekCard,
        benefits: () => ui.text(TEXT.weekCardBenefits, WEEK_CARD_VIP_LEV),
        banner: 'recharge_weekly_png',
        picture: 'recharge_card_week_png',
        claim: () => MsgH5.GetWeedCardRewardReq().send(),
        closed: TEXT.weekCardClosed,
        isOpen: hasWeekCardVip,
    },
    pet: {
        package: PET_CARD,
        end: ATTR.petCardEnd,
        taken: ATTR.petCardTaken,
        left: () => GetPetCardLeftT(),
        gift: PET_CARD_GIFT,
        title: TEXT.petCard,
        benefits: () => ui.text(TEXT.petCardBenefits),
        banner: 'recharge_daily_png',
        picture: 'recharge_card_pet_png',
        claim: () => MsgML2.GetPetCardReward().send(),
        closed: TEXT.petCardClosed,
        isOpen: mayHavePetCard,
    },
} satisfies Record<string, Card>;

/** A card that runs for some days and pays once a day. One button buys it and claims. */
abstract class WndCardPage extends WndBase<CardOfferSkin> {
    protected abstract readonly card: Card;

    /** The privilege card that its package starts. */
    private get privilege(): s_privilege_item | undefined {
        return s_privilege.Ins.Query(s_privilege.Ins.getPrivilegeTypeByRmb(this.card.package));
    }

    private get isTaken(): boolean {
        return ownAttr(this.card.taken) === 1;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const { card, curSkin: skin } = this;
        ui.SetImg(skin?.banner, card.banner);
        ui.SetImg(skin?.card, card.picture);
        ui.SetStr(skin?.title, card.title);
        ui.SetText(skin?.desc, this.describe());
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(card.gift), skin, 'item', '', 0);
        this.AddClickCTEvt('get', this.onGet, this, 500);
    }

    private describe(): string {
        const { card, privilege } = this;
        if (!privilege) return card.benefits();
        const { card_type: type, card_name: name } = privilege,
            // This card pays a second gift of the day on its page of earned cards.
            more = type === PRIVILEGE_CARD.supremeWeek ? [ui.text(TEXT.weekCardStartsEarnedCard, name)] : [];
        return [card.benefits(), ...grantsOf(type), ...more].join('\n');
    }

    override OnInit(): void {
        super.OnInit();
        for (const id of [this.card.end, this.card.taken, ATTR.isFirstRechargeFlag]) this.listen(VQAttrObserver, id, this.OnUpdateUI);
        this.every(1000, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { card, curSkin: skin, isTaken } = this,
            left = card.left(),
            isRunning = left > 0;
        ui.SetText(
            skin?.last_time,
            isRunning ? ui.text(TEXT.cardTimeLeft, FormatDDHHMM_CN(left)) : ui.text(TEXT.cardNotOwned, this.privilege?.remaindays),
        );
        ui.SetBtnText(skin?.get, isRunning ? ui.text(isTaken ? TEXT.awardClaimed : TEXT.claimStepAward) : packagePriceText(card.package));
        ui.SetEnable(skin?.get, !isRunning || !isTaken);
        ui.toggleAbleShow(skin?.get, card.isOpen?.(false) ?? true);
        ui.ShowCtrl(skin?.get, RechargeCardShowMgr.Ins.isShow());
        ui.ShowCtrl(skin?.get_flag, isRunning && !isTaken);
        ui.showInLayout(skin?.now_g, !isRunning);
        MainCommon.ShowGiftAuto(cardStartGift(this.privilege?.card_type ?? 0, card.package), skin, 'now');
    }

    private onGet(): void {
        const { card } = this;
        if (!RechargeCardShowMgr.Ins.canGet()) return void ui.refuse(card.closed);
        if (card.isOpen && !card.isOpen(true)) return;
        if (card.left() <= 0) AddRmbMgr.Ins.PrepareToBuy2(card.package);
        else if (!this.isTaken && checkBagRoom()) card.claim();
    }
}

export class WndMonthCard extends WndCardPage {
    static get Ins(): WndMonthCard {
        return Ins(WndMonthCard);
    }
    static wnd = { id: WND.monthCard, skin: 'CardOfferSkin' };
    protected readonly card = CARDS.month;
}

export class WndWeekCard extends WndCardPage {
    static get Ins(): WndWeekCard {
        return Ins(WndWeekCard);
    }
    static wnd = { id: WND.weekCard, skin: 'CardOfferSkin' };
    protected readonly card = CARDS.week;
}

export class WndPetCard extends WndCardPage {
    static get Ins(): WndPetCard {
        return Ins(WndPetCard);
    }
    static wnd = { id: WND.petCard, skin: 'CardOfferSkin' };
    protected readonly card = CARDS.pet;
}
