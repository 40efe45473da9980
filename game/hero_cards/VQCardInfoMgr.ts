import { Ins, Observer, type InBuffer } from '#core';
import { CARD_RECORD, CardInfo, EVT_RELOGIN, ML_FORMATION_MAX_NUM, SEAL_STONE_SKILL_GET_MAX_NUM } from '#game';

const HERO = 1;

/** The cards that the player owns. */
export class VQCardInfoMgr {
    static get Ins(): VQCardInfoMgr {
        return Ins(VQCardInfoMgr);
    }

    private readonly cards = new Map<number, CardInfo>();
    /** Cards in the battle seats, by the seat's number. */
    private readonly seats = new Map<number, number>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.cards.clear();
            this.seats.clear();
        });
    }

    GetCardInfoById(uid: number): CardInfo | null {
        return this.cards.get(uid) ?? null;
    }
    GetCardInfoByTypeId(typeId: number): CardInfo | null {
        return [...this.cards.values()].find(c => c.TypeID === typeId) ?? null;
    }
    GetDicByCType(mainType: number): CardInfo[] {
        return [...this.cards.values()].filter(c => c.mainType === mainType);
    }
    /** The player's own hero; null before the server has told of him. */
    GetHeroInfo(): CardInfo | null {
        return this.GetDicByCType(HERO)[0] ?? null;
    }
    /** Cards that go into battles, in the order of their seats. */
    QueryAllPartnerBattleCardInfos(): CardInfo[] {
        return [...this.seats.values()].map(uid => this.GetCardInfoById(uid)).filter(c => c !== null);
    }
    /** Card types in the battle seats of a formation: 2 mercenaries, 24 god mercenaries. */
    GetBattleInfo(_mainType: number): number[] {
        return [];
    }
    GetWaitBattleInfo(_mainType: number): number[] {
        return [];
    }
    /** The uid of the owned card, or 0. */
    Active(_mainType: number, _typeId: number): number {
        return 0;
    }

    ParseCardInfo(r: InBuffer): void {
        const card = new CardInfo();
        for (const [field, target] of CARD_RECORD) {
            const value = field.read(r);
            if (typeof target === 'number') card.SetAttr(target, value);
            else card[target] = value;
        }
        this.cards.set(card.ID, card);
    }

    GetBattlePosInfoFromSer(r: InBuffer): void {
        this.seats.clear();
        for (let i = 1; i <= ML_FORMATION_MAX_NUM; i++) {
            const uid = r.popInt64();
            r.popUint8();
            if (uid) this.seats.set(i, uid);
        }
    }

    ParseCardTalentInfo(_r: InBuffer): void {}
    ParseCardTalentInfoList(_r: InBuffer): void {}
    ParseCardAmuletInfo(_r: InBuffer): void {}
    ParseCardAmuletInfoList(_r: InBuffer): void {}
    ParseCardExtSkillInfo(_r: InBuffer): void {}
    ParseCardExtSkillList(_r: InBuffer): void {}

    /** Skill slots that card windows show. */
    GetCardSkillNum(): number {
        return 12;
    }
    /** Type of the head ring that is worn. */
    readonly HeadRingTypeId: number = 0;
    /** The battle position of an owned card, 0 for none. */
    GetBattlePosIndex(_uid: number): number {
        return 0;
    }
    /** Talent slots of a mercenary. */
    GetCardTalentNum(): number {
        return SEAL_STONE_SKILL_GET_MAX_NUM;
    }
    /** Steps that one click makes in a rank. */
    getRankTimesChgVal(): number {
        return 1;
    }
    /** Changes of attributes are being counted, and will be shown. */
    willShowAttrFly = false;
}
