namespace Cindervale;

// A hero who sees stars can't do a thing yet, but his body tries whatever its player asks for: it gropes where he wants to go, hides its head when he wants the shield, and heaves at its
// weapon when he wants to strike. None of it moves him, helps him or counts as a blow, and all of it is over in the picture in which he comes to.
public sealed partial class BodyMotion
{
    private const float GetsDazedIn = 0.13f, FollowsKeyIn = 0.1f; // seconds

    private float dazed; // 0 to 1
    private float gropes; // from -1, backwards, to 1, forwards
    private float hides; // 0 to 1
    private float wantedWay; // to the east if above 0
    private bool wantsToHide;
    private MotionPlayer heave;

    /// <summary>What his player holds in this frame.</summary>
    /// <param name="way">To the east if above 0, to the west below it.</param>
    internal void TryInVain(float way, bool toHide, bool toStrike)
    {
        (wantedWay, wantsToHide) = (way, toHide);
        if (toStrike && !heave.IsPlaying)
            heave.Play(Motion.Get("heavesInVain"));
    }

    /// <summary>At each key.</summary>
    internal void Struggle()
    {
        if (!heave.IsPlaying)
            Play("struggles");
    }

    /// <summary>He can do all again, and what his player has pressed just before comes at once.</summary>
    internal void ComeTo()
    {
        Play("comesTo");
        game.particles.Play("heroComesTo", creatureBody.headRenderer?.WorldBounds.Centre ?? creatureBody.CenterPointPosition);
        game.EmitDustClouds(creatureBody.Object.Position, creatureBody);
    }

    private void SeeStars(ref Pose pose)
    {
        bool seesStars = creatureBody is { BelongsToAPlayer: true, creature: { IsAlive: true, IsAffectedByStunDebuff: true } };
        if (!seesStars)
        {
            if (dazed > 0f)
                (dazed, gropes, hides, heave) = (0f, 0f, 0f, default);
            return;
        }

        if (!winces.IsRunning) // one sees first what has stunned him
            dazed = MathF.Min(1f, dazed + Clock.FrameDelta / GetsDazedIn);
        float change = Clock.FrameDelta / FollowsKeyIn, forwards = creatureBody.IsFacingEast ? wantedWay : -wantedWay;
        gropes = Math.Clamp(forwards, gropes - change, gropes + change);
        hides = Math.Clamp(wantsToHide ? 1f : 0f, hides - change, hides + change);
        (wantedWay, wantsToHide) = (0f, false);
        ApplyDaze("seesStars", dazed, ref pose);
        ApplyDaze(gropes > 0f ? "gropesOn" : "gropesBack", dazed * MathF.Abs(gropes) * (1f - hides), ref pose);
        ApplyDaze("hidesHead", dazed * hides, ref pose);
        heave.Apply(ref pose, Clock.FrameDelta);
    }

    private static void ApplyDaze(string name, float share, ref Pose pose)
    {
        if (share == 0f)
            return;
        var motion = Motion.Get(name);
        motion.Apply(ref pose, Clock.Time % motion.Length, share);
    }

    /// <summary>Degrees from upright: it hangs from his hand, whatever he tries.</summary>
    private float HangingWeapon
    {
        get
        {
            float hangs = AngleIn("seesStars", 0f);
            hangs = float.Lerp(hangs, AngleIn(gropes > 0f ? "gropesOn" : "gropesBack", hangs), MathF.Abs(gropes));
            return heave.At("weapon", float.Lerp(hangs, AngleIn("hidesHead", hangs), hides));

            static float AngleIn(string name, float rest)
            {
                var motion = Motion.Get(name);
                return motion.At("weapon", Clock.Time % motion.Length, rest);
            }
        }
    }
}
