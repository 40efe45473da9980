import { Component, Ease, Tween, type DisplayObject } from '#engine';
import { FrmPlixPath, getScreenHeight, getScreenWidth, RandGet } from '#core';
import { HB_TIME, SCREEN_WINDOWS, ui, WND, WndTopLayer1 } from '#game';
import { getRedType, HBdropMgr, type DropHbData } from '#late';

const WIDTH = 126,
    HEIGHT = 159;

/** An envelope that falls over the screen until it is tapped. */
export class UIHongbaoDrop extends Component {
    constructor(private readonly envelope: DropHbData) {
        super();
    }

    fall(): void {
        const { envelope } = this;
        this.includeInLayout = false;
        this.skinName = FrmPlixPath('hongbao_2skin');
        this.currentState = `look${getRedType(envelope.nType)}`;
        this.addEventListener('touchTap', this.Open, this);
        HBdropMgr.Ins.setHBCtrl(envelope.hbid, this);
        WndTopLayer1.Ins.Layer.addChild(this);
        this.x = RandGet(getScreenWidth() - WIDTH);
        this.y = -HEIGHT;
        Tween.get<UIHongbaoDrop>(this)
            .to({ x: RandGet(getScreenWidth() - WIDTH), y: getScreenHeight() }, HB_TIME, Ease.quadInOut)
            .call(this.Close, this);
    }

    /** Over a window a tap is meant for what lies there. */
    override hitTest(x: number, y: number): DisplayObject | null {
        return ui.checkAllowWins(SCREEN_WINDOWS) ? super.hitTest(x, y) : null;
    }

    Open(): void {
        ui.openFor(WND.envelopeGrab, this.envelope);
        this.Close();
    }

    Close(): void {
        Tween.removeAll(this);
        this.parent?.removeChild(this);
        HBdropMgr.Ins.setHBCtrl(this.envelope.hbid, null);
    }
}
