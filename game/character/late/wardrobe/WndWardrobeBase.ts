/*
 * Keeps one chosen look and draws its details, while subclasses draw the rest in showLook. A click
 * on a WardrobeTbl cell sets CurCardId on the window that holds it, which runs OnUpdateUI; that
 * takes a fresh LookState from stateOf and hands it to showDetail and then to showLook. The
 * buttons also ask stateOf at the click, and either send a request or refuse with a text. Events
 * about looks lead back to OnUpdateUI, so the drawing follows the state and not the click.
 */
import type { Image } from '#engine';
import { Observer, UIEffect } from '#core';
import {
    ActOpFunc,
    BaseItemRenderer,
    canTrainLook,
    EVT_CARD_ATTR,
    EVT_LOOK_SLOT,
    LOOK_EVENTS,
    lookState,
    MainCommon,
    MsgML,
    onCardPowerChanged,
    s_battle_power,
    s_card,
    s_new_fashion,
    s_rank_cost_attr,
    showAttrRows,
    showLookActions,
    trainLook,
    ui,
    VQCardInfoMgr,
    WndBase,
    CARD_KIND,
    type LookState,
    type s_card_item,
} from '#game';
import type { LookDetailSkin, LookTotalsSkin, WardrobeCellSkin } from '#types';
import { TEXT } from '#texts';

/**
 * The suit window uses the owned and locked badges too.
 */
export const LOOK_BADGE = {
    owned: 'vxwd329_1_png',
    worn: 'vxwd329_2_png',
    fresh: 'vxwd329_3_png',
    locked: 'vxwd329_4_png',
    canActivate: 'vxwd329_5_png',
};

/**
 * The first match wins, so the order matters: a worn look also has a card and would otherwise show
 * as owned. A new look shows the fresh badge only while it is not chosen, not owned and not ready
 * to activate; once chosen it shows the locked one.
 */
function badgeOf({ row, card, isWorn, canActivate }: LookState, isChosen: boolean): string {
    if (isWorn) return LOOK_BADGE.worn;
    if (card) return LOOK_BADGE.owned;
    if (canActivate) return LOOK_BADGE.canActivate;
    if (isChosen) return LOOK_BADGE.locked;
    return s_new_fashion.Ins.Query(row.id) ? LOOK_BADGE.fresh : '';
}

/** A window in which one look of a list is chosen, activated and worn. Its skin has a `LookDetailSkin` called `detail`. */
export abstract class WndWardrobeBase<S extends { detail: LookDetailSkin }> extends WndBase<S> {
    /**
     * Undefined until a look is chosen; CurCardId then reads 0.
     */
    protected curCard: s_card_item | undefined;

    get CurCardId(): number {
        return this.curCard?.id ?? 0;
    }

    /**
     * An unknown type keeps the earlier look, but the window is redrawn all the same.
     */
    set CurCardId(typeId: number) {
        this.curCard = s_card.Ins.Query(typeId) ?? this.curCard;
        this.OnUpdateUI();
    }

    /**
     * Window and cells both get their state here, so an override changes what the two of them
     * show. Null means there is nothing to draw.
     */
    stateOf(typeId: number): LookState | null {
        return lookState(typeId);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        // The wrapper looks up the state at each click, so a handler never acts on the state from
        // when the window was created. Without a state the click does nothing.
        const { bt_unlock, apply, go, cost_item, bt_skin } = this.curSkin!.detail,
            withLook = (act: (look: LookState) => void) => () => {
                const look = this.stateOf(this.CurCardId);
                if (look) act(look);
            };
        ui.AddClickCTEvt(
            bt_unlock,
            withLook(look => this.activate(look)),
        );
        ui.AddClickCTEvt(
            apply,
            withLook(look => this.wear(look)),
        );
        // A look with a go_type leads to that function; one without it only tells the player how
        // to get it.
        this.AddEvtObj(
            go,
            withLook(({ row }) => (row.go_type ? ActOpFunc(row.go_type, row.id) : ui.refuse(TEXT.lookWayToGet, row.go_desc))),
        );
        this.AddEvtObj(bt_skin, () => trainLook(this.CurCardId));
        this.AddEvtObj(cost_item, MainCommon.ShowItemTip);
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [...LOOK_EVENTS, EVT_LOOK_SLOT]) this.listen(Observer, event, this.OnUpdateUI);
        this.listen(Observer, EVT_CARD_ATTR, onCardPowerChanged);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            look = this.stateOf(this.CurCardId);
        // Without a state the details keep what they showed before, and showLook is not called.
        if (!skin || !look) return;
        showDetail(skin.detail, look);
        this.showLook(skin, look);
    }

    /** Draws the chosen look, and the list. */
    protected abstract showLook(skin: S, look: LookState): void;

    /**
     * Only sends the request and draws nothing itself.
     */
    protected activate({ row, canActivate }: LookState): void {
        if (canActivate) MsgML.CreateMerCardActivateReq(row.id).send();
        else ui.refuse(TEXT.lookActivationItemsShort);
    }

    /**
     * Needs a card that is not worn yet. The request names the card by its own ID and not by its
     * type.
     */
    protected wear({ card, isWorn }: LookState): void {
        if (card && !isWorn) MsgML.CreateEquipCardTypeReq(card.ID, 1, card.mainType).send();
        else ui.refuse(TEXT.lookInactiveOrWorn);
    }
}

function showDetail(parts: LookDetailSkin, look: LookState): void {
    const { row, card, isWorn, canActivate } = look,
        attrs = s_rank_cost_attr.Ins.Query(row.mainType, row.id, row.init_rank)?.descObjEx ?? {};
    // Runs before the lines that set the apply button, so those have the last word on it.
    showLookActions(parts, look);
    // Here a look is only changed for another one, never taken off.
    ui.showInLayout(parts.apply, !!card && !isWorn);
    ui.SetBtnText(parts.apply, ui.text(TEXT.wearDecoration));
    ui.ShowCtrl(parts.cost_g, !!row.activate_item);
    ui.ShowCtrl(parts.owned_g, !!card);
    ui.SetTextByQua(parts.look_name, row.name, row.quality);
    ui.SetText(parts.state, card ? '' : ui.text(TEXT.notActivated));
    // An empty description is passed on as it is, so the phrase around it is not shown alone.
    ui.SetText(parts.go_desc, row.go_desc && ui.text(TEXT.lookWayToGet, row.go_desc));
    ui.SetStr(parts.power, TEXT.decorationPower, s_battle_power.Ins.GetObjAttrPower(attrs));
    showAttrRows(parts, { row: 'attr', name: 'attr_name', value: 'attr_value' }, attrs);
    // The old effect goes first; otherwise every redraw of a look that can be activated would add
    // another one.
    UIEffect.DelSeqAni(parts.effect);
    if (canActivate) UIEffect.AddEffectFront(parts.effect, 'ui_jihuo');
}

/** How many looks of a kind are activated, and their power. */
export function showLookTotals(parts: LookTotalsSkin, kind: number): void {
    const name = s_card.Ins.GetTypeDesc(kind);
    ui.SetStr(parts.count_name, TEXT.wardrobeKindActivated, name);
    ui.SetStr(parts.power_name, TEXT.wardrobeKindPower, name);
    ui.SetText(parts.count, VQCardInfoMgr.Ins.ShowInfo(kind).num);
    ui.SetText(parts.power, MainCommon.MoneyFormate(VQCardInfoMgr.Ins.getTotalShowPower(kind)));
}

/** A look in the list of a wardrobe; its data is the card type. */
export class WardrobeTbl extends BaseItemRenderer<WardrobeCellSkin, number> {
    static skin = 'WardrobeCellSkin';

    /**
     * The window is found through the control that holds the cell, so one cell class serves
     * different wardrobes. It can be null, in which case OnDataChg draws nothing.
     */
    private get wardrobe() {
        return this.GetCtrlClass() as WndWardrobeBase<{ detail: LookDetailSkin }> | null;
    }

    override OnCreateTbl(): void {
        // Goes through the setter of the window, which redraws the details for the new choice.
        this.AddEvtObj(this, () => (this.wardrobe!.CurCardId = this.data));
    }

    override OnDataChg(): void {
        const { parts, wardrobe, data: typeId } = this,
            look = wardrobe?.stateOf(typeId);
        if (!wardrobe || !look) return;
        const { row, card, canActivate } = look,
            isChosen = wardrobe.CurCardId === typeId;
        showLookIcon(parts, row);
        // Pictures of looks without a card are dimmed.
        parts.pictures.alpha = card ? 1 : 0.6;
        ui.SetText(parts.look_name, row.name);
        ui.ShowCtrl(parts.chosen, isChosen);
        ui.SetImg(parts.badge, badgeOf(look, isChosen));
        // Marks a look that the player can do something for: activate it, or train the card he
        // has.
        ui.ShowCtrl(parts.flag, canActivate || canTrainLook(card));
    }
}

/** Titles are wide, all other pictures square. */
export function showLookIcon(parts: { quality: Image; icon: Image; wide_icon: Image }, row: s_card_item): void {
    // One of the two pictures is set and the other cleared, so parts that showed another kind
    // before keep no old picture.
    const isWide = row.mainType === CARD_KIND.title;
    ui.SetImg(parts.quality, MainCommon.frameOf(row.quality));
    ui.SetImg(parts.icon, isWide ? '' : MainCommon.lookIcon(row.id));
    ui.SetImg(parts.wide_icon, isWide ? MainCommon.lookIcon(row.id) : '');
}
