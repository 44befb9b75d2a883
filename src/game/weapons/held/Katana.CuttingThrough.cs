namespace Cindervale;

// The feat of the great: the cut through the picture. He stands with his blade in its sheath, and a thin line leads from him through the hero to a free place beyond. Then he is there, with his back
// to him, and light has opened along the line. Where the hero was, two more lines cross, and open as the blade clicks back into its sheath. A shield that is held towards him ends it at the first.
public sealed partial class Katana
{
    // Seconds.
    private const float SeenFor = 0.7f; // the line, before he is gone
    private const float StaysFor = 0.45f; // likewise: from then on it follows nobody
    private const float SheathesIn = 0.64f; // from there to the click
    private const float StandsOnFor = 0.1f; // after it
    private const float NightOfCut = 0.6f, NightLastsFor = 1.5f; // the first one is a share of black

    // Units.
    private const float NearestOfCut = 2.8f, FarthestOfCut = 8.5f; // to the hero
    private const float Steepest = 0.5f; // units up or down for each to the side
    private const float FarthestBeyond = 4.5f, NearestBeyond = 2f, StepBeyond = 0.5f;
    private const float BeforeShieldOfHero = 1.4f;
    private const float HalfOfCut = 0.3f; // of what it strikes
    private const float LengthOfCrossing = 4.4f; // to each side
    private const float LeadsOn = 3.5f; // before him and beyond the end, as far as no rock stops it
    private const float FloorOfEnd = 1.8f; // below his middle

    private static readonly float[] crossings = [57f, 118f]; // degrees

    private Vector2 cutTo; // the middle of its owner, if he stood there
    private bool seesCut; // players do
    private Vector2 crossing;
    private float clicksAt; // game time
    private bool isSheathing;

    internal override string? WindUpOfFeat => "waitsSheathed";
    internal override GreatBlow? BlowOfFeat => GreatBlow.cutThrough;
    private protected override float FeatLasts => SheathesIn + StandsOnFor;

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero) =>
        CreatureBody is { } body && MathF.Abs(hero.X - from.X) is >= NearestOfCut and <= FarthestOfCut && MathF.Abs(hero.Y - from.Y) <= Steepest * MathF.Abs(hero.X - from.X) && FindEndOfCut(body, from, hero) != null;

    /// <summary>As far beyond the hero as there is room to stand. Whoever leaps over him draws no line up to the roof.</summary>
    private static Vector2? FindEndOfCut(CreatureBody body, Vector2 from, Vector2 hero)
    {
        var way = hero - from;
        float steepest = Steepest * MathF.Abs(way.X);
        way = Vector2.Normalize(way with { Y = Math.Clamp(way.Y, -steepest, steepest) });
        for (float beyond = FarthestBeyond; beyond >= NearestBeyond; beyond -= StepBeyond)
        {
            var end = hero + way * beyond;
            var bounds = Box.Around(end, body.ColliderBounds.Size);
            if (HasRoom(bounds) && Physics.LineCast(end, end.PlusY(-FloorOfEnd), Layer.Block_Bitmask).Any && !Physics.LineCast(from, end, Layer.Block_Bitmask).Any && !game.dungeonRoom.Endangers(bounds) && !game.dungeonRoom.IsOverPit(end) && !game.dungeonRoom.LeadsOut(end))
                return end;
        }

        return null;
    }

    /// <summary>Each frame.</summary>
    /// <returns>False if he leaps as always.</returns>
    private bool AnnounceCut(Creature foe, CreatureBody body)
    {
        Sheathe(body);
        if (!DoesFeat)
            return seesCut = false;
        float left = body.tell is { IsBurning: true } && !isSheathing ? foe.ai.SecondsUntilBlow : float.PositiveInfinity;
        if (left > SeenFor)
        {
            seesCut = false;
            return true;
        }

        var from = body.CenterPointPosition;
        if ((!seesCut || left > StaysFor) && foe.ai.VictimOfFeat?.body is { } hero && hero.Exists() && FindEndOfCut(body, from, hero.CenterPointPosition) is { } end)
        {
            if (!seesCut)
            {
                row.equipSound?.PlaySofter(LoudnessOfWarning, Blow.PitchOfLast);
                game.nightOfTriumph.ShowFor(hero.CenterPointPosition, NightOfCut, NightLastsFor);
            }

            (cutTo, seesCut) = (end, true);
        }

        if (!seesCut)
            return false;
        LinesOfCut.Of(body).Warn(0, from, LeadOn(from, cutTo), left, SeenFor);
        return true;
    }

    /// <returns>False if he has shown no line.</returns>
    private bool CutThrough()
    {
        if (!seesCut || creature is not { } owner || CreatureBody is not { } body)
            return false;
        seesCut = false;
        SetMeleeWeaponState(MeleeWeaponState.Down);
        swoosh.End();
        MakeCreatureHop();
        UpdateSeedFactoryIfNeeded();
        row.attackSound?.PlaySoundEffect();
        var (from, to, feet) = (body.CenterPointPosition, cutTo, body.BottomPointPosition - body.CenterPointPosition);
        var way = Vector2.Normalize(to - from);
        float heroAt = owner.ai.VictimOfFeat?.body is { } hero && hero.Exists() ? (hero.CenterPointPosition.X - from.X) / (to.X - from.X) : 0.5f;
        crossing = Vector2.Lerp(from, to, Math.Clamp(heroAt, 0f, 1f)); // whoever has leapt over the line comes down there
        var holder = FindShield(from, to);
        if (holder != null)
            to = holder.CenterPointPosition - way * MathF.Min(BeforeShieldOfHero, Vector2.Distance(from, holder.CenterPointPosition));
        var end = holder == null ? LeadOn(from, to) : to;
        LinesOfCut.Of(body).Open(0, LeadOn(to, from), end);
        if (owner.ai.Enabled)
            DoKatanaTeleport(owner, to + feet, to.X + way.X * BeforeShieldOfHero);
        owner.creatureStruct.AlterantTracker.OnFinishedCastingOrSwinging(game.seedFactory_generic, this);
        if (holder == null)
            (isSheathing, clicksAt) = (true, Clock.Time + SheathesIn);
        StrikeAlong(from, holder == null ? end : holder.CenterPointPosition, from.X);
        return true;
    }

    /// <summary>Until the click, at which all that crosses in the air opens.</summary>
    private void Sheathe(CreatureBody body)
    {
        isSheathing &= Clock.Time < clicksAt + StandsOnFor; // he was out of the picture meanwhile, and nobody has seen them
        if (!isSheathing)
            return;
        float left = MathF.Max(clicksAt - Clock.Time, 0f);
        isSheathing = left > 0f;
        var lines = LinesOfCut.Of(body);
        for (int i = 0; i < crossings.Length; i++)
        {
            var (from, to) = Crossing(i);
            if (isSheathing)
                lines.Warn(i + 1, from, to, left, SheathesIn);
            else
                lines.Open(i + 1, from, to);
        }

        BlastRing.TellWhoStandsIn(crossing, HalfOfCut, left);
        if (isSheathing)
            return;
        row.equipSound?.PlaySoundEffect();
        row.attackSound?.PlaySofter(loudness: 1f, PitchOfWarning);
        game.FeelBlast(crossing);
        for (int i = 0; i < crossings.Length; i++)
        {
            var (from, to) = Crossing(i);
            if (StrikeAlong(from, to, body.CenterPointPosition.X))
                return;
        }
    }

    private (Vector2 From, Vector2 To) Crossing(int which)
    {
        var way = Turn.Direction(crossings[which]) * LengthOfCrossing;
        return (EndAtRock(crossing, crossing - way), EndAtRock(crossing, crossing + way));
    }

    private static Vector2 EndAtRock(Vector2 from, Vector2 end) => Physics.LineCast(from, end, Layer.Block_Bitmask).First is { } rock ? rock.Point : end;

    private static Vector2 LeadOn(Vector2 from, Vector2 to) => EndAtRock(to, to + Vector2.Normalize(to - from) * LeadsOn);

    /// <summary>Who holds it towards him on that line.</summary>
    private static CreatureBody? FindShield(Vector2 from, Vector2 to)
    {
        foreach (var collider in Physics.InBox(AreaOf(from, to), Layer.Creature_Bitmask, triggers: false))
        {
            if (collider.Creature is { IsAlive: true, BelongsToAPlayer: true, body: { } body } hero && IsOn(body, from, to) && hero.CanBlockDamageFromXPosition(from.X))
                return body;
        }

        return null;
    }

    private bool StrikeAlong(Vector2 from, Vector2 to, float comesFrom)
    {
        bool hasStruck = false;
        foreach (var collider in Physics.InBox(AreaOf(from, to), Layer.Creature_Bitmask, triggers: false))
        {
            if (CreatureBody == null || collider.Creature is not { IsAlive: true, BelongsToAPlayer: true, body: { } body } hero || !body.Exists() || !IsOn(body, from, to))
                continue;
            hasStruck = true;
            OnSwungAtCreature(hero, body.CenterPointPosition with { X = comesFrom }, body.CenterPointPosition);
        }

        return hasStruck;
    }

    private static Box AreaOf(Vector2 from, Vector2 to) => new Box(Vector2.Min(from, to), Vector2.Max(from, to)).Enlarged(HalfOfCut);

    private static bool IsOn(CreatureBody body, Vector2 from, Vector2 to)
    {
        var (bounds, way) = (body.ColliderBounds, to - from);
        float part = Math.Clamp(Vector2.Dot(bounds.Centre - from, way) / MathF.Max(way.LengthSquared(), 1e-6f), 0f, 1f);
        return bounds.IsWithin(HalfOfCut, from + way * part);
    }
}
