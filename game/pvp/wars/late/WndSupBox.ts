import { Ins, UIMgr } from '#core';
import {
    ACT_TYPE,
    DEPTH,
    MainCommon,
    s_gift,
    SUP_BOX_COST_ITEM,
    SUP_BOX_COST_NUM,
    SER_WAR_POINT_GIFT,
    SER_WAR_POINT_GIFT_PHASE,
    ui,
    VQActInsMapMgr,
    WND,
    WndBase,
} from '#game';
import { MsgML2, ServerWarDataMgr } from '#late';
import type { WarChestSkin } from '#types';
import { TEXT } from '#texts';

interface ChestKind {
    gift(param: number): number;
    cost?: readonly [item: number, count: number];
    canOpen(param: number): boolean;
    open(param: number): boolean;
}

/** No kind: the gift is only shown. */
const VIEW = -1;

/** What a chest holds, and a button to open it. Without one of these kinds it only shows a gift. `open` returns whether it was asked for. */
const KINDS: Record<number, ChestKind> = {
    /** The day's chest of a supply map. */
    0: {
        gift: map => map,
        cost: [SUP_BOX_COST_ITEM, SUP_BOX_COST_NUM],
        canOpen: () => true,
        open(map) {
            // The chest goes with its day, also while it is looked at.
            if (!VQActInsMapMgr.Ins.GetActInsMapData(ACT_TYPE.supplyCopy, map)?.u8DailyFight) {
                ui.refuse(TEXT.supplyChestGone);
                return true;
            }
            const isPaid = MainCommon.CheckItemNumEx(SUP_BOX_COST_ITEM, SUP_BOX_COST_NUM);
            if (isPaid) MsgML2.GetRoundAward(1, [map]).send();
            else MainCommon.ItemUnEnoughTips(SUP_BOX_COST_ITEM, SUP_BOX_COST_NUM);
            return isPaid;
        },
    },
    /** The gifts of the server war, which are taken in order. */
    1: {
        gift: index => SER_WAR_POINT_GIFT[index],
        canOpen: index => ServerWarDataMgr.Ins.CanGetReward(SER_WAR_POINT_GIFT_PHASE[index]),
        open(index) {
            const isNext = !ServerWarDataMgr.Ins.HasCanGetReward(index);
            if (isNext) MsgML2.QueryGetSWGift().send();
            else ui.refuse(TEXT.claimAwardsInOrder);
            return isNext;
        },
    },
};

export class WndSupBox extends WndBase<WarChestSkin> {
    static get Ins(): WndSupBox {
        return Ins(WndSupBox);
    }
    static wnd = { id: WND.rewardChest, skin: 'WarChestSkin', zVal: DEPTH.tip + 2, need_black: true };

    private param = 0;
    private kind = VIEW;

    /** @param param what the kind makes of it, else the id of a gift */
    OpenFor(param: number, kind = VIEW): void {
        this.param = param;
        this.kind = kind;
        UIMgr.Ins.OpenWindow(WND.rewardChest);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('open', () => {
            const { param } = this,
                kind = KINDS[this.kind];
            if (kind?.canOpen(param) && kind.open(param)) this.SimpleClose();
        });
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            kind = KINDS[this.kind];
        MainCommon.ShowGiftAuto(s_gift.Ins.QueryImm(kind ? kind.gift(this.param) : this.param), skin, 'item');
        ui.ShowCtrl(skin?.costG, !!kind?.cost);
        ui.SetImgEx(skin?.cost_iamge, kind?.cost?.[0] ?? 0);
        ui.SetText(skin?.cost_num, `x${kind?.cost?.[1] ?? 0}`);
        ui.ShowCtrl(skin?.open, !!kind);
        ui.SetEnable(skin?.open, !!kind?.canOpen(this.param));
    }
}
