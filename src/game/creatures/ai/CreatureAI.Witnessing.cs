namespace Cindervale;

// Nobody strolls on while a friend is struck beside him: he stops, turns to the fight, and sooner sets out for it.
public sealed partial class CreatureAI
{
    private const float WitnessesWithin = 6f; // units, if he sees his friend
    private const float HearsBesideHim = 4.5f; // units: also around an edge
    private const float HearsBurstWithin = 7.5f; // likewise
    private const float LooksAtBlowFor = 0.8f; // seconds

    private const float StandsInAweFor = 1.5f; // likewise: until he has lain there for a moment
    private const float SeesStarsFor = 2f; // likewise, from then on

    private float witnessedAt = float.NegativeInfinity, awedUntil = float.NegativeInfinity; // game time

    /// <summary>One of the great has fallen: nobody threatens in that moment, whatever he has to answer or had begun.</summary>
    private bool IsInAwe => Clock.Time < awedUntil;

    /// <summary>The moment belongs to the heroes: no shot that flies already wounds them in it, be it their own.</summary>
    internal static void ShowGreatFall(Creature slain)
    {
        Projectile.EndShotsAtHeroes();
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (!hero.Exists())
                continue;
            hero.WinDuel(slain);
            hero.SpareFromHeroes(StandsInAweFor);
            hero.Spare(GreatEnd.HoldsBreathFor + GreatFall.Lasts);
        }

        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe != slain)
                foe.ai.StandInAwe();
        }
    }

    /// <summary>He lies there, and his people see it: for a moment all of them are beside themselves, and easy to mow down.</summary>
    internal static void ShowThatGreatLies(Vector2 there)
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, IsElite: false, IsKitten: false, IsBoss: false, body: { IsDoingBloatSequence: false, CenterPointPosition: var place } body } || WayOut(place, there) >= 1f)
                continue;
            body.inCrowd?.ComeForward();
            foe.BecomeStunned(SeesStarsFor);
        }
    }

    private void StandInAwe()
    {
        awedUntil = Clock.Time + StandsInAweFor;
        if (!creature.IsControlledByDevice || Body.IsDoingBloatSequence)
            return;
        if (!Body.profile.IsFlyer && Weapon is { IsBusySwinging: true } weapon)
            weapon.ResetToDefaultState();
        ForgetAttack();
        OnThrownByBlast();
        if (!getsOut)
            (landing, column) = (null, null);
    }

    /// <summary>Until he lies, nobody comes nearer: all look there, and flyers hang in the air.</summary>
    private bool WatchesFall()
    {
        if (!IsInAwe || !game.greatEnd.IsFalling || Flies || Body.IsDoingBloatSequence)
            return false;
        if (Body is { profile.IsFlyer: true, IsFlung: false, thisRigidbody: var flyer })
            flyer.Velocity *= MathF.Max(0f, 1f - CatchesItself * Clock.FrameDelta);
        TurnToIfNotTurning(game.greatEnd.Place.X);
        return true;
    }

    private void ShowBlowToFriends()
    {
        foreach (var friend in db.faction_dark.CreaturesInFight)
        {
            if (friend != creature && friend.Exists() && friend is { IsAlive: true, ai: { Enabled: true } ai })
                ai.WitnessBlow(Body);
        }
    }

    /// <summary>A hero has struck a friend, or slain him.</summary>
    internal void WitnessBlow(CreatureBody struck)
    {
        if (!Enabled || !IsStrolling || creature.IsIncapacitated || creature.creatureStruct is { aiOverride: CreatureAIOverride.StayStillUntilEnemyIsSeen } && !hasSeenEnemy)
            return;
        float distance = Vector2.Distance(struck.CenterPointPosition, Centre);
        if (distance > WitnessesWithin || distance > HearsBesideHim && !Body.CanSeeTransform(struck.eyePoint, Check.FrontAndBehind))
            return;
        if (Clock.Time - witnessedAt > StaysWary)
        {
            if (!helpTimer.HasDuration || helpTimer.SecondsRemaining is > EliteHearsFor and <= HearsBeforeHeComes)
                helpTimer.SetNewDuration(EliteHearsFor);
            witnessedAt = Clock.Time;
        }

        StopAndLookAt(struck.CenterPointPosition.X);
    }

    /// <summary>Whoever strolls there hears it around each corner, and looks.</summary>
    internal static void ShowBurst(Vector2 place)
    {
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe is { IsAlive: true, ai: { } ai } && Vector2.Distance(place, ai.Centre) < HearsBurstWithin)
                ai.LookAtBurst(place);
        }
    }

    private void LookAtBurst(Vector2 place)
    {
        if (Enabled && IsStrolling && !creature.IsIncapacitated && !Body.profile.IsFlyer && creature.creatureStruct is not { aiOverride: CreatureAIOverride.StayStillUntilEnemyIsSeen })
            StopAndLookAt(place.X);
    }

    private void StopAndLookAt(float x)
    {
        turnsEast = x > Centre.X; // where he goes on afterwards
        Turn(CreatureAIState.PauseBeforeTurning, LooksAtBlowFor);
        TurnToIfNotTurning(x);
    }
}
