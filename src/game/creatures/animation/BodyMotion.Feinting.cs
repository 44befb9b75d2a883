namespace Cindervale;

// Whoever waits is in the fight, and one sees that from the other end of the room: he always has a part (BodyMotion.TakingParts.cs), and gives ground behind his weapon when a hero
// turns to him. Whoever looks on at a duel eggs on his rival. It is over within a second, never shines,
// and what he holds stays before him, so nobody takes it for a warning. His body stays where it is.
public sealed partial class BodyMotion
{
    // Seconds.
    private const float LeastBetweenGestures = 0.2f, MostBetweenGestures = 0.55f; // of the great: they are few
    private const float BeginsGestureIn = 0.05f, EndsGestureIn = 0.1f;

    private const float LeastOfGuard = 0.4f; // 0 to 1: whoever has just come down doesn't stand there first
    private const float MostReach = 1.8f; // times as long as his arm is drawn
    private const float Higher = 1.5f, Further = 1.5f; // than a row says: one sees it over the heads of others, and in a small picture
    private const float Whisper = 0.35f; // loudness of his shout

    // Units.
    private const float FeintsWithin = 16f, GivesGroundWithin = 5f;
    private const float BesideHero = 2.4f; // half a blow would look like one
    private const float KeepsFromHero = 2f, KeepsFromFriend = 1.7f; // from middle to middle
    private const float FarthestGesture = 1.15f, HighestGesture = 1.2f, StepOfGesture = 0.2f;
    private const float Sole = 0.3f; // below his feet
    private const float OffFloor = 0.1f; // above it

    private Motion? gesture;
    private float gestureTime, gestureEnds; // seconds into it
    private float gesturesAt; // game time
    private int gestures;
    private float roomAhead, roomBack, roomAbove;
    private bool shouts; // as soon as he comes down
    private bool wasFaced, wasUp; // in the frame before

    private float ShareOfGesture => gesture == null ? 0f : MathF.Min(1f, MathF.Min(gestureTime / BeginsGestureIn, (gestureEnds - gestureTime) / EndsGestureIn)) * onGuard;

    /// <summary>Degrees, from how he carries his weapon.</summary>
    private float WeaponTurnedOnGuard => guard == null ? 0f
        : towers > 0f ? float.Lerp(guard.At("weapon", guardTime, rest: 0f), Raised("weapon", usual: 0f), towers) * ShareOfGuard
        : float.Lerp(guard.At("weapon", guardTime, rest: 0f) * ShareOfGuard, gesture?.At("weapon", gestureTime, rest: 0f) ?? 0f, ShareOfGesture);

    /// <summary>How many times longer his arm is: what he holds comes out from before him.</summary>
    private float ReachOfGesture(float length) => towers > 0f && length > 0f ? float.Lerp(1f, Raised("reach", length) / length * (creatureBody.creature.IsElite ? ReachOfTheGreat : 1f) * AboveHisHead, towers * ShareOfGuard)
        : gesture == null || length == 0f ? 1f
        : float.Lerp(1f, Math.Clamp(gesture.At("reach", gestureTime, rest: length) / length, 1f, MostReach), ShareOfGesture);

    private void MakeGesture(ref Pose pose, bool waits)
    {
        bool mayBegin = waits && onGuard > LeastOfGuard;
        if (Care(mayBegin) is { } reaction)
            (gesture, gestureTime, shouts) = (Begin(reaction, FindHeroToImpress(FeintsWithin)), gesture == null ? 0f : BeginsGestureIn, false);
        else if (gesture == null && mayBegin && ChooseGesture() is { } wanted)
            (gesture, gestureTime) = (wanted, 0f);
        if (gesture == null)
            return;
        if (gestureTime <= BeginsGestureIn)
            gestureEnds = gesture.Length;
        if (HasPart && game.fightWatch.FindFlameBeside(creatureBody.CenterPointPosition) != null)
            gestureEnds = MathF.Min(gestureEnds, gestureTime + EndsGestureIn);
        gestureTime += Clock.FrameDelta;
        DriveWeaponIn();
        bool isSmall = !creatureBody.creature.IsElite;
        float share = ShareOfGesture, way = share * gesture.At("x", gestureTime, rest: 0f), free = Math.Clamp(isSmall ? way * Further : way, -roomBack, roomAhead);
        float up = share * gesture.At("y", gestureTime, rest: 0f), hop = isSmall ? MathF.Min(up * Higher, roomAbove + share * RoomIfBent) : up;
        ComeDown(hop > OffFloor, free);
        gesture.Apply(ref pose, gestureTime, share);
        pose.Offset += new Vector2(free - way, free * (creatureBody.IsFacingEast ? Slope : -Slope) + hop - up);
        if (gestureTime >= gestureEnds)
            EndGesture();
    }

    private void EndGesture()
    {
        if (gesture == null)
            return;
        (gesture, shouts, wasUp) = (null, false, false);
        float chance = (creatureBody.CreatureNetID.ushortValue * 0.618f + ++gestures * 0.414f) % 1f; // none that the rules would miss
        gesturesAt = Clock.Time + (creatureBody.creature.IsElite ? float.Lerp(LeastBetweenGestures, MostBetweenGestures, chance) : 0f);
    }

    /// <summary>With dust, and perhaps with a shout: no light.</summary>
    private void ComeDown(bool isUp, float ahead)
    {
        bool isDown = wasUp && !isUp;
        wasUp = isUp;
        if (!isDown)
            return;
        var feet = creatureBody.ColliderBottomWorldPosition;
        game.EmitDustClouds(feet.PlusX(creatureBody.IsFacingEast ? ahead : -ahead), creatureBody);
        if (shouts)
            creatureBody.profile.exclamationSoundProfile?.PlaySofter(Whisper * game.fightWatch.LoudnessAt(feet));
        shouts = false;
    }

    private Motion? ChooseGesture()
    {
        var (ai, centre) = (creatureBody.creature.ai, creatureBody.CenterPointPosition);
        if (ai.IsOutOfBreath || ai.Mocks)
            return null;
        bool mayTakePart = Clock.Time >= gesturesAt && game.fightWatch.FindFlameBeside(centre) == null;
        if (FindHeroToImpress(IsYetToEnter ? EntersWithin : FeintsWithin) is not { } hero)
            return ai.IsFighting && !creatureBody.creature.IsElite && mayTakePart ? Begin(ChoosePart(), hero: null) : null; // he hears the fight, and can't get there
        float distance = Vector2.Distance(hero.CenterPointPosition, centre);
        if (MayEnter(hero))
        {
            hero.motion.enteredAt = Clock.Time;
            return Begin(ComesIntoFight, hero);
        }

        if (distance > FeintsWithin)
            return null;

        bool isFaced = distance < (hero.IsFacingX(centre.X) ? GivesGroundWithin : BesideHero), turnsToHim = isFaced && !wasFaced; // or comes down beside him
        wasFaced = isFaced;
        if (turnsToHim && Clock.Time - gaveGroundAt > BetweenRetreats)
        {
            gaveGroundAt = Clock.Time;
            return Begin(Retreat, hero);
        }

        if (!mayTakePart || distance < BesideHero)
            return null;
        string part = ChoosePart();
        shouts = part == Feint;
        return Begin(part, hero);
    }

    private Motion Begin(string motion, CreatureBody? hero)
    {
        bool isEast = creatureBody.IsFacingEast;
        float distance = hero == null ? FeintsWithin : Vector2.Distance(hero.CenterPointPosition, creatureBody.CenterPointPosition);
        (roomAhead, roomBack, roomAbove) = (MathF.Min(RoomOnFloor(isEast), MathF.Max(0f, distance - KeepsFromHero)), RoomOnFloor(!isEast), RoomOverHead);
        return Motion.Get(motion);
    }

    /// <summary>The nearest one before him.</summary>
    private CreatureBody? FindHeroToImpress(float nearest)
    {
        CreatureBody? found = null;
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (!hero.Exists() || hero is not { IsAlive: true, body: { BelongsToAPlayer: true } body } || !body.Exists() || !creatureBody.IsFacingX(body.CenterPointPosition.X)
                || Vector2.Distance(body.CenterPointPosition, creatureBody.CenterPointPosition) is var distance && distance >= nearest)
            {
                continue;
            }

            (found, nearest) = (body, distance);
        }

        return found;
    }

    private float RoomOverHead
    {
        get
        {
            var own = creatureBody.ColliderBounds;
            float room = 0f;
            while (room < HighestGesture && !game.HasBlockOnPoint(new Vector2(own.Centre.X, own.Max.Y + Sole + room)))
                room += StepOfGesture;
            return room;
        }
    }

    /// <summary>Units by which he is lower in his gesture: with his knees drawn in, he also leaps where the ceiling is right above him.</summary>
    private float RoomIfBent => MathF.Max(0f, 1f - gesture!.At("height", gestureTime, rest: 1f)) * creatureBody.ColliderBounds.Height;

    /// <summary>Of the floor: units up for each to the east.</summary>
    private float Slope => MathF.Tan(creatureBody.CurrentRoomTiltedAngle * MathF.PI / 180f);

    /// <summary>Units that his figure may go without leaving the floor, or standing in a wall or a friend.</summary>
    private float RoomOnFloor(bool isEast)
    {
        var own = creatureBody.ColliderBounds;
        float side = isEast ? 1f : -1f, room = 0f;
        for (float way = StepOfGesture; way <= FarthestGesture; way += StepOfGesture)
        {
            float x = own.Centre.X + side * way, front = x + side * own.Width * 0.5f, up = side * way * Slope;
            if (!game.HasBlockOnPoint(new Vector2(x, own.Min.Y + up - Sole)) || game.HasBlockOnPoint(new Vector2(front, own.Centre.Y + up)))
                break;
            room = way;
        }

        foreach (var friend in db.faction_dark.creaturesOnScreen)
        {
            if (!friend.Exists() || friend is not { IsAlive: true, body: { } body } || body == creatureBody || !body.Exists())
                continue;
            var there = body.CenterPointPosition;
            if ((there.X - own.Centre.X) * side is > 0f and var between && MathF.Abs(there.Y - own.Centre.Y) < own.Height)
                room = Math.Clamp(between - KeepsFromFriend, 0f, room);
        }

        return room;
    }
}
