import { Ins, StrFormat } from '#core';
import { Config, VQDataMgrBase } from '#game';

type Texts = { guistr?: [id: number, text: string][]; guistr_web?: [id: number, text: string][] };

/** Every text that the game shows, by its number. A missing one shows as "ERROR" and the number. */
export class VQComStr extends VQDataMgrBase {
    static get Ins(): VQComStr {
        return Ins(VQComStr);
    }

    static cfgName = 'comstr';
    override dicData: Record<string | number, any> = {};

    /** Texts read before stay unless the resource has them too. The wide layout has some of its own. */
    override Init(name: string, _tag = '', release = true): boolean {
        const texts = this.getRes(name) as Texts | undefined;
        if (!texts?.guistr) return false;
        for (const [id, text] of texts.guistr) this.dicData[id] = text;
        if (Config.WEB_GAME) for (const [id, text] of texts.guistr_web ?? []) this.dicData[id] = text;
        return this.OnInitDone(name, release);
    }

    Get(id: number | string): string {
        return this.dicData[id] ?? `ERROR ${id}`;
    }

    /** The text, or the fallback where there is none. */
    GetEx(id: number | string, fallback = ''): string {
        return this.dicData[id] ?? (fallback || this.Get(id));
    }

    /** The text with "{0}", "{1}" ... filled. */
    Format(id: number | string, ...args: unknown[]): string {
        return StrFormat(this.Get(id), ...args);
    }

    /** The text with its named placeholders filled. */
    Format2(id: number | string, values?: object | null): string {
        return VQComStr.Format2(this.Get(id), values);
    }

    static Format(text: string, ...args: unknown[]): string {
        return StrFormat(text, ...args);
    }

    /** A placeholder that the record doesn't know stays as it is. */
    static Format2(text: string, values?: object | null): string {
        return text.replace(/\{([^\s}]+)\}/g, (all, key: string) =>
            values && key in values && !(key in Object.prototype) ? String((values as Record<string, unknown>)[key]) : all,
        );
    }
}

/** The texts of maps have a table of their own by name; here they stand with the others. */
export const VQComStr2 = VQComStr;
