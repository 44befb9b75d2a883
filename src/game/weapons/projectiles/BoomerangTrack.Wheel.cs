namespace Cindervale;

// Several that one of the great has thrown at once turn round him. Each leaves that way over his head, one after another, and comes home.
public sealed partial class BoomerangTrack
{
    private const float SpeedInWheel = 20f; // units a second
    private const float GrowsFor = 0.2f; // of a turn, until it is as wide as it gets
    private const float BetweenSparks = 0.035f; // seconds, while it scrapes over rock

    private WheelWay? wheel;
    private Vector2 hub; // where it leaves its owner
    private float firstTurn, sparksAt;

    internal bool IsInWheel => wheel != null;

    /// <param name="way">In which they all go round.</param>
    /// <param name="from">The middle of its owner.</param>
    /// <param name="begins">Where on that way it leaves him, in turns: it comes home from over his head once it has passed his foe.</param>
    internal void BeginWheel(WheelWay way, Vector2 from, float begins)
    {
        (isLaid, wheel, hub, firstTurn, sparksAt) = (true, way, from, begins, 0f);
        OnUpdate_BoomerangTrack();
    }

    private void GoRound(WheelWay way, ProjectileStruct record)
    {
        float turned = record.boomerang_timeElapsed * SpeedInWheel * record.speed.Factor / way.Length, turn = firstTurn + turned;
        if (turn >= (firstTurn < WheelWay.PassesFoe ? 1f : 2f))
        {
            wheel = null;
            AboutFaceToOwner(out _);
            return;
        }

        float grown = Timer.SmoothStep(MathF.Min(1f, turned / GrowsFor));
        boomerang.Object.Position = hub + (way.At(turn) - hub) * Vector2.Lerp(WheelWarning.closest, Vector2.One, grown);
        record.boomerang_timeElapsed += Clock.Delta;
        if (grown < 1f || record.boomerang_timeElapsed < sparksAt || !way.ScrapesAt(turn))
            return;
        sparksAt = record.boomerang_timeElapsed + BetweenSparks;
        game.particles["meleeWeaponHitBlockParticles"].Emit(1, boomerang.Object.Position);
    }
}
