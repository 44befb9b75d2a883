namespace Cindervale;

// Nobody strikes a hero who sees stars. One of them stands over him and raises his weapon, slowly, as high as he can (BodyMotion.Towering.cs): the great one who fights him, else one with a blade. So the
// hero sees from his first star on who will strike him. That one winds up when the last star goes out, as always, and his blow comes when the hero could get away. All others close in on him meanwhile,
// step by step and from both sides, and fall back when he comes to.
public sealed partial class CreatureAI
{
    // Seconds.
    private const float ThreatensDazed = 0.37f; // before he comes to: his blow is there fifty pictures later
    private const float StepsUpToDazed = 0.25f; // before that
    private const float TimeToWake = 0.32f; // he has seen for a while who will strike him, and may leap or raise his shield before the blow has come down

    private const float AirToDazed = 0.7f; // units
    private const float EndOfRing = 2.3f, EndOfRingFromAfar = 3.5f; // units from middle to middle: it gets no narrower
    private const float HeightOfRing = 4.5f; // units: also from a ledge beside him
    private const float SpeedOfRing = 1.5f; // units a second
    private const float ShareOfRestBeside = 0.5f; // from then on he would come closer

    /// <summary>He has a hero who sees stars before him, and nothing to do.</summary>
    public bool Mocks => DazedHero != null;

    private Creature? DazedHero => (Enabled ? Watched?.creature : HeroInFront) is { IsAffectedByStunDebuff: true } hero ? hero : null;

    /// <summary>He is one of those who close in on a hero who sees stars.</summary>
    internal bool SurroundsDazed => DazedHero is { body.CenterPointPosition: var hero } && MathF.Abs(hero.Y - Centre.Y) < HeightOfRing && Vector2.Distance(Centre, hero) < EndOfLine;

    /// <summary>Seconds until the hero before him can act again.</summary>
    internal float DazedFor => MathF.Max(0f, -(DazedHero?.FreeSinceStun ?? 0f));

    /// <summary>He is the one of the great who fights him.</summary>
    private bool FightsDazed => creature.IsElite && !IsSecond && !Body.profile.IsFlyer && Weapon != null && DazedHero != null;

    /// <summary>Seconds until he threatens the hero who sees stars before him; null if he can't yet, or another one will.</summary>
    internal float? ThreatensDazedIn => (FightsDazed || !creature.IsElite && Weapon is MeleeWeapon { ZavivuBuzzsawModule: null }) && DazedHero is { body: { } body } hero
        && Vector2.Distance(Centre, body.CenterPointPosition) < (Weapon is RangedWeapon ? EndOfLine : SecondLine + Approach) && hero.IsFirstOverHim(creature)
        ? MathF.Max(0f, -hero.FreeSinceStun - ThreatensDazed) : null;

    /// <summary>It is close enough for its blow already, and there is still time for that.</summary>
    private bool WaitsAroundDazed => Enabled && state == CreatureAIState.Pursuing && !IsCommitted && Weapon is not Flail && visiblePlayerCreature is { body: { } hero } dazed
        && dazed.FreeSinceStun < -(ThreatensDazed + StepsUpToDazed) && Vector2.Distance(Centre, hero.CenterPointPosition) < SecondLine;

    private float AirAroundDazed => creature.IsElite || ThreatensDazedIn != null ? AirToDazed : AirToDazed + StepToAndFro;

    /// <summary>He takes no other step meanwhile.</summary>
    private bool ClosesInOnDazed()
    {
        if (!SurroundsDazed || ThreatensDazedIn != null || state != CreatureAIState.Pursuing || IsCommitted || IsOutOfStep || HasJustBeenHit
            || Body is not { KeepsDistance: true, pendingMovementDirection: Direction.None, requests.jump: false, HasAFootOnRock: true })
        {
            return false;
        }

        var toHero = DazedHero!.body!.CenterPointPosition - Centre;
        float way = toHero.X, left = MathF.Abs(way) - (FightsFromAfar && MathF.Abs(toHero.Y) < HeightOfStep ? EndOfRingFromAfar : EndOfRing);
        stepTo = Centre.X + (left > 0f && !Body.MeetsFriend ? MathF.CopySign(left, way) : 0f); // where he is, he stays
        SpeedOfStep = SpeedOfRing;
        return true;
    }

    /// <summary>Stars are a threat, and no pause: if nobody else comes for him, whoever has rested longest begins before they are gone.</summary>
    private bool RisesForDazed(Creature hero) => restTimer.IsRunning && !IsOutOfStep && hero.FreeSinceStun is < 0f and > -ThreatensDazed
        && !hero.IsToldOfNext && hero.IsFirstToRise(creature.NetID, ThreatensDazedIn != null ? float.NegativeInfinity : restTimer.SecondsRemaining);

    /// <summary>Whatever he was about, one of the great comes to the hero whom he fights, and neither pants nor goes elsewhere: what he has raised comes down from there.</summary>
    private bool StandsOverDazed()
    {
        if (!FightsDazed || state != CreatureAIState.Pursuing || IsCommitted || IsOutOfStep || Body.IsHelpless)
            return false;
        FindBreath();
        if (restTimer.PercentageDone < ShareOfRestBeside)
            restTimer.SetDurationAndPercentageDone(restTimer.Duration, ShareOfRestBeside);
        comesOver = comesOnAgain = false;
        if (!isNewWay)
            way = WayOfTheGreat.Plain;
        return true;
    }

    /// <summary>He has just begun to see stars: what it can still hold doesn't come before he can answer it, and what has only been announced begins anew.</summary>
    internal void HoldBlow()
    {
        if (Weapon is { SecondsUntilBlow: not null } weapon ? !weapon.CanBeTakenBack : !HasFlashed && !(TakesTurns && Body.tell is { IsShowing: true }))
            return;
        if (HasFlashed || Body.tell is { Threatens: true })
            Body.tell!.Burst();
        if (Enabled)
            LoseStep(0f);
        else
            TakeBlowBack();
    }
}
