/*
 * Lets a hero drink potions and checks healing over time, refusals, lasting and passing effects,
 * and the texts that describe them. SetUp puts a new hero into a hall before each test. Give makes
 * a potion and puts it into the inventory, ConsumeVessel drinks it, and Run lets the effects take
 * hold before the hero's record is read.
 */
namespace Cindervale.Tests;

/// <summary>Potions as heroes drink them.</summary>
public sealed class DrinkingTests : GameTest
{
    private CreatureStruct hero = null!;

    [SetUp]
    public void EnterRoom()
    {
        var ground = TrainingGround.Hall("#..h.....#", height: 3);
        hero = ground.AddHero(CreatureBodyID.Catbeast, ground.CellOf('h')).creatureStruct;
        Run(seconds: 0.3f);
    }

    private SimpleItemStruct Give(VesselExtensionID extensionID, VesselIntensity intensity = VesselIntensity.Weak, ushort quantity = 1)
    {
        // The fixed seed makes the same potion each time.
        var potion = new SimpleItemStruct(new VesselStruct(intensity, extensionID, Seed(1))) { quantity = quantity };
        // The potion is entered in the hero's database before he acquires it.
        hero.parentNetIDDatabase!.InsertNewStruct(potion, NetIDType.Master);
        hero.AcquireOrEquipInventoryItemStruct(potion, equip: false, transferringFromOtherCreature: false);
        return potion;
    }

    private static SeedFactory Seed(int seed)
    {
        var seedFactory = new SeedFactory();
        seedFactory.InitSeedFactory(seed);
        return seedFactory;
    }

    [Test]
    public void TheLoveliestKittenHealsWithoutAPotion()
    {
        hero.CurrentHealth = 2;
        Game.currentGameStruct.ReceiveBlessing(Blessing.Get(BlessingID.LovelyHairball)!, out _);
        Assert.That(hero.HasFullHealth);
        Assert.That(Engine.SoundsPlayed, Does.Contain("heal_glimmer"));
    }

    [Test]
    public void APotionHealsLittleByLittle()
    {
        hero.rewards.Add(new PotionReward(RewardID.Potion_MapleSyrup_HealthIncrease, null) { intensity = VesselIntensity.Divine }); // room for more health
        // The reward counts toward the maximum health once the alterants are rebuilt, which the
        // short run allows for. Without that room the healing could stop at the maximum.
        hero.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        Run(seconds: 0.1f);
        hero.CurrentHealth = 2;
        var potion = Give(default, quantity: 2);
        // A sixth of 62 percent of the healing, rounded up. A total of 100 would give 62 / 6 =
        // 10.33, so 11.
        uint total = potion.HealingValue, part = (uint)MathF.Ceiling(total * 0.62f / 6f);

        potion.ConsumeVessel();
        Step();
        Step();
        Assert.That((hero.CurrentHealth, potion.quantity, hero.creature!.IsDrinkingPotion), Is.EqualTo((2 + part, (ushort)1, true)));
        Assert.That(hero.debuffs.ContainsKey(DebuffID.Healing));
        // Yields the reason for a refusal, or the default value if drinking were allowed. One
        // potion is left, so the refusal is not for want of one.
        Assert.That(potion.CanBeConsumedRightNow(false, out var why) ? default : why, Is.EqualTo(ConsumptionAvailability.CreatureIsBusyDrinking));

        Run(seconds: 7f);
        // Rounded parts may overshoot, so up to one part more than the total is accepted: with a
        // total of 100, from 102 to 113.
        Assert.That(hero.CurrentHealth, Is.InRange(2 + total, 2 + total + part));
        Assert.That((hero.debuffs.ContainsKey(DebuffID.Healing), hero.creature.IsDrinkingPotion), Is.EqualTo((false, false)));
    }

    [Test]
    public void TheUnhurtDrinkOnlyWhatDoesMore()
    {
        hero.CurrentHealth = hero.MaxHealth;
        Assert.That(Give(default).CanBeConsumedRightNow(false, out var why) ? default : why, Is.EqualTo(ConsumptionAvailability.CreatureHasFullHealth));

        uint before = hero.Gold;
        Give(VesselExtensionID.LiquidGold_InstantlyGainGold, VesselIntensity.Bitter).ConsumeVessel();
        // The gold comes at once, and the emptied stack is gone from the inventory, so looking for
        // it gives null.
        Assert.That((hero.Gold - before, hero.inventoryStruct.GetPotionStruct(
            VesselIntensity.Bitter, VesselExtensionID.LiquidGold_InstantlyGainGold, hero.parentNetIDDatabase)),
            Is.EqualTo((400u, (SimpleItemStruct?)null)));
        // A hero who is still drinking is refused another potion, so time passes between the
        // drinks.
        Run(seconds: 2f);

        Give(VesselExtensionID.BlacksmithsBrew_PermaAttackPower, VesselIntensity.Divine).ConsumeVessel();
        // Single also proves that the potion of gold before it left no reward behind.
        Assert.That(hero.rewards.Single().BaseDamage, Is.EqualTo(20));
        Run(seconds: 2f);

        Give(VesselExtensionID.WizardsBlood_TempDoubleDamage).ConsumeVessel();
        Run(seconds: 0.1f);
        Assert.That(hero.debuffs[DebuffID.WizardsBlood_TempDoubleDamage].timer.Duration, Is.EqualTo(45f));
    }

    [Test]
    public void AMysteryIsTheSameOnEveryMachine()
    {
        // Rewards and debuffs are cleared so that each result shows one seed's effect. Gold is not
        // reset, so its difference is taken.
        string Drink(int seed)
        {
            hero.rewards.Clear();
            hero.debuffs.Clear();
            uint gold = hero.Gold;
            VesselExtension.Get(VesselExtensionID.MysteryMixture)!.ExecuteExtensionBuffOrEffect(hero, VesselIntensity.Strong, seed);
            Run(seconds: 0.1f);
            return $"{string.Join(' ', hero.debuffs.Keys)} {string.Join(' ', hero.rewards.Select(static reward => reward.RewardID))} {hero.Gold - gold}";
        }

        // ToList finishes the first round before the second starts; the sequence in the next line
        // is drunk anew while it is compared.
        var effects = Enumerable.Range(1, 12).Select(Drink).ToList();
        Assert.That(effects, Is.EqualTo(Enumerable.Range(1, 12).Select(Drink)));
        Assert.That(effects.Distinct().Count(), Is.GreaterThan(5));
        // Two empty lists and no gold give "  0", the text of a mixture that did nothing.
        Assert.That(effects, Has.None.EqualTo("  0"));
    }

    [Test]
    public void EveryPotionSaysWhatItDoes()
    {
        foreach (var extension in VesselExtension.All)
        {
            var potion = Give(extension.id, VesselIntensity.Strong);
            string text = new System.Text.StringBuilder($"{potion.Name}: {potion.Description} {potion.FlavourString}").StripColorTags().ToString();
            // The number must be filled in, and no question marks, square brackets or tags
            // beginning with a capital may be left in the text.
            Assert.That(text, Does.Match(@"Heals \d+ health in 6 seconds").And.Not.Contain("???").And.Not.Contain("[").And.Not.Match("<[A-Z]"));
        }
    }
}
