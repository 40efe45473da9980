import { TileLayout } from '#engine';
import { CARD_ATTR, CARD_KIND, CardCell, MainCommon, s_card, ui, type CardCellMarks, type CardInfo, type Lineup } from '#game';
import type { FormationPlaceSkin } from '#types';
import { TEXT } from '#texts';

export interface PlaceLook {
    /** The next card goes here. */
    chosen?: boolean;
    locked?: boolean;
    /** A locked place names this team level instead of showing its lock. */
    opensAt?: number;
}

/** One place of a formation in a `FormationPlaceSkin`: the card that stands there, or why none does. */
export function showPlace(
    place: FormationPlaceSkin,
    standing: CardInfo | null | undefined,
    { chosen, locked, opensAt }: PlaceLook = {},
): void {
    const card = locked ? null : standing,
        type = card && s_card.Ins.Query(card.TypeID);
    ui.ShowCtrl(place.choose, !!chosen);
    ui.ShowCtrl(place.lock, !!locked && !opensAt);
    ui.SetText(place.look, locked && opensAt ? ui.text(TEXT.formationPlaceOpensAtLevel, opensAt) : '');
    place.base.alpha = locked ? 0.45 : 1;
    ui.ShowCtrl(place.card, !!type);
    if (!type) return;
    MainCommon.SetUIMerBody(place.mer_rec, card.TypeID, card.GetAttr(CARD_ATTR.variantLook), 0, card.rank);
    ui.SetTextByQua(place.mer_name, s_card.Ins.GetDefName(card), type.quality);
    ui.SetStr(place.lev, TEXT.cardLevel, card.rank);
    ui.SetImg(place.element_user, MainCommon.GetEleImg(type.init_ele_type));
    ui.ShowCtrl(place.starG, card.soulLevel > 0);
    ui.SetText(place.star, card.soulLevel);
}

/** A window that edits a formation by a list of cards. */
export interface LineupEditor {
    readonly lineup: Lineup;
    SetSelectedCard(card: CardInfo): void;
}

/** A card in the list of a formation window. */
export class PosIconTbl extends CardCell<{ cardInfo: CardInfo; wndIns: LineupEditor }> {
    get cardType(): number {
        return this.data.cardInfo.TypeID;
    }

    override get marks(): CardCellMarks {
        const { cardInfo, wndIns } = this.data,
            { cards, positions } = wndIns.lineup,
            placed = wndIns.lineup.has(cardInfo);
        return { placed, selected: placed, supports: cardInfo.mainType === CARD_KIND.mercenary && cards[positions[0]] !== cardInfo };
    }

    OnChange(): void {
        this.data.wndIns.SetSelectedCard(this.data.cardInfo);
    }
}

/** Five such rows across a window. */
export function lineupLayout(): TileLayout {
    return Object.assign(new TileLayout(), { horizontalGap: 10, verticalGap: 4, paddingLeft: 6, paddingTop: 8 });
}
