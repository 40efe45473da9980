import { Ins } from '#core';
import {
    BaseItemRenderer,
    ITEM,
    MainCommon,
    MsgH5,
    PKG,
    s_item_create,
    s_item_type,
    ui,
    VQComAttrMgr,
    VQPKGObserver,
    WND,
    WndBase,
} from '#game';
import { XlqyDataMgr } from '#late';
import type { CardCreateSkin, CardCreateTblSkin } from '#types';
import { TEXT } from '#texts';

const LAST_FRAGMENT = 12002999;
/** A fragment's recipe has an id lower by this. */
const RECIPE_OFFSET = 1000;
const NEED_WITHOUT_RECIPE = 999;

/** Turns fragments into cards. */
export class WndCardCreate extends WndBase<CardCreateSkin> {
    static get Ins(): WndCardCreate {
        return Ins(WndCardCreate);
    }
    static wnd = { id: WND.cardCreation, skin: 'CardCreateSkin', need_black: true };

    isFragment(type: number): boolean {
        return type >= ITEM.firstPetChip && type <= LAST_FRAGMENT;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], FragmentTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQPKGObserver, PKG.general, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const types = VQComAttrMgr.Ins.itemsIn(PKG.general)
            .map(item => item.TypeID)
            .filter(type => this.isFragment(type));
        ui.SetListData(this.curSkin?.list, [...new Set(types)]);
        ui.ShowCtrl(this.curSkin?.empty, !types.length);
    }
}

class FragmentTbl extends BaseItemRenderer<CardCreateTblSkin, number> {
    static skin = 'CardCreateTblSkin';

    private get need(): number {
        return s_item_create.Ins.Query(this.data - RECIPE_OFFSET)?.num1 || NEED_WITHOUT_RECIPE;
    }

    /** How many cards the fragments make. */
    private get cards(): number {
        return Math.floor(VQComAttrMgr.Ins.QueryAmount(this.data) / this.need);
    }

    override OnCreateTbl(): void {
        this.AddEvt('card_icon', MainCommon.ShowItemTip);
        ui.AddClickCTEvt(this.parts.award, () => {
            if (this.cards) MsgH5.CreateItemCreateReq(this.data - RECIPE_OFFSET, this.cards).send();
            else ui.openFor(WND.treasureDraw, XlqyDataMgr.Ins.GetCurLotteryType());
        });
    }

    override OnDataChg(): void {
        const { parts, data: type, cards } = this;
        MainCommon.SetItemById(parts.card_icon, type, VQComAttrMgr.Ins.QueryAmount(type));
        ui.SetText(parts.desc, s_item_type.Ins.QueryName(type));
        MainCommon.SetItemNum(parts.num, type, this.need);
        ui.ShowCtrl(parts.create_flag, cards > 0);
        ui.SetBtnText(parts.award, ui.text(cards ? TEXT.compose : TEXT.getCard));
    }
}
