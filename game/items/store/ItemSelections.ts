import {
    AMULET_QUALITY,
    ATTR,
    AttrItemStore,
    CARD_ATTR,
    CARD_KIND,
    EquipMgr,
    GodMerMgr,
    IsAmuletItem,
    ITEM,
    ITEM_ATTR,
    PKG,
    roleEquipRow,
    s_card,
    s_equip,
    s_equip_extra,
    s_item_spllit,
    s_item_type,
    s_skill,
    totalOf,
    VQCardInfoMgr,
    type s_equip_item,
    type VQItemInfo,
} from '#game';

const GOLD = 5;
/** A purple amulet whose first skill has this level is too good to be material. */
const PRECIOUS_AMULET = { quality: 4, skillLevel: 3 };
/** Spare items of a face are split only from this rank on. */
const FULL_FACE_RANK = 5;
const SPLIT_LOOKS = [
    CARD_KIND.title,
    CARD_KIND.dress,
    CARD_KIND.talisman,
    CARD_KIND.weapon,
    CARD_KIND.mount,
    CARD_KIND.wing,
    CARD_KIND.mercenary,
    CARD_KIND.face,
];

const perCopy = (items: readonly VQItemInfo[]) => items.flatMap(item => Array<VQItemInfo>(item.Num).fill(item));
const qualityOf = (item: VQItemInfo) => s_item_type.Ins.QueryQua(item.TypeID);
const pointOf = (item?: VQItemInfo | null) => item?.GetAttr(ITEM_ATTR.point) ?? 0;
const isSet = (amulet: VQItemInfo) => amulet.GetAttr(ITEM_ATTR.wearer) > 0;
const skillOf = (amulet: VQItemInfo, slot: number) => amulet.GetAttr(ITEM_ATTR.firstSkill + slot);

/** The part of `VQComAttrMgr` that picks equipment and amulets: what is better than the worn, and what may be given up. */
export class ItemSelections extends AttrItemStore {
    // The role's equipment

    /** The piece beats what is worn at its position. Between equal red pieces the roll decides. */
    IsOverEquiped(uid: number): boolean {
        const item = this.QueryItem(uid),
            row = item && s_equip.Ins.Query(item.TypeID);
        if (!row) return false;
        const worn = EquipMgr.Ins.GetPosInfoByIndex(row.pos_id),
            wornRow = worn?.eqpSInfo;
        if (!wornRow || wornRow.total_point < row.total_point) return true;
        return wornRow.point === row.point && Math.min(wornRow.quantity, row.quantity) > GOLD && pointOf(worn.eqpDInfo) < pointOf(item);
    }

    /** The best piece that the role can wear at a position in place of the worn one; 0 for none. Pass `rows` to ask for many positions. */
    GetHighestPointEquipId(position: number, rows = this.heldEquipRows()): number {
        const level = this.Query(ATTR.level, 0);
        let best = { uid: 0, point: -1 };
        for (const row of rows) {
            if (row.pos_id !== position || row.total_point <= best.point || row.lev_req > level || !this.fitsJob(row)) continue;
            const [item] = this.GetItemTypeArr(row.id)
                .filter(it => it.IsEffect() && this.IsOverEquiped(it.ID))
                .sort((a, b) => pointOf(b) - pointOf(a));
            if (item) best = { uid: item.ID, point: row.total_point };
        }
        return best.uid;
    }

    /** Walks the unworn pieces of a type, the cheapest first: pass the uid taken last, at first 0. Returns 0 at the end. */
    GetReqEquipId(type: number, afterUid: number): number {
        const pieces = this.GetItemTypeArr(type)
            .filter(item => item.spareNum)
            .sort((a, b) => pointOf(a) - pointOf(b) || a.ID - b.ID);
        return pieces[pieces.findIndex(item => item.ID === afterUid) + 1]?.ID ?? 0;
    }

    /** A row for each gold piece that may be split. Of what beats the worn piece, each stack keeps one. */
    GetGoldEquip(): s_equip_item[] {
        return this.heldEquipRows()
            .filter(row => row.quality === GOLD)
            .flatMap(row => {
                const worn = EquipMgr.Ins.GetPosInfoByIndex(row.pos_id)?.eqpSInfo,
                    kept = Number(this.fitsJob(row) && (!worn || row.point > worn.point));
                return this.GetItemTypeArr(row.id).flatMap(item => Array<s_equip_item>(Math.max(0, item.spareNum - kept)).fill(row));
            });
    }

    /** The role's job may wear it. */
    fitsJob(row: s_equip_item): boolean {
        return !row.job_req || row.job_req === this.Query(ATTR.job, 1);
    }

    /** Unworn god equipment whose attributes are of no more use, once for each copy. */
    GetSmeltGEqp(secondKind = false): VQItemInfo[] {
        const equips = EquipMgr.Ins;
        return perCopy(
            this.itemsIn(secondKind ? PKG.secondGodEquipment : PKG.godEquipment).filter(
                item =>
                    !equips.IsGEqpOn(item.ID, secondKind) &&
                    equips.IsGeqpAttrMax(s_equip.Ins.QueryPos(item.TypeID), equips.GetGattrRedEff(item.godAttrs), secondKind),
            ),
        );
    }

    /** The activation items of looks that the player has already, and that can be split. */
    GetSmeltSkin(): number[] {
        return SPLIT_LOOKS.flatMap(kind =>
            VQCardInfoMgr.Ins.GetDicByCType(kind)
                .filter(card => kind !== CARD_KIND.face || card.GetAttr(CARD_ATTR.rank, 0) >= FULL_FACE_RANK)
                .map(card => s_card.Ins.Query(card.TypeID)?.activate_item ?? 0)
                .filter(type => totalOf(this.GetItemTypeArr(type)) && s_item_spllit.Ins.GetGiftId(type)),
        );
    }

    // Equipment of god mercenaries: unworn pieces, once for each copy

    /** @param stars only pieces with one of them */
    GetGMBagArr(stars: readonly number[] | null = null, freeOnly = true, withArtifacts = true): VQItemInfo[] {
        return [...this.unwornIn(PKG.gmEquipment, stars, freeOnly), ...(withArtifacts ? this.GetGMGodEquipArr(stars, freeOnly) : [])];
    }

    GetGMGodEquipArr(stars: readonly number[] | null = null, freeOnly = true): VQItemInfo[] {
        return this.unwornIn(PKG.gmArtifacts, stars, freeOnly);
    }

    GetGMEqpByPos(position: number): VQItemInfo[] {
        return this.GetGMBagArr(null, false).filter(item => s_equip.Ins.QueryPos(item.TypeID) === position);
    }

    /** How many of a type can raise an artifact: those that nobody wears and that were never raised. */
    QueryGMSAmount(type: number): number {
        return totalOf(this.GetItemTypeArr(type).filter(item => !GodMerMgr.Ins.IsEquiped(item.ID) && !GodMerMgr.Ins.GetSoulLev(item.ID)));
    }

    // Amulets

    /** @param sorted the best quality first */
    GetAmuletArrFiter(filter: (amulet: VQItemInfo) => boolean, sorted = false): VQItemInfo[] {
        const amulets = this.itemsIn(PKG.general).filter(item => IsAmuletItem(item.TypeID) && item.IsEffect() && filter(item));
        return sorted ? amulets.sort((a, b) => qualityOf(b) - qualityOf(a)) : amulets;
    }

    /**
     * Once for each copy. Unless one of the last four says otherwise: those that are not set and have exactly that star.
     * @param quality 0 for any @param plain without skills worth keeping @param atLeastStar not set, and with that star or more
     * @param forRefresh not set, and of a kind that can be recast @param notFull all that can still gain a star
     */
    GetAmuletArr(
        quality = 0,
        plain = true,
        star = 0,
        atLeastStar = false,
        forRefresh = false,
        notFull = false,
        anyStar = false,
    ): VQItemInfo[] {
        const isPrecious = (it: VQItemInfo) =>
            skillOf(it, 1) ||
            (qualityOf(it) === PRECIOUS_AMULET.quality && s_skill.Ins.Query(skillOf(it, 0))?.lev === PRECIOUS_AMULET.skillLevel);
        const hasStar = (it: VQItemInfo) => {
            if (atLeastStar) return !isSet(it) && GodMerMgr.Ins.GetAmuletStar(it) >= star;
            if (forRefresh || anyStar) return true;
            return notFull ? !GodMerMgr.Ins.IsHufuStarMax(it) : !isSet(it) && GodMerMgr.Ins.GetAmuletStar(it) === star;
        };
        return perCopy(
            this.GetAmuletArrFiter(
                it =>
                    (!quality || qualityOf(it) === quality) &&
                    !(forRefresh && (isSet(it) || it.TypeID === ITEM.amulet)) &&
                    !(plain && isPrecious(it)) &&
                    hasStar(it),
            ),
        );
    }

    /** Once for each copy. @param quality 0 for any @param mode which of the rules below holds; any other takes all */
    GetAmuletArrByType(quality = 0, star = 0, mode = 0): VQItemInfo[] {
        return perCopy(
            this.GetAmuletArrFiter(it => {
                const isGood = qualityOf(it) >= quality,
                    isSame = !quality || qualityOf(it) === quality,
                    isSpare = isSame && !isSet(it),
                    stars = GodMerMgr.Ins.GetAmuletStar(it),
                    hasSkill = [0, 1, 2].some(slot => skillOf(it, slot)),
                    rules: Record<number, boolean | undefined> = {
                        1: isSame,
                        2: isSpare && qualityOf(it) < AMULET_QUALITY,
                        3: isGood && !GodMerMgr.Ins.IsHufuStarMax(it),
                        4: isSpare && stars === star,
                        5: isSpare && stars >= star,
                        6: isGood && hasSkill,
                        7: isSpare && stars === star && hasSkill,
                        8: isSpare && hasSkill,
                    };
                return rules[mode] ?? true;
            }),
        );
    }

    heldEquipRows(): s_equip_item[] {
        return this.heldTypes().flatMap(type => roleEquipRow(type) ?? []);
    }

    private unwornIn(pkg: number, stars: readonly number[] | null, freeOnly: boolean): VQItemInfo[] {
        return perCopy(
            this.itemsIn(pkg).filter(
                item =>
                    (!stars || stars.includes(s_equip_extra.Ins.GetStar(item.TypeID))) &&
                    !GodMerMgr.Ins.IsEquiped(item.ID) &&
                    !(freeOnly && item.GetAttr(ITEM_ATTR.locked)),
            ),
        );
    }
}
