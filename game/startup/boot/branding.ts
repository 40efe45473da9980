import { resources, type Image, type Texture } from '#engine';
import { ResMgr } from '#core';
import { Config, ui } from '#game';

const OWN_LOGO = 'logo_png';

/** Shows a resource, or the picture at an address. */
export function SetPicture(image: Image | null | undefined, source: string): void {
    if (!image) return;
    if (resources.has(source) || !source.includes('/')) ui.SetImg(image, source);
    else
        ResMgr.Ins.getResByUrl(
            source,
            (picture: Texture | null) => {
                if (picture) ui.SetImg(image, picture);
            },
            null,
        );
}

/** The logo of the channel's edition. */
export function SetLogo(image: Image | null | undefined): void {
    SetPicture(image, Config.CS_INFO.logo_loc || OWN_LOGO);
}

/** A picture that an edition brings: from a folder of its own, or from the game's resources with the tag "loc". */
export function SetChnResImg(image: Image | null | undefined, tag: string | undefined, file: string): void {
    SetPicture(image, tag && tag !== 'loc' && !resources.has(file) ? `resource/loading/${tag}/${file}` : file);
}
