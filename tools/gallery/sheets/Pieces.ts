import { Component, Event, Group, Image, Label, VerticalLayout, type DisplayObject } from '#engine';
import type { GalleryPiecesSkin } from '#types';
import { FlowLayout } from '../FlowLayout';
import { Sheet } from '../Sheet';

/** Every skin of `resource/skins/common`, as the build lists them in the page. */
const names = () => document.getElementById('stage')!.dataset.pieces!.split(' ');

const SAMPLES: [part: RegExp, picture: string][] = [
    [/^s\d+$/, 'star_on_png'],
    [/^pos/, 'medal_1_png'],
    [/vip/, 'vip_png'],
    [/^(bg|jiao|ele|god|lev)/, ''],
    [/./, 'sword_gold_png'],
];

export class Pieces extends Sheet<GalleryPiecesSkin> {
    readonly skinId = 'galleryPiecesSkin';
    readonly title = '共用';
    /** What the program would fill in is made up here, so texts may meet that never do. */
    readonly isMadeUp = true;

    ready({ pieces }: GalleryPiecesSkin): void {
        pieces.layout = new FlowLayout(18);
        for (const name of names()) {
            const piece = new Component(),
                caption = new Label(name.replace(/Skin$/, '')),
                box = new Group();
            box.layout = Object.assign(new VerticalLayout(), { gap: 4, horizontalAlign: 'center' });
            piece.maxWidth = 620;
            piece.addEventListener(Event.COMPLETE, () => fill(piece));
            piece.skinName = name;
            Object.assign(caption, { size: 20, textColor: 0x8a6a42 });
            box.addChild(piece);
            box.addChild(caption);
            pieces.addChild(box);
        }
    }
}

/** Puts something into the parts that wait for the program. */
function fill(piece: Component): void {
    for (const id of piece.skin!.skinParts) {
        const part = (piece as unknown as Record<string, DisplayObject>)[id];
        if (part instanceof Image && !part.source) part.source = SAMPLES.find(([key]) => key.test(id))![1];
        if (part instanceof Label && !part.text) part.text = '12';
    }
}
