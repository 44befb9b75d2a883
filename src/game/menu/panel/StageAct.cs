namespace Cindervale;

/// <summary>Who is on the stage of the menu besides the hero.</summary>
public enum StagePartner : byte { Nobody, Kitten, KittenBehind, Friend, Smith, Toad, Chest, Wheel }

/// <summary>What happens there at a moment.</summary>
public enum StageCue : byte
{
    Swing, Leap, Shot, TakesBottle, Drinks, NextWeapon, PreviousWeapon, ChestOpens, ChestCloses, ToadBursts, ToadReturns,
    FriendArrives, HammerRises, HammerSinks,
}

/// <summary>
/// What the stage of the menu shows for an action or a setting, again and again. It obeys the settings itself: where blood is off, the same blow draws none. So
/// one act serves all settings that are seen in it.
/// </summary>
/// <param name="Round">Seconds until it begins anew.</param>
/// <param name="Cues">In the order of their times, which are seconds, too.</param>
public sealed record StageAct(float Round, params (float At, StageCue Cue)[] Cues)
{
    public StagePartner Partner { get; init; } = StagePartner.Kitten;

    /// <summary>Where the hero stands, in units from the middle.</summary>
    public float Place { get; init; } = -1.2f;

    /// <summary>Units a second; below 0 to the left. Whoever leaves the stage comes back on the other side.</summary>
    public float Walk { get; init; }

    /// <summary>In which room he stands; null for that of the page.</summary>
    public StageRoom? Room { get; init; }

    /// <summary>What stands beside him as it would in a room. What can't be seen there leaves its place to the partner.</summary>
    public DungeonRoomObjectID Thing { get; init; }

    public bool HoldsShield { get; init; }
    public bool HasSoot { get; init; }

    /// <summary>Where that is meant. Elsewhere one wants to read.</summary>
    public bool ShakesPanel { get; init; }

    public static readonly StageAct Waiting = new(10f);

    /// <summary>For runs of several.</summary>
    public static readonly StageAct WaitingWithFriend = new(10f) { Partner = StagePartner.Friend };

    /// <summary>Once, and then they wait together.</summary>
    public static readonly StageAct FriendArrives =
        new(float.MaxValue, (0f, StageCue.FriendArrives), (1.7f, StageCue.Leap)) { Partner = StagePartner.Friend, Place = 1.3f };

    /// <summary>Whenever he is about to strike, he sees who sits on his anvil.</summary>
    public static readonly StageAct SmithCannotWork =
        new(6f, (1.5f, StageCue.HammerRises), (3.2f, StageCue.HammerSinks)) { Partner = StagePartner.Smith, Place = -2f };

    /// <summary>Whatever the keys are good for, one after the other.</summary>
    public static readonly StageAct Exercising = new(7f, (0.6f, StageCue.Leap), (2.4f, StageCue.Swing), (3f, StageCue.Swing), (4.4f, StageCue.NextWeapon))
    {
        Partner = StagePartner.KittenBehind,
        Place = 0f,
    };

    private static readonly StageAct
        walksLeft = new(10f) { Walk = -3f, Partner = StagePartner.Nobody },
        walksRight = new(10f) { Walk = 3f, Partner = StagePartner.Nobody },
        leaps = new(1.7f, (0.2f, StageCue.Leap)),
        leapsOn = new(1.02f, (0f, StageCue.Leap)),
        opens = new(3f, (0.5f, StageCue.ChestOpens), (2.7f, StageCue.ChestCloses)) { Partner = StagePartner.Chest, Place = -0.9f },
        strikes = new(1.5f, (0.3f, StageCue.Swing)) { Partner = StagePartner.Toad, Place = -1f },
        shakes = strikes with { ShakesPanel = true },
        strikesOn = new(0.42f, (0f, StageCue.Swing)) { Partner = StagePartner.Toad, Place = -1f },
        slays = new(2.2f, (0.3f, StageCue.Swing), (0.36f, StageCue.ToadBursts), (1.7f, StageCue.ToadReturns)) { Partner = StagePartner.Toad, Place = -1f },
        holds = new(1.6f, (0.1f, StageCue.Shot)) { Partner = StagePartner.KittenBehind, Place = -0.5f, HoldsShield = true },
        drinks = new(2.4f, (0.3f, StageCue.TakesBottle), (1.1f, StageCue.Drinks)),
        takesNext = new(0.9f, (0.3f, StageCue.NextWeapon)),
        takesPrevious = new(0.9f, (0.3f, StageCue.PreviousWeapon)),
        chooses = new(0.8f, (0.1f, StageCue.NextWeapon)) { Partner = StagePartner.Wheel, Place = 0f },
        waitsInSoot = new(10f) { HasSoot = true };

    /// <summary>Who is not named here has nothing that a hero could show.</summary>
    public static StageAct Of(InputActionID action) => action switch
    {
        InputActionID.Creature_MoveWest => walksLeft,
        InputActionID.Creature_MoveEast => walksRight,
        InputActionID.Creature_Jump => leaps,
        InputActionID.Creature_Interact => opens,
        InputActionID.Creature_Attack => strikes,
        InputActionID.Creature_RaiseShield => holds,
        InputActionID.Creature_QuickHeal => drinks,
        InputActionID.Creature_EquipPreviousItem => takesPrevious,
        InputActionID.Creature_EquipNextItem => takesNext,
        InputActionID.WeaponSelector_Show or InputActionID.WeaponSelector_Up or InputActionID.WeaponSelector_Down or InputActionID.WeaponSelector_Left
            or InputActionID.WeaponSelector_Right => chooses,
        _ => Waiting,
    };

    /// <inheritdoc cref="Of(InputActionID)"/>
    public static StageAct Of(OptionID option) => option switch
    {
        OptionID.Blood or OptionID.ShowFloatingText or OptionID.ShakeCameraOnHit or OptionID.ParticleDensity or OptionID.UsePostProcessingEffects
            or OptionID.UIScale or OptionID.WeaponInfo_MinimizeWhenAttacking => strikes,
        OptionID.ShakeUIOnHit => shakes,
        OptionID.DebrisLimit or OptionID.DecalLimit => slays,
        OptionID.ShowSootParticles => waitsInSoot,
        OptionID.HoldToAttack => strikesOn,
        OptionID.HoldToJump => leapsOn,
        OptionID.WeaponInfo_MinimizeWhenJumping => leaps,
        OptionID.WeaponInfo_MinimizeWhenUsingShield => holds,
        OptionID.QuickHeal_ShowButton_HealthPercentageThreshold => drinks,
        OptionID.AutoEquipLoot => opens,
        OptionID.Mouse_Wheel_WeaponQuickSwap or OptionID.Keyboard_WeaponShortcuts => takesNext,
        OptionID.Mouse_Wheel_WeaponSelector or OptionID.WeaponSelector_Layout or OptionID.WeaponSelector_Dynamic_SortBy
        or OptionID.Inventory_AddNewWeaponsToSelector => chooses,
        _ => Waiting,
    };
}
