import { Ins, UIMgr } from '#core';
import { ACT_TYPE, BaseItemRenderer, MainCommon, s_gift, SendaiMgr, SLCB_RANK_GIFT, ui, WND, WndBase } from '#game';
import { s_sendai_rank, SendaiSeasonMgr } from '#late';
import type { TierPreviewRowSkin, TierPreviewSkin } from '#types';
import { TEXT } from '#texts';

/** The tiers of the season, the highest first. */
export class WndRankPreview extends WndBase<TierPreviewSkin> {
    static get Ins(): WndRankPreview {
        return Ins(WndRankPreview);
    }
    static wnd = { id: WND.trialTierPreview, skin: 'TierPreviewSkin', zVal: WND.trialSeasonRank - 1, need_black: true };

    /** Marks the player's own tier. */
    private showTip = false;

    get ShowTip(): boolean {
        return this.showTip;
    }

    OpenFor(marksOwn = false): void {
        this.showTip = marksOwn;
        UIMgr.Ins.OpenWindow(WND.trialTierPreview);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], RankPreviewTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const tiers = s_sendai_rank.Ins.GetArr().map((row): number => row[0]);
        ui.SetListData(this.curSkin?.list, tiers.reverse());
    }
}

class RankPreviewTbl extends BaseItemRenderer<TierPreviewRowSkin, number> {
    static skin = 'TierPreviewRowSkin';

    override OnDataChg(): void {
        const { parts } = this,
            tier = s_sendai_rank.Ins.Query(this.data)!,
            isOwn = WndRankPreview.Ins.ShowTip && tier.id === SendaiSeasonMgr.Ins.GetRankType();
        ui.SetStr(parts.storey, TEXT.contestAwardFloor, tier.floorId - SendaiMgr.Ins.getBeginId(ACT_TYPE.godTrial));
        ui.SetText(parts.du_name, tier.desc);
        ui.SetImg(parts.dw, `tier_${tier.id}_png`);
        ui.SetImg(parts.bg, isOwn ? 'row_on_png' : 'row_png');
        MainCommon.ShowGift(s_gift.Ins.QueryImm(SLCB_RANK_GIFT[tier.id - 1]), 3, 'item', parts);
        ui.ShowCtrl(parts.dq, isOwn);
    }
}
