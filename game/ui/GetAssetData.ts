import { kitHooks } from '#engine';

/** Hands a resource and its name over: at once when it is loaded, else when it has come. */
export function GetAssetData(name: string, callback: (data: any, name: string) => void, context?: unknown): void {
    kitHooks.assets?.getAsset(name, callback, context);
}
