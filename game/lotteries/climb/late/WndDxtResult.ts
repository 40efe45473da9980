import { Ins } from '#core';
import { ATTR, BattleMgr, CLIMB, DxtMgr, MainCommon, ownAttr, ui, WND, WndBase } from '#game';
import type { ClimbResultSkin } from '#types';
import { TEXT } from '#texts';

const SCORE_ITEM = { [CLIMB.first]: 711, [CLIMB.second]: 712 };
const SHOWN_MS = 2000;

/** The result of a challenge on a floor of the climb. It closes by itself. */
export class WndDxtResult extends WndBase<ClimbResultSkin> {
    static get Ins(): WndDxtResult {
        return Ins(WndDxtResult);
    }
    static wnd = { id: WND.climbingResult, skin: 'ClimbResultSkin', ani: true };

    private score = 0;

    /** What the challenge has brought, which is told before the battle's end. */
    setScore(score: number): void {
        this.score = score;
        if (this.IsSkinShow()) this.OnUpdateUI();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.dack_item1, e => MainCommon.ShowItemTip(e));
    }

    override OnInit(): void {
        super.OnInit();
        // The toasts of what else was won come afterwards.
        this.holdGains();
        this.every(SHOWN_MS, this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            { targetId, curmapId } = DxtMgr.Ins,
            // A report is about the challenger, and the player may be the one who was challenged. Then he stays on his floor.
            isDefence = targetId === ownAttr(ATTR.id),
            isWon = BattleMgr.Ins.isWin !== isDefence;
        ui.ShowCtrl(skin?.winG, isWon);
        ui.ShowCtrl(skin?.failG, !isWon);
        ui.SetStr(skin?.won, isDefence ? TEXT.climbDefenceWon : TEXT.climbChallengeWon);
        ui.SetStr(skin?.lost, isDefence ? TEXT.climbDefenceLost : TEXT.climbChallengeLost);
        ui.ShowCtrl(skin?.dack_item1, this.score > 0);
        if (this.score) MainCommon.SetItemById(skin?.dack_item1, SCORE_ITEM[DxtMgr.Ins.CheckEtype(curmapId)], this.score);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.score = 0;
    }
}
