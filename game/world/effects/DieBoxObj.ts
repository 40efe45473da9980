import { WorldInfoMgr } from '#core';
import { MapGhostObj, type MapRoleBase } from '#game';

/** A box that pops up where a role fell, flies to the middle of the screen and stays there until `FadeOut`. */
export class DieBoxObj extends MapGhostObj {
    isEnd = false;

    CreateWhen(role: MapRoleBase): void {
        this.isEnd = false;
        this.Create(role.worldX, role.worldY);
        this.Load();
        this.PopTo();
    }

    override PickUp(): void {
        const world = WorldInfoMgr.Ins;
        this.flyTo(this.worldX, this.worldY, world.ScrToWorld_X(this.dstPosX), world.ScrToWorld_Y(this.dstPosY));
    }

    protected override onArrived(): void {
        this.isEnd = true;
        this.alpha = this.scaleX = this.scaleY = 1;
        if (this.icon.SetAction('liansheng_box', '')) this.icon.gotoAndPlay(1, -1);
    }
}
