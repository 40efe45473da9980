import { CARD_ATTR, ITEM_ATTR, PKG, s_item_type, s_sj_artifact_amend } from '#game';
import type { Item } from '../store';
import { cardOf, setCardAttr } from './cards';
import type { Connection } from './Connection';

export const levelOf = (item: Item): number => item.attrs?.[ITEM_ATTR.enhance] ?? 0;
export const wearerOf = (item: Item): number => item.attrs?.[ITEM_ATTR.wearer] ?? 0;
export const isArtifact = (item?: Item): item is Item => s_item_type.Ins.GetPkgType(item?.type ?? 0) === PKG.gmArtifacts;

/** The artifact that a god mercenary wears. */
export function wornArtifact(c: Connection, card: number): Item | undefined {
    return c.role.items.find(item => wearerOf(item) === card && isArtifact(item));
}

/** The worn artifact has changed. It scores only for the card that it is fated to. */
export function scoreArtifact(c: Connection, uid: number): void {
    const card = cardOf(c, uid),
        worn = wornArtifact(c, uid);
    if (card)
        setCardAttr(
            c,
            card,
            CARD_ATTR.soulEquipLevel,
            worn && s_sj_artifact_amend.Ins.IsFateCard(worn.type, card.TypeID) ? levelOf(worn) : 0,
        );
}
