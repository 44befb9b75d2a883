namespace Cindervale;

// Whomever one of the great has thrown back sees the next blow announced before he has landed: its flame climbs over the roar, and whoever has a blade comes after him meanwhile.
public sealed partial class CreatureAI
{
    private const float BurnsOverRoarFor = 0.6f; // seconds until that blow
    private const float ComesAfterHero = 3f; // units more than his blade reaches

    /// <summary>He has just roared, and the hero whom that has thrown will be where he can strike him.</summary>
    private bool BurnsOverRoar => Body.motion.StillRoars && visiblePlayerCreature is { body: { } hero }
        && (Weapon is MeleeWeapon { SwingsPrimitively: true } blade ? blade.ReachesAfterStep(hero, ComesAfterHero) : IsCloseEnoughToAttack);

    /// <summary>Whatever is left of his rest: a roar ends it.</summary>
    private void ThreatenOverRoar()
    {
        if (state != CreatureAIState.Pursuing || IsCommitted || !WeaponIsReady || !BurnsOverRoar)
            return;
        StartTell(sendNetworkMessage: true);
        if (Body.tell is not { IsShowing: true })
            return;
        restTimer.SetDurationAndPercentageDone(restTimer.Duration, percentageDone: 1f);
        tellTimer.SetNewDuration(MathF.Max(tellTimer.Duration, BurnsOverRoarFor));
    }
}
