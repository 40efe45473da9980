import { readFileSync } from 'node:fs';
import { Button, frameLoop, kitHooks, setClock, Stage, TextInput, TouchDispatcher, type DisplayObject } from '#engine';
import { Config, generateJSON, InitShow, JSONParseClass, RegPLIXSkin, RhythmMgr } from '#core';
import { RegAllWndEx } from '#game';
import '#late';

let now = 1;
setClock(() => now);

/** Lets time pass, frame by frame. */
export function run(ms = 1, frameMs = 33): void {
    for (const end = now + ms; now < end; frameLoop.step()) now = Math.min(end, now + frameMs);
}

/** Lets time pass without a frame: the page is busy. */
export const stall = (ms: number) => void (now += ms);

Object.assign(Config, { GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440, ZUK_RES_PATH: '' });
RegPLIXSkin(Button, 'ButtonSkin');
RegPLIXSkin(TextInput, 'TextInputSkin');
// The skins of the build: those of the start at once, every other one when its window opens.
const readSkins = (file: string) => JSONParseClass.Ins.parseContent(readFileSync(`build/resource/zuk_skins/${file}`, 'utf8'));
readSkins('start.skml');
kitHooks.skins = {
    getTheme(file, onSuccess, onError) {
        try {
            readSkins(file);
            onSuccess(generateJSON.paths[`resource/zuk_skins/${file}`] ?? null);
        } catch (e) {
            onError(e);
        }
    },
};

/** A stage with all windows, as the running game has it. */
export const stage = new Stage();
stage.stageWidth = 720;
stage.stageHeight = 1280;
RhythmMgr.Ins.Init(stage);
InitShow(stage);
RegAllWndEx();

const touches = new TouchDispatcher(stage);

/** Taps the middle of an object, as the player would. */
export function tap(object: DisplayObject): void {
    // A window that has opened by itself answers no tap at first.
    run(400);
    const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
    touches.begin(x, y, 0);
    run();
    touches.end(x, y, 0);
    run();
}
