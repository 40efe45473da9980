import type { KitSkins, SkinClass } from '#engine';
import { fetchSkin, gLoaderCfg, SKIN_ENDING } from '#core';

/** Fetches skins by the path of their markup file. */
export class ThemeAdapter implements KitSkins {
    getTheme(path: string, onSuccess: (skin: SkinClass | string | null) => void, onError: () => void, context: unknown): void {
        if (!path.includes(SKIN_ENDING)) return;
        if (gLoaderCfg.is_web_game) path = path.replace('/zuk_skins/', '/zuk_skins_web/');
        void fetchSkin(path).then(skin => {
            if (skin === null) onError.call(context);
            else onSuccess.call(context, skin);
        });
    }
}
