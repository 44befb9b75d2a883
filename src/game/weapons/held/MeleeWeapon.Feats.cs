namespace Cindervale;

// What one of the great does with a blade from afar: he winds up and strikes as the feat says, and something else begins where the blade comes down.
public partial class MeleeWeapon
{
    /// <summary>How he is seen to strike for it.</summary>
    internal virtual GreatBlow? BlowOfFeat => null;

    /// <summary>Seconds for which the blade stays where it has struck, and he at it.</summary>
    private protected virtual float FeatLasts => Swing.restTime;

    /// <summary>Whomever the blade itself reaches then.</summary>
    private protected virtual bool StrikesInFeat => true;

    /// <summary>It comes down now, on each machine.</summary>
    private protected virtual void BeginFeat() { }

    /// <summary>Of what leaves the blade then.</summary>
    internal (Color Light, Color Core) ColorsOfFeat => (ElementID is ElementID.Null or ElementID.Physical ? ColorOfBlow : Magic.Color, CoreOfBlow);

    /// <summary>What has left the blade meets a hero, and hurts him as the blade does.</summary>
    /// <param name="from">Whence it has come.</param>
    /// <param name="at">Where it meets him.</param>
    /// <returns>False if his shield has stopped it.</returns>
    internal bool StrikeFromAfar(Creature hero, Vector2 from, Vector2 at)
    {
        if (creature is not { creatureStruct: var record } owner || hero.body is not { } body)
            return true;
        var blob = new DamageBlob(record.AlterantTracker, itemID, ElementID, DamageSource.Generic);
        if (hero.CanBlockDamageFromXPosition(from.X))
        {
            hero.CurrentShield!.OnBlockedDamage(blob.amount, owner, row);
            return false;
        }

        var bloodType = body.bloodType;
        if (!hero.creatureStruct.ReceiveDamage(owner, from, blob, null, new LastHitInfo(itemID, ElementID, record.factionID)))
            return true;
        game.SplashBloodAndCreateDecal(at, bloodType);
        ShowHit(at, hero, blob.isCrit);
        game.ShowHitSparks(at, HitSparks);
        return true;
    }
}
