/*
 * Tests the kit through what a user of it sees: boxes after a frame, events in their order, states
 * and skin parts. Time stands still until `frame` moves it, so layout, readiness events and tweens
 * advance only when a test says so. Most objects get a stage of their own through `onStage`, and
 * touches are played through a dispatcher on that stage. Compiled skins, the hooks and radio
 * groups are shared by the whole module, so skin and group names must not clash, and a test that
 * plugs in assets, skins or a theme puts the old value back.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    Button,
    CheckBox,
    compileSkin,
    Component,
    findSkin,
    frameLoop,
    Group,
    Image,
    kitHooks,
    Label,
    RadioButton,
    RadioButtonGroup,
    Rect,
    setClock,
    skinBuilder,
    SkinTheme,
    Stage,
    Texture,
    findType,
    DisplayObject,
    SHORT_TYPES,
    TileLayout,
    TouchDispatcher,
    TweenGroup,
    validator,
    VerticalLayout,
} from '#engine';

let now = 1;
setClock(() => now);
/**
 * Moves the time first and then steps, so the frame sees the new time. Tweens depend on it:
 * `frame(100)` is 100 ms of play.
 */
function frame(ms = 33): void {
    now += ms;
    frameLoop.step();
}

const NS = 'xmlns="urn:engine:ui"';
const box = (o: DisplayObject) => [o.x, o.y, o.width, o.height];

/**
 * Makes a new stage at each call, so objects put up by different tests never share one.
 */
function onStage<T extends DisplayObject>(object: T): T {
    const stage = new Stage();
    stage.stageWidth = 720;
    stage.stageHeight = 1280;
    return stage.addChild(object);
}

/**
 * Reads a skin part as a property of its host, where it stands under its id. A cast is needed
 * because the class doesn't declare it.
 */
function part<T>(host: object, name: string): T {
    return (host as Record<string, T>)[name]!;
}

test('constraints place and stretch, whatever the order in which they were set', () => {
    // The parent is 200 by 100. With `right` 10 and width 20, x is 200 - 10 - 20 = 170. `left` and
    // `right` together beat a percentage: 200 - 10 - 30 = 160. A centre beats `left`: (200 - 20) /
    // 2 + 5 = 95. An anchor offset is added to the position, so the visible corner stays at 0. A
    // maximum caps a percentage, here 200 to 90.
    const cases: [Record<string, number>, number[]][] = [
        [{ left: 10, top: 5, width: 20, height: 10 }, [10, 5, 20, 10]],
        [{ right: 10, bottom: 5, width: 20, height: 10 }, [170, 85, 20, 10]],
        [{ left: 10, right: 30, percentWidth: 50, percentHeight: 50 }, [10, 0, 160, 50]],
        [{ left: 10, horizontalCenter: 5, verticalCenter: 0, width: 20, height: 10 }, [95, 45, 20, 10]],
        [{ left: 0, top: 0, width: 20, height: 10, anchorOffsetX: 10, anchorOffsetY: 5 }, [10, 5, 20, 10]],
        [{ x: 7, y: 8, percentWidth: 100, maxWidth: 90, height: 10 }, [7, 8, 90, 10]],
    ];
    for (const [set, expected] of cases) {
        for (const entries of [Object.entries(set), Object.entries(set).reverse()]) {
            const group = onStage(new Group()),
                rect = new Rect();
            Object.assign(group, { width: 200, height: 100 });
            // Property setters run in the order of the entries, so forward and reversed lists must
            // give one result.
            Object.assign(rect, Object.fromEntries(entries));
            group.addChild(rect);
            frame();
            assert.deepEqual(box(rect), expected, JSON.stringify(set));
        }
    }
});

test('a change deep inside moves everything that takes its size from it, in the same frame; a size can be read at once', () => {
    const column = new VerticalLayout(),
        group = onStage(new Group()),
        row = new Group(),
        label = new Label(),
        below = new Rect();
    column.gap = 10;
    group.layout = column;
    below.height = 20;
    below.percentWidth = 100;
    row.addChild(label);
    group.addChild(row);
    group.addChild(below);
    label.text = '字';
    frame();
    // Height of one line of text plus the gap of 10.
    const before = below.y;
    label.text = '字\n字\n字';
    // Read before any frame: the getter itself has to bring the size up to date after the text
    // changed.
    assert.ok(row.height > before * 2);
    frame();
    assert.equal(below.y, row.height + 10);
    // Full width of a group that has no width of its own, so the label, two levels down, decides
    // it.
    assert.equal(below.width, label.width);
    // The 30 is the gap of 10 and the lower rectangle's 20.
    assert.equal(group.height, row.height + 30);
});

test('texts and tiles that are given a width grow in height, and what lies below them makes room', () => {
    const group = onStage(new Group()),
        label = new Label(),
        tiles = new Group(),
        rest = new Rect();
    group.layout = new VerticalLayout();
    group.width = 100;
    label.percentWidth = 100;
    label.text = '一二三四五六七八九十';
    rest.height = 5;
    tiles.percentWidth = 100;
    tiles.layout = new TileLayout();
    for (let i = 0; i < 9; i++) tiles.addChild(Object.assign(new Rect(), { width: 20, height: 10 }));
    for (const it of [label, tiles, rest]) group.addChild(it);
    frame();
    // Ten characters break into three lines. Five tiles of 20 fit into 100, so nine take two rows
    // of 10, and the rectangle starts below label and tiles, without a gap.
    assert.deepEqual([label.width, label.numLines, tiles.height, rest.y], [100, 3, 20, label.height + 20]);
    group.width = 60;
    frame();
    // At 60 only three tiles fit, which makes three rows. The label's height is read anew, so its
    // own growth counts as well.
    assert.deepEqual([tiles.height, rest.y], [30, label.height + 30]);
});

test('parts may hide the members of their host; taking the skin off removes them', () => {
    const skin = compileSkin(
        `<Skin ${NS}><Label id="name"/><Label id="selected"/><Group id="position"/><Label id="text"/><Rect id="width"/></Skin>`,
    )!;
    class Host extends Component {
        log: string[] = [];
        override partAdded(name: string, p: any): void {
            super.partAdded(name, p);
            // `log` is created only after the base constructor has returned; a part added during
            // that constructor would find it undefined.
            this.log?.push(name);
        }
        override partRemoved(name: string, p: any): void {
            super.partRemoved(name, p);
            this.log.push(`-${name}`);
        }
    }
    const host = onStage(new Host());
    host.name = 'host';
    host.skinName = skin;
    frame();
    assert.ok(part(host, 'name') instanceof Label && part(host, 'width') instanceof Rect);
    // Parts are told in the order of the markup.
    assert.deepEqual(host.log, ['name', 'selected', 'position', 'text', 'width']);
    host.skinName = null;
    // The part had only hidden the host's own name, which is there again once the skin is off.
    assert.equal(host.name, 'host');
    assert.equal(host.numChildren, 0);
    // Five additions and five removals.
    assert.equal(host.log.length, 10);
});

test('"complete" and "creationComplete" come from the frame, inner ones first, and wait for a skin that is fetched', () => {
    const log: string[] = [];
    compileSkin(`<Skin ${NS} class="skins.readyOuter"><Component id="inner" skinName="readyInner" width="50" height="20"/></Skin>`);
    const listen = (c: Component, name: string) => {
        for (const type of ['complete', 'creationComplete']) c.addEventListener(type, () => log.push(`${name} ${type} ${c.width}`));
    };
    // Holds the callback of the latest request, so the test decides when the skin arrives.
    let answer = (_: string | null): void => {};
    kitHooks.skins = {
        getTheme: (name, done) => {
            log.push(`load ${name}`);
            answer = done;
        },
    };
    const host = new Component();
    listen(host, 'host');
    host.skinName = 'readyOuter';
    listen(part(host, 'inner'), 'inner');
    onStage(host);
    // The outer skin is already compiled and needs no request. Being on the stage is not enough
    // for the events; they wait for the frame.
    assert.deepEqual(log, ['load readyInner']);
    frame();
    // The host doesn't wait for the skin of its inner component. Its width of 50 comes from that
    // component's explicit size.
    assert.deepEqual(log.splice(0), ['load readyInner', 'host complete 50', 'host creationComplete 50']);
    answer(`<Skin ${NS} class="skins.readyInner"/>`);
    // The arrival of the skin alone tells nothing; the events come with the next frame.
    assert.deepEqual(log, []);
    frame();
    assert.deepEqual(log.splice(0), ['inner complete 50', 'inner creationComplete 50']);
    const inner = part<Component>(host, 'inner'),
        { skin } = inner;
    // Now the class is given instead of its name. It is the skin already worn, so the instance
    // must survive.
    inner.skinName = findSkin('readyInner')!;
    assert.equal(inner.skin, skin, 'The same skin by its class');
    const failed: string[] = [];
    kitHooks.skinFailed = name => failed.push(name);
    host.skinName = 'missing';
    // Null is the answer for a skin that doesn't exist, and it is reported by name through
    // `skinFailed`.
    answer(null);
    assert.deepEqual(failed, ['missing']);
    kitHooks.skins = null;
});

test('both forms of a skin make the same: states, bindings, masks, inner skins and tweens', () => {
    const markup = `<ui:Skin class="skins.bothA" width="720" height="1280" states="open,done" xmlns:ui="urn:engine:ui" xmlns:tool="urn:engine:tool" xmlns:tw="urn:engine:tween">
      <tool:Declarations>
        <tw:TweenGroup id="sT">
          <tw:TweenItem target="{title}">
            <tw:Set><tw:props><ui:Object alpha="{0}"/></tw:props></tw:Set>
            <tw:To duration="200" ease="linear" alpha="1"/>
          </tw:TweenItem>
        </tw:TweenGroup>
      </tool:Declarations>
      <ui:Rect id="bg" fillColor="#102030" width="100%" height="50%"/>
      <ui:Label id="title" text="12" size="30" horizontalCenter="0" top="40" alpha.done="0.5" textColor.done="#ff0000"/>
      <ui:Group id="holder" mask="bg"><ui:layout><ui:VerticalLayout gap="6"/></ui:layout></ui:Group>
      <ui:Button id="close1" label="{'a + b: ' + title.text}"><ui:Skin><ui:Label id="labelDisplay"/></ui:Skin></ui:Button>
      <ui:Rect id="seal" includeIn="done" width="10" height="10"/>
      <ui:Rect id="last" width="10" height="10"/>
    </ui:Skin>`;
    compileSkin(markup);
    // A trip through JSON text leaves only plain data, so the second skin can't lean on functions
    // or objects of the first. The new key gives it a name of its own.
    const record = JSON.parse(JSON.stringify({ 'skins.bothB': skinBuilder.json['skins.bothA'] }));
    skinBuilder.parseSkinMap(record);
    for (const name of ['bothA', 'bothB']) {
        const host = onStage(new Component()),
            get = <T>(id: string) => part<T>(host, id);
        host.skinName = name;
        frame();
        // Turns the children into their ids in display order, which shows both who is present and
        // where.
        const title = get<Label>('title'),
            names = () => host.children.map(c => ['bg', 'title', 'holder', 'close1', 'seal', 'last'].find(n => get(n) === c));
        // Full width of 720 and half of the height of 1280.
        assert.deepEqual(box(get('bg')), [0, 0, 720, 640]);
        // No state was set, so the first in the list applies.
        assert.deepEqual([title.text, title.size, title.alpha, host.currentState], ['12', 30, 1, 'open']);
        assert.equal(get<Group>('holder').mask, get('bg'));
        assert.equal((get<Group>('holder').layout as VerticalLayout).gap, 6);
        assert.deepEqual(names(), ['bg', 'title', 'holder', 'close1', 'last']);
        const caption = part<Label>(get('close1'), 'labelDisplay');
        assert.equal(caption.text, 'a + b: 12');
        title.text = '13';
        // The binding follows at once, without a frame.
        assert.equal(caption.text, 'a + b: 13');

        host.currentState = 'done';
        frame();
        assert.deepEqual([title.alpha, title.textColor], [0.5, 0xff0000]);
        // `seal` comes in between its neighbours from the markup, not at the end.
        assert.deepEqual(names(), ['bg', 'title', 'holder', 'close1', 'seal', 'last']);
        // A state that the skin doesn't know gives the same as the first one: values set for
        // `done` are taken back and `seal` leaves.
        host.currentState = 'xxx';
        frame();
        assert.deepEqual([title.alpha, title.textColor, names().length], [1, 0xffffff, 5]);

        let ends = 0;
        const tween = get<TweenGroup>('sT');
        tween.addEventListener('complete', () => ends++);
        tween.play(0);
        // Starting at 0 applies the `Set` step immediately.
        assert.equal(title.alpha, 0);
        frame(100);
        // Halfway through a linear 200 ms.
        assert.equal(title.alpha, 0.5);
        tween.play(0);
        frame(250);
        // Only one end is counted, because the first play was restarted at half its length. The
        // second runs past its 200 ms and stops at 1.
        assert.deepEqual([title.alpha, ends], [1, 1]);
    }
});

test('elements join in the states that they name, by state or by group, each at its own place', () => {
    const host = onStage(new Component());
    host.skinName = compileSkin(`<Skin ${NS}>
        <states><State name="a"/><State name="b" stateGroups="late"/><State name="c" stateGroups="late, last"/></states>
        <Label name="1" includeIn="late"/><Label name="2"/><Label name="3" excludeFrom="a,b"/><Label name="4"/><Label name="5" includeIn="a"/></Skin>`);
    // Elements 2 and 4 name no state and are always there. 1 belongs to the group `late`, thus to
    // b and c; 3 is left with c alone; 5 joins in a. The unknown state `none` shows what a shows,
    // the first state.
    const shown = ['a', 'b', 'c', 'none'].map(state => {
        host.currentState = state;
        frame();
        return host.children.map(c => c.name).join('');
    });
    assert.deepEqual(shown, ['245', '124', '1234', '245']);
});

test('a malformed skin is told with its file and line, and the component stays usable', t => {
    // The line told is where the trouble is noticed, or where the tag begins: an unclosed group is
    // told at the closing tag that doesn't fit, together with the line that opened it, and a bad
    // attribute on a tag's second line under its first.
    const cases: [string, RegExp][] = [
        [`<Skin ${NS}>\n<Label text="a>\n</Skin>`, /a\.skml:2: /],
        [`<Skin ${NS}>\n<Group>\n</Skin>`, /a\.skml:3: <\/Skin> closes nothing; <Group> of line 2/],
        [`<Skin ${NS}>\n\n<Label colour="1"/></Skin>`, /a\.skml:3: Label has no "colour"/],
        [`<Skin ${NS}>\n<Lable/></Skin>`, /a\.skml:2: There is no component "Lable"/],
        [`<Skin ${NS} states="a">\n<Label x.b="1"/></Skin>`, /a\.skml:2: There is no state "b"/],
        [`<Skin ${NS}><Label id="a"/>\n<Label id="a"/></Skin>`, /a\.skml:2: "a" stands twice/],
        [`<Skin ${NS}><Label\n size="big"/></Skin>`, /a\.skml:1: size: "big" is not a number/],
        [`<Skin ${NS} class="vq.core.Observer"/>`, /"vq.core.Observer" is no name for a skin/],
    ];
    const told: string[] = [];
    // The mock belongs to this test's context, which restores `console.error` when the test ends.
    t.mock.method(console, 'error', (e: unknown) => told.push(String(e)));
    for (const [text, message] of cases) {
        const host = onStage(new Component());
        host.skinName = compileSkin(text, 'a.skml');
        frame();
        // Emptying the list keeps the messages of one case out of the next.
        assert.match(told.splice(0).join('\n'), message);
    }
});

test('an image whose new picture is on its way shows none, and a late answer for an older one is ignored', () => {
    const answers: Record<string, (v: Texture, key: string) => void> = {},
        here = Texture.blank(10, 10);
    // Answers `here` within the call, like a loaded picture, and keeps the other callbacks by key,
    // so they can be answered late and in any order.
    kitHooks.assets = {
        getAsset: (key, done) => {
            if (key === 'here') done(here, key);
            else answers[key] = done;
        },
    };
    const image = onStage(new Image('here'));
    assert.deepEqual([image.texture, image.width], [here, 10]);
    image.source = 'a';
    // The old picture goes as soon as the source changes, not when the new one comes.
    assert.equal(image.texture, null);
    image.source = 'b';
    // The source is `b` by now, so the answer for `a` must change nothing.
    answers.a!(here, 'a');
    assert.equal(image.texture, null);
    const late = Texture.blank(30, 20);
    answers.b!(late, 'b');
    assert.deepEqual([image.texture, image.width, image.height], [late, 30, 20]);
    kitHooks.assets = null;
});

test('a component without a skin name wears the skin of its class from the start, and so do derived ones', () => {
    compileSkin(`<Skin ${NS} class="skins.themeButton"><Label id="labelDisplay"/></Skin>`);
    compileSkin(`<Skin ${NS} class="skins.themeRow"><Button id="go" label="A"/><RadioButton id="own"><Skin/></RadioButton></Skin>`);
    const before = kitHooks.theme,
        theme = (kitHooks.theme = new SkinTheme());
    theme.mapSkin('Button', 'themeButton');
    const row = new Component();
    row.skinName = 'themeRow';
    const go = part<Button & { labelDisplay: Label }>(row, 'go'),
        own = part<Button>(row, 'own');
    // `go` names no skin and gets the one mapped for its class, including the label text. `own`
    // has an inner skin without parts, and the theme must not replace it.
    assert.deepEqual([go.labelDisplay.text, own.skin!.skinParts], ['A', []]);
    const check = onStage(new CheckBox());
    // Nothing is mapped for CheckBox yet, so the name comes from Button, which it derives from.
    assert.equal(check.skinName, 'themeButton');
    // A key on the class itself beats the mapping made for Button. CheckBox inherits that key too,
    // but its own mapping, made next, is nearer and wins.
    (Button as { _vqPLIXHostKey?: string })._vqPLIXHostKey = 'themeRow';
    theme.mapSkin('CheckBox', 'themeButton');
    assert.deepEqual(
        [new Button(), new CheckBox()].map(c => theme.getSkinName(c)),
        ['themeRow', 'themeButton'],
    );
    // The class is shared by all tests here; a key left on it would dress later buttons in
    // `themeRow`.
    delete (Button as { _vqPLIXHostKey?: string })._vqPLIXHostKey;
    kitHooks.theme = before;
});

test('a rectangle draws at most 2048 points a side, and nothing without a fill and an outline', () => {
    // An outline lies inside the box. A visible one of 4 fills the whole 50 by 40; an invisible
    // one still takes its 4 on each side, which leaves 50 - 8 = 42 by 40 - 8 = 32 for the fill.
    const cases: [Partial<Rect>, number[]][] = [
        [{ width: 3000, height: 100 }, [2048, 100]],
        [{ width: 50, height: 40, fillAlpha: 0 }, [0, 0]],
        [{ width: 50, height: 40, fillAlpha: 0, strokeWeight: 4 }, [50, 40]],
        [{ width: 50, height: 40, strokeAlpha: 0, strokeWeight: 4 }, [42, 32]],
    ];
    for (const [set, size] of cases) {
        const rect = onStage(Object.assign(new Rect(), set));
        frame();
        // Asks the render node, since the rectangle's own width says what was set and not what is
        // drawn.
        const drawn = rect._node.getLocalBounds();
        assert.deepEqual([drawn.width, drawn.height], size);
    }
});

test('buttons follow the finger; a disabled one lets it through, one that refuses tells why', () => {
    const group = onStage(new Group()),
        button = new Button(),
        log: string[] = [];
    button.width = button.height = 50;
    button.addEventListener('touchTap', () => log.push('tap'));
    // A tap that bubbles from the button logs `up`; one that hits the group directly logs `group`.
    group.addEventListener('touchTap', e => log.push(e.target === button ? 'up' : 'group'));
    group.width = group.height = 100;
    group.addChild(button);
    frame();
    const touch = new TouchDispatcher(group.stage!);
    touch.begin(5, 5, 0);
    assert.equal(button.getCurrentState(), 'down');
    touch.end(5, 5, 0);
    assert.equal(button.getCurrentState(), 'up');
    button.enabled = false;
    touch.begin(5, 5, 0);
    touch.end(5, 5, 0);
    // The first tap gives `tap` and `up`. The second passes through the disabled button and lands
    // on the group beneath.
    assert.deepEqual(log.splice(0), ['tap', 'up', 'group']);

    button.enabled = true;
    for (const refusal of [() => log.push('why'), true, false]) {
        button.refusal = refusal as () => void;
        log.push(button.getCurrentState());
        touch.begin(5, 5, 0);
        touch.end(5, 5, 0);
    }
    // A function as refusal looks disabled and is called in place of the tap, which no listener
    // hears. `true` only changes the look: the tap arrives and bubbles. `false` is an ordinary
    // button, with state `up` before its tap.
    assert.deepEqual(log, ['disabled', 'why', 'disabled', 'tap', 'up', 'up', 'tap', 'up']);
});

test('a cell that takes taps pales under the finger, until it lifts or a list scrolls', () => {
    const cell = onStage(Object.assign(new Component(), { width: 96, height: 96 })),
        touch = new TouchDispatcher(cell.stage!),
        press = () => touch.begin(5, 5, 0),
        pales = () => cell._node.alpha < 1;
    cell.addChild(Object.assign(new Rect(), { width: 96, height: 96 }));
    frame();
    press();
    // Without a listener for taps the cell gives no sign.
    assert.equal(pales(), false);
    touch.end(5, 5, 0);
    cell.addEventListener('touchTap', () => {});
    // Lifted on the cell, lifted far outside it, and taken away without a lift: each must restore
    // the full alpha.
    for (const lift of [() => touch.end(5, 5, 0), () => touch.end(500, 500, 0), () => touch.lost(0)]) {
        press();
        assert.equal(pales(), true);
        lift();
        assert.equal(pales(), false);
    }
});

test("radio values are compared as text; only the player's choice is told; a value waits for its button", () => {
    const group = onStage(new Group()),
        log: unknown[] = [],
        radios = ['1', 2, 3].map(value => Object.assign(new RadioButton(), { value, groupName: 'radioTest', width: 10, height: 10 }));
    const radio = RadioButtonGroup.of('radioTest');
    radio.addEventListener('change', () => log.push(radio.selectedValue));
    // No button has joined yet, so the group has to remember the value. The number 1 later matches
    // the text '1'.
    radio.selectedValue = 1;
    radios.forEach((r, i) => {
        r.y = i * 10;
        group.addChild(r);
    });
    frame();
    // The first button was chosen on joining, and nothing was logged, as the program made the
    // choice.
    assert.deepEqual([radio.selection, log], [radios[0], []]);
    radio.selectedValue = '2';
    assert.deepEqual(
        radios.map(r => r.selected),
        [false, true, false],
    );
    const touch = new TouchDispatcher(group.stage!);
    // The buttons lie at 0, 10 and 20, each 10 high, so 25 hits the third and 5 the first. The
    // second tap on 25 changes nothing and isn't told.
    for (const y of [25, 25, 5]) {
        touch.begin(5, y, 0);
        touch.end(5, y, 0);
    }
    // The value comes out in the type that the button holds, hence a number and a text.
    assert.deepEqual(log, [3, '1']);
    group.stage!.removeChild(group);
    // Buttons belong to the group only while they are on a stage.
    assert.equal(radio.numRadioButtons, 0);
    radio.selectedValue = 3;
    onStage(group);
    assert.deepEqual(
        radios.map(r => r.selected),
        [false, false, true],
    );
});

// There is nothing to compare; the test passes when no step throws.
test('every component that skins may name can be made, shown and taken away', () => {
    for (const code of Object.keys(SHORT_TYPES)) {
        const Type = findType(code)!,
            object = new Type();
        // The table also names types that can't be put on a stage.
        if (!(object instanceof DisplayObject)) continue;
        const stage = onStage(object).stage!;
        frame();
        stage.removeChild(object);
    }
});

test('handlers that go on changing things do not hold the frame up', () => {
    const group = onStage(new Group());
    let rounds = 0;
    class Restless extends Component {
        override commitProperties(): void {
            super.commitProperties();
            rounds++;
            // Asks for another round from within the round, so the work would never end by itself.
            this.invalidateProperties();
        }
    }
    group.addChild(new Restless());
    validator.validate();
    // The validator stops after ten rounds within one call.
    assert.equal(rounds, 10);
    group.removeChildren();
});

test('a mirrored part fills the box that its constraints give it, and one without any keeps its position', () => {
    const group = Object.assign(new Group(), { width: 200, height: 100 }),
        held = group.addChild(Object.assign(new Rect(), { left: 10, right: 30, bottom: 0, height: 40 })),
        free = group.addChild(Object.assign(new Rect(), { x: 70, width: 20, height: 20, scaleX: -1 }));
    // Places both before `held` is mirrored, so the second pass has to correct an existing
    // position.
    group.validateNow();
    held.scaleX = held.scaleY = -1;
    group.validateNow();
    // The box spans x from 10 to 170 and y from 60 to 100. Mirrored both ways, the local far
    // corner lands on the near one: 170 - 160 = 10 and 100 - 40 = 60.
    const { x, y } = held.localToGlobal(held.width, held.height);
    assert.deepEqual([x, y, free.x], [10, 60, 70]);
});
