import type { BattleRoleInfoB } from '#types';
import { CARD_KIND, CardPointMgr, DECORATION_CFG, partN, ROLE_ATTR, RoleUIBase, s_item_decorate, ui, type MapRoleBase } from '#game';

/** Numbers of the three plates in the skin. Monsters wear that of the pets. */
const PLATE = { god: 1, pet: 2, hero: 3 };
const NAME_COLOR = 0x1ff605;
/** The kind of decoration that frames a name. */
const NAME_FRAME = 3;

/** The name at a role's feet. */
export class VQRoleUIB extends RoleUIBase<BattleRoleInfoB> {
    constructor() {
        super('BattleRoleInfoB');
    }

    Create(role: MapRoleBase, _mode: number): void {
        this.bind(role);
    }

    protected fill(): void {
        this.UpdateName();
    }

    UpdatePos(): void {
        this.x = -this.width / 2;
        this.y = 0;
    }

    UpdateName(): void {
        const { parts, roleOwner: role } = this;
        if (!parts || !role) return;
        const attrs = role.AttrMgr,
            name: string = attrs.GetAttr(ROLE_ATTR.name, '');
        const plate = role.cardKind === CARD_KIND.hero ? PLATE.hero : role.cardKind === CARD_KIND.godMercenary ? PLATE.god : PLATE.pet;
        ui.ShowCtrl(parts.userNameG, !!name);
        for (const n of Object.values(PLATE)) ui.ShowCtrl(partN(parts, 'namg_g', n), n === plate);
        const label = partN(parts, 'user_name', plate),
            back = partN(parts, 'user_bg', plate);
        if (plate === PLATE.hero) {
            const frame = s_item_decorate.Ins.Query(attrs.GetVal(ROLE_ATTR.decoration))?.image;
            ui.SetImg(back, frame || DECORATION_CFG.default_img[NAME_FRAME]);
        } else {
            ui.SetTxtColor(label, attrs.GetVal(ROLE_ATTR.nameColor, NAME_COLOR));
            ui.SetImg(back, CardPointMgr.Ins.getBgResByPos(attrs.GetVal(ROLE_ATTR.pointRank), role.pointKind));
        }
        ui.SetText(label, name);
    }
}
