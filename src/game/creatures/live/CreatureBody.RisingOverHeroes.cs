namespace Cindervale;

// Whoever is about to strike is seen, wherever heroes stand: if they leave his figure no place beside them, as two do between whom he is, he winds up in a leap over their heads, and comes down with
// his blow. Only his figure leaps: he can be struck where he stands.
public sealed partial class CreatureBody
{
    // Units.
    private const float Highest = 2.1f;
    private const float OverHeads = 0.3f; // his chin: his body is seen as well
    private const float UnderCeiling = 0.2f;

    private const float LeastInHero = 0.3f, MostlyInHero = 0.6f; // of the width of his face: from there on he leaps, and as high as he has to
    private const float ComesDownFor = 0.08f; // seconds: his weapon meets whoever stands there
    private const float LeapsUpBy = 14f; // units a second

    [Own] private float risen, risesTo; // units

    /// <summary>Units by which he is seen above himself, from now on.</summary>
    internal float RiseOverHeroes()
    {
        bool isUp = tell is { Threatens: true, StrikesStill: false } && tell.SecondsLeft > ComesDownFor && MayRise;
        risesTo = isUp ? MathF.Max(risesTo, HeightOverHeroes) : 0f; // never down and up again
        risen = isUp ? MathF.Min(risesTo, risen + LeapsUpBy * Clock.FrameDelta) : MathF.Max(0f, risen - Highest * Clock.FrameDelta / ComesDownFor);
        return risen;
    }

    /// <summary>A ball on a chain goes round its owner's hand, and strikes where it is seen.</summary>
    private bool MayRise => !IsBoss && !IsBloat && !profile.IsFlyer && creature is { CurrentWeapon: not Flail, IsIncapacitated: false };

    private float HeightOverHeroes
    {
        get
        {
            if (Face is not { } face)
                return 0f;
            var own = ColliderBounds;
            face = OfBody(face);
            float aside = own.Centre.X + glider.StandsAside, wished = 0f;
            foreach (var hero in db.faction_light.creaturesOnScreen)
            {
                if (!hero.Exists() || hero.body is not { BelongsToAPlayer: true, Face: { } his } body || !body.Exists())
                    continue;
                float shared = MathF.Min(face.Max.X + aside, his.Max.X) - MathF.Max(face.Min.X + aside, his.Min.X);
                float covered = Math.Clamp((shared / face.Width - LeastInHero) / (MostlyInHero - LeastInHero), 0f, 1f);
                if (covered > 0f && his.Min.Y < face.Max.Y && his.Max.Y + OverHeads - face.Min.Y is > 0f and < Highest + OverHeads and var missing)
                    wished = MathF.Max(wished, missing * covered);
            }

            return wished <= risesTo ? wished : MathF.Min(wished, AirAbove(own));
        }
    }

    private static float AirAbove(in Box own) => Physics.CircleCast(own.Centre, Vector2.UnitY, Highest + UnderCeiling + own.Height * 0.5f, own.Width * 0.2f, Layer.Block_Bitmask).First is { } ceiling
        ? MathF.Max(0f, ceiling.Distance - UnderCeiling - own.Height * 0.5f) : Highest;
}
