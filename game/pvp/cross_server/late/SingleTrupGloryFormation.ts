import {
    ATTR,
    CARD_KIND,
    FORM_TYPE,
    GetDefLookFaceByType,
    GetJobByLookID,
    GLORY_FORMATION_MAX_CARD_NUM,
    GM_TEAM_POS_SORT,
    GMPkFormationMgr,
    GodMerMgr,
    HERO_POS,
    idsBetween,
    ownAttr,
    PET_POS,
    SKILL_MAIN_TYPES,
    SKIN_SKILL_CFG,
    SKIN_SKILL_NUM,
    SkinSkillMgr,
    TRUP_TYPE2FORM_TYPES,
    VQCardInfoMgr,
} from '#game';
import { CheckUserInfoBase } from '#late';

type Values = readonly number[];

const run = (values: Values, first: number, count: number) => Array.from({ length: count }, (_, i) => values[first + i] || 0);

/** One formation of any player: card types by position, and its skin skills. */
export class SingleTrupGloryFormation extends CheckUserInfoBase {
    uid = 0;
    ftype = 0;
    /** Hidden from opponents. */
    isHide = false;
    power = 0;
    /** Its place in the order of the fights, from 1; 0 outside troops. */
    order = 0;
    protected cards: Values = [];
    protected skinSkills: Values = [];

    override get UID(): number {
        return this.uid;
    }

    /** From index 0. */
    get cardUarr(): Values {
        return this.cards;
    }

    /** Of made-up players: card types from position 1 on. */
    static ofCards(uid: number, cards: Values, power = 0, isHide = false): SingleTrupGloryFormation {
        return Object.assign(new SingleTrupGloryFormation(), { uid, cards, power, isHide });
    }

    /** A formation of a troop: player, hidden, power, order, cards, skin skills. */
    parseFromWeb(values: Values, troop: number): void {
        const [uid, isHide, power, order] = values;
        this.uid = uid;
        this.isHide = !!isHide;
        this.power = power;
        this.order = order;
        this.ftype = TRUP_TYPE2FORM_TYPES[troop]?.[order - 1] ?? 0;
        this.readCards(values, 4);
    }

    /** Any other formation: player, cards, skin skills. */
    parseFromWeb4UserDetail(values: Values, formType: number): void {
        this.uid = values[0];
        this.isHide = false;
        this.power = 0;
        this.order = 0;
        this.ftype = formType;
        this.readCards(values, 1);
    }

    private readCards(values: Values, first: number): void {
        this.cards = run(values, first, GLORY_FORMATION_MAX_CARD_NUM);
        this.skinSkills = run(values, first + GLORY_FORMATION_MAX_CARD_NUM, SKIN_SKILL_NUM);
    }

    getSkillByIdx(slot: number): number {
        return this.skinSkills[slot] ?? 0;
    }

    getSkillByCtrlIdx(control: number): number {
        return this.getSkillByIdx(SKILL_MAIN_TYPES.indexOf(SKIN_SKILL_CFG.main_types[control]));
    }

    /** The hero's card follows from the player's look. */
    GetCardByPos(pos: number): number {
        const hero = pos === HERO_POS && super.getLookFace();
        return (hero && GetJobByLookID(hero).typeId) || (this.cardUarr[pos - 1] ?? 0);
    }

    override getLookFace(): number {
        return super.getLookFace() || GetDefLookFaceByType(this.cardUarr[HERO_POS - 1] ?? 0);
    }
}

/** One of the player's own formations as it stands now. */
export class SelfSingleTrupGloryFormation extends SingleTrupGloryFormation {
    constructor(formType: number) {
        super();
        this.ftype = formType;
        this.uid = ownAttr(ATTR.id);
    }

    override get cardUarr(): Values {
        const cards = VQCardInfoMgr.Ins,
            positions = idsBetween(1, GLORY_FORMATION_MAX_CARD_NUM),
            stored = GMPkFormationMgr.Ins.getGloryData(this.ftype);
        if (stored) return positions.map(pos => stored.GetCardTypeByPos(pos));
        const isCoop = this.ftype === FORM_TYPE.coop;
        if (!isCoop && this.ftype !== FORM_TYPE.main) return [];
        return positions.map(pos => {
            if (pos === HERO_POS) return cards.GetHeroInfo()?.TypeID ?? 0;
            const card =
                isCoop && pos !== PET_POS ? cards.GetCardBySJPos(GM_TEAM_POS_SORT.indexOf(pos) + 1) : cards.GetCardByBattlePos(pos);
            return card && (pos === PET_POS || card.mainType === CARD_KIND.godMercenary) ? card.TypeID : 0;
        });
    }

    override getSkillByIdx(slot: number): number {
        return SkinSkillMgr.Ins.getSkillIDByIdx(this.ftype, slot);
    }

    override checkUserInfo() {
        return {
            nBattlePower: ownAttr(ATTR.battlePower),
            szName: '',
            jobQuality: GodMerMgr.Ins.GetJobSkillQua(),
            u32LookFace: ownAttr(ATTR.look),
        };
    }
}
