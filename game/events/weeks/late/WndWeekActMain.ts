import { Ins, Observer, type WND_REG } from '#core';
import { DEPTH, EVT_WEEK_ACTIVITIES, Flag, FLAG, s_week_activity, WEEK_ACT_RANK_IMG, WEEK_EXPEDITION_ACT_RANK_IMG, WND } from '#game';
import { isIn, WEEK_BUTTON, WEEK_IDS, WeekActivityMgr, WndPageHub, type HubPage, type WeekActBtnData, type WeekKind } from '#late';
import { TEXT } from '#texts';

/** How often the open hub asks for the player's progress, which its pages and their dots show. */
const ASK_MS = 3000;

/** The hub of a kind of week: its activities and their rankings. */
export class WndWeekActMain extends WndPageHub {
    static get Ins(): WndWeekActMain {
        return Ins(WndWeekActMain);
    }
    static wnd: WND_REG = { id: WND.recruitWeekHub, skin: 'PageHubSkin', zVal: DEPTH.hub, need_black: true };

    protected readonly title: number = TEXT.recruitingWeek;
    protected readonly kind: WeekKind = 1;
    protected readonly windows = {
        tiers: WND.recruitWeekLamps,
        rewards: WND.recruitWeekRewards,
        welfare: WND.recruitWeekWelfare,
        ranking: WND.recruitWeekRank,
    } as Record<'tiers' | 'rewards' | 'welfare' | 'ranking', number>;
    protected readonly rankLook: { txt: string } = WEEK_ACT_RANK_IMG;

    private windowOf({ btnType, typeId }: WeekActBtnData): number {
        const ids = WEEK_IDS[this.kind],
            { windows } = this;
        if (btnType === WEEK_BUTTON.ranking) return windows.ranking;
        return typeId === ids.welfare ? windows.welfare : isIn(typeId, ids.rewards) ? windows.rewards : windows.tiers;
    }

    /** An activity's key is its id, a ranking's its rank type. */
    protected get pages(): HubPage[] {
        return WeekActivityMgr.Ins.getActArr(this.kind).map(button => {
            const { typeId, btnType } = button,
                row = s_week_activity.Ins.Query(typeId),
                wnd = this.windowOf(button),
                // The lamps stand on the page of the tiers.
                shown = wnd === this.windows.tiers ? [typeId, WeekActivityMgr.Ins.findAct(this.kind, 'lamps')] : [typeId];
            return {
                key: typeId,
                label: btnType === WEEK_BUTTON.ranking ? this.rankLook.txt : (row?.txtDesc ?? ''),
                icon: btnType === WEEK_BUTTON.ranking ? 'act_rank_png' : (row?.btnImg ?? ''),
                wnd,
                args: () => [typeId],
                dots: [FLAG.weekAct],
                lit: () => shown.some(id => Flag.Get(FLAG.weekAct, this.kind, btnType, id)),
            };
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_WEEK_ACTIVITIES, this.OnUpdateUI);
        WeekActivityMgr.Ins.sendMsg();
        this.every(ASK_MS, () => WeekActivityMgr.Ins.askFor(WeekActivityMgr.Ins.getAllActArr(this.kind)));
    }
}

export class WndWeekExpeditionActMain extends WndWeekActMain {
    static override get Ins(): WndWeekExpeditionActMain {
        return Ins(WndWeekExpeditionActMain);
    }
    static override wnd: WND_REG = { id: WND.expeditionWeekHub, skin: 'PageHubSkin', zVal: DEPTH.hub, need_black: true };

    protected override readonly title = TEXT.explorationWeek;
    protected override readonly kind = 2;
    protected override readonly windows = {
        tiers: WND.expeditionWeekLamps,
        rewards: WND.expeditionWeekRewards,
        welfare: WND.expeditionWeekWelfare,
        ranking: WND.expeditionWeekRank,
    };
    protected override readonly rankLook = WEEK_EXPEDITION_ACT_RANK_IMG;
}
