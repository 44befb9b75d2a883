namespace Cindervale;

public sealed partial class Skill
{
    private const byte HeaderByte_PointsInvested = 1;

    public void AddBytesToWriter(DataWriter writer)
    {
        writer.Put(SkillID);
        writer.PutFieldIfSet(HeaderByte_PointsInvested, pointsInvested);
        writer.Put(HeaderByte_Stop);
    }

    public static Skill NewFromReader(DataReader reader)
    {
        var skill = new Skill(reader.GetKey<SkillID>());
        while (reader.GetTag(out byte tag))
        {
            switch (tag)
            {
                case HeaderByte_PointsInvested:
                    skill.pointsInvested = reader.GetByte();
                    break;
                default:
                    reader.OnUnknownTag();
                    break;
            }
        }

        return skill;
    }
}
