/** The effects on a role. @stub battle */
export class VQRoleEffectMgr {
    SetOwner(_role: unknown): void {}
    AddEffectEx(..._args: unknown[]): void {}
    AddEffect(..._args: unknown[]): void {}
    AddHitEffect(..._args: unknown[]): void {}
    DelEffectByTag(_name: string): void {}
    DelAll(): void {}
    Process(_dt: number): void {}
}
