import { Event, TextParser } from '#engine';
import type { GalleryTextsSkin } from '#types';
import { Sheet } from '../Sheet';

export class Texts extends Sheet<GalleryTextsSkin> {
    readonly skinId = 'galleryTextsSkin';
    readonly title = '文字';

    ready({ marked, chat, said }: GalleryTextsSkin): void {
        marked.textFlow = TextParser.Ins.parse(
            '獲得 <font color=0xd35f00><b>青龍劍</b></font> 與 <font color=0x12922a>回春藥水 x20</font>，<u>底線</u>、<i>斜體</i>、<font size=32>大</font><font size=18>小</font>、' +
                '<font color=0xffffff stroke=3 strokecolor=0x1b1230>描邊</font>，以及 <font color=0x2468c8><u><a href="event:bag">打開背包</a></u></font>。',
        );
        chat.textFlow = TextParser.Ins.parse(
            '<font color=0x8a3fc0>[世界]</font> <a href="event:player"><font color=0x2468c8>雲中鶴</font></a>：第一行比較短，之後的每一行用滿寬度，名字可以點。',
        );
        for (const text of [marked, chat])
            text.addEventListener(Event.LINK, e => {
                said.text = `連結：${e.data}`;
            });
    }
}
