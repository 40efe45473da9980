import { Component, type Skin } from '#engine';
import { FrmPlixPath } from '#core';
import type { CFlyWndMgrBase, FLY_WND, FlyWndData } from '#game';

/** A toast. It takes no touches, and stays hidden until its size is known. */
export class FlyWndBase<K extends FLY_WND, S> extends Component {
    private isPlaced = false;

    /** @param animate pops in @param anySize shows also without a size of its own */
    constructor(
        private readonly data: FlyWndData<K>,
        skin: string,
        private readonly animate = false,
        private readonly anySize = false,
    ) {
        super();
        this.touchEnabled = this.touchChildren = this.visible = false;
        this.addEventListener('complete', this.onReady, this);
        this.addEventListener('creationComplete', this.onReady, this);
        this.skinName = FrmPlixPath(skin);
    }

    getWndData(): FlyWndData<K> {
        return this.data;
    }

    override setSkin(skin: Skin | null): void {
        super.setSkin(skin);
        if (skin) this.fill(this as unknown as S, this.data.wndData);
    }

    /** Shows the data on the parts of the skin. */
    protected fill(_parts: S, _data: FlyWndData<K>['wndData']): void {}

    private onReady(): void {
        if (this.isPlaced || !this._parent || (!this.anySize && !(this.width && this.height))) return;
        this.isPlaced = this.visible = true;
        (this._parent as CFlyWndMgrBase).createSkinComplete(this, this.animate);
    }
}
