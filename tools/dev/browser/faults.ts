import {
    Button,
    classNameOf,
    Component,
    Image,
    isElement,
    Label,
    player,
    Panel,
    ProgressBar,
    Rect,
    Rectangle,
    Scroller,
    skinPaths,
    TouchEvent,
    type DisplayObject,
    type UIElement,
} from '#engine';
import { UISkinBase } from '#core';

/** Shadows and outlines may reach this far beyond a box. */
const SLACK = 6;

/** Name of an object in the skin that it belongs to, and that of the skin. */
export function nameOf(object: DisplayObject): string {
    for (let host = object.parent; host; host = host.parent) {
        const skin = host instanceof Component ? host.skin : null;
        const id = skin && Object.keys(skin._objects).find(key => skin._objects[key] === object);
        if (id)
            return `${
                Object.keys(skinPaths)
                    .find(path => skin instanceof skinPaths[path]!)
                    ?.replace(/^.*\/|\.skml$/g, '') ?? 'inner skin'
            } ${id}`;
    }
    return classNameOf(object);
}

/** What ends an object's room: the content of the scroller around it, else the stage. */
function cutOff(object: UIElement): boolean {
    let room: DisplayObject = player.stage,
        width = player.stage.stageWidth,
        height = player.stage.stageHeight;
    for (let p = object.parent; p; p = p.parent) {
        const view = p.parent instanceof Scroller && p.parent.viewport === (p as unknown) ? p.parent.viewport : null;
        if (!view) continue;
        room = view;
        width = Math.max(view.width, view.contentWidth);
        height = Math.max(view.height, view.contentHeight);
        break;
    }
    const at = object.localToGlobal(0, 0),
        to = object.localToGlobal(object.width, object.height);
    const a = room.globalToLocal(at.x, at.y),
        b = room.globalToLocal(to.x, to.y);
    return (
        Math.min(a.x, b.x) < -SLACK ||
        Math.min(a.y, b.y) < -SLACK ||
        Math.max(a.x, b.x) > width + SLACK ||
        Math.max(a.y, b.y) > height + SLACK
    );
}

/** A list that begins on a panel ends there too. */
function leavesPanel(list: Scroller): boolean {
    for (let it: DisplayObject = list; it.parent && !(it.parent instanceof Panel); it = it.parent) {
        for (const panel of (it.parent as { _children?: DisplayObject[] })._children ?? []) {
            if (!(panel instanceof Panel) || !panel.visible) continue;
            const [room, own] = [boxOf(panel), boxOf(list)];
            if (room.contains(own.x, own.y)) return own.right > room.right + SLACK || own.bottom > room.bottom + SLACK;
        }
    }
    return false;
}

function faultOf(object: UIElement): string {
    const { width, height, parent } = object;
    if (object instanceof Image) {
        if (!object.source) return '';
        if (!object.texture) return `the picture "${String(object.source)}" is missing`;
        // An empty bar is no fault.
        return !(width > 0 && height > 0) && !(parent instanceof ProgressBar) ? 'has no size' : '';
    }
    const isText = object instanceof Label && object.text !== '';
    if (!isText && !(object instanceof Component && object.skin?.elementsContent.length)) return '';
    if (!(width > 0 && height > 0)) return 'has no size';
    if (isText) {
        const { text, textWidth, textHeight } = object;
        // Parts named after closing get their listener by themselves; in a chat only the names of others are links.
        if (!object.touchEnabled && object.hasEventListener(TouchEvent.TAP) && !/ (close|back|user_name)/.test(nameOf(object)))
            return `"${text}" is listened to, but takes no touches`;
        if (textWidth > width + 1 || textHeight > height + 1 || (parent instanceof Button && object.numLines > text.split('\n').length))
            return `"${text}" does not fit`;
        if (isElement(parent) && parent instanceof Component && (object.y < -SLACK || object.y + height > parent.height + SLACK))
            return `"${text}" is higher than what it stands on`;
    }
    if (object instanceof Scroller && leavesPanel(object)) return 'runs over the edge of its panel';
    // A page inside another window takes its size from it.
    return !(object instanceof UISkinBase) && cutOff(object) ? 'is cut off' : '';
}

/** Where a text really stands on the stage, as far as nothing clips it. */
function shownText(label: Label): Rectangle {
    const { width, height, textWidth, textHeight, textAlign, verticalAlign } = label;
    const share: Record<string, number> = { center: 0.5, middle: 0.5, right: 1, bottom: 1 };
    const box = new Rectangle(
        (width - textWidth) * (share[textAlign] ?? 0),
        (height - textHeight) * (share[verticalAlign] ?? 0),
        textWidth,
        textHeight,
    );
    // The first line may leave room for what stands before it.
    const { firstLineIndent: indent, numLines } = label;
    if (indent && numLines > 1) {
        box.y += textHeight / numLines;
        box.height -= textHeight / numLines;
    } else {
        box.x += indent;
        box.width -= indent;
    }
    const shown = label.getStageMatrix().transformRect(box);
    for (let p = label.parent as DisplayObject | null; p; p = p.parent) {
        if (!p.scrollRect) continue;
        const view = p.getStageMatrix().transformRect(p.scrollRect),
            x = Math.max(view.x, shown.x),
            y = Math.max(view.y, shown.y);
        shown.setTo(x, y, Math.min(view.right, shown.right) - x, Math.min(view.bottom, shown.bottom) - y);
    }
    return shown;
}

/** Texts that cover a good part of one another. */
function overlaps(labels: Label[]): string[] {
    const found: string[] = [],
        texts = labels.map(label => ({ label, at: shownText(label) })).filter(t => !t.at.isEmpty());
    texts.forEach(({ label, at }, i) => {
        for (const other of texts.slice(i + 1)) {
            const w = Math.min(at.right, other.at.right) - Math.max(at.x, other.at.x),
                h = Math.min(at.bottom, other.at.bottom) - Math.max(at.y, other.at.y);
            if (w > 0 && h > 0 && w * h > 0.2 * Math.min(at.width * at.height, other.at.width * other.at.height)) {
                found.push(`${nameOf(label)}: "${label.text}" and "${other.label.text}" lie over each other`);
            }
        }
    });
    return found;
}

const boxOf = (object: DisplayObject) => object.getStageMatrix().transformRect(new Rectangle(0, 0, object.width, object.height));

/** The ground of a menu's row, or a veil: the texts drawn before it are no longer read. */
const isCover = (object: DisplayObject) =>
    object instanceof Rect && object.fillAlpha === 1
        ? object.width >= 150 && object.height >= 50
        : (object instanceof Rect || (object instanceof Image && !!object.texture)) && object.width >= 300 && object.height >= 200;

/** Looks at everything that an object shows: what has no size, no picture or no room, and texts over texts. @param isComplete all pictures have come */
export function faults(root: DisplayObject = player.stage, isComplete = true): string[] {
    const found: string[] = [];
    let labels: Label[] = [];
    const look = (object: DisplayObject) => {
        if (!object.visible || !object.alpha) return;
        const fault = isElement(object) && (isComplete || !(object instanceof Image)) ? faultOf(object) : '';
        if (fault) found.push(`${nameOf(object)}: ${fault}`);
        // A text that fades may lie over the one that takes its place.
        if (object instanceof Label && object.text && object.alpha === 1) labels.push(object);
        else if (isCover(object)) labels = labels.filter(label => !boxOf(object).contains(shownText(label).x, shownText(label).y));
        for (const child of (object as { _children?: DisplayObject[] })._children ?? []) look(child);
    };
    look(root);
    return [...found, ...overlaps(labels)];
}
