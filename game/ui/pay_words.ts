/** How words about recharging are replaced where a channel asks for it. */
export const payWords = {
    NOT_SHOW_CZ: false,
    IOS_CZ_REG: null as RegExp | null,
    mapCZTxt: {} as Record<string, string>,
};

export function FrmIOSCZStr(text: string): string {
    return payWords.IOS_CZ_REG && text ? text.replace(payWords.IOS_CZ_REG, word => payWords.mapCZTxt[word] ?? word) : text;
}
