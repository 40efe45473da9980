import { Ins, Observer } from '#core';
import {
    ACT_TYPE,
    EVT_COPY_SWEPT,
    EVT_TOWER_PROGRESS,
    FLAG,
    Flag,
    ITEM,
    MainCommon,
    PRICE_LIST,
    rowLayout,
    s_gift,
    s_sacrifice_price,
    SENDAI_SWEEP_GIFT,
    ui,
    VQActivityMapMgr,
    WND,
    WndBase,
} from '#game';
import { GiftItemTbl, SendaiTowerMgr, TRIAL_DOT } from '#late';
import type { TrialSweepSkin } from '#types';
import { TEXT } from '#texts';

const TYPE = ACT_TYPE.godTrial;

/** Sweeps of the main tower: what one brings, what it costs and how many are left. */
export class WndGodTrialSweep extends WndBase<TrialSweepSkin> {
    static get Ins(): WndGodTrialSweep {
        return Ins(WndGodTrialSweep);
    }
    static wnd = { id: WND.trialSweep, skin: 'TrialSweepSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.swzl_slsd_list, [], GiftItemTbl, rowLayout());
        this.AddEvt('saodang', () => SendaiTowerMgr.Ins.onOneKeySweepReq(TYPE));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_COPY_SWEPT, this.OnUpdateUI);
        this.listen(Observer, EVT_TOWER_PROGRESS, this.OnUpdateUI);
        this.bindDot(this.curSkin?.sd_flag, FLAG.sendai, () => Flag.Get(FLAG.sendai, TRIAL_DOT.freeSweep, TYPE));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            left = SendaiTowerMgr.Ins.sweepsLeft(),
            price = s_sacrifice_price.Ins.QueryPrice(PRICE_LIST.godTrialSweep, VQActivityMapMgr.Ins.GetActivityItem(TYPE)?.BuyAmount ?? 0);
        ui.SetListData(
            skin?.swzl_slsd_list,
            SENDAI_SWEEP_GIFT.flatMap(id => s_gift.Ins.QueryImm(id)),
        );
        ui.SetEnable(skin?.saodang, left > 0);
        ui.showInLayout(skin?.sd_sx, !left);
        ui.showInLayout(skin?.sd_sy, left > 0 && !price);
        ui.showInLayout(skin?.item_g, left > 0 && price > 0);
        MainCommon.SetItemImage(skin?.zs_item, ITEM.premiumMoney);
        ui.SetText(skin?.zs_no, price);
        ui.SetStr(skin?.sycs, TEXT.trialSweepsLeftToday, left);
    }
}
