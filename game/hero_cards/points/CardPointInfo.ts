import { row, u32, type InBuffer } from '#core';
import {
    _MAX_NAMESIZE,
    AMULETSKILLNUM,
    bestOfEachSkill,
    CARD_ATTR,
    CardInfo,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GOD_MER_AMULET_MASTER_MAX,
    GOD_MER_AMULET_NUM_MAX,
    ITEM,
    ITEM_ATTR,
    s_card,
    TALENT_SKILL_NUM_MAX,
    VQItemInfo,
} from '#game';

/** Another player's card, as a rank list shows it. */
export class CardPointInfo {
    idOwner = 0;
    readonly cardInfo = new CardInfo();
    readonly amulet1 = new VQItemInfo();
    readonly amulet2 = new VQItemInfo();

    /** Reads a record from the card's type on. */
    parse(r: InBuffer): void {
        const card = this.cardInfo,
            amulets = [this.amulet1, this.amulet2],
            read = (count: number) => row(count, u32).read(r);
        const readInto = (amulet: VQItemInfo, first: number, count: number) => {
            const values = read(count);
            values.forEach((value, i) => amulet.SetAttr(first + i, value));
            return values;
        };
        card.TypeID = r.popUint32();
        card.mainType = s_card.Ins.getHeroType(card.TypeID);
        card.SetAttr(CARD_ATTR.name, r.popString(_MAX_NAMESIZE));
        card.setAttrs(CARD_ATTR.mainSkill, read(D_CARD_SKILL_SKILL_MAX + 1));
        card.setAttrs(CARD_ATTR.firstTalent, read(TALENT_SKILL_NUM_MAX));
        const skills = bestOfEachSkill(amulets.flatMap(amulet => readInto(amulet, ITEM_ATTR.firstSkill, AMULETSKILLNUM)));
        for (let i = 0; i < GOD_MER_AMULET_NUM_MAX; i++) card.SetAttr(CARD_ATTR.firstAmuletSkill + i, skills[i] ?? 0);
        card.setAttrs(CARD_ATTR.firstAmuletMasterSkill, read(GOD_MER_AMULET_MASTER_MAX));
        for (const amulet of amulets) readInto(amulet, ITEM_ATTR.firstAttributeSkill, GOD_MER_AMULET_MASTER_MAX);
        for (const amulet of amulets) amulet.TypeID = readInto(amulet, ITEM_ATTR.amuletMark, 1)[0] ? ITEM.starAmulet : ITEM.amulet;
        card.SetAttr(CARD_ATTR.score, r.popUint32());
        card.SetAttr(CARD_ATTR.soulEquipLevel, r.popUint8());
        card.setAttrs(CARD_ATTR.firstExtSkill, read(EXT_SKILL_NUM_MAX));
    }
}
