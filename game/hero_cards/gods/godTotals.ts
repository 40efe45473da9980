import { BtlPosMgr, CARD_KIND, GodMerMgr, MainCommon, POS_KIND, ui, VQCardInfoMgr, WND } from '#game';
import type { GodTotalsSkin } from '#types';
import { TEXT } from '#texts';

export function openGodRules(): void {
    ui.openFor(WND.godMercenaryRules, ui.text(TEXT.godRulesTitle), ui.text(TEXT.godRules));
}

export function hasFreeGodPosition(): boolean {
    return VQCardInfoMgr.Ins.GetCurBattlePosNum(CARD_KIND.godMercenary) < BtlPosMgr.Ins.getOpenedCount(POS_KIND.godMercenary);
}

/** The god mercenaries that the player owns, their power, and those in battle against the open positions. */
export function showGodTotals(parts: GodTotalsSkin | undefined): void {
    if (!parts) return;
    const cards = VQCardInfoMgr.Ins,
        positions = `${cards.GetCurBattlePosNum(CARD_KIND.godMercenary)}/${BtlPosMgr.Ins.getOpenedCount(POS_KIND.godMercenary)}`;
    ui.SetText(parts.num0, cards.GetDicByCType(CARD_KIND.godMercenary).length);
    ui.SetText(parts.power, MainCommon.MoneyFormate(GodMerMgr.Ins.GetTotalCardBp()));
    ui.SetTextByFlag(parts.num, positions, !hasFreeGodPosition(), 0x1fff1a, 0xff6a50);
}
