import { clearTimeout, Component, type Skin } from '#engine';
import { FrmPlixPath } from '#core';
import type { AttrFlyWndMgrBase } from '#game';

/** Kinds of small windows that fly up. */
export enum ATTR_FLY {
    text,
    attr,
}

export interface AttrTipData {
    text: string;
    textColor: number;
    strokeColor: number;
}

export interface CardAttrUpData {
    /** Name of the attribute. */
    desc: string;
    value: number;
    /** The value is in hundredths of a percent. */
    isRate?: boolean;
}

export interface AttrFlyWndData {
    wndType: ATTR_FLY;
    raw_data: AttrTipData | CardAttrUpData;
}

export enum E_ACT_STATE {
    INVALID,
    READY,
    FLY,
    FIXED,
    ADJUST,
    DIE,
}

/** A small window that flies up. It takes no touches, and stays hidden until its size is known. */
export class AttrFlyWndBase<S = object, D = unknown> extends Component {
    wndSkinName = '';
    act_state = E_ACT_STATE.INVALID;
    /** Engine time at which it reached its slot. */
    fix_time = 0;
    /** The timeout that ends its life. */
    life = 0;
    private data: AttrFlyWndData | null = null;

    constructor() {
        super();
        this.touchEnabled = this.touchChildren = false;
        this.addEventListener('complete', this.report, this);
        this.addEventListener('creationComplete', this.report, this);
    }

    setWndData(data: AttrFlyWndData): void {
        this.data = data;
        this.visible = false;
        if (this._skin) this.report();
        else this.skinName = FrmPlixPath(this.wndSkinName);
    }

    override setSkin(skin: Skin | null): void {
        super.setSkin(skin);
        if (skin) this.updateUI();
    }

    private updateUI(): void {
        if (this.data) this.fill(this as unknown as S, this.data.raw_data as D);
    }

    protected fill(_parts: S, _data: D): void {}

    private report(): void {
        if (this.act_state !== E_ACT_STATE.READY || !this._parent || !this._skin) return;
        this.updateUI();
        if (!this.width || !this.height) return;
        this.visible = true;
        (this._parent as AttrFlyWndMgrBase).createSkinComplete(this);
    }

    _onDelete(): void {
        clearTimeout(this.life);
        this._parent?.removeChild(this);
        this.data = null;
        this.act_state = E_ACT_STATE.INVALID;
    }
}
