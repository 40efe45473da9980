import { Ins, Observer, UIMgr } from '#core';
import { EVT_HEAD_RANK, EVT_HEAD_RING, Flag, FLAG, HEAD_DOT, MainCommon, PROMOTION, s_card, ui, VQCardInfoMgr, WND } from '#game';
import { RING_TICK_MS, ringTimeText, WndHeadBase } from '#late';
import { TEXT } from '#texts';

/** The head rank, with the hero and the ring that he wears. */
export class WndHead extends WndHeadBase {
    static get Ins(): WndHead {
        return Ins(WndHead);
    }
    static wnd = { id: WND.headRank, skin: 'HeadRankSkin', need_black: true };

    openFor(): void {
        UIMgr.Ins.OpenWindow(WND.headRank);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('change', () => ui.openFor(WND.headRings, 0));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.headTitleRulesTitle), ui.text(TEXT.headTitleRules)));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_HEAD_RANK, () => ui.openFor(WND.promotionShow, PROMOTION.headRing));
        this.listen(Observer, EVT_HEAD_RING, this.showRing);
        this.bindDot(this.curSkin?.ring_flag, FLAG.headRing, () => Flag.Get(FLAG.headRing, HEAD_DOT.ring));
        this.every(RING_TICK_MS, this.showTime);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showRing();
    }

    private showRing(): void {
        const skin = this.curSkin,
            ring = s_card.Ins.Query(VQCardInfoMgr.Ins.HeadRingTypeId);
        ui.SetText(skin?.ring_name, ring?.name ?? ui.text(TEXT.noneYet));
        ui.SetBtnText(skin?.change, ui.text(ring ? TEXT.changeHeadRing : TEXT.wearHeadRing));
        MainCommon.ShowHeroModel(skin?.body);
        this.showTime();
    }

    private showTime(): void {
        ui.SetText(this.curSkin?.left_time, ringTimeText(VQCardInfoMgr.Ins.HeadRingUid));
    }
}
