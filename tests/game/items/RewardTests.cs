/*
 * Checks the texts by which rewards are announced and, for statues and gold, what giving them does
 * to the hero of a one-room run; potions are only read, never given.
 */
namespace Cindervale.Tests;

public class RewardTests : WithRegistry
{
    // Some texts bring their own plus.
    [TestCase(RewardID.DemonStatueBasic_AttackPowerIncrease, StatIncreaseAmount.AboveAverage, "+5 Attack Power", false)]
    [TestCase(RewardID.DemonStatueBasic_HealthIncrease, StatIncreaseAmount.BelowAverage, "+6 Max Health", true)]
    [TestCase(RewardID.DemonStatueBasic_HealthAndAttackPowerCombo, StatIncreaseAmount.Average, "+5 Max Health, +2 Attack Power", true)]
    public void Statues(RewardID rewardID, StatIncreaseAmount amount, string text, bool heals)
    {
        var run = SampleRun.With(rooms: 1);
        var hero = run.Hero();
        // The rebuild comes before the health is set, so that it cannot disturb the 1, which is
        // low enough for any healing to show. The two rewards with max health heal him; the one
        // with attack power alone does not.
        hero.AlterantTracker.RecalculateAlterantsViaAlterantRebuilder(rebuild: true, default);
        hero.CurrentHealth = 1;
        var reward = new DemonStatueBasicReward(rewardID, run) { amount = amount };
        reward.RewardToCreature(hero, rescuedBackerKitten: false);
        // Single also holds that the reward was entered in the hero's list just once.
        Assert.That((reward.RewardString, hero.rewards.Single(), hero.CurrentHealth > 1), Is.EqualTo((text, reward, heals)));
    }

    [Test]
    public void GoldIsNotKept()
    {
        var run = SampleRun.With(rooms: 1);
        var reward = Reward.New(RewardID.DEPRECATED_DemonStatueBasic_Gold, run);
        reward.Roll(Seed(1), default, luck: 100);
        reward.RewardToCreature(run.Hero(), rescuedBackerKitten: false);
        // Gold goes into the purse and leaves no entry in the list of rewards. Hero must give the
        // same creature at each call for this to be seen.
        Assert.That((run.Hero().Gold, run.Hero().rewards.Count, reward.RewardString), Is.EqualTo((100u, 0, "+100 Gold")));
    }

    /// <summary>
    /// The texts belong to Weak, Creamy and Divine in that order and are compared place by place.
    /// The text can be read without a run, so null is passed for it.
    /// </summary>
    [TestCase(RewardID.Potion_BlacksmithsBrew_AttackPowerIncrease, "+3 Attack Power", "+10 Attack Power", "+20 Attack Power")]
    [TestCase(RewardID.Potion_MapleSyrup_HealthIncrease, "+5 Max Health", "+22 Max Health", "+40 Max Health")]
    [TestCase(RewardID.Potion_RabbitSmoothie_MovementSpeedIncrease, "+1% Movement Speed", "+3% Movement Speed", "+5% Movement Speed")]
    [TestCase(RewardID.Potion_GenieMist_LuckIncrease, "+1% Luck", "+5% Luck", "+10% Luck")]
    public void Potions(RewardID rewardID, params string[] weakMiddlingAndStrong) => Assert.That(
        new[] { VesselIntensity.Weak, VesselIntensity.Creamy, VesselIntensity.Divine }.Select(
            intensity => new PotionReward(rewardID, null) { intensity = intensity }.RewardString),
        Is.EqualTo(weakMiddlingAndStrong));
}
