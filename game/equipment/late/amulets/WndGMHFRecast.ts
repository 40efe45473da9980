import { Ins, Observer, UIMgr } from '#core';
import {
    amuletCosts,
    AmuletMgr,
    AmuletRecastInfo,
    amuletSkills,
    EVT_AMULET_RECAST,
    EVT_AMULET_RECAST_SAVED,
    EVT_AMULET_RECAST_INFO,
    EVT_AMULET_RECAST_UNLOCKED,
    ITEM,
    MsgVX2,
    partN,
    ui,
    VQItemInfo,
    WND,
} from '#game';
import { canPayAmuletRecast, RollToSave, showAmuletPlace, showGearCost, showSkillLines, WndGearBase } from '#late';
import type { AmuletRollSkin } from '#types';
import { TEXT } from '#texts';

const ROLLED_SLOTS = [1, 2];

/** Rolls an amulet's first two skills anew. One of them can be kept, and the result waits to be saved. */
export class WndGMHFRecast extends WndGearBase<AmuletRollSkin> {
    static get Ins(): WndGMHFRecast {
        return Ins(WndGMHFRecast);
    }
    static wnd = { id: WND.amuletSkillRecast, skin: 'AmuletRollSkin', need_black: true };

    protected override readonly events = [EVT_AMULET_RECAST_INFO, EVT_AMULET_RECAST_UNLOCKED, EVT_AMULET_RECAST_SAVED];
    protected override readonly items = [ITEM.amuletMaterialA, ITEM.amuletMaterialB];
    private reItemInfo: VQItemInfo | null = null;
    private readonly roll = new RollToSave(() => this.OnUpdateUI());

    get ReItemInfo(): VQItemInfo | null {
        return this.reItemInfo;
    }
    set ReItemInfo(amulet: VQItemInfo | null) {
        this.reItemInfo = amulet;
        this.askInfo();
        this.OnUpdateUI();
    }

    private get info(): AmuletRecastInfo | null {
        return AmuletMgr.Ins.getAmuletRecastInfo(this.reItemInfo?.ID ?? 0);
    }

    private get lockSkill(): number | undefined {
        return this.info?.u32LockedSkill;
    }

    OpenFor(): void {
        UIMgr.Ins.OpenWindow(WND.amuletSkillRecast);
    }

    private askInfo(): void {
        // The request is sent again after a lost connection, on which a lock may have been lost.
        if (this.reItemInfo) MsgVX2.AmuletRecastInfoReq(this.reItemInfo.ID).sendReliably();
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        const withAmulet = (act: (amulet: VQItemInfo) => unknown) => () =>
            this.reItemInfo ? act(this.reItemInfo) : ui.refuse(TEXT.placeAmuletToRecastFirst);
        this.AddEvt(
            'recast',
            withAmulet(
                it => canPayAmuletRecast(it) && this.roll.send(MsgVX2.AmuletRollSkillsReq(it.ID), MsgVX2.AmuletRecastInfoReq(it.ID)),
            ),
        );
        this.AddEvt(
            'save',
            withAmulet(it => MsgVX2.AmuletSaveRecastSkill(it.ID).send()),
        );
        for (const slot of ROLLED_SLOTS)
            this.AddEvtObj(
                partN(this.curSkin, 'lock', slot),
                withAmulet(it => {
                    const skill = amuletSkills(it)[slot - 1];
                    MsgVX2.AmuletLockSkillReq(it.ID, skill === this.lockSkill ? 0 : skill).send();
                    this.askInfo();
                }),
            );
        this.AddEvt('rule', () => ui.openFor(WND.rules, TEXT.amuletRulesTitle, TEXT.amuletRules));
        this.AddEvtObj(this.curSkin?.need_item1.sub, () => (this.ReItemInfo = null));
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(Observer, EVT_AMULET_RECAST, this.askInfo);
    }

    override OnHideWindow(): void {
        super.OnHideWindow();
        this.reItemInfo = null;
    }

    protected draw(skin: AmuletRollSkin): void {
        const amulet = this.reItemInfo,
            skills = amuletSkills(amulet, ROLLED_SLOTS.length),
            rolled = this.info?.u32SkillArray ?? [],
            costs = amulet ? amuletCosts(amulet.TypeID) : undefined;
        showAmuletPlace(skin.need_item1, amulet, ui.text(TEXT.placeAmulet), true);
        showSkillLines(skin.now, { skills, none: ui.text(TEXT.amuletHasNoSkill) });
        showSkillLines(skin.rolled, { skills: rolled, none: ui.text(TEXT.randomSkill) });
        for (const slot of ROLLED_SLOTS) {
            ui.ShowCtrl(partN(skin, 'lock', slot), skills.every(Boolean));
            ui.SetSelected(partN(skin, 'lock', slot), skills[slot - 1] === this.lockSkill);
        }
        showGearCost(skin.needg, costs?.cost_item2, costs?.cost_num2);
        showGearCost(skin.needg2, ITEM.money, costs?.cost_num3);
        ui.toggleAbleShow(skin.recast, !!amulet, TEXT.placeAmuletToRecastFirst);
        ui.showInLayout(skin.save, rolled.some(Boolean));
        for (const button of [skin.recast, skin.save]) ui.SetEnable(button, !this.roll.isAwaited);
    }
}
