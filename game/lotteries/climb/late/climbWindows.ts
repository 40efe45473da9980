// The windows of the climb's two runs. Each pair differs only in what `CLIMB_WINDOWS` says.
import { Ins } from '#core';
import { CLIMB, s_achieve, WND } from '#game';
import { CLIMB_WINDOWS, ClimbBarBase, ClimbOverBase, GoalListBase } from '#late';
import { TEXT } from '#texts';

export class WndDengXianAct extends ClimbBarBase {
    static get Ins(): WndDengXianAct {
        return Ins(WndDengXianAct);
    }
    static wnd = { id: WND.climbingBar, ...ClimbBarBase.options };
    protected readonly run = CLIMB.first;
}

export class WndFengshenAct extends ClimbBarBase {
    static get Ins(): WndFengshenAct {
        return Ins(WndFengshenAct);
    }
    static wnd = { id: WND.secondClimbingBar, ...ClimbBarBase.options };
    protected readonly run = CLIMB.second;
}

export class WndDengXianOver extends ClimbOverBase {
    static get Ins(): WndDengXianOver {
        return Ins(WndDengXianOver);
    }
    static wnd = { id: WND.climbingOver, skin: 'ClimbOverSkin', need_black: true };
    protected readonly run = CLIMB.first;
}

export class WndFengshenOver extends ClimbOverBase {
    static get Ins(): WndFengshenOver {
        return Ins(WndFengshenOver);
    }
    static wnd = { id: WND.secondClimbingOver, skin: 'ClimbOverSkin', need_black: true };
    protected readonly run = CLIMB.second;
}

export class WndDengXianAward extends GoalListBase {
    static get Ins(): WndDengXianAward {
        return Ins(WndDengXianAward);
    }
    static wnd = { id: WND.climbingGifts, skin: 'GoalListSkin', need_black: true };
    protected readonly title = TEXT.climbScoreAwards;
    protected get category(): number {
        return s_achieve.Ins.Ach2Cate(this.achieveType) ?? 0;
    }
    protected override get achieveType(): number {
        return CLIMB_WINDOWS[CLIMB.first].goals();
    }
}

/** Each weekday has goals of its own. */
export class WndFengshenAward extends GoalListBase {
    static get Ins(): WndFengshenAward {
        return Ins(WndFengshenAward);
    }
    static wnd = { id: WND.secondClimbingGifts, skin: 'GoalListSkin', need_black: true };
    protected readonly title = TEXT.climbScoreAwards;
    protected get category(): number {
        return s_achieve.Ins.Ach2Cate(this.achieveType) ?? 0;
    }
    protected override get achieveType(): number {
        return CLIMB_WINDOWS[CLIMB.second].goals();
    }
}
