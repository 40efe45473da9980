import { Component, Ease, player, Tween, type DisplayObject } from '#engine';
import { FrmPlixPath, getScreenHeight, getScreenWidth, RandGet, UIMgr, UISkinBase, WND_CLOSEALL_ESC } from '#core';
import { HB_TIME, isMapCovered, ui, WND, WndTopLayer1 } from '#game';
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
        // The envelope is hidden where it can't be tapped.
        Tween.get<UIHongbaoDrop>(this, { onChange: () => (this.visible = !isMapCovered()) })
            .to({ x: RandGet(getScreenWidth() - WIDTH), y: getScreenHeight() }, HB_TIME, Ease.quadInOut)
            .call(this.Close, this);
    }

    /** Over a window a tap is meant for the window, but not over the bars and panels that stay on the screen. */
    override hitTest(x: number, y: number): DisplayObject | null {
        const part = UIMgr.Ins.hitTest(x, y),
            layer = part && player.touch.layerOf(part),
            isOverWindow = isMapCovered() || (layer instanceof UISkinBase && !WND_CLOSEALL_ESC[layer.ID]);
        return isOverWindow ? null : super.hitTest(x, y);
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
