/*
 * Shows suits of looks in a list beside the tiers, looks and dressed model of the chosen suit. The
 * chosen id in selId is the one state that window and rows share: a click on a row goes through
 * the SelId setter, which runs updShow and redraws both sides. OnUpdateUI does the fuller pass,
 * giving the list its data before it draws the suit. A click on a look closes this window and
 * jumps to the place of its activation item.
 */
import { Ins, UIMgr } from '#core';
import {
    ATTR,
    BaseItemRenderer,
    CARD_KIND,
    DEPTH,
    DressRole,
    ENABLE_FASHION_TAB_LIMIT,
    GetEffectVal,
    MainCommon,
    ownAttr,
    partN,
    pointsOf,
    rowLayout,
    s_card,
    s_effect,
    s_rank_cost_attr,
    SPEAK_SCENE,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
    type s_card_item,
} from '#game';
import { LOOK_BADGE, s_suit_attr, s_suit_type, showLookIcon } from '#late';
import type { SuitSkin, SuitTbl as SuitTblSkin } from '#types';
import { TEXT } from '#texts';

/** Cells for looks, and lines for tiers. */
const PLACES = 4;
/**
 * A reached tier has its count and attributes in one colour and its power in another; a missed
 * tier has all three in the same one.
 */
const COLOR = { reached: 0x00ff24, power: 0xf3f614, missed: 0xc2bfbd };

/** Suits of looks: the more of one are activated, the more it adds. */
export class WndSuit extends WndBase<SuitSkin> {
    static get Ins(): WndSuit {
        return Ins(WndSuit);
    }
    static wnd = { id: WND.lookSuits, skin: 'SuitSkin', zVal: DEPTH.suit, need_black: true };

    private selId = 0;

    /**
     * With 0 or no argument the first active suit is chosen. If there is none, selId stays 0 and
     * OnUpdateUI tries again.
     */
    OpenFor(suitId = 0): void {
        this.selId = suitId || (s_suit_type.Ins.FirstActiveId ?? 0);
        UIMgr.Ins.OpenWindow(WND.lookSuits);
    }

    get SelId(): number {
        return this.selId;
    }

    /**
     * Redraws without setting the list data again; updShow refreshes the visible rows, so the
     * chosen mark moves along.
     */
    set SelId(suitId: number) {
        this.selId = suitId;
        this.updShow();
    }

    /** Up to the first empty column. */
    private get looks(): s_card_item[] {
        // The added 0 makes sure that indexOf finds an end: [11, 12, 0, 13] gives 11 and 12, and
        // [11, 12] gives both. Without it a full array would yield -1, and slice would drop its
        // last look. Types without a card row vanish in the flatMap.
        const types = [...(s_suit_type.Ins.Query(this.selId)?.card_type_arr ?? []), 0];
        return types.slice(0, types.indexOf(0)).flatMap(type => s_card.Ins.Query(type) ?? []);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // The looks are read at the click and not here, so a cell leads to the look of the suit
        // chosen by then.
        for (let n = 1; n <= PLACES; n++) this.AddEvtObj(partN(this.curSkin, 'look', n), () => this.goTo(this.looks[n - 1]));
        ui.InitList(this.curSkin?.list, [], SuitTbl, rowLayout());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const suits = s_suit_type.Ins.SuitIdArr;
        // Fills in only a missing choice, so a suit picked earlier survives an update.
        this.selId ||= s_suit_type.Ins.FirstActiveId ?? 0;
        ui.SetListData(this.curSkin?.list, suits, 0, suits.indexOf(this.selId));
        this.updShow();
    }

    /**
     * A look without an activation item is refused first, then the tab limit may stop the jump.
     * The window closes only once both are passed.
     */
    private goTo({ mainType, activate_item }: s_card_item): void {
        if (!activate_item) return void ui.refuse(TEXT.lookOwnedByEveryone);
        if (ENABLE_FASHION_TAB_LIMIT && !s_card.Ins.isOpen(mainType, true)) return;
        this.SimpleClose();
        MainCommon.JumpSkin(activate_item);
    }

    private updShow(): void {
        const skin = this.curSkin,
            { looks } = this,
            { num, bp } = s_suit_type.Ins.CalActiveObj(this.selId),
            tiers = s_suit_attr.Ins.ActiveAddArr(this.selId);
        if (!skin) return;
        ui.SetText(skin.suit_name, s_suit_type.Ins.Query(this.selId)?.suit_name ?? '');
        ui.SetText(skin.power, MainCommon.MoneyFormate(bp));
        for (let n = 1; n <= PLACES; n++) {
            const line = partN(skin, 'tier', n)!,
                cell = partN(skin, 'look', n)!,
                tier = s_suit_attr.Ins.Query(tiers[n - 1]?.[0]),
                look = looks[n - 1];
            ui.showInLayout(line, !!tier);
            ui.ShowCtrl(cell, !!look);
            if (tier) {
                // With 3 looks active, a tier that asks for 2 is reached and one that asks for 4
                // is missed. The filter drops key 0 and keys that are not numbers, since these
                // name no effect.
                const isReached = num >= tier.suit_num,
                    attrs = Object.entries(tier.attObj)
                        .filter(([type]) => +type)
                        .map(([type, value]) => `${s_effect.Ins.QueryDesc(+type)} +${GetEffectVal(+type, pointsOf(value))}`);
                ui.SetTextByFlag(line.count, ui.text(TEXT.suitPieces, tier.suit_num), isReached, COLOR.reached, COLOR.missed);
                ui.SetTextByFlag(line.attrs, attrs.join('　'), isReached, COLOR.reached, COLOR.missed);
                ui.SetTextByFlag(line.power, tier.bp ? ui.text(TEXT.suitPower, tier.bp) : '', isReached, COLOR.power, COLOR.missed);
            }
            if (look) {
                // The power is that of the look's initial rank, whether or not the player owns it;
                // without a row it counts as 0.
                const power = s_rank_cost_attr.Ins.Query(look.mainType, look.id, look.init_rank)?.battle_power ?? 0;
                showLookIcon(cell, look);
                ui.SetText(cell.look_name, look.name);
                ui.SetStr(cell.power, TEXT.suitPower, MainCommon.MoneyFormate(power));
                ui.SetImg(cell.badge, s_suit_type.Ins.hasSuitPart(look.id) ? LOOK_BADGE.owned : LOOK_BADGE.locked);
            }
        }
        this.updModel(skin, looks);
        ui.RefreshVisibleListData(skin.list);
    }

    /** The hero wears the whole suit, owned or not, but for its title. */
    private updModel({ body }: SuitSkin, looks: s_card_item[]): void {
        // The lookOf helper finds nothing for the title kind, which keeps a title out of the
        // dressing below.
        const hero = VQCardInfoMgr.Ins.GetHeroInfo(),
            lookOf = (kind: number) => looks.find(look => look.mainType === kind && kind !== CARD_KIND.title),
            talisman = lookOf(CARD_KIND.talisman);
        if (!hero) return;
        ui.SetUIMapRole(body, hero.TypeID, ownAttr(ATTR.vipLevel), hero.GetShow());
        // For a kind that the suit lacks, the callback returns undefined instead of a look.
        DressRole(body.roleObj, kind => {
            const look = lookOf(kind);
            return look && { typeId: look.id, rankLev: look.init_rank };
        });
        // The talisman's words depend on whether the player has that part of the suit.
        if (talisman) body.SetTalismanSPK(s_suit_type.Ins.hasSuitPart(talisman.id) ? SPEAK_SCENE.owned : SPEAK_SCENE.offered);
    }
}

class SuitTbl extends BaseItemRenderer<SuitTblSkin, number> {
    static skin = 'Suit_tbl';

    override OnCreateTbl(): void {
        // The assignment runs the setter, so the click also redraws the window.
        this.AddEvtObj(this, () => (WndSuit.Ins.SelId = this.data));
    }

    override OnDataChg(): void {
        const { parts, data: suitId } = this,
            suit = s_suit_type.Ins.Query(suitId)!;
        ui.SetText(parts.suit_name, suit.suit_name);
        ui.SetImg(parts.icon, MainCommon.lookIcon(suit.card_type1));
        // Zeros in the array are empty columns and don't count: [11, 12, 0, 0] with one active
        // look reads 1/2.
        ui.SetText(parts.count, `${s_suit_type.Ins.IsActive(suitId)}/${suit.card_type_arr.filter(Boolean).length}`);
        ui.ShowCtrl(parts.chosen, WndSuit.Ins.SelId === suitId);
    }
}
