import { Ins } from '#core';
import {
    ACT_TYPE,
    ATTR,
    BtlPosMgr,
    bus_list_ser,
    CARD_KIND,
    getLeftTimeDaily,
    MAIN_RANK_SETTLE_TIME,
    ownAttr,
    RANK_TYPE,
    RANKING_TAB,
    tToptenzParticipationAward,
    tToptenzParticipationAwardCondition,
    ui,
    VQActivityMapMgr,
    VQComAttrMgr,
    WND,
} from '#game';
import { EightDayActMgr, getValueMsg, MsgCard2, RankDataMgr, RankPlayerMgr, WndEventRank } from '#late';
import { TEXT } from '#texts';

/** Kinds of cards whose power a ranking compares. */
const POWER_KINDS: Record<number, number> = {
    [RANK_TYPE.wings]: CARD_KIND.wing,
    [RANK_TYPE.mounts]: CARD_KIND.mount,
    [RANK_TYPE.weapons]: CARD_KIND.weapon,
    [RANK_TYPE.talismans]: CARD_KIND.talisman,
    [RANK_TYPE.formations]: CARD_KIND.formation,
    [RANK_TYPE.states]: CARD_KIND.state,
    [RANK_TYPE.beasts]: CARD_KIND.beast,
};

/** Today's ranking of a new server. */
export class WndEightDayCopyRank extends WndEventRank {
    static get Ins(): WndEightDayCopyRank {
        return Ins(WndEightDayCopyRank);
    }
    static wnd = { id: WND.eightDayRank, skin: 'EventRankPageSkin' };

    protected readonly countText = TEXT.openingRankCount;
    protected override readonly hasLastPeriod = false;
    /** The ranking's type as a negative number; 0 while no day has had one. */
    curId = 0;

    protected get rankType(): number {
        return -this.curId;
    }
    protected get title(): string {
        return EightDayActMgr.Ins.QueryTopActItems()[0]?.title ?? bus_list_ser.Ins.Query(this.curId)?.title ?? '';
    }
    protected override get text(): string {
        const texts = EightDayActMgr.Ins;
        return [texts.QueryTopActRankDesc1(this.rankType), texts.QueryTopActRankDesc2(this.rankType)].filter(Boolean).join('\n');
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bth_bq', () => ui.openFor(WND.getStronger));
        ui.showInLayout(this.curSkin?.bth_bq, true);
    }

    override OnInit(): void {
        this.curId = EightDayActMgr.Ins.QueryTopActType() || this.curId;
        if (this.curId) MsgCard2.CreateMyPKRankPos(this.rankType).send();
        super.OnInit();
    }

    protected override leftTime(): number {
        return EightDayActMgr.Ins.GetLeftTimeOfAct(this.curId) > 0 ? getLeftTimeDaily(MAIN_RANK_SETTLE_TIME) : 0;
    }

    protected override countOf(count: number): string {
        return getValueMsg(this.curId, count, true, true);
    }

    protected openAwards(): void {
        ui.openFor(WND.eightDayFullRank, this.rankType, RANKING_TAB.awards);
    }

    protected ownCount(): number {
        return this.getActValue(this.curId);
    }

    /** The gift for taking part. */
    protected override giftWithoutPlace(count: number): number {
        const least = tToptenzParticipationAwardCondition[this.rankType] ?? Infinity;
        return count >= least ? (tToptenzParticipationAward[this.rankType] ?? 0) : 0;
    }

    /** The player's own value, also while he has no place. */
    getActValue(id: number): number {
        const type = -id,
            value = RankDataMgr.Ins.getUserValue(type);
        if (value) return value;
        if (POWER_KINDS[type]) return RankPlayerMgr.Ins.getSelfTotalPower(POWER_KINDS[type]);
        if (type === RANK_TYPE.level) return ownAttr(ATTR.level);
        if (type === RANK_TYPE.power) return VQComAttrMgr.Ins.GetBv();
        if (type === RANK_TYPE.petPoints || type === RANK_TYPE.godPoints)
            return BtlPosMgr.Ins.getTotalPoint(type === RANK_TYPE.petPoints ? 1 : 0);
        return type === RANK_TYPE.stages ? Math.max(0, (VQActivityMapMgr.Ins.GetActivityItem(ACT_TYPE.stageBoss)?.nPhase ?? 0) - 1) : 0;
    }
}
