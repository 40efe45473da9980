import { Ins, Observer } from '#core';
import {
    AllPKMgr,
    EVT_ARENA_TOP,
    EVT_GOD_TRIAL_TOP,
    EVT_RANK_DETAILS,
    EVT_RELOGIN,
    RANK_TYPE,
    s_card,
    ToptenzUserInfo,
    type ToptenzLookInfo,
    type TopPlayers,
} from '#game';

/** The top lists of these rankings are kept with the rest of their ladder, up to this place. */
const LADDERS: Readonly<Record<number, number>> = { [RANK_TYPE.arena]: EVT_ARENA_TOP, [RANK_TYPE.godTrial]: EVT_GOD_TRIAL_TOP };
const LADDER_PLACES = 20;

/** The top players with their teams, as far as they were asked for. */
export class ToptenzDetailMgr {
    static get Ins(): ToptenzDetailMgr {
        return Ins(ToptenzDetailMgr);
    }

    /** By ranking and place from 1. */
    private readonly m_dicData = new Map<number, ToptenzUserInfo[]>();
    private readonly m_totalData = new Map<number, number>();
    private mTotalNum = 0;

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => {
            this.m_dicData.clear();
            this.m_totalData.clear();
        });
    }

    take({ rankType, total, ownPosition, whole, players, robots }: TopPlayers): void {
        this.mTotalNum = total;
        const ladder = LADDERS[rankType] && AllPKMgr.Ins.GetData(rankType);
        if (ladder) {
            ladder.InitRankInfo(Math.min(total, LADDER_PLACES));
            ladder.SetCurRank(ownPosition + 1);
            const put = (position: number, record: object, isRobot: boolean) => {
                const slot = ladder.GetRankInfoByIndex(position);
                if (slot) Object.assign(slot, record, { isRobot, n32Position: position + 1 });
            };
            for (const { position, player } of players) put(position, player, false);
            for (const { position, ...robot } of robots) put(position, Object.assign(new ToptenzUserInfo(), robot), true);
            ladder.OnRankInfoUpdateEnd();
            Observer.dispatchEvent(LADDERS[rankType]);
        } else {
            const known = (total > whole && this.m_dicData.get(rankType)) || [];
            for (const { position, player } of players) known[position + 1] = Object.assign(player, { n32Position: position + 1 });
            this.m_dicData.set(rankType, known);
            this.m_totalData.set(rankType, total);
        }
        Observer.dispatchEvent(EVT_RANK_DETAILS);
    }

    /** @param position from 1 */
    GetRankPosInfo(rankType: number, position: number): ToptenzUserInfo | undefined {
        return LADDERS[rankType] ? AllPKMgr.Ins.GetData(rankType).GetRankInfo(position) : this.m_dicData.get(rankType)?.[position];
    }

    /** The first card of a kind in a player's team, 0 without one. */
    GetRankCardInfo(player: ToptenzUserInfo | null | undefined, mainType: number): number {
        return player?.forCards.find(card => s_card.Ins.Query(card)?.mainType === mainType) ?? 0;
    }

    /** How many are listed, by the last answer; by ranking only for those without a ladder. */
    GetRankTotalNum(): number {
        return this.mTotalNum;
    }
    GetRankTotalNum2(rankType: number): number {
        return this.m_totalData.get(rankType) ?? 0;
    }
}

/** The top players with their looks. */
export class ToptenzLookMgr {
    static get Ins(): ToptenzLookMgr {
        return Ins(ToptenzLookMgr);
    }

    private readonly looks = new Map<string, ToptenzLookInfo>();

    constructor() {
        Observer.addEventListener(EVT_RELOGIN, () => this.looks.clear());
    }

    /** @param first place from 0 */
    put(rankType: number, first: number, looks: readonly ToptenzLookInfo[]): void {
        looks.forEach((it, i) => this.looks.set(`${rankType} ${first + i + 1}`, it));
        Observer.dispatchEvent(EVT_RANK_DETAILS);
    }

    /** @param position from 1 */
    GetRankPosInfo(rankType: number, position: number): ToptenzLookInfo | undefined {
        return this.looks.get(`${rankType} ${position}`);
    }
}
