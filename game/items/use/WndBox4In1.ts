import type { TouchEvent } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CountStepper,
    DATA_SET,
    DEPTH,
    EVT_ITEMS,
    MainCommon,
    MsgCard2,
    s_gift,
    s_item_type,
    spareCountOf,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    type s_gift_item,
    type s_item_type_item,
} from '#game';
import type { ChoosePackageSkin, ChoosePackageTblSkin } from '#types';
import { TEXT } from '#texts';

const NONE = -1;

/** Opens boxes of which the player chooses the contents. */
export class WndBox4In1 extends WndBase<ChoosePackageSkin> {
    static get Ins(): WndBox4In1 {
        return Ins(WndBox4In1);
    }
    static wnd = { id: WND.chooseOneBox, skin: 'Choose_packageSkin', zVal: DEPTH.tip + 2, need_black: true };

    private box?: s_item_type_item;
    private group = NONE;
    private readonly stepper = new CountStepper({
        most: () => VQComAttrMgr.Ins.QueryAmount(this.box?.id ?? 0, 0, DATA_SET.items),
        toasts: { belowLeast: TEXT.openAtLeastOneBox, aboveMost: TEXT.noMoreBoxesToOpen },
    });

    get Group(): number {
        return this.group;
    }
    set Group(group: number) {
        this.group = group;
        this.showChoice();
        ui.RefreshVisibleListData(this.curSkin?.single);
    }

    OpenFor(box: s_item_type_item): void {
        this.box = box;
        this.group = NONE;
        UIMgr.Ins.OpenWindow(WND.chooseOneBox);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.stepper.attach(this.curSkin?.stepper);
        ui.showInLayout(this.curSkin?.stepper.add_max0, false);
        this.AddEvt('give_up', () => this.SimpleClose());
        this.AddEvt('sure', this.onSure);
        ui.InitList(this.curSkin?.single, [], ItemTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS, () => ui.RefreshVisibleListData(this.curSkin?.single));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, box } = this;
        if (!skin || !box) return;
        const options = s_gift.Ins.QueryImm(box.multi_choice_package_id).filter(it => it.itemtype && s_item_type.Ins.Query(it.itemtype));
        skin.frame.title = box.name;
        ui.SetListData(skin.single, options, box);
        this.showChoice();
        this.stepper.set(1);
    }

    private showChoice(): void {
        ui.toggleAbleShow(this.curSkin?.sure, this.group > 0, TEXT.chooseAwardFirst);
    }

    private onSure(): void {
        if (!this.box) return;
        if (MsgCard2.CreateUSEITEM_REQ(this.box.id, this.stepper.count, this.group).send()) this.SimpleClose();
    }
}

class ItemTbl extends BaseItemRenderer<ChoosePackageTblSkin, s_gift_item> {
    static skin = 'Choose_package_tblSkin';

    override OnCreateTbl(): void {
        this.AddEvt('goos_icon', (e: TouchEvent) => MainCommon.ShowItemTip(e));
        this.AddEvt('btn', () => (WndBox4In1.Ins.Group = this.data.item_group));
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            isChosen = WndBox4In1.Ins.Group === data.item_group;
        MainCommon.SetItemById(parts.goos_icon, data.itemtype, data.item_data);
        MainCommon.SetItemNameFull(parts.goods_name, data.itemtype, data.item_data);
        ui.SetText(parts.held, data.itemtype === MainCommon.CARD_ITEM ? '' : ui.text(TEXT.itemsHeld, spareCountOf(data.itemtype)));
        ui.SetImg(parts.bg, isChosen ? 'row_on_png' : 'row_png');
        ui.SetImg(parts.mark, isChosen ? 'check_on_png' : 'check_png');
    }
}
