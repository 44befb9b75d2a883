/*
 * Lists the bodies of the game as rows and finds them by id. A row names its id, its folder and a
 * set of sounds, and beyond that only what differs from the defaults of the profile. Some values
 * decide more than they say: a hover above 0 makes a flyer, with another weight, material and no
 * tell, and a folder below "enemy/" brings heroes' eyes unless the row sets its own colours.
 * Boss_Raven has the sounds of a flyer but no hover, so it stands on the floor. One id is written
 * in full because a class of this namespace has the same name and would be found first.
 */
using static Cindervale.CreatureBodyID;

namespace Cindervale;

public sealed partial class CreatureBodyProfile
{
    /// <summary>
    /// The order is footstep, exclamation, jump, hit and death, and null means silence: boots, for
    /// instance, make no sound when hit. These sets have to stand above the rows, because static
    /// fields are filled from top to bottom and a row built earlier would receive null. For the
    /// same reason a row should not use a static field of this class that is declared in another of
    /// its files, where the order is not fixed. Rows with the same set share one object.
    /// </summary>
    private static readonly CreatureSounds
        boots = new("step_stone", "hero_exclaim", "jump", null, "hero_death"),
        raider = new("step_stone", "warrior_alert", "jump", null, "warrior_fall"), // players who look so sound like heroes all the same
        paws = new("step_paw", "hero_exclaim", "jump", null, "hero_death"),
        mage = new("step_paw", "mage_alert", "jump", "mage_hit", "mage_fall"),
        warrior = new("step_stone", "warrior_alert", "jump", "warrior_hit", "warrior_fall"),
        small = new("step_paw", "small_alert", "jump", "small_hit", "small_fall"),
        toad = new("step_puddle", "toad_alert", "jump", "toad_hit", "toad_fall"),
        flyer = new(null, "flyer_alert", "flyer_wings", "flyer_hit", "flyer_fall"),
        bone = new("step_stone", "bone_alert", "jump", "bone_hit", "bone_fall"),
        brute = new("brute_step", "brute_alert", "jump", "brute_hit", "brute_fall"),
        dummy = new(null, null, null, "dummy_hit", "wood_break"),
        kitten = new("step_paw", "kitten_curious", "jump", "kitten_hurt", "kitten_distressed_long");

    /// <summary>The first four are those of players 1 to 4, and free from the start. New ones only at the end.</summary>
    public static readonly CreatureBodyProfile[] All =
    [
        new(Catbeast, "hero/cat_beast", paws) { speechSoundEffect = Voice("voice_cat"), canBeChosenDuringGameSetup = true },
        new(CrescentWarrior2, "enemy/crescent_warrior", warrior) { canBeChosenDuringGameSetup = true, heroesColors = CreatureFigure.heroic_warrior },
        new(FireMage2, "enemy/fire_mage", mage) { canBeChosenDuringGameSetup = true, heroesColors = CreatureFigure.heroic_mage },
        new(FlailKnight2, "enemy/flail_knight_b", warrior) { canBeChosenDuringGameSetup = true },

        new(Bandit, "hero/bandit", raider) { canBeChosenDuringGameSetup = true, relatedTaskID_characterUnlock = TaskID.UnlockCharacter_Bandit },
        new(BushidoGirl, "hero/bushido_girl", raider) { canBeChosenDuringGameSetup = true, relatedTaskID_characterUnlock = TaskID.UnlockCharacter_BushidoGirl },
        new(Ghoul, "hero/ghoul", bone) { canBeChosenDuringGameSetup = true, relatedTaskID_characterUnlock = TaskID.UnlockCharacter_Ghoul },
        new(GoatLord, "hero/goat_lord", raider) { canBeChosenDuringGameSetup = true, relatedTaskID_characterUnlock = TaskID.UnlockCharacter_Goatlord },
        new(Outlander, "enemy/outlander", small)
        {
            canBeChosenDuringGameSetup = true, relatedTaskID_characterUnlock = TaskID.UnlockCharacter_Outlander, heroesColors = CreatureFigure.heroic_outlander,
        },
        new(Leaper2, "enemy/leaper_b", small) { canBeChosenDuringGameSetup = true, relatedTaskID_characterUnlock = TaskID.UnlockCharacter_Leaper },

        new(Dog, "hero/dog", paws),
        new(Skeleton, "hero/skeleton", bone),
        new(LadyCindervale, "hero/lady_cindervale", boots)
        {
            speechSoundEffect = Voice("voice_lady"), speechBubbleColors = SpeechBubbleColorProfile.Hostess, inHand = "weapon/cindervale_wand",
        },
        new(MrBigguns, "hero/mr_bigguns", paws)
        {
            speechSoundEffect = Voice("voice_cat"), speechBubbleColors = SpeechBubbleColorProfile.Animal, size = new(1.1f, 1.6f),
        },
        new(Merchant, "hero/merchant", paws) { speechSoundEffect = Voice("voice_merchant") },
        new(Guard, "hero/guard", warrior) { speechSoundEffect = Voice("voice_guard") },
        new(Blacksmith_Vedevare, "hero/blacksmith_vedevare", boots) { speechSoundEffect = Voice("voice_smith") },
        new(Blacksmith_Jeremiah, "hero/blacksmith_jeremiah", small) { speechSoundEffect = Voice("voice_smith") },
        new(Punisher, "hero/punisher", brute)
        {
            speechSoundEffect = Voice("voice_brute"), speechBubbleColors = SpeechBubbleColorProfile.Fool, size = new(1.1f, 1.7f),
        },
        new(OldManMazaar, "hero/old_man_mazaar", boots) { speechSoundEffect = Voice("voice_elder") },
        new(HydraCultist, "enemy/hydra_cultist", mage) { speechSoundEffect = Voice("voice_ghost") },
        new(Wisp, "enemy/wisp", flyer) { speechSoundEffect = Voice("voice_ghost"), hover = 0.4f, size = new(0.9f, 1.2f) },
        new(CreatureBodyID.Kitten, "hero/kitten", kitten) { speechSoundEffect = Voice("voice_cat"), size = new(0.6f, 0.8f), isSmall = true },

        new(Zavivu, "enemy/zavivu", flyer) { hover = 0.45f, size = new(0.9f, 0.9f), isSmall = true, bloodType = BloodType.Mechanical },
        new(GoldenZavivu, "enemy/golden_zavivu", flyer) { hover = 0.45f, size = new(0.9f, 0.9f), isSmall = true, bloodType = BloodType.Mechanical },
        new(TrainingDummy, "enemy/training_dummy", dummy) { bloodType = BloodType.Mechanical },
        new(Leaper, "enemy/leaper", small),
        new(FlailKnight, "enemy/flail_knight", warrior) { movementSpeedRank = MovementSpeedRank.Slow },
        new(Bloat, "enemy/bloat", toad) { movementSpeedRank = MovementSpeedRank.Fast },

        new(Rozeradu, "enemy/rozeradu", brute)
        {
            speechSoundEffect = Voice("voice_elder"), speechBubbleColors = SpeechBubbleColorProfile.Fool, size = new(1.6f, 2.2f), attachPositionFixer = false,
        },
        new(Boss_Bushido, "enemy/boss_bushido", brute) { size = new(1.5f, 2.2f), bossID = BossID.Bushido, attachPositionFixer = false },
        new(Boss_Hydra, "enemy/boss_hydra", brute) { size = new(3.6f, 1.4f), bossID = BossID.Hydra, attachPositionFixer = false },
        new(Boss_Raven, "enemy/boss_raven", flyer)
        {
            speechSoundEffect = Voice("voice_ghost"), size = new(1.4f, 2f), bossID = BossID.Raven, attachPositionFixer = false,
        },
        new(Boss_Wisp, "enemy/boss_wisp", flyer) { hover = 0.3f, size = new(1.6f, 2.2f), bossID = BossID.Wisp, attachPositionFixer = false },
    ];

    /// <summary>
    /// Puts the voice into the mixer group for speech, which the sounds in the sets above are not
    /// given. Each call makes a new profile, so two rows with "voice_cat" do not share one. It runs
    /// while the rows are being filled, when this class is first used, so it must not depend on the
    /// map below.
    /// </summary>
    private static SoundEffectProfile Voice(string sound) => new(sound) { mixer = Sounds.Group(Options.SpeechGroup) };

    /// <summary>
    /// Must stay below the rows: it is made from them once, and above them it would find null in
    /// their place. An id without a row is simply absent, so looking it up gives null and not an
    /// exception, and callers have to check for that.
    /// </summary>
    private static readonly OrderedMap<CreatureBodyID, CreatureBodyProfile> byID = All.ToOrderedMap(static body => body.id);

    /// <summary>Null for the two that were retired.</summary>
    public static CreatureBodyProfile? Get(CreatureBodyID id) => byID.GetValueOrDefault(id);
}
