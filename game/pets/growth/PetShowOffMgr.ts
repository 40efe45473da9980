import { Ins, Observer, type InBuffer } from '#core';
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
    ITEM_ATTR,
    s_card,
    ShownCard,
    TALENT_SKILL_NUM_MAX,
    USER_DATA,
    UserDataMgr,
    VQCardInfoMgr,
} from '#game';

/** A card that somebody has shown off. */
export class ShowOffInfo extends ShownCard {
    constructor(uid: number) {
        super(new CardInfo(uid, 0, CARD_KIND.mercenary));
    }

    Parse(r: InBuffer): void {
        const card = this.cardInfo;
        r.popUint8();
        card.SetAttr(CARD_ATTR.name, r.popString(_MAX_NAMESIZE));
        card.TypeID = r.popUint32();
        card.mainType = s_card.Ins.getHeroType(card.TypeID);
        card.SetAttr(card.mainType === CARD_KIND.godMercenary ? CARD_ATTR.starLevel : CARD_ATTR.soulLevel, r.popUint8());
        card.SetAttr(CARD_ATTR.score, r.popInt32());
        card.SetAttr(CARD_ATTR.talentSlots, r.popUint8());
        card.SetAttr(CARD_ATTR.soulEquipLevel, r.popUint8());
        card.SetAttr(CARD_ATTR.mainSkill, r.popUint32());
        this.readAmuletTypes(r);
        card.setAttrs(CARD_ATTR.firstSkill, this.read(r, D_CARD_SKILL_SKILL_MAX));
        card.setAttrs(CARD_ATTR.firstTalent, this.read(r, TALENT_SKILL_NUM_MAX));
        card.setAttrs(CARD_ATTR.firstAmuletSkill, this.readAmulets(r, ITEM_ATTR.firstSkill, AMULETSKILLNUM));
        card.setAttrs(CARD_ATTR.firstAmuletMasterSkill, this.read(r, GOD_MER_AMULET_MASTER_MAX));
        this.readAttributeSkills(r);
        card.setAttrs(CARD_ATTR.firstExtSkill, this.read(r, EXT_SKILL_NUM_MAX));
    }
}

/** The cards that were shown off, when the player last showed one, and which pet follows him. */
export class PetShowOffMgr {
    static get Ins(): PetShowOffMgr {
        return Ins(PetShowOffMgr);
    }

    /** Keys of the user data: when a card was last shown off, and the pet that follows. */
    readonly dType = USER_DATA.lastShowOff;
    readonly diyType = USER_DATA.followingPet;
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

    /** @param uid the card's; what is kept is its type */
    SetShowOffType(uid: number): void {
        UserDataMgr.Ins.SetData(this.diyType, VQCardInfoMgr.Ins.GetCardTypeIdByUId(uid));
    }

    HasShowOffId(): boolean {
        return this.GetShowOffType() !== 0;
    }
}
