import { Tween } from '#engine';
import { EFFECT_POS, Ins, UIEffect } from '#core';
import {
    EquipMgr,
    FLAG,
    Flag,
    GetEqpPosDesc,
    MainCommon,
    MsgQOLM,
    QUICK_NEW_EQUIP_SHOW_DELAY,
    QUICK_NEW_EQUIP_SHOW_ITEM_DELAY,
    QUICK_NEW_EQUIP_SHOW_TIMER,
    s_equip,
    ui,
    VQComAttrMgr,
    WND,
    WndBase,
    type VQItemInfo,
} from '#game';
import type { QuickEquipSkin } from '#types';
import { TEXT } from '#texts';

const POSITIONS = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10] as const;
/** Time in ms for which the new pieces show before the window closes. */
const LINGER = 900;

/** Shows better equipment and puts it on, at a tap or after a countdown. */
export class WndQuickEquip extends WndBase<QuickEquipSkin> {
    static get Ins(): WndQuickEquip {
        return Ins(WndQuickEquip);
    }
    static wnd = { id: WND.quickEquip, skin: 'Quick_equipSkin', ani: true };

    /** The pieces are flying to their places. */
    isPlaying = false;
    private better: { position: (typeof POSITIONS)[number]; item: VQItemInfo }[] = [];
    private secondsLeft = 0;

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('btnFunc', this.OnOneKeyEquip);
    }

    override OnInit(): void {
        super.OnInit();
        this.isPlaying = false;
        this.countDown(QUICK_NEW_EQUIP_SHOW_TIMER / 1000);
        this.every(1000, () => this.countDown(this.secondsLeft - 1));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.updateEquip();
    }

    private updateEquip(): void {
        const skin = this.curSkin,
            store = VQComAttrMgr.Ins;
        if (!skin || this.isPlaying) return;
        this.better = [];
        for (const position of POSITIONS) {
            const item = store.QueryItem(store.GetHighestPointEquipId(position));
            MainCommon.SetItemById(skin[`Item${position}`], EquipMgr.Ins.GetPosInfoByIndex(position)?.TypeID ?? 0);
            ui.SetText(skin[`Item${position}`].num, GetEqpPosDesc(position));
            ui.ShowCtrl(skin[`image${position}`], false);
            if (item) this.better.push({ position, item });
        }
        const pointOf = (item: VQItemInfo) => s_equip.Ins.Query(item.TypeID)?.total_point ?? 0,
            flagged = this.better.filter(it => Flag.Get(FLAG.equip, it.position)),
            top = flagged.map(it => it.item).sort((a, b) => pointOf(b) - pointOf(a))[0]?.TypeID ?? 0;
        MainCommon.SetItemByIdEff(skin.item, top);
        MainCommon.SetItemNameFull(skin.item_name, top);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        Tween.removeAll(this);
        for (const position of POSITIONS) Tween.removeAll(this.curSkin?.[`image${position}`]);
    }

    checkClose(): void {
        if (!this.isPlaying) this.SimpleClose();
    }

    OnOneKeyEquip(): void {
        const skin = this.curSkin;
        if (!skin || this.isPlaying) return;
        this.isPlaying = true;
        if (this.better.length) MsgQOLM.EquipPlayerReq(this.better.map(it => it.item.ID)).send();
        for (const { position, item } of this.better) {
            const image = skin[`image${position}`],
                cell = skin[`Item${position}`];
            MainCommon.SetItemImage(image, item.TypeID);
            Tween.get(image)
                .set({ x: skin.item.x, y: skin.item.y, visible: true })
                .to({ x: cell.x, y: cell.y }, QUICK_NEW_EQUIP_SHOW_DELAY, 'sineInOut')
                .call(() => UIEffect.AddEffectFront(cell, 'jineng_vx2', EFFECT_POS.center, 1))
                .wait(QUICK_NEW_EQUIP_SHOW_ITEM_DELAY)
                .set({ visible: false })
                .call(() => MainCommon.SetItemById(cell, item.TypeID));
        }
        Tween.get(this)
            .wait(QUICK_NEW_EQUIP_SHOW_DELAY + LINGER)
            .call(() => this.SimpleClose());
    }

    private countDown(seconds: number): void {
        if (this.isPlaying) return;
        this.secondsLeft = seconds;
        ui.SetBtnText(this.curSkin?.btnFunc, ui.text(TEXT.putOnBetterEquipmentIn, seconds));
        if (seconds <= 0) this.OnOneKeyEquip();
    }
}
