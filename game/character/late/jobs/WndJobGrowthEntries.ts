import { Ins } from '#core';
import {
    ATTR,
    CARD_KIND,
    CfgOpFunc,
    hasLinePageDot,
    JOB_GROWTH_LINES,
    LINE_PAGE_FLAGS,
    MainCommon,
    partN,
    s_card,
    s_sys_open_limit,
    ui,
    VQAttrObserver,
    VQUserCardInfoMgr,
    WND,
    WndBase,
    WndJobChangeMain,
} from '#game';
import type { JobGrowthSkin } from '#types';

const SCALE = 1.1,
    MOUNT_SCALE = 0.7;

/** Wing, mount, god weapon and talisman as the hero wears them; each leads to its growth page. */
export class WndJobGrowthEntries extends WndBase<JobGrowthSkin> {
    static get Ins(): WndJobGrowthEntries {
        return Ins(WndJobGrowthEntries);
    }
    static wnd = { id: WND.jobGrowthEntries, skin: 'JobGrowthSkin' };

    private get entries() {
        return JOB_GROWTH_LINES.map((line, i) => ({ ...line, part: partN(this.curSkin, 'line', i + 1) }));
    }

    override OnCreateWindow(): void {
        super.OnCreateWindow();
        for (const { part, system, jump } of this.entries)
            this.AddEvtObj(part, () => {
                if (!MainCommon.requireSystem(system)) return;
                WndJobChangeMain.Ins.SimpleClose();
                CfgOpFunc(jump);
            });
    }

    override OnInit(): void {
        super.OnInit();
        this.listen(VQAttrObserver, ATTR.level, this.OnUpdateUI);
        for (const { part, kind } of this.entries) this.bindDot(part?.flag, LINE_PAGE_FLAGS, () => hasLinePageDot(kind));
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const looks = VQUserCardInfoMgr.Ins,
            systems = s_sys_open_limit.Ins;
        for (const { part, kind, system } of this.entries) {
            const rank = looks.Query(kind)?.rankLev ?? 0,
                card = looks.GetCardId(kind) || looks.GetCardInitTypeId(kind);
            ui.SetText(part?.kind, s_card.Ins.GetTypeDesc(kind));
            ui.SetText(part?.rank, `${s_card.Ins.QueryName(card)} ${rank ? s_card.Ins.GetRankDesc(kind, rank) : ''}`);
            if (part) part.model.scaleX = part.model.scaleY = kind === CARD_KIND.mount ? MOUNT_SCALE : SCALE;
            MainCommon.ShowCardTrainModel(part?.model, kind, card, rank || 1);
            MainCommon.SetLockLevButton(part, systems.getLev(system), systems.getDay(system));
        }
    }
}
