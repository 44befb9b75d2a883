/*
 * Plays a fight with one or more steered heroes in a real window, and writes sheets of pictures
 * and a log to a folder. FilmAFight reads its wishes from environment variables and runs Film
 * inside the desktop host. Film builds the game, lets Enter bring the heroes to the room, grown
 * and armed, and then repeats the same order: heroes play, the engine steps, NoteWhatHappened
 * compares creatures with the last frame, and Paint takes a picture if one is due. Paint collects
 * tiles until EndSheet writes them. DuelTests uses Enter too.
 */
using System.Globalization;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Cindervale.Tests;

/// <summary>
/// Films of fights in real rooms, in exact steps of a sixtieth of a second, for whoever looks at them picture by picture. See the end of docs/creatures.md.
/// </summary>
[Explicit("Films a fight: see docs/creatures.md")]
public sealed class FilmTests
{
    private const int Width = 1280, Height = 720; // of the window, in pixels
    private const int Columns = 2, Rows = 3; // of pictures on a sheet
    private const int TileWidth = 960, TileHeight = 540; // pixels
    private const float InFight = 5f; // units to the nearest foe
    private const int TimeToDrink = 300; // frames
    private const int LongPause = 90; // frames
    private const float Faint = 0.4f; // share of health below which heroes never fall: no blow takes as much. Who cannot drink is whole again then

    private static readonly string folder = Wish("FILM_TO", "film");
    /// <summary>
    /// With 6, ten pictures show a second of the fight, and a sheet of six covers 0.6 s.
    /// </summary>
    private static readonly int every = int.Parse(Wish("FILM_EVERY", "6"), CultureInfo.InvariantCulture);
    private static readonly int from = int.Parse(Wish("FILM_FROM", "0"), CultureInfo.InvariantCulture);

    private readonly List<string> log = [];
    private readonly List<(int Frame, SKBitmap Picture)> tiles = [];
    /// <summary>
    /// Health and threat as the last frame left them; a creature that is not in here yet is only
    /// entered, not judged.
    /// </summary>
    private readonly Dictionary<NetID, (uint Health, bool Threatens)> known = [];
    /// <summary>
    /// Keeps a death from being told again in each later frame.
    /// </summary>
    private readonly HashSet<NetID> fallen = [];
    private bool isParted;
    private int framesFaint;
    private int framesOfHeroes, framesOnFloor, woundsByTraps, woundsByFoes;
    private int lastEvent, idleFrames; // frames; hits and threats

    private static Game Game => Game.Global;
    private static GameStruct Run => Game.currentGameStruct;

    /// <summary>
    /// An empty variable counts as one that is not set.
    /// </summary>
    private static string Wish(string name, string otherwise) => Environment.GetEnvironmentVariable(name) is { Length: > 0 } wish ? wish : otherwise;

    /// <summary>For example <c>dotnet test --filter FilmAFight -e FILM="vale 20 Axe,Scythe 30"</c>: seed, room, a weapon for each hero, seconds.</summary>
    [Test]
    public void FilmAFight()
    {
        string[] words = Wish("FILM", "vale 20 Axe 10").Split(' ');
        var weapons = words[2].Split(',').Select(static name => Enum.Parse<InventoryItemID>($"Weapon_{name}")).ToArray();
        Directory.CreateDirectory(folder);
        Loop.Reset();
        Exception? fault = null;
        DesktopHost.Run("Cindervale 2: film", Width, Height, () =>
        {
            // Taken before Headless is made. The painter goes back right after, so that Paint
            // draws and reads with that of the desktop, and the window before the application
            // quits.
            var (window, painter) = (Host.Window, Host.Painter);
            try
            {
                using var engine = new Headless(Width, Height);
                Host.Painter = painter;
                Film(engine, words[0], ushort.Parse(words[1], CultureInfo.InvariantCulture), weapons, float.Parse(words[3], CultureInfo.InvariantCulture));
            }
            catch (Exception exception)
            {
                // Kept until the host has ended, so that the log is written for a film that failed
                // as well, and the assertion comes last.
                fault = exception;
            }

            Host.Window = window;
            Application.Quit();
        });
        System.IO.File.WriteAllLines(Path.Combine(folder, "log.txt"), log);
        Assert.That(fault, Is.Null);
    }

    private void Film(Headless engine, string seed, ushort room, InventoryItemID[] weapons, float seconds)
    {
        SeedFactory.Chance = new SeedFactory();
        SeedFactory.Chance.InitSeedFactory(GameTest.ChanceOr(1));
        StartScene.Build();
        engine.RunUntil(static () => Game.Exists() && Game.GameState == Database.Global.gameState_showingTitleScreen);
        var heroes = Enter(engine, seed, room, weapons);
        foreach (var hero in Game.activeHumanPlayers)
            log.Add($"       A hero with {hero.CreatureStruct!.AlterantTracker.CombinedAttackPower} attack power and {hero.CreatureStruct.MaxHealth} health");
        int last = (int)(seconds * 60f);
        // The last frame is included: 10 seconds are the frames 0 to 600. The film ends early when
        // the heroes leave the room.
        for (int frame = 0; frame <= last && Run.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading; frame++)
        {
            foreach (var hero in heroes)
                hero.Play();
            engine.Step();
            NoteWhatHappened(frame);
            if (frame >= from && (frame - from) % every == 0)
                Paint(frame);
        }

        // Writes the last sheet even if it is not full.
        EndSheet();
        log.Add(string.Create(CultureInfo.InvariantCulture,
            $"       {framesOnFloor / 60f:0.0} of {framesOfHeroes / 60f:0.0} s of fights on the floor, {woundsByTraps} wounds from traps, {woundsByFoes} from foes, {idleFrames / 60f:0.0} s in pauses of more than 1.5 s without a hit or a threat"));
    }

    /// <summary>
    /// The order matters: the pad is there before devices are handed out, the heroes level up in
    /// the first room, the rooms before the wanted one are grown before the warp, and weapons come
    /// before Strengthen, which measures what is still lacking.
    /// </summary>
    internal static SteeredHero[] Enter(Headless engine, string seed, ushort room, InventoryItemID[] weapons)
    {
        var pad = weapons.Length > 1 ? engine.Devices.AttachPad("Xbox Wireless Controller") : null;
        engine.Step(2);
        Game.gameSetup.seed = seed;
        Game.gameSetup.EnterDungeonAsNewGame(pad == null ? GameSetupMode.Singleplayer : GameSetupMode.CouchCoop, weapons.Length, Ruleset.Default.ID);
        Game.HandOutInputDevices();
        engine.RunUntil(static () => Game.PlayerIsRompingThroughDungeon && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        for (int i = 0; i < weapons.Length; i++)
            Grow(Game.activeHumanPlayers[i].CreatureStruct!, levels: room * 2 / 5);
        engine.Run(seconds: 6f); // what they have reached is told
        QuickStart.GrowRoomsBefore(room);
        // Room 1 needs no warp, so the wait below counts on a new run being there already.
        if (room > 1)
            Game.dungeonRoomTransitioner.BeginTransitioningToRoom(NetID.zero, room, LoadingSpeed.Quick, true, false, DungeonRoomLoadType.DevCommandWarp);
        engine.RunUntil(() => Run.CurrentRoomNumber == room && !Game.dungeonRoomTransitioner.IsActiveOrFading);
        for (int i = 0; i < weapons.Length; i++)
            Arm(Game.activeHumanPlayers[i].CreatureStruct!, weapons[i], room);
        engine.Step(2);
        for (int i = 0; i < weapons.Length; i++)
            Strengthen(Game.activeHumanPlayers[i].CreatureStruct!, room);
        Game.achievementBannerCanvas.Object.Active = false; // so many rooms at once are none
        Game.controlsPanel.HideControlsPanel(hideImmediately: true); // whoever comes that far knows his keys
        // The first hero gets no pad, the others get the one attached above.
        var steered = weapons.Select((_, player) => new SteeredHero(engine, player, player == 0 ? null : pad) { Guards = true, Fences = true, KeepsWeapon = true }).ToArray();
        foreach (var hero in steered)
            hero.EnterRoom();
        return steered;
    }

    private static void Grow(CreatureStruct hero, int levels)
    {
        // Stops at the wanted level, or earlier when LevelUp has no choice to offer.
        while (hero.level < levels && hero.LevelUp(Run) is { } choice)
        {
            hero.ReceiveReward(choice.rewards[hero.level % 4 == 0 ? 1 : 0]); // mostly power, sometimes health
            hero.ConsumeSoulGroup(emitSoulParticles: false);
        }
    }

    /// <summary>With what he would have found by then.</summary>
    private static void Arm(CreatureStruct hero, InventoryItemID weapon, ushort room)
    {
        var rules = Run.Ruleset!;
        // Two steps above what the room leads one to expect, but never beyond the highest: one
        // step below the best still gives the best.
        var rarity = (RarityID)Math.Min((int)rules.GetExpectedRarityForRoomNumber(room)!.id + 2, (int)RarityID.Rarity7_Otherworldly); // he keeps the best
        var combo = RarityTierCombo.Of(rules.GetFlatTierForRoomNumber(room).id, rarity);
        var template = Database.Global.GetWeaponTemplate(weapon)!;
        Conjuring.Give(hero, template.NewWeaponStruct(nameIndex: 0, combo, WeaponRow.Get(weapon)!.elements[0].elementID, room), equip: true);
    }

    /// <summary>As strong as those who come that far in whole runs: from room 12 on, about two attack power with each room, and a little more than one health.</summary>
    private static void Strengthen(CreatureStruct hero, ushort room)
    {
        // For room 20 this asks for 1.9 * 20 - 9 = 29 attack power, and the next line for 1.2 * 20
        // + 13 = 37 health. In early rooms the first is negative, and nothing is drunk.
        DrinkUpTo(1.9f * room - 9f, hero.AlterantTracker.CombinedAttackPower, RewardID.Potion_BlacksmithsBrew_AttackPowerIncrease, static brew => brew.BaseDamage);
        DrinkUpTo(1.2f * room + 13f, hero.MaxHealth, RewardID.Potion_MapleSyrup_HealthIncrease, static syrup => syrup.MaxHealthIncrease);

        // Never goes past what is wanted: from 20 towards 29 with 4 a potion it drinks two and
        // stops at 28. The sum is kept here and not read from the hero again, and each potion has
        // to give more than zero, or the loop would not end.
        void DrinkUpTo(float wanted, float has, RewardID potion, Func<Reward, uint> gives)
        {
            var reward = new PotionReward(potion, Run) { intensity = VesselIntensity.Weak };
            for (; has + gives(reward) <= wanted; has += gives(reward))
                hero.ReceiveReward(reward);
        }
    }

    private void NoteWhatHappened(int frame)
    {
        if (isParted != (Camera.Main!.Beside != null))
            Note((isParted = !isParted) ? "The picture parts" : "One picture again");
        foreach (var one in known.Keys)
        {
            // A record that is gone counts as fallen too. Add is true only the first time, which
            // makes the note a single one.
            if (!(Run.netIDDatabase.creatureStructs.TryGetValue(one, out var record) && record.IsAlive) && fallen.Add(one))
                Note($"{one} has fallen");
        }

        foreach (var record in Run.netIDDatabase.creatureStructs.Values)
        {
            if (record.parentDungeonRoomNetID != Run.currentDungeonRoomNetID || record.creature is not { body: { } body } || !body.Exists())
                continue;
            bool isHero = record.factionID != FactionID.Dark;
            string name = $"{record.creatureTemplateID}{(record.isElite ? " (great)" : "")} {record.netID}";
            bool threatens = body.tell is { IsShowing: true };
            // Time on the floor is measured only with a living foe within five units. It counts
            // for each hero, so two of them add two frames in one step.
            if (body.BelongsToAPlayer && Run.netIDDatabase.creatureStructs.Values.Any(foe => foe is { factionID: FactionID.Dark, IsAlive: true, creature.body: { } his } && his.Exists() && Vector2.Distance(his.CenterPointPosition, body.CenterPointPosition) < InFight))
            {
                framesOfHeroes++;
                framesOnFloor += body.IsGrounded ? 1 : 0;
            }

            if (known.TryGetValue(record.netID, out var before))
            {
                if (body.BelongsToAPlayer && record.CurrentHealth < before.Health)
                    _ = record.localLastHitInfo.trapID == DungeonRoomObjectID.Null ? woundsByFoes++ : woundsByTraps++;
                if (record.CurrentHealth < before.Health || threatens)
                {
                    // Hits and threats at frames 100 and 250 add a pause of 150; at 100 and 180
                    // they add none, as 80 is not more than LongPause.
                    idleFrames += frame - lastEvent > LongPause ? frame - lastEvent : 0;
                    lastEvent = frame;
                }

                if (record.CurrentHealth < before.Health)
                    Note($"{(isHero ? "HERO" : name)} loses {before.Health - record.CurrentHealth}{(record.localLastHitInfo.trapID == DungeonRoomObjectID.Null ? "" : " in a trap")} of {record.MaxHealth}, has {record.CurrentHealth}{(record.IsAlive ? "" : ", and falls")}");
                if (threatens && !before.Threatens)
                    Note($"{name} begins to glow at {body.CenterPointPosition.X:0.0}, {body.CenterPointPosition.Y:0.0}");
            }

            // Rounded up: of 37 health, 14.8 becomes 15. A hero at or below that is held there
            // while he may still drink, for fewer than 300 frames, and is then made whole. If he
            // cannot drink, he is whole at once.
            uint faint = (uint)MathF.Ceiling(record.MaxHealth * Faint);
            if (isHero && record.CurrentHealth <= faint)
            {
                bool mayDrink = record.CanHealByPotion && ++framesFaint < TimeToDrink; // if somebody leaves him the time
                record.CurrentHealth = mayDrink ? faint : record.MaxHealth;
                framesFaint = mayDrink ? framesFaint : 0;
            }

            // Stored after the health was set above, so that the next frame compares with that
            // value and sees only real losses.
            known[record.netID] = (record.CurrentHealth, threatens);
        }

        void Note(string what) => log.Add(string.Create(CultureInfo.InvariantCulture, $"{frame,5}  {what}"));
    }

    private void Paint(int frame)
    {
        Pictures.FitTo(UICanvas.FinestScale);
        // Draws the same moment again until its pictures are complete. The engine does not step
        // meanwhile, so the film loses no time.
        do
        {
            Stage.Draw(Host.Painter);
        }
        while (Pictures.Progress < 1f);

        var pixels = new uint[Width * Height];
        Host.Painter.Read((RenderTexture)ScreenCopy.Take(), pixels);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque), MemoryMarshal.AsBytes(pixels.AsSpan()));
        // Not disposed here: the tile belongs to the list until EndSheet has drawn it.
        var tile = new SKBitmap(new SKImageInfo(TileWidth, TileHeight, SKColorType.Rgba8888, SKAlphaType.Opaque));
        image.ScalePixels(tile.PeekPixels(), new SKSamplingOptions(SKCubicResampler.Mitchell));
        tiles.Add((frame, tile));
        if (tiles.Count == Columns * Rows)
            EndSheet();
    }

    private void EndSheet()
    {
        if (tiles.Count == 0)
            return;
        using var surface = SKSurface.Create(new SKImageInfo(Columns * TileWidth, Rows * TileHeight));
        using var font = new SKFont(SKTypeface.Default, 26f);
        using var white = new SKPaint { Color = SKColors.White };
        using var black = new SKPaint { Color = SKColors.Black };
        for (int i = 0; i < tiles.Count; i++)
        {
            // Fills row by row: tile 3 stands in the second column of the second row, at 960, 540.
            var (x, y) = (i % Columns * TileWidth, i / Columns * TileHeight);
            surface.Canvas.DrawBitmap(tiles[i].Picture, x, y, SKSamplingOptions.Default);
            surface.Canvas.DrawRect(x, y + TileHeight - 32, 76, 32, black);
            surface.Canvas.DrawText(tiles[i].Frame.ToString(CultureInfo.InvariantCulture), x + 6, y + TileHeight - 7, SKTextAlign.Left, font, white);
        }

        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, 88);
        // Named after its first frame, with five digits so that names sort by time: with the
        // default wishes 00000.jpg, 00036.jpg, 00072.jpg.
        System.IO.File.WriteAllBytes(Path.Combine(folder, $"{tiles[0].Frame:00000}.jpg"), data.ToArray());
        tiles.ForEach(static tile => tile.Picture.Dispose());
        tiles.Clear();
    }
}
