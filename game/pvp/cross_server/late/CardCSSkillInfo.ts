/*
 * Turns flat lists of values into a card and, if the reply has them, two amulets. Values are
 * mostly read by position: each `take` removes some from the front, so the order of the calls must
 * match the order in the list. The card is filled first, because the amulets' skills are written
 * to it as well.
 */
import {
    AMULETSKILLNUM,
    CARD_ATTR,
    CardInfo,
    D_CARD_SKILL_SKILL_MAX,
    EXT_SKILL_NUM_MAX,
    GOD_MER_AMULET_MASTER_MAX,
    ITEM_ATTR,
    s_card,
    TALENT_SKILL_NUM_MAX,
    VQItemInfo,
} from '#game';

type Values = readonly number[];

/** A card as the data service tells it: lists of values. */
export interface CardSkillReply {
    defaultSkill?: Values;
    extSkill?: Values;
    sjAmuletSkill?: Values;
}

/** Another player's card with its skills. */
export class CardCSSkillInfo {
    readonly card: CardInfo;
    /**
     * Both stay null without `sjAmuletSkill`.
     */
    amulet1: VQItemInfo | null = null;
    amulet2: VQItemInfo | null = null;

    constructor({ defaultSkill = [], extSkill, sjAmuletSkill }: CardSkillReply, name: string) {
        const [id, type, ...skills] = defaultSkill,
            card = new CardInfo(id, type, s_card.Ins.getHeroType(type)),
            take = (count: number) => skills.splice(0, count);
        this.card = card;
        card.SetAttr(CARD_ATTR.name, name);
        card.setAttrs(CARD_ATTR.mainSkill, take(D_CARD_SKILL_SKILL_MAX + 1));
        card.setAttrs(CARD_ATTR.firstTalent, take(TALENT_SKILL_NUM_MAX));
        card.SetAttr(CARD_ATTR.talentSlots, take(1)[0] ?? 0);
        card.SetAttr(CARD_ATTR.soulEquipLevel, take(1)[0] ?? 0);
        // Slot 0 reads index 5, slot 1 index 6; a missing skill becomes 0.
        if (extSkill) for (let i = 0; i < EXT_SKILL_NUM_MAX; i++) card.setExtSkillAttr(extSkill[4], i, extSkill[5 + i] ?? 0);
        // Copied, since `readAmulets` uses up its list.
        if (sjAmuletSkill) this.readAmulets([...sjAmuletSkill]);
    }

    private readAmulets(values: number[]): void {
        const take = (count: number) => values.splice(0, count),
            amulets = take(2).map(type => Object.assign(new VQItemInfo(), { TypeID: type }));
        [this.amulet1, this.amulet2] = amulets;
        for (const amulet of amulets) amulet.SetAttr(ITEM_ATTR.amuletMark, take(1)[0]);
        // On the card both amulets share one row: slot 0 of the second lands at `firstAmuletSkill
        // + AMULETSKILLNUM`.
        amulets.forEach((amulet, i) =>
            take(AMULETSKILLNUM).forEach((skill, slot) => {
                this.card.SetAttr(CARD_ATTR.firstAmuletSkill + i * AMULETSKILLNUM + slot, skill);
                amulet.SetAttr(ITEM_ATTR.firstSkill + slot, skill);
            }),
        );
        // These follow the skills of both amulets and aren't copied to the card.
        for (const amulet of amulets)
            take(GOD_MER_AMULET_MASTER_MAX).forEach((skill, slot) => amulet.SetAttr(ITEM_ATTR.firstAttributeSkill + slot, skill));
    }
}
