import type { WebGLRenderer } from 'pixi.js';
import { drawing, frameLoop, player, Texture } from '#engine';

/** Starts the engine on the page; frames come only from `frameLoop.step`. */
export async function startStage(): Promise<void> {
    await player.start({ container: document.body });
    frameLoop.stop();
}

export const renderer = () => drawing.renderer as WebGLRenderer;

const pixel = new Uint8Array(4);

/** Waits until everything sent to the graphics is drawn. */
export function settle(): void {
    const { gl } = renderer();
    gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
}

/** Coloured tiles side by side. */
export function makeSheet(count: number, size: number): Texture {
    const canvas = document.createElement('canvas'), context = canvas.getContext('2d')!;
    canvas.width = count * size;
    canvas.height = size;
    for (let i = 0; i < count; i++) {
        context.fillStyle = `hsl(${i * 360 / count} 70% 60%)`;
        context.fillRect(i * size + 1, 1, size - 2, size - 2);
    }
    return Texture.from(canvas);
}

/** The same, each cut out. */
export function makePictures(count: number, size = 24): Texture[] {
    const sheet = makeSheet(count, size);
    return Array.from({ length: count }, (_, i) => sheet.region(i * size, 0, size, size));
}
