import { Event, TileLayout } from '#engine';
import { CacheDelete, CacheNew, Ins, Observer, UIEffect } from '#core';
import {
    BaseItemRenderer,
    BattleMgr,
    EVT_BATTLE_SHOWN,
    HIT_RESULT,
    copyTextToClipboard,
    ROLE_ACT,
    ROLE_ATTR,
    RoleInfoMgr,
    RoleMgr,
    SKILL_INFO,
    skilldesc,
    SkillEventMgr,
    SkillShowMgr,
    ui,
    UIFlyWndMgr,
    WND,
    WndBase,
} from '#game';
import { EditorMgr } from '#late';
import type { EditSkillSkin, EditSkillTbl } from '#types';

const DAMAGE = 111;
const CHOSEN_EFFECT = 'hit_a';

interface ShowRow {
    id: number;
    /** The text of a row that is no show yet. */
    desc?: string;
}

/** For developers: plays any show between fighters of their choice. */
export class WndSkillShowEditor extends WndBase<EditSkillSkin> {
    static get Ins(): WndSkillShowEditor {
        return Ins(WndSkillShowEditor);
    }
    static wnd = { id: WND.skillShowEditor, skin: 'EditSkillSkin' };

    /** Where the caster stands. */
    private camp = 1;
    private pos = 1;
    private targets: [camp: number, pos: number][] = [];
    private tmp = 0;

    private get chosen(): ShowRow | undefined {
        const list = this.curSkin?.list;
        return ui.GetListData<ShowRow>(list)[ui.GetListComponent(list)?.selectedIndex ?? -1];
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        this.AddEvt('add', this.AddItem);
        this.AddEvt('save', this.Save);
        this.AddEvt('play', this.Play);
        this.AddEvt('RunBack', this.RunBack);
        this.AddEvt('close', this.CloseWnd);
        this.AddEvt('targets', this.UpdateTargets, this, Event.FOCUS_OUT);
        this.AddEvt('showRole', this.UpdateShowRole, this, Event.FOCUS_OUT);
    }

    override OnInit(): void {
        super.OnInit();
        this.setUp();
        // a fight that was asked for before the editor opened
        this.listen(Observer, EVT_BATTLE_SHOWN, this.setUp);
        ui.InitList(
            this.curSkin?.list,
            SkillShowMgr.Ins.OrgData,
            skill_item_tbl,
            Object.assign(new TileLayout(), { horizontalGap: 6, verticalGap: 4 }),
        );
        ui.SetListSelectIndex(this.curSkin?.list, 0);
    }

    private setUp(): void {
        EditorMgr.Ins.InitBattle();
        this.UpdateShowRole();
        this.UpdateTargets();
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        // also lets the team walk on
        BattleMgr.Ins.ClearBattle();
    }

    private CloseWnd(): void {
        this.SimpleClose();
    }

    private AddItem(): void {
        ui.PushListItemFocus<ShowRow>(this.curSkin?.list, { id: this.tmp++, desc: 'hello' });
    }

    /** To the clipboard: the chosen show, or all. */
    private Save(): void {
        const shows = this.chosen ? [this.chosen] : SkillShowMgr.Ins.OrgData;
        copyTextToClipboard(shows.map(it => `${it.id}\n${stepsOf(it.id)}`).join('\n\n'), () => this.OnSaveSuc());
    }

    private OnSaveSuc(): void {
        UIFlyWndMgr.Ins.openSuccessTipWindow('保存成功');
    }

    private RunBack(): void {
        RoleMgr.Ins.AllRunBack();
    }

    /** "2-3,2-4": camps and slots. */
    private UpdateTargets(): void {
        const text = ui.GetText(this.curSkin?.targets);
        if (!text || !RoleMgr.Ins.GetRole(this.camp, this.pos)) return;
        this.targets = text
            .split(',')
            .map(numbersIn)
            .filter(it => it.length >= 2)
            .map(([camp, pos]) => [camp, pos]);
    }

    /** "1-7-1001000": camp, slot and card type of the caster; then his dress, wings, weapon, talisman, mount and title. */
    private UpdateShowRole(): void {
        const numbers = numbersIn(ui.GetText(this.curSkin?.showRole)),
            [camp, pos, cardType, dress = 0, wing = 0, weapon = 0, talisman = 0, mount = 0, honor = 0] = numbers;
        if (numbers.length < 3) return;
        console.log('UpdateShowRole camp:', camp, ' pos:', pos, ' cardtype:', cardType);
        const role = RoleMgr.Ins.GetRole(camp, pos),
            look = RoleInfoMgr.Ins.Query(cardType);
        if (!role) return;
        role.visible = !!look;
        if (!look || !role.ChgLook(look, camp)) return;
        role.AttrMgr.SetAttr(ROLE_ATTR.cardType, cardType);
        role.SetDress(dress, 1, false);
        role.SetWing(wing, 1, false);
        role.SetWeapon(weapon, 1, false);
        role.SetTalisman(talisman, 1);
        role.SetMount(mount, 1);
        role.SetHonor(honor);
        this.camp = camp;
        this.pos = pos;
    }

    private Play(): void {
        const caster = () => RoleMgr.Ins.GetRole(this.camp, this.pos);
        if (!this.chosen) return;
        // the last show may have felled the caster or taken him off the field
        if (!caster()?.CheckAct(ROLE_ACT.idle)) this.setUp();
        const record = CacheNew(SKILL_INFO);
        for (const [camp, pos] of this.targets) {
            record.AddTarget(camp, pos, HIT_RESULT.plain);
            record.AddAttr(camp, pos, ROLE_ATTR.hp, 1, -DAMAGE);
        }
        if (!caster()?.SkillMgr.CastSkillEx(this.chosen.id, record, 2, true)) CacheDelete(record);
    }
}

function numbersIn(text: string): number[] {
    return text.split('-').map(it => parseInt(it, 10) || 0);
}

/** A line for each step: its time, then the kind and parameters of each event. */
function stepsOf(showId: number): string {
    const event = (id: number) => JSON.stringify(SkillEventMgr.Ins.Query(id)?.slice(1));
    return (SkillShowMgr.Ins.Query(showId) ?? []).map(([time, ...events]) => `${time} ms  ${events.map(event).join('  ')}`).join('\n');
}

class skill_item_tbl extends BaseItemRenderer<EditSkillTbl, ShowRow> {
    static skin = 'EditSkill_tbl';

    private get description(): string {
        return this.data.desc ?? skilldesc.Ins.Query(this.data.id)?.desc ?? '';
    }

    override OnCreateTbl(): void {
        this.AddEvt('detail', () => ui.openFor(WND.skillShowDetail, `${this.data.id} ${this.description}`, stepsOf(this.data.id)));
    }

    override OnDataChg(): void {
        ui.SetText(this.parts.skillid, this.data.id);
        ui.SetText(this.parts.desc, this.description);
    }

    override OnSelectedChange(selected: boolean): void {
        if (selected) UIEffect.AddEffectFront(this.parts.detail, CHOSEN_EFFECT);
        else UIEffect.DelSeqAni(this.parts.detail, CHOSEN_EFFECT);
    }
}
