import { Ins, Observer, type ObserverEvent } from '#core';
import {
    CARD_ATTR,
    EVT_CARD_ATTR,
    EVT_LOGIN,
    EVT_RELOGIN,
    EVT_SKIN_SKILLS,
    EVT_SKIN_SKILLS_SAVED,
    EVT_TROOP_SKIN_SKILLS_SAVED,
    FORM_TYPE,
    MsgVX3,
    s_card_skin_skill,
    s_chip_battle,
    SKILL_MAIN_TYPES,
    tipResult,
    TRUP_TYPE2FORM_TYPES,
    VQCardInfoMgr,
    VQTrupFormationMgr,
    type CardInfo,
    type FormationSkinSkillInfo,
} from '#game';
import { TEXT } from '#texts';

/** The skills that each formation takes from the player's looks. A save changes nothing here; the server's lists do. */
export class SkinSkillMgr {
    static get Ins(): SkinSkillMgr {
        return Ins(SkinSkillMgr);
    }

    private readonly type2SkillInfo = new Map<number, FormationSkinSkillInfo>();
    /** Set to false, the answer to the next save of one formation shows no toast. */
    ShowSaveTip = true;

    init(): void {
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
        Observer.addEventListener(EVT_LOGIN, this.onLogin, this);
        Observer.addEventListener(EVT_CARD_ATTR, this.onCardAttr, this);
    }

    private clear(): void {
        this.type2SkillInfo.clear();
        this.ShowSaveTip = true;
    }

    private onLogin(): void {
        this.reqSkinSkillInfo(FORM_TYPE.main);
        this.reqSkinSkillInfo(FORM_TYPE.coop);
    }

    /** A look that has reached the rank of its next skill brings it to its formations. */
    private onCardAttr({ data: { cardId, attrType } }: ObserverEvent<typeof EVT_CARD_ATTR>): void {
        if (attrType !== CARD_ATTR.rank) return;
        const look = VQCardInfoMgr.Ins.GetCardInfoById(cardId)!,
            slot = this.getMainTypeIdx(look.mainType);
        for (const [type, record] of this.type2SkillInfo)
            if (record.getCardTypeByIdx(slot) === look.TypeID && !record.isOccupied(s_card_skin_skill.Ins.getSkill(look.TypeID, look.rank)))
                this.reqSkinSkillInfo(type);
    }

    // Formations

    /** The formation types whose records have come. */
    get knownFormations(): number[] {
        return [...this.type2SkillInfo.keys()];
    }

    getSkinSkillInfo(formType: number): FormationSkinSkillInfo | undefined {
        return this.type2SkillInfo.get(formType);
    }

    /** False while the record of one of the three formations is missing. */
    getTrupSkinSkillInfo(troop: number): FormationSkinSkillInfo[] | false | undefined {
        const all = TRUP_TYPE2FORM_TYPES[troop]?.map(type => this.getSkinSkillInfo(type));
        return all && all.every(it => !!it) && all;
    }

    getSkillIDByIdx(formType: number, slot: number): number {
        return this.getSkinSkillInfo(formType)?.getSkillByIdx(slot) ?? 0;
    }

    /** The skill that a new one would replace. */
    getCurrSkillIDByNew(formType: number, skill: number): number {
        return this.getSkillIDByIdx(formType, this.getMainTypeIdxBySkillID(skill));
    }

    getCurrSkillIDBySkills(skills: readonly number[], skill: number): number {
        return skills[this.getMainTypeIdxBySkillID(skill)] ?? 0;
    }

    getCurrSkillIDByMainTypeAndSkills(skills: readonly number[], mainType: number): number {
        return skills[this.getMainTypeIdx(mainType)] ?? 0;
    }

    /** The skills that a formation may choose from. A look serves one formation of a troop at most. */
    getSkills(mainType: number, formType: number): number[] {
        const taken = VQTrupFormationMgr.Ins.getSharingTypes(formType)
            .filter(type => type !== formType)
            .map(type => this.getSkinSkillInfo(type)?.getCardTypeByIdx(this.getMainTypeIdx(mainType)));
        return VQCardInfoMgr.Ins.GetDicByCType(mainType)
            .filter(card => !taken.includes(card.TypeID))
            .flatMap(card => s_card_skin_skill.Ins.getSkill(card.TypeID, card.rank) || []);
    }

    // Slots, skills and their looks

    getMainTypeIdx(mainType: number): number {
        return SKILL_MAIN_TYPES.indexOf(mainType);
    }

    getMainTypeByIdx(slot: number): number {
        return SKILL_MAIN_TYPES[slot];
    }

    getMainTypeBySkillID(skill: number): number {
        return s_card_skin_skill.Ins.getBySkill(skill)?.mainType ?? 0;
    }

    getMainTypeIdxBySkillID(skill: number): number {
        return this.getMainTypeIdx(this.getMainTypeBySkillID(skill));
    }

    getCardTypeBySkillID(skill: number): number {
        return s_card_skin_skill.Ins.getBySkill(skill)?.card_id ?? 0;
    }

    getCardInfoBySkillID(skill: number): CardInfo | null {
        return VQCardInfoMgr.Ins.GetCardInfoByTypeId(this.getCardTypeBySkillID(skill));
    }

    getCardIDBySkillID(skill: number): number {
        return this.getCardInfoBySkillID(skill)?.ID ?? 0;
    }

    isAvailableChip(chipId: number): boolean {
        const chip = s_chip_battle.Ins.Query(chipId),
            card = chip && VQCardInfoMgr.Ins.GetCardInfoByTypeId(chip.card_type);
        return !!card && card.rank >= chip.need_lev;
    }

    // Requests and replies

    reqSkinSkillInfo(formType: number): void {
        const troop = VQTrupFormationMgr.Ins.getTrupType(formType);
        if (troop) this.reqTrupSkinSkillInfo(troop);
        else MsgVX3.AskQueryFormationSkinSkill(false, formType).sendReliably();
    }

    reqTrupSkinSkillInfo(troop: number): void {
        MsgVX3.AskQueryFormationSkinSkill(true, troop).sendReliably();
    }

    /** The formations of a troop are saved together. The answer doesn't bring the records, so they are asked for behind it. @param cardIds uids of the looks by slot */
    reqSaveSkill(formType: number, cardIds: number[]): void {
        const troop = VQTrupFormationMgr.Ins.getTrupType(formType);
        const cardAt = (type: number, slot: number) =>
            type === formType ? cardIds[slot] : this.getCardIDBySkillID(this.getSkillIDByIdx(type, slot));
        if (troop)
            this.reqSaveAllTrupSkill(
                troop,
                SKILL_MAIN_TYPES.map((_, slot) => TRUP_TYPE2FORM_TYPES[troop]!.map(type => cardAt(type, slot))),
            );
        else {
            MsgVX3.AskSetFormationSkinSkill(formType, cardIds).send();
            this.reqSkinSkillInfo(formType);
        }
    }

    reqSaveAllTrupSkill(troop: number, table: number[][]): void {
        MsgVX3.AskSetMultiFormationSkinSkill(troop, table).send();
        this.reqTrupSkinSkillInfo(troop);
    }

    parseFormationSkinSkillList(records: readonly FormationSkinSkillInfo[]): void {
        for (const record of records) this.type2SkillInfo.set(record.nType, record);
        Observer.dispatchEvent(EVT_SKIN_SKILLS);
    }

    parseSetFormationSkinSkillRet(result: number): void {
        if (this.ShowSaveTip) tipResult(!!result, TEXT.lookSkillsSaved, TEXT.lookSkillsSaveFailed);
        this.ShowSaveTip = true;
        Observer.dispatchEvent(EVT_SKIN_SKILLS_SAVED, result);
    }

    parseSetMultiFormationSkinSkillRet(result: number): void {
        tipResult(!!result, TEXT.teamLookSkillsSaved, TEXT.teamLookSkillsSaveFailed);
        Observer.dispatchEvent(EVT_TROOP_SKIN_SKILLS_SAVED, result);
    }
}
