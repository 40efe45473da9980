import { Bitmap, DisplayObjectContainer, getTimer, TextField, Tween, type Texture } from '#engine';
import { CacheDelete } from '#core';
import { FACING, GetAssetData, ROLE_ATTR, ROLE_LAYER, s_card_superskillshow, type MapRoleBase, type SuperSkillShow } from '#game';

/** The row of banners that show a text. */
const TEXT_BANNER = 1;
const LABEL_WIDTH = 260;
const LABEL_HEIGHT = 56;
/** Banners that start within this time are stacked, in so many steps of so many points, each a little later. */
const STACK = { within: 1000, steps: 4, lift: 42, delay: 20, maxDelay: 1000 };

/** A banner that comes in above a role, stays and goes. Pooled; it gives itself back. */
export class VQRoleSuperSkillShow extends DisplayObjectContainer {
    private m_pOwner: MapRoleBase | null = null;
    private m_pData: SuperSkillShow | undefined;
    private readonly m_pbg = new Bitmap();
    private readonly m_pLabel = Object.assign(new TextField(), {
        size: 30,
        bold: true,
        textAlign: 'center',
        verticalAlign: 'middle',
        textColor: 0xffae00,
        strokeColor: 0x452609,
        stroke: 2,
        width: LABEL_WIDTH,
        height: LABEL_HEIGHT,
        x: -LABEL_WIDTH / 2,
        y: -LABEL_HEIGHT / 2,
    });

    SetOwner(role: MapRoleBase): void {
        this.Clear();
        this.m_pOwner = role;
        role.bindSpeakEffect(this);
    }

    /** @param banner a row of `s_card_superskillshow`, or a text @param stack keeps clear of the role's other banners */
    Init(banner: number | string, stack = false): void {
        const role = this.m_pOwner,
            row = s_card_superskillshow.Ins.Query(typeof banner === 'number' ? banner : TEXT_BANNER);
        if (!role || !row?.bg) return this.destroy();
        this.m_pData = row;
        this.addChild(this.m_pbg);
        GetAssetData(row.bg, this.OnGetBgRes, this);
        if (typeof banner === 'string') this.addChild(this.m_pLabel).text = banner;

        const index = stack ? stackIndex(role) : 0,
            speed = role.frameRateSTD,
            look = (scale: number, alpha: number) => ({ scaleX: scale, scaleY: scale, alpha });
        Object.assign(this, look(row.begin_scale, row.begin_alpha));
        this.x = role.DIR === FACING.up ? row.offsetx : -row.offsetx;
        this.y = -role.GetRelRoleH() - row.offsety - (index % STACK.steps) * STACK.lift;
        Tween.get<VQRoleSuperSkillShow>(this)
            .wait(Math.min(index * STACK.delay, STACK.maxDelay))
            .to(look(row.mid_scale, row.mid_alpha), row.mid_time / speed)
            .wait(row.mid_pause / speed)
            .to(look(row.end_scale, row.end_alpha), row.end_time / speed)
            .call(this.destroy, this);

        role.EffectMgr.AddEffect(row.back_effect, 0, this.y, role.Scale, role.Scale);
        role.GetLayer(ROLE_LAYER.head).addChild(this);
        role.EffectMgr.AddEffect(row.front_effect, 0, this.y, role.Scale, role.Scale);
    }

    OnGetBgRes(picture: Texture | null, key: string): void {
        if (!picture || key !== this.m_pData?.bg) return;
        const bg = this.m_pbg;
        bg.texture = picture;
        bg.anchorOffsetX = bg.width / 2;
        bg.anchorOffsetY = bg.height / 2;
    }

    Release(): void {
        this.Clear();
    }

    Clear(): void {
        Tween.removeAll(this);
        this.m_pOwner?.unbindSpeakEffect(this);
        this.m_pOwner = this.m_pbg.texture = null;
        this.m_pData = undefined;
        this.removeChildren();
    }

    destroy(): void {
        this.parent?.removeChild(this);
        this.Clear();
        CacheDelete(this);
    }
}

/** How many banners of the role have started just before this one. */
function stackIndex({ AttrMgr: attrs }: MapRoleBase): number {
    const now = getTimer(),
        index = now - attrs.GetAttr(ROLE_ATTR.bannerTime, -Infinity) >= STACK.within ? 0 : attrs.GetAttr(ROLE_ATTR.bannerIndex) + 1;
    if (!index) attrs.SetAttr(ROLE_ATTR.bannerTime, now);
    attrs.SetAttr(ROLE_ATTR.bannerIndex, index);
    return index;
}
