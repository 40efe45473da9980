import { ItemRenderer, TouchEvent, type EventDispatcher } from '#engine';
import { FrmPlixPath, UISkinBase, type UIBase } from '#core';
import { MyList, onUIBasePartAdded, type PartListener } from '#game';

/**
 * Base of the game's list rows. `static skin` in the class names their skin; `OnDataChg` shows the row's data;
 * `OnCreateTbl` adds the listeners, once. `OnDataChg` may run before it.
 * @typeParam S parts of its skin @typeParam D what a row shows
 */
export class BaseItemRenderer<S, D = any> extends ItemRenderer {
    private isDrawn = false;

    constructor() {
        super();
        this.addEventListener('creationComplete', this.onComplete, this);
    }

    override get data(): D {
        return this._data;
    }
    override set data(v: D) {
        this._setData(v);
    }

    /** The parts of the skin. In `OnDataChg` and `OnCreateTbl` they exist and are measured. */
    get parts(): S {
        return this as unknown as S;
    }

    AddEvt(partName: keyof S & string, handler: PartListener, thisObj: unknown = this, eventType: string = TouchEvent.TAP): void {
        this.AddEvtObj((this as Record<string, any>)[partName], handler, thisObj, eventType);
    }

    AddEvtObj(
        object: EventDispatcher | null | undefined,
        handler: PartListener,
        thisObj: unknown = this,
        eventType: string = TouchEvent.TAP,
    ): void {
        object?.addEventListener(eventType, handler, thisObj);
    }

    override partAdded(name: string, part: any): void {
        super.partAdded(name, part);
        onUIBasePartAdded(name, part);
    }

    /** Name of the skin, for a row that chooses it by itself. */
    set mySkin(name: string) {
        this.skinName = FrmPlixPath(name);
    }

    override _ensureSkin(): void {
        const { skin } = this.constructor as { skin?: string };
        if (skin && !this._skinAsked) this.mySkin = skin;
        super._ensureSkin();
    }

    override dataChanged(): void {
        if (!this._skin) return;
        if (!this.isDrawn) this.validateNow();
        this.isDrawn = true;
        this.OnDataChg();
    }

    OnDataChg(): void {}
    OnCreateTbl(): void {}
    OnSelectedChange(_selected: boolean): void {}

    private onComplete(): void {
        if (this._data != null) {
            if (!this.isDrawn) this.dataChanged();
            // The row was selected before there were parts to show it.
            if (this._selected) this.OnSelectedChange(true);
        }
        this.OnCreateTbl();
        this.removeEventListener('creationComplete', this.onComplete, this);
    }

    /** The window that shows the row. */
    GetCtrlClass(): UIBase<any> | null {
        let p = this._parent;
        for (let i = 0; p && i < 10; i++, p = p._parent) if (p instanceof UISkinBase) return p.mControl;
        return null;
    }

    getDataIndex(): number {
        return this._parent instanceof MyList ? (this._parent.dataProvider?.getItemIndex(this._data) ?? -1) : -1;
    }

    isFirstItem(): boolean {
        return this.getDataIndex() === 0;
    }

    isLastItem(): boolean {
        const all = this._parent instanceof MyList ? this._parent.dataProvider : null;
        return !!all && this.getDataIndex() === all.length - 1;
    }
}
