import { Observer, UIMgr } from '#core';
import { AddRmbMgr, EVT_MAP_ACTIVITY_PROGRESS, EVT_SERVER_DAY, MainCommon, s_gift, s_rmbpackage_lev, ui, WndBase } from '#game';
import { MainLineMapActMgr, packageContents, packagePriceText } from '#late';
import type { LadderPackageSkin } from '#types';

/** Sells the package that opens the second gifts of a ladder's present group. A subclass names the `taskType`. */
export abstract class WndLadderPackage extends WndBase<LadderPackageSkin> {
    protected abstract get taskType(): number;

    private get step() {
        return MainLineMapActMgr.Ins.stepsOf(this.taskType)[0];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('bt_buy', () => this.step && AddRmbMgr.Ins.PrepareToBuy2(this.step.recharge_Lev));
    }

    override OnInit(): void {
        super.OnInit();
        for (const event of [EVT_MAP_ACTIVITY_PROGRESS, EVT_SERVER_DAY]) this.listen(Observer, event, this.OnUpdateUI);
    }

    /** The window closes as soon as the package is bought. */
    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, step } = this,
            pkg = step && s_rmbpackage_lev.Ins.Query(step.recharge_Lev);
        if (!skin) return;
        if (MainLineMapActMgr.Ins.getCurActInfo(this.taskType).isRecharge) return void UIMgr.Ins.CloseWindow(skin.ID);
        ui.ShowCtrl(skin.bt_buy, !!pkg);
        if (!pkg) return;
        ui.SetBtnText(skin.bt_buy, packagePriceText(pkg.id));
        MainCommon.showGiftWithEffects(packageContents(pkg.id, s_gift.Ins.QueryImm(step.allRecharge_giftId)), skin, 'item');
    }
}
