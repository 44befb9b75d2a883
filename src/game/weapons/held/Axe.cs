namespace Cindervale;

/// <summary>The plainest of all: what it does is only swung.</summary>
public sealed class Axe : MeleeWeapon
{
    public override bool SwingsPrimitively => true;
    protected override float UpRotation => 10.58f;
    protected override float DownRotation => -81.826f;
}
