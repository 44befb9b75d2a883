/*
 * Parses the shipped table of rest angles on first use and keeps the outcome in static fields. Of
 * and Necks both go through All, which has Read turn the "figure" rows into poses, then gathers
 * the "neck" rows from the same text. Both passes put their mistakes into one list, logged at the
 * end.
 */
using System.Globalization;

namespace Cindervale.Engine;

/// <summary>The rest poses of all figures: assets/effects/puppets.md.</summary>
public static class PuppetRest
{
    private const string Usual = "usual";

    private static Dictionary<string, Pose>? all;
    private static readonly List<(string Name, float[] Angles)> necks = [];

    /// <summary>The sockets of necks, those in the back first, and how their links are bent.</summary>
    internal static IReadOnlyList<(string Name, float[] Angles)> Necks
    {
        get
        {
            // Read only for its side effect: it fills necks, which would still be empty if nobody
            // had asked for a pose before.
            _ = All;
            return necks;
        }
    }

    /// <summary>The pose of a folder of parts; who has no row stands as usual.</summary>
    public static Pose Of(string folder) => All.TryGetValue(folder, out var pose) ? pose : All.GetValueOrDefault(Usual, new Pose());

    private static Dictionary<string, Pose> All
    {
        get
        {
            if (all != null)
                return all;
            var mistakes = new List<string>();
            string text = File.ReadAllText(Path.Combine(Files.ShippedFolder, "effects", "puppets.md"));
            all = Read(text, mistakes);
            // Single spaces part the angles: "10 -5 0" gives three, while a doubled space gives an
            // empty one, which is a mistake.
            foreach (var row in TextRow.ReadAll(text, "neck", mistakes))
                necks.Add((row.Name, Array.ConvertAll(row["angles"].Split(' '), angle => Number(row, "angles", angle))));
            foreach (var mistake in mistakes)
                Log.Error($"puppets.md, {mistake}");
            return all;
        }
    }

    /// <summary>An empty cell means the same as in the row "usual", which comes first.</summary>
    public static Dictionary<string, Pose> Read(string text, ICollection<string> mistakes)
    {
        var poses = new Dictionary<string, Pose>();
        foreach (var row in TextRow.ReadAll(text, "figure", mistakes))
        {
            // "usual" is exempt, as it is the fallback for others and needs no folder.
            if (row.Name != Usual && Pictures.Find(row.Name + "/torso") == null)
                row.Mistake("figure", "there is no such folder with a torso");
            var pose = poses.GetValueOrDefault(Usual, new Pose());
            pose.Arm = Read(row, "arm", pose.Arm);
            pose.FarArm = Read(row, "far arm", pose.FarArm);
            pose.Weapon = Read(row, "weapon", pose.Weapon);
            pose.FarWeapon = Read(row, "far weapon", pose.FarWeapon);
            // Set by index, so a repeated name replaces the earlier pose and does not throw.
            poses[row.Name] = pose;
        }

        return poses;
    }

    /// <summary>
    /// With a usual angle of 20, an empty cell gives 20, but "0" gives 0.
    /// </summary>
    private static float Read(TextRow row, string column, float usual) => row[column].Length == 0 ? usual : Number(row, column, row[column]);

    private static float Number(TextRow row, string column, string text)
    {
        // The invariant culture reads "12.5" alike on every system. Failed parsing sets the angle
        // to 0, not to the usual one.
        if (!float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float angle))
            row.Mistake(column, $"'{text}' is no angle");
        return angle;
    }
}
