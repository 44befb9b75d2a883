namespace Cindervale;

public partial class CreatureStruct
{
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
        QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
        if (Player.Exists())
            canvasMenu.DirtyInventoryCategories();
        return skill;
    }
}
