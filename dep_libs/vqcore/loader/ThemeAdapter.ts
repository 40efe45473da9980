import type { KitSkins, SkinClass } from '#engine';
import { fetchSkin, FrmPlixPath, gLoaderCfg, SKIN_ENDING } from '#core';

/** Fetches skins by their names or by the path of their markup file. */
export class ThemeAdapter implements KitSkins {
    getTheme(name: string, onSuccess: (skin: SkinClass | string | null) => void, onError: () => void, context: unknown): void {
        let path: string = name.includes(SKIN_ENDING) ? name : FrmPlixPath(name);
        if (gLoaderCfg.is_web_game) path = path.replace('/zuk_skins/', '/zuk_skins_web/');
        void fetchSkin(path).then(skin => {
            if (skin === null) onError.call(context);
            else onSuccess.call(context, skin);
        });
    }
}
