using System.Globalization;

namespace Cindervale.Engine;

/// <summary>The rest poses of all figures: assets/effects/puppets.md.</summary>
public static class PuppetRest
{
    private const string Usual = "usual";

    private static Dictionary<string, Pose>? all;

    /// <summary>The pose of a folder of parts; who has no row stands as usual.</summary>
    public static Pose Of(string folder)
    {
        if (all == null)
        {
            var mistakes = new List<string>();
            all = Read(File.ReadAllText(Path.Combine(Files.ShippedFolder, "effects", "puppets.md")), mistakes);
            foreach (var mistake in mistakes)
                Log.Error($"puppets.md, {mistake}");
        }
        return all.TryGetValue(folder, out var pose) ? pose : all.GetValueOrDefault(Usual, new Pose());
    }

    /// <summary>An empty cell means the same as in the row "usual", which comes first.</summary>
    public static Dictionary<string, Pose> Read(string text, ICollection<string> mistakes)
    {
        var poses = new Dictionary<string, Pose>();
        foreach (var row in TextRow.ReadAll(text, "figure", mistakes))
        {
            if (row.Name != Usual && Pictures.Find(row.Name + "/torso") == null)
                row.Mistake("figure", "there is no such folder with a torso");
            var pose = poses.GetValueOrDefault(Usual, new Pose());
            pose.Arm = Read(row, "arm", pose.Arm);
            pose.FarArm = Read(row, "far arm", pose.FarArm);
            pose.Weapon = Read(row, "weapon", pose.Weapon);
            pose.FarWeapon = Read(row, "far weapon", pose.FarWeapon);
            poses[row.Name] = pose;
        }

        return poses;
    }

    private static float Read(TextRow row, string column, float usual)
    {
        if (row[column].Length == 0)
            return usual;
        if (!float.TryParse(row[column], NumberStyles.Float, CultureInfo.InvariantCulture, out float angle))
            row.Mistake(column, $"'{row[column]}' is no angle");
        return angle;
    }
}
