import { writeIfChanged } from './files';

export function writeSkinTypes(): void {
    writeIfChanged('build/types/skins.ts', 'export {};\n');
    writeIfChanged('build/types/index.ts', "export type * from './windows';\nexport type * from './skins';\n");
}
