/*
 * Puts one foe and one hero into small terrains and measures how the foe gets at him. Each Place
 * draws its own plan, Enter builds it and fills the fields hero, foe and ground, and Fight then
 * runs frames and adds what happens to a Tally. The one ordinary test only asks whether certain
 * kinds reach a hero they have seen; the explicit one prints a table of all kinds. Fight needs an
 * earlier Enter, and foeKind as well, because it replaces a foe who has vanished.
 */
using System.Globalization;
using System.Text;

namespace Cindervale.Tests;

/// <summary>Every kind of foe, alone with a hero who cannot die, in places as the keep has them.</summary>
public sealed class FoesEverywhereTests : GameTest
{
    private const int Rows = 9;
    private const float Near = 2.6f; // units: whoever has come so close strikes next

    /// <param name="Name">Where the foe stands, as seen by the hero.</param>
    /// <param name="Who">h hero, e foe.</param>
    /// <param name="Floor">How many cells of rock lie below each of them; with a letter it is a ledge that hangs over the lowest floor.</param>
    private sealed record Place(string Name, string Who, string Floor)
    {
        /// <summary>
        /// Draws the rows from the lowest up but stores them from the end, so the first string is
        /// the top one. Rock closes the plan on both sides and above: the outer cells and the
        /// highest row keep the '#' they were filled with.
        /// </summary>
        public string[] Plan
        {
            get
            {
                string[] rows = new string[Rows];
                for (int row = 0; row < Rows; row++)
                {
                    char[] cells = new char[Floor.Length + 2];
                    Array.Fill(cells, '#');
                    for (int column = 0; column < Floor.Length && row < Rows - 1; column++)
                    {
                        // A digit is the height of solid rock. A letter is counted from a = 1: d
                        // gives 4, which leaves rock in row 0 and row 3 and air in rows 1 and 2
                        // between them.
                        int top = char.IsDigit(Floor[column]) ? Floor[column] - '0' : Floor[column] - 'a' + 1;
                        bool isRock = char.IsDigit(Floor[column]) ? row < top : row == 0 || row == top - 1;
                        // Whoever stands in this column is put into the first row above the rock.
                        // Over a d that is row 4, on top of the ledge and not under it.
                        cells[column + 1] = isRock ? '#' : row == top && Who[column] != '.' ? Who[column] : '.';
                    }

                    rows[Rows - 1 - row] = new string(cells);
                }

                return rows;
            }
        }
    }

    /// <summary>
    /// Who and Floor are read by the same column and so need equal lengths. The table relies on the
    /// order and a name: the first place serves the deep rooms, the first two the moving hero, and
    /// "near" the columns about warnings.
    /// </summary>
    private static readonly Place[] places =
    [
        new("near", "......h.e.........", "111111111111111111"),
        new("far", "...h......e.......", "111111111111111111"),
        new("1 up, at the edge", "....h...e.........", "111111112222222222"),
        new("1 up", "....h.....e.......", "111111112222222222"),
        new("2 up", "....h....e........", "111111113333333333"),
        new("3 up", "..h.....e.........", "111111114444444444"),
        new("1 down, he at the edge", ".....e...h........", "111111111222222222"),
        new("1 down", ".....e....h.......", "111111112222222222"),
        new("1 down, he further in", "..e........h......", "111111112222222222"),
        new("2 down", "..e......h........", "111111113333333333"),
        new("3 down", "..e.....h.........", "111111114444444444"),
        new("gap", ".....h....e.......", "333333331333333333"),
        new("wide gap", ".....h....e.......", "333333311133333333"),
        new("below a ledge", "..e....h..........", "1111111ddddd111111"),
    ];

    private static IEnumerable<CreatureTemplateID> Kinds =>
        Ruleset.Default.MainEnemies.SelectMany(static group => group).Append(CreatureTemplateID.Enemy_Zavivu).Append(CreatureTemplateID.Enemy_GoldenZavivu);

    private Camera? camera;
    private Creature hero = null!;
    private Creature foe = null!;
    private TrainingGround ground = null!;

    /// <summary>
    /// Builds the place anew and replaces hero, foe and ground. The room number is set before
    /// either creature is added. The camera is kept as long as it exists, which works because all
    /// places are equally wide.
    /// </summary>
    private void Enter(Place place, CreatureTemplateID kind, ushort room = 1, bool isElite = false)
    {
        ground = new TrainingGround(place.Plan);
        Game.currentGameStruct.CurrentDungeonRoomStruct!.roomNumber = room;
        if (!camera.Exists())
            Camera.Main = camera = Make("camera", new Vector2(place.Floor.Length + 1, Rows), new Camera { Size = 22f }).Get<Camera>();
        var (heroCell, foeCell) = (ground.CellOf('h'), ground.CellOf('e'));
        hero = ground.AddHero(CreatureBodyID.Catbeast, heroCell);
        // The foe faces the hero, on whichever side he stands.
        foe = ground.AddCreature(kind, foeCell, faceWest: heroCell.X < foeCell.X, isElite: isElite);
        Step(3); // until the camera has seen them, and both have their strength
    }

    /// <summary>Others strike from wherever they see him, and perhaps in vain.</summary>
    private static readonly CreatureTemplateID[] whoComesClose =
        [CreatureTemplateID.Enemy_CrescentWarrior, CreatureTemplateID.Enemy_Bushido, CreatureTemplateID.Enemy_Bloat, CreatureTemplateID.Enemy_Zavivu];

    /// <summary>Comes to him or hits him; he only stands there.</summary>
    [TestCaseSource(nameof(whoComesClose))]
    public void WhoeverSeesAHeroGetsAtHimWhereverHeStands(CreatureTemplateID kind)
    {
        const int TenSeconds = 600; // frames

        // A place that fails doesn't keep the others from being tried; all failures are reported
        // together.
        Assert.Multiple(() =>
        {
            foreach (var place in places)
            {
                Enter(place, kind);
                int sawAt = -1;
                bool hasGotAtHim = false;
                // Two limits hold: 20 seconds in all, and 10 from the moment he was seen. If that
                // is frame 300, the loop ends at frame 900.
                for (int frame = 0; frame < 2 * TenSeconds && !hasGotAtHim && (sawAt < 0 || frame - sawAt < TenSeconds); frame++)
                {
                    Step();
                    if (sawAt < 0 && foe.ai.state is CreatureAIState.Exclaiming or CreatureAIState.Flying_FlyingTowardsTarget)
                        sawAt = frame;
                    // Health comes first for a reason: a foe who bursts is gone in the frame in
                    // which he hits, and then his body must not be asked.
                    hasGotAtHim = hero.creatureStruct.CurrentHealth < hero.creatureStruct.MaxHealth
                        || Vector2.Distance(foe.body!.CenterPointPosition, hero.body!.CenterPointPosition) < Near;
                }

                // A foe who never saw the hero passes, since only those who see him are bound to
                // come.
                Assert.That(hasGotAtHim || sawAt < 0, place.Name);
            }
        });
    }

    /// <summary>
    /// Several fights may share one tally: counts and harm add up, while firstHit and reached keep
    /// their first value. There -1 means not yet, and 99 means that no warning was measured.
    /// </summary>
    private sealed class Tally
    {
        public int frames, hits, bursts, announced, stunned, stands, seen;
        public float harm, firstHit = -1f, reached = -1f, shortestWarning = 99f;
    }

    /// <summary>
    /// Runs the fight frame by frame and fills up the hero's health before each step, so whatever
    /// is missing after the step was lost in that frame alone.
    /// </summary>
    private void Fight(Tally tally, float seconds, bool moves = false)
    {
        var record = hero.creatureStruct;
        // Both begin at -9: the first hit is then far enough from the last to open a burst, and
        // without any glow glowBegan isn't later than lastHit, so that burst counts as
        // unannounced.
        float lastHit = -9f, glowBegan = -9f, now = 0f, sawAt = -1f;
        bool glowed = false;
        for (int frame = 0; frame < seconds * 60f; frame++, now += 1f / 60f)
        {
            record.CurrentHealth = record.MaxHealth;
            if (!foe.Exists())
                foe = ground.AddCreature(foeKind, ground.CellOf('e'), faceWest: ground.CellOf('h').X < ground.CellOf('e').X);
            if (moves)
            {
                // He walks 70 frames east, then 70 west, and asks for a jump at frames 0, 95, 190
                // and so on.
                hero.body!.pendingMovementDirection = frame / 70 % 2 == 0 ? Direction.East : Direction.West;
                hero.body.requests.jump = frame % 95 == 0;
            }

            Step();
            tally.frames++;
            if (hero.IsIncapacitated)
                tally.stunned++;
            if (foe.Exists() && foe.body.Exists()) // whoever bursts is gone in the frame in which he hits
            {
                if (foe.creatureStruct.movementDirection == Direction.None)
                    tally.stands++;
                bool glows = foe.body.tell is { IsShowing: true };
                // Only the frame in which the glow appears sets the time; while it lasts, the time
                // stays.
                if (glows && !glowed)
                    glowBegan = now;
                glowed = glows;
                // Entered once in a fight, so seen counts fights in which he was noticed, not
                // frames.
                if (sawAt < 0f && foe.ai.visiblePlayerCreature != null)
                {
                    sawAt = now;
                    tally.seen++;
                }

                if (tally.reached < 0f && sawAt >= 0f && Vector2.Distance(foe.body.CenterPointPosition, hero.body!.CenterPointPosition) < Near)
                    tally.reached = now - sawAt;
            }

            record.RemoveDebuff(DebuffID.Poisoned); // only hits count
            if (record.CurrentHealth == record.MaxHealth)
                continue;
            tally.hits++;
            // Harm is summed as shares of full health: 25 lost of 100 adds 0.25.
            tally.harm += (record.MaxHealth - record.CurrentHealth) / (float)record.MaxHealth;
            if (tally.firstHit < 0f)
                tally.firstHit = now;
            // A hit from afar counts as having reached him too.
            if (tally.reached < 0f)
                tally.reached = now - sawAt;
            // Hits no more than 1.1 seconds after the one before belong to the same burst. Hits at
            // 5.0, 5.8 and 6.6 are one burst; one at 8.0 opens the next.
            if (now - lastHit > 1.1f)
            {
                tally.bursts++;
                // The glow must have begun since the last hit, or it belonged to that one. With a
                // glow at 7.2 and a hit at 8.0 the warning is 0.8 seconds, and the burst counts as
                // announced.
                if (glowBegan > lastHit && now - glowBegan > 0.5f)
                    tally.announced++;
                if (glowBegan > lastHit)
                    tally.shortestWarning = MathF.Min(tally.shortestWarning, now - glowBegan);
            }

            // Moved on by each hit, not only by the first of a burst, so a long row of quick hits
            // stays one burst.
            lastHit = now;
        }
    }

    /// <summary>
    /// The kind that Fight adds when the foe has vanished; it has to match the kind given to Enter.
    /// </summary>
    private CreatureTemplateID foeKind;

    [Explicit("Prints how every kind fights: see docs/creatures.md")]
    [TestCase("", 20f)]
    public void PrintTableOfFoes(string only, float seconds)
    {
        // The variable KINDS goes before the argument of the test case. It holds parts of names
        // with commas between them, and an empty text lets all kinds through.
        only = Environment.GetEnvironmentVariable("KINDS") ?? only;
        var text = new StringBuilder("| kind | " + string.Join(" | ", places.Select(static place => place.Name))
            + " | moving | warned | least warning | stands % | room 20 | room 40 | elite | elite 40 |\n");
        foreach (var kind in Kinds)
        {
            if (only.Length > 0 && !only.Split(',').Any(word => kind.ToString().Contains(word)))
                continue;
            foeKind = kind;
            text.Append(CultureInfo.InvariantCulture, $"| {kind.ToString().Replace("Enemy_", "")} ");
            var level = new Tally();
            foreach (var place in places)
            {
                var tally = new Tally();
                Enter(place, kind);
                Fight(tally, seconds);
                if (place.Name == "near")
                    level = tally;
                // Whoever saw the hero but took more than 10 seconds is listed like one who never
                // came.
                string reached = tally.seen == 0 ? "unseen"
                    : tally.reached is < 0f or > 10f ? "**never**"
                    : tally.reached.ToString("0.0", CultureInfo.InvariantCulture);
                // Hits are given per minute: 5 in 20 seconds print as 15.
                text.Append(CultureInfo.InvariantCulture, $"| {tally.hits * 60f / seconds:0} ({reached}) ");
            }

            var moving = new Tally();
            foreach (var place in places[..2])
            {
                Enter(place, kind);
                Fight(moving, seconds, moves: true);
            }

            // Two fights went into this tally, hence 30 and not 60: 8 hits in twice 20 seconds are
            // 12 a minute.
            text.Append(CultureInfo.InvariantCulture, $"| {moving.hits * 30f / seconds:0} ");
            text.Append(CultureInfo.InvariantCulture, $"| {level.announced}/{level.bursts}, {moving.announced}/{moving.bursts} ");
            text.Append(CultureInfo.InvariantCulture, $"| {MathF.Min(level.shortestWarning, moving.shortestWarning):0.00} ");
            text.Append(CultureInfo.InvariantCulture, $"| {100 * level.stands / level.frames} ");
            // The order of these four has to match the last four columns of the heading.
            foreach (var (room, isElite) in new[] { (20, false), (40, false), (1, true), (40, true) })
            {
                var deep = new Tally();
                Enter(places[0], kind, (ushort)room, isElite);
                Fight(deep, seconds);
                text.Append(CultureInfo.InvariantCulture, $"| {deep.hits * 60f / seconds:0} ");
            }

            text.AppendLine("|");
            // Printed after each kind, so that a long run shows its progress. The heading is still
            // in the text the first time and is cleared with it.
            TestContext.Progress.WriteLine(text);
            text.Clear();
        }
    }
}
