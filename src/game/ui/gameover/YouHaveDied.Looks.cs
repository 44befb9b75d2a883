/*
 * Builds the screen at the end of a run and fills it for one of two endings. Build makes all parts
 * once and has to come first, as the fields are null until then. ShowDeath writes a line about
 * dying under a skull; ShowEndWithEverybodyAlive writes how many kittens were rescued under a
 * coin. Both note a sound, place the picture through ShowIcon and switch between two texts that
 * stand in the same spot, so each must hide the other's.
 */
namespace Cindervale;

// Its parts, and what it says.
public sealed partial class YouHaveDied
{
    private const string FirstDeath = "YouHaveDied_DeadVariations_YouHaveDied";
    private const string SecondDeath = "YouHaveDied_DeadVariations_DeadAgain";

    private const int TitleSize = 104, NewRecordSize = 30;
    private const float WidthOfNewRecord = 340f; // between the ends of its ribbon

    private static readonly SoundEffectProfile skullReveal = new("skull_reveal");
    private static readonly SoundEffectProfile highScoreTransitionSound = new("board_slide");
    private static readonly SoundEffectProfile highScoreSound = new("new_record");
    private static readonly Color deadRed = Color.Hex("#f0374a");

    /// <summary>
    /// Filled by Build in the order rooms, enemies, time; whoever sets the amounts has to keep to
    /// it.
    /// </summary>
    private readonly GameOverTextPanel[] statPanels = new GameOverTextPanel[3];
    private UICanvas canvas = null!;
    private UIImage night = null!, image_defeatedIcon = null!;
    private SceneObject embers = null!;
    private UIGroup container = null!;
    private UIText title = null!, text_partyTouchedStatue = null!, newRecordText = null!;
    private UIRect bottomContainer = null!, newRecordContainer = null!;

    private void Build()
    {
        // Makes it harmless to call this again: the parts are built only while there is no canvas.
        if (canvas.Exists())
            return;
        canvas = Widgets.Canvas("canvas", Object, SortingLayers.Menu, order: 1, active: false);
        canvas.IsPixelPerfect = false;
        var scaler = canvas.Object.Get<UIScaler>()!;
        (scaler.ReferenceSize, scaler.Match) = (new Vector2(1920f, 1080f), 1f);
        night = Widgets.Shade("night", canvas.Rect, Color.Clear);
        // Night and embers hang on the canvas itself, so whatever is done to the group of the
        // container below, such as fading it, does not reach them.
        var ground = UIRect.Make("embers", canvas.Rect, active: false);
        (ground.AnchorMin, ground.AnchorMax) = (new Vector2(0.5f, 0f), new Vector2(0.5f, 0f));
        embers = ground.Object;
        embers.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("titleEmbers") });
        embers.Add<UIParticles>();
        container = UIRect.Make("container", canvas.Rect).Stretch().Object.Add<UIGroup>();
        var glow = Widgets.Image("glow", container.Rect, "fx/glow", Color.Hex("#a01f4c90"));
        glow.Rect.Place(new Vector2(0.5f), new Vector2(0f, 190f), new Vector2(1500f, 760f));

        // Gets no place here, because ShowIcon sets size and position for each ending.
        image_defeatedIcon = Widgets.Image("icon", container.Rect, "ui/skull");
        image_defeatedIcon.KeepsAspect = true;
        title = Widgets.Heading("title", container.Rect, TitleSize, tint: deadRed);
        title.Rect.Place(new Vector2(0.5f), new Vector2(0f, 66f), new Vector2(1800f, 130f));
        text_partyTouchedStatue = Widgets.Heading("kittens", container.Rect, 40, tint: Widgets.Ember);
        text_partyTouchedStatue.Rect.Place(new Vector2(0.5f), new Vector2(0f, 66f), new Vector2(1700f, 140f));

        bottomContainer = Widgets.Group("figures", container.Rect, new Vector2(0.5f), new Vector2(0f, -186f), new Vector2(1200f, 200f));
        var line = Widgets.Image("line", bottomContainer, "ui/divider");
        line.Rect.Place(new Vector2(0.5f, 1f), new Vector2(0f, 56f), new Vector2(480f, 48f));
        statPanels[0] = GameOverTextPanel.Make(bottomContainer, 0f, "GameOver_RoomsCleared", size: 96, pitch: 1f); // what counts is first and in the middle
        // The array runs middle, left, right, and the pitch rises by 0.08 in that order, not from
        // left to right.
        statPanels[1] = GameOverTextPanel.Make(bottomContainer, -360f, "GameOver_EnemiesSlain", size: 50, pitch: 1.08f);
        statPanels[2] = GameOverTextPanel.Make(bottomContainer, 360f, "GameOver_TimeElapsed", size: 50, pitch: 1.16f);

        newRecordContainer = Widgets.Group("record", container.Rect, new Vector2(0.5f), new Vector2(0f, -342f), new Vector2(460f, 76f));
        Widgets.Image("ribbon", newRecordContainer, "ui/ribbon");
        newRecordText = Widgets.Heading("words", newRecordContainer, NewRecordSize, tint: Widgets.Cream);
        newRecordText.Rect.Stretch(new UIEdges(0f, 0f, 0f, 14f));
    }

    private void ShowDeath()
    {
        // Only noted here, not played.
        runtime_gameOverSound = skullReveal;
        ShowIcon("ui/skull", size: 210f, height: 250f);
        (title.Object.Active, text_partyTouchedStatue.Object.Active) = (true, false);
        // Capitals come first, because it is their width that has to fit. The canvas is measured
        // at each call, and 140 units of its width stay free.
        title.WriteToFit(GetString(DeadStringID).InCapitals(), TitleSize, canvas.Rect.Width - 140f);
    }

    /// <summary>The server chooses among them for its runs.</summary>
    public static List<LanguageString> PossibleDeadLanguageStrings =>
        db.languageStrings.FindAll(static text => text.StringID.StartsWith("YouHaveDied_DeadVariations_", StringComparison.Ordinal));

    /// <summary>The first two deaths have words of their own; afterwards it is a surprise. Online all read the same.</summary>
    private string DeadStringID
    {
        get
        {
            var possible = PossibleDeadLanguageStrings;
            if (!device.isOnline)
            {
                // Zero counts as the first death too. The random pick is made only from the third
                // on, and from the whole list, so the first two lines can come up again if they
                // are in it.
                return game.account.totalDeaths switch
                {
                    <= 1 => FirstDeath,
                    2 => SecondDeath,
                    _ => possible[game.seedFactory_generic.GetRandomInt(0, possible.Count)].StringID,
                };
            }

            // Counts in the order of db.languageStrings, so players read the same line only if
            // that order is the same for all of them.
            int index = online_youHaveDiedStruct.deadStringIndex;
            // An index past the end, such as 12 in a list of 12, is logged and gives the first
            // line instead of failing.
            if (index < possible.Count)
                return possible[index].StringID;
            Log.Warn($"WARNING: YouHaveDied: Invalid online_deadStringIndex: {index}.");
            return FirstDeath;
        }
    }

    private void ShowEndWithEverybodyAlive(GameStruct run)
    {
        // A fixed count, not a share of the total. Of 99 kittens, 99 bring gold, 90 to 98 silver,
        // fewer bronze. Gold is tested first, so with a total of 80 there is no silver: 80 is gold
        // and 79 bronze.
        const int Silver = 90;
        var (rescued, all) = (run.TotalKittensRescued, run.TotalKittensToRescue);
        var (coin, sound) = rescued >= all ? ("gold", db.sound_gameOver_goldMedal)
            : rescued >= Silver ? ("silver", db.sound_gameOver_silverMedal)
            : ("bronze", db.sound_gameOver_bronzeMedal);
        runtime_gameOverSound = sound;
        ShowIcon("ui/kitten_coin_" + coin, size: 270f, height: 270f);
        (title.Object.Active, text_partyTouchedStatue.Object.Active) = (false, true);
        // The words are divided differently from the coins: 95 and 5 read alike apart from the
        // number, while 0 has words of its own with the bronze coin. A run with nothing to rescue
        // counts as complete, as 0 >= 0.
        var (first, second) = rescued >= all ? ("AllKittensHaveBeenRescued", "WellDone")
            : rescued > 0 ? ("XOutOf99KittensWereRescued", "TryToRescueThemAllNextTime")
            : ("NoKittensWereRescued", "TryAgain");
        // The numbers are put into the first sentence only; the second is joined on afterwards, on
        // a new line.
        string words = GetString("KittenCollectathon_" + first)
            .Replace("[x]", $"{rescued}", StringComparison.Ordinal).Replace("[y]", $"{all}", StringComparison.Ordinal)
            + StringConsts.NewLine + GetString("KittenCollectathon_" + second);
        text_partyTouchedStatue.WriteToFit(words, 40, canvas.Rect.Width - 140f);
    }

    /// <summary>
    /// The height is how far above the middle the picture is placed, not how tall it is; size is
    /// used for both sides. The skull is 210 wide and stands 250 up.
    /// </summary>
    private void ShowIcon(string picture, float size, float height)
    {
        image_defeatedIcon.Picture = Pictures.Get(picture);
        image_defeatedIcon.Rect.Place(new Vector2(0.5f), new Vector2(0f, height), new Vector2(size));
    }
}
