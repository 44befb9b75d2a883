namespace Cindervale;

// A blow throws the figure, with all that it holds, away from where it came from. The body stays, so nobody gets out of reach by it.
public sealed partial class BodyMotion
{
    private const float ForgottenAfter = 0.084f; // seconds since the blow: until then some is left of the one before it
    private const float WayForImpact = 1.5f; // units for each of the weapon's impact
    private const float LeanInAir = 1.25f; // times that of the motion: nothing holds the feet
    private const float LeanFromWall = 24f; // degrees for each unit that a wall doesn't let through
    private const float PressedForWay = 0.55f; // of the width, for each unit that a wall doesn't let through

    private const float ShareOfHeroes = 0.6f; // whoever is played must know where he stands
    private const float ShareOfBosses = 0.35f;

    private readonly Timer recoil = new();
    private Motion push = null!;
    private float share; // of it, that somebody of his size shows
    private bool isForward; // so he is thrown
    private float thrown; // units, at most
    private float pressed; // units that he would have been thrown further, but for a wall
    private float wayAtFirst; // units: whoever is struck again on his way back begins there

    /// <param name="fromX">Where whoever struck stands.</param>
    /// <param name="impact">Of his weapon; see <see cref="WeaponRow.impact"/>.</param>
    /// <param name="motion">One of assets/effects/motions.md, below "Giving way".</param>
    public void Recoil(float fromX, float impact, string motion = "staggers")
    {
        wayAtFirst = WayNow;
        share = creatureBody.BelongsToAPlayer ? ShareOfHeroes : creatureBody.IsBoss ? ShareOfBosses : 1f;
        float way = WayForImpact * impact * share;
        isForward = !creatureBody.IsFacingX(fromX);
        thrown = MathF.Min(way, FreeWay(isForward == creatureBody.IsFacingEast, way));
        pressed = way - thrown;
        push = Motion.Get(motion);
        recoil.SetNewDuration(push.Length);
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

    private float SecondsSinceBlow => recoil.PercentageDone * push.Length;

    private float WayNow
    {
        get
        {
            if (!recoil.IsRunning)
                return 0f;
            float way = (isForward ? thrown : -thrown) * push.At("x", SecondsSinceBlow, 0f);
            float left = wayAtFirst * MathF.Max(0f, 1f - SecondsSinceBlow / ForgottenAfter);
            return way * left > 0f && MathF.Abs(left) > MathF.Abs(way) ? left : way;
        }
    }

    private void BeThrown(ref Pose pose)
    {
        if (!recoil.IsRunning)
            return;
        var change = new Pose();
        push.Apply(ref change, SecondsSinceBlow);
        float back = isForward ? -1f : 1f; // leans away from the blow
        float free = thrown / MathF.Max(0.01f, thrown + pressed);
        pose.Offset += new Vector2(WayNow, change.Offset.Y * share);
        pose.Lean += back * share * (change.Lean * free * (creatureBody.IsGrounded ? 1f : LeanInAir) - pressed * LeanFromWall * change.Offset.X);
        pose.Head += back * share * change.Head;
        pose.Leg += share * change.Leg;
        pose.FarLeg += share * change.FarLeg;
        float press = pressed * PressedForWay * change.Offset.X;
        pose.Stretch *= (Vector2.One + (change.Stretch - Vector2.One) * share) * new Vector2(1f - press, 1f + 0.7f * press);
    }

    /// <summary>The ball of a flail strikes where it is seen, so nobody moves it.</summary>
    private bool IsThrownWithWeapon => recoil.IsRunning && creatureBody.creature.CurrentWeapon is not Flail { IsBusySwinging: true };

    /// <summary>Where the hand and what it holds are seen: the weapon belongs to the figure, but doesn't hang on it.</summary>
    private Vector2 Thrown(Vector2 place) => IsThrownWithWeapon ? puppet.Body.ToWorld(puppet.Object.ToLocal(place)) : place;
}
