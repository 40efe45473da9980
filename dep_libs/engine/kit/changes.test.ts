/*
 * Checks by random trial that a tree changed step by step ends up like one built afresh. The first
 * test changes a live tree and a plain description of it side by side, builds a second tree from
 * the description and compares the boxes of both. The second does the same with a scrolled list
 * and its collection, comparing rows, offsets and selection. Choices are drawn from one shared
 * seed, which is set again for each tree or run, so a failure can be repeated from its number. A
 * frame is stepped before each comparison, so that pending layout is done.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
    ArrayCollection,
    frameLoop,
    Group,
    HorizontalLayout,
    ItemRenderer,
    Label,
    List,
    Rect,
    Scroller,
    setClock,
    Stage,
    TileLayout,
    VerticalLayout,
    type UIElement,
} from '#engine';

let now = 1;
// Each reading moves the time on by 33, so no two frames see the same moment.
setClock(() => (now += 33));

/** A tree of kit objects as data, so that it can be built anew at any time. */
interface Plan {
    type: 'group' | 'row' | 'column' | 'tiles' | 'label' | 'rect';
    props: Record<string, any>;
    inner: Plan[];
}

/**
 * `group` has no entry here, so such an object keeps the layout that a Group starts with.
 */
const LAYOUTS = { row: HorizontalLayout, column: VerticalLayout, tiles: TileLayout };
const PLACES = ['left', 'right', 'top', 'bottom', 'horizontalCenter', 'verticalCenter'];

let seed = 1;
/**
 * Gives a whole number from 0 to n - 1, and the same series for the same seed. `>>> 0` makes the
 * mixed bits unsigned; without it the remainder could be negative. n must be at least 1, as a
 * remainder by 0 is NaN.
 */
function random(n: number): number {
    seed = (Math.imul(seed ^ (seed >>> 15), 0x2c1b3c6d) + 0x9e3779b9) | 0;
    return ((seed ^ (seed >>> 13)) >>> 0) % n;
}
const oneOf = <T>(list: readonly T[]): T => list[random(list.length)]!;

/** A layout never takes back a place that it has once written, unless something else says so. */
function randomProp(type: Plan['type'], isNew: boolean): [string, any] {
    switch (random(8)) {
        case 0:
            return [oneOf(PLACES), random(40)];
        case 1:
            return [oneOf(['width', 'height']), random(3) ? 10 + random(200) : NaN];
        case 2:
            return [oneOf(['percentWidth', 'percentHeight']), random(3) ? 10 + random(90) : NaN];
        case 3:
            return [oneOf(['minWidth', 'minHeight']), random(60)];
        case 4:
            // Turned off only before the first layout. An object taken out later would keep the
            // place it was last given, which a fresh tree could not know.
            return ['includeInLayout', !isNew || random(4) > 0];
        case 5:
            // The limits may contradict each other: a minimum goes up to 59, a maximum down to 50.
            return [oneOf(['maxWidth', 'maxHeight']), random(2) ? 50 + random(200) : Infinity];
        default:
            // x and y are drawn for new objects only, since a layout may already have overwritten
            // them in a live one; there, setting alpha to 1 stands in as a change without effect
            // on boxes.
            return type === 'label' ? ['text', '雲境'.repeat(random(12))] : isNew ? [oneOf(['x', 'y']), random(50)] : ['alpha', 1];
    }
}

/**
 * Recursion ends at depth 0, where only a rect can come out, so nothing without a `children` list
 * is ever asked to hold something.
 */
function randomPlan(depth: number): Plan {
    const type = depth ? oneOf(['group', 'row', 'column', 'tiles', 'label', 'rect'] as const) : 'rect';
    const plan: Plan = { type, props: {}, inner: [] };
    // Up to two properties; when both draws hit the same key, the second wins.
    for (let i = random(3); i > 0; i--) {
        const [key, value] = randomProp(type, true);
        plan.props[key] = value;
    }
    if (type !== 'label' && type !== 'rect') for (let i = random(4); i > 0; i--) plan.inner.push(randomPlan(depth - 1));
    return plan;
}

/**
 * Properties are set before the children are added, whereas a live tree gets many of them
 * afterwards. The comparison thus also covers the order of setting.
 */
function build({ type, props, inner }: Plan): UIElement {
    const object = type === 'label' ? new Label() : type === 'rect' ? new Rect() : new Group();
    if (object instanceof Group && type in LAYOUTS) object.layout = new LAYOUTS[type as keyof typeof LAYOUTS]();
    Object.assign(object, props);
    for (const it of inner) (object as Group).addChild(build(it));
    return object;
}

/**
 * Nests the boxes as the tree is nested, so a child in the wrong parent or order shows up as well
 * as a wrong size.
 */
function boxes(object: UIElement): unknown[] {
    return [[object.x, object.y, object.width, object.height], ...((object as Group).children ?? []).map(c => boxes(c as UIElement))];
}

test('whatever changes, the layout becomes the one that a fresh tree has', () => {
    for (let tree = 0; tree < 1000; tree++) {
        seed = tree + 1;
        const plan = randomPlan(4),
            stage = new Stage(),
            live = stage.addChild(build(plan));
        // Lays the tree out once, so that the changes below meet sizes and places already worked
        // out.
        frameLoop.step();
        for (let round = 0; round < 6; round++) {
            const log: string[] = [];
            // One to three changes share a frame, so their effects on each other are tested too.
            for (let i = 1 + random(3); i > 0; i--) {
                // Down to any object of the tree.
                let at = plan,
                    object: UIElement = live;
                // Goes one level deeper three times in four. The same index is used in the plan
                // and the live tree, which works only while both have their children in the same
                // order.
                while (at.inner.length && random(4)) {
                    const k = random(at.inner.length);
                    object = (object as Group).children[k] as UIElement;
                    at = at.inner[k]!;
                }
                // For a group, 0 adds, 1 removes and 2 to 4 set a property; removal from an empty
                // group also becomes a property change. Other objects can only get a property.
                const isGroup = object instanceof Group,
                    action = isGroup ? random(5) : 2;
                if (action === 0) {
                    const it = randomPlan(1),
                        k = random(at.inner.length + 1);
                    at.inner.splice(k, 0, it);
                    (object as Group).addChildAt(build(it), k);
                    log.push(`add ${it.type} ${JSON.stringify(it.props)}`);
                } else if (action === 1 && at.inner.length) {
                    const k = random(at.inner.length);
                    at.inner.splice(k, 1);
                    (object as Group).removeChildAt(k);
                    log.push(`remove ${k}`);
                } else {
                    const [key, value] = randomProp(at.type, false);
                    at.props[key] = value;
                    Object.assign(object, { [key]: value });
                    log.push(`${at.type} ${key} = ${value}`);
                }
            }
            frameLoop.step();
            // The fresh tree gets a stage of its own, so it can't influence the live one.
            const other = new Stage(),
                fresh = other.addChild(build(plan));
            frameLoop.step();
            assert.deepEqual(boxes(live), boxes(fresh), `tree ${tree}, round ${round}: ${log.join('; ')}\n${JSON.stringify(plan)}`);
            other.removeChild(fresh);
        }
        stage.removeChild(live);
    }
});

class Row extends ItemRenderer {
    value = 0;

    constructor() {
        super();
        this.width = 50;
        this.height = 20;
    }

    /**
     * Copies the value out, so a reused row that isn't told of its new data shows the old number
     * in the comparison.
     */
    override dataChanged(): void {
        this.value = this._data.value;
    }
}

/**
 * Differs from its base by class alone, which `look` sees through the constructor's name.
 */
class OtherRow extends Row {}

/**
 * Functions instead of instances, because a layout belongs to one group and each list needs its
 * own.
 */
const LIST_LAYOUTS = [
    () => Object.assign(new VerticalLayout(), { gap: 3 }),
    () => new HorizontalLayout(),
    () => Object.assign(new TileLayout(), { gap: 2 }),
    () => Object.assign(new TileLayout(), { requestedColumnCount: 2 }),
    () => Object.assign(new TileLayout(), { requestedRowCount: 2 }),
];

test('whatever happens to its data, a list becomes the one that those data make afresh', () => {
    for (let run = 0; run < 600; run++) {
        seed = run + 1;
        let count = 0,
            width = 60 + random(200),
            height = 60 + random(200);
        const makeLayout = oneOf(LIST_LAYOUTS),
            isVirtual = random(4) > 0;
        const item = () => ({ value: count++, isOther: random(4) === 0 }),
            items = () => Array.from({ length: random(40) }, item);
        // Reads `width` and `height` when called, so a list made after a resize gets the current
        // size.
        const show = (source: object[]) => {
            const stage = new Stage(),
                scroller = new Scroller(),
                list = new List(),
                data = new ArrayCollection<any>(source);
            Object.assign(scroller, { width, height });
            Object.assign(list, {
                itemRendererFunction: (it: any) => (it.isOther ? OtherRow : Row),
                useVirtualLayout: isVirtual,
                layout: makeLayout(),
                dataProvider: data,
            });
            scroller.viewport = list;
            stage.addChild(scroller);
            frameLoop.step();
            return { stage, scroller, list, data };
        };
        const look = (list: List) => [
            list.contentWidth,
            list.contentHeight,
            list.scrollH,
            list.scrollV,
            (list.children as Row[]).map(r => [r.constructor.name, r.itemIndex, r.value, r.selected, r.x, r.y, r.width]),
        ];

        const { stage, scroller, list, data } = show(items()),
            log: string[] = [];
        // `at` runs from 0 to the length, so it may lie one past the end: there, `add` appends,
        // and `remove` and `replace` find no item.
        const changes: Record<string, (at: number) => void> = {
            add: at => data.addItemAt(item(), at),
            remove: at => data.removeItemAt(at),
            replace: at => data.replaceItemAt(item(), at),
            replaceAll: () => data.replaceAll(items()),
            // Reorders the array behind the collection's back; `refresh` is what tells the list.
            reverse: () => {
                data.source.reverse();
                data.refresh();
            },
            update: at => {
                if (data.source[at]) {
                    data.source[at].value = count++;
                    data.itemUpdated(data.source[at]);
                }
            },
            // Ranges from -1 to the last index.
            select: at => {
                list.selectedIndex = at - 1;
            },
            // Moves by -40 to 59, so the offset may be pushed beyond either end of the content.
            scroll: () => {
                list.scrollH += random(100) - 40;
                list.scrollV += random(100) - 40;
            },
            resize: () => Object.assign(scroller, { width: (width = 60 + random(200)), height: (height = 60 + random(200)) }),
        };
        for (let round = 0; round < 8; round++) {
            for (let i = 1 + random(3); i > 0; i--) {
                const name = oneOf(Object.keys(changes)),
                    at = random(data.length + 1);
                changes[name]!(at);
                log.push(`${name} ${at}`);
            }
            frameLoop.step();
            // The copied array keeps the two collections apart, though the items themselves are
            // shared.
            const fresh = show(data.source.slice());
            // Set after the first frame of `show`, when the fresh list has been laid out and has a
            // content size to scroll in.
            Object.assign(fresh.list, { selectedIndex: list.selectedIndex, scrollH: list.scrollH, scrollV: list.scrollV });
            frameLoop.step();
            assert.deepEqual(look(list), look(fresh.list), `run ${run}: ${log.join('; ')}`);
            fresh.stage.removeChildren();
        }
        stage.removeChildren();
    }
});
