import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    EVT_POS_BUFF,
    PAPER_COLOR,
    partN,
    s_card,
    s_common,
    s_pet_pos_buff_new,
    s_skill,
    ui,
    WND,
    WndBase,
    type PetBuffs,
} from '#game';
import { petLinesLayout, s_pet_pos_buff_show } from '#late';
import type { PetBondSkin, PetBuffsSkin, PetElementTipSkin } from '#types';
import { TEXT } from '#texts';

const GROUP = { common: 1, dark: 2, light: 3 };
/** The type of the groups' rows in `s_common`, and their values. */
const GROUP_SETTINGS = 1,
    SETTING = { name: 5, activeIcon: 6, idleIcon: 7 };
const LINES = [1, 2, 3, 4];
const POP_UP = { zVal: DEPTH.formationPopUp, need_black: true };

/** The levels of one group of buffs. @param marked those in force, to be marked as such */
function showBond(parts: PetBondSkin, group: number, marked?: PetBuffs): void {
    const buffs = s_pet_pos_buff_new.Ins,
        ids = (buffs.getArrByGroup(group) ?? []).map(([id]) => id),
        isActive = ids.some(id => buffs.query(id)!.isActive(marked)),
        setting = (index: number) => s_common.Ins.getCfgVal(GROUP_SETTINGS, index, group);
    for (const n of LINES) {
        const row = n <= ids.length && buffs.query(ids[n - 1]),
            line = partN(parts, 'pos_desc', n)!;
        ui.showInLayout(line, !!row);
        if (!row) continue;
        const isLit = !!marked && row.isActive(marked);
        ui.SetTextByFlag(line.condition, row.desc, isLit, PAPER_COLOR.green, PAPER_COLOR.label);
        ui.SetTextByFlag(line.skill_desc1, row.skill_1 ? row.skill_1_desc : '', isLit, PAPER_COLOR.green, PAPER_COLOR.label);
        ui.SetTextByFlag(line.skill_desc2, row.skill_2 ? row.skill_2_desc : '', isLit, PAPER_COLOR.green, PAPER_COLOR.label);
    }
    ui.SetText(parts.type_desc, setting(SETTING.name));
    ui.SetImg(parts.skill, setting(isActive || !marked ? SETTING.activeIcon : SETTING.idleIcon));
    ui.ShowCtrl(parts.separator, isActive);
}

/** What placed pets give for their elements. */
export class WndPetPosBuff extends WndBase<PetBuffsSkin> {
    static get Ins(): WndPetPosBuff {
        return Ins(WndPetPosBuff);
    }
    static wnd = { id: WND.petPositionBuffs, skin: 'PetBuffsSkin', ...POP_UP };

    private petTypes?: readonly number[];

    /** @param petTypes without them, the pets of the main formation */
    openFor(petTypes?: readonly number[]): void {
        this.petTypes = petTypes;
        UIMgr.Ins.OpenWindow(WND.petPositionBuffs);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], PetPosBuffTbl, petLinesLayout());
        this.AddEvt('rule', () => ui.openFor(WND.rules, 0, TEXT.petFetterRules));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_POS_BUFF, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const table = s_pet_pos_buff_new.Ins,
            buffs = this.petTypes ? table.buffsOf(this.petTypes) : table.inForce,
            { skills } = buffs;
        ui.SetListData(
            this.curSkin?.list,
            Object.values(GROUP).map(group => ({ group, buffs })),
        );
        for (const n of LINES) {
            const label = partN(this.curSkin, 'buff', n);
            ui.showInLayout(label, n <= skills.length);
            if (n <= skills.length) ui.SetText(label, s_skill.Ins.Query(skills[n - 1])?.source_desc ?? '');
        }
        ui.showInLayout(this.curSkin?.none, !skills.length);
    }
}

class PetPosBuffTbl extends BaseItemRenderer<PetBondSkin, { group: number; buffs: PetBuffs }> {
    static skin = 'PetBondSkin';

    override OnDataChg(): void {
        showBond(this.parts, this.data.group, this.data.buffs);
    }
}

/** The buffs of one pet's element. */
export class WndPetBuffTip2 extends WndBase<PetElementTipSkin> {
    static get Ins(): WndPetBuffTip2 {
        return Ins(WndPetBuffTip2);
    }
    static wnd = { id: WND.petElementTip, skin: 'PetElementTipSkin', ...POP_UP };

    private element = 0;

    openFor(petType: number): void {
        this.element = s_card.Ins.QueryEleType(petType);
        UIMgr.Ins.OpenWindow(WND.petElementTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const skin = this.curSkin,
            look = s_pet_pos_buff_show.Ins.queryByEle(this.element),
            group = s_pet_pos_buff_new.Ins.getGroupByEle(this.element) ?? GROUP.common;
        if (!skin || !look) return;
        skin.frame.title = look.name;
        ui.ShowCtrl(skin.g1, look.show_restraint);
        ui.ShowCtrl(skin.desc, group !== GROUP.common);
        ui.SetStr(skin.desc, group === GROUP.light ? TEXT.lightPetFetterHint : TEXT.darkPetFetterHint);
        showBond(skin.bond, group);
    }
}
