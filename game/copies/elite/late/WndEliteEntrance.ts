import { Ins, Observer, UIMgr } from '#core';
import { ATTR, ELITE_COPY_SHOW_GIFT_ID, EVT_EXP_TEAM, FLAG, Flag, MainCommon, s_gift, ui, VQAttrObserver, WND, WndBase } from '#game';
import { eliteChapterOf, ExpTeamMgr, isEliteFloor, isFloorReached, levelOfFloor, nextEliteFloor } from '#late';
import type { EliteEntranceSkin } from '#types';
import { TEXT } from '#texts';

/** Before the elite copy, which only experience teams may enter. */
export class WndEliteEntrance extends WndBase<EliteEntranceSkin> {
    static get Ins(): WndEliteEntrance {
        return Ins(WndEliteEntrance);
    }
    static wnd = { id: WND.eliteCopyEntrance, skin: 'EliteEntranceSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bth_fs', () => {
            UIMgr.Ins.CloseWindow(WND.eliteCopyEntrance);
            ui.openFor(WND.eliteCopy, 0);
        });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXP_TEAM, this.OnUpdateUI);
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        this.bindDot(this.curSkin?.flag, [FLAG.eliteCopy, FLAG.gmUp], () => Flag.Get(FLAG.eliteCopy) || Flag.Get(FLAG.gmUp, 1));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin } = this,
            floor = nextEliteFloor(),
            hasTeam = ExpTeamMgr.Ins.hasTeam(),
            isLocked = isEliteFloor(floor) && !isFloorReached(floor);
        if (!skin) return;
        MainCommon.ShowGift(s_gift.Ins.QueryImm(ELITE_COPY_SHOW_GIFT_ID), 4, 'g7_item', skin);
        ui.SetText(skin.labelDisplay, eliteChapterOf(isEliteFloor(floor) && !isLocked ? floor : floor - 1)?.copy_name ?? '');
        ui.toggleAbleShow(skin.bth_fs, hasTeam, TEXT.joinExpTeamFirst);
        ui.ShowCtrl(skin.lock7, !hasTeam || isLocked);
        if (hasTeam) ui.SetStr(skin.g7_lock, TEXT.stageBossFightNeedsLevel, levelOfFloor(floor) ?? 0);
        else ui.SetStr(skin.g7_lock, TEXT.joinExpTeamFirst);
    }
}
