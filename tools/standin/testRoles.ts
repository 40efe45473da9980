import type { Connection } from './game/Connection';
import { beforeLogin, forVeteran } from './game/hooks';
import { roleOf } from './game/players';
import { newRole } from './game/role';
import type { StandIn } from './server';

/** For tests of the rules: a role on the first server whose account isn't connected. */
export function addRole(standIn: StandIn, name: string, attrs: Record<number, number> = {}): Connection {
    standIn.store.create(name, 'secret');
    const account = standIn.store.find(name)!,
        role = newRole(account.uid * 100 + 1, name, 1, 2, 0);
    Object.assign(role.attrs, attrs);
    account.server = 1;
    account.roles[1] = role;
    return roleOf(standIn.realms[0], role.id)!;
}

/** A role that has everything. */
export function addVeteran(standIn: StandIn, name: string): Connection {
    const c = addRole(standIn, name);
    beforeLogin.run(c);
    forVeteran.run(c);
    return c;
}
