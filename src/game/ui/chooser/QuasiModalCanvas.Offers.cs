/*
 * Fills the list that the chooser shows. Each Add method turns one kind of game object, a reward,
 * a weapon class, a body or a difficulty, into Offer records that share one shape of picture,
 * colour and words. They only append, so the BeginShowingForPlayer methods empty the list before
 * they call one of them. Thing keeps the object itself, by whose type IsHis decides what to
 * compare. The parts of CharacterClass and CreatureBodyProfile at the end supply the weapon
 * picture and the sentences for what is still locked.
 */
namespace Cindervale;

// What can be chosen.
public sealed partial class QuasiModalCanvas
{
    private static readonly RewardProfile mystery = new("icon/mystery_mask", "#c79bff");
    /// <summary>
    /// Also serves as a mark: ChosenSeat compares with it, so an offer that has this colour turns
    /// to Ember when chosen, while any other colour stays.
    /// </summary>
    private static readonly Color plainSeat = Color.Hex("#8f74b4");

    private RewardSet? rewardSet;

    /// <param name="Thing">A reward, a class, a body or a difficulty.</param>
    /// <param name="Icon">Its picture.</param>
    /// <param name="Seat">The colour around it.</param>
    /// <param name="Name">Written large.</param>
    /// <param name="Description">What it brings.</param>
    private sealed record Offer(object Thing, Picture Icon, Color Seat, string Name, string Description)
    {
        public Color TitleColor { get; init; } = Widgets.Cream;

        /// <summary>Gold, unless it has a colour of its own.</summary>
        public Color ChosenSeat => Seat == plainSeat ? Widgets.Ember : Seat;

        /// <summary>How it is earned; null once it is.</summary>
        public string? ToUnlock { get; init; }
        /// <summary>
        /// Only weapons and bodies set this and ToUnlock; rewards and difficulties leave both at
        /// their defaults and so never count as locked.
        /// </summary>
        public TaskID TaskID { get; init; }
        public Reward? Bonus { get; init; }

        /// <summary>The chooser has it already.</summary>
        public bool IsHis(CreatureStruct hero) => Thing switch
        {
            CharacterClass characterClass => characterClass.id == hero.characterClassID,
            CreatureBodyProfile body => body.id == hero.creatureBodyID,
            DifficultyMode difficulty => difficulty.id == game.currentGameStruct.difficultyID,
            _ => false,
        };
    }

    /// <summary>Two or three; the bonus that comes with one of them is none of them.</summary>
    private void AddRewards(RewardSet newRewardSet)
    {
        rewardSet = newRewardSet;
        // The bonus has to be the last in the array, because only the front part is listed: four
        // rewards with a bonus give three offers. An empty set with a bonus would give -1, hence
        // the Max below, since AsSpan throws on a negative length.
        int total = newRewardSet.rewards.Length - (newRewardSet.OffersBonus ? 1 : 0);
        foreach (var reward in newRewardSet.rewards.AsSpan(0, Math.Max(0, total)))
        {
            // Only the picture, colours and words are masked. The offer still holds the real
            // reward as its Thing, and its real Bonus.
            bool isHidden = reward is DemonStatueMysteryReward && !newRewardSet.exposeMysteryReward && !cheats.forceExposeMysteryReward.isEnabled;
            var look = isHidden ? mystery : reward.RewardProfile;
            offers.Add(new Offer(reward, look.sprite, look.demonStatueIconBorderColor,
                isHidden ? GetString("LevelUp_Mystery") : reward.Name, isHidden ? GetString("LevelUp_Mystery_Description") : reward.RewardString)
            {
                TitleColor = look.titleColor,
                Bonus = newRewardSet.GetBonusRewardFromRegularReward(reward),
            });
        }
    }

    private void AddWeapons()
    {
        foreach (var characterClass in CharacterClass.All)
        {
            // Name and description come from the pair, not from the class, so a class without one
            // has nothing to show and is left out.
            if (!characterClass.canBeSelectedByPlayer || characterClass.Pair is not { } pair)
                continue;
            offers.Add(new Offer(characterClass, characterClass.Icon, plainSeat, pair.DefaultName, pair.DefaultDescription)
            {
                ToUnlock = characterClass.IsUnlockedForWeaponSelection ? null : characterClass.ToUnlockSentenceForQuasiModalCanvas,
                TaskID = characterClass.relatedTaskID_weaponUnlock,
            });
        }
    }

    private void AddBodies()
    {
        foreach (var body in CreatureBodyProfile.All)
        {
            if (!body.canBeChosenDuringGameSetup)
                continue;
            // The trait is described under the ruleset of the running game, so the text has to be
            // built at each opening.
            offers.Add(new Offer(body, body.squarePortrait, plainSeat, body.Name, body.RacialTrait.GetDescription(game.currentGameStruct.Ruleset))
            {
                ToUnlock = body.IsUnlockedForMagicMirror ? null : body.ToUnlockSentenceForQuasiModalCanvas,
                TaskID = body.relatedTaskID_characterUnlock,
            });
        }
    }

    private void AddDifficulties()
    {
        foreach (var (id, icon) in new[] { (DifficultyID.Cuddly, "ui/difficulty_cuddly"), (DifficultyID.Feral, "ui/difficulty_feral") })
        {
            // Both ids must be known to DifficultyMode, as the next line reads from the result
            // without a check. The order of the array is the order of the offers.
            var difficulty = DifficultyMode.Get(id)!;
            string description = difficulty.DescriptionForQuasiModal;
            offers.Add(new Offer(difficulty, Pictures.Get(icon), difficulty.terminal_outlineColor_selected, difficulty.Name, description)
            {
                TitleColor = difficulty.titleColor,
            });
        }
    }
}

public sealed partial class CharacterClass
{
    /// <summary>Players may begin like this, some of them only when they have earned it. The others are the business of enemies.</summary>
    public bool canBeSelectedByPlayer => id == CharacterClassID.AxeMaster || relatedTaskID_weaponUnlock != TaskID.Null;

    /// <summary>The weapon in its element.</summary>
    public ItemNameElementPair? Pair => InventoryItemProfile.Get(startingWeapon)?.GetElementPair(startingWeaponElement);

    /// <summary>
    /// A weapon is made just to be asked for its picture, with the element set first so that the
    /// picture can depend on it.
    /// </summary>
    public Picture Icon => new WeaponStruct(startingWeapon) { elementID = startingWeaponElement }.Picture;

    public string ToUnlockSentenceForQuasiModalCanvas
    {
        get
        {
            // The language changes the builder in place and returns nothing that is used here, so
            // the text is read out only afterwards. Each read of the property builds the sentence
            // anew.
            var text = New.StringBuilder(GetString($"Task_{relatedTaskID_weaponUnlock}_PreEarned"));
            Language.Current.ModifyWeaponUnlockSentenceForQuasiModalCanvas(text);
            return text.ToString();
        }
    }
}

public sealed partial class CreatureBodyProfile
{
    public string ToUnlockSentenceForQuasiModalCanvas
    {
        get
        {
            // Goes the same way as the sentence for weapons, but starts from the body's own
            // ToUnlock and uses the language's other rule.
            var text = New.StringBuilder(ToUnlock);
            Language.Current.ModifyCharacterClassUnlockSentenceForQuasiModalCanvas(text);
            return text.ToString();
        }
    }
}
