import { Ins, Observer, UIEffect, UIMgr } from '#core';
import {
    DEPTH,
    EquipEnhanceSuitMgr,
    EquipMgr,
    EVT_EQUIP_SUITS,
    HANDBOOK1_BEGIN,
    MainCommon,
    MASTER,
    PAPER_COLOR,
    ui,
    VQComStr,
    WND,
    WndBase,
    type s_equip_suit_item,
    NIGHT_COLOR,
} from '#game';
import type { EquipMasterSkin } from '#types';
import { TEXT } from '#texts';

const MASTER_NAMES = TEXT.masterOfStars - MASTER.stars;
const [ACTIVE, INACTIVE, REACHED, UNREACHED] = [PAPER_COLOR.green, 0x8f979a, NIGHT_COLOR.green, NIGHT_COLOR.red];

/** The master of one type that is in force, the next one, and the button that activates it. */
export class WndEquipMaster extends WndBase<EquipMasterSkin> {
    static get Ins(): WndEquipMaster {
        return Ins(WndEquipMaster);
    }
    static wnd = { id: WND.enhanceMaster, skin: 'EquipMasterSkin', zVal: DEPTH.equipmentPopUp, need_black: true };

    private masterType = 1;

    OpenFor(masterType: number): void {
        this.masterType = masterType;
        UIMgr.Ins.OpenWindow(WND.enhanceMaster);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('bt_catch_get', this.onActivate);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_EQUIP_SUITS, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin;
        if (!skin) return;
        const { arr, pro, abp } = EquipMgr.Ins.MasterInfo(this.masterType),
            [current, next] = arr;
        MainCommon.setMasterComponent(skin.master_type, this.masterType);
        ui.SetText(skin.achieve_name, current?.title ?? next?.title.replace(/\d+/, '0') ?? ui.text(TEXT.noneYet));
        ui.SetText(skin.master_name, masterName(this.masterType));
        ui.SetAllTextAttr(skin.unactivate, ui.text(current ? TEXT.masterActivated : TEXT.notActivated), current ? ACTIVE : INACTIVE);
        ui.SetStr(skin.achieve_power, TEXT.masterPower, current?.battlePower ?? 0);
        ui.ShowCtrl(skin.now, !!current);
        ui.ShowCtrl(skin.none_yet, !current);
        ui.SetText(skin.now_achieve_name, current?.desc ?? '');
        ui.SetText(skin.now_addition, current?.buffDesc ?? '');
        for (const part of [skin.fur, skin.up_battle_power, skin.g_upgrade]) ui.ShowCtrl(part, !!next);
        ui.ShowCtrl(skin.all_done, !next);
        if (isReached(next)) UIEffect.AddEffectFront(skin.bt_catch_get, 'ui_jihuo');
        else UIEffect.DelSeqAni(skin.bt_catch_get);
        if (!next) return;

        const value = EquipMgr.Ins.getMasterNextValue(this.masterType, next),
            goal = EquipMgr.Ins.getMasterNextMaxValue(this.masterType, next);
        ui.SetStr(skin.up_battle_power, TEXT.masterNextLevelPower, abp);
        ui.SetText(skin.fur_achieve_name, next.desc);
        ui.SetText(skin.fur_addition, next.buffDesc);
        // Only these two types count positions; the others would always read 0 of 10.
        ui.SetText(skin.achieve_pro, this.masterType === MASTER.stars || this.masterType === MASTER.equipment ? pro : '');
        ui.SetTextByFlag(skin.val, ui.text(TEXT.masterProgress, value, goal), value >= goal, REACHED, UNREACHED);
        ui.SetBtnText(skin.bt_catch_get, ui.text(current ? TEXT.levelUpBonus : TEXT.activateBonus));
        ui.SetEnable(skin.bt_catch_get, isReached(next));
    }

    private onActivate(): void {
        const [, next] = EquipMgr.Ins.MasterInfo(this.masterType).arr;
        if (!next) ui.refuse(TEXT.masterLevelHighest);
        else if (isReached(next)) EquipEnhanceSuitMgr.Ins.reqUpgrade(next);
    }
}

function isReached(master: s_equip_suit_item | undefined): boolean {
    return !!master && EquipMgr.Ins.CheckMaster(master.mType, master.mLev, master.mQua);
}

function masterName(type: number): string {
    if (type >= HANDBOOK1_BEGIN) return '';
    if (type === MASTER.jewels) return ui.text(TEXT.masterOfJewels);
    // The text in this type's place belongs to the shops.
    if (type === MASTER.godMercenaries) return ui.text(TEXT.masterOfGods);
    return VQComStr.Ins.GetEx(MASTER_NAMES + type, '');
}
