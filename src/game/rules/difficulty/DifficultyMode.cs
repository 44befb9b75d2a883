/*
 * Holds the rules and texts of a difficulty. The rows in All set lives and colours, while extra
 * health and the kittens' invulnerability follow from the ID. RightPanelDescription is put
 * together from the life settings, whereas DescriptionForQuasiModal has a fixed case for each ID,
 * so a new difficulty needs both a row and a case.
 */
namespace Cindervale;

/// <summary>How hard a run is on its players. Nobody asks for the difficulty itself; they ask it for the rule that they need.</summary>
public sealed partial class DifficultyMode(DifficultyID id) : CinderClass
{
    public DifficultyID id { get; } = id;

    /// <summary>Of the name, in titles and in the chat.</summary>
    public Color titleColor { get; init; }

    public bool unlimitedLives { get; init; }
    /// <summary>
    /// Zero means that no number of lives is set, and the description then leaves out that
    /// sentence.
    /// </summary>
    public byte startingLives { get; init; }
    public bool canGainLives { get; init; }

    // Its entry on the terminal in the home room.
    public Color terminal_outlineColor_selected { get; init; }

    public bool IsFeral => id == DifficultyID.Feral;
    public bool IsCuddly => id == DifficultyID.Cuddly;

    public uint PlayerExtraMaxHealth => IsCuddly ? 15u : 0u;
    public bool KittensAreInvulnerable => IsCuddly;

    /// <summary>
    /// The name of the enum member is part of the string key, as in DifficultyMode_Feral, so
    /// renaming a member requires renaming its string.
    /// </summary>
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
                // Has to follow AddSentence, since it replaces the placeholder in text that is
                // already there.
                text.Replace("[number]", startingLives);
            }

            // Death is final only if no source of lives exists. Feral sets none of the three and
            // gets this sentence; Cuddly has unlimited lives and does not.
            if (!unlimitedLives && startingLives == 0 && !canGainLives)
                AddSentence("DifficultyMode_PermadeathSentence");
            return text.ToString();

            void AddSentence(string stringID) => text.AddDoubleNewLine().Add(GetString(stringID).WrapAsBrownDescription());
        }
    }

    /// <summary>For whoever chooses at the terminal.</summary>
    public string DescriptionForQuasiModal
    {
        get
        {
            switch (id)
            {
                case DifficultyID.Feral:
                    return $"{GetString("DifficultyMode_TheStandardExperience")}{Language.Current.singleSpace}{GetString("Play_DeathIsPermanent")}";
                case DifficultyID.Cuddly:
                    // An online run counts as several players even while one is alone, since
                    // others may join; offline the number of players decides.
                    bool mayBeSeveral = device.isOnline || game.currentGameStruct.netIDDatabase.playerStructs.Count > 1;
                    string respawning = GetString(mayBeSeveral ? "DifficultyMode_PlayersRespawn" : "DifficultyMode_PlayerRespawns");
                    string warning = GetString("DifficultyMode_NoAchievements");
                    // Leaderboards are mentioned only where the platform shows them.
                    if (platform.ShowLeaderboardTab)
                        warning += $" {GetString("DifficultyMode_NoLeaderboards")}";
                    return $"{respawning} + {GetString("DifficultyMode_ExtraHealth")}\n{warning.WrapAsRed()}";
                default:
                    return "<DifficultyMode.DescriptionForQuasiModal>";
            }
        }
    }

    public static readonly DifficultyMode[] All =
    [
        new(DifficultyID.Feral)
        {
            titleColor = Color.Hex("#ff8a3d"),
            terminal_outlineColor_selected = Color.Hex("#ff8a3d"),
        },
        new(DifficultyID.Cuddly)
        {
            titleColor = Color.Hex("#8fe06a"),
            unlimitedLives = true,
            terminal_outlineColor_selected = Color.Hex("#8fe06a"),
        },
    ];

    /// <summary>
    /// Must stay below All, which has to be filled before it is indexed.
    /// </summary>
    private static readonly OrderedMap<DifficultyID, DifficultyMode> byID = All.ToOrderedMap(static difficultyMode => difficultyMode.id);

    /// <summary>
    /// Null for an ID without a row, such as DifficultyID.Null.
    /// </summary>
    public static DifficultyMode? Get(DifficultyID id) => byID.GetValueOrDefault(id);
}
