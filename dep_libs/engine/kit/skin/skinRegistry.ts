import { getClass } from '../../base/registry';
import { reportOnce } from '../../base/report';
import { kitHooks } from '../kitHooks';
import { Skin, type SkinClass } from './Skin';

/** Skins have names of their own and can replace no class of the program. */
const SKIN_NAME = /^(?:skins\.)?([\w$-]+)$/;

const classes = new Map<string, SkinClass>();

/** Skin classes by the markup path that they were compiled from. */
export const skinPaths: Record<string, SkinClass> = Object.create(null);

/** The name without the skins' prefix; none for a name that no skin may have. */
function plainName(name: string): string | undefined {
    return SKIN_NAME.exec(name)?.[1];
}

/** Makes a skin known under its name; a later one of the same name replaces it. False for a name that is no skin's. */
export function registerSkin(name: string, skin: SkinClass): boolean {
    const plain = plainName(name);
    if (plain === undefined) {
        reportOnce(`"${name}" is no name for a skin: it must be a plain one, or begin with "skins.".`);
        return false;
    }
    classes.set(plain, skin);
    return true;
}

/** The skin of a name or markup path, or a skin class of the program. */
export function findSkin(name: string): SkinClass | undefined {
    const found = classes.get(plainName(name) ?? '') ?? skinPaths[name];
    if (found) return found;
    const type = getClass<Skin>(name);
    return type?.prototype instanceof Skin ? type : undefined;
}

const waiting = new Map<string, ((skin: SkinClass | null) => void)[]>();

/**
 * Asks the program for a skin that is not here yet. The first answer is for all who want it; after failures the program waits
 * longer and longer, unless it hears that somebody wants the skin now.
 */
export function loadSkin(
    name: string,
    compile: (text: string, name: string) => SkinClass | null,
    done: (skin: SkinClass | null) => void,
): void {
    const queue = waiting.get(name);
    if (queue) queue.push(done);
    else waiting.set(name, [done]);
    const finish = (value: SkinClass | string | null) => {
        const all = waiting.get(name);
        if (!all) return;
        waiting.delete(name);
        const skin = findSkin(name) ?? (typeof value === 'string' ? compile(value, name) : value);
        if (skin) skinPaths[name] ??= skin;
        else {
            reportOnce(`There is no skin "${name}".`);
            kitHooks.skinFailed(name);
        }
        for (const call of all) call(skin);
    };
    if (kitHooks.skins) kitHooks.skins.getTheme(name, finish, () => finish(null), null);
    else finish(null);
}
