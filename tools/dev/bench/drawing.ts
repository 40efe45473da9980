import { Container, Sprite } from 'pixi.js';
import { Bitmap, DisplayObjectContainer, frameLoop, player } from '#engine';
import { race, type Times } from './race';
import { makePictures, renderer, settle, showAt } from './stage';

const COUNT = 5000;

/** 5,000 pictures that all move and turn in every frame. */
export function drawing(): Times {
    showAt(180);
    const pictures = makePictures(16),
        { stageWidth, stageHeight } = player.stage;
    const ours = new DisplayObjectContainer(),
        plain = new Container();
    const bitmaps: Bitmap[] = [],
        sprites: Sprite[] = [];
    plain.scale.copyFrom(player.stage._node.scale);
    for (let i = 0; i < COUNT; i++) {
        const texture = pictures[i % pictures.length]!;
        bitmaps.push(ours.addChild(new Bitmap(texture)));
        sprites.push(plain.addChild(new Sprite(texture._pixi)));
    }
    const move = (all: { x: number; y: number }[], turn: (i: number, angle: number) => void) => {
        const time = performance.now() / 1000;
        for (let i = 0; i < COUNT; i++) {
            all[i]!.x = (i * 37 + time * 50) % stageWidth;
            all[i]!.y = (i * 91 + time * 30) % stageHeight;
            turn(i, i + time * 90);
        }
    };
    player.stage.addChild(ours);
    const times = race(
        () => {
            move(bitmaps, (i, angle) => {
                bitmaps[i]!.rotation = angle;
            });
            frameLoop.step();
        },
        () => {
            move(sprites, (i, angle) => {
                sprites[i]!.angle = angle;
            });
            renderer().render({ container: plain });
        },
        settle,
    );
    player.stage.removeChild(ours);
    plain.destroy({ children: true });
    return times;
}
