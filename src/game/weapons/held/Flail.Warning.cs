namespace Cindervale;

// A foe's flail circles for seconds, and most rounds hurt nobody. Ball and owner burn while it is on its way to a hero, and are calm otherwise.
public sealed partial class Flail
{
    private const float Foreseen = 0.5f; // seconds
    private const float Step = 0.025f, SmallStep = 0.008f;
    private const float LongestPass = 0.15f;
    private const float FlaresUpIn = 0.06f;
    private const float CoolsDownIn = 0.05f;
    private const float NearMiss = 0.25f; // units
    private const float KeepsToSide = 0.2f; // units, until the arrow goes out: it doesn't flicker over a hero's head
    private const float LeastWarning = 0.36f; // seconds, also for whoever runs into it
    private const float KeepsArrowFor = 0.1f; // seconds: either of them may hop

    // Units from the middle of the hero, towards the side on which it will meet him: over his head, and down behind his back.
    private static readonly Vector2 startOfArrow = new(-0.9f, 1.1f), endOfArrow = new(1.15f, 0.45f), archOfArrow = new(0.6f, 0.9f);

    // Of a foe's flames: near the stick they would hide its owner, and of several balls one looks at the first.
    private const float SizeAtStick = 0.5f, Size = 0.75f;
    private const float FullSizeAt = 1.6f; // units of chain
    private const float LightOfSecond = 0.75f, LightOfLater = 0.3f;
    private const float GrowsIn = 0.1f; // seconds

    /// <summary>Behind the ball, and much larger: red, and before it a pale line.</summary>
    public Sprite[] flames = [];

    /// <summary>
    /// Over a hero whom it will meet behind his back when he turns to its owner. It always has the same shape, wherever the ball is, in stone or not: only the side matters,
    /// for a shield has to be there.
    /// </summary>
    public ArchedArrow way = null!;

    private float heat; // 0 to 1
    private float comesFirst; // 0 to 1
    private float burntFor; // seconds
    private float untilHit = float.PositiveInfinity; // seconds
    private CreatureBody? threatened;
    private bool comesFromBehind;
    private readonly Timer arrowTimer = new();

    /// <summary>It meets him before the chain is as long as the way to his middle.</summary>
    public override float WindUp => creature?.ai.visiblePlayerCreature is { body: { } hero }
        ? WeaponStruct_Flail.SecondsOutTo(Math.Clamp(Vector2.Distance(rotator.Position, hero.CenterPointPosition)
            - hero.ColliderBounds.Width * 0.5f - ballCollider.Radius - NearMiss, 0f, WeaponStruct_Flail.MaxChainLength))
        : 0f;

    /// <summary>Without end while it passes everybody by.</summary>
    public override float? SecondsUntilBlow => IsThrown ? untilHit : null;

    /// <summary>It will meet a hero, wherever it is now.</summary>
    public bool Burns => heat > 0.5f;

    /// <summary>It passes him by, and is calm: he sees stars, or could not yet answer the last blow.</summary>
    private bool Spares(Creature hero, float inSeconds) =>
        hero.IsAffectedByStunDebuff || MathF.Max(hero.SecondsToAnswer, cooldowns.SecondsLeft(hero.NetID)) > inSeconds;

    private void Warn(WeaponStruct_Flail record)
    {
        bool isFoes = creature is { creatureStruct.factionID: FactionID.Dark } && record.chainLength > 0f;
        untilHit = isFoes ? SecondsUntilItMeetsHero(record) : float.PositiveInfinity;
        bool willMeetHero = float.IsFinite(untilHit);
        burntFor = willMeetHero ? burntFor + Clock.FrameDelta : 0f;
        float change = willMeetHero ? Clock.FrameDelta / FlaresUpIn : -Clock.FrameDelta / CoolsDownIn;
        SetHeat(isFoes ? Math.Clamp(heat + change, 0f, 1f) : 0f);
        if (willMeetHero && comesFromBehind)
            arrowTimer.SetNewDuration(KeepsArrowFor);
        else if (willMeetHero)
            arrowTimer.Reset();
        way.Enabled = arrowTimer.IsRunning && threatened.Exists();
        if (CreatureBody?.tell is not { } tell)
            return;
        tell.weaponBurnsInstead = way.Enabled;
        if (isFoes)
            tell.Calm = 1f - heat;
    }

    /// <summary>Where he is by now: those of two flails lie in one place.</summary>
    private void PlaceArrow()
    {
        if (!way.Enabled || !threatened.Exists())
            return;
        var (hero, side) = (threatened.CenterPointPosition, new Vector2(MathF.Sign(threatened.CenterPointPosition.X - rotator.Position.X), 1f));
        (way.From, way.To, way.Arch) = (hero + startOfArrow * side, hero + endOfArrow * side, archOfArrow * side);
    }

    private void StopWarning()
    {
        (untilHit, burntFor) = (float.PositiveInfinity, 0f);
        arrowTimer.Reset();
        way.Enabled = false;
        CreatureBody?.tell?.weaponBurnsInstead = false;
    }

    /// <summary>Ball and flames are larger than a hero's head: one sees them around him, and whom they hit.</summary>
    protected override SortingLayer LayerOfThreat => SortingLayers.Danger;

    private void SetHeat(float value)
    {
        heat = value;
        float size = float.Lerp(SizeAtStick, Size, MathF.Min(1f, (FlailStruct?.chainLength ?? 0f) / FullSizeAt));
        float asSecond = float.Lerp(LightOfSecond, LightOfLater, Math.Clamp((untilHit - CreatureTell.LeastFlame) / GrowsIn, 0f, 1f));
        float step = Clock.FrameDelta / FlaresUpIn;
        comesFirst = Math.Clamp(CreatureBody?.tell is { IsSoonest: false } ? 0f : 1f, comesFirst - step, comesFirst + step);
        for (int i = 0; i < flames.Length; i++)
        {
            flames[i].Enabled = heat > 0f;
            flames[i].Tint = flames[i].Tint.WithAlpha(heat * float.Lerp(i == 0 ? asSecond : 0f, 1f, comesFirst));
            flames[i].Object.LocalScale = new Vector2(size);
        }
    }

    private float SecondsUntilItMeetsHero(WeaponStruct_Flail record)
    {
        var drift = CreatureBody!.OwnVelocity;
        float reach = ballCollider.Radius + NearMiss;
        float foreseen = isOnItsWay ? WeaponStruct_Flail.SecondsOutTo(WeaponStruct_Flail.MaxChainLength) : Foreseen;
        for (float seconds = 0f; seconds <= foreseen; seconds += Step)
        {
            var place = PlaceIn(record, seconds).PlusX(drift.X * seconds);
            foreach (var hero in db.faction_light.creaturesOnScreen)
            {
                if (!hero.Exists() || hero.body is not { BelongsToAPlayer: true } body || Spares(hero, seconds))
                    continue;
                var (bounds, run) = (body.ColliderBounds, body.OwnVelocity.X * seconds);
                if (IsNear(place, bounds, reach) || run != 0f && IsNear(place.PlusX(-run), bounds, reach))
                {
                    (threatened, comesFromBehind) = (body, ComesFromBehind(record, body, seconds));
                    return seconds;
                }
            }
        }

        return float.PositiveInfinity;
    }

    /// <summary>It flies half a unit in a frame, so this needs smaller steps. A shield has to be where it comes from.</summary>
    private bool ComesFromBehind(WeaponStruct_Flail record, CreatureBody hero, float from)
    {
        var bounds = hero.ColliderBounds;
        float drift = CreatureBody!.OwnVelocity.X - hero.OwnVelocity.X, seconds = MathF.Max(0f, from - Step);
        var place = PlaceIn(record, seconds).PlusX(drift * seconds);
        var before = place;
        for (float end = from + LongestPass; seconds < end && !IsNear(place, bounds, ballCollider.Radius); seconds += SmallStep)
            (before, place) = (place, PlaceIn(record, seconds).PlusX(drift * seconds));
        return (before.X - bounds.Centre.X) * MathF.Sign(bounds.Centre.X - rotator.Position.X) > (way.Enabled ? -KeepsToSide : 0f);
    }

    /// <summary>The ball, if its owner stays.</summary>
    private Vector2 PlaceIn(WeaponStruct_Flail record, float seconds)
    {
        var way = Turn.Direction(90f - 360f * (PartOfTurn(record) + seconds / RotationRate)) * record.ChainLengthIn(seconds);
        return BeforeStone(rotator.Parent!.ToWorld(rotator.LocalPosition + way));
    }

    private static bool IsNear(Vector2 place, in Box body, float reach) =>
        Vector2.DistanceSquared(place, Vector2.Clamp(place, body.Min, body.Max)) < reach * reach;
}
