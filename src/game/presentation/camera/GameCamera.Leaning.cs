namespace Cindervale;

// A hero beside thick rock would have half of the picture black: the eye leans to where the room is, and where foes come from. Once he fights, alone, the fight
// is in the middle (GameCamera.Framing.cs): the picture rests there, whoever hops about in it, and only goes with him where he leaves it.
public sealed partial class GameCamera
{
    private const float LeanPace = 1.8f; // part of the way for each second, twice: it sets out as softly as it arrives
    private const float PaceOfRising = 8f, PaceOfRisingToThreat = 12f; // likewise
    private static readonly Box farthestLean = new(new Vector2(-7f, -2.2f), new Vector2(7f, 3f)); // units; half a view is 17 by 10

    private const float PaceInFight = 3.5f, PaceToThreat = 7f; // likewise
    private const float FightGoesOnFor = 2.5f; // seconds after its last sign: the next foe may be there by then

    private readonly Timer fightTimer = new();
    private float followed; // where it was in the last frame
    private float comesToRest, rest; // on its way to 1 while he fights, and how much of his steps the picture doesn't take
    private Vector2 leanCell = new(float.NaN);
    private Vector2 openSide;
    private Vector2 leansTo; // on its way to the open side
    private float comesToRise, risen; // on its way to where one sees the fight, and where it is

    private void Lean(float delta, Vector2 position)
    {
        bool fights = FightsAlone;
        var parts = Vector2.Clamp(new Vector2(isCutOff ? PaceToThreat : fights ? PaceInFight : LeanPace, LeanPace) * delta, Vector2.Zero, Vector2.One);
        Rest(fights, delta, position.X);
        var open = FindLean();
        leansTo += ((fights ? new Vector2(FindLeanInFight(), stage != null ? AboveFight : open.Y) : open) - leansTo) * parts;
        if (mode == GameCameraMode.Default && IsTargetingCouchCoopCameraTarget && objectsPreventingMovement.Count == 0)
        {
            engineCamera.Lean = FollowHeroes(delta) - position;
            return;
        }

        var lean = engineCamera.Lean.PlusY(-risen);
        engineCamera.Lean = (lean + (leansTo - lean) * parts).PlusY(Rise(delta));
        goesTo = sharedMiddle = engineCamera.LooksAt;
        ComeNearer(fights, delta);
    }

    /// <summary>Whoever comes into another room has left it behind.</summary>
    private void ForgetFight()
    {
        fightTimer.Reset();
        (stage, threats, isDuel, isCutOff, nearnessOfStage) = (null, null, false, false, 1f);
        comesToRest = rest = toFight = 0f;
        comesToNearness = nearness = 1f;
        rise = risesTo = risenForFoes = comesToRise = risen = 0f;
        held = gaveWay = Vector2.Zero;
        restsAt = shotAt = Position + engineCamera.Lean;
    }

    private bool FightsAlone
    {
        get
        {
            if (mode != GameCameraMode.Default || targetCreature is not { } hero || game.activeHumanPlayers.Count != 1 || !game.dungeonRoom.IsReady)
                return false;
            if (game.fightWatch.IsOnOrBegins || game.greatDuel.IsOn || !hero.IsAlive) // his last blow is what one wants to see
                fightTimer.SetNewDuration(FightGoesOnFor);
            return fightTimer.IsRunning;
        }
    }

    /// <summary>What the eye has gone with its hero, it leans back, until he would be too far from the middle.</summary>
    private void Rest(bool fights, float delta, float position)
    {
        float part = Math.Clamp(delta * PaceInFight, 0f, 1f);
        comesToRest = mode == GameCameraMode.Default ? float.Lerp(comesToRest, fights ? 1f : 0f, part) : 0f;
        rest = mode == GameCameraMode.Default ? float.Lerp(rest, comesToRest, part) : 0f;
        float back = (followed - position) * rest;
        followed = position;
        leansTo.X = LeantBack(leansTo.X);
        engineCamera.Lean.X = LeantBack(engineCamera.Lean.X);

        float LeantBack(float lean) => Math.Clamp(lean + back, MathF.Min(lean, -MostInFight), MathF.Max(lean, MostInFight));
    }

    private float MostInFight => engineCamera.VisibleSize.X * (isDuel ? FarthestInDuel : FarthestInFight);

    /// <summary>As it is, if that shows the fight well enough.</summary>
    private float FindLeanInFight() => Math.Clamp(stage is { } seen ? FindLeanInFight(seen) : leansTo.X, -MostInFight, MostInFight);

    /// <returns>By how much it has risen above whom it follows.</returns>
    private float Rise(float delta)
    {
        float wished = 0f;
        if (mode == GameCameraMode.Default && game.activeHumanPlayers.Count == 1 && targetCreature?.body is { } hero && hero.Exists())
        {
            figures = Box.Around(targetPosition, hero.ColliderBounds.Size); // without his leaps
            wished = FindRise(targetPosition + leansTo, delta);
        }

        float part = Math.Clamp(delta * (isCutOff ? PaceOfRisingToThreat : PaceOfRising), 0f, 1f);
        comesToRise = float.Lerp(comesToRise, wished, part);
        return risen = float.Lerp(risen, comesToRise, part);
    }

    /// <summary>Looks around only where its target has come into another cell.</summary>
    private Vector2 FindLean()
    {
        bool isFree = mode == GameCameraMode.Default && (targetCreature != null || IsTargetingCouchCoopCameraTarget);
        if (!isFree || !target.Exists() || !game.dungeonRoom.IsReady)
        {
            leanCell = new Vector2(float.NaN);
            return Vector2.Zero;
        }

        var room = game.dungeonRoom;
        var cell = DungeonRoom.GetSnappedCell(RoomTilt.TiltAboutRoom(targetPosition, -room.CurrentAngle));
        if (cell != leanCell)
        {
            leanCell = cell;
            closenessHere = ClosenessAt(room, targetPosition);
            openSide = room.WayToOpenCellsAround(cell);
            openSide.Y = room.LookOnWayIn(cell) ?? openSide.Y;
            openSide = Vector2.Clamp(openSide, farthestLean.Min * closeness, farthestLean.Max * closeness);
        }

        return targetCreature == null && SomebodyReads ? Vector2.Zero : openSide;
    }

    /// <summary>Whoever reads something must not be leant out of the picture.</summary>
    private static bool SomebodyReads => game.couchCoopCameraTarget is { isRepositioningForChestUI: true } or { isRepositioningForPedestalUI: true };
}
