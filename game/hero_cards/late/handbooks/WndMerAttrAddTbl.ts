import { Ins, UIMgr } from '#core';
import {
    addAttrs,
    CARD_KIND,
    DEPTH,
    GodMerMgr,
    MainCommon,
    s_card,
    showAttrRows,
    showCardCell,
    partN,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type AttrObj,
} from '#game';
import { RankPlayerMgr } from '#late';
import type { CollectionBonusSkin } from '#types';
import { TEXT } from '#texts';

/** Life, attack and defence are listed even at 0. */
const defAttrObj: AttrObj = { 1: 0, 2: 0, 3: 0 };
const SHOWN_CARDS = 4;

/** What all pets, or all god mercenaries, give together. */
export class WndMerAttrAddTbl extends WndBase<CollectionBonusSkin> {
    static get Ins(): WndMerAttrAddTbl {
        return Ins(WndMerAttrAddTbl);
    }
    static wnd = { id: WND.collectionBonus, skin: 'CollectionBonusSkin', zVal: DEPTH.cardDetail, need_black: true };

    private cType: number = CARD_KIND.godMercenary;

    OpenFor(mainType: number): void {
        this.cType = mainType;
        UIMgr.Ins.OpenWindow(WND.collectionBonus);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, cType } = this;
        if (!skin) return;
        const table = s_card.Ins,
            isGod = cType === CARD_KIND.godMercenary,
            cards = VQCardInfoMgr.Ins.GetDicByCType(cType),
            sum = (all: AttrObj[]) => all.reduce(addAttrs, {});
        const bonus = sum(
                isGod
                    ? [defAttrObj, table.GetMerFetterAttrObj(table.GetMerFetterArr(cType))]
                    : cards.map(card => table.GetVariatedAttrObj(card)),
            ),
            total = sum([bonus, ...cards.flatMap(card => [table.GetMerRankAttrObj(card), table.GetRaceTalentAttrObj(card)])]);
        ui.SetStr(skin.title, isGod ? TEXT.fetterBonuses : TEXT.variationBonuses);
        showAttrRows(skin, { row: 'fate_att_g', name: 'fate_att', value: 'fate_att_num' }, bonus);
        showAttrRows(skin, { row: 'att_g', name: 'att', value: 'att_num' }, total);
        ui.SetStr(skin.act_type, TEXT.cardKindActivated, table.GetTypeDesc(cType));
        ui.SetText(skin.activate, cards.length);
        ui.SetStr(skin.power_type, TEXT.cardKindTotalPower, table.GetTypeDesc(cType));
        ui.SetText(
            skin.power,
            MainCommon.MoneyFormate(isGod ? GodMerMgr.Ins.GetTotalCardBp() : RankPlayerMgr.Ins.getSelfTotalPower(cType)),
        );
        const best = [...cards].sort((a, b) => b.rank - a.rank);
        ui.showInLayout(skin.cards, best.length > 0);
        for (let i = 0; i < SHOWN_CARDS; i++) {
            const cell = partN(skin, 'card', i + 1);
            ui.showInLayout(cell, !!best[i]);
            if (best[i]) showCardCell(cell, best[i].TypeID);
        }
    }
}
