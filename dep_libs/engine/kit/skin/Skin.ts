import type { DisplayObject } from '../../display/DisplayObject';
import { EventDispatcher } from '../../events/EventDispatcher';
import type { Component } from '../Component';
import type { PathBinding } from './PathBinding';

export type SkinClass = new () => Skin;

/** A change that a state makes to one of the skin's objects, and takes back. */
export interface Override {
    apply(skin: Skin): void;
    remove(skin: Skin): void;
}

/** What a component shows: its objects, the parts among them that the component reaches by name, and its states. */
export class Skin extends EventDispatcher {
    _host: Component | null = null;
    /** Every object of the skin by its id. */
    _objects: Record<string, any> = Object.create(null);
    _elements: DisplayObject[] = [];
    _overrides = new Map<string, Override[]>();
    _bindings: PathBinding[] = [];
    _state = '';
    _width = NaN;
    _height = NaN;

    /** Ids of the parts. */
    skinParts: string[] = [];
    minWidth = 0;
    maxWidth = Infinity;
    minHeight = 0;
    maxHeight = Infinity;

    get hostComponent(): Component | null {
        return this._host;
    }

    /** Size of a component that is given none; without it, the content's. */
    get width(): number {
        return this._width;
    }
    set width(v: number) {
        this._width = v;
        this._host?.invalidateSize();
    }

    get height(): number {
        return this._height;
    }
    set height(v: number) {
        this._height = v;
        this._host?.invalidateSize();
    }

    get elementsContent(): DisplayObject[] {
        return this._elements;
    }
    set elementsContent(v: DisplayObject[]) {
        this._elements = v;
    }

    /** Names of the states, in their order; the first one holds at the start. */
    get states(): string[] {
        return [...this._overrides.keys()];
    }

    hasState(name: string): boolean {
        return this._overrides.has(name);
    }

    get currentState(): string {
        return this._state;
    }
    /** A state that the skin lacks shows it as it is without any. */
    set currentState(name: string) {
        if (name === '') name = this.states[0] ?? '';
        else if (!this.hasState(name)) name = this.nearest(name);
        this.show(name);
    }

    private show(name: string): void {
        if (name === this._state) return;
        const before = this._overrides.get(this._state),
            now = this._overrides.get(name);
        if (before) for (let i = before.length - 1; i >= 0; i--) before[i]!.remove(this);
        this._state = name;
        if (now) for (const o of now) o.apply(this);
    }

    /** A pressed or disabled selected button may look like a selected one. */
    private nearest(name: string): string {
        return name.endsWith('AndSelected') && this.hasState('upAndSelected') ? 'upAndSelected' : '';
    }

    /** Bindings to the component follow it while it wears the skin; taken off, the skin is in no state. */
    _wear(host: Component | null): void {
        if (!host) this.show('');
        this._host = host;
        this._follow();
    }

    /** Reads what is bound to the component again. Data may live longer than windows, so it is watched only from the stage. */
    _follow(): void {
        for (const b of this._bindings) b.follow(this._host, this._host?._onStage);
    }
}
