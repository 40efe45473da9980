import type { Connection } from './Connection';
import { roleState } from './state';

/** The kinds of privileges that the role's cards give. */
export const privileges = roleState('privileges', (): number[] => []);

export const hasPrivilege = (c: Connection, kind: number): boolean => privileges(c).includes(kind);
