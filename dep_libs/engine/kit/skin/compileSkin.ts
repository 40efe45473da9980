import { reportFault } from '../../base/report';
import type { SkinClass } from './Skin';
import { skinBuilder } from './SkinBuilder';
import { SkinCompiler } from './SkinCompiler';
import { parseXml } from './xml';

/** Compiles a skin's markup and registers it; none when it can't be read. Errors are reported with file and line, and the page goes on. */
export function compileSkin(text: string, file = ''): SkinClass | null {
    try {
        const compiler = new SkinCompiler(file);
        const name = compiler.parseReal(parseXml(text, file));
        compiler.faults.forEach(reportFault);
        return skinBuilder.parseSkinMap(compiler.map)[name] ?? null;
    } catch (e) {
        reportFault(e);
        return null;
    }
}
