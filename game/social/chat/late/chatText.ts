import { TextParser, type TextField, type TextRun } from '#engine';
import { ChatItem, IconInfoMgr, onNight, ui } from '#game';

const CODES = /(#\d{1,3}#)/;
/** A letter that stands for an object. */
const OBJECT = '\uFFFC';

/** The code that stands for an emoji in a line; its picture has the number in its name. */
export const emojiCode = (picture: string): string => `#${parseInt(picture.split('emoji_')[1] ?? '', 10) || 0}#`;

/** Pictures in place of their codes. */
function withEmoji(runs: TextRun[]): TextRun[] {
    const pictures = new Map(IconInfoMgr.Ins.EmojiList.map(it => [emojiCode(it), it]));
    return runs.flatMap(({ text, style }) =>
        text
            .split(CODES)
            .filter(Boolean)
            .map(part => (pictures.has(part) ? { text: OBJECT, style: { ...style, picture: pictures.get(part) } } : { text: part, style })),
    );
}

/** Shows a marked-up line with its emoji. */
export function showChatText(label: TextField | null | undefined, markup: string, isOnNight = false): void {
    let runs = TextParser.Ins.parse(markup);
    if (CODES.test(markup)) runs = withEmoji(runs);
    if (isOnNight) for (const { style } of runs) if (style?.textColor) style.textColor = onNight(style.textColor);
    ui.SetRichText(label, runs);
}

/** @param style 1 the bar, 2 the window */
export function showChatLine(label: TextField | null | undefined, line: ChatItem, style: number): void {
    showChatText(label, ChatItem.getFormatedText(line, style), style === 1);
}
