import { Ins } from '#core';
import {
    BaseItemRenderer,
    CARD_KIND,
    MainCommon,
    NOT_SHOW_ARTIFACT_ID,
    POS_GOD_EQUIP,
    s_card,
    s_equip,
    s_item_type,
    s_sj_artifact_amend,
    s_sj_artifact_lev_up,
    ui,
    WND,
    WndBase,
} from '#game';
import { showArtifact } from '#late';
import type { ArtifactHandbookSkin, ArtifactHandbookTblSkin } from '#types';
import { TEXT } from '#texts';

/** Every artifact there is, at its highest level. */
export class WndGAHBTbl extends WndBase<ArtifactHandbookSkin> {
    static get Ins(): WndGAHBTbl {
        return Ins(WndGAHBTbl);
    }
    static wnd = { id: WND.artifactHandbook, skin: 'ArtifactHandbookSkin' };

    override OnInit(): void {
        super.OnInit();
        const rows = Object.values(s_equip.Ins.GetItemListByPosition(CARD_KIND.godMercenary, POS_GOD_EQUIP) ?? {}),
            ids = rows.map((row): number => row![0]).filter(id => !NOT_SHOW_ARTIFACT_ID.includes(id));
        ui.InitList(this.curSkin?.list, ids.sort(this.compare), GAItem);
    }

    private compare(a: number, b: number): number {
        const items = s_item_type.Ins,
            elementOf = (id: number) => items.Query(id)?.element_type ?? 0;
        return items.QueryQua(b) - items.QueryQua(a) || elementOf(a) - elementOf(b);
    }
}

class GAItem extends BaseItemRenderer<ArtifactHandbookTblSkin, number> {
    static skin = 'ArtifactHandbookTblSkin';

    private get level(): number {
        return s_sj_artifact_lev_up.Ins.GetMaxLev(this.data);
    }

    private get fateCard(): number {
        return s_sj_artifact_amend.Ins.GetSpesificItem(this.data, this.level)?.card_id ?? 0;
    }

    override OnCreateTbl(): void {
        this.touchChildren = false;
        this.AddEvtObj(this, () => ui.openFor(WND.artifactPreviewTip, s_equip.Ins.Query(this.data), this.fateCard, this.level));
    }

    override OnDataChg(): void {
        const { parts, data: id, level, fateCard } = this;
        showArtifact(parts.equip1, id, level);
        MainCommon.SetItemNameFull(parts.equip_name, id);
        ui.SetText(parts.equip_power, MainCommon.MoneyFormate(Math.floor(s_sj_artifact_lev_up.Ins.Query(id, level)?.attBp ?? 0)));
        ui.SetText(parts.GodName, fateCard ? ui.text(TEXT.godOfArtifactInBook, s_card.Ins.QueryName(fateCard)) : '');
        ui.SetImg(parts.god, fateCard ? MainCommon.getPetIconByTypeId(fateCard) : '');
    }
}
