import { Event, TouchEvent } from '#engine';
import type { GalleryInputsSkin } from '#types';
import { Sheet } from '../Sheet';

export class Inputs extends Sheet<GalleryInputsSkin> {
    readonly skinId = 'galleryInputsSkin';
    readonly title = '輸入';

    ready({ nick, send, music, pick2, slider, toggle, said }: GalleryInputsSkin): void {
        nick.addEventListener(Event.CHANGE, () => {
            said.text = `正在輸入：${nick.text}`;
        });
        send.addEventListener(TouchEvent.TAP, () => {
            said.text = nick.text ? `你好，${nick.text}！` : '請先輸入名字';
        });
        music.addEventListener(Event.CHANGE, () => {
            said.text = music.selected ? '音樂已開啟' : '音樂已關閉';
        });
        pick2.group!.addEventListener(Event.CHANGE, () => {
            said.text = `畫質：${pick2.group!.selection!.label}`;
        });
        slider.addEventListener(Event.CHANGE, () => {
            said.text = `音量 ${slider.value}`;
        });
        toggle.addEventListener(Event.CHANGE, () => {
            said.text = toggle.selected ? '開' : '關';
        });
    }
}
