namespace Cindervale;

/// <summary>
/// Whoever a hero strikes heavily, and one of the great who strikes all the same, stands before one shape, which belongs to the weapon and has its colour. So each still picture of such a hit tells with what it was, and by its
/// size how heavy (<see cref="WeightOfHit"/>). It lies behind all who live, and hides nobody; but the great would hide it, so there its middle is beside the face, on the side that was struck, and goes with it.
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
    private const float SizeAtShield = 0.7f;
    private const float FirstSize = 1.12f; // and then 1
    private const float SizeOfEdge = 1.1f;
    private const float OnTheGreat = 1.25f; // times its size
    private const float BesideFace = 0.35f; // units from the edge of a great face, which would hide it, to the middle of the shape

    internal static readonly Color whiteOfShield = Color.Hex("#eaf7ff"), blueOfShield = Color.Hex("#2f8cff");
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
        if (weight == WeightOfHit.ordinary)
        {
            if (struck.body is not { IsGreat: true, IsFirm: true })
                return;
            weight = WeightOfHit.heavy; // he stands it, and one sees how much that is
        }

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
        game.FeelPunch(struck.Striker);
        if (weight == WeightOfHit.last)
            deathStands.SetNewDuration(weight.pictures / 60f);
        var great = struck.body is { IsGreat: true, Face: not null } ? struck.body : null;
        if (great.Exists())
            at = PlaceOn(great, way.X);
        else if (struck.body is { } body && body.Exists()) // where he is seen: blows throw his figure
            at = struck.IsAlive ? body.CenterPointPosition + body.glider.Way.PlusX(body.motion.WayNow) : body.MiddleOfFigure;
        float size = contact.size * weight.contact * (struck.body is { IsGreat: true } ? OnTheGreat : 1f) * WeightOfHit.SizeOn(struck) * Game.SizeFromAfar;
        float climb = contact.tilt ?? Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y));
        var mirrored = new Vector2(way.X < 0f ? -size : size, blow.rises ? -size : size);
        shapes[next].Begin(Pictures.Get(contact.picture), weapon.LightOf(hit.elementID, struck.Striker), ink, at, way.X < 0f != blow.rises ? -climb : climb, mirrored, weight.pictures);
        shapes[next].Follow(great, way.X);
    }

    /// <summary>It touches him on the side that was struck, and he lies dead before it.</summary>
    private static Vector2 PlaceOn(CreatureBody great, float way)
    {
        var face = great.Face!.Value;
        return face.Centre.PlusX(great.creature.IsAlive ? -MathF.Sign(way) * (face.Width * 0.5f + BesideFace) : 0f);
    }

    /// <summary>Where a shot of one of the great ends, whatever it meets there. It burns, but for a shield: that throws it back, in white and blue, and nobody takes it for a wound.</summary>
    /// <param name="size">Times the picture.</param>
    /// <param name="stoppedBy">Who holds that shield.</param>
    public void ShowCrater(Vector2 at, float size, CreatureBody? stoppedBy = null)
    {
        if (shapes[next].Age > 0f)
            next = (next + 1) % Most;
        shown = WeightOfHit.ordinary;
        var (light, edge) = stoppedBy == null ? (CreatureTellProfile.Red.eyeColor, CreatureTellProfile.Red.glowColor) : (whiteOfShield, blueOfShield);
        shapes[next].Begin(Pictures.Get(Crater), light, edge, at, angle: 0f, new Vector2(size * (stoppedBy == null ? 1f : SizeAtShield)), LastsForCrater, PaceOfCrater);
        game.particles.Play(stoppedBy == null ? "greatShotEnds" : "greatShotIsThrownBack", at, mirrored: stoppedBy is { IsFacingWest: true });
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

    public override void Late()
    {
        foreach (var shape in shapes)
            shape.StayBeside();
    }

    private sealed class Shape
    {
        private readonly Sprite edge, middle;
        private Vector2 size;
        private float pace, lasts;
        private CreatureBody? great;
        private float wayOfBlow;

        public Shape(SceneObject parent, int order)
        {
            int first = BehindShapes + 1 + 2 * order;
            edge = parent.AddChild("Edge").Add(new Sprite { SortingLayer = SortingLayers.HeroesBlows, SortingOrder = first, Enabled = false });
            middle = edge.Object.AddChild("Shape").Add(new Sprite { SortingLayer = SortingLayers.HeroesBlows, SortingOrder = first + 1, Enabled = false });
            middle.Object.LocalScale = new Vector2(1f / SizeOfEdge);
        }

        /// <summary>Seconds.</summary>
        public float Age { get; private set; } = float.PositiveInfinity;

        public void Begin(Picture picture, Color color, Color colorOfEdge, Vector2 at, float angle, Vector2 wholeSize, float pictures, float itsPace = 1f)
        {
            (Age, size, pace, lasts, great) = (0f, wholeSize * SizeOfEdge, itsPace, pictures / 60f, null);
            (edge.Picture, edge.Tint, middle.Picture, middle.Tint) = (picture, colorOfEdge, picture, color);
            edge.Object.SetLocalPlacement(at, angle, size);
            Draw();
        }

        /// <summary>The blow bends him away, and the shape goes with him.</summary>
        public void Follow(CreatureBody? whom, float way) => (great, wayOfBlow) = (whom, way);

        public void StayBeside()
        {
            if (edge.Enabled && great.Exists() && great.creature.IsAlive && great.Face != null) // the slain stand still
                edge.Object.Position = PlaceOn(great, wayOfBlow);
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
public sealed record ContactShape(string picture, float size, float? tilt = 0f);
