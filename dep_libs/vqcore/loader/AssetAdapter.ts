import { frameLoop, resources, type KitAssets } from '#engine';
import { isWebAddress } from '#core';

/** Gives the UI kit its pictures and fonts. */
export class AssetAdapter implements KitAssets {
    /** Keys that were reported as missing. */
    private readonly missed = new Set<string>();

    /** Calls back at once for what is loaded, later for the rest, and never for a key that nobody knows. */
    getAsset(key: string, callback: (value: any, key: string) => void, context: unknown, isWanted = () => true): void {
        const isAddress = isWebAddress(key);
        if (!isAddress && !resources.has(key)) {
            if (!this.missed.has(key)) console.log(`not find res: ${key}`);
            this.missed.add(key);
            return;
        }
        const value = resources.get(key);
        if (value) callback.call(context, value, key);
        // A skin's own picture that its window replaces or hides at once is not fetched.
        else
            frameLoop.callAfterLayout(async () => {
                const it = isWanted() && (await (isAddress ? resources.loadByUrl(key, 'image') : resources.load(key)));
                if (it) callback.call(context, it, key);
            });
    }
}
