namespace Cindervale;

/// <summary>
/// A red star behind a hero who is struck: he is one light shape before it, and its longest ray points away from whoever struck. So one still picture tells who was
/// hurt, and from where. It goes with his figure, and hides nobody but foes behind him.
/// </summary>
public sealed class WoundMark : CinderBehaviour
{
    private const float OfScratch = 0.08f, OfGrievousWound = 0.15f; // seconds
    private const float SizeOfScratch = 0.8f, SizeOfGrievousWound = 1.1f;
    private const float FirstSize = 0.85f, LargestAfter = 0.03f; // of its size; and seconds
    private const float ShrinksFor = 0.05f; // seconds
    private const int BeforeFoes = short.MaxValue - 1; // in the dark of a way out, where they share a layer with all words

    private static readonly Color edge = Color.Hex("#ff2a2a"), night = Color.Hex("#4a0a1c");

    private readonly Timer timer = new();
    private CreatureBody hero = null!;
    private SortGroup behind = null!;
    private SceneObject star = null!;
    private float size;
    private float angle; // in the room: a hero who falls over doesn't turn it

    /// <param name="hero">Has been struck.</param>
    /// <param name="way">Of the blow.</param>
    /// <param name="strength">From 0 to 1.</param>
    public static void Show(CreatureBody hero, Vector2 way, float strength)
    {
        if (hero.puppet is not { } puppet)
            return;
        var mark = puppet.Object.Get<WoundMark>() ?? puppet.Object.Add(Build(hero));
        mark.size = float.Lerp(SizeOfScratch, SizeOfGrievousWound, strength);
        mark.angle = Turn.AngleOf(way);
        mark.timer.SetNewDuration(float.Lerp(OfScratch, OfGrievousWound, strength) + ShrinksFor);
        mark.Enabled = mark.star.Active = true;
        mark.Late();
    }

    private static WoundMark Build(CreatureBody hero)
    {
        var behind = new SceneObject("Wound", hero.Object).Add(new SortGroup { GrowsAbout = hero.profile.PointOfGrowth });
        var star = behind.Object.AddChild("Star");
        star.Add(new Sprite { Picture = Pictures.Get("fx/wound"), Tint = edge, SortingLayer = SortingLayers.Wall });
        star.AddChild("Night").Add(new Sprite { Picture = Pictures.Get("fx/wound_core"), Tint = night, SortingLayer = SortingLayers.Wall, SortingOrder = 1 });
        return new() { hero = hero, behind = behind, star = star };
    }

    // When his figure has been thrown.
    public override void Late()
    {
        float grown = float.Lerp(FirstSize, 1f, MathF.Min(1f, timer.SecondsElapsed / LargestAfter));
        star.LocalScale = new Vector2(size * grown * MathF.Min(1f, timer.SecondsRemaining / ShrinksFor));
        star.Angle = angle;
        (behind.LiftedTo, behind.SortingOrder) = hero.FightsInWayOut ? (SortingLayers.FoesInDarkness, BeforeFoes) : (SortingLayers.MarksOfFoes, short.MinValue);
        star.Position = hero.puppet!.Body.ToWorld(hero.centerPoint.LocalPosition);
        if (timer.IsDone)
            Enabled = star.Active = false;
    }
}
