import { Observer, UIMgr } from '#core';
import { EVT_RANK, ui } from '#game';
import { RankAwardTbl, RankDataMgr, s_pk_daypos_award, WndEventPage, type RankWindow, type s_pk_daypos_award_item } from '#late';
import type { EventWindowSkin } from '#types';
import { TEXT } from '#texts';

/** The window with the awards of a ranking, by places and the least count. A subclass may add tabs, whose ids are sets of awards. */
export abstract class WndEventRankAwards extends WndEventPage<EventWindowSkin> implements Partial<RankWindow> {
    protected rankType = 0;
    abstract isForTakingPart(bracket: s_pk_daypos_award_item): boolean;
    /** What the ranking counts. */
    get countText(): number {
        return TEXT.drawsCount;
    }

    openFor(rankType: number): void {
        this.rankType = rankType;
        UIMgr.Ins.OpenWindow(this.wndId);
    }

    protected override get head(): string {
        return 'event_ranking_png';
    }
    /** The set of awards on show. */
    protected get awardSet(): number {
        return this.curTab;
    }
    /** The player's own count, also while he has no place. */
    protected ownCount(): number {
        return 0;
    }
    protected override get text(): string {
        const place = RankDataMgr.Ins.getUserTop(this.rankType),
            takesPart = s_pk_daypos_award.Ins.giftForTakingPart(this.rankType, this.ownCount(), this.awardSet);
        return ui.text(place ? TEXT.ownPlace : takesPart ? TEXT.ownPlaceParticipation : TEXT.ownPlaceUnranked, place);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_RANK, this.OnUpdateUI);
    }

    protected showList(): void {
        this.fill(s_pk_daypos_award.Ins.getYearRankDic(this.rankType, this.awardSet), RankAwardTbl);
    }
}
