/** Kinds of toasts. */
export enum FLY_WND {
    textBig,
    text,
    card,
    item,
    itemImg,
    textSmall,
}

export interface DFlyWndTipData {
    text: string;
    textColor?: number;
    strokeColor?: number;
}

export interface DFlyWndGetCardData {
    idCard: number;
    count: number;
}

export interface DFlyWndGetItemData {
    idItem: number;
    count: number;
}

/** What each kind shows. */
export interface FlyWndDatas {
    [FLY_WND.textBig]: DFlyWndTipData;
    [FLY_WND.text]: DFlyWndTipData;
    [FLY_WND.card]: DFlyWndGetCardData;
    [FLY_WND.item]: DFlyWndGetItemData;
    [FLY_WND.itemImg]: DFlyWndGetItemData;
    [FLY_WND.textSmall]: DFlyWndTipData;
}

/** A toast that waits for its turn. */
export interface FlyWndData<K extends FLY_WND = FLY_WND> {
    wndType: K;
    wndData: FlyWndDatas[K];
}
