using System.Diagnostics.CodeAnalysis;

namespace Cindervale.Tests;

// How people fight who know the game: on the ground, as far away as the weapon reaches, a row of blows at a time with a step between them, and a step back after it.
internal sealed partial class SteeredHero
{
    // Units.
    private const float SeesFoesWithin = 11f;
    private const float WorthOfHeight = 1.8f; // that a foe may be nearer, for each unit above or below
    private const float WorthOfFriend = 4f; // the same, if another hero is closer to him
    private const float WorthOfFighter = 2f, WorthOfOpponent = 3f;
    private const float DuelBegins = 9f, DuelEnds = 14f;
    private const float MindsOthersFrom = 5f; // to his opponent in a duel
    private const float WorthOfWounds = 5f; // of all his health
    private const float WorthOfFlyer = 4f; // the other way round: one has to wait for it
    private const float SameFloor = 1.3f;
    private const float TwoSteps = 1.8f;
    private const float InArmsWay = 0.8f;
    private const float HighestLeapAtFlyer = 3f;
    private const float HighestBlow = 2f;
    private const float IntoReach = 0.4f; // he walks while he lifts his weapon
    private const float ComesByHimself = 6f;
    private const float Overhead = 4f;
    private const float AirOfGreat = 0.75f; // no hero gets closer to them
    private const float OneScreen = 11f;
    private const float MiddleAboveFloor = 0.75f;

    // Frames.
    private const int PatienceOfFencer = 300; // without progress
    private const int StepBack = 22, LongStepBack = 40, PauseAfterStep = 10;
    private const int LetsFoeComeFor = 28;
    private const int ChoosesEvery = 60;

    private int beganRowAt, metAt; // frames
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
        if (FindDuellist(here) is { } great)
            return threat = great;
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
            if (Fights(foe))
                cost -= WorthOfFighter;
            if (Friend is { } friend && Vector2.Distance(friend, there) < distance)
                cost += WorthOfFriend;
            return cost;
        }
    }

    private static bool Fights(Creature foe) => foe.ai.state is CreatureAIState.Pursuing or CreatureAIState.HoldingMeleeWeaponDown or CreatureAIState.WaitingToAttackAgain;

    /// <summary>Whoever of the great fights him: he goes on with that one until one of them falls.</summary>
    private Creature? FindDuellist(Vector2 here)
    {
        if (IsDuellist(threat) && Vector2.Distance(threat.body!.CenterPointPosition, here) < DuelEnds)
            return threat;
        Creature? great = null;
        float nearest = DuelBegins;
        foreach (var foe in foes)
        {
            float distance = Vector2.Distance(foe.body!.CenterPointPosition, here);
            if (distance < nearest && IsDuellist(foe))
                (great, nearest) = (foe, distance);
        }

        return great;
    }

    private bool IsDuellist([NotNullWhen(true)] Creature? foe) => foe.Exists() && foe.IsElite && (foes.Contains(foe) || foe == threat && foesInEntrance.Contains(foe)) && Fights(foe) && !foe.body!.profile.IsFlyer;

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
        if (!CanStrike(body, foe, far, near) && FoeAtHand(body, foe, far, near) is { } other)
            foe = other; // he is in the way, or behind him
        var target = foe.body!.CenterPointPosition;
        var way = target - here;
        float gap = MathF.Abs(way.X) - foe.body.ColliderBounds.Width * 0.5f;
        bool isOpen = foe.IsIncapacitated || foe.ai.IsOffBalance || foe.body.IsToBeStruckNow || IsHalfSlain(foe) && foe.body.tell is not { Threatens: true } || frame < answersUntil && foe == threat;
        if (frame < steppingUntil && !isOpen && gap < MathF.Max(far, OutOfBlow) && IsGoodGround(Hero, body, awayFrom))
        {
            if (foe.IsElite && body.IsFacingX(target.X))
                Press(KeyCode.Right); // he keeps his eyes on that one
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
            Go(body, FloorOf(foe.body), $"goes for {foe.creatureStruct.creatureTemplateID}"); // onto his floor, not up and down before it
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
        else if (near == 0f && gap > (foe.IsElite ? AirOfGreat : InArmsWay * 0.5f))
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

    /// <summary>In a duel, only who is in the way or about to strike.</summary>
    private Creature? FoeAtHand(CreatureBody body, Creature opponent, float far, float near)
    {
        float toOpponent = opponent.body!.CenterPointPosition.X - body.CenterPointPosition.X;
        bool isBusy = IsDuellist(opponent) && MathF.Abs(toOpponent) < MindsOthersFrom;
        Creature? atHand = null;
        float nearest = float.PositiveInfinity;
        foreach (var foe in foes.Concat(foesInEntrance))
        {
            float distance = Vector2.Distance(foe.body!.CenterPointPosition, body.CenterPointPosition);
            bool isInWay = (foe.body.CenterPointPosition.X - body.CenterPointPosition.X) * toOpponent > 0f || foe.body.tell is { Threatens: true };
            if (distance < nearest && (!isBusy || isInWay) && CanStrike(body, foe, far, near))
                (atHand, nearest) = (foe, distance);
        }

        return atHand;
    }

    /// <summary>Whoever is after him comes by himself: he waits on his floor, and goes only if that takes long.</summary>
    private void Approach(CreatureBody body, Creature foe, float far)
    {
        var (here, target) = (body.CenterPointPosition, foe.body!.CenterPointPosition);
        var way = target - here;
        bool isFlyer = foe.body.profile.IsFlyer, isLevel = MathF.Abs(way.Y) < SameFloor;
        float gap = MathF.Abs(way.X) - foe.body.ColliderBounds.Width * 0.5f;
        if (Stands(body) && way.Length() < ComesByHimself && Fights(foe) && frame - metAt < LetsFoeComeFor && !(isLevel && !isFlyer && IsOneFloor(here, target.X)))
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

        if (gap < far + IntoReach && MathF.Abs(way.Y) < HighestBlow)
            StrikeAhead(body, way); // on his way, also from above
        if (way.Y < -SameFloor && way.Y > -Overhead && gap < InArmsWay * 0.5f && IsFree(target, target.PlusX(MathF.CopySign(TwoSteps, -way.X))))
        {
            Walk(-way.X); // down beside him, not onto his head
            return;
        }

        Go(body, FloorOf(foe.body), $"goes for {foe.creatureStruct.creatureTemplateID}");
    }

    private void StrikeAhead(CreatureBody body, Vector2 way)
    {
        if (body.IsFacingX(body.CenterPointPosition.X + way.X))
            Strike();
    }

    /// <summary>Where he would stand in the place of his foe: the middle of a large one is higher.</summary>
    private static Vector2 FloorOf(CreatureBody foe) =>
        foe.IsGrounded ? foe.CenterPointPosition with { Y = foe.ColliderBounds.Min.Y + MiddleAboveFloor } : FloorBelow(foe.CenterPointPosition);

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
