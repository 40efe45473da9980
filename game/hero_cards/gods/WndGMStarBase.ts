import { Ins, Observer, UIMgr } from '#core';
import { CardInfo, EVT_GM_CARD, GodHead, GodStarPanel, VQCardInfoMgr, WND, WndComponentBase, WndGodMerMain } from '#game';
import type { GodStarsSkin } from '#types';

/** The star tab of a god mercenary. */
export class WndGMStarBase extends WndComponentBase<GodStarsSkin> {
    static get Ins(): WndGMStarBase {
        return Ins(WndGMStarBase);
    }
    static wnd = { id: WND.godMercenaryStars, skin: 'GodStarsSkin' };

    private card: CardInfo | null = null;

    override get ComponentClses() {
        return [GodHead, GodStarPanel];
    }

    get isTimerRunning(): boolean {
        return this.getComponent(GodStarPanel)!.isTimerRunning;
    }

    OpenFor(cardType: number): void {
        this.getComponent(GodStarPanel)!.doFails();
        this.card = VQCardInfoMgr.Ins.GetCardInfoByTypeId(cardType);
        if (this.card) UIMgr.Ins.CheckOpen(WND.godMercenaryStars, WndGodMerMain.Ins.SubObj);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_GM_CARD, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.getComponent(GodHead)!.show(this.card);
        this.getComponent(GodStarPanel)!.show(this.card);
    }
}
