import { readFileSync } from 'node:fs';
import { Button, frameLoop, setClock, Stage, TextInput, TouchDispatcher, type DisplayObject } from '#engine';
import { Config, InitShow, JSONParseClass, RegPLIXSkin, RhythmMgr } from '#core';
import { RegAllWndEx } from '#game';

let now = 1;
setClock(() => now);

/** Lets time pass, frame by frame. */
export function run(ms = 1): void {
    for (const end = now + ms; now < end; frameLoop.step()) now = Math.min(end, now + 33);
}

Object.assign(Config, { GAME_W: 720, GAME_H: 1280, GAME_W_MAX: 960, GAME_H_MAX: 1440, ZUK_RES_PATH: '' });
RegPLIXSkin(Button, 'ButtonSkin');
RegPLIXSkin(TextInput, 'TextInputSkin');
// The skins of the build: the shared pieces and those of the framework's own windows.
JSONParseClass.Ins.parseContent(readFileSync('dist/resource/zuk_skins/start.skml', 'utf8'));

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
    const { x, y } = object.localToGlobal(object.width / 2, object.height / 2);
    touches.begin(x, y, 0);
    run();
    touches.end(x, y, 0);
    run();
}
