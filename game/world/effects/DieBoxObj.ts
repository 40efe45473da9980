import { setTimeout } from '#engine';
import { CacheMgr, UIMgr, WorldInfoMgr } from '#core';
import { MapGhostObj, PICK_STATE, WND, type MapRoleBase } from '#game';

const SHOWN_MS = 1500;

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

/** What a beaten monster leaves; it waits until the player has seen the result of the battle. */
export function leaveBox(monster: MapRoleBase): void {
    const box = CacheMgr.New(DieBoxObj);
    box.CreateWhen(monster);
    const fadeLater = () =>
        setTimeout(
            () => {
                if (UIMgr.Ins.IsWndOpn(WND.battleResult)) fadeLater();
                else if (box.CurState === PICK_STATE.popped) box.FadeOut();
            },
            null,
            SHOWN_MS,
        );
    fadeLater();
}
