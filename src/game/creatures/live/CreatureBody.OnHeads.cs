namespace Cindervale;

// Nobody stays on a head: up there he could neither strike nor be struck. He slides or leaps off it, and slips past whoever still holds him up.
public sealed partial class CreatureBody
{
    private const float LongestRide = 0.4f; // seconds until a foe that couldn't slide off a head slips past whoever is below him
    private const float LongestRideOfHeroes = 0.05f; // until a hero slides off a foe's head, and as long again until he slips past it: else he seems to hang in the air
    private const float Hanging = 0.2f; // units per second
    private const float LongestPress = 0.08f; // seconds between a wall and somebody else, in the air
    private const float HeightOfLeap = 1f; // units; whoever is further below is no step
    private const float HighestStep = 1.25f; // units, over which a foe heaves a hero off his head
    private const float AirOverStep = 0.3f; // units

    [Own] private float slidesTo; // from somebody's head: -1 west, 1 east, 0 nowhere
    [Own] private bool leapsOffHead; // out of a pit, and is still in the air
    [Own] private float timeOnHeads, hangsFor; // seconds
    private readonly List<CreatureBody> slipsPast = [];

    /// <summary>
    /// Up there nobody could strike a hero, whatever he does. So he slides down, and can't walk back before he has firm ground under his feet; hops from head
    /// to head don't count.
    /// </summary>
    private void SlideOffFoe()
    {
        var own = ColliderBounds;
        MeetWhoeverIsPassed(own);
        if (creature.IsControlledByDevice && !isGrounded && FoeBelowFeet is { profile.IsFlyer: true })
            SlipPastThoseBelow(); // no flyer carries anybody
        if (!RisesOffHead && (isGrounded || HasAFootOnRock) || !creature.IsControlledByDevice)
        {
            (timeOnHeads, slidesTo, leapsOffHead) = (0f, 0f, false);
            return;
        }

        if (!RisesOffHead && RestsOnSomebody && FoeBelowFeet is { } foe)
        {
            leapsOffHead = false;
            timeOnHeads += Clock.FrameDelta;
            if (timeOnHeads < LongestRideOfHeroes && !creature.MayStrikeBack) // else he comes down beside whom he has just stopped
                return;
            if (IsInShaft || timeOnHeads > 2f * LongestRideOfHeroes)
                SlipPastThoseBelow();
            if (IsInShaft)
                return;
            if (slidesTo == 0f)
            {
                slidesTo = driftsTo != 0f ? driftsTo : own.Centre.X < foe.CenterPointPosition.X ? -1f : 1f;
                if (IsTrapBeside(foe, slidesTo, own) && !IsTrapBeside(foe, -slidesTo, own))
                    slidesTo = -slidesTo;
            }

            float x = foe.CenterPointPosition.X, ahead = RoomBeside(x, slidesTo, own), behind = RoomBeside(x, -slidesTo, own);
            if (HasNoRoomForTwo(own))
                BeThrownOff(foe, own);
            else if (ahead < own.Width + foe.ColliderBounds.Width * 0.5f && ahead < behind)
                slidesTo = -slidesTo;
        }
        else if (!leapsOffHead)
        {
            return;
        }

        crowding = slidesTo;
        TakeStep(slidesTo * SlideOffFoeSpeed * Clock.FrameDelta);
    }

    /// <summary>
    /// In a shaft nobody can step off a head, nor off one that runs and leaps along with him: whoever is up there comes down past all on whom he stands.
    /// </summary>
    private void SlipPastThoseBelow() => SlipPast(BelowFeet);

    /// <summary>A hero can always leap out of a crowd: no foe who comes down on him holds him there. In a shaft that one slips past him by himself.</summary>
    private void LeapPastThoseAbove()
    {
        if (!BelongsToAPlayer || IsInShaft)
            return;
        var own = ColliderBounds;
        var above = new Box(own.Min with { Y = own.Max.Y }, own.Max.PlusY(AboveHead));
        foreach (var collider in Physics.InBox(above, Layer.Creature_Bitmask, except: thisRigidbody))
        {
            if (collider.Owner is CreatureCollider { creatureBody: { IsFoe: true } other } && !Passes(collider))
                SlipPast(other);
        }
    }

    /// <summary>Whoever is struck above somebody's head comes down past him: else he would be struck there again and again, and never land.</summary>
    internal void FallPastHeads()
    {
        if (HasAFootOnRock || !KeepsDistance && !BelongsToAPlayer)
            return;
        var own = ColliderBounds;
        SlipPast(Physics.InBox(own with { Min = own.Min.PlusY(-HeightOfLeap) }, Layer.Creature_Bitmask, except: thisRigidbody));
    }

    /// <summary>Two who meet in a shaft would hold each other between its walls, in the air.</summary>
    private void FallOutOfPress()
    {
        bool hangs = thisRigidbody.Kind == BodyKind.Dynamic && MathF.Abs(thisRigidbody.Velocity.Y) < Hanging && !HasAFootOnRock;
        hangsFor = hangs ? hangsFor + Clock.FrameDelta : 0f;
        if (hangsFor < LongestPress || !KeepsDistance && !BelongsToAPlayer)
            return;
        foreach (var collider in Physics.InBox(ColliderBounds.Enlarged(JustBelowFeet), Layer.Creature_Bitmask, except: thisRigidbody))
        {
            if (collider.Owner is CreatureCollider { creatureBody: { hangsFor: > 0f } other } && !Passes(collider))
                SlipPast(other);
        }
    }

    private void SlipPast(Overlaps others)
    {
        foreach (var collider in others)
        {
            if (collider.Owner is not CreatureCollider { creatureBody: var other } || Passes(collider))
                continue;
            SlipPast(other);
        }
    }

    /// <summary>One of the great rushes past them.</summary>
    internal void PassHeroes()
    {
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero.Exists() && hero.body is { } other && other.Exists() && !Passes(other.MainCreatureCollider.thisCollider))
                SlipPast(other);
        }
    }

    private void SlipPast(CreatureBody other)
    {
        slipsPast.Add(other);
        PassThrough(other, true);
    }

    private void MeetWhoeverIsPassed(in Box own)
    {
        var around = own.Enlarged(JustBelowFeet);
        if (!isGrounded)
            around = new Box(own.Min.PlusY(-HeightOfLeap), around.Max.PlusY(AboveHead)); // a hero leaps at whoever still comes down on him
        for (int i = slipsPast.Count - 1; i >= 0; i--)
        {
            var other = slipsPast[i];
            if (other.Exists() && (creature.ai.Rushes || IsHurled || around.Overlaps(other.ColliderBounds)))
                continue;
            if (other.Exists())
                PassThrough(other, false);
            slipsPast.RemoveAt(i);
        }
    }

    internal void PassThrough(CreatureBody other, bool value)
    {
        var (mine, its) = (MainCreatureCollider.thisCollider, other.MainCreatureCollider.thisCollider);
        mine.Ignore(its, value);
        creature.CurrentShield?.thisCollider.Ignore(its, value);
        other.creature.CurrentShield?.thisCollider.Ignore(mine, value);
    }

    /// <summary>Along the edge of a pit, on which it does not stand yet.</summary>
    private bool RisesOffHead => leapsOffHead && thisRigidbody.Velocity.Y > 0f;

    /// <summary>From there to the rock beside its own feet.</summary>
    private static float RoomBeside(float x, float side, in Box own)
    {
        const float Step = 0.1f, Most = 2f; // units
        float room = 0f;
        while (room < Most && !IsWallBeside(own, x + side * (room + Step)))
            room += Step;
        return room;
    }

    /// <summary>Whoever stands on a head here can't come down beside it.</summary>
    private static bool HasNoRoomForTwo(in Box own) => RoomBeside(own.Centre.X, -1f, own) + RoomBeside(own.Centre.X, 1f, own) < 2f * own.Width + Patience;

    /// <summary>Whoever stands in a pit, with his head at its edge, heaves a hero out of it: to where he wants to walk, if that is free.</summary>
    private void BeThrownOff(CreatureBody foe, in Box own)
    {
        if (foe.creature.IsIncapacitated)
            return;
        if (pendingMovementDirection != Direction.None)
            slidesTo = pendingMovementDirection == Direction.West ? -1f : 1f;
        if (FindWayOut(own) is not { } height)
            return;
        (leapsOffHead, timeOnHeads) = (true, 0f);
        thisRigidbody.Velocity = thisRigidbody.Velocity with { Y = MathF.Sqrt(2f * Physics.Gravity * (height + AirOverStep)) };
        foe.motion.PlayUnlessItStrikes("leap");
        Others.Hear(Network.message_makeCreatureJump, new(CreatureNetID, Object.Position, thisRigidbody.Velocity));
    }

    /// <summary>On the side to which it slides or, if that is closed, on the other one.</summary>
    /// <returns>The height of the step; null if there is none.</returns>
    private float? FindWayOut(in Box own)
    {
        if (HeightOfStep(own, slidesTo) is { } height)
            return height;
        if (HeightOfStep(own, -slidesTo) is not { } other)
            return null;
        slidesTo = -slidesTo;
        return other;
    }

    /// <returns>Null if that is no place for it.</returns>
    private static float? HeightOfStep(in Box own, float side)
    {
        const float Step = 0.25f; // units
        for (float height = Step; height <= HighestStep; height += Step)
        {
            var place = new Vector2(own.Centre.X + side * own.Width, own.Min.Y + height);
            if (game.HasBlockOnPoint(place))
                continue;
            var above = Box.Around(place.PlusY(own.Height * 0.5f), own.Size);
            return game.HasBlockOnPoint(above.Centre) || game.HasBlockOnPoint(above.Centre with { Y = above.Max.Y }) || game.dungeonRoom.Endangers(above) ? null : height;
        }

        return null;
    }

    /// <summary>Where somebody of that size would come down.</summary>
    private static bool IsTrapBeside(CreatureBody foe, float side, in Box own)
    {
        var below = foe.ColliderBounds;
        var place = new Vector2(below.Centre.X + side * (below.Width + own.Width) * 0.5f, below.Min.Y + own.Height * 0.5f);
        return game.dungeonRoom.Endangers(Box.Around(place, own.Size));
    }

    /// <summary>Nobody gets past another one there: who tried would only tremble.</summary>
    internal bool IsInShaft
    {
        get
        {
            var centre = ColliderBounds.Centre;
            return game.HasBlockOnPoint(centre.PlusX(-DungeonRoom.Scale)) && game.HasBlockOnPoint(centre.PlusX(DungeonRoom.Scale));
        }
    }

    /// <summary>A foe that came down on somebody's head: until it has a foot on rock, it neither walks back nor hops from head to head.</summary>
    public bool SlidesOffHead => slidesTo != 0f && KeepsDistance;

    /// <summary>He jumps, and carries it along.</summary>
    private bool RidesOnHero => FoeBelowFeet is { } hero && MathF.Abs(thisRigidbody.Velocity.Y - hero.thisRigidbody.Velocity.Y) < 1f;

    private bool SlideOffHead(in Box own)
    {
        MeetWhoeverIsPassed(own);
        if (!RisesOffHead && (isGrounded || HasAFootOnRock))
        {
            (slidesTo, leapsOffHead, timeOnHeads) = (0f, false, 0f);
            return false;
        }

        bool rests = !RisesOffHead && (RestsOnSomebody || RidesOnHero);
        if (rests)
        {
            timeOnHeads += Clock.FrameDelta;
            if (timeOnHeads > LongestRide)
                SlipPastThoseBelow();
        }

        if (rests && IsInShaft)
        {
            (slidesTo, leapsOffHead) = (0f, false);
            return true;
        }

        if (rests && slidesTo == 0f)
            slidesTo = WayOffHeads < own.Centre.X ? -1f : 1f;
        if (slidesTo == 0f)
            return false;
        requests.jump &= requests.jump_receivedFromNetwork; // at the machine that leads it, it stands somewhere else
        if (rests)
            leapsOffHead = LeapsOut(own);
        if (!leapsOffHead && IsWallBeside(own, own.Centre.X + slidesTo * own.Width))
            slidesTo = -slidesTo;
        crowding = slidesTo;
        if (rests || leapsOffHead || MathF.Abs(thisRigidbody.Velocity.Y) < Hanging) // on the rim of a head
            TakeStep(slidesTo * SlideOffFoeSpeed * Clock.FrameDelta);
        return true;
    }

    private bool LeapsOut(in Box own)
    {
        if (!creature.ai.Enabled || creature.IsIncapacitated || cheats.enemiesStandStill.isEnabled || !HasNoRoomForTwo(own) || FindWayOut(own) == null)
            return false;
        Jump();
        return true;
    }

    /// <summary>A step that only its feet would strike is one as well.</summary>
    private static bool IsWallBeside(in Box own, float x) =>
        game.HasBlockOnPoint(own.Centre with { X = x }) || game.HasBlockOnPoint(new Vector2(x, own.Min.Y + JustBelowFeet));

    /// <summary>Where it can come down beside those on whose heads it stands, past all who stand so close that it would only change heads.</summary>
    internal float WayOffHeads
    {
        get
        {
            var own = ColliderBounds;
            float west = own.Centre.X - own.Width, east = own.Centre.X + own.Width;
            for (bool grows = true; grows;)
            {
                grows = false;
                foreach (var faction in (ReadOnlySpan<Faction>)[db.faction_light, db.faction_dark])
                {
                    foreach (var other in faction.creaturesOnScreen)
                    {
                        if (other == creature || !other.Exists() || !other.body.Exists())
                            continue;
                        var below = other.body.ColliderBounds.Enlarged(own.Width * 0.5f);
                        if (below.Min.Y > own.Min.Y || below.Max.Y < own.Min.Y - HeightOfLeap || below.Min.X > east || below.Max.X < west)
                            continue;
                        grows |= below.Min.X < west || below.Max.X > east;
                        (west, east) = (MathF.Min(west, below.Min.X), MathF.Max(east, below.Max.X));
                    }
                }
            }

            var (near, far) = own.Centre.X - west < east - own.Centre.X ? (west, east) : (east, west);
            return IsWallBeside(own, near) ? far : near;
        }
    }
}
