/*
 * Turns the present frame of a skeletal animation into placed sprites. Each pose works out the
 * bones first, then lets each slot pick its picture and carry it from its own pixels into the
 * figure's space by way of its bone. The resulting matrix stays in the slot, so bounds() tells
 * where the last pose put things. The animation object holds only time; whoever moves it must ask
 * for a new pose afterwards.
 */
import { Matrix, Rectangle } from '../base/geometry';
import type { SpriteSheet } from '../display/SpriteSheet';
import type { Texture } from '../display/Texture';
import { Container, Matrix as PixiMatrix, Sprite, Texture as PixiTexture } from '../display/pixi';
import { ArmatureAnimation } from './ArmatureAnimation';
import { poseBones, sample, type ArmatureData } from './Skeleton';

interface Slot {
    sprite: Sprite;
    texture: Texture | null;
    picture: number;
    matrix: Matrix;
}

/**
 * Scratch space shared by all figures; its values count only within the statement that fills it.
 */
const drawn = new PixiMatrix();

/** A built figure with its pictures and its animations. */
export class Armature {
    readonly animation: ArmatureAnimation;

    private slots: Slot[];
    private bones: Matrix[] = [];

    constructor(
        readonly data: ArmatureData,
        rate: number,
        private sheet: SpriteSheet,
        node: Container,
    ) {
        this.animation = new ArmatureAnimation(data, rate);
        this.slots = data.slots.map(slot => {
            const sprite = new Sprite(PixiTexture.EMPTY);
            if (slot.m) sprite.blendMode = slot.m as Sprite['blendMode'];
            node.addChild(sprite);
            return { sprite, texture: null, picture: -1, matrix: new Matrix() };
        });
        this.pose();
    }

    /** Puts every picture where the animation's present frame has it. */
    pose(): void {
        const { current, frame } = this.animation,
            keys = this.data.anims[current]?.slots;
        poseBones(this.data, current, frame, this.bones);
        this.data.slots.forEach((slot, i) => {
            const s = this.slots[i]!,
                picture = sample(keys?.[i]?.i, frame, 0, true);
            if (picture !== s.picture) {
                s.picture = picture;
                s.texture = this.sheet.getTexture(slot.d[picture] ?? '');
                s.sprite.visible = !!s.texture;
                if (s.texture) s.sprite.texture = s.texture._pixi;
            }
            // A hidden slot keeps its old matrix, which is why bounds() skips slots without a
            // texture.
            if (!s.texture) return;
            s.sprite.alpha = sample(keys?.[i]?.a, frame, 1);
            // The shift comes before the bone's turn so that the picture turns about its own
            // pivot: 10 by 4 pixels with the default 0.5 begin at -5, -2.
            const m = s.matrix
                .setTo(1, 0, 0, 1, -(slot.px ?? 0.5) * s.texture.width, -(slot.py ?? 0.5) * s.texture.height)
                .concat(this.bones[slot.b]!);
            s.sprite.setFromMatrix(drawn.set(m.a, m.b, m.c, m.d, m.tx, m.ty));
        });
    }

    bounds(out: Rectangle): Rectangle {
        out.setEmpty();
        const own = new Rectangle(),
            box = new Rectangle();
        for (const { texture, matrix } of this.slots)
            if (texture) out.union(matrix.transformRect(own.setTo(0, 0, texture.width, texture.height), box));
        return out;
    }

    /**
     * stop() still calls onChange, so the owner must detach its handler first, as the view does
     * after clearing its armature.
     */
    dispose(): void {
        for (const { sprite } of this.slots) sprite.destroy();
        this.slots = [];
        this.animation.stop();
    }
}
