namespace Cindervale;

// One of the great doesn't stay where he was struck: whom his roar has thrown off sees him come after it in one leap, burning, to a marked place beside where that hero will stand, and his blow comes as
// he lands. With a wall behind him he comes over the hero's head, to the free side, and else in turn over it and before it. Who shoots leaps to where his next way begins.
public sealed partial class CreatureAI
{
    private const float LeastWayAfterRoar = 2.6f; // units: nobody would take less for a leap

    /// <summary>Who rushes past the hero goes elsewhere by himself.</summary>
    private bool LeapsOverRoar()
    {
        if (!Body.motion.StillRoars || !ComesOn || !FightsDuel || IsCommitted || HandIsEmpty || Weapon is Flail || CanRush
            || !Body.HasAFootOnRock || !jumpTimer.IsDone || cheats.enemiesStandStill.isEnabled || visiblePlayerCreature is not { body: { } hero })
        {
            return false;
        }

        if (Weapon is RangedWeapon)
        {
            (comesOnAgain, comesOver) = (false, false);
            return LeavesToShoot();
        }

        if (StandsForFeat && GoesBackForFeat())
            return Flies; // else he burns at once

        cameOver = (IsCornered || !cameOver) && LeapBesideHero(isBeyond: true, FarthestOverHero);
        if (!cameOver && !(MathF.Abs(hero.PlaceAfterHurl.X - Centre.X) > LeastWayAfterRoar && LeapBesideHero(isBeyond: false, FarthestOverHero)))
            return false;
        (comesOnAgain, comesOver) = (false, false);
        return true;
    }
}
