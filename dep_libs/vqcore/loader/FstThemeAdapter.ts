import type { KitSkins, SkinClass } from '#engine';
import { forceLoadCfg, VerControler } from '#core';

/** Fetches the theme itself, which the start waits for. */
export class FstThemeAdapter implements KitSkins {
    getTheme(file: string, onSuccess: (skin: SkinClass | string | null) => void, _onError: () => void, context: unknown): void {
        forceLoadCfg(VerControler.Ins.getVirtualUrl(file), file, '介面主題', text => {
            JSON.parse(text);
            onSuccess.call(context, text);
        });
    }
}
