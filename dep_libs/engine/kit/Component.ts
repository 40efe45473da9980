import { reportFault } from '../base/report';
import type { DisplayObject } from '../display/DisplayObject';
import type { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { kitHooks } from './kitHooks';
import { compileSkin } from './skin/compileSkin';
import { Skin, type SkinClass } from './skin/Skin';
import { findSkin, loadSkin } from './skin/skinRegistry';
import { UIContainer } from './UIContainer';
import { Step } from './Validator';

/** A class, a skin, a name or a markup text. */
export type SkinName = SkinClass | Skin | string | null;

/** Up to this size, cells and cards pale while a finger is on them; larger things have their own answer. */
const CELL_SIZE = 180;
const PRESSED_ALPHA = 0.65;

/** Wears a skin, whose parts become properties of the component under their ids. */
export class Component extends UIContainer {
    _skinName: SkinName = null;
    _skin: Skin | null = null;
    /** The skin is being fetched. */
    _skinComes = false;
    /** A skin was put on since "complete" was sent. */
    _skinIsNew = false;
    _skinAsked = false;
    _enabled = true;
    _forcedState = '';
    _stateDue = false;

    constructor() {
        super();
        this._touchEnabled = true;
    }

    get skin(): Skin | null {
        return this._skin;
    }

    /** A skin that is known is put on at once; any other is fetched first. No value takes the skin off. */
    get skinName(): SkinName {
        return this._skinName;
    }
    set skinName(v: SkinName) {
        v ??= null;
        if (typeof v === 'string') v = v.trim() || null;
        this._skinAsked = true;
        if (v === this._skinName) return;
        this._skinName = v;
        this._skinComes = false;
        // It was asked for by its path, and is worn already.
        if (typeof v === 'function' && this._skin?.constructor === v) return;
        try {
            this._takeSkin(v);
        } catch (e) {
            reportFault(e);
        }
    }

    private _takeSkin(name: SkinName): void {
        if (name === null || name instanceof Skin) return this.setSkin(name);
        const known = typeof name === 'function' ? name : name.startsWith('<') ? compileSkin(name) : findSkin(name);
        if (known) return this.setSkin(new known());
        if (typeof name !== 'string' || name.startsWith('<')) return this.setSkin(null);
        this._skinComes = true;
        loadSkin(name, compileSkin, skin => {
            if (this._skinName !== name || !this._skinComes) return;
            this._skinComes = false;
            if (skin) this.setSkin(new skin());
        });
    }

    /** Without a name of its own the component gets the skin that the theme has for its class. */
    _ensureSkin(): void {
        if (this._skinAsked) return;
        this._skinAsked = true;
        const name = kitHooks.theme.getSkinName(this);
        if (name) this.skinName = name;
    }

    /** Takes the old skin off and puts the new one on. */
    setSkin(skin: Skin | null): void {
        const old = this._skin;
        if (old) {
            this._skin = null;
            for (const id of old.skinParts) {
                const part = old._objects[id];
                if (!part) continue;
                if (Object.getOwnPropertyDescriptor(this, id)?.value === part) delete (this as Record<string, unknown>)[id];
                this.partRemoved(id, part);
            }
            old._wear(null);
            for (const e of old._elements) this.removeChild(e);
        }
        this._skin = skin;
        if (skin) {
            // Parts may have the names of the component's own members and then hide them.
            for (const id of skin.skinParts) {
                const part = skin._objects[id];
                if (part) Object.defineProperty(this, id, { value: part, writable: true, enumerable: true, configurable: true });
            }
            for (let i = 0; i < skin._elements.length; i++) this.addChildAt(skin._elements[i]!, i);
            skin._wear(this);
            this._skinIsNew = true;
            for (const id of skin.skinParts) if (skin._objects[id]) this.partAdded(id, skin._objects[id]);
        }
        this.invalidateState();
        this._membersChanged();
    }

    /** A part of the skin is there. Overrides call the base. */
    partAdded(_name: string, _part: any): void {}
    /** A part goes with its skin. Overrides call the base. */
    partRemoved(_name: string, _part: any): void {}

    /** Off: the component takes no touches and shows its disabled state. */
    get enabled(): boolean {
        return this._enabled;
    }
    set enabled(v: boolean) {
        v = !!v;
        if (v === this._enabled) return;
        this._enabled = v;
        this.invalidateState();
    }

    /** Name of the state that the component is in by itself. */
    getCurrentState(): string {
        return this._enabled ? '' : 'disabled';
    }

    /** The state shown. Setting one holds it until a name that the skin lacks lets it go. */
    get currentState(): string {
        return this._skin?.currentState ?? this._forcedState;
    }
    set currentState(v: string) {
        this._forcedState = v ?? '';
        this.invalidateState();
    }

    /** Recomputes the state; "stateChanged" fires when that is done. */
    invalidateState(): void {
        this._stateDue = true;
        this._mark(Step.props);
    }

    override commitProperties(): void {
        super.commitProperties();
        this._ensureSkin();
        if (!this._stateDue) return;
        this._stateDue = false;
        const skin = this._skin;
        if (skin) skin.currentState = this._forcedState && skin.hasState(this._forcedState) ? this._forcedState : this.getCurrentState();
        this.dispatchEventWith('stateChanged');
    }

    override _measure(): void {
        super._measure();
        const s = this._skin;
        if (!s) return;
        if (!isNaN(s._width)) this._contentW = s._width;
        if (!isNaN(s._height)) this._contentH = s._height;
        this._contentW = Math.max(s.minWidth, Math.min(s.maxWidth, this._contentW));
        this._contentH = Math.max(s.minHeight, Math.min(s.maxHeight, this._contentH));
    }

    override hitTest(stageX: number, stageY: number): DisplayObject | null {
        return this._enabled ? super.hitTest(stageX, stageY) : null;
    }

    override _entered(): void {
        this._ensureSkin();
        this._skin?._follow();
        super._entered();
    }

    /** Whether it pales while touched. Buttons have a state for that. */
    _pales(): boolean {
        return this.hasEventListener(TouchEvent.TAP) && this.width <= CELL_SIZE && this.height <= CELL_SIZE;
    }

    override _notify(event: Event, capture: boolean): void {
        const { type } = event;
        if (type === TouchEvent.BEGIN && !capture && this._pales()) this._node.alpha = this._alpha * PRESSED_ALPHA;
        else if (capture && (type === TouchEvent.TAP || type === TouchEvent.RELEASE_OUTSIDE || type === TouchEvent.CANCEL))
            this._node.alpha = this._alpha;
        super._notify(event, capture);
    }

    override _left(): void {
        this._node.alpha = this._alpha;
        this._skin?._follow();
        super._left();
    }

    override _hasNews(): boolean {
        return !this._skinComes && (this._skinIsNew || super._hasNews());
    }

    override _tellReady(): void {
        if (this._skinComes || !this._stage) return;
        if (this._skinIsNew) {
            this._skinIsNew = false;
            this.dispatchEventWith('complete');
        }
        super._tellReady();
    }
}
