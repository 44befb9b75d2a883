namespace Cindervale;

/// <summary>One dot in a row of ranks.</summary>
public sealed class SkillPoint : CinderBehaviour
{
    private const float BevelAlpha_NoDot = 0.76f;

    public UIImage dot = null!;
    public UIImage bevel = null!;
    public ParticleSystem? sparkles;

    public bool IsShowingDot => dot.Enabled;

    public void ShowDot(bool show)
    {
        dot.Enabled = show;
        bevel.Tint = bevel.Tint with { A = show ? 1f : BevelAlpha_NoDot };
    }
}

/// <summary>A row of dots, one for each rank; those that are reached are filled. It grows with the highest rank that it ever shows.</summary>
public sealed class SkillPointGroup : CinderBehaviour
{
    public SkillPointGroupType groupType;

    /// <summary>The template holds at least one, from which others are made.</summary>
    public List<SkillPoint> skillPoints = [];

    public void ShowSkillPoints(byte investedPoints, byte maxPoints)
    {
        var first = skillPoints[0];
        if (skillPoints.Count < maxPoints && groupType == SkillPointGroupType.Default)
            first.dot.Tint = Database.skillPointDotColor;
        while (skillPoints.Count < maxPoints)
            skillPoints.Add(first.Copy(first.Object.Parent));

        for (int i = 0; i < skillPoints.Count; i++)
        {
            skillPoints[i].Object.Active = i < maxPoints;
            if (i < maxPoints)
                skillPoints[i].ShowDot(i < investedPoints);
        }

        SetActiveIfNeeded();
    }

    /// <summary>The last filled dot, where sparks fly when a rank is gained; the first one if none is filled.</summary>
    public SkillPoint GreatestInvestedPoint
    {
        get
        {
            int filled = skillPoints.FindIndex(static point => !point.IsShowingDot);
            return skillPoints[Math.Max(0, (filled < 0 ? skillPoints.Count : filled) - 1)];
        }
    }
}

public enum SkillPointGroupType : byte
{
    Default = 0,
    ItemTier = 1,
}
