namespace Cindervale;

/// <summary>
/// The one order of brightness in a fight. As soon as a foe has noticed the heroes, the scenery gives way: windows, lamps and bright stone sink below whoever fights
/// before them, and come back when all is calm. And dusk falls around the heroes, the deeper the more foes the screen shows: on the room, its things and traps, and a
/// little on foes who only wait. Before it lie heroes, whoever is about to strike, and whatever flies.
/// </summary>
public sealed class FightDusk : CinderBehaviour
{
    private const float LiftsAtOnceFor = 0.12f; // seconds, where one of the great has come down
    private const float FallsFor = 0.5f, LiftsFor = 2.5f; // seconds: between two fights the lights hardly begin to come back

    private const float Bright = 3f, Dark = 10.5f; // units from a hero
    private const int Few = 3, Many = 12; // foes on the screen
    private const float AroundFew = 0.1f, AroundMany = 0.24f; // how deep it is far from the heroes
    private const float AroundDuel = 0.5f; // likewise, while one of the great fights a hero: the two stand in the only light
    private const float BrightInDuel = 2.6f, DarkInDuel = 7.5f; // units from either
    private const float HasteOfLight = 9f; // of the way that is left, in a second
    private const float InDarkRooms = 0.65f; // of it
    private const float OnFoes = 0.8f; // of it: whoever only waits there
    private const float BladesNear = 1.5f, BladesFar = 4f; // units from a hero to where they reach
    private const float ColorOfAir = 0.45f;
    private const float CellSize = 2.5f; // units

    private const float InNight = 0.78f, BesideHeroesInNight = 0.8f; // how deep it is then; the second one is a share of it
    private const float NightFallsFor = 0.2f; // seconds

    private const float DarkRock = 0.1f, BrightRock = 0.42f; // lightness: dark stone needs less dusk

    private ShadeField around = null!;
    private float strength;
    private float crowdedness; // 0 to 1
    private float depth; // far from the heroes, 0 to 1
    private float night; // 0 to 1
    private int nightIn; // frame
    private Vector2 lit; // where one of the great fights: the light glides from one to the next

    public override void OnCreated() =>
        around = new SceneObject("Around heroes", Object.Parent).Add(new ShadeField { TileSize = CellSize, SortingLayer = SortingLayers.Dusk, DensityAt = DensityInCell, Enabled = false });

    /// <summary>What turns or runs through the room lies before the dusk, and takes its heat from here, as spikes do: 1 in peace, and where it can reach a hero.</summary>
    /// <param name="away">Units from there to the nearest hero.</param>
    public float HeatOfBlade(float away) => 1f - strength * Timer.SmoothStep(Math.Clamp((away - BladesNear) / (BladesFar - BladesNear), 0f, 1f));

    /// <summary>1 beside heroes and in peace, for foes who only wait.</summary>
    public float LightOnFoe(Vector2 place) => depth == 0f ? 1f : 1f - OnFoes * depth * ShareAt(place);

    /// <summary>For this frame: somebody takes the light out of the room, also around the heroes.</summary>
    internal void TakeLight() => nightIn = Clock.FrameNumber;

    public override void Late()
    {
        float change = Clock.FrameDelta / NightFallsFor;
        night = Math.Clamp(nightIn == Clock.FrameNumber ? 1f : 0f, night - change, night + change);
        lit = game.greatDuel.Strength == 0f ? game.greatDuel.Place : Vector2.Lerp(game.greatDuel.Place, lit, MathF.Exp(-HasteOfLight * Clock.FrameDelta));
        bool isLight = game.greatEnd.IsLight; // all of the room, in its own colours
        bool goesOn = !isLight && (game.fightWatch.IsOnOrBegins || strength > 0f && game.fightWatch.FoesAreNear); // it doesn't come and go between two blows
        strength = goesOn ? MathF.Min(1f, strength + Clock.FrameDelta / FallsFor) : MathF.Max(0f, strength - Clock.FrameDelta / (isLight ? LiftsAtOnceFor : LiftsFor));
        float crowd = Math.Clamp((db.faction_dark.creaturesOnScreen.Count - Few) / (float)(Many - Few), 0f, 1f);
        crowdedness = Math.Clamp(crowd, crowdedness - Clock.FrameDelta / LiftsFor, crowdedness + Clock.FrameDelta / FallsFor);
        if (!Camera.Main.Exists())
            return;
        Camera.Main.Hush = Timer.SmoothStep(strength);
        around.Enabled = strength > 0f && game.dungeonRoom?.scenery != null;
        if (!around.Enabled)
        {
            depth = 0f;
            return;
        }

        var (view, scenery) = (Camera.Main.View, game.dungeonRoom!.scenery);
        if (Camera.Main.Beside is { View: var beside })
            view = view.With(beside);
        float need = Math.Clamp((Scenery.Lightness(scenery.Rock) - DarkRock) / (BrightRock - DarkRock), 0f, 1f);
        depth = strength * float.Lerp(float.Lerp(AroundFew, AroundMany, crowdedness), AroundDuel, game.greatDuel.Strength) * float.Lerp(InDarkRooms, 1f, need);
        depth = float.Lerp(depth, InNight, night);
        // Its cells go with a hero: else their edges would be seen to change as he walks.
        around.Object.Position = game.activeHumanPlayers is [{ creature.body: { } hero }, ..] && hero.Exists() ? hero.CenterPointPosition : view.Centre;
        around.Area = new Box(view.Min - around.Object.Position, view.Max - around.Object.Position).Enlarged(CellSize);
        around.Color = Color.Blend(Color.Black, scenery.Air, ColorOfAir).WithAlpha(depth);
    }

    private float DensityInCell(Vector2 cell) => ShareAt(around.Object.Position + (cell - new Vector2(0.5f)) * CellSize);

    private float ShareAt(Vector2 place)
    {
        float duel = game.greatDuel.Strength, away = Trap.DistanceOfHeroes(place, Dark);
        if (duel > 0f)
            away = float.Lerp(away, MathF.Min(away, Vector2.Distance(place, lit)), duel);
        float bright = float.Lerp(Bright, BrightInDuel, duel), dark = float.Lerp(Dark, DarkInDuel, duel);
        return float.Lerp(Timer.SmoothStep(Math.Clamp((away - bright) / (dark - bright), 0f, 1f)), 1f, night * BesideHeroesInNight);
    }
}
