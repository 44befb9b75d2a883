namespace Cindervale;

public partial class CreatureStruct
{
    /// <summary>Another one after each change of <see cref="skills"/>.</summary>
    [NotSaved] public int SkillsVersion { get; private set; } = Versions.Next();

    /// <summary>One rank more. Null if the creature already knows as many other skills as it can.</summary>
    public Skill? LearnOrUpgradeSkill(SkillID skillID)
    {
        if (!skills.TryGetValue(skillID, out var skill))
        {
            if (skills.Count >= MaximumSkills)
                return null;
            skills.Add(skillID, skill = new Skill(skillID));
        }

        skill.InvestPoint();
        SkillsVersion = Versions.Next();
        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        return skill;
    }

    /// <summary>What it knows, it can learn again from the beginning.</summary>
    public void ResetSkills()
    {
        foreach (var skill in skills.Values)
            skill.pointsInvested = 0;
        SkillsVersion = Versions.Next();
        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
    }
}
