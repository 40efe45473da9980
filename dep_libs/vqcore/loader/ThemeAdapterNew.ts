import type { KitSkins, SkinClass } from '#engine';
import { fetchSkin, gLoaderCfg, SKIN_ENDING } from '#core';

/** For builds without a theme file: skins go by their plain names. */
export class ThemeAdapterNew implements KitSkins {
    getTheme(name: string, onSuccess: (skin: SkinClass | string | null) => void, onError: () => void, context: unknown): void {
        void fetchSkin(`${gLoaderCfg.ZUK_RES_PATH}${name}${SKIN_ENDING}`).then(skin => {
            if (skin === null) onError.call(context);
            onSuccess.call(context, skin);
        });
    }
}
