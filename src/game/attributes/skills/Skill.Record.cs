/*
 * Saves a skill as its ID followed by its numbered fields; reading takes the ID first, since the
 * constructor needs it before fields are filled.
 */
namespace Cindervale;

public sealed partial class Skill
{
    private static readonly RecordFields<Skill> fields = new()
    {
        { 1, static it => ref it.pointsInvested },
    };

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(SkillID);
        fields.Write(this, writer);
    }

    public static Skill NewFromReader(DataReader reader)
    {
        var skill = new Skill(reader.GetKey<SkillID>());
        fields.Read(skill, reader);
        return skill;
    }
}
