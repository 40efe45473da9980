import { DisplayObjectContainer, Timer, Tween } from '#engine';
import { CacheClear, CacheDelete, CacheNew, GetTime, Ins, Observer, SceneMgr } from '#core';
import { EVT_RELOGIN, UIAttrBase } from '#game';

const TICK = 16,
    TAKE_DT = 100,
    NEW_POS = 3;
/** How long the newest must have shown before the oldest may leave, by the number of those shown. */
const OP_FRESH_DT = [1000, 800, 500, 430, 360, 290, 220, 150, 80, 0];
const FIRST_OP_DT = 800;
/** Heights of the texts above the origin, the newest first; they draw closer the more there are. */
const PLACES = [1, 37, 73, 109, 143, 174, 202, 227, 249, 268];

/** A column of gained attributes over an origin. */
export class UIAttrFlyMgr extends DisplayObjectContainer {
    static get Ins(): UIAttrFlyMgr {
        return Ins(UIAttrFlyMgr);
    }

    private orgX = 0;
    private orgY = 0;
    private readonly waiting: UIAttrBase[] = [];
    /** The newest first. */
    private readonly shown: UIAttrBase[] = [];
    private readonly timer = new Timer(TICK);
    private lastTake = -Infinity;
    private lastLeave = -Infinity;
    private lastShow = -Infinity;
    private OP_DT = FIRST_OP_DT;

    constructor() {
        super();
        this.touchChildren = false;
        SceneMgr.Ins.Top4.addChild(this);
        this.timer.addEventListener(Timer.TICK, this.tick, this);
        Observer.addEventListener(EVT_RELOGIN, this.clear, this);
    }

    addAttr(effectId: number, value: number): void {
        if (!effectId || !value) return;
        const text = CacheNew(UIAttrBase);
        text.setAttr(effectId, value);
        this.waiting.push(text);
        this.timer.start();
    }

    /** A change to another place sends off the texts that show at the old one. */
    resetOrgPos(x: number, y: number): void {
        if (Math.hypot(x - this.orgX, y - this.orgY) > NEW_POS) while (this.shown.length) this.sendOff();
        this.orgX = x;
        this.orgY = y;
    }

    private tick(): void {
        const now = GetTime();
        if (this.waiting.length && now - this.lastTake >= TAKE_DT) {
            this.lastTake = this.lastShow = now;
            this.show(this.waiting.shift()!);
            this.OP_DT = OP_FRESH_DT[this.shown.length - 1] ?? 0;
        }
        if (this.shown.length && now - this.lastLeave >= TAKE_DT && now - this.lastShow >= this.OP_DT) {
            this.lastLeave = now;
            this.sendOff();
        }
        if (!this.waiting.length && !this.shown.length) this.timer.stop();
    }

    private show(text: UIAttrBase): void {
        text.x = this.orgX;
        text.y = this.orgY;
        text.alpha = 0;
        text.scaleX = 1;
        text.scaleY = 1;
        this.addChild(text);
        Tween.get(text, { override: true }).to({ alpha: 1 }, 200);
        this.shown.unshift(text);
        while (this.shown.length > PLACES.length) this.sendOff();
        this.shown.forEach((it, i) => {
            const y = this.orgY - PLACES[i];
            if (Math.hypot(it.x - this.orgX, it.y - y) > Math.SQRT2) Tween.get(it).to({ x: this.orgX, y }, 250);
        });
    }

    /** The oldest leaves to the left. */
    private sendOff(): void {
        const text = this.shown.pop()!;
        Tween.get(text, { override: true })
            .to({ alpha: 0, x: text.x - 250 }, 650)
            .call(() => {
                this.removeChild(text);
                Tween.removeAll(text);
                CacheDelete(text);
            });
    }

    private clear(): void {
        while (this.shown.length) this.sendOff();
        CacheClear(this.waiting);
        this.timer.stop();
        this.lastTake = this.lastLeave = this.lastShow = -Infinity;
    }
}
