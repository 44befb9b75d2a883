namespace Cindervale;

// How it answers somebody who goes on striking it: else one key would hold it, just out of its reach, until it is dead.
public sealed partial class CreatureAI
{
    private const int MostWithoutAnswer = 3; // blows
    private const float SameRow = 0.6f; // seconds from one of them to the next

    // Seconds.
    private const float AfterHeavyHit = 0.4f; // nothing comes of it
    private const float BetweenStaggers = 0.45f; // longer than that: many heavy hits don't hold it, either
    private const float AfterReeling = 0.6f;
    private const float BetweenReels = 1.3f; // of many light hits
    private const float AfterLightHit = 0.32f; // of whoever aims, as seldom

    private const float RemembersBlow = 5f;

    private const float HalfWay = 0.5f; // of the warning

    private const float Beat = 1.3f; // seconds for a step out and one in
    private const float AirAfterBlow = 1.4f; // units
    public const float StepToAndFro = 0.8f; // units

    private const int BlowsToFall = 2; // in a row
    private const float FallsFor = 0.8f; // seconds until it may leap up again
    private const float RoomToFall = 1.2f; // units
    private static readonly Vector2 push = new(5f, 1f); // units a second

    private const float RoomToLand = 2f; // units
    private static readonly Vector2 hop = new(6f, 4f); // units a second

    private readonly Timer struckTimer = new();
    private readonly Timer staggerTimer = new();
    private readonly Timer reelTimer = new();
    private readonly Timer aimTimer = new();
    private readonly Timer answerTimer = new();
    private int blowsTaken;

    /// <summary>Its flame is halfway up: no hit keeps it from stepping in any more.</summary>
    private bool IsSetOnBlow => Body.tell is { IsShowing: true } && tellTimer.PercentageDone >= HalfWay && !WaitingForWeaponToFinish;

    /// <summary>Whoever strikes it from beside or above: it looks at him and answers, before it looks for a better place.</summary>
    private CreatureBody? Attacker => struckTimer.IsRunning && !bodyIs.StandingOnEnemy ? visiblePlayerCreature?.body : null;

    /// <summary>A hero has struck or shot it, and it has not struck since: it comes before those who only wait.</summary>
    private bool OwesAnswer => answerTimer.IsRunning;

    /// <summary>Units that it keeps between itself and a hero after its blow. It steps to and fro there: nobody fights a post.</summary>
    public float? AirWhileResting => !IsAtLeisure ? null
        : IsOutOfBreath ? AirAfterBlow
        : (Clock.Time / Beat + creature.NetID.ushortValue * 0.37f) % 1f < 0.5f ? AirAfterBlow : AirAfterBlow + StepToAndFro;

    /// <summary>Then it has to walk up to him again; only a scythe strikes from there.</summary>
    private bool IsAtLeisure =>
        Enabled && state == CreatureAIState.Pursuing && !restTimer.IsDone && (restTimer.PercentageDone < 0.5f || IsOutOfBreath || Weapon is ScytheWeapon) && !IsCommitted;

    /// <summary>Whoever rests has rested enough after the third blow in a row: he leaps out of it, if he can, and announces his own.</summary>
    private void CountBlowsTaken()
    {
        if (!creature.creatureStruct.localLastHitInfo.itemID.IsMeleeWeapon())
            return;
        blowsTaken = struckTimer.IsRunning ? blowsTaken + 1 : 1;
        struckTimer.SetNewDuration(SameRow);
        FallIntoShaft();
        if (blowsTaken < MostWithoutAnswer || IsSetOnBlow)
            return;
        bool isDark = Body.tell is not { IsShowing: true }; // what still glows of the last blow is no warning of the next
        if (isDark && !restTimer.IsDone && Weapon is not Flail)
            restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        if (visiblePlayerCreature is { body: { } hero })
            BreakLoose(hero.CenterPointPosition.X);
    }

    /// <summary>Whoever is struck above a shaft goes down there, and doesn't leap back at once. With one foot on the edge he stands through one blow.</summary>
    private void FallIntoShaft()
    {
        var centre = Centre;
        if (Body.IsGrounded || Body.IsBoss || Body.profile.IsFlyer || visiblePlayerCreature is not { body: { } hero } || !IsFree(centre, centre.PlusY(-RoomToLand)))
            return;
        float away = centre.X < hero.CenterPointPosition.X ? -1f : 1f;
        if (Body.HasAFootOnRock && IsFree(centre, centre.PlusX(away * RoomToFall))) // or it is between two walls
        {
            if (blowsTaken < BlowsToFall)
                return;
            Body.thisRigidbody.Velocity = push with { X = push.X * away };
        }

        jumpTimer.SetNewDuration(FallsFor);
        astarTimer.SetNewDuration(FallsFor);
    }

    /// <summary>Back or, before a wall, past whoever strikes it.</summary>
    private void BreakLoose(float heroX)
    {
        if (!Body.IsGrounded || creature.IsIncapacitated || Body.IsBoss || WaitingForWeaponToFinish || !leapTimer.IsDone || cheats.enemiesStandStill.isEnabled)
            return;
        float away = Centre.X < heroX ? -1f : 1f;
        if (CanLand(away))
        {
            Body.thisRigidbody.Velocity = hop with { X = hop.X * away };
        }
        else if (Body.HasRoomToJump && CanLand(-away))
        {
            Jump();
            Body.thisRigidbody.Velocity -= new Vector2(away * hop.X, 0f);
        }
        else
        {
            return;
        }

        leapTimer.SetNewDuration(BetweenLeaps);

        // No wall, no trap and no edge.
        bool CanLand(float side)
        {
            var place = Centre.PlusX(side * RoomToLand);
            return IsFree(Centre, place) && !IsFree(place, place.PlusY(-RoomToLand));
        }
    }

    /// <summary>A heavy hit puts the next blow off, whatever it strikes with, though it doesn't spare anybody its answer: it rests less afterwards.</summary>
    /// <param name="isHeavy">Else it aims, or is great and has had enough light ones for a moment.</param>
    /// <param name="reels">It takes longer.</param>
    private void Stagger(bool isHeavy, bool reels)
    {
        if ((isHeavy ? staggerTimer : reels ? reelTimer : aimTimer).IsRunning || !PutBlowOff(reels ? AfterReeling : isHeavy ? AfterHeavyHit : AfterLightHit))
            return;
        aimTimer.SetNewDuration(BetweenReels);
        if (!isHeavy && !reels)
            return;
        staggerTimer.SetNewDuration(BetweenStaggers);
        reelTimer.SetNewDuration(BetweenReels);
    }

    /// <param name="seconds">Until it may land.</param>
    /// <returns>False if it threatens nobody, or can't be stopped any more.</returns>
    internal bool PutBlowOff(float seconds)
    {
        if (Body.tell is not { IsShowing: true } tell || Weapon is not { } weapon || !LetsGoOfBlow(weapon))
            return false;
        tell.Falter();
        float left = MathF.Min(seconds - weapon.WindUp, TellDuration), before = MathF.Max(tellTimer.SecondsRemaining, 0f);
        if (before >= left)
            return true;
        waited += left - before;
        tellTimer.SetDurationAndPercentageDone(TellDuration, 1f - left / TellDuration);
        return true;
    }

    /// <returns>False if there is none, or it can't be stopped any more.</returns>
    private bool LetsGoOfBlow(Weapon weapon)
    {
        if (weapon.SecondsUntilBlow == null)
            return burstsDone == 0 ? !glowsOnUntilWeaponRests : StrikesAgain;
        if (!weapon.CanBeTakenBack || device.isOnline) // others see it coming already
            return false;
        weapon.ResetToDefaultState();
        Body.attackAgain = glowsOnUntilWeaponRests = false;
        if (burstsDone == 0) // it was the last one before a rest
        {
            burstsDone = blowsOfLastRow;
            restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        }

        burstsDone--;
        StrikesAgain = burstsDone > 0;
        if (StrikesAgain)
            Wait(CreatureAIState.WaitingToAttackAgain, MeleePause);
        else
            state = CreatureAIState.Pursuing;
        return true;
    }
}
