import { DisplayObjectContainer, type DisplayObject } from '#engine';
import {
    BASE_KIND,
    CARD_KIND,
    CardPointMgr,
    HALO_OFFSET_Y,
    halos_info,
    HIDE_EXT,
    IconInfoMgr,
    ROLE_ATTR,
    ROLE_LAYER,
    ROLE_STATUS,
    RoleBaseImage,
    RoleFigure,
    s_star_pos,
    SerTimeMgr,
    title_info,
    TITLE_KIND,
    VQAttrMgr,
    VQRoleEffectMgr,
    VQRoleUI,
    VQRoleUIB,
    type CardPointPart,
    type LookRecord,
} from '#game';

const POINT_EFFECT_Y = -10;
/** The place of `AddEffect` behind the figure. */
const BEHIND = 3;

/** The part of `MapRoleBase` that holds its layers and effects, and shows title, halo and the other marks of a rank. */
export class DecoratedRole extends RoleFigure {
    readonly Layer = Object.values(ROLE_LAYER).map(() => this.addChild(new DisplayObjectContainer()));
    readonly AttrMgr = new VQAttrMgr();
    readonly EffectMgr = new VQRoleEffectMgr();
    protected m_uiInfo: VQRoleUI | null = null;
    protected m_uiInfoB: VQRoleUIB | null = null;
    private baseImage: RoleBaseImage | null = null;
    private baseImageKind = 0;
    private halosLooks: LookRecord | null = null;
    private halosLooksID = 0;
    /** End of the halo in seconds of the server; 0 for none. */
    private halosLooksTS = 0;
    private pointLooks: CardPointPart | null = null;
    /** The last arguments of `createStarEffect`. */
    protected starCard: [cardType: number, star: number] | null = null;

    override Reset(): void {
        super.Reset();
        this.halosLooks = this.pointLooks = this.starCard = null;
        this.halosLooksID = this.halosLooksTS = 0;
    }

    protected updateMarks(dt: number): void {
        if (this.halosLooks && this.CheckHalosExp()) this.SetHalosTitle(0, 0);
        if (this.baseImage?.visible) this.baseImage.pulse(dt);
    }

    /** See `CARD_KIND`. */
    get cardKind(): number {
        return this.AttrMgr.GetVal(ROLE_ATTR.mainType);
    }

    // Layers and effects

    /** See `ROLE_LAYER`. */
    GetLayer(index: number): DisplayObjectContainer {
        return this.Layer[index];
    }

    /** Holds the figure; shows may move it. */
    getRootContainer(): DisplayObjectContainer {
        return this.Layer[ROLE_LAYER.body];
    }

    addRootChildAt(obj: DisplayObject, index: number): void {
        this.getRootContainer().addChildAt(obj, index);
    }

    /** Over everything. */
    override AddFrontEffectObj(obj: DisplayObject): void {
        this.Layer[ROLE_LAYER.frontEffects].addChild(obj);
    }

    /** Over the figure, and moved with it. */
    AddRoleFrontEffObj(obj: DisplayObject): void {
        this.getRootContainer().addChild(obj);
    }

    /** The same, and mirrored with it. */
    AddRoleFrontDirObj(obj: DisplayObject): void {
        this.figure.addChild(obj);
    }

    override AddBackEffectObj(obj: DisplayObject): void {
        this.Layer[ROLE_LAYER.backEffects].addChild(obj);
    }

    /** An effect that is removed by its name. @param place 0 to 3, in the order of the four above @param times -1 is without end */
    AddEffect(tag: string, x: number, y: number, place = 0, times = 1, automatic = true): void {
        this.EffectMgr.AddEffectEx(tag, x, y, 1, 1, 0, place, times, false, automatic);
    }

    DelEffectByTag(tag: string): void {
        this.EffectMgr.DelEffectByTag(tag);
    }

    // Title, halo and other marks of a rank

    SetHonor(titleType: number): void {
        this.SetTitle(titleType ? TITLE_KIND.honor : 0, titleType);
    }

    /** @param kind see `TITLE_KIND`; 0 for none */
    SetTitle(kind: number, rank: number): void {
        const attrs = this.AttrMgr;
        attrs.SetAttr(ROLE_ATTR.titleKind, kind);
        attrs.SetAttr(ROLE_ATTR.title, rank);
        attrs.SetAttr(ROLE_ATTR.titleScale, kind === TITLE_KIND.honor ? 1 : title_info.Ins.GetScale(kind, rank));
        this.m_uiInfo?.UpdateHonor();
        this.UpdHalosTitle();
    }

    /** The picture of the title; empty when none shows. */
    GetTitleRes(): string {
        const id = this.AttrMgr.GetVal(ROLE_ATTR.title),
            icons = IconInfoMgr.Ins;
        if (!id) return '';
        switch (this.AttrMgr.GetVal(ROLE_ATTR.titleKind)) {
            case TITLE_KIND.honor:
                return this.hides(CARD_KIND.title) && !this.CheckStatus(ROLE_STATUS.bestPlayer) ? '' : icons.QueryHonorIcon(id);
            case TITLE_KIND.state:
                return this.hides(CARD_KIND.state) ? '' : icons.QueryMerUp(id);
            case TITLE_KIND.lineage:
                return this.hides(CARD_KIND.lineage) ? '' : icons.QueryPetUp(id);
            default:
                return '';
        }
    }

    private hides(cardKind: number): boolean {
        return !!this.setting?.GetCardSS(cardKind);
    }

    /** @param limitTime when it ends, in seconds of the server; 0 for never */
    SetHalosTitle(typeId: number, limitTime = 0): void {
        this.DelHalosEffectByTag(this.halosLooks?.tag?.tag_B);
        this.halosLooksID = typeId;
        this.halosLooksTS = limitTime;
        this.halosLooks = halos_info.Ins.Query(typeId);
        const glow = this.halosLooks?.tag?.tag_B;
        if (glow && !this.setting?.GetExtSS(HIDE_EXT.halos)) this.AddEffect(glow, 0, 0, BEHIND, -1);
        this.UpdHalosTitle();
    }

    DelHalosEffectByTag(tag: string | undefined): void {
        if (tag) this.DelEffectByTag(tag);
    }

    CheckHalosExp(): boolean {
        return this.halosLooksTS > 0 && SerTimeMgr.Ins.NowRelSec > this.halosLooksTS;
    }

    UpdHalosTitle(): void {
        const { AttrMgr: attrs, halosLooks: halo } = this;
        attrs.SetAttr(ROLE_ATTR.halo, this.halosLooksID);
        if (halo) {
            attrs.SetAttr(ROLE_ATTR.haloScale, halo.sX);
            attrs.SetAttr(ROLE_ATTR.haloX, this.isOnUI ? halo.oX : 0);
            attrs.SetAttr(ROLE_ATTR.haloY, this.isOnUI ? halo.oY : this.GetTitleRes() ? HALO_OFFSET_Y : 0);
        }
        this.m_uiInfo?.UpdateHalo();
    }

    /** @param kind see `BASE_KIND`; 0 for none */
    SetBaseImg(kind: number, rank: number): void {
        this.baseImageKind = rank ? kind : 0;
        if (this.baseImageKind) {
            this.baseImage ??= this.GetLayer(ROLE_LAYER.ground).addChild(new RoleBaseImage());
            this.baseImage.source = kind === BASE_KIND.beast ? IconInfoMgr.Ins.QueryPetDw(rank) : IconInfoMgr.Ins.QueryMerDw(rank);
        }
        this.showBaseImage();
    }

    protected showBaseImage(): void {
        const kind = this.baseImageKind;
        if (this.baseImage)
            this.baseImage.visible =
                !!kind && !this.IsDead && !this.hides(kind === BASE_KIND.beast ? CARD_KIND.beast : CARD_KIND.formation);
    }

    /** @param position place in the ranking of card points; 0 for none */
    SetPointEff(position: number): void {
        this.AttrMgr.SetAttr(ROLE_ATTR.pointRank, position);
        this.UpdPointEff();
    }

    /** Gods have a ranking of their own. */
    get pointKind(): number {
        return this.cardKind === CARD_KIND.godMercenary ? 1 : 0;
    }

    UpdPointEff(): void {
        const position = this.AttrMgr.GetVal(ROLE_ATTR.pointRank),
            isHidden = this.setting?.GetExtSS(this.pointKind ? HIDE_EXT.godPoint : HIDE_EXT.cardPoint);
        this.DelPointEffectByTag(this.pointLooks);
        this.pointLooks = position && !isHidden ? CardPointMgr.Ins.getEffResByPos(position, this.pointKind) : null;
        if (this.pointLooks) this.AddRolePointEff(this.pointLooks.partA, this.pointLooks.partB, 0, POINT_EFFECT_Y, 0, -1);
        this.m_uiInfoB?.UpdateName();
    }

    /** The second half lies behind the figure. */
    AddRolePointEff(partA: string, partB: string, x: number, y: number, place: number, times: number): void {
        this.AddEffect(partA, x, y, place, times);
        this.AddEffect(partB, x, y, BEHIND, times);
    }

    DelPointEffectByTag(looks: CardPointPart | null): void {
        if (!looks) return;
        this.DelEffectByTag(looks.partA);
        this.DelEffectByTag(looks.partB);
    }

    /** What shines on a card of so many stars. */
    createStarEffect(cardType: number, star: number): void {
        const row = s_star_pos.Ins.QueryByType(cardType, star);
        this.starCard = [cardType, star];
        if (!row) return;
        const { translaX: x, translaY: y, scaleX, scaleY } = row;
        for (const [name, action] of [
            [row.effect1, row.DBAniName1],
            [row.effect2, row.DBAniName2],
            [row.effect3, row.DBAniName3],
        ])
            this.EffectMgr.AddEffectEx(name, x, y, scaleX / 100 || 1, scaleY / 100 || 1, 0, BEHIND, -1, false, true, action);
    }

    setInstrument(_id: number): void {
        this.m_uiInfo?.updInstrument();
    }

    /** @param itemType frame of the name plate; 0 for the plain one */
    SetDecorationCard(itemType: number): void {
        this.AttrMgr.SetAttr(ROLE_ATTR.decoration, itemType);
        this.m_uiInfoB?.UpdateName();
    }

    OnSettingUpd(): void {
        this.OnRolePartUpd();
        this.showBaseImage();
        this.m_uiInfo?.UpdateHonor();
        this.renewHalo();
        this.UpdPointEff();
    }

    protected renewHalo(): void {
        this.SetHalosTitle(this.halosLooksID, this.halosLooksTS);
    }
}
