import { reportFault, TouchEvent, Tween, type TweenGroup } from '#engine';
import { ilog, Message, UIMgr, type UISkinBase } from '#core';

/** The skin holder of a window together with the parts of its skin. */
export type WindowSkin<S> = UISkinBase & S;

type PartEvent = (event: any) => void;

/**
 * Controller of a window. There is one for each window class, and it outlives its skins: `OnCreateWindow` runs once for
 * each skin, `OnInit` on each showing, `OnUpdateUI` on each refresh, `OnHideWindow` and `OnClosed` on closing, `OnDestroy`
 * with the last skin.
 * @typeParam S parts of its skin
 */
export class UIBase<S = object> {
    defState = '';
    /** It stays as it is when the player returns to the login: what another window remembers belongs to him alone. */
    readonly outlivesLogin: boolean = false;
    _isShow = false;
    _curSkin: WindowSkin<S> | null = null;
    /** Former values of the fields into which `OnCreateWindow` has put objects: they hold parts of the skin, and go with it. */
    private beforeSkin: object = {};

    /** The skin while the window shows: parts of a hidden window can't be reached. */
    get curSkin(): WindowSkin<S> | null {
        return this._isShow ? this._curSkin : null;
    }

    SetLayerIndex(n: number): void {
        this.curSkin?.SetLayerIndex(n);
    }

    GetLayerIndex(): number {
        return this.curSkin?.GetLayerIndex() ?? 0;
    }

    /** The skin, shown or not. */
    GetCurSkinF(): WindowSkin<S> | null {
        return this._curSkin;
    }

    /** After a failure: the window stays open, but is not shown. */
    OnCreateError(): void {
        try {
            const skin = this._curSkin;
            this._isShow = false;
            if (!skin) return;
            skin.removeEventListener('complete', this.OnCreateComplete, this);
            UIMgr.Ins.OnCreateComplete(skin.ID);
        } catch (e) {
            ilog.Print('uibase OnCreateError crash...');
            reportFault(e);
        }
    }

    /** The skin is complete, and has been laid out once. */
    OnCreateComplete(): void {
        const skin = this._curSkin;
        if (!skin || UIMgr.Ins.QuerySkin(skin.ID) !== skin) return;
        this.guarded('OnCreateComplete', () => {
            this._isShow = true;
            const before = new Map(Object.entries(this));
            this.OnCreateWindow();
            const made = Object.entries(this).filter(([name, value]) => value instanceof Object && value !== before.get(name));
            this.beforeSkin = Object.fromEntries(made.map(([name]) => [name, before.get(name)]));
            this.OnShowWindow(false, true);
            skin.subWndObj = null;
            skin.isLoaded = true;
            skin.removeEventListener('complete', this.OnCreateComplete, this);
            UIMgr.Ins.OnResLoadSuc(skin.skinName);
            UIMgr.Ins.OnCreateComplete(skin.ID);
        });
    }

    /** @param force runs `OnInit` also when the window shows already */
    ForShowWindow(force: boolean): void {
        const wasShown = this._isShow;
        this._isShow = true;
        this.OnShowWindow(wasShown, force);
    }

    ForHideWindow(): void {
        if (!this._isShow) return;
        // An exception here must not keep the window on the screen.
        try {
            this.RemoveTw();
            this.OnHideWindow();
        } catch (e) {
            ilog.Print('uibase OnHideWindow crash...');
            reportFault(e);
        }
        this._isShow = false;
    }

    RemoveTw(): void {
        this.openingTween()?.stop();
    }

    IsSkinShow(): boolean {
        return this._isShow;
    }

    setCurSkin(skin: WindowSkin<S> | null): void {
        const old = this._curSkin;
        if (!skin && old) {
            old.ReleaseRes();
            old.skinName = null;
            Object.assign(this, this.beforeSkin);
        }
        this._curSkin = skin;
        if (!skin) this._isShow = false;
    }

    OnDestroy(): void {}

    OnShowWindow(wasShown: boolean, force: boolean): void {
        this.guarded('OnShowWindow', () => {
            if (force || !wasShown) {
                this.OnShowPlayTw();
                this.OnInit();
            }
            this.OnUpdateUI();
        });
    }

    /** Plays the opening tween of the skin, its tween group `sT`. */
    OnShowPlayTw(): void {
        const tween = this.openingTween();
        if (!tween) return;
        for (const item of tween.items) Tween.removeAll(item.target);
        tween.play(0);
    }

    OnSkinChange(): void {}

    /** Once for each skin: add listeners to its parts. */
    OnCreateWindow(): void {}

    /** On each opening: add event listeners and timers. */
    OnInit(): void {}

    OnUpdateAtRcLoad(): void {
        this.OnUpdateUI();
    }

    /** On each opening and refresh: show what the managers hold. */
    OnUpdateUI(): void {}

    /** On closing: undo what `OnInit` set up. */
    OnHideWindow(): void {}

    /** After closing: what follows from it, such as the next notice or a mark that this one was seen. Not on a return to the login. */
    OnClosed(): void {}

    /** In place of `OnClosed` when it was closed before its skin had come: what must follow all the same leads there. */
    OnUnseen(): void {}

    partRemoved(_name: string, _part: any): void {}
    partAdded(_name: string, _part: any): void {}

    /** Shows a state of the skin, if it has that one. */
    setCurState(state: string, _flag = true, onChanged?: PartEvent | null, thisObj?: unknown): void {
        this.defState = state;
        const skin = this._curSkin;
        if (!skin) return;
        if (onChanged) skin.addEventListener('stateChanged', onChanged, thisObj ?? this);
        skin.invalidateState();
    }

    SimpleClose(): void {
        const skin = this.curSkin;
        if (skin) UIMgr.Ins.CloseWindow(skin.ID);
    }

    GetDefState(): string {
        return this.defState;
    }

    AddEvter(partName: string, handler: PartEvent, eventType: string = TouchEvent.TAP, thisObj: unknown = this): void {
        this.partOf(partName)?.addEventListener(eventType, handler, thisObj);
    }

    GetCtrlItem(partName: string, key: string): any {
        return this.partOf(partName)?.[key];
    }

    protected partOf(name: string): any {
        return (this.curSkin as Record<string, any> | null)?.[name];
    }

    private openingTween(): TweenGroup | undefined {
        return (this._curSkin as { sT?: TweenGroup } | null)?.sT;
    }

    /** A window whose lifecycle method throws is hidden; the other windows keep working. */
    private guarded(hook: string, run: () => void): void {
        try {
            Message.query(run);
        } catch (e) {
            ilog.Print(`uibase ${hook} crash...`);
            if (this._curSkin) this._curSkin.visible = false;
            reportFault(e);
        }
    }
}
