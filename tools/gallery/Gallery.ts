import { Component, Event, player, RadioButton, resources, UILayer } from '#engine';
import type { GallerySkin } from '#types';
import type { Sheet } from './Sheet';
import { Bars } from './sheets/Bars';
import { Buttons } from './sheets/Buttons';
import { Inputs } from './sheets/Inputs';
import { Items } from './sheets/Items';
import { Layouts } from './sheets/Layouts';
import { Lists } from './sheets/Lists';
import { Moves } from './sheets/Moves';
import { Pictures } from './sheets/Pictures';
import { Pieces } from './sheets/Pieces';
import { Texts } from './sheets/Texts';
import { Windows } from './sheets/Windows';

const SHEETS: [icon: string, type: new () => Sheet<any>][] = [
    ['star_png', Buttons],
    ['scroll_png', Inputs],
    ['bag_png', Items],
    ['potion_png', Bars],
    ['book_png', Lists],
    ['chest_png', Windows],
    ['letter_png', Texts],
    ['swords_png', Moves],
    ['gem_png', Pictures],
    ['map_png', Layouts],
    ['house_png', Pieces],
];

/** Fills the stage with one sheet at a time, and lets people choose the sheet and the shape of the screen. */
export class Gallery extends UILayer {
    private readonly window = new Component() as Component & GallerySkin;
    private sheet: Sheet<any> | null = null;
    private readonly tabs: RadioButton[] = [];

    constructor(private readonly container: HTMLElement) {
        super();
    }

    override createChildren(): void {
        super.createChildren();
        const w = this.window;
        w.percentWidth = w.percentHeight = 100;
        w.addEventListener(Event.COMPLETE, this.equip, this);
        w.skinName = 'gallerySkin';
        this.addChild(w);
    }

    private equip(): void {
        const { nav, shape0 } = this.window;
        SHEETS.forEach(([icon, type], i) => {
            const tab = new RadioButton();
            Object.assign(tab, { skinName: 'NavSkin', icon, label: new type().title, value: i, groupName: 'gallerySheet' });
            nav.addChild(tab);
            this.tabs.push(tab);
        });
        this.tabs[0]!.group!.addEventListener(Event.CHANGE, () => this.show(this.tabs[0]!.group!.selectedValue));
        shape0.group!.addEventListener(Event.CHANGE, () => this.reshape(shape0.group!.selectedValue));
        const [shape, sheet] = location.hash.slice(1).split('/');
        this.reshape(/^\d+x\d+$/.test(shape!) ? shape! : '720x1280');
        this.show(Number(sheet) || 0);
    }

    get count(): number {
        return SHEETS.length;
    }

    /** Everything that the sheet needs has come, and it was laid out. */
    get isReady(): boolean {
        return !!this.sheet?._created && !resources.queue.running && !resources.queue.size;
    }

    /** Gives the page's stage the shape of a screen, "720x1280". */
    reshape(shape: string): void {
        this.window.shape0.group!.selectedValue = shape;
        const [w, h] = shape.split('x');
        this.container.style.setProperty('--shape', `${w} / ${h}`);
        this.container.style.setProperty('--ratio', String(Number(w) / Number(h)));
        player.updateScreen();
        this.note();
    }

    show(index: number): void {
        const { holder, frame, scroll } = this.window;
        if (this.sheet) holder.removeChild(this.sheet);
        const sheet = (this.sheet = new SHEETS[index]![1]());
        this.tabs[0]!.group!.selectedValue = index;
        frame.title = sheet.title;
        sheet.left = sheet.right = 0;
        scroll.stopAnimation();
        holder.scrollV = 0;
        holder.addChild(sheet);
        this.note();
    }

    /** The address leads back to what is shown. */
    private note(): void {
        const groups = [this.window.shape0.group!.selectedValue, this.tabs[0]!.group!.selectedValue ?? 0];
        history.replaceState(null, '', `#${groups.join('/')}`);
    }
}
