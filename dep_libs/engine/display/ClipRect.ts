/*
 * Clips a node by way of the WebGL scissor test. The effect holds the rectangle and names the
 * pipe; the pipe adds a push and a pop instruction around the node's drawing. When these are
 * executed, the rectangle is turned into target pixels, cut by the one around it and kept on a
 * stack for the current render target. The top of that stack is what the scissor is set to, again
 * after each change of target.
 */
import {
    Container,
    ExtensionType,
    Matrix as PixiMatrix,
    Point as PixiPoint,
    extensions,
    type Effect,
    type InstructionSet,
    type WebGLRenderer,
} from './pixi';

/** Cuts an object's drawing to an upright rectangle in its own coordinates, without a stencil. */
export class ClipRect implements Effect {
    readonly priority = 0;
    /**
     * Must equal the name in the pipe's extension and the id in its instructions.
     */
    readonly pipe = 'clipRect';
    x = 0;
    y = 0;
    width = 0;
    height = 0;

    constructor(readonly owner: Container) {}

    setTo(x: number, y: number, width: number, height: number): void {
        this.x = x;
        this.y = y;
        // A scroll rectangle and a mask that don't overlap give a negative size; 0 then shows
        // nothing.
        this.width = Math.max(0, width);
        this.height = Math.max(0, height);
    }

    destroy(): void {}
}

interface Box {
    x: number;
    y: number;
    w: number;
    h: number;
}
interface ClipInstruction {
    renderPipeId: 'clipRect';
    canBundle: false;
    effect: ClipRect;
    push: boolean;
}

/**
 * Scratch objects that boxOf overwrites on each call; nothing may keep a reference to them.
 */
const matrix = new PixiMatrix();
const corner = new PixiPoint();

/** Draws what stands between push and pop inside the scissor rectangle; inner rectangles are cut by the outer ones. */
class ClipRectPipe {
    static extension = { type: [ExtensionType.WebGLPipes], name: 'clipRect' } as const;

    /**
     * Weak keys let a stack go together with its render target.
     */
    private stacks = new WeakMap<object, Box[]>();

    constructor(private renderer: WebGLRenderer) {
        // A filter draws into a picture of its own on the way: each target keeps its own rectangle.
        renderer.renderTarget.onRenderTargetChange.add({ onRenderTargetChange: () => this.apply() });
    }

    push(effect: ClipRect, _container: Container, set: InstructionSet): void {
        this.add(effect, set, true);
    }

    pop(effect: ClipRect, _container: Container, set: InstructionSet): void {
        this.add(effect, set, false);
    }

    private add(effect: ClipRect, set: InstructionSet, push: boolean): void {
        // Ends the current batch, so that what was gathered before this point is not drawn under
        // the new scissor.
        this.renderer.renderPipes.batch.break(set);
        set.add({ renderPipeId: 'clipRect', canBundle: false, effect, push } as any);
    }

    execute(instruction: ClipInstruction): void {
        const target = this.renderer.renderTarget.renderTarget;
        let stack = this.stacks.get(target);
        if (!stack) this.stacks.set(target, (stack = []));
        if (instruction.push) {
            const box = this.boxOf(instruction.effect);
            const outer = stack[stack.length - 1];
            if (outer) {
                // The far edges are taken before x and y move. An outer box from 0 to 100 and an
                // inner one from 80 to 130 leave x 80 and width 20.
                const right = Math.min(box.x + box.w, outer.x + outer.w),
                    bottom = Math.min(box.y + box.h, outer.y + outer.h);
                box.x = Math.max(box.x, outer.x);
                box.y = Math.max(box.y, outer.y);
                box.w = Math.max(0, right - box.x);
                box.h = Math.max(0, bottom - box.y);
            }
            // Pushed even when empty, because the matching pop removes one box in any case.
            stack.push(box);
        } else stack.pop();
        this.apply();
    }

    private apply(): void {
        const gl = this.renderer.gl,
            target = this.renderer.renderTarget.renderTarget;
        const stack = this.stacks.get(target),
            box = stack?.[stack.length - 1];
        // Without this, a rectangle set for another target would go on cutting here.
        if (!box) {
            gl.disable(gl.SCISSOR_TEST);
            return;
        }
        gl.enable(gl.SCISSOR_TEST);
        // GL counts y from the bottom: on a root target 600 high, a box at y 100 with height 50
        // starts at 450.
        gl.scissor(box.x, target.isRoot ? Math.round(target.pixelHeight) - box.y - box.h : box.y, box.w, box.h);
    }

    /** The rectangle in the pixels of what is drawn into. */
    private boxOf(effect: ClipRect): Box {
        const target = this.renderer.renderTarget.renderTarget;
        const shown = this.renderer.globalUniforms.globalUniformData;
        // Works on a copy, so the renderer's own matrix stays as it is.
        matrix.copyFrom(shown.worldTransformMatrix);
        matrix.tx -= shown.offset.x;
        matrix.ty -= shown.offset.y;
        // An object that is drawn as a group of its own is clipped inside that group.
        if (!effect.owner.renderGroup) matrix.append(effect.owner.relativeGroupTransform);
        const scale = target.resolution;
        let left = Infinity,
            top = Infinity,
            right = -Infinity,
            bottom = -Infinity;
        // Bit 1 of i picks the right side, bit 2 the bottom. For a turned object the result is the
        // upright box around all four corners.
        for (let i = 0; i < 4; i++) {
            corner.set(effect.x + (i & 1 ? effect.width : 0), effect.y + (i & 2 ? effect.height : 0));
            matrix.apply(corner, corner);
            left = Math.min(left, corner.x);
            right = Math.max(right, corner.x);
            top = Math.min(top, corner.y);
            bottom = Math.max(bottom, corner.y);
        }
        const x = Math.round(left * scale),
            y = Math.round(top * scale);
        // Rounds the edges, not the size, so that adjoining boxes meet: 10.4 to 20.6 becomes 10 to
        // 21, width 11.
        return { x, y, w: Math.round(right * scale) - x, h: Math.round(bottom * scale) - y };
    }

    destroy(): void {}
}

let known = false;

/** Must run before a renderer is made. */
export function installClipRect(): void {
    // Later calls do nothing, so the pipe is registered once.
    if (known) return;
    known = true;
    extensions.add(ClipRectPipe as any);
}
