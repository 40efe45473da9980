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

function checkData(): number {
    const faults = [...idFaults(), ...textFaults(), ...seriesFaults(), ...hostFaults()];
    // The compiler doesn't see the names of columns in rows that code puts together.
    listRows(faults);
    saveOutlines();
    for (const fault of faults) console.error(fault);
    return faults.length ? 1 : 0;
}
