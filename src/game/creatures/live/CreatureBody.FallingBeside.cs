namespace Cindervale;

// A hero never comes down in the large head of one of the great: in the air he drifts to its side, so that both are seen when one of them strikes.
public sealed partial class CreatureBody
{
    // Units.
    private const float BesideGreat = 1.5f; // from middle to middle
    private const float HighestOverGreat = 3f; // over his head: from there on it is time to drift
    private const float InGreat = 0.6f; // below the top of his body: whoever is further down stands before him
    private const float JustOverGreat = 0.6f; // over his head: nobody who is as low leaps on over him
    private const float BelowFeetOfGreat = 1f; // to the floor beside him: nobody is led over an edge

    private const float FastestDrift = 7f; // units a second
    private const float HasteOfDrift = 9f; // of the way that is left, in a second

    [Own] private float driftsTo; // -1 west, 1 east, 0 nowhere

    /// <summary>To the side on which he is, or else to the other one; never against a key before he is right over that head, nor into spikes or over an edge.</summary>
    private void FallBesideGreat()
    {
        bool falls = creature.IsControlledByDevice && thisRigidbody is { Kind: BodyKind.Dynamic, Velocity.Y: <= 0f } && !isGrounded && !leapsOffHead && ComesDownAt == null && !HasAFootOnRock;
        var own = ColliderBounds;
        if (!falls || GreatOneBelow(own) is not { } great)
        {
            driftsTo = 0f;
            return;
        }

        var its = great.ColliderBounds;
        float lead = own.Centre.X - its.Centre.X;
        bool isLow = own.Min.Y - its.Max.Y < JustOverGreat;
        float steersTo = isLow ? 0f : pendingMovementDirection switch { Direction.West => -1f, Direction.East => 1f, _ => 0f };
        if (lead * steersTo < 0f)
            return; // he may leap on over him, or only turns to strike
        if (!isLow || driftsTo == 0f)
            driftsTo = lead < 0f ? -1f : 1f;
        if (!MayComeDownBeside(its, driftsTo, own))
        {
            driftsTo = -driftsTo;
            if (steersTo != 0f || !MayComeDownBeside(its, driftsTo, own))
                return;
        }

        float missing = BesideGreat - lead * driftsTo;
        if (missing <= Patience)
            return;
        if (isLow)
            crowding = driftsTo;
        TakeStep(driftsTo * MathF.Min(missing * HasteOfDrift, FastestDrift) * Clock.FrameDelta);
    }

    private static CreatureBody? GreatOneBelow(in Box own)
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (!foe.Exists() || !foe.IsElite || foe.body is not { KeepsDistance: true } other || !other.Exists())
                continue;
            var its = other.ColliderBounds;
            float above = own.Min.Y - its.Max.Y;
            if (above > -InGreat && above < HighestOverGreat && MathF.Abs(own.Centre.X - its.Centre.X) < BesideGreat)
                return other;
        }

        return null;
    }

    /// <summary>There is floor, and on the way to it neither rock nor spikes.</summary>
    private static bool MayComeDownBeside(in Box great, float side, in Box own)
    {
        const float Step = 0.25f; // units
        if (RoomBeside(great.Centre.X, side, own) < BesideGreat)
            return false;
        float x = great.Centre.X + side * BesideGreat;
        for (float y = own.Min.Y; y > great.Min.Y - BelowFeetOfGreat; y -= Step)
        {
            if (game.HasBlockOnPoint(new Vector2(x, y)))
                return game.dungeonRoom.FindTrapInWay(new Box(new Vector2(x - own.Width * 0.5f, y + Step), new Vector2(x + own.Width * 0.5f, own.Max.Y))) == null;
        }

        return false;
    }
}
