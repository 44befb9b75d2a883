/*
 * Lists the pages that can be played by hand and picks one from the start arguments. Each
 * GalleryPage joins a name for the command line, a sentence of advice and the method that fills
 * the scene. Asked only finds the page; running its Build is left to the caller. The list is also
 * read from the other side: while a page is built, Easel.Explain looks up its name here to show
 * the sentence on the screen.
 */
namespace Cindervale.Desktop;

/// <param name="Name">What follows <c>-gallery</c> on the command line.</param>
/// <param name="Try">One sentence for the person who plays with it.</param>
/// <param name="Build">Fills an empty scene. It also runs without a window: the tests play every page for a while.</param>
public sealed record GalleryPage(string Name, string Try, System.Action Build);

/// <summary>One small room for each facility of the engine, to be played by hand: <c>dotnet run --project src/desktop -- -gallery puppet</c>.</summary>
public static class Gallery
{
    /// <summary>
    /// The entries hold the Build methods without calling them, so reading the list creates no
    /// scene. Order counts in two ways: the first page is the one that opens for an unknown name,
    /// and of two pages with the same name only the first would be found. A page that uses
    /// Easel.Begin or Easel.Explain passes its name again there, as FiguresPage does with
    /// "figures"; if the two differ, the sentence is left out without any error.
    /// </summary>
    public static readonly IReadOnlyList<GalleryPage> Pages =
    [
        new("objects", "Space hangs copies of a whole tree into the scene, Delete takes the last one away, M mirrors them all.", ObjectsPage.Build),
        new("pictures", "F parts the colours, B blurs, G strews grain over the picture.", PicturesPage.Build),
        new("puppet", "Left and Right walk, Up leaps, Space strikes, H is hit, L reaches a new level, Tab shows the next figure, S is slow.", PuppetPage.Build),
        new("figures", "Every figure of the game. Space lets them strike, H hits them, L drops them.", FiguresPage.Build),
        new("wardrobe", "What foes wear in each landscape, and how the elites among them look.", WardrobePage.Build),
        new("particles", "Left and Right show one recipe after the other, Up and Down ten at once, Space goes on by itself, S is slow.", ParticlesPage.Build),
        new("lights", "The arrow keys carry the torch; B switches the bloom, V the dark corners.", LightsPage.Build),
        new("layout", "Space adds a word to the notice, which grows with it. 1, 2 and 3 change the UI scale, up and down scroll the list.", LayoutPage.Build),
        new("widgets", "The arrows, a pad or the mouse press the buttons; 1, 2 and 3 change the UI scale.", WidgetsPage.Build),
        new("chooser", "What is chosen in a window: 1 a reward, 2 one with a bonus, 3 a weapon, 4 a body, 5 the difficulty.", ChooserPage.Build),
        new("panels", "Look into the chests with E, and again to take what is there. Shift opens the wheel of weapons, T changes the weapon's panel.",
            PanelsPage.Build),
        new("couch", "The same with two heroes on one screen.", PanelsPage.BuildForTwo),
        new("belongings", "I opens a bag with a hundred things. M goes to the merchant, B to the smith, N hurts.", BelongingsPage.Build),
        new("records", "K ends the run. Escape leads to the menu with its records and achievements, I to the journal.", RecordsPage.Build),
        new("talk", "A and D walk, E talks to somebody. 1 shows what is said in scenes.", TalkPage.Build),
        new("menu", "Steer it like any menu. F1 to F3 change the size of texts, F5 to F7 the language.", MenuPage.Build),
        new("sounds", "Every sound and every piece of music.", SoundsPage.Build),
        new("devices", "What keyboard, mouse, pads, joysticks and window tell.", DevicesPage.Build),
        new("training", "A and D walk, Space jumps, Left attacks, Right raises the shield (or take a pad), F1 to F11 take a weapon and then its elements, "
            + "V drinks, N calls the next kind of foe, H is hit, L rises a level, M learns a skill for it, T is stunned, K falls and stands up again, "
            + "X slays the nearest, G brings treasure, E opens the chest, Tab changes the body, P shows its places, "
            + "O records how it walks until Escape, U replays that, S is slow.",
            TrainingPage.Build),
        new("weapons", "F1 to F11 take a weapon and then its elements, Left attacks. F lets the four foes fight or look on, N calls them anew, S is slow.",
            WeaponsPage.Build),
        new("places", "A and D walk, Space jumps, E uses. Offerings, kittens with names and with blessings, and what stands at home.", PlacesPage.Build),
        new("traps", "A and D walk, Space jumps, Right raises the shield. Every kind of trap, each with its timing.", TrapsPage.Build),
        new("animators", "What turns, grows, floats and shakes; a ring of leaves, and a leap that leaves a trail.", AnimatorsPage.Build),
        new("scenes", "0 opens the keep, 9 for two heroes. 1 lets Lady Cindervale begin, 2 frees a kitten, 3 to 7 accept offerings: "
            + "a sword with a curse, a heart, the stone, a conch, a faerie. 8 is a raid.",
            ScenesPage.Build),
        new("actions", "What the players ask for, whatever device they hold. F5, F6 and F7 change what the game is doing.", ActionsPage.Build),
        new("physics",
            "A, D and W move the hero, a click throws a ball to the pointer, T tilts the cellar. Blue asks, pink is found, white is hit.", PhysicsPage.Build),
        new("trailer", "The game, to be filmed: P shows it in a window of 1280 x 720, O on a whole screen of 1920 x 1080.", TestBehaviours.BuildTrailer),
        new("faults", "The game, with \"-showerrormessages\" it says so. O breaks one frame in each of its phases, "
            + "P breaks it for good: from then on each frame raises errors.",
            TestBehaviours.BuildFaults),
        new("concept", "The room of the first picture, alive. Space holds the moment that it shows, Z leads to the next zone.", ConceptPage.Build),
    ];

    /// <summary>The page that the start arguments ask for, or null. An unknown name opens the first page and says so.</summary>
    public static GalleryPage? Asked(IReadOnlyList<string> arguments)
    {
        // Takes the first "-gallery", written exactly so, wherever it stands among the arguments.
        int at = arguments.ToList().IndexOf("-gallery");
        // Null means that no gallery was asked for at all, which differs from asking for a page
        // that does not exist.
        if (at < 0)
            return null;
        // If "-gallery" is the last argument there is nothing to read after it. The name is then
        // left empty, matches no page, and ends in the warning below instead of an index out of
        // range.
        var name = at + 1 < arguments.Count ? arguments[at + 1] : "";
        // Names are compared exactly, capitals included: "-gallery puppet" finds its page, while
        // "-gallery Puppet" ends in the warning.
        if (Pages.FirstOrDefault(page => page.Name == name) is { } page)
            return page;
        // The names in the message come from the list itself, so a new page appears here without
        // further work.
        Log.Warn($"The gallery has no page '{name}' but these: {string.Join(", ", Pages.Select(static page => page.Name))}.");
        // Relies on the list having at least one entry.
        return Pages[0];
    }
}
