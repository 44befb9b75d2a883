namespace Cindervale.Tests;

// How people fight who know the game: on the ground, as far away as the weapon reaches, a row of blows at a time with a step between them, and a step back after it.
internal sealed partial class SteeredHero
{
    // Units.
    private const float SeesFoesWithin = 11f;
    private const float WorthOfHeight = 1.8f; // that a foe may be nearer, for each unit above or below
    private const float WorthOfFriend = 4f; // the same, if another hero is closer to him
    private const float WorthOfGreat = 2f, WorthOfFighter = 2f, WorthOfOpponent = 3f;
    private const float WorthOfWounds = 5f; // of all his health
    private const float WorthOfFlyer = 4f; // the other way round: one has to wait for it
    private const float SameFloor = 1.3f;
    private const float TwoSteps = 1.8f;
    private const float InArmsWay = 0.8f;
    private const float HighestLeapAtFlyer = 3f;
    private const float HighestBlow = 2f;
    private const float ComesByHimself = 6f;
    private const float Overhead = 4f;
    private const float AirOfGreat = 0.75f; // no hero gets closer to them
    private const float OneScreen = 11f;

    // Frames.
    private const int PatienceOfFencer = 300; // without progress
    private const int StepBack = 22, LongStepBack = 40, PauseAfterStep = 10;
    private const int LetsFoeComeFor = 75, LooksAroundFor = 35, ShortHop = 25;
    private const int ChoosesEvery = 60;

    private int beganRowAt, metAt, flewSince = int.MaxValue, landedAt; // frames
    private int steppingUntil, comesAgainAt; // frames
    private float awayFrom; // direction

    /// <summary>Fights as somebody does who knows his weapon, and whom he has before him.</summary>
    public bool Fences { get; init; }

    /// <summary>Units from his middle to whom he strikes: as far as he likes to be, and where he steps back; frames in which he strikes in a row.</summary>
    private static (float Far, float Near, int Row) HabitsWith(InventoryItemID? weapon) => weapon switch
    {
        InventoryItemID.Weapon_Katana => (2.2f, 0f, 60),
        InventoryItemID.Weapon_Scythe => (1.8f, 0f, 80),
        InventoryItemID.Weapon_Flail => (1.9f, 0.9f, 120),
        InventoryItemID.Weapon_Boomerang => (4.5f, 1.6f, 70),
        InventoryItemID.Weapon_Bow => (6.5f, 2.6f, 80),
        InventoryItemID.Weapon_ElementalBall => (5f, 2f, 70),
        InventoryItemID.Weapon_LightningOrb => (4.5f, 2f, 70),
        InventoryItemID.Weapon_ElementalStaff => (4f, 1.6f, 70),
        InventoryItemID.Weapon_Grenade => (5.5f, 2.6f, 70),
        _ => (1.2f, 0f, 60),
    };

    /// <summary>Whoever matters: near, on his floor, already fighting him, and nobody whom a friend has before him.</summary>
    private Creature? FoeToFence(Vector2 here)
    {
        bool isKept = threat.Exists() && foes.Contains(threat) && Vector2.Distance(threat.body!.CenterPointPosition, here) < SeesFoesWithin * 1.5f;
        if (!isKept || frame % ChoosesEvery == 0 && frame >= answersUntil)
            threat = foes.Where(foe => foe == threat && isKept || Vector2.Distance(foe.body!.CenterPointPosition, here) < SeesFoesWithin).MinBy(Cost);
        return threat;

        float Cost(Creature foe)
        {
            var there = foe.body!.CenterPointPosition;
            float distance = Vector2.Distance(here, there), cost = distance + MathF.Abs(there.Y - here.Y) * WorthOfHeight;
            if (!IsFree(here, there))
                cost += WorthOfHeight;
            if (foe.body.profile.IsFlyer)
                cost += WorthOfFlyer;
            if (foe == threat)
                cost -= WorthOfOpponent;
            if (!foe.IsElite && distance < ComesByHimself)
                cost -= WorthOfWounds * (1f - foe.creatureStruct.GetHealthPercentage);
            if (foe.ai.state == CreatureAIState.Pursuing)
                cost -= WorthOfFighter + (foe.IsElite ? WorthOfGreat : 0f);
            if (Friend is { } friend && Vector2.Distance(friend, there) < distance)
                cost += WorthOfFriend;
            return cost;
        }
    }

    /// <summary>Whoever has come so far with him ends it.</summary>
    private static bool IsHalfSlain(Creature foe) => !foe.IsElite && foe.creatureStruct.GetHealthPercentage <= 0.5f;

    /// <summary>Where the nearest other hero is.</summary>
    private Vector2? Friend
    {
        get
        {
            for (int i = 0; i < Game.activeHumanPlayers.Count; i++)
            {
                if (i != player && Game.activeHumanPlayers[i].creature is { IsAlive: true, body: { } body } && body.Exists())
                    return body.CenterPointPosition;
            }

            return null;
        }
    }

    private int CountFoes(Vector2 place, float within) => foes.Count(foe => Vector2.Distance(foe.body!.CenterPointPosition, place) < within);

    private void Fence(CreatureBody body, Creature foe)
    {
        var here = body.CenterPointPosition;
        if (Friend is { } friend && Vector2.Distance(here, friend) > OneScreen && Vector2.Distance(foe.body!.CenterPointPosition, friend) > OneScreen)
        {
            Go(body, friend, "comes back to his friend");
            return;
        }

        var (far, near, row) = HabitsWith(Hero!.creatureStruct.CurrentWeaponStruct?.itemID);
        if (!CanStrike(body, foe, far, near) && FoeAtHand(body, far, near) is { } other)
            foe = other; // he is in the way, or behind him
        var target = foe.body!.CenterPointPosition;
        var way = target - here;
        float gap = MathF.Abs(way.X) - foe.body.ColliderBounds.Width * 0.5f;
        bool isOpen = foe.IsIncapacitated || foe.ai.IsOffBalance || foe.body.IsToBeStruckNow || IsHalfSlain(foe) && foe.body.tell is not { Threatens: true } || frame < answersUntil && foe == threat;
        if (frame < steppingUntil && !isOpen && gap < MathF.Max(far, OutOfBlow) && IsGoodGround(Hero, body, awayFrom))
        {
            Walk(awayFrom);
            return;
        }

        if (!CanStrike(body, foe, far, near))
        {
            beganRowAt = frame;
            Approach(body, foe, far);
            return;
        }

        if (near > 0f && !Stands(body) && target.Y > here.Y - SameFloor && gap > near)
        {
            Go(body, foe.body.IsGrounded ? target : FloorBelow(target), $"goes for {foe.creatureStruct.creatureTemplateID}"); // onto his floor, not up and down before it
            StrikeAhead(body, way);
            return;
        }

        Note($"fences with {foe.creatureStruct.creatureTemplateID}");
        metAt = frame;
        if (!isOpen && frame >= comesAgainAt && (gap < near || frame - beganRowAt > row) && IsGoodGround(Hero, body, -way.X))
        {
            awayFrom = -way.X;
            steppingUntil = frame + (near > 0f ? LongStepBack : StepBack);
            comesAgainAt = steppingUntil + row;
            beganRowAt = steppingUntil + PauseAfterStep;
            return;
        }

        if (!body.IsFacingX(target.X))
            Face(body, way);
        else if (near == 0f && gap > InArmsWay * 0.5f && (!Stands(body) || HasFloor(here, way.X)))
            Walk(way.X); // into the next blow
        if (frame >= beganRowAt)
            StrikeAhead(body, way);
    }

    private bool CanStrike(CreatureBody body, Creature foe, float far, float near)
    {
        var (here, target, size) = (body.CenterPointPosition, foe.body!.CenterPointPosition, foe.body.ColliderBounds.Size);
        var way = target - here;
        bool isLevel = MathF.Abs(way.Y) < SameFloor + (size.Y - body.ColliderBounds.Height) * 0.5f;
        float reach = far + (near == 0f && foe.IsElite ? AirOfGreat : 0f);
        return MathF.Abs(way.X) - size.X * 0.5f < reach && (isLevel || near > 0f && Hero!.hunterMarkSystem.HasMarks) && IsFree(here, target) && !LeapsIntoTrap(target, way.X);
    }

    /// <summary>With a katana he comes down behind his foe, with a scythe before him.</summary>
    private bool LeapsIntoTrap(Vector2 target, float way)
    {
        const float Beside = 1.3f;
        float side = Hero!.creatureStruct.CurrentWeaponStruct?.itemID switch
        {
            InventoryItemID.Weapon_Katana => Beside,
            InventoryItemID.Weapon_Scythe => -Beside,
            _ => 0f,
        };
        return side != 0f && Game.dungeonRoom.FindTrapInWay(Box.Around(target.PlusX(MathF.CopySign(side, way * side)), sizeOfHero)) != null;
    }

    private Creature? FoeAtHand(CreatureBody body, float far, float near)
    {
        Creature? atHand = null;
        float nearest = float.PositiveInfinity;
        foreach (var foe in foes.Concat(foesInEntrance))
        {
            float distance = Vector2.Distance(foe.body!.CenterPointPosition, body.CenterPointPosition);
            if (distance < nearest && CanStrike(body, foe, far, near))
                (atHand, nearest) = (foe, distance);
        }

        return atHand;
    }

    /// <summary>Whoever is after him comes by himself: he waits on his floor, and goes only if that takes long.</summary>
    private void Approach(CreatureBody body, Creature foe, float far)
    {
        var (here, target) = (body.CenterPointPosition, foe.body!.CenterPointPosition);
        var way = target - here;
        bool stands = Stands(body);
        if (!stands)
            (flewSince, landedAt) = (Math.Min(flewSince, frame), frame - (frame - flewSince < ShortHop ? LooksAroundFor : 0));
        else
            flewSince = int.MaxValue;
        bool isFlyer = foe.body.profile.IsFlyer, isLevel = MathF.Abs(way.Y) < SameFloor;
        float gap = MathF.Abs(way.X) - foe.body.ColliderBounds.Width * 0.5f;
        if (stands && way.Length() < ComesByHimself && foe.ai.state == CreatureAIState.Pursuing && (frame - metAt < LetsFoeComeFor || frame - landedAt < LooksAroundFor)
            && !(isLevel && !isFlyer && IsOneFloor(here, target.X)))
        {
            if (MathF.Abs(way.X) > TwoSteps && IsGoodGround(Hero!, body, way.X))
                Walk(way.X); // to where he comes up or down
            else
                Face(body, way);
            return;
        }

        if (isFlyer && !isLevel && gap < InArmsWay && way.Y > 0f && way.Y < HighestLeapAtFlyer)
        {
            Face(body, way);
            if (body.IsGrounded)
                Tap(KeyCode.Space, every: 12);
            if (way.Y < SameFloor + 0.4f)
                StrikeAhead(body, way);
            return;
        }

        if (gap < far && MathF.Abs(way.Y) < HighestBlow)
            StrikeAhead(body, way); // on his way, also from above
        if (way.Y < -SameFloor && way.Y > -Overhead && gap < InArmsWay * 0.5f && IsFree(target, target.PlusX(MathF.CopySign(TwoSteps, -way.X))))
        {
            Walk(-way.X); // down beside him, not onto his head
            return;
        }

        Go(body, foe.body.IsGrounded ? target : FloorBelow(target), $"goes for {foe.creatureStruct.creatureTemplateID}");
    }

    private void StrikeAhead(CreatureBody body, Vector2 way)
    {
        if (body.IsFacingX(body.CenterPointPosition.X + way.X))
            Strike();
    }

    /// <summary>Where somebody stands who comes down from there.</summary>
    private static Vector2 FloorBelow(Vector2 place)
    {
        const float Step = 0.5f, Deepest = 14f, ToFeet = 0.7f;
        for (float depth = 0f; depth < Deepest; depth += Step)
        {
            if (Game.HasBlockOnPoint(place.PlusY(-depth - ToFeet)))
                return place.PlusY(-depth);
        }

        return place;
    }

    /// <summary>He can walk there.</summary>
    private static bool IsOneFloor(Vector2 here, float x)
    {
        const float Step = 0.7f;
        for (float way = Step; way < MathF.Abs(x - here.X); way += Step)
        {
            var there = here.PlusX(MathF.CopySign(way, x - here.X));
            if (Game.HasBlockOnPoint(there) || !Game.HasBlockOnPoint(there.PlusY(-1.2f)))
                return false;
        }

        return true;
    }

    private void Face(CreatureBody body, Vector2 way)
    {
        if (MathF.Abs(way.X) > 0.2f && !body.IsFacingX(body.CenterPointPosition.X + way.X))
            Walk(way.X);
    }

    /// <summary>Neither a wall nor an edge nor a trap within two steps.</summary>
    private static bool HasFloor(Vector2 here, float direction)
    {
        var there = here.PlusX(MathF.CopySign(TwoSteps, direction));
        return IsFree(here, there) && Game.HasBlockOnPoint(there.PlusY(-1.2f)) && !Physics.InBox(Box.Around(there, new Vector2(1f, 2f)), Layer.Trap_Bitmask).Any;
    }
}
