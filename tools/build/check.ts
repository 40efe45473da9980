import { runFormatter, runPackage } from './format';
import { saveOutlines } from './outline';
import { hostFaults } from './page';
import { writeSkinTypes } from './skins';
import { idFaults, seriesFaults, textFaults } from './texts';

/** Writes the types of the skins, then checks types, lint rules, ids of texts, hosts and formatting. */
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

function checkData(): number {
    const faults = [...idFaults(), ...textFaults(), ...seriesFaults(), ...hostFaults()];
    saveOutlines();
    for (const fault of faults) console.error(fault);
    return faults.length ? 1 : 0;
}
