import { getClass } from '../base/registry';
import { DisplayObjectContainer } from '../display/DisplayObjectContainer';
import { installClipRect } from '../display/ClipRect';
import { WebGLRenderer, type Renderer } from '../display/pixi';
import { drawing, RenderTexture } from '../display/RenderTexture';
import { Stage } from '../display/Stage';
import { textureRecycler } from '../display/TextureRecycler';
import { Event } from '../events/Event';
import { frameLoop, getTimer } from '../time/FrameLoop';
import { capabilities } from './capabilities';
import { TouchDispatcher } from './TouchDispatcher';

/** How large the stage is, and how large it is shown. */
export interface StageSize {
    stageWidth: number;
    stageHeight: number;
    /** The stage as it is drawn, widened towards the screen's shape; the stage itself when absent. */
    relStageWidth?: number;
    relStageHeight?: number;
    displayWidth: number;
    displayHeight: number;
}

export interface ScreenAdapter {
    calculateStageSize(
        scaleMode: string,
        screenWidth: number,
        screenHeight: number,
        contentWidth: number,
        contentHeight: number,
    ): StageSize;
}

export interface PlayerOptions {
    /** Element that the canvas fills. */
    container: HTMLElement;
    /** Registered name of the class whose instance becomes the first object on the stage. */
    entryClass?: string;
    frameRate?: number;
    contentWidth?: number;
    contentHeight?: number;
    scaleMode?: string;
    /** "auto" follows the screen; "portrait", "landscape" and "landscapeFlipped" turn the canvas when the screen is the other way. */
    orientation?: 'auto' | 'portrait' | 'landscape' | 'landscapeFlipped';
    maxTouches?: number;
    backgroundColor?: number;
}

/** Shows the content at its own size, scaled to fit. */
export class DefaultScreenAdapter implements ScreenAdapter {
    calculateStageSize(
        _scaleMode: string,
        screenWidth: number,
        screenHeight: number,
        contentWidth: number,
        contentHeight: number,
    ): StageSize {
        const scale = Math.min(screenWidth / contentWidth, screenHeight / contentHeight);
        return {
            stageWidth: contentWidth,
            stageHeight: contentHeight,
            displayWidth: Math.round(contentWidth * scale),
            displayHeight: Math.round(contentHeight * scale),
        };
    }
}

/** Degrees by which the canvas turns on a page of that shape. */
function turnFor(orientation: PlayerOptions['orientation'], isTall: boolean): number {
    if (orientation === 'portrait') return isTall ? 0 : 90;
    if (!isTall) return 0;
    if (orientation === 'landscape') return 90;
    return orientation === 'landscapeFlipped' ? -90 : 0;
}

/** Pixels for each line, in browsers that count the wheel in lines. */
const WHEEL_LINE = 33;
/** A busy page has missed moves of the finger: one for each frame of the screen is enough. */
const MERGED_MS = 16;
/** A touch that seems older has its time from another clock, as in some web views on phones that have slept. It counts as new. */
const MOST_AGE_MS = 5000;

/** Browsers merge the moves of a finger between two frames into one event. */
function movesOf(e: PointerEvent): PointerEvent[] {
    const moves: PointerEvent[] = [];
    // Older browsers don't tell them.
    for (const it of (e as Partial<PointerEvent>).getCoalescedEvents?.() ?? [])
        if (it.timeStamp - (moves.at(-1)?.timeStamp ?? 0) >= MERGED_MS && e.timeStamp - it.timeStamp >= MERGED_MS) moves.push(it);
    return [...moves, e];
}

/** The stage, its canvas and what connects both to the page. */
export class Player {
    readonly stage = new Stage();
    readonly touch = new TouchDispatcher(this.stage);
    screenAdapter: ScreenAdapter = new DefaultScreenAdapter();
    /** Set while a text is being typed; the screen is measured again afterwards. */
    isTyping = false;
    canvas: HTMLCanvasElement | null = null;

    private options: PlayerOptions | null = null;
    private updateAfterTyping = false;
    /** Turn of the canvas in degrees: 0, 90 or -90. */
    private turn = 0;
    private shownWidth = 1;
    private shownHeight = 1;

    constructor() {
        frameLoop.texturePass = time => textureRecycler.pass(time);
    }

    /** Makes the canvas, measures the screen, builds the entry object and starts the frames. */
    async start(options: PlayerOptions): Promise<void> {
        this.options = options;
        this.stage.frameRate = options.frameRate ?? 30;
        this.stage.maxTouches = options.maxTouches ?? 2;
        installClipRect();
        const canvas = (this.canvas = document.createElement('canvas'));
        canvas.style.cssText = 'position:absolute;touch-action:none;transform-origin:0 0;user-select:none;-webkit-user-select:none';
        options.container.append(canvas);
        const renderer = new WebGLRenderer();
        await renderer.init({
            canvas,
            width: 1,
            height: 1,
            antialias: false,
            backgroundColor: options.backgroundColor ?? 0,
            powerPreference: 'high-performance',
            eventMode: 'none',
        } as Parameters<WebGLRenderer['init']>[0]);
        drawing.renderer = renderer as Renderer;
        // Phones take the context away while another app is in front. The renderer itself frees only its first 16 texture units.
        canvas.addEventListener('webglcontextrestored', () => {
            renderer.texture.resetState();
            RenderTexture._redrawAll();
        });
        this.updateScreen();
        this.listen(canvas);
        frameLoop.draw = () => {
            drawing.prepare(this.stage);
            renderer.render({ container: this.stage._node });
        };
        if (options.entryClass) {
            const Entry = getClass<DisplayObjectContainer>(options.entryClass);
            if (!Entry) throw new Error(`The entry class ${options.entryClass} is not registered.`);
            this.stage.addChild(new Entry());
        }
        frameLoop.start();
    }

    /** Measures the page element again and lays the stage out for it. */
    updateScreen(): void {
        const o = this.options;
        if (!o || !this.canvas) return;
        if (this.isTyping) {
            this.updateAfterTyping = true;
            return;
        }
        const box = o.container.getBoundingClientRect();
        const raised = box.top < 0 ? box.top : 0;
        let width = box.width,
            height = box.height + raised;
        if (width <= 0 || height <= 0) return;
        const tall = height >= width;
        this.turn = turnFor(o.orientation, tall);
        if (this.turn) [width, height] = [height, width];
        capabilities.boundingClientWidth = width;
        capabilities.boundingClientHeight = height;
        this.resizeStage(
            this.screenAdapter.calculateStageSize(
                o.scaleMode ?? 'fixedWide',
                width,
                height,
                o.contentWidth ?? 720,
                o.contentHeight ?? 1280,
            ),
        );

        const w = this.shownWidth,
            h = this.shownHeight,
            style = this.canvas.style;
        let left = (width - w) / 2,
            top = (height - h) / 2;
        if (this.turn === 90) [left, top] = [height - top, left];
        else if (this.turn === -90) [left, top] = [top, width - left];
        style.left = `${left}px`;
        style.top = `${top - raised}px`;
        style.width = `${w}px`;
        style.height = `${h}px`;
        style.transform = this.turn ? `rotate(${this.turn}deg)` : '';
        // Phones with three pixels to a point would have more than twice as many to draw in each frame.
        const ratio = Math.min(2, globalThis.devicePixelRatio || 1);
        drawing.renderer?.resize(w, h, ratio);
    }

    /** Gives the stage its size; hosts without a page call it themselves. */
    resizeStage(size: StageSize): void {
        const stage = this.stage;
        const w = size.relStageWidth ?? size.stageWidth,
            h = size.relStageHeight ?? size.stageHeight;
        this.shownWidth = size.displayWidth;
        this.shownHeight = size.displayHeight;
        stage._node.scale.set(size.displayWidth / w, size.displayHeight / h);
        if (stage.stageWidth === w && stage.stageHeight === h) return;
        stage.stageWidth = w;
        stage.stageHeight = h;
        stage.dispatchEventWith(Event.RESIZE);
    }

    /** Called when the keyboard closes; a screen change that came meanwhile takes effect now. */
    endTyping(): void {
        this.isTyping = false;
        if (!this.updateAfterTyping) return;
        this.updateAfterTyping = false;
        this.updateScreen();
    }

    /** From the page's coordinates to the stage's, each axis by its own scale. */
    toStage(clientX: number, clientY: number): { x: number; y: number } {
        const box = this.canvas!.getBoundingClientRect();
        let x = clientX - box.left,
            y = clientY - box.top;
        if (this.turn === 90) [x, y] = [y, box.width - x];
        else if (this.turn === -90) [x, y] = [box.height - y, x];
        return { x: (x / this.shownWidth) * this.stage.stageWidth, y: (y / this.shownHeight) * this.stage.stageHeight };
    }

    private listen(canvas: HTMLCanvasElement): void {
        const ids = new Map<number, number>();
        const at = (e: PointerEvent, call: (x: number, y: number, id: number, time: number) => void) => {
            const id = ids.get(e.pointerId);
            if (id === undefined) return;
            const p = this.toStage(e.clientX, e.clientY),
                age = performance.now() - e.timeStamp;
            call(p.x, p.y, id, getTimer() - (age > 0 && age < MOST_AGE_MS ? age : 0));
        };
        canvas.addEventListener('pointerdown', e => {
            if (e.pointerType === 'mouse' && e.button !== 0) return;
            // Only this finger is down now, even if the browser hasn't reported the end of another one.
            if (e.isPrimary) {
                for (const id of ids.values()) this.touch.lost(id);
                ids.clear();
            }
            let id = 0;
            while ([...ids.values()].includes(id)) id++;
            ids.set(e.pointerId, id);
            at(e, (x, y, _id, time) => this.touch.begin(x, y, id, time));
        });
        addEventListener('pointermove', e => {
            if (ids.has(e.pointerId)) for (const it of movesOf(e)) at(it, (x, y, id, time) => this.touch.move(x, y, id, time));
        });
        addEventListener('pointerup', e => {
            at(e, (x, y, id, time) => this.touch.end(x, y, id, time));
            ids.delete(e.pointerId);
        });
        addEventListener('pointercancel', e => {
            at(e, (_x, _y, id) => this.touch.lost(id));
            ids.delete(e.pointerId);
        });
        // Phones send it after the tap that has opened the keyboard: the field would lose the focus again.
        canvas.addEventListener('mousedown', e => {
            if (this.isTyping) e.preventDefault();
        });
        canvas.addEventListener('wheel', e => {
            // With the Ctrl key, the wheel zooms the page.
            if (e.ctrlKey) return;
            e.preventDefault();
            const from = this.toStage(e.clientX, e.clientY),
                unit = e.deltaMode ? WHEEL_LINE : 1,
                to = this.toStage(e.clientX + e.deltaX * unit, e.clientY + e.deltaY * unit);
            this.touch.wheel(from.x, from.y, to.x - from.x, to.y - from.y);
        });
        canvas.addEventListener('contextmenu', e => e.preventDefault());
        addEventListener('resize', () => this.updateScreen());
        document.addEventListener('visibilitychange', () =>
            this.stage.dispatchEventWith(document.hidden ? Event.DEACTIVATE : Event.ACTIVATE),
        );
    }
}

export const player = new Player();
