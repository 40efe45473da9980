import { Observer, UIEffect, UIMgr } from '#core';
import {
    CARD_ATTR,
    CARD_POINT_TOP,
    CARD_RANKING,
    CardHeadBase,
    type CardInfo,
    CardPointMgr,
    CardValues,
    EVT_CARD_ATTR,
    EVT_CARD_POINT_RANK,
    EVT_CARD_TRAINING,
    EVT_PET_RENAMED,
    EVT_PET_SHOWN,
    EVT_POS_BUFF,
    MainCommon,
    PET_NEW_MODE_LEV,
    s_card,
    SHOW_SOURCE,
    showPointRank,
    SYSTEM,
    ui,
    VQCardInfoMgr,
    WND,
    WndComponentBase,
} from '#game';
import type { PetFigureSkin, PetHeadSkin } from '#types';
import { TEXT } from '#texts';

/** A pet in its large pose. A variant and a pet of high rank stand in an aura. */
export function showPetFigure({ body, aura, ring }: PetFigureSkin, card: CardInfo, variant = card.GetShow()): void {
    MainCommon.SetBody(body, card.TypeID, variant, 'd_show', card.GetShowBySoulLev());
    for (const part of [aura, ring]) UIEffect.DelSeqAni(part);
    if (variant) UIEffect.AddEffectFront(aura, 'rays');
    if (card.rank >= PET_NEW_MODE_LEV) UIEffect.AddEffectFront(ring, 'ground_ring');
}

/** The top of every pet window, in the part `head`: the pet on its pedestal with name, stars, elements, power and score. */
export class PetHead extends CardHeadBase<PetHeadSkin> {
    protected override readonly takenHeight = 170;
    protected override readonly figureHeight = 225;
    /** The battle power that the pet would gain as a variant, while it is shown as one. */
    private previewGain: number | null = null;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.onTap('figure', card => ui.openFor(WND.cardAttributes, card));
        this.onTap('point_g', card => ui.openFor(WND.cardShowOff, card.ID, SHOW_SOURCE.own));
        this.onTap(
            'point_rank_g',
            () => MainCommon.requireSystem(SYSTEM.cardPointRank) && ui.openFor(WND.cardPointRankHub, CARD_RANKING.pets),
        );
        this.onTap('element_user', card => ui.openFor(WND.petElementTip, card.TypeID));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_ATTR, ({ data }) => data.cardId === this.card?.ID && this.draw());
        for (const event of [EVT_CARD_POINT_RANK, EVT_PET_RENAMED, EVT_PET_SHOWN, EVT_POS_BUFF, EVT_CARD_TRAINING])
            this.listen(Observer, event, this.draw);
    }

    show(card: CardInfo | null, previewGain: number | null = null): void {
        this.card = card;
        this.previewGain = previewGain;
        this.draw();
    }

    private draw(): void {
        const { curSkin: skin, card } = this,
            type = card && s_card.Ins.Query(card.TypeID);
        if (!skin || !type) return;
        const isOwned = !!card.ID,
            variant = this.previewGain === null ? card.GetShow() : 1,
            look = [card.TypeID, variant, card.rank >= PET_NEW_MODE_LEV].join();
        ui.SetTextByQua(skin.mName, s_card.Ins.GetDefName(card), type.quality);
        ui.SetStr(skin.ad, TEXT.level, card.rank);
        MainCommon.SetPointByQua(skin.pet_quality, type.quality, type.subType);
        MainCommon.showStar(skin.star, card.soulLevel, card.mainType);
        for (const part of [skin.ad, skin.power_g, skin.point_g]) ui.showInLayout(part, isOwned);
        ui.showInLayout(skin.variant, !!variant);
        ui.SetText(skin.battle_power, MainCommon.MoneyFormate(card.GetAttr(CARD_ATTR.power) + (this.previewGain ?? 0)));
        ui.SetText(skin.pet_point, MainCommon.MoneyFormate(card.GetTotalPoint()));
        const [first, second] = VQCardInfoMgr.Ins.GetPetEleInfo(card.ID)?.AttArr ?? [{ eleTyep: type.init_ele_type, eleVal: 1 }];
        for (const [entry, group, icon, value] of [
            [first, skin.ele1, skin.element_user, skin.element_user1_num],
            [second, skin.ele2, skin.element_user1, skin.element_user2_num],
        ] as const) {
            ui.showInLayout(group, !!entry?.eleVal);
            ui.SetImg(icon, MainCommon.GetEleImg(entry?.eleTyep ?? 0));
            ui.SetText(value, entry?.eleVal ?? '');
        }
        this.askPlace(CARD_POINT_TOP.pets);
        ui.ShowCtrl(skin.point_rank_g, CardPointMgr.Ins.isInRank(card.ID, CARD_POINT_TOP.pets));
        showPointRank(skin, card.ID, CARD_POINT_TOP.pets);
        if (look !== this.look) showPetFigure(skin.figure, card, variant);
        this.look = look;
    }
}

/** Base of the windows about one pet, which have its `PetHead`. */
export class WndPetCardBase<S> extends WndComponentBase<S> {
    cardInfo: CardInfo | null = null;

    override get ComponentClses() {
        return [PetHead];
    }

    protected get head(): PetHead {
        return this.getComponent(PetHead)!;
    }

    private readonly cardValues = new CardValues(
        () => this.cardInfo?.ID,
        () => UIMgr.Ins.IsWndOpn(this.wndId) && this.OnUpdateUI(),
    );

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_CARD_ATTR, this.cardValues.onChange);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.cardValues.shown();
        this.head.show(this.cardInfo);
    }
}

export function openPetRules(title: number, text: number, wnd: typeof WND.rules | typeof WND.petRules = WND.rules): void {
    ui.openFor(wnd as typeof WND.rules, ui.text(title), ui.text(text));
}
