namespace Cindervale;

/// <summary>
/// Whoever a hero strikes stands before one large shape, which belongs to the weapon and has its colour, for as long as the blow holds both of them. So each still picture of
/// a hit tells that it was one, and with what, also where somebody stands firm. It lies behind all who live, and hides nobody.
/// </summary>
public sealed class ContactShapes : CinderBehaviour
{
    private const string Crater = "fx/thud";
    private const float PaceOfCrater = 0.6f; // nobody holds still for it
    private const int Most = 4; // at once
    private const float WholeFor = 4.5f / 60f, ShrinksFor = 2.5f / 60f; // seconds
    private const float FirstSize = 1.12f; // and then 1
    private const float SizeOfEdge = 1.1f;
    private const float OnTheGreat = 1.45f, OfCritical = 1.15f, OfLastBlow = 1.2f; // times its size
    private const float UpTheGreat = 0.5f; // units: their heads are larger than they are
    private const float ShareOfWeight = 0.35f; // a blow that weighs twice as much shows a shape that is so much larger

    private static readonly Color ink = Color.Hex("#1a0f22");

    private readonly Shape[] shapes = new Shape[Most];
    private int next;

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
    /// <param name="struck">By a hero. Of several, only the nearest has one.</param>
    public void Show(Vector2 at, Vector2 way, Creature struck, bool isCritical)
    {
        var (hit, blow) = (struck.lastHit, struck.lastBlow);
        if (struck.BelongsToAPlayer || WeaponRow.Get(hit.itemID) is not { contact: { } contact } weapon || struck.body is { motion.PlaceInHeap: > 0 })
            return;
        if (shapes[next].Age > 0f)
            next = (next + 1) % Most; // else the same blow has met somebody farther away before
        if (struck.body is { } body && body.Exists()) // where he is seen: blows throw his figure
            at = body.CenterPointPosition + body.glider.Way + new Vector2(body.motion.WayNow, body.IsGreat ? UpTheGreat : 0f);
        float size = contact.size * float.Lerp(1f, blow.weight, ShareOfWeight) * (struck.body is { IsGreat: true } ? OnTheGreat : 1f) * (!struck.IsAlive ? OfLastBlow : isCritical ? OfCritical : 1f);
        float climb = contact.tilt ?? Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y));
        var mirrored = new Vector2(way.X < 0f ? -size : size, blow.rises ? -size : size);
        shapes[next].Begin(Pictures.Get(contact.picture), hit.elementID == ElementID.Fire && contact.colorOfFire is { } fire ? fire : weapon.LightOf(hit.elementID), ink, at, way.X < 0f != blow.rises ? -climb : climb, mirrored);
    }

    /// <summary>Where a shot of one of the great ends, whatever it meets there.</summary>
    /// <param name="size">Times the picture.</param>
    public void ShowCrater(Vector2 at, float size)
    {
        if (shapes[next].Age > 0f)
            next = (next + 1) % Most;
        shapes[next].Begin(Pictures.Get(Crater), CreatureTellProfile.Red.eyeColor, CreatureTellProfile.Red.glowColor, at, angle: 0f, new Vector2(size), PaceOfCrater);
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
        private float pace;

        public Shape(SceneObject parent, int order)
        {
            int first = short.MinValue + 2 * order;
            edge = parent.AddChild("Edge").Add(new Sprite { SortingLayer = SortingLayers.HeroesBlows, SortingOrder = first, Enabled = false });
            middle = edge.Object.AddChild("Shape").Add(new Sprite { SortingLayer = SortingLayers.HeroesBlows, SortingOrder = first + 1, Enabled = false });
            middle.Object.LocalScale = new Vector2(1f / SizeOfEdge);
        }

        /// <summary>Seconds.</summary>
        public float Age { get; private set; } = float.PositiveInfinity;

        public void Begin(Picture picture, Color color, Color colorOfEdge, Vector2 at, float angle, Vector2 wholeSize, float itsPace = 1f)
        {
            (Age, size, pace) = (0f, wholeSize * SizeOfEdge, itsPace);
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
            edge.Enabled = middle.Enabled = Age < WholeFor + ShrinksFor;
            float left = Math.Clamp((WholeFor + ShrinksFor - Age) / ShrinksFor, 0f, 1f);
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
