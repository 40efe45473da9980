import { Ins, Observer, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    DECORATION,
    DecorationMgr,
    DEPTH,
    EVT_DECORATIONS,
    EVT_ITEMS,
    Flag,
    FLAG,
    MainCommon,
    ownAttr,
    ownName,
    partN,
    s_item_decorate,
    s_item_type,
    ui,
    UIFlyWndMgr,
    VQComAttrMgr,
    WND,
    WndBase,
} from '#game';
import type { DecorationsSkin, DecorationTblSkin, DecorationViewSkin } from '#types';
import { TEXT } from '#texts';

/** The player's portrait and name under some decorations. @param itemOf the item type for each decoration type */
function showDecorated(parts: DecorationViewSkin, itemOf: (type: number) => number): void {
    MainCommon.SetRoleIcon(parts.face, ownAttr(ATTR.look), ownAttr(ATTR.id));
    ui.SetText(parts.user_name, ownName());
    for (const name of ['frame', 'badge', 'plate'] as const)
        DecorationMgr.Ins.setDecoration(parts[name], DECORATION[name], itemOf(DECORATION[name]));
}

/** Decorations of one type at a time, to activate, wear and take off. */
export class WndDecorationMain extends WndBase<DecorationsSkin> {
    static get Ins(): WndDecorationMain {
        return Ins(WndDecorationMain);
    }
    static wnd = { id: WND.decorations, skin: 'DecorationsSkin', zVal: DEPTH.decorations, need_black: true };

    private type: number = DECORATION.frame;

    openFor(type: number = DECORATION.frame): void {
        this.type = type;
        UIMgr.Ins.OpenWindow(WND.decorations);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddRbtEvt('rbt1', () => {
            this.type = ui.GetSelectionVal(this.curSkin?.rbt1);
            this.setListData();
        });
        ui.InitList(this.curSkin?.list, [], DecorationTbl);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_DECORATIONS, EVT_ITEMS]) this.listen(Observer, event, this.OnUpdateUI);
        for (const type of Object.values(DECORATION)) {
            const tab = partN(this.curSkin, 'rbt', type);
            ui.SetBtnText(tab, s_item_decorate.Ins.getDecorationTypeName(type));
            this.bindDot(tab?.flag, FLAG.decoration, () => Flag.Get(FLAG.decoration, type));
        }
        this.setListData();
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        showDecorated(skin.view, type => DecorationMgr.Ins.getEquipedItemType(type));
        ui.RefreshVisibleListData(skin.list);
    }

    /** The order stays while the tab shows, so that a row doesn't move away from the finger. */
    private setListData(): void {
        ui.SetSelectionVal(this.curSkin?.rbt1, this.type);
        ui.SetListData(this.curSkin?.list, [...s_item_decorate.Ins.getItemTypes(this.type, true)], this.type);
    }
}

class DecorationTbl extends BaseItemRenderer<DecorationTblSkin, number> {
    static skin = 'DecorationTblSkin';

    override OnCreateTbl(): void {
        const mgr = DecorationMgr.Ins,
            row = () => s_item_decorate.Ins.Query(this.data)!;
        this.AddEvt('item', MainCommon.ShowItemTip);
        this.AddEvt('activate', () => mgr.reqActive(VQComAttrMgr.Ins.GetItemByType(this.data)?.ID ?? 0));
        // The buttons to activate and to wear lie at one place: a double tap must not do both.
        ui.AddClickCTEvt(this.parts.dress, () =>
            mgr.isEquiped(this.data) ? mgr.reqTakeOffDecorate(row().decType) : mgr.reqDecorate(row().decType, this.data),
        );
        this.AddEvt('go', () => UIFlyWndMgr.Ins.openSuccessTipWindow(row().goTip));
    }

    override OnDataChg(): void {
        const { parts, data: itemType } = this,
            mgr = DecorationMgr.Ins,
            row = s_item_decorate.Ins.Query(itemType)!,
            isWorn = mgr.isEquiped(itemType);
        MainCommon.SetItemById(parts.item, itemType);
        MainCommon.SetRoleIcon(parts.face, ownAttr(ATTR.look), ownAttr(ATTR.id));
        ui.ShowCtrl(parts.face, row.decType === DECORATION.frame);
        ui.SetText(parts.item_name, s_item_type.Ins.Query(itemType)?.name ?? '');
        ui.SetText(parts.desc, row.desc);
        ui.SetStr(parts.go_desc, TEXT.lookWayToGet, row.goDesc);
        ui.ShowCtrl(parts.worn, isWorn);
        ui.ShowCtrl(parts.dress, isWorn || !!mgr.getActivedItemID(itemType));
        ui.ShowCtrl(parts.take_off, isWorn);
        ui.ShowCtrl(parts.wear, !isWorn && !!mgr.getActivedItemID(itemType));
        ui.ShowCtrl(parts.activate, !isWorn && mgr.suggestActiveItemType(itemType));
        ui.ShowCtrl(parts.go, !isWorn && !mgr.hasActiveItem(itemType));
        ui.ShowCtrl(parts.flag, mgr.suggestActiveItemType(itemType));
    }
}
