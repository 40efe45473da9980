import { Component, type Skin } from '#engine';
import { FrmPlixPath } from '#core';
import type { MapRoleBase } from '#game';

/** Something with a skin that hangs on a role. The skin may come later than the role; it has a fixed size. */
export abstract class RoleUIBase<S> extends Component {
    protected roleOwner: MapRoleBase | null = null;

    constructor(private readonly skinId: string) {
        super();
        this.touchEnabled = this.touchChildren = false;
    }

    /** None while there is no skin or no role. */
    protected get parts(): S | null {
        return this.skin && this.roleOwner ? (this as unknown as S) : null;
    }

    protected bind(role: MapRoleBase): void {
        this.Release();
        this.roleOwner = role;
        if (this.skin) this.refresh();
        else this.skinName = FrmPlixPath(this.skinId);
    }

    override setSkin(skin: Skin | null): void {
        super.setSkin(skin);
        if (skin) this.onSkin(this as unknown as S);
        this.refresh();
    }

    private refresh(): void {
        if (!this.parts) return;
        this.UpdatePos();
        this.fill();
    }

    /** Called when the parts have come. */
    protected onSkin(_parts: S): void {}
    /** Shows all that there is to tell of the role. */
    protected abstract fill(): void;
    abstract UpdatePos(): void;

    Release(): void {
        this.roleOwner = null;
        this.parent?.removeChild(this);
    }
}
