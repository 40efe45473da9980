/** A banner that rises over a role. @stub battle */
export class VQRoleSuperSkillShow {
    SetOwner(_role: unknown): void {}
    Init(_banner: number | string, _stack: boolean): void {}
}
