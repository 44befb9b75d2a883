/*
 * Builds an HTML table of how enemies and traps have grown and how strong they are now, and writes
 * it to disk when its action is confirmed. ExecuteAction logs the players and calls
 * BuildEnemyLevelUpHtml; CollectInfos then gives one EnemyDebugInfo per key, and AddRow looks up
 * the matching record in the current room. The helpers append to one StringBuilder, so the order
 * of calls is the order of the markup.
 */
using System.Globalization;

namespace Cindervale;

/// <summary>One row of the report on enemies.</summary>
internal sealed record EnemyDebugInfo(CreatureTemplateID creatureTemplateID, DungeonRoomObjectID trapObjectID)
{
    /// <summary>
    /// CollectInfos fills this after the row is stored. A record compares a list by reference, so
    /// two rows with equal ids are still unequal; look rows up by Key.
    /// </summary>
    public readonly List<EnemyLevelUpResult> levelUpResults = [];

    public bool IsTrap => trapObjectID != DungeonRoomObjectID.Null;
    /// <summary>
    /// The creature's id wins, and a trap falls back to its own. Both kinds share one map, so their
    /// names must differ to get separate rows.
    /// </summary>
    public string Key => creatureTemplateID != CreatureTemplateID.Null ? creatureTemplateID.ToString() : trapObjectID.ToString();
}

/// <summary>Who plays, in one line of the log.</summary>
public readonly record struct PlayerStructDebugInfo(string name, string netID, string creatureBodyID, string characterClassID, ulong steamAccountID)
{
    /// <summary>
    /// The ids become text here, so that the ToString generated for the record prints plain values.
    /// </summary>
    public PlayerStructDebugInfo(PlayerStruct player) : this(
        player.name, player.netID.ToString(), player.lastUsedPlayerInfo.creatureBodyID.ToString(),
        player.lastUsedPlayerInfo._characterClassID.ToString(), player.steamAccountID)
    {
    }
}

/// <summary>Turns records into texts that people read.</summary>
public static class DebugFactory
{
    /// <summary>
    /// Unknown stands where no tracker was found, None where there is no creature or where the
    /// value does not apply to traps.
    /// </summary>
    private const string Unknown = "<span style='opacity:.5'>??</span>", None = "<span style='opacity:.5'>--</span>";

    /// <summary>
    /// The order must match the AddCell calls in AddRow: eight headings, eight cells.
    /// </summary>
    private static readonly string[] columns =
        ["Creature or Trap", "Health Increase", "Damage Increase", "Base Attack Power", "Min Damage", "Max Damage", "Max Damage (Lucky)", "Max Health"];

    private const string Style = "<style>"
        + "* { font-family: Arial, sans-serif; font-size: 13px; }"
        + "table { border-collapse: collapse; margin-bottom:20px; }"
        + "tr.header td, td.header { font-weight:bold; }"
        + "th { font-weight: bold; }"
        + "th, td { vertical-align:top; padding:10px; border-bottom:1px solid #929292; }"
        + "#EnemyInfo thead, #EnemyInfo tr.header, #EnemyInfo th { position:sticky; text-align:left; top:0; background:#fff; font-size:95%; }"
        + "</style>";

    /// <summary>A web page: how the enemies of a run have grown, and how strong those in the present room are.</summary>
    public static string BuildEnemyLevelUpHtml(GameStruct run)
    {
        var page = new StringBuilder("<html><body>").Append(Style).Append("<table>");
        // Without a current room this shows 0.
        AddFact("Current Room Number:", run.CurrentDungeonRoomStruct?.roomNumber ?? 0);
        AddFact("Highest Room Number Reached:", run.highestRoomNumberReached);
        AddFact("Highest Player Creature Lvl:", run.highestPlayerCreatureLevel);
        AddFact("Room # Enemies Last Leveled Up In:", run.roomNumberEnemiesLastLeveledUpIn);
        page.Append("</table><table id='EnemyInfo'><thead><tr class='header'>");
        foreach (string column in columns)
            page.Append("<th>").Append(column).Append("</th>");
        page.Append("</tr></thead><tbody>");
        foreach (var info in CollectInfos(run).Values)
            AddRow(page, info, run);
        return page.Append("</tbody></table></body></html>").ToString();

        void AddFact(string label, int value) =>
            page.Append(CultureInfo.InvariantCulture, $"<tr><td class='header'>{label}</td><td>{value}</td></tr>");
    }

    /// <summary>
    /// Dark templates and traps are entered first, so that those which have never grown get a row
    /// too; the results are then hung on these rows.
    /// </summary>
    private static OrderedMap<string, EnemyDebugInfo> CollectInfos(GameStruct run)
    {
        var infos = new OrderedMap<string, EnemyDebugInfo>();
        foreach (var template in CreatureTemplate.All)
        {
            if (template.factionID == FactionID.Dark)
                Add(new EnemyDebugInfo(template.id, DungeonRoomObjectID.Null));
        }

        foreach (var trap in RoomObjectKind.traps)
            Add(new EnemyDebugInfo(CreatureTemplateID.Null, trap.id));

        // Several results for one creature end in one row, in the order of the run. A result whose
        // key was not entered above gets a row of its own here.
        foreach (var result in run.enemyLevelUpResults)
            Add(new EnemyDebugInfo(result.creatureTemplateID, result.trapObjectID)).levelUpResults.Add(result);
        return infos;

        EnemyDebugInfo Add(EnemyDebugInfo info)
        {
            // TryAdd leaves a row that is already there, so the stored one must be returned:
            // results added to the newcomer would be lost with it.
            infos.TryAdd(info.Key, info);
            return infos[info.Key];
        }
    }

    private static void AddRow(StringBuilder page, EnemyDebugInfo info, GameStruct run)
    {
        var (room, records) = (run.currentDungeonRoomNetID, run.netIDDatabase);
        var creature = info.IsTrap ? null : records.GetCreatureStruct(room, info.creatureTemplateID);
        // If neither creature nor trap of this kind is in the room, the tracker is null and the
        // four cells on attack power and damage show question marks.
        var tracker = creature?.AlterantTracker ?? (info.IsTrap ? records.GetTrapStructForDungeonRoom(room, info.trapObjectID)?.AlterantTracker : null);

        page.Append("<tr>");
        AddCell(info.Key);
        // Increases of 3 and 5 stand on two lines, and the damage cell walks the same list, so its
        // lines match these. No results leave the cell empty.
        AddCell(info.IsTrap ? None : string.Concat(info.levelUpResults.Select(static result => $"{result.healthIncrease}<br />")));
        AddCell(string.Concat(info.levelUpResults.Select(static result => $"{result.attackPowerIncrease}<br />")));
        AddCell(tracker?.BaseAttackPower_DebugInfoOnly ?? Unknown, tracker?.logEntries_baseAttackPower);
        AddCell(Number(tracker?.MinDamage) ?? Unknown);
        AddCell(Number(tracker?.MaxDamage) ?? Unknown);
        AddCell(Number(tracker?.MaxDamage_Lucky) ?? Unknown);
        // Dashes stand here for traps as well as for creatures that are not in the room.
        AddCell(Number(creature?.MaxHealth) ?? None, creature?.AlterantTracker.logEntries_maxHealth);
        page.Append("</tr>\n");

        void AddCell(string content, List<AlterantLogEntry>? log = null)
        {
            // Content goes in as markup, because the placeholders and the lists of increases bring
            // tags of their own.
            page.Append("<td>").Append(content);
            if (log != null)
                AddLogEntriesToStringBuilder(log, page);
            page.Append("</td>");
        }
    }

    /// <summary>
    /// Null stays null, so that the caller can choose the placeholder; 0 is a real value and gives
    /// "0".
    /// </summary>
    private static string? Number(uint? value) => value?.ToString(CultureInfo.InvariantCulture);

    /// <summary>How a value came about, step by step.</summary>
    private static void AddLogEntriesToStringBuilder(List<AlterantLogEntry> entries, StringBuilder page)
    {
        page.Append("<div style='font-size:95%'>");
        // Each entry begins with a line break, so even the first stands below the value of its
        // cell.
        foreach (var entry in entries)
            page.Append(CultureInfo.InvariantCulture, $"<br />&bull; {entry.Operation}: {entry.Value} – {entry.Reason}");
        page.Append("</div>");
    }
}

/// <summary>Writes the report on enemies beside the saved games, and says who plays.</summary>
public sealed class Action_WriteEnemyReport : Action
{
    private const string FileName = "EnemyReport.html";

    public override string Title => "Write Enemy Report";
    public override string Description =>
        $"How the enemies of this run have grown, and how strong those in this room are.\n\n{UIText.Plain(Files.PathOf(FileName), int.MaxValue).WrapAsGrey()}";
    public override string ConfirmText => "Write";
    public override bool DimConfirmButton => !game.PlayerIsRompingThroughDungeon;

    public override void ExecuteAction()
    {
        var run = game.currentGameStruct;
        foreach (var player in run.netIDDatabase.playerStructs.Values)
            Log.Info(new PlayerStructDebugInfo(player).ToString());
        // A failed write comes back as false and only changes the notification.
        bool isWritten = Files.WriteText(FileName, DebugFactory.BuildEnemyLevelUpHtml(run));
        NotificationSystem.CreateNotification(
            game.notificationSystem.icon_hazard, Title, isWritten ? "Done." : "Failed: the log says why.", NotificationSystem.colorProfile_default);
    }
}
