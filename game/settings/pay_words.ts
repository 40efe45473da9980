/** How words about recharging are replaced where a store asks for it. */
export const payWords = {
    /** Such words are not shown; the channel sets it at start. */
    NOT_SHOW_CZ: false,
    IOS_CZ_REG: null as RegExp | null,
    mapCZTxt: {} as Record<string, string>,
};

export function FrmIOSCZStr(text: string): string {
    return payWords.IOS_CZ_REG && text ? text.replace(payWords.IOS_CZ_REG, CZTxtChg) : text;
}

export function CZTxtChg(word: string): string {
    return payWords.mapCZTxt[word] ?? word;
}

/** Pictures with such words that have a variant for stores, called the same with "IOS_" in front. */
const STORE_IMAGES: readonly string[] = [
    'wld_bgp159',
    'wdw_1_1',
    'wld_wd179',
    'wd150',
    'wld_wd178',
    'wld_wd258_1',
    'wld_wd258_2',
    'wld_wd258_3',
    'wld_wd258_4',
    'wld_wd258_5',
    'wld_wd258_6',
    'wld_wd258_7',
    'wld_wd258_8',
    'wld_wd258_9',
    'wld_bg175',
    'wld_wd108',
    'wld_wd102',
    'wld_wd103',
    'wld_wd87',
    'wld_wd267',
    'wld_wd119',
    'wld_wd177',
    'sxl_wd020',
    'wdw_2x',
    'wd018_21x',
    'wd018_25x',
    'wld_wd284',
    'sxl_wd016',
    'wld_wd270',
    'wdw_2_1x',
    'wdw_2_2x',
    'wdw_2_3x',
];

export const mapCZImg: Readonly<Record<string, string>> = {
    ...Object.fromEntries(STORE_IMAGES.map(name => [`${name}_png`, `IOS_${name}_png`])),
    sxl_wd018_png: 'IOS_wld_wd108_png',
    wld_wd180_png: 'IOS_wld_wd106_png',
};

export function CZImgChg(name: string): string {
    return mapCZImg[name] ?? name;
}
