namespace Cindervale;

/// <summary>
/// What is made of a death: nothing of a common bloat's, a moment of any foe's, more of that of the last one in a room, most of that of an elite, a boss, or the last hero. The
/// clock belongs to all heroes, so it goes on but for <see cref="FightEnd"/>: only the slain, what he leaves behind, and the figure of whoever struck take their time, and the next key ends that.
/// </summary>
/// <param name="stop">Seconds for which both figures stand still.</param>
public sealed record Triumph(float stop)
{
    private const float SizeBelow = 1.3f;
    private const float BesideDanger = 0.4f; // of its size
    private const float SameRow = 4f; // seconds from one kill to the next
    private const int LongestRow = 2; // before the one that comes next
    private const float LargerEach = 0.3f, HigherEach = 0.12f, DarkerEach = 0.1f; // times the size and pitch of the first one, and of its night
    private const float NightOfThird = 0.6f;
    private const float LastsLonger = 0.2f, BreathOfThird = 0.6f; // seconds

    private static readonly Color lightOfOthers = Color.Hex("#ffe9b0"); // poison or a trap has slain him

    public static readonly Triumph none = new(FloatConsts.StopOfLastBlow);

    private static readonly Triumph overFoe = new(0.14f)
    {
        night = 0.35f,
        moment = "foeFalls",
        givesWay = true,
        sound = static () => db.foeFallsSound,
    };

    private static readonly Triumph overFight = new(0.17f)
    {
        slowFor = 0.4f,
        force = 2.5f,
        breath = 0.3f,
        night = 0.35f,
        moment = "foeFalls",
        endsFight = true,
        sound = static () => db.foeFallsSound,
    };

    private static readonly Triumph overRoom = overFight with
    {
        spread = 1.25f,
        moment = "lastFoeFalls",
        words = "lastFoeSlain",
        sound = static () => db.lastFoeFallsSound,
    };

    private static readonly Triumph overElite = new(GreatEnd.HoldsBreathFor)
    {
        slowFor = 0.55f,
        force = 4f,
        spread = 1.6f,
        breath = 0.9f,
        silence = 1.1f,
        words = "eliteSlain",
        isGreat = true,
        sound = static () => db.eliteFallsSound,
    };

    private static readonly Triumph overBoss = new(GreatEnd.HoldsBreathFor)
    {
        slowFor = 0.9f,
        force = 5f,
        spread = 1.9f,
        breath = 1.2f,
        silence = 1.8f,
        words = "eliteSlain",
        isGreat = true,
        sound = static () => db.bossFallsSound,
    };

    private static readonly Triumph overParty = new(0.35f)
    {
        slowFor = 1f,
        hangs = true,
        force = 3f,
        night = 0.8f,
        nightLasts = 3f, // until the letters bring their own
        moment = "lastHeroFalls",
    };

    /// <summary>Seconds after the stop, until his pieces and his gold fly as fast as any.</summary>
    public float slowFor { get; private init; }

    /// <summary>His pieces fall slowly as well.</summary>
    public bool hangs { get; private init; }

    /// <summary>Units per second by which his pieces fly apart, and up.</summary>
    public float force { get; private init; }

    /// <summary>How much further his gold flies.</summary>
    public float spread { get; private init; } = 1f;

    /// <summary>Seconds in which nobody begins to threaten a hero.</summary>
    public float breath { get; private init; }

    /// <summary>How dark the room becomes around him meanwhile; 1 is black.</summary>
    public float night { get; private init; }

    /// <summary>Seconds after the stop; null for half of the slow flight.</summary>
    private float? nightLasts { get; init; }

    /// <summary>How it is told: a name in <see cref="FloatingTextProfile.all"/>. Null if it is hardly worth it.</summary>
    public string? words { get; private init; }

    /// <summary>One of assets/effects/moments.md.</summary>
    private string? moment { get; init; }

    /// <summary>Then <see cref="GreatEnd"/> shows all of it.</summary>
    public bool isGreat { get; private init; }

    /// <summary>Nobody near fights on: then <see cref="FightEnd"/> takes the colours for a moment.</summary>
    private bool endsFight { get; init; }

    /// <summary>Its light is small while something else is about to hurt a hero: what comes is louder than what is over.</summary>
    private bool givesWay { get; init; }

    private Func<SoundEffectProfile>? sound { get; init; }

    /// <summary>Seconds in which the music makes room for it.</summary>
    private float silence { get; init; }

    /// <summary>How fast the figure of whoever struck goes on, so that it stands still as long as that of his foe.</summary>
    public float Pace => none.stop / stop;

    public static Triumph Over(Creature slain)
    {
        if (slain.BelongsToAPlayer)
            return device.isOnline || game.currentGameStruct.AnyPlayerCreatureStands ? none : overParty;
        if (slain.creatureStruct is not { factionID: FactionID.Dark, IsKitten: false } foe || foe is { creatureBodyID: CreatureBodyID.Bloat, isElite: false })
            return none;
        return foe.isBoss ? overBoss : foe.isElite ? overElite : IsLastOfRoom(slain) ? overRoom : game.fightEnd.IsEndedBy(slain) ? overFight : overFoe;
    }

    /// <summary>One of the great has lost a third of his health: from the other end of the room one sees how far this fight has come.</summary>
    /// <param name="great">He lives on.</param>
    /// <param name="at">His middle.</param>
    public static void ShowThird(Creature great, Vector2 at)
    {
        LetHeroesBreathe(BreathOfThird); // also those whom this machine doesn't show
        if (!db.faction_dark.creaturesOnScreen.Contains(great))
            return;
        game.particles.Play("greatOneBreaks", at, size: SizeBesideDanger(great), color: great.LightOfLastHit);
        game.nightOfTriumph.ShowFor(at, NightOfThird, FloatConsts.StopOfBreakingTheGreat + LastsLonger);
    }

    private static float SizeBesideDanger(Creature struck) => FightWatch.SomethingThreatens(besides: struck) ? BesideDanger : 1f;

    /// <summary>Whoever a hero slays within moments of the one before is larger, and sounds higher, from the third on no more than that one.</summary>
    internal static float SizeInRow(Creature slain) => 1f + LargerEach * PlaceInRow(slain);

    private static int PlaceInRow(Creature slain) => slain.Slayer is { BelongsToAPlayer: true } hero ? Math.Clamp(hero.killsInRow - 1, 0, LongestRow) : 0;

    private static void CountKill(Creature slain)
    {
        if (slain.Slayer is not { BelongsToAPlayer: true } hero)
            return;
        hero.killsInRow = Clock.Time - hero.lastKillAt < SameRow ? hero.killsInRow + 1 : 1;
        hero.lastKillAt = Clock.Time;
    }

    private static bool IsLastOfRoom(Creature slain)
    {
        foreach (var other in db.faction_dark.creaturesInRoom)
        {
            if (other != slain && other.Exists() && other is { IsAlive: true, IsKitten: false })
                return false;
        }

        return true;
    }

    /// <param name="slain">Who falls now.</param>
    /// <param name="at">His middle.</param>
    public void Begin(Creature slain, Vector2 at)
    {
        if (moment == null && !isGreat)
            return;
        CountKill(slain);
        int place = PlaceInRow(slain);
        if (breath > 0f)
            LetHeroesBreathe(breath); // also those whom this machine doesn't show
        if (isGreat)
            game.greatEnd.SweepAway(slain, at, GreatEnd.HoldsBreathFor);
        if (!slain.BelongsToAPlayer && !db.faction_dark.creaturesOnScreen.Contains(slain))
            return;
        var hit = slain.creatureStruct.localLastHitInfo;
        var weapon = slain.BelongsToAPlayer ? null : WeaponRow.Get(hit.itemID);
        if (isGreat)
            game.greatEnd.Begin(slain, at, weapon?.LightOf(hit.elementID, slain.Striker) ?? lightOfOthers, sound!());
        else
            game.particles.Play(moment!, at, size: slain.body!.motion.ShareOfBurst * (givesWay && (game.contacts.ShowsDeath || FightWatch.SomethingThreatens(besides: slain)) ? BesideDanger : SizeInRow(slain)), color: weapon?.LightOf(hit.elementID, slain.Striker));
        if (place > 0 && !isGreat && !slain.BelongsToAPlayer)
            game.particles.Play("foeFallsInRow", at, size: SizeInRow(slain), color: weapon?.LightOf(hit.elementID, slain.Striker));
        if (endsFight && weapon != null)
            game.fightEnd.Begin(slain, at, weapon.LightOf(hit.elementID, slain.Striker));
        if (weapon != null)
            ShowWeight(slain, weapon, hit.elementID);
        if (!isGreat)
            sound?.Invoke().PlaySofter(loudness: 1f, 1f + HigherEach * place);
        if (silence > 0f)
            Sounds.Music.StepBehind(silence);
        if (night > 0f)
            game.nightOfTriumph.ShowFor(at, night + DarkerEach * place, stop + (nightLasts ?? slowFor * 0.5f));
        if (words != null || slain.BelongsToAPlayer) // else the fight goes on
            game.currentGameStruct.netIDDatabase.GetCreatureStruct(hit.creatureThatDealtDamageNetID)?.creature?.body?.motion.RejoiceSoon();
    }

    private static void LetHeroesBreathe(float seconds)
    {
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
            player.Creature?.BeLeftAlone(seconds);
    }

    /// <summary>He no longer gives way to the blow, so the floor and the ear tell what it was.</summary>
    private static void ShowWeight(Creature slain, WeaponRow weapon, ElementID elementID)
    {
        var blow = slain.lastBlow;
        if ((blow.markBelow ?? weapon.markBelow) is { } markBelow && slain.body is { IsGrounded: true } body)
            game.particles.Play(markBelow, body.ColliderBottomWorldPosition, size: SizeBelow, color: Game.ColorOfMark(elementID, slain.Striker));
        if (weapon.hitSound == null) // whose own is heard anyway
            game.PlayGoreSound_OnHit(weapon.PitchOfHits * blow.pitch * Blow.PitchOfLast);
    }
}
