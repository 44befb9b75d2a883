namespace Cindervale.Tests;

// How people fight who know the game: as far away as the weapon reaches, on ground to which few can come at once, a row of blows at a time, and a step back after it.
internal sealed partial class SteeredHero
{
    // Units.
    private const float SeesFoesWithin = 9f;
    private const float WorthOfFriend = 1.5f, WorthOfHeight = 2f; // that a foe may be nearer, for each friend beside him and each unit above or below
    private const float BesideFriend = 2f;
    private const float BehindBack = 2.6f;
    private const float Around = 3.5f;
    private const float SameFloor = 1.3f, NearFloor = 2.5f;
    private const float TwoSteps = 1.8f;

    private const int Few = 2; // foes

    // Frames.
    private const int PatienceOfFencer = 300; // without progress
    private const int ShortRetreat = 20, LongRetreat = 40, LongestEscape = 45, LongestWithdrawal = 120;
    private const int BetweenRetreats = 100, BetweenEscapes = 150, BetweenWithdrawals = 360;
    private const int LetsFoeComeFor = 90, LetsCrowdComeFor = 300;
    private const int LongestInAir = 20;

    private int inReachAt, beganRowAt, onFloorAt; // frames
    private (int Until, int Again) retreat, escape, withdrawal; // frames
    private Vector2 goodGround; // where few stood around him
    private float awayFrom; // direction

    /// <summary>Fights as somebody does who knows his weapon, and whom he has before him.</summary>
    public bool Fences { get; init; }

    /// <summary>Units from his middle to whom he strikes: as far as he likes to be, and where he steps back; frames in which he strikes in a row.</summary>
    private static (float Far, float Near, int Row) HabitsWith(InventoryItemID? weapon) => weapon switch
    {
        InventoryItemID.Weapon_Katana => (2.2f, 0f, 60),
        InventoryItemID.Weapon_Scythe => (1.8f, 0f, 70),
        InventoryItemID.Weapon_Flail => (1.9f, 0.9f, 120),
        InventoryItemID.Weapon_Boomerang => (4.5f, 1.6f, 120),
        InventoryItemID.Weapon_Bow => (6.5f, 2.6f, 150),
        InventoryItemID.Weapon_ElementalBall => (5f, 2f, 120),
        InventoryItemID.Weapon_LightningOrb => (4.5f, 2f, 120),
        InventoryItemID.Weapon_ElementalStaff => (4f, 1.6f, 120),
        InventoryItemID.Weapon_Grenade => (5.5f, 2.6f, 120),
        _ => (1.2f, 0f, 54),
    };

    /// <summary>Rather somebody who stands alone, on his floor, and sees stars.</summary>
    private Creature? FoeToFence(Vector2 here)
    {
        if (!threat.Exists() || !foes.Contains(threat) || !IsNear(threat, here, SeesFoesWithin) || frame % BetweenRetreats == 0)
            threat = foes.Where(foe => IsNear(foe, here, SeesFoesWithin)).MinBy(Cost);
        return threat;

        float Cost(Creature foe)
        {
            var there = foe.body!.CenterPointPosition;
            float friends = CountFoes(there, BesideFriend) - (foe.IsIncapacitated ? 1f : 0f);
            return Vector2.Distance(here, there) + friends * WorthOfFriend + MathF.Abs(there.Y - here.Y) * WorthOfHeight;
        }
    }

    private int CountFoes(Vector2 place, float within) => foes.Count(foe => Vector2.Distance(foe.body!.CenterPointPosition, place) < within);

    private void Fence(CreatureBody body, Creature foe)
    {
        var (here, target) = (body.CenterPointPosition, foe.body!.CenterPointPosition);
        if (GetsAwayFromCrowd(body, here))
            return;
        if (Hero!.IsInNarrows && Hero.InNarrowsFor < Creature.ComesOutWithin && Vector2.Distance(here, target) > Near && Game.dungeonRoom.FindMouth(here) is { } mouth)
        {
            Go(body, mouth, "comes out to where there is room");
            return;
        }

        var way = target - here;
        float gap = MathF.Abs(way.X) - foe.body.ColliderBounds.Width * 0.5f;
        var (far, near, row) = HabitsWith(Hero.creatureStruct.CurrentWeaponStruct?.itemID);
        if (frame < retreat.Until && gap < far && HasFloor(here, awayFrom))
        {
            Walk(awayFrom);
            return;
        }

        if (way.Length() < Near)
            Strike(); // also from below or above, or at whoever stands between them
        if (body.IsGrounded)
            onFloorAt = frame;
        else if (gap < far && way.Y > -SameFloor && frame - onFloorAt > LongestInAir)
            return; // and comes down
        bool isLevel = MathF.Abs(way.Y) < SameFloor + (foe.body.ColliderBounds.Height - body.ColliderBounds.Height) * 0.5f;
        if (gap > far || !isLevel && near == 0f || !IsFree(here, target))
        {
            beganRowAt = frame;
            if (body.IsGrounded && !isLevel && !Hero.IsInNarrows && frame - inReachAt < (CountFoes(target, Around) > Few ? LetsCrowdComeFor : LetsFoeComeFor))
                Face(body, way);
            else
                Go(body, target, $"goes for {foe.creatureStruct.creatureTemplateID}");
            return;
        }

        Note($"fences with {foe.creatureStruct.creatureTemplateID}");
        inReachAt = frame;
        if (!foe.IsIncapacitated && frame >= retreat.Again && (gap < near || frame - beganRowAt > row) && HasFloor(here, -way.X))
        {
            (awayFrom, retreat) = (-way.X, (frame + (near > 0f ? LongRetreat : ShortRetreat), frame + BetweenRetreats));
            beganRowAt = retreat.Until;
            return;
        }

        Face(body, way);
        Strike();
    }

    /// <summary>Out from between two, or back to where few stood around him.</summary>
    private bool GetsAwayFromCrowd(CreatureBody body, Vector2 here)
    {
        if (frame < escape.Until)
        {
            Walk(awayFrom);
            Tap(KeyCode.Space, every: 24);
            return true;
        }

        int crowd = CountFoes(here, Around);
        if (body.IsGrounded && crowd <= Few && !Hero!.IsInNarrows)
            goodGround = here;
        if (crowd > Few + 1 && frame >= withdrawal.Again && MathF.Abs(goodGround.Y - here.Y) < NearFloor)
            withdrawal = (frame + LongestWithdrawal, frame + BetweenWithdrawals);
        if (frame < withdrawal.Until && Vector2.Distance(here, goodGround) > 1f)
        {
            Go(body, goodGround, "withdraws");
            return true;
        }

        if (frame >= escape.Again && SideWithFewer(here) is { } side && HasFloor(here, side))
            (awayFrom, escape) = (side, (frame + LongestEscape, frame + BetweenEscapes));
        return false;
    }

    /// <returns>A direction, if he has foes on both sides.</returns>
    private float? SideWithFewer(Vector2 here)
    {
        int west = 0, east = 0;
        foreach (var foe in foes)
        {
            var way = foe.body!.CenterPointPosition - here;
            if (way.Length() > BehindBack || foe.IsIncapacitated)
                continue;
            if (way.X < 0f)
                west++;
            else
                east++;
        }

        return west == 0 || east == 0 ? null : west < east ? -1f : 1f;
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
