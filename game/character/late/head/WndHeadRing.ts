import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    CARD_ATTR,
    CARD_KIND,
    clockText,
    EVT_HEAD_RING,
    Flag,
    FLAG,
    halos_info,
    MsgML,
    MsgML2,
    rowLayout,
    s_card,
    s_item_type,
    ui,
    UIFlyWndMgr,
    VQCardInfoMgr,
    VQComAttrMgr,
    WND,
    type LookState,
} from '#game';
import { WardrobeTbl, WndWardrobeBase } from '#late';
import type { HeadRingSkin } from '#types';
import { TEXT } from '#texts';

export const RING_TICK_MS = 500;

/** How long a ring lasts; nothing for one that the player doesn't own. */
export function ringTimeText(uid: number): string {
    const ring = VQCardInfoMgr.Ins.GetCardInfoById(uid),
        left = VQCardInfoMgr.Ins.GetLimitLeft(uid);
    if (!ring) return '';
    if (left) return ui.text(TEXT.headRingTimeLeft, clockText(left));
    return ui.text(ring.GetAttr(CARD_ATTR.timeLimit) ? TEXT.headRingExpired : TEXT.headRingForever);
}

/** The wardrobe of head rings. Rings may end, and so may the items that activate them. */
export class WndHeadRing extends WndWardrobeBase<HeadRingSkin> {
    static get Ins(): WndHeadRing {
        return Ins(WndHeadRing);
    }
    static wnd = { id: WND.headRings, skin: 'HeadRingSkin', need_black: true };

    /** How many rings the window shows as activated. */
    private activated = 0;

    OpenFor(typeId = 0): void {
        this.curCard = s_card.Ins.Query(typeId) ?? s_card.Ins.Query(VQCardInfoMgr.Ins.HeadRingTypeId);
        UIMgr.Ins.OpenWindow(WND.headRings);
    }

    override stateOf(typeId: number): LookState | null {
        const look = super.stateOf(typeId);
        return look && { ...look, isWorn: !!look.card && typeId === VQCardInfoMgr.Ins.HeadRingTypeId };
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], WardrobeTbl, rowLayout());
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_HEAD_RING, this.OnUpdateUI);
        // Rings end while the window is open.
        this.every(RING_TICK_MS, () => (this.countActivated() === this.activated ? this._updTime() : this.OnUpdateUI()));
        this.untilHidden(() => (this.curCard = undefined));
    }

    override OnUpdateUI(): void {
        const rings = s_card.Ins.QueryByType(CARD_KIND.headRing)
            .toSorted(s_card.Ins.SortRing)
            .map(([id]) => id);
        this.activated = this.countActivated();
        this.curCard ??= s_card.Ins.Query(rings[0]);
        ui.SetListData(this.curSkin?.list, rings);
        super.OnUpdateUI();
    }

    protected showLook(skin: HeadRingSkin, { row }: LookState): void {
        const { tag_A, tag_B } = halos_info.Ins.Query(row.id)?.tag ?? {};
        UIEffect.DelSeqAni(skin.ring);
        for (const effect of [tag_A, tag_B]) if (effect) UIEffect.AddEffectFront(skin.ring, effect);
        this._updTime();
    }

    private countActivated(): number {
        return VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headRing).filter(ring => VQCardInfoMgr.Ins.isActivated(ring.TypeID)).length;
    }

    private _updTime(): void {
        const ring = VQCardInfoMgr.Ins.GetDicByCType(CARD_KIND.headRing).find(card => card.TypeID === this.CurCardId);
        ui.SetText(this.curSkin?.left_time, ringTimeText(ring?.ID ?? 0));
    }

    protected override activate(look: LookState): void {
        const itemType = look.row.activate_item,
            itemNum = VQComAttrMgr.Ins.QueryAmount(itemType);
        if (!itemNum || s_item_type.Ins.IsValid(itemType)) return super.activate(look);
        if (!MsgML.CreateSellItemReq(1, [{ itemType, itemNum }]).send()) return;
        UIFlyWndMgr.Ins.openErrorTipWindow2(TEXT.expiredHeadRingItemSold);
        Flag.NotifyUpdate(FLAG.headRing);
    }

    protected override wear({ card }: LookState): void {
        if (card) MsgML2.AskHeadRingOn(card.ID).send();
    }
}
