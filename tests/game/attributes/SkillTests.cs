/*
 * Checks the ranks of skills and the row of dots that shows them. The first test learns two skills
 * past their last rank and looks at what is still on offer. The second builds a row by hand from a
 * single dot and lets it grow and shrink.
 */
namespace Cindervale.Tests;

public class SkillTests : WithRegistry
{
    [Test]
    public void EveryRankHelpsUntilTheLast()
    {
        var hero = new CreatureStruct();
        // Four attempts for three ranks: the last one must change nothing, so the points stay at
        // 3.
        for (int i = 0; i < 4; i++)
        {
            hero.LearnOrUpgradeSkill(SkillID.Swiftness);
            hero.LearnOrUpgradeSkill(SkillID.Knockback);
        }

        Assert.That(hero.skills[SkillID.Swiftness].MovementSpeedAdjustment, Is.EqualTo(8));
        Assert.That((hero.skills[SkillID.Knockback].pointsInvested, hero.skills[SkillID.Knockback].KnockbackProfile!.profileID),
            Is.EqualTo((3, KnockbackProfileID.Super)));
        // Two are asked for but only one comes back, because skills at their last rank are not
        // offered again.
        var left = Skill.GetRandomSkillTemplates(maxAmount: 2, hero.skills, Seed(1));
        Assert.That(left.Select(skill => skill.SkillID), Is.EqualTo(new[] { SkillID.Lifeleech }));
    }

    [Test]
    public void ARowOfDotsGrowsAndShrinks()
    {
        Scene.Reset();
        var row = new SceneObject("row").Add<SkillPointGroup>();
        var dot = new SceneObject("dot", row.Object);
        var point = dot.Add<SkillPoint>();
        point.dot = new SceneObject("filled", dot).Add<UIImage>();
        point.bevel = new SceneObject("bevel", dot).Add<UIImage>();
        // The row starts with this one dot, so showing five means that it has to make the others
        // itself.
        row.skillPoints.Add(point);

        // Hidden dots are skipped, because a shrunken row may keep them in its list.
        string Dots() => string.Concat(row.skillPoints.Where(shown => shown.Object.Active).Select(shown => shown.IsShowingDot ? '●' : '○'));
        row.ShowSkillPoints(investedPoints: 2, maxPoints: 5);
        Assert.That((Dots(), row.skillPoints.IndexOf(row.GreatestInvestedPoint)), Is.EqualTo(("●●○○○", 1)));
        row.ShowSkillPoints(investedPoints: 1, maxPoints: 3);
        Assert.That(Dots(), Is.EqualTo("●○○"));
        Scene.Reset();
    }
}
