import { Component, Event } from '#engine';
import { CAMP, MapRoleBase, ROLE_ATTR, RoleInfoMgr, s_card, s_star_pos } from '#game';

/** Shows a role of the map inside a window. Off the stage the role lets its look go; creating it again brings it back. */
export class UIMapRole extends Component {
    readonly roleObj = new MapRoleBase();

    /**
     * @param flags look of a changed card @param noBorn leaves the role unplaced, so that it can be dressed before `RoleBorn`
     * @param lookRank the rank whose look it has @param direction 1 faces up, 2 down
     */
    CreateRole(typeId: number, vipLev = 0, flags = 0, noBorn = false, lookRank = 0, direction = 2, bornStyle = false): void {
        const info = RoleInfoMgr.Ins.Query(typeId, flags, s_star_pos.Ins.QueryAdd(typeId, lookRank) ?? 0),
            role = this.roleObj;
        if (!info) return;
        role.isOnUI = true;
        role.Create(info, CAMP.own);
        role.DIR = direction;
        role.AttrMgr.SetAttr(ROLE_ATTR.cardType, typeId);
        role.AttrMgr.SetAttr(ROLE_ATTR.mainType, s_card.Ins.Query(typeId)?.mainType);
        role.AttrMgr.SetAttr(ROLE_ATTR.vip, vipLev);
        if (!noBorn) this.born(bornStyle ? 2 : 0);
        role.LoadForShow(this);
        role.ShowUIInfo(0);
        role.SetPointEff(0);
        role.createStarEffect(typeId, lookRank);
        this.addEventListener(Event.REMOVED_FROM_STAGE, this.OnCtrlRemoved, this);
    }

    private born(mode = 0): void {
        this.roleObj.Born(Math.floor(this.width / 2), this.height, 0, true, mode);
    }

    getRoleAttr(id: number, none: any = 0): any {
        return this.roleObj.AttrMgr.GetAttr(id, none);
    }

    RoleBorn(): void {
        this.born();
    }

    OnCtrlRemoved(): void {
        this.removeEventListener(Event.REMOVED_FROM_STAGE, this.OnCtrlRemoved, this);
        this.roleObj.Release();
    }

    SetDress(typeId: number, lev: number, refresh = true): void {
        this.roleObj.SetDress(typeId, lev, refresh);
    }
    SetWing(typeId: number, lev: number, refresh = true): void {
        this.roleObj.SetWing(typeId, lev, refresh);
    }
    SetWeapon(typeId: number, lev: number, refresh = true): void {
        this.roleObj.SetWeapon(typeId, lev, refresh);
    }
    SetMount(typeId: number, lev: number): void {
        this.roleObj.SetMount(typeId, lev);
    }
    SetTalisman(typeId: number, lev: number): void {
        this.roleObj.SetTalisman(typeId, lev);
    }
    SetTalismanSPK(scene: number): void {
        this.roleObj.SetTalismanSPK(scene);
    }
    SetPointEff(position: number): void {
        this.roleObj.SetPointEff(position);
    }
    StopAction(action: unknown): void {
        this.roleObj.StopAction(action);
    }

    /** 0 leaves the scale as it is. */
    SetUIScale(scale: number): void {
        if (scale) this.roleObj.Scale = scale;
    }
}
