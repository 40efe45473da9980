import { Observer } from '#core';
import { AUTO_CREATE_ROLE, DynFlag, EVT_SDK_CREATE_ROLE, MsgNewbie, NEW_PET_TYPE, PLATFORM_DATA, SDKProxy, WndCreateRole } from '#game';

/** Gives a new player a role: through its window, or at once. A platform that has a say in it is waited for. */
export function createRole(): void {
    if (!SDKProxy.Ins.GetData(PLATFORM_DATA.asksForRole)) return create(DynFlag.roleByWindow || AUTO_CREATE_ROLE === 0);
    Observer.addEventListener(EVT_SDK_CREATE_ROLE, CheckCreateRole);
    CheckCreateRole();
}

/** The platform's answer about the role has come. */
export function CheckCreateRole(): void {
    if (DynFlag.HasCreateRole || !DynFlag.IsNewBie || !SDKProxy.Ins.GetData(PLATFORM_DATA.asksForRole)) return;
    const answer = SDKProxy.Ins.GetData(PLATFORM_DATA.roleWindow);
    if (answer == null) return;
    create(!!answer);
    Observer.removeEventListener(EVT_SDK_CREATE_ROLE, CheckCreateRole);
}

function create(byWindow: boolean): void {
    if (byWindow) WndCreateRole.Ins.CheckOpen(true);
    else MsgNewbie.create('', 0, '', NEW_PET_TYPE).send();
    DynFlag.HasCreateRole = true;
}
