import { Ins, Observer } from '#core';
import {
    CARD_KIND,
    EVT_RELOGIN,
    MainCommon,
    RANK_TYPE,
    s_battle_power,
    s_card,
    UserJewelInfo,
    VQCardInfoMgr,
    VQUserCardInfoMgr,
} from '#game';
import {
    MsgQOLM,
    type CardTrainRankInfo,
    type EquipInfo,
    type EquipInfoEx,
    type EquipPosInfo,
    type EquipSoulRankUpInfo,
    type OtherPlayerInfo,
    type UserGuardEquipInfo,
    type UserLookInfo,
} from '#late';

/** The equipment of reborn players. */
const REBORN = 2;
/** The lists of these cards don't tell a rank. */
const WITHOUT_RANK: readonly number[] = [CARD_KIND.mercenary, CARD_KIND.pet, CARD_KIND.godMercenary];
const WITH_DETAILS: readonly number[] = [
    RANK_TYPE.power,
    RANK_TYPE.crossPetScores,
    RANK_TYPE.petScores,
    RANK_TYPE.crossGodScores,
    RANK_TYPE.godScores,
];
/** Of these kinds all cards count; of others, the one that gains ranks. */
const SUMMED: readonly number[] = [
    CARD_KIND.godMercenary,
    CARD_KIND.mercenary,
    CARD_KIND.maid,
    CARD_KIND.mount,
    CARD_KIND.wing,
    CARD_KIND.weapon,
    CARD_KIND.talisman,
    CARD_KIND.ring,
];

/** As each card's own page and the rankings tell it: what the card wears counts. */
const powerOf = (...mainTypes: number[]) =>
    mainTypes.flatMap(type => VQCardInfoMgr.Ins.GetDicByCType(type)).reduce((sum, card) => sum + s_card.Ins.GetTwPower(card), 0);

/** The looks come with the equipment: `EVT_OTHER_PLAYER`, `EVT_OTHER_PLAYER_ATTRS` and `EVT_OTHER_PLAYER_RANKS` tell of each answer. */
const REQUESTS = {
    look: (userId: number) => MsgQOLM.QueryOtherUserInfoReq(userId),
    attrs: (userId: number) => MsgQOLM.QueryOtherUserAttrInfoReq(userId),
    cardRanks: (userId: number) => MsgQOLM.QueryOtherUserRankInfoReq(userId),
};

export type OtherPlayerPart = keyof typeof REQUESTS;

/** Details of other players, asked for once in each login. */
export class RankPlayerMgr {
    static get Ins(): RankPlayerMgr {
        return Ins(RankPlayerMgr);
    }

    private readonly players = new Map<number, Partial<OtherPlayerInfo>>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.players.clear());
    }

    /** Asks for what isn't known of a player. The player's own details are always asked for, since they have changed. */
    ask(userId: number, ...parts: readonly OtherPlayerPart[]): void {
        const known = MainCommon.IsMe(userId) ? undefined : this.players.get(userId);
        for (const part of parts) if (userId && !known?.[part]) REQUESTS[part](userId).send();
    }

    take(userId: number, parts: Partial<OtherPlayerInfo>): void {
        this.players.set(userId, { ...this.players.get(userId), ...parts });
    }

    /** The new piece replaces the one on the same position. */
    addPiece<K extends 'forged' | 'guards' | 'rebornGuards'>(userId: number, name: K, piece: OtherPlayerInfo[K][number]): void {
        const others = (this.players.get(userId)?.[name] ?? []).filter(it => it.pos !== piece.pos);
        this.take(userId, { [name]: [...others, piece] });
    }

    getUserLookInfo(userId: number): UserLookInfo | undefined {
        return this.players.get(userId)?.look;
    }

    getUserAttrInfo(userId: number): OtherPlayerInfo['attrs'] | undefined {
        return this.players.get(userId)?.attrs;
    }

    getUserRankInfo(userId: number): CardTrainRankInfo[] | undefined {
        return this.players.get(userId)?.cardRanks;
    }

    // What he wears on a position

    getEquipInfo(userId: number, pos: number, kind = 0): EquipInfo | undefined {
        const player = this.players.get(userId);
        return (kind === REBORN ? player?.rebornPieces : player?.pieces)?.find(it => it.pos === pos);
    }

    getEquipInfoEx(userId: number, pos: number): EquipInfoEx | undefined {
        return this.players.get(userId)?.forged?.find(it => it.pos === pos);
    }

    getEquipPosInfo(userId: number, enhancement: number): EquipPosInfo | undefined {
        return this.players.get(userId)?.enhanced?.find(it => it.kind === enhancement);
    }

    getSoulRankInfo(userId: number, pos: number): EquipSoulRankUpInfo | undefined {
        return this.players.get(userId)?.souls?.find(it => it.pos === pos);
    }

    getGodSoulRankInfo(userId: number, pos: number): EquipSoulRankUpInfo | undefined {
        return this.players.get(userId)?.godSouls?.find(it => it.pos === pos);
    }

    getUseGuardEquipDicInfo(userId: number, reborn = false): UserGuardEquipInfo[] {
        const player = this.players.get(userId);
        return (reborn ? player?.rebornGuards : player?.guards) ?? [];
    }

    getUserGuardEquipInfo(userId: number, pos: number, reborn = false): UserGuardEquipInfo | undefined {
        return this.getUseGuardEquipDicInfo(userId, reborn).find(it => it.pos === pos);
    }

    getUserJewelInfo(userId: number, pos: number): UserJewelInfo {
        return this.players.get(userId)?.jewels?.find(it => it.pos === pos)?.info ?? new UserJewelInfo();
    }

    // How the rows of a list look

    isShowRankLev(mainType: number): boolean {
        return !WITHOUT_RANK.includes(mainType);
    }

    /** The rows of these rankings lead to details. */
    isShowBtn(rankType: number): boolean {
        return WITH_DETAILS.includes(rankType);
    }

    /** The rows of these rankings name the server. */
    isShowGs(rankType: number): boolean {
        return rankType === RANK_TYPE.crossPetScores;
    }

    /** The player's own power by the cards of a kind, to compare with. */
    getSelfTotalPower(mainType: number): number {
        if (SUMMED.includes(mainType)) return powerOf(mainType);
        const table = s_card.Ins;
        if (mainType === CARD_KIND.pet) {
            const fetters = table.GetMerFetterAttrObj(table.GetMerFetterArr(mainType));
            return powerOf(CARD_KIND.pet, CARD_KIND.petCompanion) + s_battle_power.Ins.GetObjAttrPower(fetters);
        }
        return table.GetTwPower(VQCardInfoMgr.Ins.GetCardInfoById(VQUserCardInfoMgr.Ins.GetCardInit(mainType)));
    }
}
