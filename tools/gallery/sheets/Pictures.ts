import { ColorMatrixFilter, Group, Image, Rect, Rectangle, RenderTexture, Sprite, TouchEvent, Tween } from '#engine';
import type { GalleryPicturesSkin } from '#types';
import { everyFrame, Sheet } from '../Sheet';

const W = 110,
    H = 148;

const MATRICES = [
    null,
    [0.3, 0.59, 0.11, 0, 0, 0.3, 0.59, 0.11, 0, 0, 0.3, 0.59, 0.11, 0, 0, 0, 0, 0, 1, 0],
    [0.39, 0.77, 0.19, 0, 0, 0.35, 0.69, 0.17, 0, 0, 0.27, 0.53, 0.13, 0, 0, 0, 0, 0, 1, 0],
    [1, 0, 0, 0, 0.25, 0, 1, 0, 0, 0.25, 0, 0, 1, 0, 0.25, 0, 0, 0, 1, 0],
    [0, 0, 1, 0, 0, 1, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 1, 0],
];

export class Pictures extends Sheet<GalleryPicturesSkin> {
    readonly skinId = 'galleryPicturesSkin';
    readonly title = '繪圖';

    ready({ blends, filters, cut, round, shape, view, grid, shapes, model, photo, snap }: GalleryPicturesSkin): void {
        for (const mode of ['normal', 'add', 'multiply', 'screen', 'erase']) {
            const tile = new Group(),
                light = new Rect();
            tile.addChild(card('card_archer_male_png'));
            Object.assign(light, {
                fillColor: 0xd08030,
                x: 20,
                y: 34,
                width: 70,
                height: 80,
                ellipseWidth: 70,
                ellipseHeight: 70,
                blendMode: mode,
            });
            tile.addChild(light);
            // Drawn by itself first, so that the hole shows what is behind the card.
            if (mode === 'erase') tile.filters = [new ColorMatrixFilter()];
            blends.addChild(tile);
        }
        for (const matrix of MATRICES) {
            const it = card('card_swordman_male_png');
            if (matrix) it.filters = [new ColorMatrixFilter(matrix)];
            filters.addChild(it);
        }
        const start = performance.now(),
            swing = (speed: number) => (1 + Math.sin((performance.now() - start) / speed)) / 2;
        round.mask = shape;
        everyFrame(this, () => {
            cut.mask = new Rectangle(0, 0, 150, 60 + 140 * swing(700));
            view.scrollRect = new Rectangle(150 * swing(900), 200 * swing(1300), 150, 200);
            grid.width = 220 + 80 * swing(800);
        });
        const paint = new Sprite();
        paint.graphics
            .beginFill(0x63c7a5)
            .drawCircle(45, 75, 40)
            .beginFill(0xf2b943)
            .drawPolygon([150, 20, 165, 60, 205, 60, 172, 86, 185, 128, 150, 102, 115, 128, 128, 86, 95, 60, 135, 60])
            .endFill();
        paint.graphics.lineStyle(5, 0x46336e).drawRoundRect(220, 30, 70, 90, 30).drawPolyline([225, 140, 245, 128, 265, 142, 288, 128]);
        shapes.addChild(paint);
        const target = new RenderTexture();
        snap.addEventListener(TouchEvent.TAP, () => {
            target.drawToTexture(model);
            photo.source = '';
            photo.source = target;
            photo.alpha = 0;
            Tween.get(photo, { override: true }).to({ alpha: 1 }, 300);
        });
    }
}

function card(key: string): Image {
    const image = new Image(key);
    image.width = W;
    image.height = H;
    return image;
}
