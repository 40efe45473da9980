import { HorizontalLayout } from '#engine';
import {
    BaseItemRenderer,
    BtlPosMgr,
    CARD_ATTR,
    CARD_IN_BATTLE,
    CARD_KIND,
    DATA_SET,
    MainCommon,
    s_card,
    ui,
    VQCardInfoMgr,
    VQComAttrMgr,
} from '#game';
import type { CardSkin } from '#types';
import { TEXT } from '#texts';

/** How a cell is marked. */
export interface CardCellMarks {
    selected?: boolean;
    dot?: boolean;
    /** Its star can be raised; takes the place of the two other hints. */
    starUp?: boolean;
    /** Its own artifact waits in the bag. */
    ownArtifact?: boolean;
    /** Whether it is tagged as placed; without a word, as the main formation has it. */
    placed?: boolean;
    /** A placed pet that doesn't fight itself. */
    supports?: boolean;
    /** As a handbook shows it: without lock, rank and stars. */
    plain?: boolean;
}

const LOCKED_ALPHA = 0.55;

/** A card type in a `CardSkin`: the player's own card with its rank and stars, else locked, with a key if he can activate it. */
export function showCardCell(cell: Partial<CardSkin> | null | undefined, typeId: number, marks: CardCellMarks = {}): void {
    const type = s_card.Ins.Query(typeId);
    if (!cell || !type) return;
    const card = marks.plain ? null : VQCardInfoMgr.Ins.GetCardInfoByTypeId(typeId),
        isLocked = !card && !marks.plain,
        hasKey = isLocked && VQComAttrMgr.Ins.QueryAmount(type.activate_item, 0, DATA_SET.items) >= (type.activate_num || 1);
    MainCommon.showCardIcon(cell, typeId, card?.GetAttr(CARD_ATTR.starLevel));
    const stars = card?.soulLevel ?? 0;
    MainCommon.showIconStar(cell, stars, type.mainType);
    // More than seven only fit in when they stand closer.
    const layout = cell.star_row?.layout;
    if (layout instanceof HorizontalLayout) layout.gap = type.mainType === CARD_KIND.godMercenary && stars > 7 ? -7 : -3;
    ui.ShowCtrl(cell.star_bg, stars > 0);
    MainCommon.SetPointByQua(cell.pet_quality, type.quality, type.subType);
    ui.SetTextByQua(cell.Name, card ? s_card.Ins.GetDefName(card) : type.name, type.quality);
    ui.SetText(cell.lev, card ? ui.text(TEXT.cardLevel, card.rank) : '');
    for (const part of [cell.lock, cell.shade]) ui.ShowCtrl(part, isLocked);
    ui.SetImg(cell.lock, hasKey ? 'vxwd002_1_png' : 'vxwd002_png');
    if (cell.icon) cell.icon.alpha = isLocked ? LOCKED_ALPHA : 1;
    const state = BtlPosMgr.Ins.getBtlState(card);
    ui.ShowCtrl(cell.battle, marks.placed ?? state > 0);
    ui.SetStr(cell.battle_txt, !marks.supports && (marks.placed || state === CARD_IN_BATTLE) ? TEXT.fightingPets : TEXT.supportingPets);
    ui.ShowCtrl(cell.selected, !!marks.selected);
    ui.ShowCtrl(cell.flag, !!marks.dot && !marks.starUp);
    ui.ShowCtrl(cell.flag2, !!marks.starUp);
    ui.ShowCtrl(cell.yfth, !!marks.ownArtifact && !marks.starUp);
}

/** Base of the rows that show one card. A row says which type its data stand for, how it is marked, and what a tap does. */
export abstract class CardCell<D> extends BaseItemRenderer<CardSkin, D> {
    static skin = 'CardSkin';

    abstract get cardType(): number;
    abstract OnChange(): void;

    get marks(): CardCellMarks {
        return {};
    }

    override OnCreateTbl(): void {
        this.touchChildren = false;
        this.AddEvtObj(this, this.OnChange);
    }

    override OnDataChg(): void {
        showCardCell(this.parts, this.cardType, this.marks);
    }
}
