import { GetTime, Ins, Observer } from '#core';
import {
    CARD_POINT_REFRESH_INTERVAL,
    CardScoreDetailInfo,
    EVT_CARD_SCORE_DETAIL,
    EVT_CROSS_CARD_IDS,
    EVT_CROSS_CARD_MODELS,
    EVT_CROSS_CARD_RANK,
    EVT_CROSS_CARD_ROWS,
    EVT_RELOGIN,
    RANK_TYPE,
    ui,
} from '#game';
import { CardCSSkillInfo, isGood, KFBattleMgr, KFBattleReqMgr, RankDataMgr, type CardSkillReply, type CrossReply } from '#late';
import { TEXT } from '#texts';

/** Cards that one question can name. */
export const CARD_CS_RANK_MAX_QUERY_NUM = 5;
/** A lowest score this high means that no score reaches the list. */
const UNREACHABLE = 9999999999;
const STR_FAILED = { list: TEXT.rankingLoadFailed, cards: TEXT.rankedCardsLoadFailed, ids: TEXT.rankedNamesLoadFailed };
/** One of the best cards: `Value` is its score. */
export interface CardCSRankInfo {
    ObjId: number;
    ObjName: string;
    UserId: number;
    Value: number;
    Value2: number;
}

const newRanking = () => ({ shows: [] as CardCSRankInfo[], ids: [] as number[], lowest: 0 });

/** The best cards of all servers, pets and god mercenaries apart. */
export class CardCSRankMgr {
    static get Ins(): CardCSRankMgr {
        return Ins(CardCSRankMgr);
    }

    static atLogin(): void {
        const ask = () => [false, true].forEach(isGm => CardCSRankMgr.Ins.queryAllRankInfo(isGm));
        KFBattleReqMgr.Ins.whenReady(ask);
    }

    private rankings = [newRanking(), newRanking()];
    /** By card. */
    private readonly skillDicInfo = new Map<number, CardCSSkillInfo>();
    /** What the scores are made of, by card. */
    private readonly cardCSPoint = new Map<number, CardScoreDetailInfo>();
    private lastUpdTS = -Infinity;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.rankings = [newRanking(), newRanking()];
            this.skillDicInfo.clear();
            this.cardCSPoint.clear();
            this.lastUpdTS = -Infinity;
        });
    }

    // The list of all ranked cards

    queryAllRankInfo(isGm = false): void {
        const gateway = KFBattleReqMgr.Ins,
            take = (reply: CrossReply<{ info: number[]; lowest: number }> | null) => {
                if (!isGood(reply, STR_FAILED.ids)) return;
                const ranking = this.rankings[+isGm];
                ranking.ids = reply.info ?? [];
                ranking.lowest = reply.lowest ?? 0;
                Observer.dispatchEvent(EVT_CROSS_CARD_IDS);
            };
        if (isGm) gateway.UpdGmAllCardPointInfos(take);
        else gateway.UpdAllCardPointInfos(take);
    }

    /** In the order of their places. */
    getRankIdCards(isGm: boolean): readonly number[] {
        return this.rankings[+isGm].ids;
    }

    isShowLowest(isGm: boolean): boolean {
        return this.rankings[+isGm].lowest > 0;
    }

    getLowestPointDesc(isGm: boolean): string {
        const { lowest } = this.rankings[+isGm];
        return lowest === UNREACHABLE ? ui.text(TEXT.rankingUnreachable) : String(lowest);
    }

    // The five that are shown

    /** Seconds until they may be asked for again. */
    getLftRefreshTime(): number {
        return Math.max(0, CARD_POINT_REFRESH_INTERVAL - (GetTime() - this.lastUpdTS) / 1000);
    }

    queryShowInfo(isGm = false): void {
        if (!this.getLftRefreshTime()) this.askForShown(isGm);
    }

    /** Called when a window opens. If one kind of cards isn't known, the other may have been asked for just now. */
    queryShowInfoEx(isGm = false): void {
        if (!this.rankings[+isGm].shows.length || !this.getLftRefreshTime()) this.askForShown(isGm);
    }

    private askForShown(isGm: boolean): void {
        const gateway = KFBattleReqMgr.Ins,
            take = (reply: CrossReply<{ info: CardCSRankInfo[] }> | null) => {
                if (!isGood(reply, STR_FAILED.list)) return;
                this.lastUpdTS = GetTime();
                const shows = (this.rankings[+isGm].shows = (reply.info ?? []).filter(it => it)),
                    shown = shows.slice(0, CARD_CS_RANK_MAX_QUERY_NUM);
                KFBattleMgr.Ins.UpdUserDetailInfos(shown.map(it => it.UserId));
                this.queryCards(
                    shown.map(it => it.ObjId),
                    EVT_CROSS_CARD_MODELS,
                );
                Observer.dispatchEvent(EVT_CROSS_CARD_RANK);
            };
        if (isGm) gateway.UpdGmCardPointInfos(take);
        else gateway.UpdCardPointInfos(take);
        // The cards' places, and the score that leads there, change all the time, so they are asked for anew.
        this.queryAllRankInfo(isGm);
    }

    getRankInfo(isGm: boolean, index: number): CardCSRankInfo | undefined {
        return this.rankings[+isGm].shows[index];
    }

    // Cards with their skills

    private nameOf(card: number): string {
        const shown = this.rankings.flatMap(it => it.shows).find(it => it.ObjId === card);
        if (shown) return shown.ObjName;
        const lists = [RANK_TYPE.crossPetScores, RANK_TYPE.crossGodScores].map(type => RankDataMgr.Ins.getRankByType(type));
        return lists.map(list => list?.GetRankInfoByExtVal(card)?.name).find(Boolean) ?? '';
    }

    private queryCards(cards: readonly number[], event: typeof EVT_CROSS_CARD_MODELS | typeof EVT_CROSS_CARD_ROWS): void {
        KFBattleReqMgr.Ins.UpdCardSkillInfos<{ info: CardSkillReply[] }>(cards, reply => {
            if (!isGood(reply, STR_FAILED.cards)) return;
            for (const it of reply.info ?? [])
                if (it?.defaultSkill) this.skillDicInfo.set(it.defaultSkill[0], new CardCSSkillInfo(it, this.nameOf(it.defaultSkill[0])));
            Observer.dispatchEvent(event);
        });
    }

    /** Also asks for cards that are known: they grow. */
    queryTopInfo(cards: readonly number[]): void {
        const ids = cards.filter(id => id);
        if (ids.length) this.queryCards(ids, EVT_CROSS_CARD_ROWS);
    }

    getSkillInfo(card: number): CardCSSkillInfo | undefined {
        return this.skillDicInfo.get(card);
    }

    /** Asks what a card's score is made of; `EVT_CARD_SCORE_DETAIL` tells that it has come. */
    queryCSPonitInfo(card: number): void {
        KFBattleReqMgr.Ins.UpdCardPonitInfos<{ info: number[][] }>([card], reply => {
            if (!isGood(reply, STR_FAILED.cards)) return;
            for (const it of reply.info ?? []) if (it) this.cardCSPoint.set(it[0], CardScoreDetailInfo.fromWeb(it));
            Observer.dispatchEvent(EVT_CARD_SCORE_DETAIL);
        });
    }

    getCardCSPointInfo(card: number): CardScoreDetailInfo | null {
        return this.cardCSPoint.get(card) ?? null;
    }
}
