import { Ins, Observer, UIMgr } from '#core';
import {
    BaseItemRenderer,
    CfgOpFunc,
    EVT_POS_BUFF,
    JUMP,
    NIGHT_COLOR,
    PAPER_COLOR,
    partN,
    s_gm_pos_buff_new,
    ui,
    valuesOf,
    WND,
    WndBase,
    type s_gm_pos_buff_new_item,
} from '#game';
import { s_gm_pos_buff_show, SendaiTowerMgr } from '#late';
import type { TrialBuffRowSkin, TrialBuffsSkin } from '#types';
import { TEXT } from '#texts';

const IDLE_ON_NIGHT = 0xd8cdf0;
const ICONS = 4;

/** What the elements of a formation of the god trial give. */
export class WndSendaiPosBuff extends WndBase<TrialBuffsSkin> {
    static get Ins(): WndSendaiPosBuff {
        return Ins(WndSendaiPosBuff);
    }
    static wnd = { id: WND.trialPositionBuffs, skin: 'TrialBuffsSkin', need_black: true, noEntrance: true };

    /** The formation. */
    extraType = 20;

    get active(): s_gm_pos_buff_new_item | undefined {
        const id = SendaiTowerMgr.Ins.getActiveId(this.extraType);
        return id ? s_gm_pos_buff_new.Ins.query(id) : undefined;
    }

    OpenFor(formType: number): void {
        this.extraType = formType;
        UIMgr.Ins.OpenWindow(WND.trialPositionBuffs);
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        ui.InitList(this.curSkin?.list, [], TrialBuffTbl);
        for (let n = 1; n <= ICONS; n++)
            this.AddEvtObj(partN(this.curSkin, 'bg', n), () => CfgOpFunc(JUMP.elementBuffTip, s_gm_pos_buff_show.Ins.super_ids[n - 1]));
        this.AddEvt('rule', () => ui.openFor(WND.rules, ui.text(TEXT.elementBonusRulesTitle), ui.text(TEXT.elementBonusRules)));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_POS_BUFF, this.OnUpdateUI);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, active } = this,
            table = s_gm_pos_buff_new.Ins,
            isSuper = table.is_super_active > 0,
            element = active?.element_type ?? 1,
            levels = valuesOf(table.QueryByAll()).map(row => table.query(row[0])!);
        ui.SetListData(
            skin?.list,
            levels.filter(it => it.element_type === element),
        );
        ui.SetText(skin?.buff, active ? ui.getPlainText(active.effects) : ui.text(TEXT.noElementBonus));
        ui.SetTxtColor(skin?.title2, isSuper ? NIGHT_COLOR.green : IDLE_ON_NIGHT);
        const icons = s_gm_pos_buff_show.Ins.super_ids;
        for (let n = 1; n <= ICONS; n++) {
            const shown = icons[n - 1] !== undefined && s_gm_pos_buff_show.Ins.queryByEle(icons[n - 1]);
            ui.showInLayout(partN(skin, 'bg', n), !!shown);
            if (shown) ui.SetImg(partN(skin, 'bg', n), shown.icon);
        }
    }
}

class TrialBuffTbl extends BaseItemRenderer<TrialBuffRowSkin, s_gm_pos_buff_new_item> {
    static skin = 'TrialBuffRowSkin';

    override OnDataChg(): void {
        const { parts, data } = this,
            isActive = data.id === WndSendaiPosBuff.Ins.active?.id,
            color = isActive ? PAPER_COLOR.green : PAPER_COLOR.note;
        ui.SetImg(parts.bg, isActive ? 'row_on_png' : 'row_png');
        ui.SetAllTextAttr(parts.skill_desc1, ui.text(TEXT.godsOfSameElement, data.num), color);
        ui.SetAllTextAttr(parts.skill_desc2, ui.getPlainText(data.effects), color);
    }
}
