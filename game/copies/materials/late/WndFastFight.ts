import { Ins } from '#core';
import {
    ATTR,
    CfgOpFunc,
    JUMP,
    MainCommon,
    ITEM,
    ownAttr,
    PAPER_COLOR,
    PRICE_LIST,
    s_gift,
    s_map,
    s_sacrifice_price,
    s_vip_2,
    ui,
    VIP_RIGHT,
    VQActivityMapMgr,
    VQAttrObserver,
    WND,
    WndBag,
    WndBase,
    WndConfirm,
    YES_NO,
} from '#game';
import { MsgML } from '#late';
import type { FastFightSkin } from '#types';
import { TEXT } from '#texts';

const CELLS_NEEDED = 30;

const allowedAt = (vip: number) => s_vip_2.Ins.Query(VIP_RIGHT.fastFights, vip);
const bought = () => ownAttr(ATTR.fastFightsBought);

/** Sells what hours of fighting at the furthest stage would bring. */
export class WndFastFight extends WndBase<FastFightSkin> {
    static get Ins(): WndFastFight {
        return Ins(WndFastFight);
    }
    static wnd = { id: WND.fastFight, skin: 'FastFightSkin', need_black: true };

    private get left(): number {
        return Math.max(0, allowedAt(ownAttr(ATTR.vipLevel)) - bought());
    }
    private get price(): number {
        return s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.fastFight, bought());
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('do', this.onFight);
    }

    override OnInit(): void {
        super.OnInit();
        for (const attr of [ATTR.fastFightsBought, ATTR.vipLevel]) this.listen(VQAttrObserver, attr, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            vip = ownAttr(ATTR.vipLevel),
            map = s_map.Ins.Query(VQActivityMapMgr.Ins.GetTypeTotalData()?.i64PhaseMax ?? 0);
        if (!skin) return;
        ui.SetText(skin.cost_num, `x${this.price}`);
        ui.SetTextByFlag(skin.left_num, ui.text(TEXT.triesLeftToday, this.left), this.left > 0, PAPER_COLOR.green, PAPER_COLOR.red);
        ui.toggleAbleShow(skin.do, this.left > 0, TEXT.noFastFightsLeft);
        ui.SetStr(skin.next_vip_num, TEXT.fastFightsAtVip, vip + 1, allowedAt(vip + 1));
        ui.ShowCtrl(skin.next_vip_num, vip > 0 && allowedAt(vip + 1) > allowedAt(vip));
        ui.SetText(skin.stage, map?.getChapterName() ?? '');
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(map?.rapid_gift_fight ?? 0), skin, 'item');
    }

    private onFight(): void {
        if (WndBag.Ins.HasCellNum() < CELLS_NEEDED)
            WndConfirm.Ins.openForFilter(ui.text(TEXT.askTidyBag, CELLS_NEEDED), YES_NO, null, () => CfgOpFunc(JUMP.bag));
        else if (!this.left) ui.refuse(TEXT.noFastFightsLeft);
        else if (MainCommon.requireItems(ITEM.premiumMoney, this.price)) MsgML.createRapidFight().send();
    }
}
