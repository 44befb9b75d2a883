namespace Cindervale;

// Who may be hurt by it, and how one sees that.
public partial class Projectile
{
    private const float WidthOfRim = 0.09f, WidthOfBomb = 0.06f, WidthOfNext = 0.17f; // units
    private const float LinesOfLobbed = 0.75f; // of those around other shots: they would be wider than what they surround
    private const float StrikesWithin = 0.4f; // seconds: then, of all that is around a hero, this is seen first
    private const float PaleInFlight = 0.75f; // of what foes have shot or thrown, whatever its magic
    private const float ComesBackWithin = 5f, ComesBackIn = 0.9f; // units, seconds
    private const float TimeToAnswer = CreatureTell.LeastFlame; // from when a hero's own burns: as long as foes do
    private const float LeavesWithin = 0.3f; // seconds: a bomb that is still beside its hero then was held up
    private const float NearBlast = 4f; // units: farther away it is cold
    private const float BesideBlast = 0.6f; // units from its edge to the middle of a hero
    private const float LastMoment = 0.9f; // seconds: in them, a hero gets out of the blast of his own bomb
    private const float FallsWithin = 0.7f; // seconds
    private const float AtArmsLength = 0.12f; // seconds
    private const int LooksAhead = 12;
    private const float BeforeFace = 2.5f; // units between their middles, at most
    private const float Berth = 0.3f; // units: what passes so close is meant, too
    private const float LightOfLarge = 0.5f, ColorOfLarge = 0.6f; // of a hero's own: what foes shoot is seen before it
    private const float LightOfHarmless = 0.5f; // of a foe's that has flown through whom it would have struck
    private const float LineOfFlames = 0.55f; // of a hero's own line: a wider one fills the gaps between them
    private const float WidthOfWaiting = 0.03f; // units, around a bomb beside one that bursts first

    private const int OrderOfLook = 2, BehindHeroes = short.MinValue + 3; // before its trail; its rim lies below
    private const int BeforeWaiting = 2; // of the bomb that bursts first

    /// <summary>Of bombs: around all whom the blast will strike. What bursts on whom it touches needs none: its outline says it.</summary>
    protected BlastRing? ring;

    /// <summary>0 to 1, of a bomb: so dim it is, while another beside it bursts first.</summary>
    protected float waits;

    private static readonly Color dim = Color.Hex("#8a7088");

    private bool isBehindSlain;
    private NetID flownThrough; // a hero who was spared

    /// <summary>
    /// What may hurt a hero burns like a foe who is about to strike, whoever has thrown it, and lies before all who fight there; but whatever is larger than usual and all
    /// that the great have shot would hide a hero, and lies behind him, and bombs leave his face free. A boomerang burns until it has struck or passed them all, and comes home dim and small. What a hero has thrown himself has a thin line in the cool colour of his own, and lies behind
    /// him, also on its way back to his hand, until it turns on him: then that line is red, and all else stays as it was, or nobody would know his own ball. What foes have shot or thrown is pale: else it looks like a hero's own, or like a piece of whoever stands behind it. A hero's own that is larger than usual is
    /// as clear as glass in his colour, and lies behind all foes: their fire is seen before it.
    /// </summary>
    protected void ShowDanger()
    {
        var (hot, pale) = (CreatureTellProfile.Red.glowColor, CreatureTellProfile.Red.eyeColor);
        bool burns = ThreatensHeroes;
        bool blinks = profile.IsLobbed;
        bool isLarge = size.scale > 1f && (FactionIsLight || !profile.IsLobbed), isClear = isLarge && FactionIsLight && !(burns && blinks), isHarmless = !burns && !FactionIsLight && (IsBoomerang || flownThrough.HasValue);
        bool isEdge = isPassing && !burns;
        isBehindSlain = WouldHideSlain;
        rim.Enabled = burns;
        burnsSince = !burns ? float.PositiveInfinity : MathF.Min(burnsSince, Clock.Time);
        rim.Width = ActsLikeGrenade ? float.Lerp(WidthOfBomb, WidthOfWaiting, waits) : WidthOfRim;
        rim.Color = ActsLikeGrenade && FactionIsLight ? ColorOfOwner : Color.Blend(hot, CreatureTellProfile.embers, ActsLikeGrenade ? MathF.Max(waits, 1f - BlastRing.Nearness(Object.Position, within: NearBlast)) : 0f); // its ring warns him
        rim.Core = blinks || IsBoomerang ? rim.Color : pale; // around what is pale itself
        look.Flash = isClear ? ColorOfOwner.WithAlpha(ColorOfLarge)
            : burns && !blinks && !FactionIsLight ? pale.WithAlpha(PaleInFlight) : default;
        ShowMagic();
        look.SortingLayer = (isClear || isEdge) && !burns ? SortingLayers.HeroesBlows
            : isBehindSlain ? SortingLayers.Projectiles
            : (burns || IsBoomerang && !FactionIsLight) && !blinks && !isLarge && !isOfTheGreat ? SortingLayers.Shots
            : !burns ? SortingLayers.Projectiles
            : FactionIsLight ? SortingLayers.Blades
            : blinks && waits == 0f ? SortingLayers.Shots
            : SortingLayers.Heroes; // behind them, but before all others
        look.SortingOrder = (look.SortingLayer == SortingLayers.Heroes ? BehindHeroes : OrderOfLook) + (ActsLikeGrenade && waits == 0f ? BeforeWaiting : 0);
        rim.SortingOrder = look.SortingOrder - 1;
        look.Tint = Color.Blend(Color.White, dim, waits).WithAlpha(isHarmless ? LightOfHarmless : isEdge ? LightOfPassing : IsStray ? LightOfStray : isClear ? LightOfLarge : 1f);
        rim.SortingLayer = look.SortingLayer;
        if (isHarmless)
        {
            HideTrail();
            ShrinkOnceHarmless();
        }

        (ownRim.Enabled, ownRim.SortingLayer) = (FactionIsLight && !burns && look.Enabled, look.SortingLayer);
        ownRim.Color = ownRim.Core = isEdge ? Color.Blend(ColorOfOwner, Widgets.Ink, DarkOfPassing) : ColorOfOwner;
        ownRim.Width = isEdge ? WidthOfPassing : IsStray ? WidthOfStray : WidthOfOwnRim * (HasTongues ? LineOfFlames : 1f);
    }

    /// <summary>While all stands still at the end of one of the great, no bomb of a foe lies before him.</summary>
    private bool WouldHideSlain => !FactionIsLight && game.greatEnd.HoldsBreath && Vector2.Distance(Object.Position, game.greatEnd.Place) < BeforeFace;

    /// <summary>A bomb lies before all that a hero holds, but never on his face, nor on that of the great one who has thrown it.</summary>
    private void SpareFaces()
    {
        look.NotOn = null;
        if (look.SortingLayer != SortingLayers.Shots)
            return;
        float nearest = BeforeFace;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !hero.Exists() || !body.Exists() || Vector2.Distance(body.CenterPointPosition, Object.Position) is var distance && distance >= nearest)
                continue;
            (look.NotOn, nearest) = (body.headRenderer, distance);
        }

        if (look.NotOn == null && isOfTheGreat)
            look.NotOn = Owner?.body?.headRenderer;
    }

    protected void ShowRing(float secondsLeft) => ring!.Show(
        !rim.Enabled ? 0f : FactionIsLight || IsOneOfMany ? 1f : BlastRing.Nearness(Object.Position), secondsLeft, waits: waits, isOneOfMany: IsOneOfMany);

    /// <summary>Of a hero's outline: on a couch, everybody sees whose it is.</summary>
    protected Color ColorOfOwner => Owner?.body?.rim?.Color ?? db.couchCoopPlayerProfile_singleplayer.heroOutlineColor;

    /// <summary>
    /// What foes lob at a hero through the rock, or from above the picture, would be seen too late: a line shows on whom it falls. So it does when a hero's own comes down on him:
    /// he looks at his foes.
    /// </summary>
    private void WarnOfFall()
    {
        if (isBeingDestroyed)
            return;
        if (FactionIsLight)
        {
            if (rim.Enabled && Owner?.body is { } thrower)
                AimWarning.Show(Object, Object.Position, thrower.CenterPointPosition, secondsLeft: 0f);
            return;
        }

        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !hero.Exists() || !body.Exists() || !WillMeet(body, FallsWithin))
                continue;
            var (place, victim) = (Object.Position, body.CenterPointPosition);
            comesFromHiding |= Camera.Main is { } camera && !camera.Shows(place) || Physics.LineCast(victim, place, Layer.Block_Bitmask).Any;
            if (comesFromHiding)
                AimWarning.Show(Object, place, victim, secondsLeft: 0f);
            return;
        }
    }

    private bool ThreatensHeroes
    {
        get
        {
            if (ProjectileStruct is not { } record)
                return false;
            if (IsPartOfFeat)
                return true;
            if (FactionIsLight)
                return MayTurnOnHeroes && launchedAt < Clock.Time && Owner?.NetID != flownThrough && TurnsOnHeroes(record); // in the frame of the throw it has no way yet
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.creature is { } hero && hero.Exists() && record.CanHitCreatureBasedOnFaction(hero) && !hitCreatureNetIDs.Contains(hero.NetID) && hero.NetID != flownThrough)
                    return true;
            }

            return false;
        }
    }

    /// <summary>What a hero has thrown himself spares those who could not see it turn on them, such as a ball off a wall at arm's length.</summary>
    public bool HasWarned => !MayTurnOnHeroes || Clock.Time - burnsSince >= TimeToAnswer;

    /// <summary>Nor does it strike a hero who has just struck himself.</summary>
    public virtual bool Spares(Creature creature) => creature.BelongsToAPlayer && (!HasWarned || MayTurnOnHeroes && creature.SecondsSparedByHeroes > 0f);

    /// <summary>
    /// Whoever has just been struck sees it fly on, faint from then on: it neither leaps off him nor strikes him later, though it may fall as fast as he does. His shield
    /// stops it all the same.
    /// </summary>
    private bool FliesThrough(Creature creature)
    {
        if (creature.ShieldIsRaised || IsTurnedAwayBy(creature))
            return false;
        bool isSpared = creature.IsSpared || !FactionIsLight && creature is { IsDucking: true, Faction.IsDark: true }; // a friend of whoever has shot it
        if (!isSpared || IsBoomerang && (FactionIsLight || !creature.IsSpared)) // a hero's comes back, and strikes then
            return isSpared || creature.NetID == flownThrough;
        if (creature.NetID != flownThrough)
        {
            flownThrough = creature.NetID;
            if (creature.IsSpared)
                creature.body?.LetPass(Velocity);
            PassThrough(creature);
            Velocity = velocity; // what bounces has already met him
            ShowDanger();
        }

        return true;
    }

    /// <summary>What would end in one of the great, or turn around there, meets him while he roars: one sees and hears that it doesn't hurt him.</summary>
    private bool IsTurnedAwayBy(Creature creature) => FactionIsLight && (profile.destroyOnCreatureCollision || IsBoomerang && ProjectileStruct is { IsReturningToOwner: false })
        && creature is { IsElite: true, BelongsToAPlayer: false, IsSpared: true };

    private bool MayTurnOnHeroes => FactionIsLight && !profile.FliesStraight;

    /// <summary>
    /// A hero's own ball hurts him when a wall or the floor has thrown it back, a bomb that he has lobbed when it falls on his head, and others whoever stands beside
    /// them. Nobody would see that while they look like those that he has just thrown.
    /// </summary>
    private bool TurnsOnHeroes(ProjectileStruct record)
    {
        if (ActsLikeGrenade)
            return WillBurstOnAHero(SecondsLeft, alsoIfItLeaves: !record.ownerTimer.IsRunning || record.ownerTimer.SecondsElapsed > LeavesWithin);
        if (Owner is not { SecondsSparedByHeroes: <= 0f, body: { BelongsToAPlayer: true } thrower } || !thrower.Exists())
            return false;
        if (CurvesThroughAir)
            return WillMeet(thrower, FallsWithin, record.ownerTimer.SecondsRemaining);
        var way = thrower.CenterPointPosition - Object.Position;
        return !record.ownerTimer.IsRunning && way.LengthSquared() < ComesBackWithin * ComesBackWithin && Vector2.Dot(way, Velocity) > 0f
            && !Physics.LineCast(Object.Position, thrower.CenterPointPosition, Layer.Block_Bitmask).Any // in a pit below him it endangers nobody
            && BouncingWay.PassesBy(thrower.CenterPointPosition, Object.Position, Velocity, profile, record.isBouncy, ComesBackIn); // nor where it leaps over him, or ends before
    }

    /// <summary>One who stands in the blast now, and whom it would not spare.</summary>
    /// <param name="seconds">Until it bursts.</param>
    /// <param name="alsoIfItLeaves">Or else it has just been thrown, and flies off; but perhaps somebody throws it back.</param>
    private bool WillBurstOnAHero(float seconds, bool alsoIfItLeaves)
    {
        if (seconds >= LastMoment)
            return false;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } hero && hero.Exists() && body.Exists() && hero.SecondsSparedByHeroes <= seconds
                && body.ColliderBounds.IsWithin(GrenadeExplosionRadius, Object.Position)
                && (alsoIfItLeaves || Vector2.Dot(body.CenterPointPosition - Object.Position, Velocity) >= 0f))
            {
                return true;
            }
        }

        return false;
    }

    protected bool IsBesideAHero()
    {
        const float Near = GrenadeExplosionRadius + BesideBlast;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } hero && hero.Exists() && body.Exists()
                && Vector2.DistanceSquared(body.CenterPointPosition, Object.Position) < Near * Near)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Shot at arm's length, it has struck before anybody has looked from its owner to it: until then he stays as he was.</summary>
    internal void KeepOwnerWhite()
    {
        if (!FactionIsLight && !ActsLikeGrenade && !isBeingDestroyed && FliesFor < AtArmsLength && Owner?.body?.tell is { } tell
            && (FliesFor == 0f || tell.StrikesStill) && StrikesAHeroWithin(AtArmsLength - FliesFor))
        {
            tell.StrikeStill();
        }
    }

    private bool StrikesAHeroWithin(float seconds)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } hero && hero.Exists() && body.Exists() && WillMeet(body, seconds))
                return true;
        }

        return false;
    }

    /// <param name="body">Of somebody who stays where he is.</param>
    /// <param name="within">Seconds.</param>
    /// <param name="harmlessFor">Seconds in which it passes through him.</param>
    private bool WillMeet(CreatureBody body, float within, float harmlessFor = 0f)
    {
        var reach = body.ColliderBounds.Enlarged(circleCollider.WorldRadius + Berth);
        var (place, way) = (Object.Position, Velocity);
        float gravity = profile.FliesStraight ? 0f : Physics.Gravity;
        for (int i = 0; i <= LooksAhead; i++)
        {
            float seconds = within * i / LooksAhead;
            if (seconds >= harmlessFor && reach.Contains(place + way * seconds - new Vector2(0f, 0.5f * gravity * seconds * seconds)))
                return true;
        }

        return false;
    }
}
