import { i64, MsgRecord, row, u8 } from '#core';
import {
    ACT_TYPE,
    BtlPosMgr,
    CARD_ATTR,
    CARD_IN_BATTLE,
    CARD_KIND,
    FORM_TYPE,
    FORMATION_COOP_SJ_NUM,
    FORMATION_WAIT_CARD_NUM,
    GM_POS_SORT,
    GMPkFormationMgr,
    ML_FORMATION_MAX_NUM,
    PET_POS,
    POS_STATE,
    s_card,
    s_pet_pos_buff_new,
    SendaiMgr,
    SENDAI_OPEN_THREE_POS_FLOOR,
    SENDAI_OPEN_TWO_POS_FLOOR,
    SkinSkillMgr,
    TROOP,
    VQCardInfoMgr,
    VQTrupFormationMgr,
    type CardInfo,
} from '#game';

export const GLORY_FORMATION_MAX_CARD_NUM = 10;

const cardOf = (uid: number | undefined) => VQCardInfoMgr.Ins.GetCardInfoById(uid ?? 0);
const typeOf = (uid: number) => cardOf(uid)?.TypeID ?? 0;

/** The buffs that the pets of a formation give. */
export interface IPetPosBuff {
    /** Rows of `s_pet_pos_buff_new`, 0 for none. */
    readonly pet_buff_common_id: number;
    readonly pet_buff_dark_id: number;
    readonly pet_buff_light_num: number;
    readonly pet_buff_active_skills: number[];
}

/** Another player's formation: card types by position, from index 0. */
export class OtherGloryFormation extends MsgRecord({ ftype: u8, cardTypeArr: row(ML_FORMATION_MAX_NUM, i64) }) {}

/** One of the player's formations beside the main one: uids by position, from index 0; 0 is an empty position. */
export class GloryFormation
    extends MsgRecord({ ftype: u8, cardUarr: row(ML_FORMATION_MAX_NUM, i64), waitPets: row(FORMATION_WAIT_CARD_NUM, i64) })
    implements IPetPosBuff
{
    /** 0 for a card that isn't placed. */
    GetCardPos(uid: number): number {
        return uid ? this.cardUarr.indexOf(uid) + 1 : 0;
    }

    GetCardByPos(pos: number): number {
        return this.cardUarr[pos - 1] ?? 0;
    }

    GetCardTypeByPos(pos: number): number {
        return typeOf(this.GetCardByPos(pos));
    }

    GetCardByBattlePos(pos: number): CardInfo | null {
        return cardOf(this.GetCardByPos(pos));
    }

    GetCardByWaitPos(pos: number): CardInfo | null {
        return cardOf(this.waitPets[pos - 1]);
    }

    getBtlState(card: CardInfo | null | undefined): number {
        return card?.ID && (this.cardUarr.includes(card.ID) || this.waitPets.includes(card.ID)) ? CARD_IN_BATTLE : 0;
    }

    get cardTypeArr(): number[] {
        return this.cardUarr.map(typeOf);
    }

    // God mercenaries

    /** The uids of all cards but the hero. */
    get gmArr(): number[] {
        return this.cardUarr.filter(uid => uid && cardOf(uid)?.mainType !== CARD_KIND.hero);
    }

    private get gods(): CardInfo[] {
        return this.cardUarr.flatMap(uid => cardOf(uid) ?? []).filter(card => card.mainType === CARD_KIND.godMercenary);
    }

    get bp(): number {
        return this.gods.reduce((sum, card) => sum + card.GetAttr(CARD_ATTR.power), 0);
    }

    getInBattleGMNum(): number {
        return this.gods.length;
    }

    getMaxInbattleGMNum(formType = this.ftype): number {
        if (formType === FORM_TYPE.glory) return FORMATION_COOP_SJ_NUM;
        const opened = GM_POS_SORT.filter(pos => BtlPosMgr.Ins.getBtlPosState(pos) !== POS_STATE.locked).length,
            isPetCounted = VQTrupFormationMgr.Ins.isTrupType(formType) && !!this.GetCardByPos(PET_POS);
        // In the teams of a troop the fighting pet takes the place of a god.
        return opened - Number(isPetCounted);
    }

    // Pets

    GetBattlePet(): CardInfo | null {
        return this.GetCardByBattlePos(PET_POS);
    }

    /** The one that fights, then those that wait; 0 for an empty place. */
    getAllPets(): number[] {
        return [this.GetCardByPos(PET_POS), ...this.waitPets];
    }

    getAllPetInfos(): (CardInfo | null)[] {
        return this.getAllPets().map(cardOf);
    }

    getAllValidPetNum(): number {
        return this.getAllPets().filter(uid => uid).length;
    }

    getMaxPetNum(): number {
        return BtlPosMgr.Ins.getMaxPetNum(this.ftype);
    }

    canBtlMorePet(): boolean {
        const troops = VQTrupFormationMgr.Ins,
            sharing = troops.getSharingTypes(this.ftype);
        if (troops.getTrupType(this.ftype) === TROOP.godTrial) {
            // The trial's second and third team open with its floors.
            const floor = [0, SENDAI_OPEN_TWO_POS_FLOOR, SENDAI_OPEN_THREE_POS_FLOOR][sharing.indexOf(this.ftype)];
            if (SendaiMgr.Ins.getCurMapId(ACT_TYPE.godTrial) < floor) return false;
        }
        const placed = sharing.reduce((sum, type) => sum + (GMPkFormationMgr.Ins.getGloryData(type)?.getAllValidPetNum() ?? 0), 0),
            fit = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.mercenary).filter(pet => s_card.Ins.isFightingAge(pet.TypeID));
        return this.getAllValidPetNum() < this.getMaxPetNum() && placed < fit.length;
    }

    private get petBuffs() {
        return s_pet_pos_buff_new.Ins.buffsOf(this.getAllPets().map(typeOf));
    }

    get pet_buff_common_id(): number {
        return this.petBuffs.commonId;
    }

    get pet_buff_dark_id(): number {
        return this.petBuffs.darkId;
    }

    get pet_buff_light_num(): number {
        return this.petBuffs.lights;
    }

    get pet_buff_active_skills(): number[] {
        return this.petBuffs.skills;
    }

    // Skin skills

    getSkillByIdx(slot: number): number {
        return SkinSkillMgr.Ins.getSkillIDByIdx(this.ftype, slot);
    }

    getSkillByCtrlIdx(control: number): number {
        return SkinSkillMgr.Ins.getSkinSkillInfo(this.ftype)?.getSkillByCtrlIdx(control) ?? 0;
    }

    get skillArr(): readonly number[] {
        return SkinSkillMgr.Ins.getSkinSkillInfo(this.ftype)?.getAllSkills() ?? [];
    }
}
