namespace Cindervale;

// Forces, and how single things behave.
public partial class RulesetParams
{
    // Forces.
    public float ExplosionForce_Tiny { get; init; } = 0.5f; // of whatever is no grenade
    public float ExplosionExtraYForce_Tiny { get; init; }
    public float ExplosionForce_Grenade { get; init; } = 3f;
    public float ExplosionExtraYForce_Grenade { get; init; } = 1f;
    public float OnHitCreature_UpwardForceIfGrounded { get; init; } = 1.75f;
    public float OnHitCreature_UpwardForceIfMidAir { get; init; } = 0.925f;
    public float Zavivu_SmallBounceForce { get; init; } = 0.5f; // turns it
    public float Zavivu_MinimumCreatureOrShieldBounceForce { get; init; } = 2.5f;
    public float Zavivu_MinimumWallBounceForce { get; init; } = 1.25f;

    // Single things.
    public bool Grenade_DecreaseBouncinessAfterCreatureCollision { get; init; } = true;
    public bool FlailsCanHitEnemiesInLockedAreas { get; init; }
    public bool RoomMods_ProjectileSizesAffectPlayers { get; init; } = true;
    public bool RoomMods_ProjectileSpeedsAffectPlayers { get; init; } = true;
    public byte Blessing_Multishot_Chance { get; init; } = 50; // percent
    public bool CouchCoop_GoldCollectedIsGivenToEveryPlayer { get; init; } = true;
    public bool CouchCoop_HeartsCollectedHealEveryPlayer { get; init; } = true;
    public float Boomerang_MultishotMaxDistance { get; init; } = 3.25f; // from one enemy to the next, halved; 0 or less for no limit
}
