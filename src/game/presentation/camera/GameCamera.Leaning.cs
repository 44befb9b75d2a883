namespace Cindervale;

// A hero beside thick rock would have half of the picture black: the eye leans to where the room is, and where foes come from.
public sealed partial class GameCamera
{
    private const float LeanPace = 1.8f; // part of the way for each second, twice: it sets out as softly as it arrives
    private const float PaceOfRising = 8f; // likewise
    private static readonly Box farthestLean = new(new Vector2(-7f, -2.2f), new Vector2(7f, 3f)); // units; half a view is 17 by 10

    private Vector2 leanCell = new(float.NaN);
    private Vector2 openSide;
    private Vector2 leansTo; // on its way to the open side
    private float comesToRise, risen; // on its way to where one sees the fight, and where it is

    private void Lean(float delta, Vector2 position)
    {
        float part = Math.Clamp(delta * LeanPace, 0f, 1f);
        leansTo = Vector2.Lerp(leansTo, FindLean(), part);
        if (mode == GameCameraMode.Default && IsTargetingCouchCoopCameraTarget && objectsPreventingMovement.Count == 0)
        {
            engineCamera.Lean = FollowHeroes(delta) - position;
            return;
        }

        engineCamera.Lean = Vector2.Lerp(engineCamera.Lean.PlusY(-risen), leansTo, part).PlusY(Rise(delta));
        goesTo = sharedMiddle = engineCamera.LooksAt;
    }

    /// <returns>By how much it has risen above whom it follows.</returns>
    private float Rise(float delta)
    {
        float wished = 0f;
        if (mode == GameCameraMode.Default && game.activeHumanPlayers.Count == 1 && targetCreature?.body is { } hero && hero.Exists())
        {
            figures = Box.Around(targetPosition, hero.ColliderBounds.Size); // without his leaps
            wished = FindRise(targetPosition + leansTo, delta);
        }

        float part = Math.Clamp(delta * PaceOfRising, 0f, 1f);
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
            openSide = Vector2.Clamp(room.WayToOpenCellsAround(cell), farthestLean.Min * closeness, farthestLean.Max * closeness);
        }

        return targetCreature == null && SomebodyReads ? Vector2.Zero : openSide;
    }

    /// <summary>Whoever reads something must not be leant out of the picture.</summary>
    private static bool SomebodyReads => game.couchCoopCameraTarget is { isRepositioningForChestUI: true } or { isRepositioningForPedestalUI: true };
}
