import { Observer } from '#core';
import {
    EVT_CROSS_USER_DETAILS,
    EVT_LOTTERY_DRAWS,
    EVT_RANK,
    EVT_SERVER_DAY,
    EVT_USER_CARD,
    FEST_ACT_RECHARGE_PRERANK_NO_RANK_TIME,
    FEST_ACT_RECHARGE_RANK_NO_RANK_TIME,
    MainCommon,
    MsgCard2,
    s_gift,
    SerTimeMgr,
    ui,
    WND,
} from '#game';
import {
    awardOfPlace,
    EventRankTbl,
    MsgVX3,
    RankDataMgr,
    s_pk_daypos_award,
    VQBuddyInfoMgr,
    WndEventPage,
    type EventRankRow,
    type EventTab,
    type RankData,
    type RankDataInfo,
} from '#late';
import type { EventRankPageSkin } from '#types';
import { TEXT } from '#texts';

const NOW = 1,
    BEFORE = 2;
const LEAST_ROWS = 3;

/**
 * The ranking page of an event: the first place with its figure, the best of this period and of the last one, and the player's own
 * place with what it earns. A subclass names the ranking, what is counted and the window with the awards.
 */
export abstract class WndEventRank extends WndEventPage<EventRankPageSkin> {
    /** Of `RANK_TYPE`. */
    protected abstract get rankType(): number;
    /** "{0} draws" */
    protected abstract readonly countText: number;
    /** The player's own count, also while he has no place. */
    protected abstract ownCount(): number;
    protected abstract openAwards(): void;
    /** Title and text of the rules; none hides their button. */
    protected readonly ruleTexts: readonly [title: number, text: number] = [0, 0];
    /** The set of awards in force. */
    protected get awardSet(): number {
        return 0;
    }
    /** How many are listed. */
    protected readonly places: number = 10;
    /** The server keeps the list of the period before. */
    protected readonly hasLastPeriod: boolean = true;
    /** Places that nobody holds are shown up to the third, but not while a period is settled. */
    private get showsGaps(): boolean {
        const hours = this.curTab === BEFORE ? FEST_ACT_RECHARGE_PRERANK_NO_RANK_TIME : FEST_ACT_RECHARGE_RANK_NO_RANK_TIME;
        return !this.hasLastPeriod || !hours.includes(SerTimeMgr.Ins.ServerDate.getHours());
    }

    private hourAsked = -1;

    protected override get head(): string {
        return 'event_ranking_png';
    }

    protected override get tabs(): EventTab[] {
        if (!this.hasLastPeriod) return [];
        return [
            { id: NOW, label: ui.text(TEXT.currentRanking) },
            { id: BEFORE, label: ui.text(TEXT.previousRanking) },
        ];
    }

    /** How a listed player is called. */
    protected nameOf({ name }: RankDataInfo): string {
        return name;
    }

    protected get list(): RankData | undefined {
        return this.curTab === BEFORE ? RankDataMgr.Ins.getLastRankByType(this.rankType) : RankDataMgr.Ins.getRankByType(this.rankType);
    }

    protected countOf(count: number): string {
        return ui.text(this.countText, MainCommon.MoneyFormate(count));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('look', this.openAwards);
        this.AddEvt('gl', () => ui.openFor(WND.rules, ...this.ruleTexts));
        ui.showInLayout(this.curSkin?.gl, !!this.ruleTexts[0]);
    }

    override OnInit(): void {
        super.OnInit();
        this.curTab = NOW;
        for (const event of [EVT_RANK, EVT_SERVER_DAY, EVT_LOTTERY_DRAWS]) this.listen(Observer, event, this.OnUpdateUI);
        for (const event of [EVT_USER_CARD, EVT_CROSS_USER_DETAILS]) this.listen(Observer, event, this.updModel);
        this.askLists();
    }

    private askLists(): void {
        this.hourAsked = SerTimeMgr.Ins.ServerDate.getHours();
        if (!this.rankType) return;
        MsgCard2.CreateQueryRankInfo(this.rankType, 0, this.places - 1).send();
        if (this.hasLastPeriod) MsgVX3.QueryLastToptenzResultReq(this.rankType).send();
    }

    /** A period may end at any full hour. */
    protected override onTime(): void {
        super.onTime();
        if (this.hourAsked !== SerTimeMgr.Ins.ServerDate.getHours()) this.askLists();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updAct();
        this.updModel();
        this.updOwn();
    }

    private rowOf(place: number, name: string, count: number): EventRankRow {
        return { place, name, value: this.countOf(count), ...awardOfPlace(this.rankType, place, count, this.awardSet) };
    }

    protected showList(): void {
        const entries = this.list?.GetAllRankData().slice(0, this.places) ?? [],
            rows = Array.from(entries, (it, i): EventRankRow => (it ? this.rowOf(it.pos, this.nameOf(it), it.val) : { place: i + 1 }));
        while (this.list && rows.length < LEAST_ROWS && this.showsGaps) rows.push({ place: rows.length + 1 });
        this.fill(rows, EventRankTbl);
    }

    /** The first place, and what it earns: with too low a count less than the place is worth. */
    private updAct(): void {
        const skin = this.curSkin,
            first = this.list?.GetRankInfoByPos(0),
            award = s_pk_daypos_award.Ins.getItemByPos(this.rankType, 1, this.awardSet);
        ui.SetText(skin?.player_name, first ? this.nameOf(first) : this.list ? ui.text(TEXT.placeVacant) : '');
        ui.SetText(skin?.cishu, first ? this.countOf(first.val) : '');
        ui.SetText(skin?.txt, award?.min_cost ? ui.text(TEXT.firstPlaceNeeds, this.countOf(award.min_cost)) : '');
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm((first ? this.rowOf(1, '', first.val).gift : award?.gift) ?? 0), skin, 'item');
    }

    private updModel(): void {
        const first = this.list?.GetRankInfoByPos(0);
        ui.ShowCtrl(this.curSkin?.body, !!first && this.showFigure(first.id));
    }

    /** Draws a player, once his looks have come. */
    protected showFigure(player: number): boolean {
        const card = VQBuddyInfoMgr.Ins.checkUserInfo(player);
        MainCommon.UpdModeByUserInfo(this.curSkin?.body, card, 0, false, false);
        return !!card;
    }

    protected giftWithoutPlace(count: number): number {
        return s_pk_daypos_award.Ins.giftForTakingPart(this.rankType, count, this.awardSet);
    }

    private updOwn(): void {
        const skin = this.curSkin,
            place = this.list?.GetUserTop() ?? 0,
            count = this.curTab === BEFORE ? (this.list?.GetUserValue() ?? 0) : place ? this.list!.GetUserValue() : this.ownCount(),
            // The last period's list tells only of those with a place.
            isKnown = this.curTab !== BEFORE || count > 0;
        const { gift, note } = place
            ? awardOfPlace(this.rankType, place, count, this.awardSet, ui.text(TEXT.ownAwardLowered))
            : { gift: this.giftWithoutPlace(count), note: '' };
        const placeText = place ? TEXT.ownPlace : gift ? TEXT.ownPlaceParticipation : TEXT.ownPlaceUnranked;
        ui.SetText(skin?.rank_txt1, this.list && isKnown ? ui.text(placeText, place) : '');
        ui.SetText(skin?.per_time, isKnown ? [this.countOf(count), note].filter(Boolean).join('，') : '');
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(gift), skin, 'own');
    }
}
