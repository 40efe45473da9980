import { Ins, UIMgr } from '#core';
import {
    BaseItemRenderer,
    canJump,
    CfgOpFunc,
    DEPTH,
    JUMP,
    s_item_cfg,
    s_item_type,
    showItemHead,
    showTipCard,
    ui,
    VQComStr,
    WND,
    WndBase,
    type BaseList,
    s_item_cfg_item,
} from '#game';
import type { TipsItemExSkin, TipsItemTblSkin } from '#types';
import { TEXT } from '#texts';

const ROW_STEP = 94,
    ROW_GAP = 10,
    MAX_ROWS_IN_SIGHT = 4;
/** Plus the number of a jump: the name of the place that it leads to. */
const PLACE_NAMES = TEXT.placeMaterialCopy - JUMP.materialCopy;

/** Lists the ways to get an item; the list is as high as they are. Returns whether there are any. */
export function showItemSources(list: BaseList, type: number): boolean {
    const sources = (s_item_cfg.Ins.getCfgs(type) ?? []).map(row => new s_item_cfg_item(row));
    ui.InitList(list, sources, TipItemExRenderer);
    ui.showInLayout(list, sources.length > 0);
    list.height = Math.max(1, Math.min(sources.length, MAX_ROWS_IN_SIGHT)) * ROW_STEP - ROW_GAP;
    return sources.length > 0;
}

/** Tells where to get an item, mostly to a player who lacks it. */
export class WndTipItemEx extends WndBase<TipsItemExSkin> {
    static get Ins(): WndTipItemEx {
        return Ins(WndTipItemEx);
    }
    static wnd = { id: WND.itemSources, skin: 'Tips_item_exSkin', zVal: DEPTH.tip + 1, need_black: true };

    /** How many were missing when it opened last; 0 or less if the player has enough. */
    needNum = 0;
    private itemType = 0;

    /** For an item without ways, its plain tip opens. */
    openFor(type: number, needNum = 1): void {
        if (!s_item_cfg.Ins.hasCfg(type)) return ui.openFor(WND.itemTip, false, type);
        this.itemType = type;
        this.needNum = needNum;
        UIMgr.Ins.OpenWindow(WND.itemSources);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvtObj(this.curSkin?.head.Item, () => ui.openFor(WND.itemTip, false, this.itemType));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        showTipCard(skin.bg, s_item_type.Ins.QueryQua(this.itemType));
        showItemHead(skin.head, this.itemType);
        skin.ways.title = ui.text(this.needNum > 0 ? TEXT.waysToMissingItem : TEXT.waysToItem);
        showItemSources(skin.list, this.itemType);
    }
}

/** A way to get an item. */
class TipItemExRenderer extends BaseItemRenderer<TipsItemTblSkin, s_item_cfg_item> {
    static skin = 'Tips_item_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, this.onGo);
    }

    override OnDataChg(): void {
        const { cfg_img, cfg_op } = this.data;
        ui.SetImg(this.parts.picture, cfg_img);
        ui.SetText(this.parts.place, VQComStr.Ins.GetEx(PLACE_NAMES + cfg_op, ui.text(TEXT.itemFromElsewhere)));
        ui.ShowCtrl(this.parts.go, canJump(cfg_op));
    }

    private onGo(): void {
        const { cfg_op, item_id } = this.data;
        if (!cfg_op) return;
        if (!canJump(cfg_op)) return ui.tellNotOpen();
        UIMgr.Ins.CloseWindow(WND.itemSources);
        UIMgr.Ins.CloseWindow(WND.itemTip);
        CfgOpFunc(cfg_op, item_id, Math.max(1, WndTipItemEx.Ins.needNum));
    }
}
