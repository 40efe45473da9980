import {
    ArmatureFactory,
    Ease,
    Image,
    Label,
    MovieClip,
    MovieClipData,
    Rect,
    resources,
    TouchEvent,
    Tween,
    type ClipSet,
    type EaseName,
    type Group,
    type Texture,
} from '#engine';
import { AnimationFactory } from '#core';
import type { GalleryMovesSkin } from '#types';
import { Sheet } from '../Sheet';

/** Clips are drawn in a space of 1,200 by 1,200 points around the object's place. */
const MIDDLE = 600;

export class Moves extends Sheet<GalleryMovesSkin> {
    readonly skinId = 'galleryMovesSkin';
    readonly title = '動畫';

    ready({ eases, clips, figures, play, fly }: GalleryMovesSkin): void {
        const names = Object.keys(Ease).filter(n => !/^(powIn|backOut)$/.test(n)) as EaseName[];
        [...names, Ease.backOut(1.7), Ease.powIn(4)].forEach((ease, i) =>
            this.race(eases, typeof ease === 'string' ? ease : i === names.length ? 'backOut(1.7)' : 'powIn(4)', ease, i * 36),
        );
        const walkers: [string, string, number, number][] = [
            ['swordman_male', 'd_run', 70, 190],
            ['mage_female', 'd_stand', 180, 150],
            ['archer_male', 'd_atk', 290, 200],
            ['monk_male', 'u_run', 390, 150],
            ['slime_pink', 'd_stand', 470, 205],
            ['wolf', 'd_run', 550, 130],
        ];
        AnimationFactory.Ins.InitCfg();
        for (const [name, action, x, y] of walkers) void this.clip(clips, name, action, x, y);
        const effects: [string, number][] = [
            ['cell_gold', 60],
            ['ground_ring', 190],
            ['burst_jade', 320],
        ];
        for (const [name, x] of effects) void this.clip(figures, name, '', x, 110);
        void this.skeleton(figures);
        play.addEventListener(TouchEvent.TAP, () => fly.play());
    }

    private race(room: Group, name: string, ease: EaseName | ((t: number) => number), y: number): void {
        const text = new Label(name),
            track = new Rect(),
            dot = new Image('dot_png');
        Object.assign(text, { size: 18, textColor: 0x7e451b, y: y + 2 });
        Object.assign(track, { fillColor: 0xcfae78, ellipseWidth: 6, left: 130, right: 40, height: 6, y: y + 11 });
        dot.x = 120;
        dot.y = y + 2;
        for (const it of [text, track, dot]) room.addChild(it);
        Tween.get(dot, { loop: true }).to({ x: 560 }, 1400, ease).wait(500).to({ x: 120 }, 700, 'quadInOut').wait(300);
        dot.addEventListener('removedFromStage', () => Tween.removeAll(dot));
    }

    private async clip(room: Group, name: string, action: string, x: number, y: number): Promise<void> {
        const { json, img } = AnimationFactory.Ins.GetAniKey(name, action);
        const [set, texture]: [ClipSet, Texture] = await Promise.all([resources.load(json), resources.load(img)]);
        const clip = new MovieClip();
        clip.data = MovieClipData.from(set, texture, action);
        clip.x = x - MIDDLE;
        clip.y = y - MIDDLE;
        clip.gotoAndPlay();
        room.addChild(clip);
    }

    private async skeleton(room: Group): Promise<void> {
        const [bones, atlas, texture] = await Promise.all(
            ['wenhao_db_ske_dbbin', 'wenhao_db_tex_json', 'wenhao_db_tex_png'].map(key => resources.load(key)),
        );
        const factory = new ArmatureFactory();
        factory.addSkeleton('wenhao', bones);
        factory.addAtlas('wenhao', atlas, texture);
        const figure = factory.build('armatureName', 'wenhao')!;
        figure.x = 480;
        figure.y = 170;
        figure.armature!.animation.play('d_stand');
        room.addChild(figure);
    }
}
