import { Ins, UIMgr } from '#core';
import { BaseItemRenderer, DEPTH, getGMELEDesc, MainCommon, PAPER_COLOR, s_sj_element_skill, s_skill, ui, WND, WndBase } from '#game';
import { s_gm_pos_buff_show } from '#late';
import type { ElementBuffSkin, ElementBuffTblSkin } from '#types';
import { TEXT } from '#texts';

interface BuffStep {
    ele: number;
    num: number;
    skillId: number;
    isActive: boolean;
}

/** The skills that a side gains by the number of its god mercenaries of one element. */
export class WndGMBuffTipBase extends WndBase<ElementBuffSkin> {
    protected ele = 0;
    protected num = 1;
    protected showAct = false;

    /** @param showAct marks the step that this number of cards has reached */
    openFor(ele: number, num?: number, showAct?: boolean | number): void {
        this.ele = ele;
        this.num = num || 1;
        this.showAct = !!num && !!showAct;
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], ElementBuffTbl);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, ele } = this,
            row = s_gm_pos_buff_show.Ins.queryByEle(ele),
            table = s_sj_element_skill.Ins;
        if (!skin || !row) return;
        ui.SetText(skin.title, row.name);
        ui.SetText(skin.desc, row.desc);
        MainCommon.showGMEleIcon(ele, skin.icon, skin.ani_sw);
        const steps = Array.from({ length: table.QueryMaxLev(ele) }, (_, i): BuffStep => {
            return { ele, num: i + 1, skillId: table.QueryByEle(ele, i + 1)?.skill_id ?? 0, isActive: this.showAct && this.num === i + 1 };
        });
        ui.SetListData(
            skin.list,
            steps.filter(it => s_skill.Ins.IsEffectSkill(it.skillId)),
            ele,
        );
    }
}

export class WndGMBuffTip extends WndGMBuffTipBase {
    static get Ins(): WndGMBuffTip {
        return Ins(WndGMBuffTip);
    }
    static wnd = { id: WND.elementBuffTip, skin: 'ElementBuffSkin', zVal: DEPTH.cardDetail, need_black: true };

    override openFor(ele: number, num?: number, showAct?: boolean | number): void {
        if (!s_gm_pos_buff_show.Ins.queryByEle(ele)) return void ui.refuse(TEXT.elementHasNoSkill, getGMELEDesc(ele, true));
        super.openFor(ele, num, showAct);
        UIMgr.Ins.OpenWindow(WND.elementBuffTip);
    }
}

class ElementBuffTbl extends BaseItemRenderer<ElementBuffTblSkin, BuffStep> {
    static skin = 'ElementBuffTblSkin';

    override OnDataChg(): void {
        const { parts } = this,
            { ele, num, skillId, isActive } = this.data,
            skill = s_skill.Ins.Query(skillId)!;
        MainCommon.showGMEleLevIcon(parts, ele, num);
        ui.SetStr(parts.jh, TEXT.teamBuffNeedsGods, num, s_gm_pos_buff_show.Ins.queryByEle(ele)?.name ?? '');
        ui.SetText(parts.jn, skill.name);
        ui.SetTextByFlag(parts.desc, skill.getDesc(true), isActive, PAPER_COLOR.green, PAPER_COLOR.label);
        ui.ShowCtrl(parts.yjh, isActive);
    }
}
