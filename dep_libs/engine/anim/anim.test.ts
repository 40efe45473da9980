/*
 * Checks clips and figures against a clock that is moved by hand, so that each expected frame can
 * be worked out exactly. frame() adds milliseconds and steps the shared frame loop, which drives
 * whatever has joined the animation clock. Both tests share that time, and within each one the
 * steps build on the state left by those before, so their order matters.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ArmatureFactory, Event, frameLoop, MovieClip, MovieClipData, playingAnimations, setClock, Stage, Texture } from '#engine';

let now = 1;
setClock(() => now);
frameLoop.step();

function frame(ms: number): void {
    now += ms;
    frameLoop.step();
}

/**
 * At rate 10 a frame lasts 100 ms. The clip "run" has three frames: part a twice, then part b,
 * which is 12 wide. "broken" names a part that res lacks.
 */
const set = {
    res: { a: { x: 0, y: 0, w: 10, h: 20 }, b: { x: 10, y: 0, w: 12, h: 22 } },
    clips: {
        run: {
            rate: 10,
            frames: [
                { r: 'a', x: 595, y: 580, n: 2 },
                { r: 'b', x: 594, y: 578 },
            ],
        },
        broken: { rate: 10, frames: [{ r: 'c', x: 0, y: 0 }] },
    },
};

test('a clip plays several frames in one tick, completes once on its last frame and only moves on the stage', () => {
    const stage = new Stage(),
        clip = new MovieClip(),
        sheet = Texture.blank(22, 22);
    clip.data = MovieClipData.from(set, sheet);
    clip.anchorOffsetX = clip.anchorOffsetY = 600;
    let done = 0;
    clip.addEventListener(Event.COMPLETE, () => {
        // A handler may start the next play at once; its time begins with the next frame.
        if (++done === 2) clip.gotoAndPlay(1, -1);
    });
    clip.gotoAndPlay(1, 2);
    frame(200);
    assert.equal(clip.currentFrame, 1, 'off the stage');
    stage.addChild(clip);
    clip.visible = false;
    // 250 ms are two whole frames, so frame 1 becomes 3 with 50 ms left over. Being invisible does
    // not hold the clip up.
    frame(250);
    assert.deepEqual([clip.currentFrame, clip.measuredBounds().width], [3, 12]);
    // The 50 ms kept and these 80 make one more step, which wraps from 3 to 1 and uses up one of
    // the two plays.
    frame(80);
    assert.equal(clip.currentFrame, 1, 'the second play');
    // Far more time than the last play needs: the clip must still rest on frame 3 and report its
    // end just once.
    frame(5000);
    assert.deepEqual([clip.currentFrame, clip.isPlaying, done], [3, false, 1]);
    // A count of 0 plays once. From frame 2, two steps pass the end, "complete" raises done to 2,
    // and the handler has the clip back on frame 1 before the check.
    clip.gotoAndPlay(2, 0);
    frame(200);
    assert.deepEqual([clip.currentFrame, clip.isPlaying, done], [1, true, 2]);
    // The thirty parts add up to 1000 ms, or ten steps from frame 1: 10 % 3 + 1 is 2. Without the
    // small tolerance in _advance a rounded sum could leave the tenth step out.
    for (let i = 0; i < 30; i++) frame(100 / 3);
    assert.equal(clip.currentFrame, 2, 'thirty thirds of a frame are ten frames');
    // Leaving the stage takes the clip off the clock but keeps its wish to play, so it would go on
    // when added again.
    stage.removeChild(clip);
    assert.deepEqual([clip.isPlaying, playingAnimations()], [true, 0]);
    clip.gotoAndStop(99);
    assert.equal(clip.currentFrame, 3);
    assert.equal(MovieClipData.from(set, sheet, 'walk'), null);
    assert.equal(MovieClipData.from(set, sheet, 'broken')!.isValid, false);
});

test('a figure takes the pose of a frame, plays as often as asked and can be built anew', () => {
    const factory = new ArmatureFactory(),
        texture = Texture.blank(40, 40);
    // Tracks are keyed by index into bones and slots: 1 is the body, 2 the arm. The arm hangs on
    // the body, so it rises with it while it turns.
    const skeleton = {
        v: 1,
        rate: 30,
        armatures: {
            armatureName: {
                bones: [{ n: 'root' }, { n: 'body', p: 0, y: -60 }, { n: 'arm', p: 1, x: 20 }],
                slots: [{ n: 'arm', b: 2, d: ['arm', 'up'], px: 0, py: 0 }],
                anims: {
                    d_stand: {
                        f: 30,
                        bones: {
                            1: {
                                y: [
                                    [0, -60],
                                    [30, -90],
                                ],
                            },
                            2: {
                                r: [
                                    [0, 0],
                                    [15, 90],
                                    [30, 0],
                                ],
                            },
                        },
                        slots: {
                            0: {
                                i: [
                                    [0, 0],
                                    [20, 1],
                                    [25, -1],
                                ],
                            },
                        },
                    },
                },
            },
        },
    };
    factory.addSkeleton('man', new TextEncoder().encode(JSON.stringify(skeleton)));
    factory.addAtlas('man', { frames: { arm: { x: 0, y: 0, w: 10, h: 4 }, up: { x: 10, y: 0, w: 2, h: 2 } } }, texture);
    assert.equal(factory.build('other', 'man'), null);
    const view = factory.build('armatureName', 'man')!,
        { animation } = view.armature!;
    // Object.values yields x, y, width and height in that order; rounding hides the small errors
    // of sine and cosine.
    const box = () => Object.values(view.measuredBounds()).map(Math.round);
    // At frame 15 the body is at -75 and the arm at 90 degrees, with its origin at 20, -75. The 10
    // by 4 picture then reaches 4 to the left and 10 down, hence 16, -75, 4, 10.
    animation.gotoAndStop('d_stand', 15);
    assert.deepEqual(box(), [16, -75, 4, 10], 'turned by a quarter, half way up');
    // Between the keys at 15 and 30 the angle is 90 - 90 * 5 / 15 = 60. A 2 by 2 picture turned so
    // measures about 2.73 each way.
    animation.gotoAndStop('d_stand', 20);
    assert.deepEqual(box().slice(2), [3, 3], 'the other picture, turned by 60 degrees');
    let done = 0;
    view.addEventListener(Event.COMPLETE, () => done++);
    const stage = new Stage();
    stage.addChild(view);
    // The animation lasts one second and starts half way. The first 1000 ms pass its end once and
    // come back to frame 15; the next 1000 use up the second play and leave it on frame 30.
    animation.play('d_stand', 15, 2);
    frame(1000);
    assert.deepEqual([Math.round(animation.state('d_stand')!.time * 30), done], [15, 0]);
    frame(1000);
    assert.deepEqual([animation.frame, animation.isPlaying, done, playingAnimations()], [30, false, 1, 0]);
    // Building into a used view must clear the old sprites first, so one slot still means one
    // child.
    assert.equal(factory.build('armatureName', 'man', view, Texture.blank(40, 40)), view);
    assert.equal(view._node.children.length, 1);
    view.dispose();
    assert.deepEqual([view.armature, view._node.children.length], [null, 0]);
});
