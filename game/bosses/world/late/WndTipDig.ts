import { Ins, UIMgr } from '#core';
import { CommonItemTbl, ITEM, MainCommon, rowLayout, s_gift, s_map, ui, WND, WndBase } from '#game';
import { BossDigMgr, MsgQOLM } from '#late';
import type { BossDigSkin } from '#types';
import { TEXT } from '#texts';

/** Asks whether to dig where a world boss has fallen. */
export class WndTipDig extends WndBase<BossDigSkin> {
    static get Ins(): WndTipDig {
        return Ins(WndTipDig);
    }
    static wnd = { id: WND.bossDig, skin: 'BossDigSkin', need_black: true };

    private mapId = 0;

    openFor(mapId: number): void {
        this.mapId = mapId;
        UIMgr.Ins.OpenWindow(WND.bossDig);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], CommonItemTbl, rowLayout());
        this.AddEvt('Btn_Yes', this.onOk);
        this.AddEvt('Btn_No', this.SimpleClose);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const gift = s_map.Ins.Query(this.mapId)?.boss_show_gift ?? 0;
        ui.SetListData(this.curSkin?.list, [...s_gift.Ins.QueryImm(gift)]);
        ui.SetStr(this.curSkin?.Txt_info, TEXT.digPriceAndFinds, BossDigMgr.Ins.getDigCost(this.mapId));
    }

    private onOk(): void {
        const { mapId } = this,
            cost = BossDigMgr.Ins.getDigCost(mapId);
        if (!MainCommon.CheckItemNumEx(ITEM.premiumMoney, cost)) return MainCommon.ItemUnEnoughTips(ITEM.premiumMoney, cost);
        if (MsgQOLM.digSecretBossReq(mapId).send()) this.SimpleClose();
    }
}
