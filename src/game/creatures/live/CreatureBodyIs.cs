namespace Cindervale;

/// <summary>What a body answered during one decision: each question is put to the room at most once.</summary>
public struct CreatureBodyIs(CreatureBody body)
{
    private bool? standingOnEnemy, facingSomethingSolid, grounded;

    public bool StandingOnEnemy => standingOnEnemy ??= body.IsStandingOnEnemy;
    public bool FacingSomethingSolid => facingSomethingSolid ??= body.IsFacingSomethingSolid;
    public bool Grounded => grounded ??= body.IsGrounded;
}
