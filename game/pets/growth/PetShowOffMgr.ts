import { Ins, Observer, row, u32, type InBuffer } from '#core';
import {
    _MAX_NAMESIZE,
    AMULETSKILLNUM,
    CARD_ATTR,
    CARD_KIND,
    CardInfo,
    D_CARD_SKILL_SKILL_MAX,
    EVT_RELOGIN,
    EXT_SKILL_NUM_MAX,
    GOD_MER_AMULET_MASTER_MAX,
    ITEM,
    ITEM_ATTR,
    s_card,
    TALENT_SKILL_NUM_MAX,
    UserDataMgr,
    VQCardInfoMgr,
    VQItemInfo,
} from '#game';

/** A card that somebody has shown off. */
export class ShowOffInfo {
    readonly cardInfo: CardInfo;
    readonly amulet1 = new VQItemInfo();
    readonly amulet2 = new VQItemInfo();

    constructor(uid: number) {
        this.cardInfo = new CardInfo(uid, 0, CARD_KIND.mercenary);
    }

    Parse(r: InBuffer): void {
        const card = this.cardInfo,
            amulets = [this.amulet1, this.amulet2],
            read = (count: number) => row(count, u32).read(r);
        const readInto = (amulet: VQItemInfo, first: number, count: number) => {
            const values = read(count);
            values.forEach((value, i) => amulet.SetAttr(first + i, value));
            return values;
        };
        r.popUint8();
        card.SetAttr(CARD_ATTR.name, r.popString(_MAX_NAMESIZE));
        card.TypeID = r.popUint32();
        card.mainType = s_card.Ins.getHeroType(card.TypeID);
        card.SetAttr(card.mainType === CARD_KIND.godMercenary ? CARD_ATTR.starLevel : CARD_ATTR.soulLevel, r.popUint8());
        card.SetAttr(CARD_ATTR.score, r.popInt32());
        card.SetAttr(CARD_ATTR.talentSlots, r.popUint8());
        card.SetAttr(CARD_ATTR.soulEquipLevel, r.popUint8());
        card.SetAttr(CARD_ATTR.mainSkill, r.popUint32());
        for (const amulet of amulets) amulet.TypeID = readInto(amulet, ITEM_ATTR.amuletMark, 1)[0] ? ITEM.starAmulet : ITEM.amulet;
        card.setAttrs(CARD_ATTR.firstSkill, read(D_CARD_SKILL_SKILL_MAX));
        card.setAttrs(CARD_ATTR.firstTalent, read(TALENT_SKILL_NUM_MAX));
        card.setAttrs(
            CARD_ATTR.firstAmuletSkill,
            amulets.flatMap(amulet => readInto(amulet, ITEM_ATTR.firstSkill, AMULETSKILLNUM)),
        );
        card.setAttrs(CARD_ATTR.firstAmuletMasterSkill, read(GOD_MER_AMULET_MASTER_MAX));
        for (const amulet of amulets) readInto(amulet, ITEM_ATTR.firstAttributeSkill, GOD_MER_AMULET_MASTER_MAX);
        card.setAttrs(CARD_ATTR.firstExtSkill, read(EXT_SKILL_NUM_MAX));
    }
}

/** The cards that were shown off, when the player last showed one, and which pet follows him. */
export class PetShowOffMgr {
    static get Ins(): PetShowOffMgr {
        return Ins(PetShowOffMgr);
    }

    /** Keys of the user data. */
    readonly dType = 9;
    readonly diyType = 2004;
    private readonly mShowOffDicInfo = new Map<number, ShowOffInfo>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.mShowOffDicInfo.clear());
    }

    ParseShowInfo(r: InBuffer): void {
        const uid = r.popInt64(),
            info = this.GetShowOffInfo(uid) ?? new ShowOffInfo(uid);
        info.Parse(r);
        this.mShowOffDicInfo.set(uid, info);
    }

    GetShowOffInfo(uid: number): ShowOffInfo | undefined {
        return this.mShowOffDicInfo.get(uid);
    }

    /** In seconds of the server's clock. */
    GetLastShowOffTS(): number {
        return UserDataMgr.Ins.GetData(this.dType);
    }

    SetLastShowOffTS(time: number): void {
        UserDataMgr.Ins.SetData(this.dType, time);
    }

    /** The type of the pet that follows the hero, whoever fights; 0 for none. */
    GetShowOffType(): number {
        return UserDataMgr.Ins.GetData(this.diyType);
    }

    SetShowOffType(uid: number): void {
        UserDataMgr.Ins.SetData(this.diyType, VQCardInfoMgr.Ins.GetCardTypeIdByUId(uid));
    }

    HasShowOffId(): boolean {
        return this.GetShowOffType() !== 0;
    }
}
