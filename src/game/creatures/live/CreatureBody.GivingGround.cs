namespace Cindervale;

// Whoever is struck gives ground, and a hero goes after his blow: so a fight moves through its room. And the great, who stand twenty blows and more, are beaten back
// with each quarter of their health that is gone.
public sealed partial class CreatureBody
{
    private const int PartsOfHealth = 4;
    private const float Haste = 13f; // of the way that is left, in a second
    private const float FarOff = 4f, StillNear = 2f; // units from whoever struck: from there on he gives none, and up to there all of it
    private const float LeastToLeap = 0.15f; // units that a wall keeps him from giving
    private const float BetweenDefeats = 3.5f; // seconds: nobody holds it on its knees
    private static readonly Vector2 thrown = new(4.4f, 3.4f); // units a second: two units back, also over an edge

    [Own] private float ground; // units that it is still to give, to the west if negative
    [Own] private int partsLeft = PartsOfHealth; // of its health, when it was beaten back last
    private float beatenAt = float.NegativeInfinity; // game time

    /// <summary>Quarters of its health that an elite has lost: it stands lower with each of them.</summary>
    public int PartsLost => PartsOfHealth - partsLeft;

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

    /// <summary>
    /// A blow has taken it below three quarters, half or a quarter of its health: whatever it was about to do is over, and it is thrown back, and to its knees.
    /// </summary>
    internal bool IsBeatenBack(float fromX)
    {
        if (creature is not { IsElite: true, ai.IsSetOnBlow: false } || profile.IsFlyer || Clock.Time - beatenAt < BetweenDefeats)
            return false;
        int left = (int)((CreatureStruct.CurrentHealth * PartsOfHealth + CreatureStruct.MaxHealth - 1) / CreatureStruct.MaxHealth);
        if (left >= partsLeft)
            return false;
        (partsLeft, beatenAt) = (left, Clock.Time);
        creature.CurrentWeapon?.OnParentCreatureBecameStunned();
        creature.ai.OnBeatenBack();
        Game.Knockback(thisRigidbody, fromX, thrown);
        return true;
    }
}
