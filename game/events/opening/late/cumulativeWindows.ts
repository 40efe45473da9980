import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    BsnsSerInfoMgr,
    CUMULATIVE_ACT2RANK,
    CUMULATIVE_RANK2ACT,
    DEPTH,
    EVT_ACTIVITY_INFO,
    EVT_SERVER_DAY,
    getLeftTime2HHMM,
    MainCommon,
    RANKING_TAB,
    s_gift,
    ui,
    VQComStr,
    WND,
    bus_list_ser,
} from '#game';
import {
    awardOfPlace,
    CUMULATIVE_ACT_CFG,
    EightDayActMgr,
    GetCumulativeParticipateGift,
    GetCumulativeRankGift,
    getValueMsg,
    s_pk_daypos_award,
    showEventRankRow,
    showEventStep,
    tapEventStep,
    stepOfActivity,
    WndActivityPage,
    WndEightDayCopyRank,
    WndRankAwardBase,
    type CumulativeAct,
    type EventStep,
    type RankDataInfo,
} from '#late';
import type { CumulativePageSkin, EventRankRowSkin, EventStepTblSkin } from '#types';
import { TEXT } from '#texts';

const RULES = { title: TEXT.cumulativeRankRulesTitle, text: TEXT.cumulativeRankRules };
const MIDNIGHT = 2400;

/** A ranking by what players have spent or done: what its places earn, and the award for taking part. */
export class WndCumulativeRecharge extends WndActivityPage<CumulativePageSkin> {
    static get Ins(): WndCumulativeRecharge {
        return Ins(WndCumulativeRecharge);
    }
    static wnd = { id: WND.cumulativeRecharge, skin: 'CumulativePageSkin' };

    private aType = 0;

    protected get activity(): number {
        return this.aType;
    }
    private get cfg(): CumulativeAct | undefined {
        return CUMULATIVE_ACT_CFG[this.aType];
    }
    private get rankType(): number {
        return CUMULATIVE_ACT2RANK[this.aType] ?? 0;
    }
    protected override get head(): string {
        return 'event_ranking_png';
    }
    protected override get title(): string {
        return bus_list_ser.Ins.Query(-this.rankType)?.title ?? super.title;
    }
    protected override get text(): string {
        return this.cfg?.title ?? '';
    }

    openFor(activity: number): void {
        this.aType = activity;
        UIMgr.Ins.OpenWindow(WND.cumulativeRecharge);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', () => this.participation && tapEventStep(this.participation), this, 500);
        this.AddEvt('rankBtn', () => ui.openFor(WND.cumulativeRank, this.rankType));
        this.AddEvt('rule', () => this.cfg && ui.openFor(WND.rules, this.cfg.rule_title, this.cfg.rule_content));
    }

    /** Seconds until today's settlement. */
    protected override leftTime(): number {
        return getLeftTime2HHMM(this.cfg?.settle_time || MIDNIGHT);
    }

    private get participation(): EventStep | undefined {
        const step = BsnsSerInfoMgr.Ins.GetItem(this.aType);
        return step && stepOfActivity(step, this.cfg?.participation ?? '');
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, participation: step } = this;
        showEventStep(
            { get: skin?.get, flag: skin?.flag, isDone: skin?.isDone },
            step ?? { title: '', items: [], canGet: false, hasGet: false, claim: () => {} },
        );
        ui.SetStr(skin?.rank_tip, this.cfg?.rule_content2 ?? TEXT.cumulativeRankAwardsHint);
    }

    protected override showList(): void {
        const { cfg } = this;
        if (!cfg) return;
        const row = (title: string, gift: number): EventStep => ({
            title,
            items: s_gift.Ins.QueryImm(gift),
            canGet: false,
            hasGet: false,
            claim: () => {},
        });
        const brackets = s_pk_daypos_award.Ins.RefactorArray(s_pk_daypos_award.Ins.QueryByType(this.rankType)) ?? [];
        this.fill(
            [
                ...brackets.map(({ high_pos, low_pos, min_cost, gift }) =>
                    row(
                        high_pos === low_pos
                            ? VQComStr.Format(cfg.oneRank, high_pos, min_cost)
                            : VQComStr.Format(cfg.moreRank, high_pos, low_pos, min_cost),
                        gift,
                    ),
                ),
                row(cfg.participation, GetCumulativeParticipateGift(this.aType, BsnsSerInfoMgr.Ins.OpenDay) ?? 0),
            ],
            RechargeRankTbl,
        );
    }
}

/** What an award takes and brings, without a button: its long title has the whole width. */
class RechargeRankTbl extends BaseItemRenderer<EventStepTblSkin, EventStep> {
    static skin = 'EventStepTblSkin';

    override OnCreateTbl(): void {
        this.parts.title.right = this.parts.title.left;
    }

    override OnDataChg(): void {
        const { progress, get, flag, isDone } = this.parts;
        showEventStep(this.parts, this.data);
        for (const part of [progress, get, flag, isDone]) ui.ShowCtrl(part, false);
    }
}

/** The players in such a ranking, with what each earns as it stands. */
export class WndCumulativeRank extends WndRankAwardBase {
    static get Ins(): WndCumulativeRank {
        return Ins(WndCumulativeRank);
    }
    static wnd = { id: WND.cumulativeRank, skin: 'RankAwardSkin', need_black: true };

    private type = 0;
    protected override readonly title = TEXT.cumulativeRank;
    protected override readonly ruleTexts = [RULES.title, RULES.text] as const;
    protected override readonly rowClass = CumulativeRankTbl;
    readonly countText = TEXT.cumulativeRankNeeds;

    get rankType(): number {
        return this.type;
    }
    get aType(): number {
        return CUMULATIVE_RANK2ACT[this.type] ?? 0;
    }

    openFor(rankType: number): void {
        this.type = rankType;
        this.OpenFor();
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACTIVITY_INFO, this.UpdateMyPosInfo);
        this.listen(Observer, EVT_SERVER_DAY, () => this.SendUserInfoMsg(0));
    }

    protected override UpdateMyPosInfo(): void {
        super.UpdateMyPosInfo();
        ui.SetText(
            this.curSkin?.myscore,
            `${CUMULATIVE_ACT_CFG[this.aType]?.rank_txt2 ?? ''}${BsnsSerInfoMgr.Ins.GetInfo(this.aType)?.curPrg1 ?? 0}`,
        );
    }
}

class CumulativeRankTbl extends BaseItemRenderer<EventRankRowSkin, RankDataInfo> {
    static skin = 'EventRankRowSkin';

    override OnDataChg(): void {
        const { rankType, aType } = WndCumulativeRank.Ins,
            { pos, name, val } = this.data,
            cfg = CUMULATIVE_ACT_CFG[aType],
            set = GetCumulativeRankGift(aType, BsnsSerInfoMgr.Ins.OpenDay);
        showEventRankRow(this.parts, {
            place: pos,
            name,
            value: `${cfg?.rank_txt3 ?? ''}${MainCommon.MoneyFormate(val)}`,
            ...awardOfPlace(rankType, pos, val, set, cfg?.rank_txt4.replace(/[（）]/g, '')),
        });
    }
}

/** The whole ranking of a day, with what each place earns. */
export class WndEightActRank extends WndRankAwardBase {
    static get Ins(): WndEightActRank {
        return Ins(WndEightActRank);
    }
    static wnd = { id: WND.eightDayFullRank, skin: 'RankAwardSkin', zVal: DEPTH.eventAwards, need_black: true };

    private type = 0;
    protected override readonly rowClass = EightActRankTbl;

    get rankType(): number {
        return this.type;
    }

    /** @param tab of `RANKING_TAB` */
    openFor(rankType: number, tab: number = RANKING_TAB.ranking): void {
        this.type = rankType;
        this.OpenFor(tab);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.curSkin) this.curSkin.frame.title = EightDayActMgr.Ins.QueryTopActRankTitle(this.type);
    }

    protected override UpdateMyPosInfo(): void {
        super.UpdateMyPosInfo();
        const page = WndEightDayCopyRank.Ins;
        ui.SetText(this.curSkin?.myscore, getValueMsg(-this.type, page.getActValue(-this.type), true, true));
    }
}

class EightActRankTbl extends BaseItemRenderer<EventRankRowSkin, RankDataInfo> {
    static skin = 'EventRankRowSkin';

    override OnDataChg(): void {
        const { pos, name, val } = this.data,
            { rankType } = WndEightActRank.Ins;
        showEventRankRow(this.parts, {
            place: pos,
            name,
            value: getValueMsg(-rankType, val, false, true),
            gift: s_pk_daypos_award.Ins.QueryAwardId(rankType, pos),
        });
    }
}
