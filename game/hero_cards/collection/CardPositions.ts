import { Observer, type InBuffer } from '#core';
import {
    CardCollection,
    EVT_FORMATION,
    FORMATION_COOP_SJ_NUM,
    FORMATION_WAIT_CARD_NUM,
    GM_POS_SORT,
    MAX_BATTLE_POS,
    ML_FORMATION_MAX_NUM,
    type CardInfo,
} from '#game';

/** One entry of a position record; that of an empty position has the uid 0. */
export interface CardPosEntry {
    /** Its number in the record, from 1. */
    Posindex: number;
    HeroCardId: number;
    posbattle: number;
}

function readEntries(r: InBuffer, count: number): CardPosEntry[] {
    return Array.from({ length: count }, (_, i) => ({ Posindex: i + 1, HeroCardId: r.popInt64(), posbattle: r.popUint8() }));
}

function positionOf(entries: readonly CardPosEntry[], uid: number): number {
    if (uid) for (let i = 0; i < entries.length; i++) if (entries[i].HeroCardId === uid) return entries[i].posbattle;
    return 0;
}

/** Where the player's cards stand: in battle, waiting, or in the co-op team. A part of `VQCardInfoMgr`. */
export abstract class CardPositions extends CardCollection {
    /** Readers of `GetBattlePos` look at the entries 1 to this one. */
    static readonly BattlePosNumber = 10;

    private battle: CardPosEntry[] = [];
    private waiting: CardPosEntry[] = [];
    private coop: CardPosEntry[] = [];
    private BattlePosDic: Record<number, CardPosEntry> = {};

    override ClearCache(): void {
        super.ClearCache();
        this.battle = this.waiting = this.coop = [];
        this.BattlePosDic = {};
    }

    GetBattlePosInfoFromSer(r: InBuffer): void {
        this.battle = readEntries(r, ML_FORMATION_MAX_NUM);
        this.waiting = readEntries(r, FORMATION_WAIT_CARD_NUM);
        this.coop = readEntries(r, FORMATION_COOP_SJ_NUM);
        this.BattlePosDic = Object.fromEntries(this.battle.map(entry => [entry.Posindex, entry]));
        Observer.dispatchEvent(EVT_FORMATION);
    }

    /** The battle entries by their number. */
    GetBattlePos(): Readonly<Record<number, CardPosEntry>> {
        return this.BattlePosDic;
    }

    /** The battle position of an owned card, 0 for none. */
    GetBattlePosIndex(uid: number): number {
        return positionOf(this.battle, uid);
    }

    GetBattleWaitPos(uid: number): number {
        return positionOf(this.waiting, uid);
    }

    GetCardByBattlePos(pos: number): CardInfo | null {
        return this.cardAt(this.battle, pos);
    }

    GetCardByWaitPos(pos: number): CardInfo | null {
        return this.cardAt(this.waiting, pos);
    }

    /** Another name of `GetCardByWaitPos`. */
    GetWaitCardByBattlePos(pos: number): CardInfo | null {
        return this.GetCardByWaitPos(pos);
    }

    /** @param slot from 1; it stands on the battle position `GM_TEAM_POS_SORT[slot - 1]` */
    GetCardBySJPos(slot: number): CardInfo | null {
        return this.cardAt(this.coop, slot);
    }

    GetCurBattlePosNum(mainType: number): number {
        return this.cardsOf(this.battle, mainType).length;
    }

    GetCurSupportPosNum(mainType: number): number {
        return this.cardsOf(this.waiting, mainType).length;
    }

    /** The types of the cards of a main type that are in battle, or their uids. */
    GetBattleInfo(mainType: number, asTypes = true): number[] {
        return this.cardsOf(this.battle, mainType).map(card => (asTypes ? card.TypeID : card.ID));
    }

    GetWaitBattleInfo(mainType: number, asTypes = true): number[] {
        return this.cardsOf(this.waiting, mainType).map(card => (asTypes ? card.TypeID : card.ID));
    }

    /** The cards of a main type by their battle position. */
    QueryTypeBattleCardInfos(mainType: number): (CardInfo | null)[] {
        return Array.from({ length: MAX_BATTLE_POS + 1 }, (_, pos) => {
            const card = this.GetCardByBattlePos(pos);
            return card?.mainType === mainType ? card : null;
        });
    }

    /** All cards that go into battle, the hero among them. */
    QueryAllPartnerBattleCardInfos(): CardInfo[] {
        return this.cardsOf(this.battle);
    }

    /** 1 for a member of the co-op team, else 0. */
    isInGodMerTeam(uid: number): number {
        return positionOf(this.coop, uid) ? 1 : 0;
    }

    /** The battle positions of god mercenaries, in the order in which windows show them. */
    getGMPosOrder(): readonly number[] {
        return GM_POS_SORT;
    }

    /** The card whose look the pet on a position wears instead of its own. There are no such looks, so it is always null. */
    GetMerSkinCardInfo(_pos: number): CardInfo | null {
        return null;
    }

    /** Of two entries with one position the later counts. */
    private cardAt(entries: readonly CardPosEntry[], pos: number): CardInfo | null {
        for (let i = entries.length; i--;) if (entries[i].posbattle === pos) return this.GetCardInfoById(entries[i].HeroCardId);
        return null;
    }

    private cardsOf(entries: readonly CardPosEntry[], mainType?: number): CardInfo[] {
        return entries.flatMap(({ HeroCardId }) => {
            const card = this.GetCardInfoById(HeroCardId);
            return card && card.mainType === (mainType ?? card.mainType) ? card : [];
        });
    }
}
