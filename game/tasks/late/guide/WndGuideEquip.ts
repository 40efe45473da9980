import { Tween, type DisplayObject, type TouchEvent } from '#engine';
import { Ins, UIMgr } from '#core';
import { EquipMgr, MainCommon, partN, s_equip, ui, WND, WndBase } from '#game';
import type { GuideEquipSkin } from '#types';

const POSITIONS = 10;
const FLIGHT_MS = 350,
    SHOW_MS = 3000;

/** A new piece of equipment flies into its position. It closes by itself. */
export class WndGuideEquip extends WndBase<GuideEquipSkin> {
    static get Ins(): WndGuideEquip {
        return Ins(WndGuideEquip);
    }
    static wnd = { id: WND.guideEquipmentShow, skin: 'GuideEquipSkin', need_black: true, noEntrance: true };

    private equipId = 0;
    private pos = 0;
    private start = { x: 0, y: 0 };

    OpenFor(itemType: number): void {
        const piece = s_equip.Ins.Query(itemType);
        if (!piece) return;
        this.SimpleClose();
        this.equipId = itemType;
        this.pos = piece.pos_id;
        UIMgr.Ins.OpenWindow(WND.guideEquipmentShow);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const skin = this.curSkin!,
            showTip = (e: TouchEvent) => MainCommon.ShowItemTip(e);
        this.start = { x: skin.equip.x, y: skin.equip.y };
        this.AddEvt('equip', showTip);
        for (let pos = 1; pos <= POSITIONS; pos++) this.AddEvtObj(partN(skin, 'equip', pos), showTip);
        this.AddEvt('open_c', this.fly, this, 'complete');
        this.AddEvt('close_c', this.SimpleClose, this, 'complete');
    }

    override OnInit(): void {
        super.OnInit();
        const skin = this.curSkin!;
        Object.assign(skin.equip, this.start, { visible: true });
        MainCommon.SetItemByIdEff(skin.equip, this.equipId);
        MainCommon.UpdateHeroRolePart(skin);
        for (let pos = 1; pos <= POSITIONS; pos++)
            this.showPosition(pos, pos === this.pos ? 0 : (EquipMgr.Ins.GetPosInfoByIndex(pos)?.TypeID ?? 0));
        this.every(SHOW_MS, () => ui.PlayTweenG(skin.close_c));
        ui.PlayTweenG(skin.open_c);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        const skin = this.curSkin!;
        Tween.removeAll(skin.equip);
        for (const tween of [skin.open_c, skin.close_c]) ui.StopTweenG(tween);
    }

    private showPosition(pos: number, itemType: number): void {
        MainCommon.SetItemByIdEff(partN(this.curSkin, 'equip', pos), itemType);
        ui.ShowCtrl(partN(this.curSkin, 'name', pos), !itemType);
    }

    private fly(): void {
        const skin = this.curSkin;
        if (!skin) return;
        Tween.get<DisplayObject>(skin.equip)
            .to(ui.CalcStagePos(partN(skin, 'equip', this.pos), undefined, false, skin.group), FLIGHT_MS)
            .call(() => {
                ui.ShowCtrl(skin.equip, false);
                this.showPosition(this.pos, this.equipId);
            });
    }
}
