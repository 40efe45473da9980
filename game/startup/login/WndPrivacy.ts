import { CacheNew, Ins, ResMgr } from '#core';
import { BaseItemRenderer, Config, ui, WND, WndBase } from '#game';
import type { YsxySkin, YsxySkinTbl } from '#types';
import { TEXT } from '#texts';

/** Stands in the policy's text for the name of the game, which editions change. */
const NAME_MARK = '{遊戲名稱}';
const GAME_NAME = '雲境群英';
/** Longer texts are slow to draw and blur. */
const CHUNK = 600;
const LINE_END = '\r\n';

/** Cuts a text between its lines, each piece shorter than `CHUNK` unless a single line is longer. */
export function textChunks(text: string): string[] {
    const chunks: string[][] = [];
    let size = Infinity;
    for (const line of text.split(LINE_END)) {
        if (size + line.length >= CHUNK) {
            chunks.push([]);
            size = 0;
        }
        chunks.at(-1)!.push(line);
        size += line.length;
    }
    // A piece of empty lines at the end shows nothing.
    if (!size) chunks.pop();
    return chunks.map(lines => lines.join(LINE_END));
}

/** The privacy terms. */
export class WndPrivacy extends WndBase<YsxySkin> {
    static get Ins(): WndPrivacy {
        return Ins(WndPrivacy);
    }
    static wnd = { id: WND.privacyPolicy, skin: 'ysxy_Skin', need_black: true };

    override OnInit(): void {
        super.OnInit();
        this.setPrivacyContent(ui.text(TEXT.loading));
        ResMgr.Ins.getResAsync(
            Config.PRIVACY_FILE,
            (text: string | null) => {
                this.setPrivacyContent(text);
            },
            this,
        );
    }

    setPrivacyContent(text?: string | null): void {
        const skin = this.curSkin;
        if (!skin) return;
        ui.SetScrollY(skin.scroller, 0);
        skin.txts.removeChildren();
        const name = Config.CS_INFO.game_name || GAME_NAME;
        for (const chunk of textChunks((text ?? '').replaceAll(NAME_MARK, name))) {
            const row = CacheNew(TextTbl);
            row.data = chunk;
            row.OnDataChg();
            skin.txts.addChild(row);
        }
    }
}

class TextTbl extends BaseItemRenderer<YsxySkinTbl, string> {
    static skin = 'ysxy_Skin_tbl';

    override OnDataChg(): void {
        if (this.data) ui.SetTextFlow(this.parts.txt, this.data);
    }
}
