namespace Cindervale.Tests;

// How people fight who know the game: on the ground, as far away as the weapon reaches, a row of blows at a time with a step between them, and a step back after it.
internal sealed partial class SteeredHero
{
    // Units.
    private const float SeesFoesWithin = 11f;
    private const float WorthOfHeight = 1.8f; // that a foe may be nearer, for each unit above or below
    private const float WorthOfFriend = 4f; // the same, if another hero is closer to him
    private const float WorthOfGreat = 2f, WorthOfFighter = 2f, WorthOfOpponent = 3f;
    private const float WorthOfFlyer = 4f; // the other way round: one has to wait for it
    private const float SameFloor = 1.3f;
    private const float TwoSteps = 1.8f;
    private const float InArmsWay = 0.8f;
    private const float HighestLeapAtFlyer = 3f;
    private const float HighestBlow = 2f;
    private const float ComesByHimself = 4f;
    private const float OneScreen = 11f;

    // Frames.
    private const int PatienceOfFencer = 300; // without progress
    private const int StepBack = 22, LongStepBack = 40, PauseAfterStep = 10;
    private const int LetsFoeComeFor = 45;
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
            if (foe.ai.state == CreatureAIState.Pursuing)
                cost -= WorthOfFighter + (foe.IsElite ? WorthOfGreat : 0f);
            if (Friend is { } friend && Vector2.Distance(friend, there) < distance)
                cost += WorthOfFriend;
            return cost;
        }
    }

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
        var (here, target) = (body.CenterPointPosition, foe.body!.CenterPointPosition);
        if (Friend is { } friend && Vector2.Distance(here, friend) > OneScreen && Vector2.Distance(target, friend) > OneScreen)
        {
            Go(body, friend, "comes back to his friend");
            return;
        }

        var way = target - here;
        float gap = MathF.Abs(way.X) - foe.body.ColliderBounds.Width * 0.5f;
        var (far, near, row) = HabitsWith(Hero!.creatureStruct.CurrentWeaponStruct?.itemID);
        bool isOpen = foe.IsIncapacitated || foe.ai.IsOffBalance || foe.body.IsToBeStruckNow || frame < answersUntil && foe == threat;
        if (frame < steppingUntil && !isOpen && gap < MathF.Max(far, OutOfBlow) && IsGoodGround(Hero, body, awayFrom))
        {
            Walk(awayFrom);
            return;
        }

        bool isLevel = MathF.Abs(way.Y) < SameFloor + (foe.body.ColliderBounds.Height - body.ColliderBounds.Height) * 0.5f;
        if (!isLevel && gap < InArmsWay && way.Y > 0f && way.Y < HighestLeapAtFlyer && foe.body.profile.IsFlyer)
        {
            Face(body, way);
            Tap(KeyCode.Space, every: 50);
            if (way.Y < SameFloor + 0.4f)
                Strike();
            return;
        }

        bool canHit = near == 0f ? isLevel && gap < far : gap < far && (Hero.hunterMarkSystem.HasMarks || isLevel);
        if (!canHit || !IsFree(here, target))
        {
            beganRowAt = frame;
            if (!isLevel && body.IsGrounded && way.Length() < ComesByHimself && foe.ai.state == CreatureAIState.Pursuing && frame - metAt < LetsFoeComeFor)
            {
                if (MathF.Abs(way.X) > InArmsWay && HasFloor(here, way.X))
                    Walk(way.X); // to where he comes up or down
                else
                    Face(body, way);
                return;
            }

            if (gap < far && MathF.Abs(way.Y) < HighestBlow)
                Strike(); // on his way, also from above

            Go(body, foe.body.IsGrounded ? target : FloorBelow(target), $"goes for {foe.creatureStruct.creatureTemplateID}");
            return;
        }

        if (near > 0f && !body.IsGrounded && target.Y > here.Y - SameFloor && gap > near)
        {
            Go(body, foe.body.IsGrounded ? target : FloorBelow(target), $"goes for {foe.creatureStruct.creatureTemplateID}"); // onto his floor, not up and down before it
            Strike();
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
        else if (near == 0f && gap > InArmsWay * 0.5f)
            Walk(way.X); // into the next blow
        if (frame >= beganRowAt)
            Strike();
    }

    /// <summary>Where somebody stands who comes down from there.</summary>
    private static Vector2 FloorBelow(Vector2 place)
    {
        const float Step = 0.5f, Deepest = 6f, ToFeet = 0.7f;
        for (float depth = 0f; depth < Deepest; depth += Step)
        {
            if (Game.HasBlockOnPoint(place.PlusY(-depth - ToFeet)))
                return place.PlusY(-depth);
        }

        return place;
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
