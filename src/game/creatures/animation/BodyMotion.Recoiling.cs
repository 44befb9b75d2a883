namespace Cindervale;

// A blow throws the figure, with all that it holds, away from where it came from. The body stays, so nobody gets out of reach by it.
public sealed partial class BodyMotion
{
    // Seconds since the blow: the blade holds him, then he is thrown, stays there for a picture or two, and comes back.
    private const float HeldUntil = 0.05f, ThrownUntil = 0.084f, ComesBackAfter = 0.12f, BackAfter = 0.25f;
    private const float ShareWhileHeld = 0.4f;

    private const float WayForImpact = 1.5f; // units for each of the weapon's impact
    private const float LeanForWay = 44f; // degrees for each unit
    private const float LeanInAir = 1.25f; // times that: nothing holds the feet
    private const float LeanFromWall = 24f; // degrees for each unit that a wall doesn't let through
    private const float PressedForWay = 0.55f; // of the width, for each unit that a wall doesn't let through

    private const float ShareOfHeroes = 0.6f; // whoever is played must know where he stands
    private const float ShareOfElites = 0.75f;
    private const float ShareOfBosses = 0.2f;

    private readonly Timer recoil = new();
    private float thrown; // units forward, at most
    private float pressed; // units that he would have been thrown further, but for a wall
    private float lean; // degrees
    private float shareAtFirst; // of the way: whoever is struck again on his way back begins there

    /// <param name="fromX">Where whoever struck stands.</param>
    /// <param name="impact">Of his weapon; see <see cref="WeaponRow.impact"/>.</param>
    public void Recoil(float fromX, float impact)
    {
        float way = WayForImpact * impact
            * (creatureBody.BelongsToAPlayer ? ShareOfHeroes : creatureBody.IsBoss ? ShareOfBosses : creatureBody.creature.IsElite ? ShareOfElites : 1f);
        bool isForward = !creatureBody.IsFacingX(fromX);
        shareAtFirst = Math.Clamp((isForward ? thrown : -thrown) * ShareOfRecoil / way, ShareWhileHeld, 1f);
        float free = MathF.Min(way, FreeWay(isForward == creatureBody.IsFacingEast, way));
        (thrown, pressed) = (isForward ? free : -free, way - free);
        lean = -thrown * LeanForWay * (creatureBody.IsGrounded ? 1f : LeanInAir) + (isForward ? pressed : -pressed) * LeanFromWall;
        recoil.SetNewDuration(BackAfter);
        Show(duration: 0f); // some blows land when its frame is over, and are seen at once all the same
    }

    /// <summary>Whoever strikes is seen where he is: his blow begins there.</summary>
    public void StandFast() => recoil.Reset();

    private float FreeWay(bool isEast, float way)
    {
        var bounds = creatureBody.ColliderBounds;
        float side = isEast ? 1f : -1f;
        var back = new Vector2(isEast ? bounds.Max.X : bounds.Min.X, bounds.Centre.Y);
        return Physics.LineCast(back, back.PlusX(way * side), Layer.Block_Bitmask).First is { } wall ? MathF.Abs(wall.Point.X - back.X) : way;
    }

    private float ShareOfRecoil
    {
        get
        {
            if (!recoil.IsRunning)
                return 0f;
            float seconds = recoil.PercentageDone * BackAfter;
            if (seconds < HeldUntil)
                return shareAtFirst;
            if (seconds < ThrownUntil)
                return float.Lerp(shareAtFirst, 1f, (seconds - HeldUntil) / (ThrownUntil - HeldUntil));
            float back = MathF.Max(0f, (seconds - ComesBackAfter) / (BackAfter - ComesBackAfter));
            return 1f - back * back * (3f - 2f * back);
        }
    }

    private void BeThrown(ref Pose pose)
    {
        float share = ShareOfRecoil;
        if (share == 0f)
            return;
        pose.Offset.X += thrown * share;
        pose.Lean += lean * share;
        float press = pressed * PressedForWay * share;
        pose.Stretch *= new Vector2(1f - press, 1f + 0.7f * press);
    }

    /// <summary>The ball of a flail strikes where it is seen, so nobody moves it.</summary>
    private bool IsThrownWithWeapon => recoil.IsRunning && creatureBody.creature.CurrentWeapon is not Flail { IsBusySwinging: true };

    /// <summary>Where the hand and what it holds are seen: the weapon belongs to the figure, but doesn't hang on it.</summary>
    private Vector2 Thrown(Vector2 place) => IsThrownWithWeapon ? puppet.Body.ToWorld(puppet.Object.ToLocal(place)) : place;
}
