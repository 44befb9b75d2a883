namespace Cindervale;

/// <summary>By which colour players know what is theirs: their soul, from its core to its dark edge.</summary>
public sealed class CouchCoopPlayerProfile(string core, string body, string edge, string darkHalo)
{
    public readonly Color soulColor_core = Color.Hex(core);
    public readonly Color soulColor_body = Color.Hex(body);
    public readonly Color soulColor_edge = Color.Hex(edge);
    public readonly Color soulColor_darkFrontHalo = Color.Hex(darkHalo);

    /// <summary>The flame beside the number of souls, in the player's colours.</summary>
    public readonly Recolouring hudSoul = new("soul " + core, ("1c3a7a", edge), ("2a6cc4", edge), ("6fd8ff", body), ("eafcff", core));

    public Color hudPlayerNameBackgroundGlowColor => soulColor_edge;
    public Color hudCornerColor => soulColor_body;
    public Color soulColor_hud_bottomGlow => soulColor_body;
    public Color creatureLabelBackgroundColor => soulColor_edge;
    public Color demonStatueArrowColor => soulColor_body;

    // While he chooses a reward.
    public Color quasiModalNameColor => soulColor_core;
    public Color quasiModalNameOutlineColor => soulColor_darkFrontHalo;
    public Color quasiModalLineColor => soulColor_body;
    public Color quasiModalDiagonalColor => soulColor_edge;

    /// <summary>For souls that he gets.</summary>
    public FloatingTextProfile floatingTextProfile { get; } = new(body) { largeScale = 1.4f };

    private readonly Dictionary<string, ParticleRecipe> recipes = [];

    /// <summary>All particles of souls are written in the colours of whoever plays alone; these are the same in the player's own.</summary>
    public ParticleRecipe InItsColors(string recipe)
    {
        if (!recipes.TryGetValue(recipe, out var own))
        {
            var written = db.couchCoopPlayerProfile_singleplayer;
            own = ParticleRecipe.Get(recipe);
            if (this != written)
            {
                own = own.Recoloured(
                    (written.soulColor_core, soulColor_core), (written.soulColor_body, soulColor_body), (written.soulColor_edge, soulColor_edge));
            }

            recipes.Add(recipe, own);
        }

        return own;
    }
}

public partial class Database
{
    public readonly CouchCoopPlayerProfile couchCoopPlayerProfile_singleplayer = new("#eafcff", "#6fd8ff", "#2a6cc4", "#1c3a7a");
    public readonly CouchCoopPlayerProfile couchCoopPlayerProfile_0 = new("#f0ffd8", "#9be15a", "#3b8a3a", "#1d4a2a");
    public readonly CouchCoopPlayerProfile couchCoopPlayerProfile_1 = new("#e6f2ff", "#6fa8ff", "#3050c8", "#1a2a6a");
    public readonly CouchCoopPlayerProfile couchCoopPlayerProfile_2 = new("#fffbe0", "#ffd84a", "#c87a1e", "#5a3418");
    public readonly CouchCoopPlayerProfile couchCoopPlayerProfile_3 = new("#ffe6ff", "#d07aff", "#7a2fc0", "#3a1a5a");

    /// <summary>That of whoever plays alone for every number beyond the fourth player's.</summary>
    public CouchCoopPlayerProfile GetCouchCoopPlayerProfile(int playerIndex) => playerIndex switch
    {
        0 => couchCoopPlayerProfile_0,
        1 => couchCoopPlayerProfile_1,
        2 => couchCoopPlayerProfile_2,
        3 => couchCoopPlayerProfile_3,
        _ => couchCoopPlayerProfile_singleplayer,
    };

    public CouchCoopPlayerProfile GetCouchCoopPlayerProfile(PlayerColorID color) => GetCouchCoopPlayerProfile((int)color - (int)PlayerColorID.Coop_Green);
}
