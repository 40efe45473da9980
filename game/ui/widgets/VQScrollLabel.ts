import { Bitmap, BitmapFont, Component, Event, getTimer, kitHooks, Rectangle, Timer, type Texture } from '#engine';
import { CacheClear, CacheNew } from '#core';

/** One letter of the label. */
class VQBmpText extends Bitmap {
    /** The digit shown, and where it rolls to. */
    digit = 0;
    target = 0;
    /** Points per ms; upwards it is negative. */
    speed = 0;

    _onNew(): void {
        this.y = this.speed = 0;
    }
}

const TICK_MS = 33;
/** Time in which a digit rolls all its steps. */
const ROLL_MS = 500;

/** A number in picture letters, whose digits roll to a new value. */
export class VQScrollLabel extends Component {
    /** Sent when all digits have come to rest. */
    static readonly END = 'VQScrollLabelEnd';

    /** Height of one step of a digit. */
    rollH = 33;
    private value = '';
    private fontKey = '';
    private letters: BitmapFont | null = null;
    private columns: VQBmpText[] = [];
    private isRolling = false;
    private lastTime = 0;
    private readonly timer = new Timer(TICK_MS);

    constructor() {
        super();
        this.timer.addEventListener(Timer.TICK, this.onTick, this);
        this.addEventListener(Event.ADDED_TO_STAGE, this.start, this);
        this.addEventListener(Event.REMOVED_FROM_STAGE, this.stopRolling, this);
    }

    get text(): string {
        return this.value;
    }
    set text(v: string) {
        v = String(v ?? '');
        if (v === this.value) return;
        this.value = v;
        this.redraw();
    }

    /** Name of a font of picture letters. */
    get font(): string {
        return this.fontKey;
    }
    set font(v: string) {
        if (v === this.fontKey) return;
        this.fontKey = v;
        kitHooks.assets?.getAsset(
            v,
            font => {
                if (v !== this.fontKey) return;
                this.letters = font instanceof BitmapFont ? font : null;
                this.redraw();
            },
            this,
        );
    }

    GetFontTxt(letter: string): Texture | null {
        return this.letters?.getTexture(letter) ?? null;
    }

    private redraw(): void {
        this.isRolling = false;
        this.timer.reset();
        for (const column of this.columns) this.removeChild(column);
        CacheClear(this.columns);
        let x = 0,
            height = 0;
        for (const letter of this.value) {
            const texture = this.GetFontTxt(letter);
            if (!texture) continue;
            const column = CacheNew(VQBmpText);
            column.texture = texture;
            column.x = x;
            x += texture.width;
            height = Math.max(height, texture.height);
            this.columns.push(column);
            this.addChild(column);
        }
        this.width = x;
        this.height = height;
        this.scrollRect = new Rectangle(0, 0, x, height);
    }

    /** Rolls to another whole number; false when either text isn't one. The shorter one gets leading zeros. */
    ChgToValue(text: string): boolean {
        const now = toWhole(this.value),
            next = toWhole(text);
        if (now === null || next === null || now < 0 !== next < 0) return false;
        const length = Math.max(digits(now).length, digits(next).length),
            sign = now < 0 ? '-' : '';
        const from = digits(now).padStart(length, '0'),
            to = digits(next).padStart(length, '0');
        this.value = sign + from;
        this.redraw();
        this.value = sign + to;
        const way = next > now ? -1 : 1,
            rolling = this.columns.slice(-length);
        rolling.forEach((column, i) => {
            column.digit = Number(from[i]);
            column.target = Number(to[i]);
            column.speed = (way * Math.abs(column.digit - column.target) * this.rollH) / ROLL_MS;
        });
        this.isRolling = true;
        if (this._stage) this.start();
        return true;
    }

    private start(): void {
        this.timer.reset();
        if (!this.isRolling) return;
        this.lastTime = 0;
        this.timer.start();
    }

    private onTick(): void {
        const now = getTimer(),
            dt = this.lastTime ? now - this.lastTime : TICK_MS;
        this.lastTime = now;
        let moved = false;
        for (const column of this.columns) {
            if (!column.speed || (column.digit === column.target && !column.y)) continue;
            this.roll(column, dt);
            moved = true;
        }
        if (moved) return;
        this.isRolling = false;
        this.timer.reset();
        this.dispatchEventWith(VQScrollLabel.END);
    }

    private roll(column: VQBmpText, dt: number): void {
        const way = Math.sign(column.speed),
            height = column.height;
        column.y += dt * column.speed;
        if (column.digit === column.target) {
            if (column.y * way >= 0) column.y = 0;
        } else if (column.y * way >= height) {
            // The next digit comes in from the other side.
            column.digit += Math.sign(column.target - column.digit);
            column.texture = this.GetFontTxt(String(column.digit));
            column.y = -way * height;
        }
    }

    /** Off the stage nothing rolls: the label shows its final value when it comes back. */
    private stopRolling(): void {
        if (this.isRolling) this.redraw();
    }
}

function toWhole(text: string): number | null {
    return /^-?\d+$/.test(text) ? Number(text) : null;
}

const digits = (value: number) => String(Math.abs(value));
