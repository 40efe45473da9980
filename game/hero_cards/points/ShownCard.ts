import { row, u32, type InBuffer } from '#core';
import { CardInfo, GOD_MER_AMULET_MASTER_MAX, ITEM, ITEM_ATTR, VQItemInfo } from '#game';

/** Another player's card with its two amulets, as the server describes it: first a value of both amulets, then the next one. */
export class ShownCard {
    readonly amulet1 = new VQItemInfo();
    readonly amulet2 = new VQItemInfo();

    constructor(readonly cardInfo = new CardInfo()) {}

    protected read(r: InBuffer, count: number): number[] {
        return row(count, u32).read(r);
    }

    /** Reads so many attributes of each amulet, and returns all. */
    protected readAmulets(r: InBuffer, firstAttr: number, count: number): number[] {
        return [this.amulet1, this.amulet2].flatMap(amulet => {
            const values = this.read(r, count);
            values.forEach((value, i) => amulet.SetAttr(firstAttr + i, value));
            return values;
        });
    }

    protected readAttributeSkills(r: InBuffer): void {
        this.readAmulets(r, ITEM_ATTR.firstAttributeSkill, GOD_MER_AMULET_MASTER_MAX);
    }

    /** A mark tells a starshine amulet from an ordinary one. */
    protected readAmuletTypes(r: InBuffer): void {
        const marks = this.readAmulets(r, ITEM_ATTR.amuletMark, 1);
        [this.amulet1, this.amulet2].forEach((amulet, i) => (amulet.TypeID = marks[i] ? ITEM.starAmulet : ITEM.amulet));
    }
}
