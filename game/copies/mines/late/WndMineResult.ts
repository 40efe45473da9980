import { Ins } from '#core';
import { DEPTH, ui, WND } from '#game';
import { getMineBattleTypeStr, MineMgr, VQMsbPkInfoMgr, WndSendaiResult } from '#late';
import { TEXT } from '#texts';

/** The result of a fight for a mine. It leads back to the mine. */
export class WndMineResult extends WndSendaiResult {
    static override get Ins(): WndMineResult {
        return Ins(WndMineResult);
    }
    static override wnd = { id: WND.mineResult, skin: 'SeriesResultSkin', zVal: DEPTH.battleResult, need_black: true };

    override OnInit(): void {
        super.OnInit();
        // A fight of the server war that never began may have left its rival.
        VQMsbPkInfoMgr.Ins.takeTarget();
    }

    protected override whatWasFought(isWin: boolean): string {
        return getMineBattleTypeStr(MineMgr.Ins.getCurMineBattleType()) + ui.text(TEXT.mineFightWon + Number(!isWin));
    }

    protected override scoreText(won: number, lost: number): string {
        return `${won}:${lost}`;
    }

    /** The result stays until the player has read it. */
    protected override onTick(): void {
        ui.SetBtnText(this.curSkin?.award, ui.text(TEXT.backToMines));
    }

    protected override goBack(): void {
        MineMgr.Ins.onBattleEndShow();
    }
}
