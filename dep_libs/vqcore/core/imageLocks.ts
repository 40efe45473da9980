import { getTimer, kitHooks } from '#engine';
import { LOCK_KIND, ResMgr } from '#core';

/** `ui_release_cd`: how long in ms a picture's resource stays after the last image of it left the stage; 0 keeps it for ever. */
export const imageRelease = { ui_release_cd: 0 };

export function lockImgKey(key: unknown): void {
    if (key && typeof key === 'string') ResMgr.Ins.lockFile(LOCK_KIND.RES, key);
}

export function unlockImgKey(key: unknown): void {
    if (key && typeof key === 'string') ResMgr.Ins.unlockFile(LOCK_KIND.RES, key, getTimer() + imageRelease.ui_release_cd);
}

/** Has images on the stage keep their resources, when anything is to be released at all. */
export function lockImages(): void {
    if (imageRelease.ui_release_cd) kitHooks.imageLocks = { lock: lockImgKey, unlock: unlockImgKey };
}
