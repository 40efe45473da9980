import { Ins, Observer } from '#core';
import { EVT_WHEEL_POINTS, RANK_TYPE, ui, WND } from '#game';
import { VQRouletteRecordMgr, WndRankAwardBase } from '#late';
import { TEXT } from '#texts';

/** Players by their points of the lucky wheel, and what the places earn. */
export class WndRouletteRank extends WndRankAwardBase {
    static get Ins(): WndRouletteRank {
        return Ins(WndRouletteRank);
    }
    static wnd = { id: WND.luckyWheelRank, skin: 'RankAwardSkin', need_black: true };

    protected override readonly isAcrossServers = true;
    protected override readonly title = TEXT.luckyWheelRanking;
    protected get rankType(): number {
        return RANK_TYPE.luckyWheel;
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_WHEEL_POINTS, this.UpdateMyPosInfo);
    }

    protected override UpdateMyPosInfo(): void {
        super.UpdateMyPosInfo();
        ui.SetStr(this.curSkin?.myscore, TEXT.ownRankScore, VQRouletteRecordMgr.Ins.GetPoint());
    }

    protected override scoreText(points: number): string {
        return ui.text(TEXT.wheelRankScore, points);
    }
}
