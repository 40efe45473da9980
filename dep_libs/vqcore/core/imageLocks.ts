import { getTimer, kitHooks } from '#engine';
import { LOCK_KIND, ResMgr } from '#core';

/** `ui_release_cd`: how long in ms a picture's resource stays after the last image of it left the stage; 0 keeps it for ever. */
export const imageRelease = { ui_release_cd: 0 };

/** Pictures on other hosts, such as players' heads, have their address as a key. */
export const isWebAddress = (key: string): boolean => /^https?:/.test(key);

/** Pictures of players always go, since there is no end of them. */
const isKept = (key: string) => !imageRelease.ui_release_cd && !isWebAddress(key);

export function lockImgKey(key: unknown): void {
    if (key && typeof key === 'string') ResMgr.Ins.lockFile(LOCK_KIND.RES, key);
}

export function unlockImgKey(key: unknown): void {
    const { ui_release_cd: delay } = imageRelease;
    if (key && typeof key === 'string') ResMgr.Ins.unlockFile(LOCK_KIND.RES, key, delay && getTimer() + delay);
}

/** Has images on the stage keep their resources, when these are to be released at all. */
export function lockImages(): void {
    kitHooks.imageLocks = {
        lock: key => isKept(key) || lockImgKey(key),
        unlock(key) {
            if (isKept(key)) return false;
            unlockImgKey(key);
            return true;
        },
    };
}
