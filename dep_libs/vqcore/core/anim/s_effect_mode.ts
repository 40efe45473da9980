import { resources } from '#engine';
import { Ins } from '#core';

/** How each effect mixes with what lies behind it. */
export class s_effect_mode {
    static get Ins(): s_effect_mode {
        return Ins(s_effect_mode);
    }

    private readonly modes = new Map<string, string>();

    InitCfg(): boolean {
        const rows = resources.get('s_effect_mode_json')?.s_effect_mode as [name: string, mode: string][] | undefined;
        for (const [name, mode] of rows ?? []) this.modes.set(name, mode);
        return !!rows;
    }

    Query(name: string): string {
        return this.modes.get(name) || 'normal';
    }
}
