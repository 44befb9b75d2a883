namespace Cindervale;

/// <summary>A lasting ability that a creature learns and then improves rank by rank.</summary>
public partial class Skill(SkillID skillID) : Alterant
{
    public readonly SkillID SkillID = skillID;

    /// <summary>The rank; 0 is not yet learned.</summary>
    public byte pointsInvested;
}
