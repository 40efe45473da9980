import { Button, DisplayObject, TouchEvent, type Event } from '#engine';
import { IOSComponentMgr, SoundMgr } from '#game';

/** Parts may name their own sound: "SE(button_baoguo_mp3)". */
const OWN_SOUND = /SE\(([^)]*_mp3)\)/;

/** Called for every part that a skin gives its window or row: a tap on it makes a sound. */
export function onUIBasePartAdded(name: string, part: unknown): void {
    IOSComponentMgr.Ins.onUIBasePartAdded(name, part);
    if (!(part instanceof DisplayObject)) return;
    const sound = OWN_SOUND.exec(part.name)?.[1] ?? (/^(close|back)/.test(name) ? 'close_mp3' : part instanceof Button ? 'button_mp3' : '');
    if (!sound) return;
    part.tapSound = sound;
    part.addEventListener(TouchEvent.TAP, playTapSound);
}

export function onUIBasePartRemoved(name: string, part: unknown): void {
    IOSComponentMgr.Ins.onUIBasePartRemoved(name, part);
}

function playTapSound(e: Event): void {
    SoundMgr.Ins.playEffect((e.currentTarget as DisplayObject).tapSound!);
}
