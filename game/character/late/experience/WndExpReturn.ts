import { Ins, Observer } from '#core';
import {
    BaseItemRenderer,
    EVT_EXP_RETURN,
    EVT_SERVER_DAY,
    EXP_RETURN_ALL,
    ExpReturnMgr,
    ITEM,
    MainCommon,
    ui,
    WND,
    WndBase,
    WndMainCity,
    type ExpReturnInfo,
} from '#game';
import type { ExpReturnSkin, WelfareHallExpbackTbl } from '#types';
import { TEXT } from '#texts';

function askToReturn(type: number): void {
    if (ExpReturnMgr.Ins.GetExpReturnInfo(type)?.IsEffect()) ui.openFor(WND.experienceReturnConfirm, type);
    else ui.refuse(TEXT.nothingToRetrieve);
}

/** The welfare hall's page of missed runs. */
export class WndExpReturn extends WndBase<ExpReturnSkin> {
    static get Ins(): WndExpReturn {
        return Ins(WndExpReturn);
    }
    static wnd = { id: WND.experienceReturn, skin: 'ExpReturnSkin' };

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddClickCTEvt('get', () => askToReturn(EXP_RETURN_ALL));
        ui.InitList(this.curSkin?.list, [], ExpReturnTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EXP_RETURN, this.OnUpdateUI);
        // With nothing left the hall drops this tab.
        this.listen(Observer, EVT_SERVER_DAY, () => ExpReturnMgr.Ins.CanGetExpReturn() || WndMainCity.Ins.OnOpenWelfare());
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const infos = ExpReturnMgr.Ins.GetEffectExpReturnInfos();
        ui.SetListData(this.curSkin?.list, infos);
        ui.ShowCtrl(this.curSkin?.get_flag, infos.length > 0);
        ui.toggleAbleShow(this.curSkin?.get, infos.length > 0, TEXT.nothingToRetrieve);
        ui.ShowCtrl(this.curSkin?.none, !infos.length);
    }
}

class ExpReturnTbl extends BaseItemRenderer<WelfareHallExpbackTbl, ExpReturnInfo> {
    static skin = 'Welfare_hall_expback_tbl';

    override OnCreateTbl(): void {
        this.AddEvt('item1', MainCommon.ShowItemTip);
        ui.AddClickCTEvt(this.parts.bt_exp_get, () => askToReturn(this.data.u8Type));
    }

    override OnDataChg(): void {
        const { parts, data } = this;
        ui.SetText(parts.tname, data.GetDesc());
        ui.SetStr(parts.left_num, TEXT.timesCount, data.u8TimesLeft);
        ui.showInLayout(parts.left_num, data.willShowLeftTimes());
        MainCommon.SetItemById(parts.item1, ITEM.exp, data.u64ExpBackable);
    }
}
