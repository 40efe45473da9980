import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    DEPTH,
    EVT_POS_BUFF,
    MainCommon,
    PAPER_COLOR,
    partN,
    s_gm_pos_buff_new,
    s_skill,
    ui,
    WND,
    WndBase,
    type GMBuffObj,
    type s_gm_pos_buff_new_item,
} from '#game';
import type { PositionBuffsSkin, PositionBuffTblSkin } from '#types';
import { TEXT } from '#texts';

/** The formation whose buffs the window shows: the main one, or the given one. */
export const OWN_BUFFS = 1;
export const GIVEN_BUFFS = 2;

/** The levels of one element's buff, and the one that is in force. */
interface ElementBuff {
    levels: s_gm_pos_buff_new_item[];
    active?: s_gm_pos_buff_new_item;
}

/** What god mercenaries of one element give together. */
export class WndGMPosBuff extends WndBase<PositionBuffsSkin> {
    static get Ins(): WndGMPosBuff {
        return Ins(WndGMPosBuff);
    }
    static wnd = {
        id: WND.positionBuffs,
        skin: 'PositionBuffsSkin',
        zVal: DEPTH.formationPopUp,
        need_black: true,
    };

    /** Without them, those of the main formation are shown. */
    private buffs?: GMBuffObj;

    /** @param mode `OWN_BUFFS` or `GIVEN_BUFFS` */
    openFor(mode: number = OWN_BUFFS, buffs?: GMBuffObj, _formType?: number): void {
        this.buffs = mode === GIVEN_BUFFS ? (buffs ?? {}) : undefined;
        UIMgr.Ins.OpenWindow(WND.positionBuffs);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], PositionBuffTbl);
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_POS_BUFF, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const table = s_gm_pos_buff_new.Ins,
            buffs = this.buffs ?? table.active_obj;
        const rows = table.GetEleGroup().map((group): ElementBuff => {
            const levels = group.map(([id]) => table.query(id)!);
            return { levels, active: buffs[levels[0].element_type] };
        });
        ui.SetListData(
            this.curSkin?.list,
            rows.sort((a, b) => +!!b.active - +!!a.active),
        );
    }
}

class PositionBuffTbl extends BaseItemRenderer<PositionBuffTblSkin, ElementBuff> {
    static skin = 'PositionBuffTblSkin';

    override OnDataChg(): void {
        const { parts } = this,
            { levels, active } = this.data,
            shown = active ?? levels[0];
        MainCommon.ShowTalentInfo(parts.skill, shown.skill_1, !!active, false, true);
        ui.SetImg(parts.bg, active ? 'row_on_png' : 'row_png');
        ui.SetText(parts.buff_name, s_skill.Ins.Query(shown.skill_1)?.name ?? '');
        ui.SetAllTextAttr(
            parts.status,
            ui.text(active ? TEXT.teamBuffActive : TEXT.teamBuffInactive),
            active ? PAPER_COLOR.green : PAPER_COLOR.note,
        );
        for (let n = 1; partN(parts, 'level', n); n++) {
            const level = levels[n - 1],
                text = level ? ui.text(TEXT.teamBuffOfCount, level.num, ui.getPlainText(level.effects)) : '';
            ui.SetAllTextAttr(partN(parts, 'level', n), text, level && level.id === active?.id ? PAPER_COLOR.green : PAPER_COLOR.note);
        }
    }
}
