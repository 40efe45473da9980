import { Ins, Observer } from '#core';
import {
    ATTR,
    EVT_EXP_BALL,
    EVT_EXP_RETURN,
    EVT_OFFLINE_REPORT,
    EVT_RELOGIN,
    ExpBallMgr,
    ExpReturnMgr,
    FLAG,
    FlagBase,
    GOAL_CATEGORY,
    type FlagTriggers,
} from '#game';

/** The keys of `ExpBallFlag`; `take` is never lit. */
export const EXP_BALL_DOT = { receive: 0, take: 1, income: 2, unseen: 3 } as const;
const FREE = 0;

/** The experience ball, and the offline income of its privilege. */
export class ExpBallFlag extends FlagBase {
    static get Ins(): ExpBallFlag {
        return Ins(ExpBallFlag);
    }

    override flagID = FLAG.expBall;

    private month_card_clicked = false;
    private exp_ball_clicked = false;

    constructor() {
        super();
        Observer.addEventListener(EVT_RELOGIN, () => (this.month_card_clicked = this.exp_ball_clicked = false));
    }

    setMonthCardClicked(isClicked: boolean): void {
        if (isClicked !== this.month_card_clicked) this.Notify();
        this.month_card_clicked = isClicked;
    }

    setExpBallClicked(isClicked: boolean): void {
        if (isClicked !== this.exp_ball_clicked) this.Notify();
        this.exp_ball_clicked = isClicked;
    }

    protected override triggers(): FlagTriggers {
        return {
            attrs: [ATTR.level, ATTR.roleRank, ATTR.vipLevel],
            events: [EVT_EXP_BALL, EVT_OFFLINE_REPORT],
            achievementCategories: [GOAL_CATEGORY.privileges],
        };
    }

    override UpdateOp(): void {
        this.Reset();
        const ball = ExpBallMgr.Ins;
        if (!ball.isOpen()) return;
        this.Set(ball.isAccessible(FREE, true, false), EXP_BALL_DOT.receive);
        this.Set(ball.hasPrivilegeOfflineInfo() && (ball.hasOfflinePrivilege() || !this.month_card_clicked), EXP_BALL_DOT.income);
        this.Set(!this.exp_ball_clicked, EXP_BALL_DOT.unseen);
    }
}

/** Missed experience can be taken back. */
export class ExpReturnFlag extends FlagBase {
    static get Ins(): ExpReturnFlag {
        return Ins(ExpReturnFlag);
    }

    override flagID = FLAG.expReturn;

    protected override triggers(): FlagTriggers {
        return { events: [EVT_EXP_RETURN] };
    }

    override UpdateOp(): void {
        this.Set(ExpReturnMgr.Ins.CanGetExpReturn());
    }
}
