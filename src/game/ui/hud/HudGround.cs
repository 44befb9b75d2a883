namespace Cindervale;

/// <summary>
/// Soft night behind the display, and a plate behind the counters: they can be read before gold, fire and turning blades. The camera keeps fights out from under
/// them. Whoever or whatever gets there all the same has only face, health and potions before him: all that can wait goes at once, and stays away until the fight is over. Those are never half there, for one looks
/// for them in just such a moment. Only before a hero, who would be lost behind them, the face goes and the bar is clear as glass.
/// </summary>
public sealed class HudGround : CinderBehaviour
{
    private const float Duration = 0.1f, DurationOfReturn = 0.2f; // seconds
    public const float FaintBeforeHeroes = 0.2f;
    public const float ClearBar = 0.45f;
    private const float StaysAway = 0.7f; // seconds
    private const float HeightOfNames = 1.7f; // units above a hero: two, and the air below them

    private const float AirAroundHead = 0.15f; // of the width of its picture, which is never full to its corners

    private static readonly UIEdges aroundCounters = new(30f, 14f, 2f, 2f); // canvas units; it begins behind the portrait
    private const float DensityOfPlate = 0.84f;

    private static readonly Vector2 place = new(-210f, 150f), size = new(1060f, 430f); // canvas units; the glow is only dense in its middle
    private const float Height = 120f;
    private const float Density = 0.8f;

    private static readonly Box whole = new(Vector2.Zero, Vector2.One);
    private static readonly Box rowsOfArea = new(new Vector2(0f, 0.2f), Vector2.One); // what is seen of it; below is air

    private HUD_Singleplayer hud = null!;
    private UIRect area = null!;
    private UIImage glow = null!;
    private UIRect plate = null!; // of the counters
    private UIRect[] rows = [];
    private UIGroup face = null!;
    private UIGroup[] glass = [], canWait = [];
    private readonly Retreat retreat = new(StaysAway), retreatForHero = new(StaysAway);
    private bool isAway;
    private float alpha = 1f, density = 1f; // of what can wait; of the rest

    /// <param name="hud">Whose display it is.</param>
    /// <param name="panel">All that is shown; it gets a ground as its first child.</param>
    /// <param name="health">One of its rows: which is the longest changes with what the hero has.</param>
    /// <param name="counters">The other one.</param>
    /// <param name="face">Gone while a hero is behind it.</param>
    /// <param name="glass">Then one still sees it a little.</param>
    /// <param name="canWait">What nobody needs just then.</param>
    /// <returns>Marks what is covered.</returns>
    public static UIObstructor AddTo(HUD_Singleplayer hud, UIRect panel, UIRect health, UIRect counters, UIRect face, UIRect[] glass, UIRect[] canWait)
    {
        var ground = Widgets.Image("ground", panel, "fx/glow", Widgets.Ink.WithAlpha(Density));
        ground.Rect.Place(Vector2.UnitY, place, size);
        ground.Object.ChildIndex = 0;
        var plate = Widgets.Image("plate", panel, "ui/plate", Color.White.WithAlpha(DensityOfPlate));
        plate.Object.ChildIndex = 1;
        var area = UIRect.Make("covered", panel).Place(Vector2.UnitY, Vector2.Zero, new Vector2(0f, Height));
        panel.Object.Add(new HudGround
        {
            hud = hud,
            area = area,
            glow = ground,
            plate = plate.Rect,
            face = Group(face),
            glass = Array.ConvertAll(glass, Group),
            canWait = Array.ConvertAll([ground.Rect, plate.Rect, .. canWait], Group),
            rows = [health, counters],
        });
        return area.Object.Add(new UIObstructor { bottomLeftPoint = area, topRightPoint = area });

        static UIGroup Group(UIRect part) => part.Object.Add(new UIGroup());
    }

    public override void Frame()
    {
        float width = 0f;
        foreach (var row in rows)
            width = MathF.Max(width, row.AnchoredPosition.X + row.Size.X);
        area.SizeDelta = new Vector2(width + aroundCounters.Right, Height);

        // The picture ends at a shelf, as at any edge of the screen.
        bool isOnShelf = hud.IsForCouchCoop;
        bool hidesHero = retreatForHero.IsCalledFor(isOnShelf ? HeroIsLostBehind(area) : HeroIsBehind(area, rowsOfArea));
        bool isInWay = hidesHero || retreat.IsCalledFor(!isOnShelf && AlphaOf(area, rowsOfArea, alsoWhatWaits: false) < 1f);
        isAway = isInWay || isAway && !isOnShelf && (game.fightWatch.IsHeard || game.fightWatch.IsOnOrBegins);
        alpha = StepBack(alpha, isAway ? 0f : 1f);
        face.Alpha = density = StepBack(density, hidesHero ? 0f : 1f);
        foreach (var group in canWait)
            group.Alpha = alpha;
        foreach (var group in glass)
            group.Alpha = float.Lerp(ClearBar, 1f, density);

        if (isOnShelf)
        {
            glow.Enabled = plate.Object.Active = false;
            rows[1].Object.LocalScale = new Vector2(MathF.Min(1f, HUD_Singleplayer.WidthForCounters / MathF.Max(1f, rows[1].Size.X)));
            return;
        }

        plate.Place(Vector2.UnitY, rows[1].AnchoredPosition + new Vector2(-aroundCounters.Left, aroundCounters.Top),
            rows[1].Size + new Vector2(aroundCounters.Left + aroundCounters.Right, aroundCounters.Top + aroundCounters.Bottom));
    }

    /// <summary>On the way from one to the other, a frame later. What comes back takes its time: foes hop to and fro.</summary>
    public static float StepBack(float alpha, float wished)
    {
        float step = Clock.UnscaledDelta / (wished > alpha ? DurationOfReturn : Duration);
        return MathF.Abs(wished - alpha) < step * 1.01f ? wished : alpha + MathF.CopySign(step, wished - alpha); // the last step leaves nothing to round
    }

    /// <summary>A hero while he fights, or a foe, a shot or a blade that is about to strike: all have to be seen.</summary>
    /// <param name="panel">What may cover them.</param>
    /// <param name="part">Of the panel, from 0 to 1.</param>
    public static bool FighterIsBehind(UIRect panel, in Box part) =>
        SomebodyFights && (HeroIsBehind(panel, part) || StrikerIsIn(InRoom(panel, part), alsoWhatWaits: false));

    private static bool StrikerIsIn(in Box covered, bool alsoWhatWaits) =>
        AttackerIsIn(covered) || game.dungeonRoom.HurtsHeroesIn(covered, alsoWhatWaits);

    private static bool AttackerIsIn(in Box covered) =>
        TotalIn(db.faction_dark.creaturesOnScreen, covered, static body => body.tell is { IsShowingOrFadingOut: true }) > 0;

    /// <summary>Behind a menu everybody stands still, perhaps in the middle of a blow; then it is time to read.</summary>
    public static bool SomebodyFights => Camera.Main.Exists() && game.GameState is { allowPlayerCreatureInput: true };

    /// <param name="panel">What may cover him.</param>
    /// <param name="part">Of the panel, from 0 to 1.</param>
    /// <param name="seesFallFor">Seconds: whoever falls towards it sees where he lands.</param>
    public static bool HeroIsBehind(UIRect panel, in Box part, float seesFallFor = 0f) => SomebodyFights && HeroIsIn(InRoom(panel, part), seesFallFor);

    /// <summary>
    /// The picture keeps heroes above the displays of friends wherever these leave it room. Whoever only touches their edge, as he falls or the picture shakes, is still seen.
    /// </summary>
    public static bool HeroIsLostBehind(UIRect panel)
    {
        if (!SomebodyFights)
            return false;
        var covered = new Box(panel.ToPixel(Vector2.Zero), panel.ToPixel(Vector2.One));
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } && body.Exists() && body.Object.ActiveInTree && !player.inView.HasLeft && covered.Contains(Camera.Main!.ToPixel(body.CenterPointPosition)))
                return true;
        }

        return false;
    }

    private static bool HeroIsIn(in Box covered, float seesFallFor)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !hero.Exists() || !body.Object.ActiveInTree || player.inView.HasLeft)
                continue;
            var figure = body.ColliderBounds;
            var fall = new Vector2(0f, MathF.Min(0f, body.thisRigidbody.Velocity.Y) * seesFallFor);
            if (covered.Overlaps(figure.With(new Box(figure.Min + fall, figure.Max + fall))))
                return true;
        }

        return false;
    }

    /// <summary>
    /// Nothing is seen of a panel while a hero, a foe, what he raises or has thrown, or a trap near a hero is behind it: the rule for all that is shown for long.
    /// </summary>
    /// <param name="panel">What may cover them.</param>
    /// <param name="part">Of the panel, from 0 to 1.</param>
    /// <param name="alsoWhatWaits">Spikes as well, on which a hero could step next.</param>
    public static float AlphaOf(UIRect panel, in Box part, bool alsoWhatWaits = true) =>
        HeroIsBehind(panel, part) || SomebodyFights && InRoom(panel, part) is var covered && (FoeIsIn(covered, alsoWhatWaits) || game.dungeonRoom.HasShotOfFoesIn(covered)) ? 0f : 1f;

    /// <summary>Of what goes with a hero wherever he leaps: also below spikes, and past whoever waits there for him.</summary>
    public static float AlphaBesideHero(in Box pixels) =>
        SomebodyFights && StrikerIsIn(new Box(Camera.Main!.ToWorld(pixels.Min), Camera.Main.ToWorld(pixels.Max)), alsoWhatWaits: true) ? FaintBeforeHeroes : 1f;

    /// <summary>A foe who burns, or what he raises.</summary>
    public static bool AttackerIsBehind(in Box pixels) => SomebodyFights && AttackerIsIn(new Box(Camera.Main!.ToWorld(pixels.Min), Camera.Main.ToWorld(pixels.Max)));

    /// <summary>A hero or a foe, whatever he does there.</summary>
    /// <inheritdoc cref="FighterIsBehind"/>
    public static bool SomebodyIsBehind(UIRect panel, in Box part) =>
        HeroIsBehind(panel, part) || SomebodyFights && TotalFoesIn(InRoom(panel, part)) > 0;

    /// <summary>Behind its letters, whatever else its place takes.</summary>
    public static bool SomebodyIsBehind(UIText words) => SomebodyIsBehind(words.Rect, GivesWay.LettersOf(words));

    /// <summary>A door, the mouth of a way, or the statue with the rewards.</summary>
    public static bool GoalIsBehind(UIText words) =>
        Camera.Main.Exists() && game.dungeonRoom.HasGoalIn(InRoom(words.Rect, GivesWay.LettersOf(words)));

    /// <summary>A blade that turns or runs there, or a shot.</summary>
    public static bool BladeIsBehind(UIText words) =>
        SomebodyFights && game.dungeonRoom.HurtsIn(InRoom(words.Rect, GivesWay.LettersOf(words)), alsoWhatWaits: false);

    /// <summary>A foe, or what is about to hurt a hero.</summary>
    /// <param name="pixels">What may cover them.</param>
    public static bool DangerIsIn(in Box pixels)
    {
        if (!SomebodyFights)
            return false;
        var covered = new Box(Camera.Main!.ToWorld(pixels.Min), Camera.Main.ToWorld(pixels.Max));
        return TotalFoesIn(covered) > 0 || game.dungeonRoom.HurtsHeroesIn(covered, alsoWhatWaits: false);
    }

    /// <summary>Also a blade that turns or runs there, below a hero who looks for his way. For what can wait until they have gone.</summary>
    public static bool SomebodyComesBehind(UIRect panel) =>
        HeroIsBehind(panel, whole, seesFallFor: 0.5f) || FoeIsBehind(panel, whole) || SomebodyFights && game.dungeonRoom.HurtsIn(InRoom(panel, whole), alsoWhatWaits: false);

    /// <summary>Whoever lives, whatever hurts, and what heroes look for: also while the room opens, when nobody moves yet.</summary>
    /// <inheritdoc cref="FighterIsBehind"/>
    public static bool AnythingIsBehind(UIRect panel, in Box part)
    {
        if (!Camera.Main.Exists())
            return false;
        var covered = InRoom(panel, part);
        return game.dungeonRoom.HasGoalIn(covered) || HeroIsIn(covered, seesFallFor: 0f) || FoeIsIn(covered)
            || TotalIn(db.faction_neutral.creaturesInRoom, covered) > 0 || TotalIn(db.faction_light.creaturesInRoom, covered) > 0;
    }

    /// <summary>Also beams and blades that will come there, far from all heroes: nobody writes there if he has a choice.</summary>
    /// <inheritdoc cref="FighterIsBehind"/>
    public static bool AnythingComesBehind(UIRect panel, in Box part) =>
        AnythingIsBehind(panel, part) || Camera.Main.Exists() && game.dungeonRoom.ReachOfTrapsIn(InRoom(panel, part)) > 0f;

    /// <summary>Friends who stand together have their names above each other: what is written right above them covers one.</summary>
    /// <inheritdoc cref="FighterIsBehind"/>
    public static bool NamesComeBehind(UIRect panel, in Box part)
    {
        if (!game.currentGameStruct.IsCoop || !Camera.Main.Exists())
            return false;
        var covered = InRoom(panel, part);
        return HeroIsIn(new Box(covered.Min.PlusY(-HeightOfNames), covered.Max), seesFallFor: 0f);
    }

    private static Box InRoom(UIRect panel, in Box part) => new(Camera.Main!.ToWorld(panel.ToPixel(part.Min)), Camera.Main.ToWorld(panel.ToPixel(part.Max)));

    /// <summary>Whatever he does there, or spikes on which a hero could step next.</summary>
    private static bool FoeIsBehind(UIRect panel, in Box part) => SomebodyFights && FoeIsIn(InRoom(panel, part));

    private static bool FoeIsIn(in Box covered, bool alsoWhatWaits = true) =>
        TotalFoesIn(covered) > 0 || game.dungeonRoom.HurtsHeroesIn(covered, alsoWhatWaits);

    /// <summary>For what must be told somewhere: how bad a place is, in foes, also while the room opens. Nobody wants to look for his hero, or for his name.</summary>
    /// <inheritdoc cref="FighterIsBehind"/>
    public static int PriceOf(UIRect panel, in Box part)
    {
        const int PriceOfHero = 5;
        if (!Camera.Main.Exists())
            return 0;
        var covered = InRoom(panel, part);
        return TotalFoesIn(covered) + (HeroIsIn(covered, seesFallFor: 0f) || NamesComeBehind(panel, part) ? PriceOfHero : 0);
    }

    /// <summary>A hero in the picture, wherever he will be in a moment, or whoever fights him: who is near enough, about to strike, or one of the great.</summary>
    /// <param name="covered">In the room.</param>
    public static bool FightIsIn(in Box covered)
    {
        const float Air = 2.5f, ReachOfFight = 4.5f; // units
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is not { body: { } body } hero || !hero.Exists() || !body.Object.ActiveInTree || player.inView.HasLeft)
                continue;
            var figure = body.ColliderBounds;
            if (covered.Overlaps(figure.With(player.inView.Way).Enlarged(Air)))
                return true;
            foreach (var foe in db.faction_dark.creaturesOnScreen)
            {
                if (foe.Exists() && foe.body is { } other && other.Exists() && covered.Overlaps(other.ColliderBounds)
                    && (foe.IsElite || other.tell is { IsShowing: true } || Vector2.Distance(other.CenterPointPosition, body.CenterPointPosition) < ReachOfFight))
                {
                    return true;
                }
            }
        }

        return false;
    }

    /// <param name="covered">In the room.</param>
    public static int TotalFoesIn(in Box covered) => TotalIn(db.faction_dark.creaturesOnScreen, covered);

    private static int TotalIn(List<Creature> creatures, in Box covered, Predicate<CreatureBody>? counts = null)
    {
        int total = 0;
        foreach (var creature in creatures)
        {
            if (creature.Exists() && creature.body is { } body && body.Exists() && IsIn(covered, body) && counts?.Invoke(body) != false)
                total++;
        }

        return total;
    }

    /// <summary>Also only his head, or the weapon of whoever rears up there.</summary>
    private static bool IsIn(in Box covered, CreatureBody body) =>
        covered.Overlaps(body.ColliderBounds)
        || body.headRenderer is { WorldBounds: var head } && covered.Overlaps(head.Enlarged(-AirAroundHead * head.Width))
        || body.tell is { IsShowing: true } && body.creature?.CurrentWeapon is { } weapon && covered.Overlaps(weapon.look.WorldBounds);
}
