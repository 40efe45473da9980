import { readFileSync } from 'node:fs';
import { listFiles } from './files';
import { runFormatter, runPackage } from './format';
import { saveOutlines } from './outline';
import { hostFaults } from './page';
import { listRows } from './rows';
import { writeSkinTypes } from './skins';
import { idFaults, seriesFaults, textFaults } from './texts';

/** Writes the types of the skins, then checks types, lint rules, ids of texts, hosts, names of columns and formatting. */
export default function main(): number {
    writeSkinTypes();
    const codes = [
        runPackage('typescript/bin/tsc', '-p', '.'),
        runPackage('oxlint/bin/oxlint', '--quiet', '--format=agent'),
        checkData(),
        runFormatter('--check'),
    ];
    return Math.max(...codes);
}

/** In a plain map, a feature of the stand-in would take the key of another without a word. */
const PLAIN_REGISTRY = /^(export )?const .* = new Map\b.*\(\);$|^export const .* = \[\];$/;

const registryFaults = () =>
    listFiles('tools/standin', /\/(game|replies)\/.*\.ts$/).flatMap(path =>
        readFileSync(path, 'utf8')
            .split('\n')
            .flatMap((line, i) =>
                PLAIN_REGISTRY.test(line)
                    ? `${path}:${i + 1}: what features add goes into a \`Registry\` or a \`hook\`, a cache into a plain object`
                    : [],
            ),
    );

function checkData(): number {
    const faults = [...idFaults(), ...textFaults(), ...seriesFaults(), ...hostFaults(), ...registryFaults()];
    // The compiler doesn't see the names of columns in rows that code puts together.
    listRows(faults);
    saveOutlines();
    for (const fault of faults) console.error(fault);
    return faults.length ? 1 : 0;
}
