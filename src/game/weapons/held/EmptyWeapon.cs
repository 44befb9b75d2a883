namespace Cindervale;

/// <summary>Bare hands. Whoever has nothing else only comes close.</summary>
public sealed class EmptyWeapon : Weapon
{
    private const float Reach = 1.5f;

    public override bool IsCloseEnoughToAttackAsAI(CreatureAI ai, Vector2 lastKnownTargetPosition) =>
        CreatureBody is { } body && Vector2.Distance(body.CenterPointPosition, lastKnownTargetPosition) <= Reach;
}
