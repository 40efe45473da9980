import { Ins, Observer } from '#core';
import { EVT_JOB_TRANSFER, MainCommon, nextJobStage, ui, WND, WndBase } from '#game';
import type { JobGiftSkin } from '#types';
import { TEXT } from '#texts';

/** The gift of the next stage. */
export class WndJobChangeGift extends WndBase<JobGiftSkin> {
    static get Ins(): WndJobChangeGift {
        return Ins(WndJobChangeGift);
    }
    static wnd = { id: WND.jobTransferGift, skin: 'JobGiftSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('buy', this.SimpleClose);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_JOB_TRANSFER, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { emblem, gift } = nextJobStage();
        ui.SetImg(this.curSkin?.emblem, emblem);
        ui.SetStr(this.curSkin?.desc, TEXT.nextTransferAwardsHint);
        MainCommon.ShowGiftAuto(gift, this.curSkin, 'item');
    }
}
