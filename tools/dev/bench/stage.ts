import { Container, Sprite, type WebGLRenderer } from 'pixi.js';
import { drawing, frameLoop, player, Texture } from '#engine';
import { InitGameBase } from '#core';
import { startEngine } from '../../gallery/startEngine';

/** Starts the engine on the page with its skins and pictures; from then on frames come only from `frameLoop.step`. */
export async function startStage(): Promise<void> {
    await new Promise<void>(done => void startEngine(document.body, done));
    InitGameBase(player.stage, () => {});
    frameLoop.stop();
}

/** Makes frames until something is true; loads begin in frames too. */
export async function until(isDone: () => boolean): Promise<void> {
    while (!isDone()) {
        frameLoop.step();
        await new Promise(done => setTimeout(done, 10));
    }
}

/** Shows the same stage on so many pixels. Few of them save time where only the script counts. */
export function showAt(width: number): void {
    document.body.style.cssText = `position:relative;width:${width}px;height:${(width / 720) * 1280}px`;
    player.updateScreen();
}

export const renderer = () => drawing.renderer as WebGLRenderer;

const pixel = new Uint8Array(4);

/** Waits until everything sent to the graphics is drawn. */
export function settle(): void {
    const { gl } = renderer();
    gl.readPixels(0, 0, 1, 1, gl.RGBA, gl.UNSIGNED_BYTE, pixel);
}

/** Coloured tiles, cut from one picture. */
export function makePictures(count: number, size = 24): Texture[] {
    const canvas = document.createElement('canvas'),
        context = canvas.getContext('2d')!;
    canvas.width = count * size;
    canvas.height = size;
    for (let i = 0; i < count; i++) {
        context.fillStyle = `hsl(${(i * 360) / count} 70% 60%)`;
        context.fillRect(i * size + 1, 1, size - 2, size - 2);
    }
    const sheet = Texture.from(canvas);
    return Array.from({ length: count }, (_, i) => sheet.region(i * size, 0, size, size));
}

/** The same pictures at the same places, without anything between them. */
export function plainCopy(root: Container): { plain: Container; sprites: Sprite[] } {
    const plain = new Container(),
        sprites: Sprite[] = [];
    const copy = (node: Container) => {
        if (!node.visible) return;
        if ('texture' in node) {
            const sprite = new Sprite((node as Sprite).texture);
            sprite.setFromMatrix(node.worldTransform);
            sprites.push(plain.addChild(sprite));
        }
        for (const child of node.children) copy(child as Container);
    };
    copy(root);
    return { plain, sprites };
}
