namespace Cindervale;

// One of the great takes up as much room as one sees of him. In the air every key is free, but nobody stays in his figure: whoever leaps into it is led on and out, in one move, to where he steers,
// else to the side on which he is. So both are seen when one of them strikes.
public sealed partial class CreatureBody
{
    // Units.
    private const float BesideGreat = 1.9f, FarthestBesideGreat = 2.7f, InFigureOfGreat = 1.5f; // from middle to middle
    private const float HighestOverGreat = 3f; // over his body: from there on it is time to drift
    private const float JustOverGreat = 0.6f; // over his body: nobody who is as low leaps on over him
    private const float BelowFeetOfGreat = 1f; // to the floor beside him: nobody is led over an edge
    private const float OverHead = 0.5f; // below the top of his head: from there on a hero is over him

    private const float FastestDrift = 7f; // units a second
    private const float HasteOfDrift = 9f; // of the way that is left, in a second

    private const float ThrownOffBladeBy = 6.5f; // units a second: by one unit

    [Own] private float driftsTo; // -1 west, 1 east, 0 nowhere

    /// <summary>His body, and the large head above it, but for what is broken off it or bent down.</summary>
    private Box BodyAndHead
    {
        get
        {
            var own = ColliderBounds;
            float top = own.Min.Y + motion.HeightOfHeadGrown - OverHead;
            return IsOnItsKnees || top < own.Max.Y ? own : own with { Max = own.Max with { Y = top } };
        }
    }

    /// <summary>One sees both as one heap.</summary>
    internal bool HasInFigure(CreatureBody hero)
    {
        var (own, his) = (BodyAndHead, hero.ColliderBounds);
        return MathF.Abs(own.Centre.X - his.Centre.X) < InFigureOfGreat && his.Min.Y < own.Max.Y && his.Max.Y > own.Min.Y;
    }

    /// <summary>Never against a key, nor into spikes or over an edge.</summary>
    private void DriftOutOfGreat()
    {
        bool flies = creature.IsControlledByDevice && thisRigidbody is { Kind: BodyKind.Dynamic } && !isGrounded && !leapsOffHead && ComesDownAt == null && !HasAFootOnRock;
        var own = ColliderBounds;
        if (!flies || GreatOneAt(own) is not { } great)
        {
            driftsTo = 0f;
            return;
        }

        var its = great.ColliderBounds;
        float lead = own.Centre.X - its.Centre.X, above = own.Min.Y - its.Max.Y;
        float steersTo = pendingMovementDirection switch { Direction.West => -1f, Direction.East => 1f, _ => 0f };
        if (thisRigidbody.Velocity.Y > 0f && above > 0f || lead * steersTo < 0f && (above > JustOverGreat || MathF.Abs(lead) > InFigureOfGreat))
            return; // he leaps on over him, or only turns to strike
        float side = steersTo != 0f ? steersTo : driftsTo != 0f ? driftsTo : lead < 0f ? -1f : 1f;
        if (!MayComeDownBeside(its, side, own))
        {
            side = -side;
            if (steersTo != 0f || above < 0f || !MayComeDownBeside(its, side, own))
                return;
        }

        driftsTo = side;
        float missing = Math.Clamp(BetweenOutlines(great, lead), BesideGreat, FarthestBesideGreat) - lead * side;
        if (missing <= Patience)
            return;
        if (lead * side < 0f && !Passes(great.MainCreatureCollider.thisCollider))
            SlipPast(great);
        TakeStep(side * MathF.Min(missing * HasteOfDrift, FastestDrift) * Clock.FrameDelta);
    }

    /// <summary>He has stopped a blow in the air, with his feet in the figure of whoever struck: it throws him up and out of there, but into no trap.</summary>
    internal void BeThrownOffBlade(CreatureBody great)
    {
        var own = ColliderBounds;
        if (!BelongsToAPlayer || !creature.IsControlledByDevice || !great.creature.IsElite || IsHurled || HasAFootOnRock || own.Centre.Y < great.ColliderBounds.Centre.Y
            || !great.HasInFigure(this) || game.dungeonRoom.WillSoonHurt(creature, own with { Max = own.Max.PlusY(1f) }))
        {
            return;
        }

        thisRigidbody.Velocity = thisRigidbody.Velocity with { Y = MathF.Max(thisRigidbody.Velocity.Y, ThrownOffBladeBy) };
        Others.Hear(Network.message_makeCreatureJump, new(CreatureNetID, Object.Position, thisRigidbody.Velocity));
    }

    private CreatureBody? GreatOneAt(in Box own)
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (!foe.Exists() || !foe.IsElite || foe.body is not { KeepsDistance: true } great || !great.Exists() || driftsTo == 0f && Passes(great.MainCreatureCollider.thisCollider))
                continue;
            var its = great.ColliderBounds;
            if (own.Max.Y > its.Min.Y && own.Min.Y < its.Max.Y + HighestOverGreat && MathF.Abs(own.Centre.X - its.Centre.X) < FarthestBesideGreat)
                return great;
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
