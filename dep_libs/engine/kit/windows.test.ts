/*
 * Opens and closes 10,000 skinned windows on one stage and checks that neither the engine's
 * counters nor the heap grow with them. Two skins are compiled first, a window and the row its
 * list refers to by name. A first run of 1000 windows sets the baseline, a second of 9000 is
 * measured against it. Weak references to some windows show whether closed ones can be collected.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import {
    ArrayCollection,
    compileSkin,
    Component,
    countFrameListeners,
    frameLoop,
    kitHooks,
    List,
    RadioButtonGroup,
    runningTimers,
    runningTweens,
    Scroller,
    setClock,
    Stage,
    Texture,
    textureRecycler,
    TweenGroup,
    type ProgressBar,
} from '#engine';

// The flag comes after the start, when this context already has its globals; a new context gets
// `gc`, and calling it collects the whole heap.
setFlagsFromString('--expose_gc');
const gc = runInNewContext('gc') as () => void;

const NS = 'xmlns="urn:engine:ui"';
const PICTURE = Texture.blank(40, 40);

type Skin = { list: List; scroll: Scroller; bar: ProgressBar; sT: TweenGroup };

/**
 * Needs the skins compiled beforehand: the list and the tween group are used right after
 * `skinName` is set. The single frame step is all the time the layout gets.
 */
function open(stage: Stage): Component & Skin {
    const window = new Component() as Component & Skin;
    stage.addChild(window);
    window.skinName = 'leakWindow';
    window.width = 720;
    window.height = 1280;
    window.list.dataProvider = new ArrayCollection(rows);
    window.sT.play();
    frameLoop.step();
    return window;
}

const rows = Array.from({ length: 100 }, (_, i) => ({ i }));

test('10,000 windows opened and closed leave nothing behind, and each opens within its frame', async () => {
    let now = 1;
    // Time moves 33 ms with each reading, not with real time, so the run doesn't depend on the
    // machine's speed.
    setClock(() => (now += 33));
    // Answers at once with one shared picture, so no window waits for a load.
    kitHooks.assets = { getAsset: (key, done) => done(PICTURE, key) };
    compileSkin(
        `<Skin ${NS} class="skins.leakRow"><Image source="a_png" id="icon"/><Label id="name" text="{data.i}" left="50"/><Button id="go" label="前往" right="0"><Skin><Rect width="100%" height="100%"/><Label id="labelDisplay" horizontalCenter="0"/></Skin></Button></Skin>`,
    );
    compileSkin(`<Skin ${NS} class="skins.leakWindow" states="open,close"><Image source="a_png" scale9Grid="10,10,20,20" width="100%" height="100%"/>
        <Scroller id="scroll" left="20" right="20" top="100" height="100"><List id="list" itemRendererSkinName="leakRow"><layout><VerticalLayout gap="5"/></layout></List></Scroller>
        <RadioButton groupName="leak" value="1" selected="true"/><RadioButton groupName="leak" value="2"/>
        <ProgressBar id="bar" width="200" height="20"><Skin><Rect id="thumb" width="100%" height="100%"/></Skin></ProgressBar>
        <TweenGroup id="sT"><TweenItem target="scroll"><Set alpha="0"/><To alpha="1" duration="100"/></TweenItem></TweenGroup></Skin>`);
    const stage = new Stage(),
        seen: WeakRef<object>[] = [];
    const run = (n: number) => {
        for (let i = 0; i < n; i++) {
            const window = open(stage);
            // Rows exist and the second lies below the first, so the list was filled and laid out
            // within the one step of `open`.
            assert.ok(window.list.numChildren >= 2 && window.list.getElementAt(1)!.y > 0);
            window.bar.value = 50;
            frameLoop.step();
            window.scroll.throwV(500);
            frameLoop.step();
            stage.removeChild(window);
            window.sT.stop();
            window.skinName = null;
            // Every hundredth window: 10 from the first run and 90 from the second.
            if (i % 100 === 0) seen.push(new WeakRef(window));
        }
    };
    const counts = () => [
        runningTweens(),
        runningTimers(),
        countFrameListeners(),
        textureRecycler.size,
        stage.numChildren,
        stage.eventListeners().length,
        RadioButtonGroup.of('leak').numRadioButtons,
    ];
    const heap = async () => {
        // A weak reference holds its target until the current job ends, so a turn must pass before
        // collecting.
        await new Promise(done => setImmediate(done));
        gc();
        return process.memoryUsage().heapUsed;
    };
    // What is set up only once, on first use, thus belongs to the baseline and doesn't count as
    // growth.
    run(1000);
    frameLoop.step();
    const before = counts(),
        used = await heap();
    run(9000);
    frameLoop.step();
    assert.deepEqual(counts(), before);
    const grown = (await heap()) - used;
    // Over 9000 windows this allows about 222 bytes each.
    assert.ok(grown < 2e6, `${grown} bytes more`);
    assert.ok(seen.filter(r => r.deref()).length <= 1);
    kitHooks.assets = null;
});
