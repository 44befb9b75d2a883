namespace Cindervale;

/// <summary>How hard a run is on its players. Nobody asks for the difficulty itself; they ask it for the rule that they need.</summary>
public sealed partial class DifficultyMode(DifficultyID id) : CinderClass
{
    public DifficultyID id { get; } = id;

    /// <summary>Of the name, in titles and in the chat.</summary>
    public Color titleColor { get; init; }

    public bool unlimitedLives { get; init; }
    public byte startingLives { get; init; }
    public bool canGainLives { get; init; }

    // Its entry on the terminal in the home room.
    public Color terminal_outlineColor_dull { get; init; }
    public Color terminal_outlineColor_selected { get; init; }

    public bool IsFeral => id == DifficultyID.Feral;
    public bool IsCuddly => id == DifficultyID.Cuddly;

    public uint PlayerExtraMaxHealth => IsCuddly ? 15u : 0u;
    public bool KittensAreInvulnerable => IsCuddly;
    public bool PlayersCanRespawn => unlimitedLives;

    public string Name => GetString($"DifficultyMode_{id}");
    public string LocalisedName => Name;

    public string RightPanelDescription
    {
        get
        {
            var text = New.StringBuilder($"<size=24><color=#ffcc5e>{Name}</color></size>");
            if (unlimitedLives)
                AddSentence("DifficultyMode_UnlimitedLivesSentence");
            if (startingLives != 0)
            {
                AddSentence("DifficultyMode_StartingLivesSentence");
                text.Replace("[number]", startingLives);
            }

            if (!unlimitedLives && startingLives == 0 && !canGainLives)
                AddSentence("DifficultyMode_PermadeathSentence");
            return text.ToString();

            void AddSentence(string stringID) => text.AddDoubleNewLine().Add(GetString(stringID).WrapAsBrownDescription());
        }
    }

    /// <param name="severalPlayers">Online, there may always be several.</param>
    /// <param name="usesLeaderboards">Of the platform.</param>
    internal string DescribeForQuasiModal(bool severalPlayers, bool usesLeaderboards)
    {
        switch (id)
        {
            case DifficultyID.Feral:
                return $"{GetString("DifficultyMode_TheStandardExperience")} {GetString("Play_DeathIsPermanent")}";
            case DifficultyID.Cuddly:
                string respawning = GetString(severalPlayers ? "DifficultyMode_PlayersRespawn" : "DifficultyMode_PlayerRespawns");
                string warning = GetString("DifficultyMode_NoAchievements");
                if (usesLeaderboards)
                    warning += $" {GetString("DifficultyMode_NoLeaderboards")}";
                return $"{respawning} + {GetString("DifficultyMode_ExtraHealth")}\n{warning.WrapAsRed()}";
            default:
                return "<DifficultyMode.DescriptionForQuasiModal>";
        }
    }
}
