import type { InBuffer } from '#core';
import {
    _MAX_NAMESIZE,
    AMULETSKILLNUM,
    bestOfEachSkill,
    CARD_ATTR,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GOD_MER_AMULET_MASTER_MAX,
    GOD_MER_AMULET_NUM_MAX,
    ITEM_ATTR,
    s_card,
    ShownCard,
    TALENT_SKILL_NUM_MAX,
} from '#game';

/** Another player's card, as a rank list shows it. */
export class CardPointInfo extends ShownCard {
    idOwner = 0;

    /** Reads a record from the card's type on. */
    parse(r: InBuffer): void {
        const card = this.cardInfo;
        card.TypeID = r.popUint32();
        card.mainType = s_card.Ins.getHeroType(card.TypeID);
        card.SetAttr(CARD_ATTR.name, r.popString(_MAX_NAMESIZE));
        card.setAttrs(CARD_ATTR.mainSkill, this.read(r, D_CARD_SKILL_SKILL_MAX + 1));
        card.setAttrs(CARD_ATTR.firstTalent, this.read(r, TALENT_SKILL_NUM_MAX));
        const skills = bestOfEachSkill(this.readAmulets(r, ITEM_ATTR.firstSkill, AMULETSKILLNUM));
        for (let i = 0; i < GOD_MER_AMULET_NUM_MAX; i++) card.SetAttr(CARD_ATTR.firstAmuletSkill + i, skills[i] ?? 0);
        card.setAttrs(CARD_ATTR.firstAmuletMasterSkill, this.read(r, GOD_MER_AMULET_MASTER_MAX));
        this.readAttributeSkills(r);
        this.readAmuletTypes(r);
        card.SetAttr(CARD_ATTR.score, r.popUint32());
        card.SetAttr(CARD_ATTR.soulEquipLevel, r.popUint8());
        card.setAttrs(CARD_ATTR.firstExtSkill, this.read(r, EXT_SKILL_NUM_MAX));
    }
}
