import { Ins, Observer } from '#core';
import {
    claimGoal,
    clockText,
    dailyShareWait,
    DoShareAct,
    EVT_ACHIEVE_PROGRESS,
    ITEM,
    NOR_SHARE_CD,
    s_achieve,
    SHARE_CATEGORY,
    SHARE_GOAL,
    SHARE_ID,
    ui,
    WND,
    WndBase,
} from '#game';
import { Share2ItemTbl, shareWaitText } from '#late';
import type { ShareGiftSkin } from '#types';
import { TEXT } from '#texts';

const TAP_GAP_MS = 1000;

const dailyGoal = () => s_achieve.Ins.GetOneShowItem(SHARE_CATEGORY.dailyShare);

/** The gift for the daily share, and those for the number of all such shares. */
export class WndShareGift extends WndBase<ShareGiftSkin> {
    static get Ins(): WndShareGift {
        return Ins(WndShareGift);
    }
    static wnd = { id: WND.shareGift, skin: 'ShareGiftSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ShareTotalTbl);
        this.AddClickCTEvt('share', this.onShare, this, TAP_GAP_MS);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
        this.every(500, this.showWaits);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            daily = dailyGoal(),
            canGet = !!daily?.CanGet(),
            money = daily?.GiftArr.find(it => it.itemtype === ITEM.giftMoney)?.item_data ?? 0;
        ui.SetText(skin?.DailyGift, daily ? ui.text(TEXT.dailyShareGift, money) : ui.text(TEXT.shareAwardTaken));
        ui.SetTextByFlag(skin?.times, daily ? `(${daily.FormatPrg()})` : '', canGet);
        ui.SetBtnText(skin?.share, ui.text(canGet ? TEXT.claimShareGift : TEXT.share));
        ui.ShowCtrl(skin?.getFlag, canGet);
        ui.SetListData(skin?.list, s_achieve.Ins.QueryTypeAchss(SHARE_CATEGORY.allDailyShares, SHARE_GOAL.allDailyShares));
        this.showWaits();
    }

    private showWaits(): void {
        const wait = dailyGoal() ? dailyShareWait() : 0;
        ui.SetText(this.curSkin?.time, shareWaitText(SHARE_ID.daily) || (wait ? ui.text(TEXT.shareCountsAgainIn, clockText(wait)) : ''));
    }

    private onShare(): void {
        if (!claimGoal(dailyGoal(), { bag: false })) DoShareAct(SHARE_ID.daily, dailyShareWait() ? null : NOR_SHARE_CD);
    }
}

/** These rewards may be claimed in any order. */
class ShareTotalTbl extends Share2ItemTbl {
    protected override get inOrder(): boolean {
        return false;
    }
}
