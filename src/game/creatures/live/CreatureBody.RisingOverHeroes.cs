namespace Cindervale;

// On a couch, whoever is about to strike is seen, wherever heroes stand: while one of them hides his face, as where he is between two, he winds up in a leap over their heads, and comes down with his blow.
// Only his figure leaps: he can be struck where he stands. Whoever fights one hero stays on his feet, and one of the great never leaves the floor by more than a step.
public sealed partial class CreatureBody
{
    // Units.
    private const float Highest = 2.1f, HighestOfGreat = 1f;
    private const float OverHeads = 0.3f; // his chin: his body is seen as well
    private const float UnderCeiling = 0.2f;

    private const float LeastInHero = 0.25f, MostlyInHero = 0.45f; // of the width of his face: he comes down again, and leaps
    private const float ComesDownFor = 0.08f; // seconds: his weapon meets whoever stands there
    private const float LeapsUpBy = 14f; // units a second

    [Own] private float risen, risesTo; // units

    /// <summary>Units by which he is seen above himself, from now on.</summary>
    internal float RiseOverHeroes()
    {
        float over = tell is { Threatens: true, StrikesStill: false } && tell.SecondsLeft > ComesDownFor && MayRise ? HeightOverHeroes : 0f;
        risesTo = over > 0f ? MathF.Max(risesTo, over) : 0f;
        risen = over > 0f ? MathF.Min(risesTo, risen + LeapsUpBy * Clock.FrameDelta) : MathF.Max(0f, risen - Highest * Clock.FrameDelta / ComesDownFor);
        return risen;
    }

    /// <summary>A ball on a chain goes round its owner's hand, and strikes where it is seen.</summary>
    private bool MayRise => game.IsCouchCoop && !IsBoss && !IsBloat && !profile.IsFlyer && creature is { CurrentWeapon: not Flail, IsIncapacitated: false };

    /// <summary>Of those who hide his face where it would be now if he stood on the floor.</summary>
    private float HeightOverHeroes
    {
        get
        {
            if (Face is not { } face)
                return 0f;
            float lowest = face.Min.Y - risen, highest = face.Max.Y - risen, hidden = face.Width * (risen > 0f ? LeastInHero : MostlyInHero), over = 0f;
            foreach (var hero in db.faction_light.creaturesOnScreen)
            {
                if (hero.Exists() && hero.body is { BelongsToAPlayer: true, Face: { } his } body && body.Exists() && his.Min.Y < highest && his.Max.Y > lowest
                    && MathF.Min(face.Max.X, his.Max.X) - MathF.Max(face.Min.X, his.Min.X) > hidden)
                {
                    over = MathF.Max(over, his.Max.Y + OverHeads - lowest);
                }
            }

            return over == 0f ? 0f : MathF.Min(over, AirAbove(creature.IsElite ? HighestOfGreat : Highest));
        }
    }

    /// <summary>Where he is seen.</summary>
    private float AirAbove(float highest)
    {
        var own = ColliderBounds;
        float upToHead = UnderCeiling + own.Height * 0.5f;
        return Physics.CircleCast(own.Centre.PlusX(glider.Aside), Vector2.UnitY, highest + upToHead, own.Width * 0.4f, Layer.Block_Bitmask).First is { } ceiling
            ? Math.Clamp(ceiling.Distance - upToHead, 0f, highest) : highest;
    }
}
