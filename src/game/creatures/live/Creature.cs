namespace Cindervale;

/// <summary>
/// A creature as it stands in the room. It joins its record, which outlives it, its body, which is seen and pushed, its will, and the player who
/// leads it. It has no step of its own: the body's frame is the creature's frame, see <c>CreatureBody.Frame.cs</c>.
/// </summary>
public sealed partial class Creature : CinderBehaviour
{
    public const float FlinchDuration_Default = 0.15f; // seconds
    public const float EliteHeadScale = 1.5f;

    // How many particles souls leave behind.
    public const int SoulSparkleAmount_40 = 40;
    public const int SoulSparkleAmount_30 = 30;

    // On the same object.
    public CreatureAI ai = null!;
    public InputActionRecordPlayer recordPlayer = null!;
    public TrapDamageNullifier trapDamageNullifier = null!;
    public HunterMarkSystem hunterMarkSystem = null!;
    public HealthRegenTicker healthRegenTicker = null!;
    public AlterantRebuilder alterantRebuilder = null!;

    [Own] public CreatureStruct creatureStruct = null!;
    [Own] public CreatureBody? body;

    /// <summary>Null for enemies, and for those who play on another machine.</summary>
    [Own] public Player? player;

    [Own] public SoulGroup? soulGroup;

    // What it holds.
    [Own] public InventoryItem? instantiatedMainInventoryItem;
    [Own] public Shield? instantiatedShield;
    [Own] public TemporaryItem? instantiatedTemporaryItem;

    /// <summary>It is dying or dead; taken back when it stands up again.</summary>
    [Own] public bool hasBeenSlain;

    /// <summary>The one whom it follows.</summary>
    [Own] public Creature? parentCreature;

    [Own] public readonly List<Creature> minions = [];

    private WeaponWheel2? weaponWheel2;

    public PlayerStruct? PlayerStruct => creatureStruct.parentNetIDDatabase?.GetPlayerStruct(creatureStruct.parentPlayerNetID);
    public NetID NetID => creatureStruct.netID;
    public CreatureTemplate? Template => CreatureTemplate.Get(creatureStruct.creatureTemplateID);
    public Ruleset? Ruleset => creatureStruct.Ruleset;
    public HUD? HUD => player.Exists() ? player.hud : creatureStruct?.HUD; // friends elsewhere have small panels
    public VoiceBox? VoiceBox => body.Exists() ? body.voiceBox : null;
    public Collider? EngineCollider => body.Exists() ? body.MainCreatureCollider.thisCollider : null;

    #region Who it is

    public bool IsAlive => creatureStruct.IsAlive;
    public bool IsHurtAndAlive => creatureStruct is { IsAlive: true, HasFullHealth: false };
    public Faction? Faction => Faction.Get(creatureStruct.factionID);
    public Faction? OpposingFaction => Faction?.OpposingFaction;
    public bool TriggersTraps => !IsKitten && Faction is { TriggersTraps: true };
    public bool IsNPC => Template is { isNPC: true };
    public bool IsBoss => creatureStruct.isBoss;
    public bool IsElite => creatureStruct.isElite;
    public bool IsKitten => body.Exists() && body.IsKitten;
    public bool IsBackerKitten => creatureStruct.backerKittenNumber != 0;
    public bool IsZavivu => body.Exists() && body.IsZavivu;
    public bool IsMinion => parentCreature.Exists();
    public bool BelongsToAPlayer => creatureStruct.BelongsToAPlayer;

    /// <summary>This machine decides what it does.</summary>
    public bool IsControlledByDevice => player.Exists() || ai.Enabled && device.HasAIAuthority;

    #endregion
    #region What it can do now

    public bool IsFacingX(float worldX) => body.Exists() && body.IsFacingX(worldX);
    public bool IsStandingOnSomethingSolidOrAboutToBe => body.Exists() && (body.IsStandingOnSomethingSolid || body.IsAboutToBeGrounded);

    /// <summary>Nobody shows a blow the back of a shield. Straight from above, it holds.</summary>
    public bool CanBlockDamageFromXPosition(float x)
    {
        if (!ShieldIsRaised || !body.Exists())
            return false;
        float centre = body.CenterPointPosition.X;
        return body.IsFacingWest ? x <= centre : x >= centre;
    }

    public bool CanReceiveDamageFromTrap(Trap trap)
    {
        if (IsBackerKitten || IsKitten && DifficultyMode.Get(game.currentGameStruct.difficultyID) is { IsCuddly: true })
            return false;
        return trapDamageNullifier.DamageIsAllowedFromTrap(trap);
    }

    public WeaponWheel2 WeaponWheel2 => weaponWheel2.Exists() ? weaponWheel2 : weaponWheel2 = WeaponWheel2.Make(this);
    public bool HasWeaponWheel2 => weaponWheel2.Exists();
    public bool WeaponWheelIsShowing => weaponWheel2.Exists() && weaponWheel2.IsShowing;
    public bool IsUsingWeaponSelector => WeaponWheelIsShowing;

    #endregion

    public void SetHasBeenSlain(bool value) => hasBeenSlain = value;

    /// <summary>The creature that another machine said it aims at. Null if nobody, or if it is not there any more.</summary>
    public Creature? GetAimTarget_Creature(int index, bool targetMustBeInFront, bool requiresLineOfSight)
    {
        if (creatureStruct.aimTargetNetIDs[index] is not { HasValue: true } netID)
            return null;
        if (game.currentGameStruct.netIDDatabase.GetCreatureStruct(netID)?.creature is not { } target || !target.Exists() || !target.body.Exists())
            return null;
        if (targetMustBeInFront && !IsFacingX(target.body.CenterPointPosition.X))
            return null;
        return requiresLineOfSight && !LineOfSight.CreatureCanSeeCreature(this, target) ? null : target;
    }

    public override string ToString() => $"{creatureStruct.creatureTemplateID} {NetID}";
}
