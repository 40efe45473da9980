import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    EVT_ITEMS,
    jewelAttrs,
    MsgQOLM,
    NewJewelMgr,
    s_new_jewel_config,
    showPiece,
    showPieceName,
    ui,
    WND,
    WndBase,
} from '#game';
import { showUpArrow } from '#late';
import type { JewelSelectSkin, TipsWearBsxzSkinTbl } from '#types';
import { TEXT } from '#texts';

export interface JewelOffer {
    type: number;
    count: number;
    /** The jewel that is in the slot. */
    isSet: boolean;
    /** The best of the jewels that beat the one in the slot. */
    isBest: boolean;
}

/** The jewels that fit one slot. */
export class WndJewelSelect extends WndBase<JewelSelectSkin> {
    static get Ins(): WndJewelSelect {
        return Ins(WndJewelSelect);
    }
    static wnd = { id: WND.jewelChoice, skin: 'JewelSelectSkin', zVal: DEPTH.equipmentPopUp, need_black: true };

    private pos = 0;
    private slot = 0;

    get setJewel(): number {
        return NewJewelMgr.Ins.getUserJewelInfo(this.pos).getJewel(this.slot);
    }

    openFor(pos: number, slot: number): void {
        this.pos = pos;
        this.slot = slot;
        UIMgr.Ins.OpenWindow(WND.jewelChoice);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], JewelSelectTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ITEMS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const kind = s_new_jewel_config.Ins.queryEx(this.pos, this.slot)?.jewel_type,
            best = NewJewelMgr.Ins.getBestJewel(this.pos, this.slot),
            offers = (kind ? NewJewelMgr.Ins.inBag(kind) : [])
                .map((item): JewelOffer => ({ type: item.TypeID, count: item.Num, isSet: false, isBest: item.TypeID === best }))
                .sort((a, b) => b.type - a.type);
        if (this.setJewel) offers.unshift({ type: this.setJewel, count: 1, isSet: true, isBest: false });
        ui.SetListData(this.curSkin?.list, offers);
        ui.ShowCtrl(this.curSkin?.nil, !offers.length);
    }

    /** Sets a jewel, or takes the set one off. */
    choose({ type, isSet }: JewelOffer): void {
        if (MsgQOLM.EquipNewJewel({ jewelPos: NewJewelMgr.Ins.getJewelPos(this.pos, this.slot), jewelType: isSet ? 0 : type }).send())
            this.SimpleClose();
    }
}

class JewelSelectTbl extends BaseItemRenderer<TipsWearBsxzSkinTbl, JewelOffer> {
    static skin = 'Tips_wear_bsxzSkin_tbl';

    override OnCreateTbl(): void {
        this.AddEvt('bth_hc', () => WndJewelSelect.Ins.choose(this.data));
    }

    override OnDataChg(): void {
        const { parts } = this,
            { type, count, isSet, isBest } = this.data,
            { setJewel } = WndJewelSelect.Ins,
            [plain, rate] = jewelAttrs(type);
        showPiece(parts.item, type, count);
        showPieceName(parts.text_lev, type);
        ui.SetText(parts.text_attack, plain.name);
        ui.SetText(parts.up_attack, plain.value);
        ui.SetText(parts.text_basic, rate.name);
        ui.SetText(parts.up_basic, rate.value);
        ui.ShowCtrl(parts.zb, isSet);
        ui.ShowCtrl(parts.bth_hc, isSet || NewJewelMgr.Ins.isBetter(type, setJewel));
        ui.SetBtnText(parts.bth_hc, ui.text(isSet ? TEXT.takeOutJewel : setJewel ? TEXT.replaceJewel : TEXT.setJewel));
        showUpArrow(parts.up, isBest);
    }
}
