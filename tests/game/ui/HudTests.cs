/*
 * Builds a small hall with one or two heroes and checks what their HUDs draw: numbers, the damage
 * trail, warnings, overlays and the names of effects. A test starts with Enter, which fills the
 * ground field, sets the camera and hands out the HUDs. It then changes a creatureStruct or calls
 * a HUD object directly, and lets frames pass with Step or Run wherever the display needs time to
 * follow. Results are read as the player would see them, through texts on the screen, pixel edges
 * and visibility, or through the state of the animated part.
 */
namespace Cindervale.Tests;

/// <summary>What players see of themselves while they play.</summary>
public sealed class HudTests : GameTest
{
    private TrainingGround ground = null!;

    /// <summary>
    /// Heroes stand at x = 2 and x = 4, the same numbers as the places of the two letters h in the
    /// map, so a third would stand beyond them.
    /// </summary>
    private Creature[] Enter(int heroes)
    {
        ground = TrainingGround.Hall("#.h.h..#", height: 2);
        Camera.Main = Make("camera", new Vector2(8f, 4f), new Camera { Size = 16f }).Get<Camera>();
        var party = new Creature[heroes];
        for (int i = 0; i < heroes; i++)
            party[i] = ground.AddHero(CreatureBodyID.Catbeast, new Vector2(2f + 2f * i, 1f));
        // The HUDs can only be assigned once the heroes exist, and are updated after that. The
        // three frames let them draw before a test reads anything.
        Game.AssignPlayerHUDs();
        Game.UpdatePlayerHuds();
        Step(3);
        return party;
    }

    /// <summary>
    /// Writes health straight into the struct instead of dealing damage, then gives the display two
    /// frames to notice. The part is rounded to whole points: 0.4 of a maximum of 15 gives 6, and 0
    /// gives a fallen hero.
    /// </summary>
    private void SetHealth(Creature hero, float part)
    {
        hero.creatureStruct.CurrentHealth = (uint)MathF.Round(part * hero.creatureStruct.MaxHealth);
        Step(2);
    }

    private bool Reads(string words) => Engine.FindText(words) != null;

    [Test]
    public void EveryValueIsSeen()
    {
        var hero = Enter(heroes: 1)[0];
        var record = hero.creatureStruct;
        // Four digits are needed to see the thousands separator. The gold is added, not set, so
        // "1,234" also relies on the hero starting with none.
        record.IncreaseGold(1234);
        record.keys = 7;
        Step(2);
        // Health and souls are taken from the record after the step, so the test does not depend
        // on the numbers this body starts with.
        foreach (string words in new[] { "1,234", "7", $"{record.CurrentHealth} / {record.MaxHealth}", $"{record.Souls} / {record.MaxSouls}", "Lv 1" })
            Assert.That(Reads(words), words);
    }

    #region Health

    /// <summary>
    /// The first hit takes half of taken, the second takes alsoTaken and leaves 0.9 of the bar
    /// missing. After healing to healedTo, the trail may cover at most 1 - healedTo of the bar and
    /// must cover at least left, give or take a pixel. In the second case both limits are 0.1, so
    /// the width is pinned; in the first it may lie between 0.3 and 0.5.
    /// </summary>
    [TestCase(0.6f, 0.8f, 0.5f, 0.3f, TestName = "a trail as long as what was lost")]
    [TestCase(0.9f, 0.4f, 0.9f, 0.1f, TestName = "no longer than what is missing")]
    public void Trail(float taken, float alsoTaken, float healedTo, float left)
    {
        var hud = Enter(heroes: 1)[0].HUD!;
        var bar = hud.DamageBar!;
        bar.OnDamageReceived(taken / 2f, creatureCurrentHealthPercentageMissing: taken / 2f);
        bar.OnDamageReceived(alsoTaken, creatureCurrentHealthPercentageMissing: 0.9f);
        // No frame passes between the hits, the healing and these checks, so the trail must have
        // its new width as soon as each call returns.
        Assert.That(bar.yellowBar.Rect.Width, Is.LessThanOrEqualTo(hud.healthbarMaxWidth * 0.9f));
        bar.OnHealingReceived(healedTo);
        Assert.That(bar.yellowBar.Rect.Width, Is.LessThanOrEqualTo(hud.healthbarMaxWidth * (1f - healedTo) + 1f));
        Assert.That(bar.yellowBar.Rect.Width, Is.GreaterThanOrEqualTo(hud.healthbarMaxWidth * left - 1f));
        Run(seconds: 3f);
        Assert.That(bar.State, Is.EqualTo(DamageBarState.Null));
    }

    /// <summary>
    /// At 0.4 a hero counts as low and at 0.2 as almost dead. One message is expected for the whole
    /// party: the worst state among the heroes decides, and with both at 0 there is none.
    /// </summary>
    [TestCase(1f, 1f, null, TestName = "both are well")]
    [TestCase(0.4f, 1f, "LOW HEALTH", TestName = "one is hurt")]
    [TestCase(0.4f, 0.2f, "ALMOST DEAD", TestName = "the worst counts")]
    [TestCase(1f, 0f, "Player 2 has fallen", TestName = "one has fallen")]
    [TestCase(0f, 0f, null, TestName = "nobody is left to be warned")]
    public void Warning(float first, float second, string? words)
    {
        var party = Enter(heroes: 2);
        // The heroes change one after the other with two frames after each, so in the last case
        // one is down while the other still stands. The warning must then go away again when the
        // second falls.
        SetHealth(party[0], first);
        SetHealth(party[1], second);
        Assert.That(Game.yourHealthIsLow.IsVisible, Is.EqualTo(words != null));
        if (words != null)
            Assert.That(Reads(words));
        SetHealth(party[0], 1f);
        SetHealth(party[1], 1f);
        Assert.That(Game.yourHealthIsLow.IsVisible, Is.False);
    }

    #endregion

    #region Several players

    [Test]
    public void TwoPlayersHaveTheirDisplaysSideBySide()
    {
        var party = Enter(heroes: 2);
        var huds = party.Select(static hero => (HUD_Singleplayer)hero.HUD!).ToArray();
        // The pixels hold for the screen size the test begins with. The two left edges lie 398
        // pixels apart.
        Assert.That(huds.Select(static hud => hud.LeftPixel), Is.EqualTo((float[])[588f, 986f]).Within(2f));
        Game.AssignPlayerHUDs(); // the next room
        // Assigning again must keep the same HUD for the same hero instead of swapping them or
        // making new ones.
        Assert.That(party.Select(static hero => hero.HUD), Is.EqualTo(huds));
        Assert.That(Game.hud_singleplayer.Object.Active, Is.False);
    }

    /// <summary>
    /// The screens are 4:3, for example 1024 by 768, which leaves less width for two displays than
    /// a wide screen of the same height.
    /// </summary>
    [TestCase(1920, 100)]
    [TestCase(1920, 150)]
    [TestCase(1024, 100)]
    [TestCase(1024, 150)]
    [TestCase(3840, 150)]
    public void TheyFitOnEveryScreen(int width, int uiScale)
    {
        var party = Enter(heroes: 2);
        Screen.Set(new ScreenMode(width, width * 3 / 4, 60), fullScreen: false);
        Step(2);
        App.Global.options.uiScale.SetInt(uiScale, saveToDisk: false);
        Step(2);
        var (left, right) = (((HUD_Singleplayer)party[0].HUD!).LeftPixel, ((HUD_Singleplayer)party[1].HUD!).RightPixel);
        Assert.That((left >= 0f, right <= width), Is.EqualTo((true, true)), $"{left} to {right}");
        // The margin left of the first display must match the margin right of the second within 6
        // percent of the width, about 61 pixels at 1024.
        Assert.That(left, Is.EqualTo(width - right).Within(width * 0.06f));
    }

    [Test]
    public void TheyAreAsLargeOnScreensWithMorePixels()
    {
        var display = (HUD_Singleplayer)Enter(heroes: 2)[0].HUD!;
        var places = new List<Vector2>();
        for (int times = 1; times <= 2; times++)
        {
            Screen.Set(new ScreenMode(1920 * times, 1080 * times, 60), fullScreen: false);
            Step(3);
            // Edges are kept as fractions of the screen width, so 1920 and 3840 pixels can be
            // compared directly. The limit of 0.002 is about 4 pixels at 1920.
            places.Add(new Vector2(display.LeftPixel, display.RightPixel) / Screen.Width);
        }

        Assert.That(Vector2.Distance(places[0], places[1]), Is.LessThan(0.002f));
    }

    /// <summary>
    /// A name with a tag in it must not reach a text as a working tag, or a player could change how
    /// others' screens look. The mini warning and the fall of the hero give further displays a
    /// reason to write the name.
    /// </summary>
    [Test]
    public void NobodyPaintsOnTheScreensOfOthers()
    {
        var party = Enter(heroes: 2);
        party[1].creatureStruct.ParentPlayerStruct!.name = "<size=900>Ha";
        Step(2);
        Game.canvas_miniWarnings.ShowWarning(MiniWarningType.PlayerWantsToAdvance, party[1].creatureStruct.ParentPlayerStruct!);
        SetHealth(party[1], 0f);
        // Looks only at texts that hold both parts of the name, since other texts may use tags of
        // their own. In these the opening bracket must be gone.
        Assert.That(Engine.All<UIText>()
            .Where(static text => text.Text.Contains("Ha", StringComparison.Ordinal) && text.Text.Contains("size", StringComparison.Ordinal)),
                Has.All.Matches<UIText>(static text => !text!.Text.Contains('<')));
    }

    #endregion

    #region Over the screen

    /// <summary>
    /// The reset comes while the overlay is fully visible. Beginning again must fade in from the
    /// start, so after 0.2 seconds the state is BecomingVisible. Hiding is then asked for in the
    /// middle of that fade, and must still end with an inactive object.
    /// </summary>
    [Test]
    public void WhatWasCutShortIsShownAgain()
    {
        Enter(heroes: 1);
        var overlay = Game.overlay_stunned;
        overlay.BeginShowingOverlay(timerLineDuration: 5f);
        Run(seconds: 1f);
        Assert.That(overlay.State, Is.EqualTo(OverlayState.Visible));
        overlay.HardResetOverlay();
        overlay.BeginShowingOverlay(timerLineDuration: 5f);
        Run(seconds: 0.2f);
        Assert.That((overlay.State, Reads("STUNNED")), Is.EqualTo((OverlayState.BecomingVisible, true)));
        overlay.BeginHidingOverlay();
        Run(seconds: 1f);
        Assert.That((overlay.State, overlay.Object.Active), Is.EqualTo((OverlayState.Hidden, false)));
    }

    [Test]
    public void WhatHelpsAHeroIsNamedUntilItEnds()
    {
        var hero = Enter(heroes: 1)[0];
        Give(DebuffID.Haste, seconds: 2f);
        // With -1 seconds the effect outlasts the 2.5 seconds in which Haste, given 2 seconds,
        // runs out.
        Give(DebuffID.DoubleDamage, seconds: -1f);
        Assert.That((Reads("Haste"), Reads("Double Damage")), Is.EqualTo((true, true)));
        Run(seconds: 2.5f);
        Assert.That((Reads("Haste"), Reads("Double Damage")), Is.EqualTo((false, true)));
        hero.HUD!.SoftReset(); // the next run
        // Nothing steps after SoftReset, so the name has to be gone at once.
        Assert.That(Reads("Double Damage"), Is.False);

        void Give(DebuffID debuffID, float seconds)
        {
            hero.creatureStruct.ApplyDebuff(
                new DamageProfile_Debuff(debuffID, seconds), beingAppliedForFirstTime: true, InventoryItemID.Null, tellServer: false);
            Step(2);
        }
    }

    /// <summary>
    /// Runs with one and with two heroes, because the party size decides which HUD a hero gets.
    /// </summary>
    [Test]
    public void PoisonIsSeenForAsLongAsItLasts([Values(1, 2)] int heroes)
    {
        var hero = Enter(heroes)[0];
        hero.creatureStruct.ApplyDebuff(
            DamageProfile_Debuff.CreateDamageProfileForPoison(1), beingAppliedForFirstTime: true, InventoryItemID.Weapon_Axe, tellServer: false);
        Step(2);
        Assert.That((hero.HUD!.HealthLiquid!.IsPoison, hero.player!.PoisonOverlay!.IsHidden), Is.EqualTo((true, false)));
        // Waits for the debuff itself to go instead of assuming how long it lasts. The second
        // after it leaves time for the liquid and the overlay to change back.
        Engine.RunUntil(() => hero.creatureStruct.debuffs.Count == 0, withinSeconds: 60f);
        Run(seconds: 1f);
        Assert.That((hero.HUD.HealthLiquid.IsPoison, hero.player.PoisonOverlay.IsHidden), Is.EqualTo((false, true)));
    }

    #endregion
}
