import { Ins, UIMgr } from '#core';
import {
    CARD_KIND,
    CARD_SKILL_BOX_BUY_TYPE,
    celebrate,
    DEPTH,
    GM_ESKILL1_LEV_RANK,
    GM_ESKILL2_LEV_RANK,
    GOD_MER_HIGHEST_LEV,
    s_skill_box_buy,
    s_star_pos,
    showCardStage,
    soulLevelLine,
    talentBoxes,
    ui,
    WND,
    type CardInfo,
} from '#game';
import { showSoulStep, WndCardPopup, WndPetTbl, WndStarUp } from '#late';
import type { SoulShowSkin } from '#types';

/** The show of a new soul level. */
export abstract class WndSoulShowBase extends WndCardPopup<SoulShowSkin> {
    protected abstract afterShow(card: CardInfo): void;

    openFor(card: CardInfo | null | undefined): void {
        this.open(card);
    }

    protected show(skin: SoulShowSkin, card: CardInfo): void {
        showCardStage(skin.stand, card);
        celebrate(skin.stand.feet, 'star_up');
        showSoulStep(skin.step, card, 'made');
        ui.SetText(skin.attributes3, soulLevelLine(card.TypeID, card.soulLevel));
    }

    override OnClosed(): void {
        super.OnClosed();
        if (this.cardInfo) this.afterShow(this.cardInfo);
    }
}

/** The show for a god mercenary; it is followed by the notices of what its rank has unlocked. */
export class WndGMStarUp6 extends WndSoulShowBase {
    static get Ins(): WndGMStarUp6 {
        return Ins(WndGMStarUp6);
    }
    static wnd = { id: WND.soulRankShow, skin: 'SoulShowSkin', zVal: DEPTH.cardShow, need_black: true };

    /** By card, the rank whose notices were shown last: a card may gain several soul levels at one rank. */
    private readonly toldRanks = new Map<number, number>();

    protected afterShow(card: CardInfo): void {
        const { ID, rank } = card;
        if (this.toldRanks.get(ID) === rank) return;
        this.toldRanks.set(ID, rank);
        const box = s_skill_box_buy.Ins.QueryBoxByRankLev(card.mainType, rank, CARD_SKILL_BOX_BUY_TYPE.TALENT_SKILL);
        if (box && box.open_num <= talentBoxes(card.TypeID)) ui.openFor(WND.talentBoxNotice, card, box.open_num);
        if (rank === GOD_MER_HIGHEST_LEV) ui.openFor(WND.highestRankNotice, card);
        if (rank === s_star_pos.Ins.getCurShow(card.TypeID, rank)) ui.openFor(WND.newLookNotice, card);
        if (rank === GM_ESKILL1_LEV_RANK || rank === GM_ESKILL2_LEV_RANK) ui.openFor(WND.skillSlotNotice, card);
    }
}

/** The star page of `WndNewModel`. */
export class WndNewModelStar extends WndSoulShowBase {
    static get Ins(): WndNewModelStar {
        return Ins(WndNewModelStar);
    }
    static wnd = { id: WND.promotionShowSecond, skin: 'SoulShowSkin', zVal: DEPTH.cardShow, need_black: true };

    protected afterShow(card: CardInfo): void {
        if (card.mainType === CARD_KIND.mercenary) WndPetTbl.Ins.onStarEffect(UIMgr.Ins.QuerySkin(WND.petTraining), card);
        else if (WndStarUp.Ins.GetStarUnLock(card).length) WndStarUp.Ins.OpenFor(card);
    }
}
