import { Component, Group, TouchEvent, type DisplayObject, type DisplayObjectContainer, type EventDispatcher, type Skin } from '#engine';
import { ClearEvtLsn, Config, GetTime, getScreenHeight, getScreenWidth, UIEffect, UIMgr, type IEffectBase, type UIBase } from '#core';

/**
 * How a window is sized: by its parent window or the stage, up to its skin's maximum; always as the whole stage; not at
 * all.
 */
export enum SIZE_RULE {
    auto,
    stage,
    none,
}

/** What the window manager shows of a window: its skin, with the parts as properties. */
export class UISkinBase extends Component {
    layerIndex = 0;
    /** The skin is complete and the controller has made its window. */
    isLoaded = false;
    askedAt = GetTime();
    /** When the player saw it, or could aim at it if it had come by itself. */
    hearsFrom = 0;
    comesUnasked = false;
    /** A child window that waits for this one's `subWndG`. */
    subWndObj: UISkinBase | null = null;
    /** Margin on either side. */
    private inset = 0;

    /** @param _zID place in the drawing order; without one the id counts */
    constructor(
        readonly ID: number,
        readonly _zID: number | undefined,
        readonly mControl: UIBase<any>,
        readonly sizeAdapter?: SIZE_RULE,
    ) {
        super();
        this.touchEnabled = false;
    }

    /** It has closed, or the window around it, and is still to be seen. */
    get isOver(): boolean {
        for (let it: DisplayObject | null = this; it; it = it._parent)
            if (it instanceof UISkinBase && !UIMgr.Ins.IsWndOpn(it.ID)) return true;
        return false;
    }

    /** A tap on the closing button means the window beneath, also while this one still fades. */
    override hitTest(stageX: number, stageY: number): DisplayObject | null {
        return UIMgr.Ins.IsWndOpn(this.ID) ? super.hitTest(stageX, stageY) : null;
    }

    /** The smaller, the further in front. */
    get zID(): number {
        return (this._zID || this.ID) + this.layerIndex;
    }

    /** Moves the window far back or, with a negative value, far to the front, at the next change of order. */
    SetLayerIndex(n: number): void {
        this.layerIndex = n > 0 ? 10000 + n : n < 0 ? n - 10000 : 0;
    }

    GetLayerIndex(): number {
        return this.layerIndex;
    }

    /**
     * Sizes the window for its current parent. Inside another window it fills the container; on a stage
     * wider than its skin's maximum it is centred.
     */
    fitStage(): void {
        const rule = this.sizeAdapter;
        this.invalidateState();
        if (rule === SIZE_RULE.none) return;
        const isInside = rule !== SIZE_RULE.stage && this._parent instanceof Group,
            stage = getScreenWidth();
        const width = rule === SIZE_RULE.stage ? stage : Math.min(stage, this._skin?.maxWidth ?? stage),
            inset = isInside ? 0 : (stage - width) / 2;
        this.percentWidth = this.percentHeight = isInside ? 100 : NaN;
        this.width = isInside ? NaN : width;
        this.height = isInside ? NaN : getScreenHeight();
        this.x += inset - this.inset;
        this.inset = inset;
    }

    override setSkin(skin: Skin | null): void {
        super.setSkin(skin);
        if (skin) this.fitStage();
    }

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        this.mControl.partAdded(name, part);
        if (/^(close|back)/.test(name)) (part as EventDispatcher).addEventListener?.(TouchEvent.TAP, () => this.mControl.SimpleClose());
        else if (name === 'subWndG') this.placeChild(part);
        Config.UI_PART_ADDED_CB?.(name, part);
    }

    override partRemoved(name: string, part: any): void {
        super.partRemoved(name, part);
        this.mControl.partRemoved(name, part);
        Config.UI_PART_REMOVED_CB?.(name, part);
        // A part that the controller still holds must not keep the whole skin alive, nor what stood in it.
        (part as DisplayObject)._parent?.removeChild(part);
        (part as Partial<DisplayObjectContainer>).removeChildren?.();
    }

    private placeChild(group: Group): void {
        const child = this.subWndObj;
        this.subWndObj = null;
        // It may have been closed meanwhile.
        if (child?._parent !== this) return;
        group.addChild(child);
        child.fitStage();
    }

    /** The wide layout leaves out what is named "webgame". */
    override addChildAt<T extends DisplayObject>(child: T, index: number): T {
        if (Config.WEB_GAME && child._name.includes('webgame')) return undefined as unknown as T;
        return super.addChildAt(child, index);
    }

    /** A window that belongs into another one may have a state "alone", for when it stands by itself. */
    override getCurrentState(): string {
        const state = this.mControl.GetDefState(),
            skin = this._skin;
        if (!skin) return super.getCurrentState();
        if (skin.hasState('alone') && !(this._parent instanceof Group)) return 'alone';
        return skin.hasState(state) ? state : skin.currentState;
    }

    /** Detaches the skin from its controller. */
    ReleaseRes(): void {}

    AddEffectFront(partName: string, effectName: string, posMode = 1, times = -1): IEffectBase | null {
        return UIEffect.AddEffectFront(partOf(this, partName), effectName, posMode, times);
    }

    AddModel(partName: string, name: string, action: string, times = -1): IEffectBase | null {
        return UIEffect.AddModel(partOf(this, partName), name, action, times);
    }

    DelSeqAni(partName: string, tag?: string): void {
        UIEffect.DelSeqAni(partOf(this, partName), tag);
    }

    QueryEffect(partName: string, tag: string): IEffectBase | null {
        return UIEffect.QueryEffect(partOf(this, partName), tag);
    }

    RemoveAllUIEvt(object: DisplayObject): void {
        ClearEvtLsn(object);
    }
}

/** Not a method: a skin may have a part of any name. */
function partOf(skin: UISkinBase, name: string): DisplayObject | undefined {
    return (skin as unknown as Record<string, DisplayObject | undefined>)[name];
}
