import { Ins, UIMgr } from '#core';
import {
    DEPTH,
    getJobDesc,
    MainCommon,
    s_card,
    s_equip_item,
    s_sj_artifact_amend,
    s_sj_artifact_lev_up,
    showAttrRows,
    showTipCard,
    ui,
    VQCardInfoMgr,
    WND,
    WndBase,
} from '#game';
import { showArtifact, showFateEffects } from '#late';
import type { ArtifactPreviewSkin } from '#types';
import { TEXT } from '#texts';

/** An artifact at a given level, which the player need not own. */
export class WndGMSETipSlim extends WndBase<ArtifactPreviewSkin> {
    static get Ins(): WndGMSETipSlim {
        return Ins(WndGMSETipSlim);
    }
    static wnd = { id: WND.artifactPreviewTip, skin: 'ArtifactPreviewSkin', zVal: DEPTH.tip, need_black: true };

    private item: s_equip_item | null = null;
    private cardUid = 0;
    private lev = 0;

    /** @param cardUid the card that would wear it; a handbook gives a card type */
    OpenFor(item: s_equip_item | null | undefined, cardUid = 0, lev = 0): void {
        if (!item) return;
        this.item = item;
        this.cardUid = cardUid;
        this.lev = lev;
        UIMgr.Ins.OpenWindow(WND.artifactPreviewTip);
    }

    override OnUpdateUI(): void {
        super.OnUpdateUI();
        const { curSkin: skin, item, lev } = this;
        if (!skin || !item) return;
        const row = s_sj_artifact_lev_up.Ins.Query(item.id, lev),
            wearer = VQCardInfoMgr.Ins.GetCardTypeIdByUId(this.cardUid) || this.cardUid,
            fateCard = showFateEffects(skin.fates, item.id, s_sj_artifact_amend.Ins.IsFateCard(item.id, wearer) ? lev : -1, true);
        showTipCard(skin.bg, item.quality);
        showArtifact(skin.equip1, item.id, lev);
        MainCommon.SetItemNameFull(skin.equip_name, item.id);
        ui.SetText(
            skin.equip_lev,
            [ui.text(TEXT.godEquipmentLevel, lev), item.GetPosDesc(item.pos_id), getJobDesc(item.job_req)].join('　'),
        );
        ui.SetText(skin.equip_power, Math.floor(row?.attBp ?? 0));
        showAttrRows(skin, { row: 'attr', name: 'equip_type', value: 'equip_now' }, row?.attObj ?? {});
        ui.SetStr(skin.heroname, TEXT.godOfEquipment, s_card.Ins.QueryName(fateCard));
    }
}
