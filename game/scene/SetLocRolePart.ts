import { RandGet } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    DECORATION,
    DecorationMgr,
    DressRole,
    DxtMgr,
    ROLE_STATUS,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
    type MapRoleBase,
    type WornLook,
} from '#game';

/** The first card of a kind has the kind in its millions. */
const MILLION = 1000000;
const RANDOM_DRESSES = 4,
    RANDOM_RANKS = 10;

/** Dresses a role in the looks that the player wears. @param random makes up those that the player lacks, and all ranks */
export function SetLocRolePart(role: MapRoleBase, withHonor = true, random = false): void {
    const cards = VQUserCardInfoMgr.Ins,
        ring = VQCardInfoMgr.Ins.GetCardInfoById(VQCardInfoMgr.Ins.HeadRingUid),
        bestTitle = withHonor ? DxtMgr.Ins.getOwnBestTitle() : 0;
    const own = (kind: number): WornLook => ({ typeId: cards.GetCardId(kind), rankLev: cards.Query(kind)?.rankLev ?? 1 });
    const anyOf = (kind: number, count = 1): WornLook =>
        random ? { typeId: cards.GetCardId(kind) || kind * MILLION + RandGet(count), rankLev: 1 + RandGet(RANDOM_RANKS) } : own(kind);
    const { dress, wing, weapon, talisman, mount, title, headRing } = CARD_KIND;
    const worn: Record<number, WornLook | null | undefined> = {
        [dress]: anyOf(dress, RANDOM_DRESSES),
        [wing]: anyOf(wing),
        [weapon]: anyOf(weapon),
        [talisman]: anyOf(talisman),
        [mount]: anyOf(mount),
        [title]: bestTitle ? { typeId: bestTitle, rankLev: 1 } : withHonor ? own(title) : null,
        [headRing]: ring && { typeId: ring.TypeID, rankLev: 1 },
    };
    role.SetDecorationCard(DecorationMgr.Ins.getEquipedItemType(DECORATION.plate));
    role.SetStatus(ROLE_STATUS.bestPlayer, !!bestTitle);
    DressRole(role, kind => worn[kind], ring?.GetAttr(CARD_ATTR.timeLimit, 0));
}
