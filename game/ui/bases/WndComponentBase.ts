import type { WindowSkin } from '#core';
import { WndBase } from '#game';

type ComponentClass<T extends WndComponentBase<any> = WndComponentBase<any>> = new () => T;

/** A window composed of components, each of which controls a section of the skin. */
export class WndComponentBase<S> extends WndBase<S> {
    /** Part of the host's skin that this component uses as its `curSkin`. */
    subskinName = '';
    /** Whether this window refreshes its components. */
    enableAutoUpdateComponent = true;
    /** Whether this component is refreshed with its host. */
    enableUpdateFromHost = false;
    private readonly _componentClses = this.ComponentClses;
    readonly componentInsts = (this._componentClses ?? []).map(type => new type());

    get ComponentClses(): ComponentClass[] | undefined {
        return undefined;
    }

    override get curSkin(): WindowSkin<S> | null {
        const skin = super.curSkin;
        return this.subskinName ? ((skin as Record<string, any> | null)?.[this.subskinName] ?? null) : skin;
    }

    getComponent<T extends WndComponentBase<any>>(type: ComponentClass<T>): T | undefined {
        return this.componentInsts[this._componentClses?.indexOf(type) ?? -1] as T | undefined;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const c of this.componentInsts) {
            c.setCurSkin(this.curSkin);
            c._isShow = true;
            c.OnCreateWindow();
        }
    }

    override OnInit(): void {
        super.OnInit();
        for (const c of this.componentInsts) {
            c._isShow = true;
            c.OnInit();
        }
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        if (this.enableAutoUpdateComponent) for (const c of this.componentInsts) if (c.enableUpdateFromHost) c.OnUpdateUI();
    }

    override stopListening(): void {
        super.stopListening();
        for (const c of this.componentInsts) c.stopListening();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        for (const c of this.componentInsts) c.ForHideWindow();
    }

    override OnClosed(): void {
        super.OnClosed();
        for (const c of this.componentInsts) c.OnClosed();
    }

    override OnDestroy(): void {
        super.OnDestroy();
        for (const c of this.componentInsts) {
            c.OnDestroy();
            c._curSkin = null;
        }
    }
}
