import { Rectangle } from '../base/geometry';
import { DisplayObject, sight } from '../display/DisplayObject';
import { Container, Sprite, Texture as PixiTexture } from '../display/pixi';
import { drawing } from '../display/RenderTexture';
import { Stage } from '../display/Stage';
import { Texture } from '../display/Texture';
import { Event } from '../events/Event';
import { TouchEvent } from '../events/TouchEvent';
import { kitHooks } from '../kit/kitHooks';
import { makeLook, inlaySize, setFont, type TextLook } from './fonts';
import { layoutText, lineHeight, type TextLayout, type TextPiece } from './layoutText';
import { openLink } from './openLink';
import { MAX_TEXT_PIXELS, TextPicture } from './TextPicture';
import { textInput } from './textInput';
import { cssColor, toColor, type TextRun, type TextStyle } from './TextStyle';

const ALIGN: Record<string, number> = { left: 0, center: 0.5, right: 1, top: 0, middle: 0.5, bottom: 1 };

/** Fingers may miss a link by this much. */
const LINK_SLOP = 6;

/** Shows text that it breaks into lines itself, or lets the player type it. */
export class TextField extends DisplayObject {
    _text = '';
    /** Set while the text consists of runs with looks of their own. */
    _runs: TextRun[] | null = null;
    _style: TextStyle = {};
    _align = 'left';
    _vAlign = 'top';
    _lineSpacing = 0;
    _maxWidth = NaN;
    _firstWidth = NaN;
    _firstIndent = 0;
    _nextWidth = NaN;
    _wraps = true;
    _manyLines = false;
    _password = false;
    _isInput = false;
    _prompt = '';
    _promptColor = 0x8e93ad;
    _maxChars = 0;
    _hasLinks = false;

    /** Tells whether runs that are set are those that stand there: many windows set the same again and again. */
    private runsKey = '';
    private layouts: { first: number; next: number; layout: TextLayout }[] = [];
    private picture: TextPicture | null = null;
    /** The rest of a text that is taller than one texture, each strip on a child of the node. */
    private strips: TextPicture[] | null = null;
    /** Pictures among the letters, each on a child of the node, and their keys. */
    private inlays: { sprite: Sprite; key: string }[] = [];

    constructor(text = '') {
        super();
        if (text) this._setText(text);
    }

    override _createNode(): Container {
        return new Sprite({ texture: PixiTexture.EMPTY, roundPixels: true });
    }

    get text(): string {
        return this._text;
    }
    set text(v: string) {
        this._setText(v);
    }

    /** The text as runs, each with its own look. */
    get textFlow(): TextRun[] {
        return this._runs ?? [{ text: this._text }];
    }
    set textFlow(v: TextRun[]) {
        this._setRuns(v ?? []);
    }

    get size(): number {
        return this._style.size ?? 24;
    }
    set size(v: number) {
        this._restyle('size', v);
    }

    get textColor(): number {
        return this._style.textColor ?? 0xffffff;
    }
    set textColor(v: number | string) {
        this._restyle('textColor', toColor(v));
    }

    /** Width of the outline around the letters. */
    get stroke(): number {
        return this._look().stroke;
    }
    set stroke(v: number) {
        this._restyle('stroke', v);
    }

    get strokeColor(): number {
        return this._look().strokeColor;
    }
    set strokeColor(v: number | string) {
        this._restyle('strokeColor', toColor(v));
    }

    get bold(): boolean {
        return !!this._style.bold;
    }
    set bold(v: boolean) {
        this._restyle('bold', !!v);
    }

    get italic(): boolean {
        return !!this._style.italic;
    }
    set italic(v: boolean) {
        this._restyle('italic', !!v);
    }

    /** "sans", "title" or the name of an installed font. */
    get fontFamily(): string {
        return this._style.fontFamily ?? 'sans';
    }
    set fontFamily(v: string) {
        this._restyle('fontFamily', v);
    }

    /** "left", "center" or "right". */
    get textAlign(): string {
        return this._align;
    }
    set textAlign(v: string) {
        this._align = v;
        this._redraw();
    }

    /** "top", "middle" or "bottom". */
    get verticalAlign(): string {
        return this._vAlign;
    }
    set verticalAlign(v: string) {
        this._vAlign = v;
        this._redraw();
    }

    /** Points between two lines. */
    get lineSpacing(): number {
        return this._lineSpacing;
    }
    set lineSpacing(v: number) {
        if (this._lineSpacing === v) return;
        this._lineSpacing = v;
        this._textChanged();
    }

    /** Lines break at this width, also while the field has none of its own. */
    get maxWidth(): number {
        return this._maxWidth;
    }
    set maxWidth(v: number) {
        this._maxWidth = v;
        this._redraw();
    }

    /** Room of the first line alone; NaN gives it the room of all. */
    get firstLineWidth(): number {
        return this._firstWidth;
    }
    set firstLineWidth(v: number) {
        this._firstWidth = v;
        this._redraw();
    }

    /** Space before the first line, where something else stands. */
    get firstLineIndent(): number {
        return this._firstIndent;
    }
    set firstLineIndent(v: number) {
        this._firstIndent = v;
        this._textChanged();
    }

    /** Room of all lines after the first; NaN gives them the room of all. */
    get nextLineWidth(): number {
        return this._nextWidth;
    }
    set nextLineWidth(v: number) {
        this._nextWidth = v;
        this._redraw();
    }

    get wordWrap(): boolean {
        return this._wraps;
    }
    set wordWrap(v: boolean) {
        this._wraps = !!v;
        this._redraw();
    }

    /** Whether the player may type more than one line. */
    get multiline(): boolean {
        return this._manyLines;
    }
    set multiline(v: boolean) {
        this._manyLines = !!v;
        this._redraw();
    }

    get displayAsPassword(): boolean {
        return this._password;
    }
    set displayAsPassword(v: boolean) {
        this._password = !!v;
        this._textChanged();
    }

    /** "dynamic" only shows its text, "input" lets the player change it. */
    get type(): string {
        return this._isInput ? 'input' : 'dynamic';
    }
    set type(v: string) {
        this._isInput = v === 'input';
        if (this._isInput) this._touchEnabled = true;
        else textInput.close(this);
        this._textChanged();
    }

    /** Shown in an input field while it is empty. */
    get prompt(): string {
        return this._prompt;
    }
    set prompt(v: string) {
        this._prompt = v ?? '';
        this._textChanged();
    }

    get promptColor(): number {
        return this._promptColor;
    }
    set promptColor(v: number | string) {
        this._promptColor = toColor(v);
        this._textChanged();
    }

    /** How much may be typed; 0 sets no limit. */
    get maxChars(): number {
        return this._maxChars;
    }
    set maxChars(v: number) {
        this._maxChars = v;
    }

    get textWidth(): number {
        return this._layout().width;
    }
    get textHeight(): number {
        return this._layout().height;
    }
    get numLines(): number {
        return this._layout().lines.length;
    }

    override get width(): number {
        return this._roomX();
    }
    override set width(v: number) {
        this._width = v;
        this._redraw();
    }

    override get height(): number {
        return this._roomY();
    }
    override set height(v: number) {
        this._height = v;
        this._redraw();
    }

    /** Whether the player is typing here. */
    get focused(): boolean {
        return textInput.field === this;
    }

    /** Opens the keyboard; hosts allow that only inside a touch. */
    setFocus(): void {
        if (this._isInput && this._stage) textInput.open(this);
    }

    /** Adds to the end, in the look of the field. */
    appendText(text: string): void {
        if (this._runs) this.appendElement({ text });
        else this._setText(this._text + text);
    }

    appendElement(run: TextRun): void {
        this._setRuns([...(this._runs ?? (this._text ? [{ text: this._text }] : [])), run]);
    }

    /** Every plain text comes through here. */
    _setText(v: string): void {
        v = v === null || v === undefined ? '' : String(v);
        if (this._text === v && !this._runs) return;
        this._text = v;
        this._runs = null;
        this._hasLinks = false;
        textInput.textSet(this);
        this._textChanged();
    }

    _setRuns(runs: TextRun[]): void {
        const key = JSON.stringify(runs);
        if (this._runs && this.runsKey === key) return;
        this.runsKey = key;
        this._runs = runs;
        this._text = runs.map(r => r.text).join('');
        this._hasLinks = runs.some(r => r.style?.href);
        textInput.textSet(this);
        this._textChanged();
    }

    /** Text or looks have changed, and the measured size with them. Overrides call the base. */
    _textChanged(): void {
        this.layouts.length = 0;
        this._redraw();
    }

    /** Size that the text is set into; NaN where its own counts. A layout that gives sizes overrides both. */
    _boxWidth(): number {
        return this._width;
    }
    _boxHeight(): number {
        return this._height;
    }

    /** The lines as they are, or as they would be in another room; both stay measured until the text changes. */
    _layout(box = this._boxWidth()): TextLayout {
        const wraps = this._wraps && (!this._isInput || this._manyLines);
        const room = (...widths: number[]) => (wraps && widths.find(w => w > 0)) || Infinity;
        const all = box > 0 && this._maxWidth > 0 ? Math.min(box, this._maxWidth) : box > 0 ? box : this._maxWidth;
        const first = room(this._firstWidth, all - this._firstIndent),
            next = room(this._nextWidth, all);
        const known = this.layouts.find(l => l.first === first && l.next === next);
        if (known) return known.layout;
        const layout = layoutText(this._lookedRuns(), first, next, this._lineSpacing);
        if (this.layouts.length > 1) this.layouts.shift();
        this.layouts.push({ first, next, layout });
        return layout;
    }

    _look(): TextLook {
        return makeLook(this._style);
    }

    /** Calls back with every piece of text, its place in the field and its base line. */
    _eachPiece(call: (piece: TextPiece, x: number, baseline: number, top: number, height: number) => void): void {
        const layout = this._layout(),
            roomX = this._roomX(),
            y = this._firstLineY(layout.height);
        for (const line of layout.lines) {
            const spare = roomX - line.width,
                x = (line.y ? 0 : this._firstIndent) + (this._isInput && spare < 0 ? 0 : spare * (ALIGN[this._align] ?? 0));
            for (const piece of line.pieces) if (piece.text) call(piece, x + piece.x, y + line.y + line.baseline, y + line.y, line.height);
        }
    }

    _firstLineY(textHeight: number): number {
        return (this._roomY() - textHeight) * (ALIGN[this._vAlign] ?? 0);
    }

    _roomX(): number {
        const box = this._boxWidth();
        return isNaN(box) ? this._layout().width : box;
    }

    /** An empty input field keeps the room of a line. */
    _roomY(): number {
        const box = this._boxHeight();
        return isNaN(box) ? this._layout().height || (this._isInput ? lineHeight(this.size) : 0) : box;
    }

    /** The picture no longer shows what the field holds. */
    _redraw(): void {
        if (this._stage && !hidden.has(this)) waiting.add(this);
    }

    /** Makes the picture anew; `scale` gives the screen's pixels for each point. */
    _draw(scaleX: number, scaleY: number): void {
        const sprite = this._node as Sprite,
            pieces: [TextPiece, number, number][] = [];
        let left = Infinity,
            right = -Infinity,
            top = Infinity,
            bottom = -Infinity;
        const inlays: [key: string, x: number, y: number, size: number][] = [];
        if (!textInput.covers(this)) {
            this._eachPiece((piece, x, baseline, y, height) => {
                if (piece.look.picture) {
                    const size = inlaySize(piece.look);
                    for (let i = 0; i < piece.text.length; i++)
                        inlays.push([piece.look.picture, x + i * size, y + (height - size) / 2, size]);
                    return;
                }
                const edge = piece.look.stroke + piece.look.size / 8;
                pieces.push([piece, x, baseline]);
                left = Math.min(left, x - edge);
                right = Math.max(right, x + piece.width + edge);
                top = Math.min(top, y - edge);
                bottom = Math.max(bottom, y + height + edge);
            });
        }
        this.showInlays(inlays);
        if (this._isInput) {
            left = Math.max(left, 0);
            right = Math.min(right, this._roomX());
            if (this._manyLines) bottom = Math.min(bottom, this._roomY());
        }
        if (!(right > left && bottom > top)) {
            this._dropPicture();
            return;
        }
        this.picture ??= TextPicture.take();
        this.dropStrips();
        const firstRow = Math.floor(top * scaleY);
        for (let row = firstRow; row < bottom * scaleY; row += MAX_TEXT_PIXELS) {
            // Half a pixel inside, so that rounding outward makes neighbouring strips meet exactly.
            const from = (row + 0.5) / scaleY,
                to = Math.max(from, Math.min(bottom, (row + MAX_TEXT_PIXELS - 0.5) / scaleY));
            const near = pieces.filter(([{ look }, , y]) => y + 2 * look.size > from && y - 2 * look.size < to);
            const picture = row === firstRow ? this.picture : this.addStrip();
            picture.draw(left, from, right - left, to - from, scaleX, scaleY, context => paint(context, near, scaleY));
        }
        sprite.texture = this.picture.texture;
    }

    private showInlays(wanted: [key: string, x: number, y: number, size: number][]): void {
        while (this.inlays.length > wanted.length) {
            const { sprite, key } = this.inlays.pop()!;
            sprite.destroy();
            kitHooks.imageLocks?.unlock(key);
        }
        wanted.forEach(([key, x, y, size], i) => {
            let inlay = this.inlays[i];
            if (!inlay) {
                inlay = this.inlays[i] = { sprite: new Sprite(), key: '' };
                this._node.allowChildren = true;
                this._node.addChild(inlay.sprite);
            }
            const { sprite } = inlay;
            const fit = () => sprite.scale.set(size / Math.max(sprite.texture.orig.width, sprite.texture.orig.height));
            sprite.position.set(x, y);
            if (inlay.key === key) return fit();
            if (inlay.key) kitHooks.imageLocks?.unlock(inlay.key);
            inlay.key = key;
            sprite.texture = PixiTexture.EMPTY;
            kitHooks.imageLocks?.lock(key);
            kitHooks.assets?.getAsset(
                key,
                value => {
                    if (inlay.key !== key || sprite.destroyed || !(value instanceof Texture)) return;
                    sprite.texture = value._pixi;
                    fit();
                },
                this,
            );
        });
    }

    private addStrip(): TextPicture {
        const picture = TextPicture.take();
        (this.strips ??= []).push(picture);
        this._node.allowChildren = true;
        this._node.addChildAt(new Sprite({ texture: picture.texture, roundPixels: true }), this.strips.length - 1);
        return picture;
    }

    private dropStrips(): void {
        if (!this.strips) return;
        for (const sprite of this._node.removeChildren(0, this.strips.length)) sprite.destroy();
        for (const picture of this.strips) picture.release();
        this.strips = null;
    }

    _dropPicture(): void {
        if (!this.picture) return;
        this.dropStrips();
        (this._node as Sprite).texture = PixiTexture.EMPTY;
        this.picture.release();
        this.picture = null;
    }

    override _entered(): void {
        shown.add(this);
        waiting.add(this);
        super._entered();
    }

    override _left(): void {
        shown.delete(this);
        waiting.delete(this);
        hidden.delete(this);
        textInput.close(this);
        this.showInlays([]);
        this._dropPicture();
        super._left();
    }

    override _contentBounds(out: Rectangle): Rectangle {
        return out.setTo(0, 0, this._roomX(), this._roomY());
    }

    /** A field that takes no touches still takes those on its links. */
    override hitTest(stageX: number, stageY: number): DisplayObject | null {
        if (this._touchEnabled || !this._hasLinks) return super.hitTest(stageX, stageY);
        return this._visible && this._insideClip(stageX, stageY) && this._linkAt(stageX, stageY) ? this : null;
    }

    // Not a listener, since windows take every listener off their parts.
    override _notify(event: Event, capture: boolean): void {
        if (!capture && event.type === TouchEvent.TAP && event.target === this) {
            const { stageX, stageY } = event as TouchEvent;
            if (this._isInput) this.setFocus();
            else {
                const look = this._hasLinks ? this._linkAt(stageX, stageY) : null;
                if (look) {
                    event.stopPropagation();
                    if (look.href.startsWith('event:')) this.dispatchEventWith(Event.LINK, false, look.href.slice(6));
                    else openLink(look.href, look.target);
                }
            }
        }
        super._notify(event, capture);
    }

    private _linkAt(stageX: number, stageY: number): TextLook | null {
        const p = this.globalToLocal(stageX, stageY);
        let found: TextLook | null = null,
            nearest = LINK_SLOP;
        this._eachPiece((piece, x, _baseline, top, height) => {
            if (!piece.look.href) return;
            const off = Math.max(x - p.x, p.x - x - piece.width, top - p.y, p.y - top - height, 0);
            if (off >= nearest) return;
            nearest = off;
            found = piece.look;
        });
        return found;
    }

    private _lookedRuns(): { text: string; look: TextLook }[] {
        const base = this._look();
        if (this._isInput && !this._text) return [{ text: this._prompt, look: { ...base, color: this._promptColor } }];
        if (this._password) return [{ text: '•'.repeat(this._text.length), look: base }];
        if (!this._runs) return [{ text: this._text, look: base }];
        return this._runs.map(r => ({ text: r.text, look: r.style ? makeLook(this._style, r.style) : base }));
    }

    private _restyle<K extends keyof TextStyle>(key: K, value: TextStyle[K]): void {
        if (typeof value === 'number' && isNaN(value)) value = undefined;
        if (this._style[key] === value) return;
        this._style[key] = value;
        this._textChanged();
    }
}

/** Outlines first, so that none lies over a neighbour's letter. */
function paint(context: CanvasRenderingContext2D, pieces: [TextPiece, number, number][], scaleY: number): void {
    context.lineJoin = 'round';
    // On a whole pixel the strokes of the letters stay sharp.
    const onPixel = (y: number) => Math.round(y * scaleY) / scaleY;
    for (const [{ text, look }, x, y] of pieces) {
        if (!(look.stroke > 0)) continue;
        setFont(context, look);
        context.lineWidth = look.stroke * 2;
        context.strokeStyle = cssColor(look.strokeColor);
        context.strokeText(text, x, onPixel(y));
    }
    for (const [{ text, look, width }, x, y] of pieces) {
        setFont(context, look);
        context.fillStyle = look.lit ? lit(context, look, y) : cssColor(look.color);
        context.fillText(text, x, onPixel(y));
        if (look.underline) context.fillRect(x, onPixel(y + look.size * 0.12), width, Math.max(1, look.size / 16));
    }
}

function lit(context: CanvasRenderingContext2D, look: TextLook, baseline: number): CanvasGradient {
    const light = context.createLinearGradient(0, baseline - look.size * 0.85, 0, baseline + look.size * 0.1);
    const pale = (shift: number) => {
        const c = (look.color >> shift) & 255;
        return Math.round(c + (255 - c) * 0.75) << shift;
    };
    light.addColorStop(0, cssColor(pale(16) | pale(8) | pale(0)));
    light.addColorStop(1, cssColor(look.color));
    return light;
}

/** Fields on the stage. */
const shown = new Set<TextField>();
/** Those among them whose picture is made with the next frame, and those whose picture can wait until something comes into sight. */
const waiting = new Set<TextField>();
const hidden = new Set<TextField>();
let lastSight = 0;
/** Fields that were drawn away from the stage and give their picture back with the next frame. */
let passing: TextField[] = [];
let scaleX = 1,
    scaleY = 1;

/** Pictures are made only for fields that will be seen. */
drawing.prepare = root => {
    if (root instanceof Stage) {
        for (const field of passing) if (!field._stage) field._dropPicture();
        passing = [];
        const { x, y } = root._node.scale,
            ratio = drawing.renderer?.resolution ?? 1;
        if (x * ratio !== scaleX || y * ratio !== scaleY) {
            scaleX = x * ratio;
            scaleY = y * ratio;
            for (const field of shown) waiting.add(field);
        }
        if (lastSight !== sight.changes) {
            lastSight = sight.changes;
            for (const field of hidden) waiting.add(field);
            hidden.clear();
        }
        for (const field of waiting) {
            if (isSeen(field)) drawNow(field);
            else hidden.add(field);
        }
        waiting.clear();
        return;
    }
    const all: DisplayObject[] = [];
    root._collect(all);
    for (const field of all) {
        if (!(field instanceof TextField) || (field._stage && !waiting.has(field) && !hidden.has(field))) continue;
        drawNow(field);
        if (!field._stage) passing.push(field);
    }
};

function drawNow(field: TextField): void {
    waiting.delete(field);
    hidden.delete(field);
    field._draw(scaleX, scaleY);
}

function isSeen(object: DisplayObject | null): boolean {
    for (; object; object = object._parent) if (!object._isDrawn) return false;
    return true;
}
