/*
 * Reads the server's card packets into the card objects that windows share, and announces what
 * changes afterwards. Records that carry a card's type and kind go through register, while the
 * others look the card up by its uid. A single changed attribute goes through refreshCardInfo,
 * which stores it, lets onChanged bring derived state and windows up to date, and then tells the
 * listeners. Gains of the hero add up in attr_calc_log until setAttrCalcEnd shows and empties
 * them. The readers take their fields in wire order, so the order of the reads is the format
 * itself.
 */
import { i32, Ins, Observer, row, times, u32, UIMgr, type InBuffer } from '#core';
import {
    BattleFlyWndMgr,
    CARD_ATTR,
    CARD_BATTLE_ATTRS,
    CARD_KIND,
    CARD_RECORD_ATTRS,
    CardInfo,
    CardPointFlyWndMgr,
    CardTotals,
    D_CARD_SKILL_SKILL_MAX,
    DynFlag,
    EVT_CARD_ATTR,
    EVT_CARD_GAINED,
    EVT_CARD_SKILL_LOCKS,
    EVT_GM_CARD,
    EVT_GM_TALENT_BOX,
    EVT_HEAD_RING,
    EVT_PET_RENAMED,
    EVT_PET_SKILLS_WASHED,
    EXT_SKILL_NUM_MAX,
    GetEffectIdByAttr2,
    GOD_MER_AMULET_NUM_MAX,
    s_battle_power,
    s_effect,
    showCardGain,
    showNewRank,
    showPromotion,
    SpAttrFlyWndMgr,
    TALENT_SKILL_NUM_MAX,
    ui,
    UIFlyWndMgr,
    WND,
    WndRoleSkillTbl,
} from '#game';
import { TEXT } from '#texts';

const STORAGE = { out: 1, inPackage: 2 };
/** Effects whose changes have a display of their own. */
const SPECIAL_EFFECTS = [60, 61, 66, 67, 68, 69, 70, 71];
/** Texts of a battle attribute that rose and fell: this id + the attribute. */
const ROSE_TEXTS = TEXT.plusHealth - CARD_ATTR.hitPoints,
    FELL_TEXTS = TEXT.minusHealth - CARD_ATTR.hitPoints;

/**
 * Growth is cut to whole hundredths, not rounded: 12399 becomes 123 and then 1.23. Full records
 * and single changes both pass through here, so old and new values compare in the same unit.
 */
const fromWire = (attr: number, value: any) => (attr === CARD_ATTR.growth ? Math.floor(value / 100) / 100 : value);

/** The cards that the player owns, as the server's records tell them. A card stays one object, so windows may keep it. */
export class VQCardInfoMgr extends CardTotals {
    static get Ins(): VQCardInfoMgr {
        return Ins(VQCardInfoMgr);
    }

    /** Changes of attributes are being counted, and will be shown. */
    willShowAttrFly = false;
    /** A card's skill locks before their last change. */
    oldLockFlag = 0;
    /** Cards that were put into the package. */
    readonly mPetInPkgDic = new Map<number, CardInfo>();
    private rankTimesChgVal = 1;
    /** What the hero has gained in this batch, by effect. */
    private readonly attr_calc_log = new Map<number, number>();

    override ClearCache(): void {
        super.ClearCache();
        this.mPetInPkgDic.clear();
        this.attr_calc_log.clear();
        this.willShowAttrFly = false;
    }

    /** Steps that one request makes in a rank. */
    getRankTimesChgVal(): number {
        return this.rankTimesChgVal;
    }

    setRankTimesChgVal(steps: number): void {
        this.rankTimesChgVal = steps;
    }

    ParseCardInfo(r: InBuffer): void {
        // The old name must be taken before the loop below overwrites it. Arguments are evaluated
        // from left to right, which gives uid, type and kind in wire order.
        const card = this.register(r.popInt64(), r.popInt32(), r.popUint8()),
            oldName = card.GetAttr<string | null>(CARD_ATTR.name, null);
        for (const [field, attr] of CARD_RECORD_ATTRS) card.SetAttr(attr, fromWire(attr, field.read(r)));
        // Nothing else tells a pet's new name. A card that has just been gained had none.
        if (DynFlag.IsLoginEnd && oldName !== null && card.GetAttr<string | null>(CARD_ATTR.name, null) !== oldName)
            Observer.dispatchEvent(EVT_PET_RENAMED);
    }

    /** An empty slot leaves the skill that the card had there, but is missing from the map of slots. */
    ParseCardSkillInfo(r: InBuffer): void {
        const card = this.readCard(r),
            slots: Record<number, number> = {};
        card.SetAttr(CARD_ATTR.mainSkill, r.popInt32());
        for (let slot = 1; slot <= D_CARD_SKILL_SKILL_MAX; slot++) {
            // The number is read even for an empty slot, or the following fields would shift.
            // After 11, 12, 13 a record with 21, 0, 23 leaves slot 1 at 12 but yields the map { 2:
            // 23 }.
            const skill = r.popInt32();
            if (skill) card.SetAttr(CARD_ATTR.mainSkill + slot, (slots[slot] = skill));
        }
        card.SetAttr(CARD_ATTR.talentLocks, r.popInt32());
        card.SetAttr(CARD_ATTR.talentSlots, r.popUint8());
        card.SetAttr(CARD_ATTR.starLevel, r.popUint8());
        card.SetAttr(CARD_ATTR.skillMap, slots);
        card.SetAttr(CARD_ATTR.skillSlotCount, D_CARD_SKILL_SKILL_MAX);
    }

    ParseCardAttrInfo(r: InBuffer): void {
        const card = this.readCard(r);
        for (const attr of CARD_BATTLE_ATTRS) card.SetAttr(attr, r.popInt32());
    }

    AddCardInfo(r: InBuffer): void {
        const card = this.register(r.popInt64(), r.popInt32(), r.popUint8());
        Observer.dispatchEvent(EVT_CARD_GAINED);
        showCardGain(card);
    }

    ParseCardExtSkillInfo(r: InBuffer): void {
        // In this record the uid comes behind the skills, so register can be called only when all
        // the rest has been read.
        const kind = r.popUint8(),
            mainType = r.popUint8(),
            typeId = r.popUint32(),
            skills = row(EXT_SKILL_NUM_MAX, i32).read(r),
            card = this.register(r.popInt64(), typeId, mainType);
        skills.forEach((skill, i) => card.setExtSkillAttr(kind, i, skill));
        if (card.mainType === CARD_KIND.godMercenary) Observer.dispatchEvent(EVT_GM_CARD);
    }

    ParseCardExtSkillList(r: InBuffer): void {
        times(r.popUint16(), r, () => this.ParseCardExtSkillInfo(r));
    }

    ParseCardTalentInfo(r: InBuffer): void {
        // The uid is read before the talents, since JavaScript evaluates the object of a call
        // ahead of its arguments.
        this.readCard(r).setAttrs(CARD_ATTR.firstTalent, row(TALENT_SKILL_NUM_MAX, u32).read(r));
    }

    ParseCardTalentInfoList(r: InBuffer): void {
        times(r.popUint16(), r, () => this.ParseCardTalentInfo(r));
    }

    ParseCardAmuletInfo(r: InBuffer): void {
        this.readCard(r).setAttrs(CARD_ATTR.firstAmuletSkill, row(GOD_MER_AMULET_NUM_MAX, u32).read(r));
    }

    ParseCardAmuletInfoList(r: InBuffer): void {
        times(r.popUint16(), r, () => this.ParseCardAmuletInfo(r));
    }

    setHeadRing(uid: number): void {
        this.headRingId = uid;
        Observer.dispatchEvent(EVT_HEAD_RING);
    }

    refreshCardInfo(r: InBuffer): void {
        // All three values are read before the card is checked, so the record is consumed even if
        // the card is unknown.
        const card = this.GetCardInfoById(r.popInt64()),
            attrType = r.popUint32(),
            newVal: number = fromWire(attrType, r.popInt64());
        if (!card) return;
        // A new type takes its own path: this method then sends no event, counts nothing and
        // leaves willShowAttrFly as it was.
        if (attrType === CARD_ATTR.typeId) return this.changeType(card, newVal);
        const oldVal = card.GetAttr(attrType);
        card.SetAttr(attrType, newVal);
        this.willShowAttrFly = true;
        // The new value is already in the card here, and derived state such as skillMap follows
        // before EVT_CARD_ATTR, so its listeners find both up to date.
        this.onChanged(card, attrType, newVal, oldVal);
        Observer.dispatchEvent(EVT_CARD_ATTR, { cardId: card.ID, attrType, newVal, oldVal });
        if (card.mainType === CARD_KIND.hero) this.countForHero(GetEffectIdByAttr2(attrType), newVal, oldVal);
        if (card.mainType === CARD_KIND.godMercenary) Observer.dispatchEvent(EVT_GM_CARD);
    }

    /** Ends a batch of changes: what the hero has gained flies up. */
    setAttrCalcEnd(): void {
        // A gain whose effect has no description in s_effect is not shown, yet it is cleared below
        // with the rest and can't leak into the next batch.
        for (const [effect, gain] of this.attr_calc_log) if (s_effect.Ins.QueryDesc(effect)) UIFlyWndMgr.Ins.openAttrGain(effect, gain);
        UIFlyWndMgr.Ins.isLevelBehind = false;
        this.attr_calc_log.clear();
        this.willShowAttrFly = false;
    }

    /** Announces one change of the power or of a main battle attribute. */
    ShowAttrUpdate({ attrType, newVal, oldVal }: { attrType: number; newVal: number; oldVal: number }): void {
        const delta = newVal - oldVal;
        if (!delta) return;
        if (attrType === CARD_ATTR.power) return BattleFlyWndMgr.Ins.cache(delta, newVal, false);
        if (attrType < CARD_ATTR.hitPoints || attrType > CARD_ATTR.dodge) return;
        // Texts are found by offset, so they must follow the order of the attributes: hitPoints +
        // 2 gives plusHealth + 2 for a rise and minusHealth + 2 for a fall. A fall is passed as a
        // positive amount.
        if (delta > 0) UIFlyWndMgr.Ins.openSuccessTipWindow2(ROSE_TEXTS + attrType, delta);
        else ui.refuse(FELL_TEXTS + attrType, -delta);
    }

    /** The card that a record names. What is told of an unknown one goes into a card that nobody keeps. */
    private readCard(r: InBuffer): CardInfo {
        // The throwaway card lets callers read the rest of the record as usual, so the next record
        // in the same buffer starts at the right byte.
        return this.GetCardInfoById(r.popInt64()) ?? new CardInfo();
    }

    private onChanged(card: CardInfo, attr: number, value: number, old: number): void {
        const slot = attr - CARD_ATTR.mainSkill;
        if (slot >= 1 && slot <= D_CARD_SKILL_SKILL_MAX) {
            // The map is replaced by a copy, so whoever holds the former one doesn't see it
            // change. With { 2: 23 }, a change of slot 1 to 12 gives { 1: 12, 2: 23 }. Slot 0, the
            // main skill, has no entry.
            card.SetAttr(CARD_ATTR.skillMap, { ...card.GetAttr(CARD_ATTR.skillMap, {}), [slot]: value });
            if (card.mainType === CARD_KIND.mercenary) Observer.dispatchEvent(EVT_PET_SKILLS_WASHED);
        }
        if (slot >= 0 && slot <= D_CARD_SKILL_SKILL_MAX && card.mainType === CARD_KIND.hero && UIMgr.Ins.IsWndOpn(WND.roleSkills)) {
            s_battle_power.Ins.AddAttrToObj(WndRoleSkillTbl.Ins.GetSkillUpdateObj(), slot, value - old);
            WndRoleSkillTbl.Ins.GetShowTimer();
        }
        switch (attr) {
            case CARD_ATTR.storage:
                // Only a direct move between the two places touches the map, but EVT_CARD_GAINED
                // goes out for any change of storage.
                if (old === STORAGE.out && value === STORAGE.inPackage) this.mPetInPkgDic.set(card.ID, card);
                if (old === STORAGE.inPackage && value === STORAGE.out) this.mPetInPkgDic.delete(card.ID);
                Observer.dispatchEvent(EVT_CARD_GAINED);
                break;
            case CARD_ATTR.rank:
                showNewRank(card);
                break;
            case CARD_ATTR.rankSteps:
                if (card.mainType === CARD_KIND.bone) showPromotion(card);
                break;
            case CARD_ATTR.talentLocks:
                // Set before the event, because listeners receive this manager and can compare the
                // old locks with the new ones.
                this.oldLockFlag = old;
                Observer.dispatchEvent(EVT_CARD_SKILL_LOCKS, this);
                break;
            case CARD_ATTR.talentSlots:
                if (value > old && card.mainType === CARD_KIND.godMercenary) Observer.dispatchEvent(EVT_GM_TALENT_BOX);
                break;
            case CARD_ATTR.score:
                if (DynFlag.IsLoginEnd) CardPointFlyWndMgr.Ins.cache(card.ID, value, value - old);
        }
    }

    private countForHero(effect: number, value: number, old: number): void {
        if (!effect) return;
        // Rises and falls of one effect are netted: 100 to 150 and then to 130 leaves 50 - 20 =
        // 30.
        this.attr_calc_log.set(effect, (this.attr_calc_log.get(effect) ?? 0) + value - old);
        if (SPECIAL_EFFECTS.includes(effect) && DynFlag.IsLoginEnd) SpAttrFlyWndMgr.Ins.cache(effect, value - old, value);
    }
}
