import { Observer } from '#core';
import { AUTO_CREATE_ROLE, DynFlag, EVT_SDK_CREATE_ROLE, MsgNewbie, NEW_PET_TYPE, SDKProxy, WndCreateRole } from '#game';

/** Channel data: the platform answers whether a role must be made, and its answer. */
const SDK_ASKS_ROLE = 38;
const SDK_ROLE_WINDOW = 39;

/** Gives a new player a role: through its window, or at once. A platform that has a say in it is waited for. */
export function createRole(): void {
    if (!SDKProxy.Ins.GetData(SDK_ASKS_ROLE)) return create(DynFlag.roleByWindow || AUTO_CREATE_ROLE === 0);
    Observer.addEventListener(EVT_SDK_CREATE_ROLE, CheckCreateRole);
    CheckCreateRole();
}

/** The platform's answer about the role has come. */
export function CheckCreateRole(): void {
    if (DynFlag.HasCreateRole || !DynFlag.IsNewBie || !SDKProxy.Ins.GetData(SDK_ASKS_ROLE)) return;
    const answer = SDKProxy.Ins.GetData(SDK_ROLE_WINDOW);
    if (answer == null) return;
    create(!!answer);
    Observer.removeEventListener(EVT_SDK_CREATE_ROLE, CheckCreateRole);
}

function create(byWindow: boolean): void {
    if (byWindow) WndCreateRole.Ins.CheckOpen(true);
    else MsgNewbie.create('', 0, '', NEW_PET_TYPE).send();
    DynFlag.HasCreateRole = true;
}
