import { Observer } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    CardInfo,
    CardLockEleInfo,
    D_CARD_SKILL_SKILL_MAX,
    EVT_RELOGIN,
    s_skill,
    SEAL_STONE_SKILL_GET_MAX_NUM,
    SerTimeMgr,
} from '#game';

const NONE: readonly CardInfo[] = [];

/** The cards that the player owns and the ways to find them: the ground of `VQCardInfoMgr`. Look-ups allocate nothing. */
export abstract class CardCollection {
    private readonly mCardInfoDic = new Map<number, CardInfo>();
    private readonly mCardArrDic = new Map<number, CardInfo[]>();
    private readonly byType = new Map<number, CardInfo>();
    private readonly petLockObj = new Map<number, CardLockEleInfo>();
    protected headRingId = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, this.ClearCache, this);
    }

    ClearCache(): void {
        for (const dic of [this.mCardInfoDic, this.mCardArrDic, this.byType, this.petLockObj]) dic.clear();
        this.headRingId = 0;
    }

    GetCardInfoById(uid: number): CardInfo | null {
        return this.mCardInfoDic.get(uid) ?? null;
    }

    /** The first of that type. A look whose time has ended counts as lost, and can be activated again. */
    GetCardInfoByTypeId(typeId: number): CardInfo | null {
        const card = this.byType.get(typeId),
            endsAt = card?.GetAttr(CARD_ATTR.timeLimit);
        return card && (!endsAt || endsAt > SerTimeMgr.Ins.NowRelSec) ? card : null;
    }

    /** The cards of a main type in the order in which they came. */
    GetDicByCType(mainType: number): readonly CardInfo[] {
        return this.mCardArrDic.get(mainType) ?? NONE;
    }

    /** The player's own hero; null before the server has told of him. */
    GetHeroInfo(): CardInfo | null {
        return this.GetDicByCType(CARD_KIND.hero)[0] ?? null;
    }

    /** The uid of the owned card, or 0. */
    Active(mainType: number, typeId: number): number {
        const card = this.GetCardInfoByTypeId(typeId);
        return card?.mainType === mainType ? card.ID : 0;
    }

    isActivated(typeId: number): boolean {
        return !!this.GetCardInfoByTypeId(typeId);
    }

    TransTypeId2Uid(typeId: number): number {
        return this.GetCardInfoByTypeId(typeId)?.ID ?? 0;
    }

    TransUid2TypeId(uid: number): number {
        return this.mCardInfoDic.get(uid)?.TypeID ?? 0;
    }

    GetCardTypeIdByUId(uid: number): number {
        return this.TransUid2TypeId(uid);
    }

    /** Some card of the main type has reached that rank. */
    IsHighestLev(mainType: number, rank: number): boolean {
        return this.GetDicByCType(mainType).some(card => card.rank >= rank);
    }

    GetPetEleInfo(uid: number): CardLockEleInfo | null {
        return this.petLockObj.get(uid) ?? null;
    }

    /** The head ring that is worn. */
    get HeadRingUid(): number {
        return this.headRingId;
    }

    get HeadRingTypeId(): number {
        return this.TransUid2TypeId(this.headRingId);
    }

    /** Seconds until a time-limited look ends. */
    GetLimitLeft(uid: number): number {
        return Math.max(0, (this.GetCardInfoById(uid)?.GetAttr(CARD_ATTR.timeLimit) ?? 0) - SerTimeMgr.Ins.NowRelSec);
    }

    /** Skill slots that card windows show. */
    GetCardSkillNum(): number {
        return D_CARD_SKILL_SKILL_MAX;
    }

    /** Talent slots of a mercenary. */
    GetCardTalentNum(): number {
        return SEAL_STONE_SKILL_GET_MAX_NUM;
    }

    /** Talents in effect: those above level 0. */
    GetCardActTalentNum(card: CardInfo): number {
        return card.talents().filter(id => s_skill.Ins.GetSkillLev(id)).length;
    }

    /** The card of that uid; a known one keeps its type. */
    protected register(uid: number, typeId: number, mainType: number): CardInfo {
        let card = this.mCardInfoDic.get(uid);
        if (card) return card;
        card = new CardInfo(uid, typeId, mainType);
        this.mCardInfoDic.set(uid, card);
        // A new list, so that a walk over the old one is not disturbed.
        this.mCardArrDic.set(mainType, [...this.GetDicByCType(mainType), card]);
        if (!this.byType.has(typeId)) this.byType.set(typeId, card);
        if (mainType === CARD_KIND.mercenary) this.petLockObj.set(uid, new CardLockEleInfo(card));
        return card;
    }

    protected changeType(card: CardInfo, typeId: number): void {
        card.TypeID = typeId;
        this.byType.clear();
        for (const it of this.mCardInfoDic.values()) if (!this.byType.has(it.TypeID)) this.byType.set(it.TypeID, it);
    }
}
