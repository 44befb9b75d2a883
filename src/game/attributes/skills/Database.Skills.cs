namespace Cindervale;

public partial class Database
{
    public static readonly Color color_skillDetailNumberFaded = Color.Hex("#9a8f78");
    public static readonly Color color_skillDetailNumberSelected = Color.Hex("#ffd27a");
    public static readonly Color skillPointDotColor = Color.Hex("#ffc145");

    /// <summary>None of them is learned: creatures get new ones.</summary>
    public readonly OrderedMap<SkillID, Skill> dict_skills = new();

    public readonly OrderedMap<SkillID, SkillProfile> dict_skillProfiles = new();

    partial void Rebuild_Skills()
    {
        foreach (var profile in SkillProfile.All)
            dict_skills.Register(profile.skillID, new Skill(profile.skillID));
    }

    partial void Rebuild_SkillProfiles()
    {
        foreach (var profile in SkillProfile.All)
            dict_skillProfiles.Register(profile.skillID, profile);
    }

    public Skill GetSkillByID(SkillID id) => dict_skills[id];
    public SkillProfile GetSkillProfile(SkillID id) => dict_skillProfiles[id];

    /// <summary>Skills that the creature does not know yet, each at most once.</summary>
    public List<Skill> GetRandomSkillTemplates(int maxAmount, OrderedMap<SkillID, Skill> currentSkills, SeedFactory seedFactory)
    {
        var candidates = dict_skills.Values.Where(skill => !currentSkills.ContainsKey(skill.SkillID)).ToList();
        var drawn = new List<Skill>();
        while (candidates.Count > 0 && drawn.Count < maxAmount)
        {
            int index = seedFactory.GetRandomInt(0, candidates.Count);
            drawn.Add(candidates[index]);
            candidates.RemoveAt(index);
        }

        return drawn;
    }
}
