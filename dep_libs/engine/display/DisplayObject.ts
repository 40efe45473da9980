import { Matrix, Point, Rectangle } from '../base/geometry';
import { Event } from '../events/Event';
import { EventDispatcher, type Listener } from '../events/EventDispatcher';
import { guard } from '../base/report';
import { frameLoop } from '../time/FrameLoop';
import { ClipRect } from './ClipRect';
import type { ColorMatrixFilter } from './ColorMatrixFilter';
import type { DisplayObjectContainer } from './DisplayObjectContainer';
import { Container } from './pixi';
import type { Stage } from './Stage';

const DEGREE = Math.PI / 180;
const BLEND_MODES = new Set(['normal', 'add', 'multiply', 'screen', 'erase']);

/** Counts what may have brought hidden objects into sight: something showed, or moved to another parent. */
export const sight = { changes: 0 };

/** Program data that the game keeps on skin parts; every key it uses is declared here by extension. */
export interface PartData {}

export interface DisplayObject extends PartData {}

/**
 * One object of the display list. It owns a node of the drawing library instead of being one, and reads only its own
 * underscore fields: skins may put parts of any name on it.
 */
export class DisplayObject extends EventDispatcher {
    _node: Container;
    _parent: DisplayObjectContainer | null = null;
    _stage: Stage | null = null;
    /** The object has got its event for being added to the stage. */
    _onStage = false;

    _x = 0;
    _y = 0;
    _scaleX = 1;
    _scaleY = 1;
    _rotation = 0;
    _alpha = 1;
    _visible = true;
    _covered = false;
    _anchorX = 0;
    _anchorY = 0;
    /** Explicit size; NaN where the natural one counts. */
    _width = NaN;
    _height = NaN;
    _touchEnabled = false;
    _name = '';
    _mask: DisplayObject | Rectangle | null = null;
    _maskOwner: DisplayObject | null = null;
    _scrollRect: Rectangle | null = null;
    _clip: ClipRect | null = null;
    _blendMode = 'normal';
    _filters: ColorMatrixFilter[] | null = null;

    /** Null at start; any other value marks the object as an effect. */
    tag: any = null;
    /** Kept for callers; nothing is drawn otherwise because of it. */
    cacheAsBitmap = false;

    constructor() {
        super();
        this._node = this._createNode();
    }

    _createNode(): Container {
        return new Container();
    }

    get parent(): DisplayObjectContainer | null {
        return this._parent;
    }
    get stage(): Stage | null {
        return this._stage;
    }

    get name(): string {
        return this._name;
    }
    set name(v: string) {
        this._name = v;
    }

    get x(): number {
        return this._x;
    }
    set x(v: number) {
        this._x = v;
        this._node.position.x = v;
    }

    get y(): number {
        return this._y;
    }
    set y(v: number) {
        this._y = v;
        this._node.position.y = v;
    }

    get scaleX(): number {
        return this._scaleX;
    }
    set scaleX(v: number) {
        this._scaleX = v;
        this._applyScale();
    }

    get scaleY(): number {
        return this._scaleY;
    }
    set scaleY(v: number) {
        this._scaleY = v;
        this._applyScale();
    }

    /** Degrees, clockwise. */
    get rotation(): number {
        return this._rotation;
    }
    set rotation(v: number) {
        this._rotation = v;
        this._node.rotation = v * DEGREE;
    }

    get alpha(): number {
        return this._alpha;
    }
    set alpha(v: number) {
        this._alpha = v;
        this._node.alpha = v;
    }

    get visible(): boolean {
        return this._visible;
    }
    set visible(v: boolean) {
        v = !!v;
        if (this._visible === v) return;
        this._visible = v;
        this._node.visible = this._isDrawn;
        sight.changes++;
    }

    /** Something in front hides all of it, so it isn't drawn; for everything else it stays visible. */
    get isCovered(): boolean {
        return this._covered;
    }
    set isCovered(v: boolean) {
        if (this._covered === v) return;
        this._covered = v;
        this._node.visible = this._isDrawn;
        sight.changes++;
    }

    get _isDrawn(): boolean {
        return this._visible && !this._covered;
    }

    /** Own, unscaled point that sits at x, y and around which scale and rotation turn. */
    get anchorOffsetX(): number {
        return this._anchorX;
    }
    set anchorOffsetX(v: number) {
        this._anchorX = v;
        this._applyPivot();
    }

    get anchorOffsetY(): number {
        return this._anchorY;
    }
    set anchorOffsetY(v: number) {
        this._anchorY = v;
        this._applyPivot();
    }

    /** Size in own unscaled points. Setting it never changes the scale; NaN goes back to the natural size. */
    get width(): number {
        return isNaN(this._width) ? this.measuredBounds().width : this._width;
    }
    set width(v: number) {
        this._width = v;
    }

    get height(): number {
        return isNaN(this._height) ? this.measuredBounds().height : this._height;
    }
    set height(v: number) {
        this._height = v;
    }

    get touchEnabled(): boolean {
        return this._touchEnabled;
    }
    set touchEnabled(v: boolean) {
        this._touchEnabled = !!v;
    }

    /** Shows that part of the content at the object's own place, clipped to its size. */
    get scrollRect(): Rectangle | null {
        return this._scrollRect;
    }
    set scrollRect(v: Rectangle | null) {
        this._scrollRect = v;
        this._applyPivot();
        this._applyClip();
    }

    /** Another object, which is then not drawn itself, or a rectangle in own coordinates. */
    get mask(): DisplayObject | Rectangle | null {
        return this._mask;
    }
    set mask(v: DisplayObject | Rectangle | null) {
        if (this._mask === v && !(v instanceof Rectangle)) return;
        if (this._mask instanceof DisplayObject) {
            this._mask._masks(null);
            this._node.mask = null;
        }
        this._mask = v ?? null;
        if (v instanceof DisplayObject) this._node.setMask({ mask: v._masks(this), channel: 'alpha' });
        this._applyClip();
    }

    get blendMode(): string {
        return this._blendMode;
    }
    set blendMode(v: string) {
        this._blendMode = BLEND_MODES.has(v) ? v : 'normal';
        this._node.blendMode = this._blendMode as Container['blendMode'];
    }

    get filters(): ColorMatrixFilter[] | null {
        return this._filters;
    }
    set filters(v: ColorMatrixFilter[] | null) {
        this._filters = v?.length ? v : null;
        this._node.filters = this._filters ? this._filters.map(f => f._pixi) : [];
    }

    /** Draws in a list of its own, so that changes inside do not rebuild what is around it. */
    set isRenderGroup(v: boolean) {
        if (v) this._node.enableRenderGroup();
        else this._node.disableRenderGroup();
    }

    /** The object masks another one from now on, or none; returns the node that does it. */
    _masks(owner: DisplayObject | null): Container {
        this._maskOwner = owner;
        return this._node;
    }

    _applyScale(): void {
        this._node.scale.set(this._scaleX, this._scaleY);
    }

    _applyPivot(): void {
        const s = this._scrollRect;
        this._node.pivot.set(this._anchorX + (s ? s.x : 0), this._anchorY + (s ? s.y : 0));
    }

    _applyClip(): void {
        const s = this._scrollRect,
            m = this._mask instanceof Rectangle ? this._mask : null;
        if (!s && !m) {
            if (this._clip) this._node.removeEffect(this._clip);
            this._clip = null;
            return;
        }
        if (!this._clip) {
            this._clip = new ClipRect(this._node);
            this._node.addEffect(this._clip);
        }
        const a = s ?? m!;
        let { x, y, right, bottom } = a;
        if (s && m) {
            x = Math.max(x, m.x);
            y = Math.max(y, m.y);
            right = Math.min(right, m.right);
            bottom = Math.min(bottom, m.bottom);
        }
        this._clip.setTo(x, y, right - x, bottom - y);
    }

    /** Puts another drawing node in the place of the present one. */
    _replaceNode(node: Container): void {
        const old = this._node;
        if (old === node) return;
        const parent = old.parent;
        if (this._clip) old.removeEffect(this._clip);
        this._clip = null;
        if (this._mask instanceof DisplayObject) old.mask = null;
        this._node = node;
        node.position.set(this._x, this._y);
        node.angle = this._rotation;
        node.alpha = this._alpha;
        node.visible = this._isDrawn;
        node.blendMode = this._blendMode as Container['blendMode'];
        if (this._filters) node.filters = this._filters.map(f => f._pixi);
        this._applyScale();
        this._applyPivot();
        this._applyClip();
        if (this._mask instanceof DisplayObject) node.setMask({ mask: this._mask._masks(this), channel: 'alpha' });
        if (this._maskOwner) this._maskOwner._node.mask = node;
        if (parent) {
            const at = parent.getChildIndex(old);
            parent.removeChildAt(at);
            parent.addChildAt(node, at);
        }
    }

    /** Bounds of what the object itself shows, in own coordinates. */
    _contentBounds(out: Rectangle): Rectangle {
        return out.setTo(0, 0, isNaN(this._width) ? 0 : this._width, isNaN(this._height) ? 0 : this._height);
    }

    /** Bounds of the whole content, in own coordinates. */
    measuredBounds(out = new Rectangle()): Rectangle {
        return this._contentBounds(out);
    }

    /** From own coordinates to the parent's. */
    getMatrix(out = new Matrix()): Matrix {
        const r = (this._rotation * Math.PI) / 180,
            cos = Math.cos(r),
            sin = Math.sin(r);
        const s = this._scrollRect,
            px = this._anchorX + (s ? s.x : 0),
            py = this._anchorY + (s ? s.y : 0);
        const a = cos * this._scaleX,
            b = sin * this._scaleX,
            c = -sin * this._scaleY,
            d = cos * this._scaleY;
        return out.setTo(a, b, c, d, this._x - px * a - py * c, this._y - px * b - py * d);
    }

    /** From own coordinates to the outermost parent's, the stage's when the object is shown. */
    getStageMatrix(out = new Matrix()): Matrix {
        this.getMatrix(out);
        const step = new Matrix();
        for (let p = this._parent as DisplayObject | null; p; p = p._parent) out.concat(p.getMatrix(step));
        return out;
    }

    globalToLocal(stageX: number, stageY: number, out = new Point()): Point {
        return this.getStageMatrix().invert().transformPoint(stageX, stageY, out);
    }

    localToGlobal(x: number, y: number, out = new Point()): Point {
        return this.getStageMatrix().transformPoint(x, y, out);
    }

    /** Whether a stage point lies on the shown content; a rectangle test. */
    hitTestPoint(stageX: number, stageY: number): boolean {
        const p = this.globalToLocal(stageX, stageY);
        return this.measuredBounds().containsPoint(p);
    }

    /** The object that a touch at a stage point belongs to, this one or one inside it; null when none. */
    hitTest(stageX: number, stageY: number): DisplayObject | null {
        if (!this._visible || !this._touchEnabled || !this._insideClip(stageX, stageY)) return null;
        return this.hitTestPoint(stageX, stageY) ? this : null;
    }

    _insideClip(stageX: number, stageY: number): boolean {
        if (!this._scrollRect && !this._mask) return true;
        const p = this.globalToLocal(stageX, stageY);
        if (this._scrollRect && !this._scrollRect.containsPoint(p)) return false;
        if (this._mask instanceof Rectangle) return this._mask.containsPoint(p);
        return !this._mask || this._mask.hitTestPoint(stageX, stageY);
    }

    override addEventListener(type: string, listener: Listener, context?: unknown, useCapture = false, priority = 0): void {
        super.addEventListener(type, listener, context, useCapture, priority);
        if (type === Event.ENTER_FRAME || type === Event.RENDER) frameListeners(type).add(this);
    }

    override removeEventListener(type: string, listener: Listener, context?: unknown, useCapture = false): void {
        super.removeEventListener(type, listener, context, useCapture);
        if ((type === Event.ENTER_FRAME || type === Event.RENDER) && !this.hasEventListener(type)) frameListeners(type).delete(this);
    }

    /** Down to the target, at the target, and up again when the event bubbles. */
    override dispatchEvent(event: Event): boolean {
        event.target = this;
        const chain: DisplayObject[] = [];
        for (let p = this._parent as DisplayObject | null; p; p = p._parent) chain.push(p);
        event.phase = 1;
        for (let i = chain.length - 1; i >= 0 && !event._stopped; i--) chain[i]!._notify(event, true);
        event.phase = 2;
        if (!event._stopped) this._notify(event, true);
        if (!event._stopped) this._notify(event, false);
        if (event.bubbles) {
            event.phase = 3;
            for (let i = 0; i < chain.length && !event._stopped; i++) chain[i]!._notify(event, false);
        }
        return !event._prevented;
    }

    _collect(out: DisplayObject[]): void {
        out.push(this);
    }

    /** The object came onto the stage. Overrides call the base. */
    _entered(): void {
        this.dispatchEventWith(Event.ADDED_TO_STAGE);
    }

    /** The object left the stage. Overrides call the base. */
    _left(): void {
        this.dispatchEventWith(Event.REMOVED_FROM_STAGE);
    }
}

const perFrame = new Map<string, Set<DisplayObject>>();

function frameListeners(type: string): Set<DisplayObject> {
    let set = perFrame.get(type);
    if (!set) perFrame.set(type, (set = new Set()));
    return set;
}

/** Sends "enter frame" or "render" to every object that listens for it. */
export function broadcastFrameEvent(type: string): void {
    const set = perFrame.get(type);
    if (!set?.size) return;
    for (const object of [...set]) {
        guard(() => {
            const event = new Event(type);
            event.target = object;
            object._notify(event, false);
        });
    }
}

/** Objects that listen to a frame event; for checks that nothing is left behind. */
export function countFrameListeners(): number {
    let n = 0;
    for (const set of perFrame.values()) n += set.size;
    return n;
}

frameLoop.enterFrame = () => broadcastFrameEvent(Event.ENTER_FRAME);
frameLoop.render = () => broadcastFrameEvent(Event.RENDER);
