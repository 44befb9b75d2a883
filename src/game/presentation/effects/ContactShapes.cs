namespace Cindervale;

/// <summary>
/// Whoever a hero strikes stands before one shape, which belongs to the weapon and has its colour. So each still picture of a hit tells that it was one, with what, and by its
/// size how heavy it was (<see cref="WeightOfHit"/>). It lies behind all who live, and hides nobody; but the great would hide it, so there it lies on the side that was struck.
/// </summary>
public sealed class ContactShapes : CinderBehaviour
{
    /// <summary>In their layer, for what would cover them with its light.</summary>
    public const int BehindShapes = short.MinValue + 1;

    private const string Crater = "fx/thud";
    private const float PaceOfCrater = 0.6f; // nobody holds still for it
    private const int Most = 4; // at once
    private const float ShrinksFor = 2f / 60f; // seconds, at the end
    private const float LastsForCrater = 7f; // pictures
    private const float FirstSize = 1.12f; // and then 1
    private const float SizeOfEdge = 1.1f;
    private const float OnTheGreat = 1.25f; // times its size
    private const float UpTheGreat = 0.5f, BeforeTheGreat = 0.65f; // units: they are larger than they are struck, and would hide it

    private static readonly Color ink = Color.Hex("#1a0f22");

    private readonly Shape[] shapes = new Shape[Most];
    private readonly Timer deathStands = new();
    private int next;
    private WeightOfHit shown = WeightOfHit.ordinary; // the latest

    /// <summary>A hero has just slain somebody. Who falls in the same moment has less light, or one would see nobody in it.</summary>
    public bool ShowsDeath => deathStands.IsRunning;

    public override void OnCreated()
    {
        foreach (var row in WeaponRow.All)
        {
            if (row.contact is { } contact)
                Pictures.Load(Pictures.Get(contact.picture)); // or the first blow would show none
        }

        Pictures.Load(Pictures.Get(Crater));
        for (int i = 0; i < Most; i++)
            shapes[i] = new Shape(Object, i);
    }

    /// <param name="at">The wound, if nothing else is left of him.</param>
    /// <param name="way">Of the blow or the shot.</param>
    /// <param name="struck">By a hero. Of several, only the nearest has one, or whoever has died of it.</param>
    public void Show(Vector2 at, Vector2 way, Creature struck, bool isCritical)
    {
        var (hit, blow) = (struck.lastHit, struck.lastBlow);
        if (struck.BelongsToAPlayer || game.greatEnd.IsFlat || WeaponRow.Get(hit.itemID) is not { contact: { } contact } weapon || struck.body is { motion.PlaceInHeap: > 0 })
            return;
        var weight = WeightOfHit.Of(struck, isCritical);
        if (shapes[next].Age > 0f)
        {
            next = (next + 1) % Most;
            if (weight == WeightOfHit.last && ShowsDeath && !struck.IsElite)
                weight = WeightOfHit.heavy; // or two of them would be one wall of colour
        }
        else if (weight.contact < shown.contact)
        {
            return; // the same blow has slain somebody
        }

        shown = weight;
        if (weight == WeightOfHit.last)
            deathStands.SetNewDuration(weight.pictures / 60f);
        if (struck.body is { } body && body.Exists()) // where he is seen: blows throw his figure
            at = body.CenterPointPosition + body.glider.Way + new Vector2(body.motion.WayNow - (body.IsGreat ? MathF.Sign(way.X) * BeforeTheGreat : 0f), body.IsGreat ? UpTheGreat : 0f);
        float size = contact.size * weight.contact * (struck.body is { IsGreat: true } ? OnTheGreat : 1f) * WeightOfHit.SizeOn(struck);
        shapes[next].Layer = struck.body is { IsGreat: true } && struck.IsAlive ? SortingLayers.MarksOfFoes : SortingLayers.HeroesBlows; // also while he strikes
        float climb = contact.tilt ?? Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y));
        var mirrored = new Vector2(way.X < 0f ? -size : size, blow.rises ? -size : size);
        shapes[next].Begin(Pictures.Get(contact.picture), weapon.LightOfHit(hit.elementID), ink, at, way.X < 0f != blow.rises ? -climb : climb, mirrored, weight.pictures);
    }

    /// <summary>Where a shot of one of the great ends, whatever it meets there.</summary>
    /// <param name="size">Times the picture.</param>
    public void ShowCrater(Vector2 at, float size)
    {
        if (shapes[next].Age > 0f)
            next = (next + 1) % Most;
        shown = WeightOfHit.ordinary;
        shapes[next].Layer = SortingLayers.HeroesBlows;
        shapes[next].Begin(Pictures.Get(Crater), CreatureTellProfile.Red.eyeColor, CreatureTellProfile.Red.glowColor, at, angle: 0f, new Vector2(size), LastsForCrater, PaceOfCrater);
    }

    /// <summary>Something else has taken the picture.</summary>
    public void End()
    {
        foreach (var shape in shapes)
            shape.Go(float.PositiveInfinity);
    }

    public override void Frame()
    {
        foreach (var shape in shapes)
            shape.Go(Clock.Delta);
    }

    private sealed class Shape
    {
        private readonly Sprite edge, middle;
        private Vector2 size;
        private float pace, lasts;

        public Shape(SceneObject parent, int order)
        {
            int first = BehindShapes + 1 + 2 * order;
            edge = parent.AddChild("Edge").Add(new Sprite { SortingOrder = first, Enabled = false });
            middle = edge.Object.AddChild("Shape").Add(new Sprite { SortingOrder = first + 1, Enabled = false });
            middle.Object.LocalScale = new Vector2(1f / SizeOfEdge);
        }

        public SortingLayer Layer
        {
            set => edge.SortingLayer = middle.SortingLayer = value;
        }

        /// <summary>Seconds.</summary>
        public float Age { get; private set; } = float.PositiveInfinity;

        public void Begin(Picture picture, Color color, Color colorOfEdge, Vector2 at, float angle, Vector2 wholeSize, float pictures, float itsPace = 1f)
        {
            (Age, size, pace, lasts) = (0f, wholeSize * SizeOfEdge, itsPace, pictures / 60f);
            (edge.Picture, edge.Tint, middle.Picture, middle.Tint) = (picture, colorOfEdge, picture, color);
            edge.Object.SetLocalPlacement(at, angle, size);
            Draw();
        }

        public void Go(float seconds)
        {
            if (!edge.Enabled)
                return;
            Age += pace * seconds;
            Draw();
        }

        private void Draw()
        {
            edge.Enabled = middle.Enabled = Age < lasts;
            float left = Math.Clamp((lasts - Age) / ShrinksFor, 0f, 1f);
            edge.Object.LocalScale = size * left * (Age == 0f ? FirstSize : 1f);
        }
    }
}

/// <summary>What stands behind whoever a hero strikes with such a weapon: see <see cref="ContactShapes"/>.</summary>
/// <param name="picture">One of pictures/fx, for a blow to the right.</param>
/// <param name="size">Times the picture.</param>
/// <param name="tilt">Degrees, upwards; null if it points along the way of the shot.</param>
public sealed record ContactShape(string picture, float size, float? tilt = 0f)
{
    /// <summary>In place of that of heroes' magic.</summary>
    public Color? colorOfFire { get; init; }
}
