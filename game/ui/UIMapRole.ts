import { Component } from '#engine';

/** Shows a role of the map inside a window. */
export class UIMapRole extends Component {
    readonly roleObj = null;

    CreateRole(_typeId: number, _vipLevel = 0, _showFlags = 0, _noBorn = false, _soulLev = 0, _direction = 2, _bornStyle = false): void {}

    RoleBorn(): void {}
}
