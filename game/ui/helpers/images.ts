import { Bitmap, ColorMatrixFilter, DisplayObjectContainer, RenderTexture, resources, Texture, type Button, type Image } from '#engine';
import { IconInfoMgr, MainCommon } from '#game';
import type { Part } from './places';

type Source = string | Texture | null | undefined;

/** @param source name of a resource, or a texture; "" shows nothing */
export function SetImg(image: Part<Image>, source: Source): void {
    if (image) image.source = source ?? '';
}

/** The icon of an item type. */
export function SetImgEx(image: Part<Image>, itemType: number): void {
    SetImg(image, IconInfoMgr.Ins.QueryItem(itemType));
}

export function SetSkillImg(image: Part<Image>, skillId: number): void {
    SetImg(image, MainCommon.getSkillRes(skillId));
}

/** The picture on a button. */
export function SetBtnImg(button: Part<Button>, source: Source): void {
    if (button) button.icon = source ?? '';
}

export const SetRbtImg = SetBtnImg;

const GREY = [0.24, 0.46, 0.1, 0, 0, 0.24, 0.46, 0.1, 0, 0, 0.24, 0.46, 0.1, 0, 0, 0, 0, 0, 1, 0];

const grey: { filter: ColorMatrixFilter | null; pictures: Map<string, Texture> } = { filter: null, pictures: new Map() };

function greyFilter(): ColorMatrixFilter {
    return (grey.filter ??= new ColorMatrixFilter(GREY));
}

/** Shows a part in its colours, or in grey for what isn't available. */
export function SetImgByFlag2(image: Part, flag: boolean): void {
    if (image) image.filters = flag ? null : [greyFilter()];
}

function drawGrey(into: RenderTexture, source: Texture): void {
    const bitmap = new Bitmap(source),
        holder = new DisplayObjectContainer();
    bitmap.filters = [greyFilter()];
    holder.addChild(bitmap);
    into.drawToTexture(holder);
}

/** Shows a resource in grey. Each is drawn once and kept. */
export function SetImgFilter(image: Part<Image>, name: string): void {
    if (!image) return;
    let picture = grey.pictures.get(name);
    const source = picture ? null : resources.get(name);
    if (!picture && !(source instanceof Texture)) {
        image.filters = [greyFilter()];
        return;
    }
    if (!picture) {
        const drawn = new RenderTexture(source.width, source.height);
        drawGrey(drawn, source);
        drawn.redrawWhenLost(() => void resources.load(name).then(again => again instanceof Texture && drawGrey(drawn, again)));
        grey.pictures.set(name, (picture = drawn));
    }
    image.filters = null;
    SetImg(image, picture);
}
