import { TileLayout } from '#engine';
import { Ins, Observer, UIMgr } from '#core';
import { BaseItemRenderer, DEPTH, EVT_ALTAR_SCORE, GodMerMgr, isSuperGmEle, MainCommon, MsgVX2, s_card, ui, WND, WndBase } from '#game';
import { s_sj_call_cfg, type s_sj_call_cfg_item } from '#late';
import type { AltarChoiceSkin, ZmjtShopskinTbl } from '#types';
import { TEXT } from '#texts';

/** Chooses the card that the altar recruits. */
export class WndGMAltarShop extends WndBase<AltarChoiceSkin> {
    static get Ins(): WndGMAltarShop {
        return Ins(WndGMAltarShop);
    }
    static wnd = { id: WND.altarCardChoice, skin: 'AltarChoiceSkin', zVal: DEPTH.recruitPopUp, need_black: true };

    protected override readonly followsVip = false;
    chooseCardId = 0;
    private ele = 0;

    OpenFor(): void {
        this.ele = 0;
        UIMgr.Ins.OpenWindow(WND.altarCardChoice);
    }

    choose(typeId: number): void {
        this.chooseCardId = typeId;
        ui.RefreshVisibleListData(this.curSkin?.list);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], GmAltarShopTbl, Object.assign(new TileLayout(), { horizontalGap: 6, verticalGap: 6 }));
        this.AddRbtEvt('bt_pos_skill0', () => {
            this.ele = ui.GetSelectionVal(this.curSkin?.bt_pos_skill0);
            this.OnUpdateUI();
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ALTAR_SCORE, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { ele } = this,
            fits = (element: number) => !ele || element === ele || (isSuperGmEle(ele) && isSuperGmEle(element)),
            rows = s_sj_call_cfg.Ins.QueryAll().filter(row => row.card_id && fits(s_card.Ins.QueryEleType(row.card_id)));
        this.chooseCardId = rows[0]?.card_id ?? 0;
        ui.SetSelectionVal(this.curSkin?.bt_pos_skill0, ele);
        ui.SetListData(this.curSkin?.list, rows, ele);
    }
}

class GmAltarShopTbl extends BaseItemRenderer<ZmjtShopskinTbl, s_sj_call_cfg_item> {
    static skin = 'zmjt_shopskin_tbl';

    override OnCreateTbl(): void {
        this.AddEvtObj(this, () => WndGMAltarShop.Ins.choose(this.data.card_id));
        this.AddEvt('Btn_Yes', () => {
            MsgVX2.SetAltarCardReq(this.data.card_id).send();
            WndGMAltarShop.Ins.SimpleClose();
        });
    }

    override OnDataChg(): void {
        const { parts, data } = this,
            card = s_card.Ins.Query(data.card_id)!,
            isOpen = GodMerMgr.Ins.GetCallInfo().Lev >= data.lev,
            isChosen = WndGMAltarShop.Ins.chooseCardId === card.id;
        MainCommon.SetItemByIdEff(parts.item, card.activate_item, 1);
        ui.SetImg(parts.item.item, MainCommon.getPetIconByTypeId(card.id));
        ui.SetImg(parts.element_user, MainCommon.GetEleImgEx(card.init_ele_type));
        ui.SetTextByQua(parts.item_name, card.name, card.quality);
        ui.SetText(parts.lev, isOpen ? '' : ui.text(TEXT.goodNeedsAltarLevel, data.lev));
        ui.ShowCtrl(parts.choose, isChosen);
        ui.ShowCtrl(parts.Btn_Yes, isChosen && isOpen);
    }
}
