import { Ins, Observer } from '#core';
import {
    AUTO_GET_LEV_GIFT,
    EVT_ACHIEVE_PROGRESS,
    EVT_TASK_REWARDED,
    MainCommon,
    s_gift,
    sys_open,
    TASK_TYPE,
    TaskMgr,
    ui,
    WND,
    WndBase,
} from '#game';
import type { LevelGiftSkin } from '#types';
import { TEXT } from '#texts';

/** The next level gift, and the system that opens with it. */
export class WndGetPet extends WndBase<LevelGiftSkin> {
    static get Ins(): WndGetPet {
        return Ins(WndGetPet);
    }
    static wnd = { id: WND.levelGift, skin: 'level_giftSkin', need_black: true };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', this.getLevGift, this, 2000);
        ui.ShowCtrl(this.curSkin?.get, !AUTO_GET_LEV_GIFT);
        ui.ShowCtrl(this.curSkin?.auto_tip, !!AUTO_GET_LEV_GIFT);
        if (AUTO_GET_LEV_GIFT) this.getLevGift();
    }

    override OnInit(): void {
        super.OnInit();
        this.checkGuideMask(null);
        this.listen(Observer, EVT_TASK_REWARDED, () => this.showGift(true));
        this.listen(Observer, EVT_ACHIEVE_PROGRESS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        this.showGift(false);
    }

    /** The guide says which control it points at. */
    checkGuideMask(control: object | null): void {
        ui.ShowCtrl(this.curSkin?.guide_mask, !!control && control === this.curSkin?.close);
    }

    private getLevGift(): void {
        TaskMgr.Ins.SendLevGet(TaskMgr.Ins.GetTaskData(TASK_TYPE.levelGift));
    }

    private showGift(isAfterClaim: boolean): void {
        const skin = this.curSkin,
            task = TaskMgr.Ins.GetTaskData(TASK_TYPE.levelGift);
        if (!skin) return;
        ui.SetEnable(skin.get, !!task?.IsDone());
        if (!task) {
            if (!isAfterClaim) ui.refuse(TEXT.allLevelGiftsClaimed);
            return this.SimpleClose();
        }
        ui.SetText(skin.lev_req, task.gift_title);
        MainCommon.showGiftWithEffects(s_gift.Ins.QueryImm(task.gift_id), skin, 'item');
        const system = sys_open.Ins.Query(task.ach_val1);
        if (!system) return;
        ui.SetText(skin.battle_power, MainCommon.MoneyFormate(system.bp));
        ui.SetText(skin.sys_desc, system.desc);
        ui.SetStr(skin.new_name, TEXT.newFeature, system.name);
        ui.ShowCtrl(skin.display1, system.ttype === 1);
        ui.ShowCtrl(skin.display2, system.ttype === 2);
        MainCommon.ShowLevGet(skin, system);
    }
}
