import { Event, HttpRequest, resources } from '#engine';
import { Config, log } from '#game';

/** Shows the host's own alert box; native shells have none. */
export function MyAlert(text: string): void {
    if (!Config.UseRuntime) globalThis.alert?.(text);
}

/** The game's data is damaged. */
export function OnSysErr(): void {
    MyAlert('数据异常，如果无法继续游戏请刷新重试');
}

/** A service or a file can't be asked for. */
export function OnUrlErr(): void {
    MyAlert('资源加载异常，请刷新页面重试');
}

/** Leaves the game for another page. */
export function OpnURL(url: string): void {
    if (url) location.href = url;
}

/** Runs a script of the game's own resources, provided that it is the one this build was made with. */
export function LoadScript(path: string, callback?: () => void, context?: unknown): void {
    const url = resources.versionController?.getVirtualUrl(path) ?? path;
    const request = new HttpRequest();
    request.open(url);
    request.addEventListener(Event.COMPLETE, () => {
        const text = request.response as string,
            digest = globalThis.vq_digests?.[url] ?? globalThis.loc_vq_digests?.[url];
        if (!digest || vqDigest(text) !== digest) return log.PrintError(`${url} is not the script of this build`);
        vqExec(text, true);
        callback?.call(context);
    });
    request.addEventListener(Event.IO_ERROR, () => log.PrintError(`${url} could not be loaded`));
    request.send();
}

/** Writes down how the program came here. */
export function ERROR_TIP(): void {
    log.Debug(new Error().stack ?? '');
}
