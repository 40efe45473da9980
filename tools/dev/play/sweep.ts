import {
    Button,
    Component,
    DataGroup,
    Image,
    ItemRenderer,
    Panel,
    player,
    RadioButton,
    TextInput,
    TouchEvent,
    type DisplayObject,
} from '#engine';
import { UIMgr, UISkinBase, WND_INFO } from '#core';
import { UIFlyWndMgr, VQComStr, WND } from '#game';
import { TEXT } from '#texts';
import { nameOf } from '../browser/faults';
import { Claims } from './claims';
import { nameOfWindow, SETTLE_MS, type Play } from './Play';
import { samples } from './plays';
import { watchPrice } from './prices';
import { childrenOf, isInside, pointOn, scrollTo, shownIn, textOf, textsIn } from './screen';
import { everything } from './signature';

const ROWS_TAPPED = 2;
/** Buttons that promise to lead somewhere. */
const LEADS = /前往/;
/** Within this time the player must see where he is. */
const ARRIVAL_MS = 2000;
const MOST_TAPS = 80;

/** Opens the windows of the game with their samples, looks at them and taps their controls. */
export class Sweep {
    /** The windows of the main screen. */
    readonly standing: number[];

    constructor(private readonly p: Play) {
        // Windows that the login has opened, such as the gains while away, may lie over them.
        this.standing = p.openWindows().filter(id => WND_INFO[id]?.need_black === undefined);
        // Only within a tap is the player told that a window isn't open.
        const tell = UIMgr.Ins.onUnknownWindow;
        UIMgr.Ins.onUnknownWindow = id =>
            player.touch.tap ? tell?.(id) : this.note(id, 'is not built, and was asked for without a word to the player');
    }

    /** Back to the main screen, but for the windows named. */
    async closeOthers(keep: number[] = []): Promise<void> {
        // When one window closes, the next of a queue may open.
        for (let round = 0; round < 10; round++) {
            const others = this.p.openWindows().filter(id => id !== WND.blackMask && !keep.includes(id) && !this.standing.includes(id));
            if (!others.length) return;
            for (const id of others) UIMgr.Ins.CloseWindow(id);
            await this.p.wait(150);
        }
    }

    /** Returns false for a window that has closed again by itself. */
    async open(id: number): Promise<boolean> {
        const sample = samples.get(id)?.open;
        await this.closeOthers();
        await (sample ? sample(this.p) : UIMgr.Ins.OpenWindow(id));
        await this.p.until(() => this.p.isShown(id), 10, sample ? 'the window' : 'the window, opened by its id (does it need a sample?)');
        await this.p.wait(SETTLE_MS);
        return this.p.isShown(id);
    }

    async look(id: number): Promise<void> {
        if (!(await this.open(id))) return;
        WND_INFO[id]!.cls.Ins.OnUpdateUI();
        await this.p.wait(100);
        const known = this.p.faults.size;
        this.p.inspect(id);
        if (!samples.get(id)?.mayBeEmpty && this.p.isShown(id) && isEmpty(this.p.part(id)))
            this.note(id, 'shows no content: let its sample bring some, or say that it `mayBeEmpty`');
        await this.showFaults(id, known);
    }

    private async showFaults(id: number, known: number): Promise<void> {
        if (this.p.faults.size > known) await this.p.pictureFailure(`Window ${nameOfWindow(id)}`);
    }

    /** Taps each control once, and those that a tap brings to light. Questions are answered with yes. */
    async tapAll(id: number): Promise<void> {
        const { p } = this,
            { quiet = [], spare = [] } = samples.get(id) ?? {},
            tapped: DisplayObject[] = [];
        if (spare !== true && (await this.open(id))) await new Claims(this, p, id).ask(spare);
        let refusal = '',
            isTold = false;
        const stop = hearToasts((text, isRefusal) => {
            isTold = true;
            // What the server refuses comes later, and an earlier tap may have begun a fight.
            if (isRefusal && player.touch.tap && text !== VQComStr.Ins.Get(TEXT.battleRunning)) refusal ||= text;
        });
        await this.eachControl(id, async ({ name, object }, at, company) => {
            // The part of a row that was tapped does nothing new.
            const isPart = tapped.some(it => isInside(object, it)),
                isQuiet = quiet.some(it => new RegExp(`^${it}$`).test(name)),
                looksReady = object instanceof Button && !(object instanceof RadioButton) && !refuses(object),
                text = textsIn(object).join(' ').slice(0, 40),
                seen = !isQuiet && object instanceof Button && LEADS.test(text) && this.inFront();
            tapped.push(object);
            refusal = '';
            isTold = false;
            const unnamed = watchPrice(p, id, object),
                isIdle = await this.isIdle(at);
            if (seen && (await p.wait(ARRIVAL_MS), seen === this.inFront()) && !isTold)
                this.note(id, `after a tap on "${text}" the player still sees ${seen}`);
            if (refusal && looksReady && text && !isQuiet && p.openWindows().every(it => company.includes(it)))
                this.note(id, `${name} "${text}" looks ready, but says "${refusal}"`);
            // Some buttons take one tap a second.
            if (isIdle && isButton(object) && !isPart && !isQuiet && (await p.wait(1000), await this.isIdle(at)))
                this.note(id, `a tap on ${name} "${text}" changes nothing`);
            const known = p.faults.size;
            for (const other of p.openWindows()) if (!company.includes(other)) this.inspectOpened(other, id);
            p.inspect(id, ` after a tap on ${name}`);
            await this.showFaults(id, known);
            let taken = unnamed();
            if (p.question() && p.question() !== id) {
                await p.confirm().catch(() => {});
                taken = unnamed();
            }
            if (taken) this.note(id, `a tap on ${name} "${text}" takes ${taken}`);
        }).finally(stop);
    }

    /** The windows that a finger meets in the middle of the screen, as far as one can see them. */
    private inFront(): string {
        const { stageWidth, stageHeight } = player.stage,
            open = this.p.openWindows().filter(id => id !== WND.blackMask && this.p.isShown(id)),
            seen = [0.3, 0.4, 0.5, 0.6, 0.7].flatMap(part => {
                const hit = player.stage.hitTest(stageWidth / 2, stageHeight * part);
                return open.filter(id => isInside(hit, this.p.part(id)));
            });
        return [...new Set(seen)].sort().map(nameOfWindow).join(' and ') || 'the map';
    }

    /** Taps a point, and tells whether that changes nothing on the screen. */
    private async isIdle({ x, y }: { x: number; y: number }): Promise<boolean> {
        const before = everything(player.stage);
        await this.p.tapAt(x, y);
        // A toast or an effect may be over later.
        const isSeen = before !== everything(player.stage);
        await this.p.wait(SETTLE_MS);
        return !isSeen && before === everything(player.stage);
    }

    /** Hands out the controls of a window that can be tapped, one after the other, and closes what each has opened. */
    async eachControl(
        id: number,
        use: (control: Control, at: { x: number; y: number }, company: number[]) => Promise<void>,
        pick = (controls: Control[]) => controls[0],
    ): Promise<void> {
        const { p } = this;
        const { spare = [] } = samples.get(id) ?? {};
        if (spare === true || !(await this.open(id))) return;
        const tapped = new Set<string>();
        let company = p.openWindows();
        while (tapped.size < MOST_TAPS) {
            if (!p.isShown(id)) {
                // The taps so far may have used up what the window is about.
                if (!(await this.open(id).catch(() => false))) return;
                company = p.openWindows();
            }
            const control = pick(controlsOf(p.part(id)).filter(it => !tapped.has(it.key) && !spare.includes(it.name)));
            if (!control) return this.tellMissed(id, key => tapped.has(key), spare);
            tapped.add(control.key);
            scrollTo(control.object);
            await p.wait(1);
            const at = pointOn(control.object);
            if (!at) continue;
            await use(control, at, company);
            // The pages that a tab has opened stay.
            await this.closeOthers([...company, ...p.openWindows().filter(other => p.isShown(id) && isInside(p.part(other), p.part(id)))]);
        }
    }

    /** What a finger can press must have been tapped, whatever else is taken for a control. */
    private tellMissed(id: number, wasTapped: (key: string) => boolean, spare: string[]): void {
        const skin = this.p.part<UISkinBase>(id),
            isNeeded = (it: DisplayObject) => !(it instanceof UISkinBase || (it instanceof ItemRenderer && !isTapped(it)));
        for (const it of shownIn(skin, isNeeded))
            if (it instanceof Button && it.enabled && !wasTapped(keyOf(it, skin)) && !spare.includes(partName(it)) && takesTap(it))
                this.note(id, `nothing has tapped ${partName(it)} "${textsIn(it).join(' ')}"`);
    }

    private inspectOpened(id: number, opener: number): void {
        const [skin, openerSkin] = [id, opener].map(it => outermost(this.p.part(it)));
        const order = childrenOf(UIMgr.Ins);
        if (WND_INFO[id]?.noEntrance && !WND_INFO[opener]?.noEntrance)
            this.note(id, `opens from window ${nameOfWindow(opener)}, but its registration says that it has no entrance`);
        const isPopUp = WND_INFO[id]?.need_black !== undefined && this.p.isShown(id);
        if (isPopUp && this.p.isShown(opener) && order.indexOf(skin) < order.indexOf(openerSkin))
            this.note(id, `opens behind window ${nameOfWindow(opener)}: it needs a smaller zVal`);
    }

    note(id: number, fault: string): void {
        this.p.faults.add(`Window ${nameOfWindow(id)}: ${fault}`);
    }
}

/** Tells of each toast, until the function that it returns is called. */
export function hearToasts(hear: (text: string, isRefusal: boolean) => void): () => void {
    const toasts = UIFlyWndMgr.Ins,
        { openErrorTipWindow, openSuccessTipWindow } = toasts;
    for (const [name, show] of Object.entries({ openErrorTipWindow, openSuccessTipWindow }))
        Object.assign(toasts, { [name]: (text: string) => (hear(text, show === openErrorTipWindow), show.call(toasts, text)) });
    return () => Object.assign(toasts, { openErrorTipWindow, openSuccessTipWindow });
}

/** The window around a page. */
export function outermost(skin: DisplayObject): DisplayObject {
    while (skin?.parent && skin.parent !== UIMgr.Ins) skin = skin.parent;
    return skin;
}

/** Nothing but frame and buttons, or lists without a row and without a word about it. */
export function isEmpty(skin: UISkinBase): boolean {
    const isFrame = (it: DisplayObject) =>
        it instanceof Panel && !childrenOf(it).some(child => nameOf(child).startsWith(`${skin.skinName} `));
    const shown = shownIn(skin, it => !(it instanceof Button && /close|back/i.test(nameOf(it))) && !isFrame(it));
    const lists = shown.filter(it => it instanceof DataGroup);
    const saysSo = shown.some(it => it instanceof Component && /Empty/.test(String(it.skinName)));
    if (lists.length && !saysSo && lists.every(list => !list.dataProvider?.length)) return true;
    return !shown.some(it => textOf(it) || (it instanceof Image && it.source && !it.scale9Grid));
}

/** It looks as if it refuses, or wears a lock. */
const refuses = (it: Button & { lock?: DisplayObject }) => !!it.refusal || !!it.lock?.visible;

const isButton = (it: DisplayObject) =>
    (it instanceof Button || it.hasEventListener(TouchEvent.TAP)) && !(it as { selected?: boolean }).selected;

export interface Control {
    object: DisplayObject;
    name: string;
    /** The same when the window has been drawn anew. */
    key: string;
}

function takesTap(it: DisplayObject): boolean {
    const at = pointOn(it);
    return !!at && isInside(player.stage.hitTest(at.x, at.y), it);
}

export const partName = (it: DisplayObject) => nameOf(it).replace(/^.* /, '');

function keyOf(object: DisplayObject, skin: UISkinBase): string {
    let key = '';
    for (let it = object; it !== skin; it = it.parent!) key += `/${it instanceof ItemRenderer ? it.itemIndex : nameOf(it)}`;
    return key;
}

/** The first rows stand for all, but each may lead elsewhere. */
const isTapped = (row: ItemRenderer) => row.itemIndex < ROWS_TAPPED || LEADS.test(textsIn(row).join(' '));

/** What can be tapped in a window, but for the windows inside it. Tabs come after the page that shows, closing comes last. */
export function controlsOf(skin: UISkinBase, takesRow = isTapped): Control[] {
    const enter = (it: DisplayObject) =>
        !(it instanceof UISkinBase || it instanceof TextInput) &&
        (it.parent as { touchChildren?: boolean } | null)?.touchChildren !== false &&
        !(it instanceof ItemRenderer && !takesRow(it)) &&
        !(it instanceof Component && !it.enabled);
    const controls = shownIn(skin, enter)
        .filter(it => it instanceof Button || it instanceof ItemRenderer || it.hasEventListener(TouchEvent.TAP))
        .map(object => ({ object, key: keyOf(object, skin), name: partName(object) }));
    const turn = ({ object, name }: Control) => (/^(close|back)/.test(name) ? 2 : object instanceof RadioButton ? 1 : 0);
    return controls.sort((a, b) => turn(a) - turn(b));
}
