namespace Cindervale;

// Whoever is struck gives ground, and a hero goes after his blow: so a fight moves through its room.
public sealed partial class CreatureBody
{
    private const float Haste = 13f; // of the way that is left, in a second
    private const float FarOff = 4f, StillNear = 2f; // units from whoever struck: from there on he gives none, and up to there all of it
    private const float LeastToLeap = 0.15f; // units that a wall keeps him from giving

    [Own] private float ground; // units that it is still to give, to the west if negative

    /// <param name="fromX">Where whoever struck stands. Nobody drives others out of his own reach.</param>
    /// <param name="way">Units; below 0 he goes after him.</param>
    public void GiveGround(float fromX, float way)
    {
        float distance = Object.Position.X - fromX;
        ground = MathF.CopySign(way * Math.Clamp((FarOff - MathF.Abs(distance)) / StillNear, 0f, 1f), way * distance);
        if (!BelongsToAPlayer)
            creature.ai.MakeUpFor(MathF.Abs(ground) / MovementSpeed);
    }

    /// <summary>As far as there is firm ground, and never against a player's will.</summary>
    private void StepWithBlow()
    {
        if (ground == 0f)
            return;
        float step = ground * (1f - MathF.Exp(-Haste * Clock.FrameDelta));
        bool isHeld = thisRigidbody.Kind != BodyKind.Dynamic || !isGrounded;
        if (BelongsToAPlayer)
            isHeld |= pendingMovementDirection != Direction.None || IsHeldOffTowards(ground < 0f ? Direction.West : Direction.East);
        bool steps = !isHeld && StepAside(step, ColliderBounds);
        if (!steps && !isHeld && !BelongsToAPlayer && MathF.Abs(ground) > LeastToLeap)
            creature.ai.LeapOntoStep(ground);
        ground = steps && MathF.Abs(ground) > Patience ? ground - step : 0f;
    }
}
