/*
 * Lays the display over the room: two players with portrait, health and souls, three counters,
 * four skills and an offer of boots, all with fixed sample values. BuildHud draws through Image
 * and Text, which use PlaceAt to turn pixels of the 1920 by 1080 picture into places on the
 * canvas. Backgrounds are added before what lies on them, so the order of the calls matters.
 * DamageNumber uses the same helpers but stays active: it is hidden until Pop and then moves
 * itself in Frame.
 */
namespace Cindervale.Desktop;

// What lies over the picture.
internal static partial class ConceptPage
{
    private static readonly Color ink = Color.Hex("#1a0f22");

    private static void BuildHud(UICanvas canvas)
    {
        BuildPlayer(canvas, 27f, "portrait/goat_lord", "#ffc145", 123, 150, souls: 3);
        BuildPlayer(canvas, 133f, "portrait/cat_beast", "#3fe0c0", 55, 120, souls: 2);

        Count(0, "ui/hud_kitten", "2 / 5", "#fffdf4");
        Count(1, "ui/hud_gold", "347", "#ffc145");
        Count(2, "pickup/gem", "12", "#7ff0cf");

        (string Icon, string Frame)[] skills = [("icon/fire", "#ff9b2f"), ("icon/cold", "#4aa8e8"), ("icon/lightning", "#b06cf0"), ("icon/boot", "#7bc558")];
        for (int i = 0; i < skills.Length; i++)
        {
            // Slots are 78 wide and stand 88 apart, which leaves gaps of 10. The icon of 46 is
            // inset by (78 - 46) / 2 = 16, hence 57 against 41.
            Image(canvas, "ui/slot", 41f + 88f * i, 973f, 78f, 78f).Tint = Color.Hex(skills[i].Frame);
            Image(canvas, skills[i].Icon, 57f + 88f * i, 989f, 46f, 46f);
        }

        Image(canvas, "ui/panel", 1492f, 900f, 400f, 156f);
        Image(canvas, "ui/slot", 1519f, 926f, 76f, 76f).Tint = Color.Hex("#ff9b2f");
        Image(canvas, "icon/boot", 1533f, 940f, 48f, 48f);
        Text(canvas, "ASHRUNNER BOOTS", UIFont.Heading, 17, "#ffb066", 1608f, 925f, 280f, UIAlign.MiddleLeft);
        Text(canvas, "+15% speed", UIFont.Regular, 19, "#e8dcf4", 1608f, 955f, 280f, UIAlign.MiddleLeft);
        Image(canvas, "ui/button", 1731f, 996f, 138f, 42f);
        Text(canvas, "TAKE", UIFont.Heading, 16, "#fffdf4", 1731f, 1002f, 138f, UIAlign.Centre).Outline = new UIOutline(ink, 2.5f);

        void Count(int row, string icon, string number, string color)
        {
            Image(canvas, icon, 1738f, 32f + 53f * row, 44f, 44f).KeepsAspect = true;
            Text(canvas, number, UIFont.Heading, 24, color, 1791f, 38f + 53f * row, 120f, UIAlign.MiddleLeft).Outline = new UIOutline(ink, 3f);
        }
    }

    /// <summary>
    /// Expects most above zero and health from 0 to most, as the width of the bar is taken straight
    /// from their quotient.
    /// </summary>
    private static void BuildPlayer(UICanvas canvas, float top, string portrait, string frame, int health, int most, int souls)
    {
        Image(canvas, "ui/slot", 27f, top - 4f, 88f, 88f).Tint = Color.Hex(frame);
        var window = UIRect.Make("window", canvas.Rect);
        PlaceAt(window, 36f, top + 5f, 70f, 70f);
        // The face is a child of the window, so the mask here cuts it to the 70 by 70 pixels
        // inside the frame.
        window.Object.Add(new UIMask());
        UIRect.Make("face", window).Stretch().Object.Add(new UIImage { Picture = Pictures.Get(portrait) });

        Image(canvas, "ui/bar_frame", 110f, top + 8f, 250f, 34f);
        // Multiplying by 232f first keeps the division in floats: 123 of 150 gives 190.24 pixels,
        // while health / most in whole numbers would give 0.
        Image(canvas, "ui/bar_fill", 119f, top + 16f, 232f * health / most, 18f);
        Text(canvas, $"{health} / {most}", UIFont.Heading, 15, "#fffdf4", 113f, top + 10f, 244f, UIAlign.Centre).Outline = new UIOutline(ink, 2.5f);
        for (int i = 0; i < 3; i++)
        {
            // The sparks sit at the middle of the soul's picture: 121 + 26 / 2 = 134 and 41 + 34 /
            // 2 = 58.
            if (i < souls)
                BuildSparks(canvas, 134f + 30f * i, top + 58f);
            Image(canvas, "ui/hud_soul", 121f + 30f * i, top + 41f, 26f, 34f).Tint = i < souls ? Color.White : new Color(0.35f, 0.3f, 0.55f, 0.55f);
        }
    }

    private static void BuildSparks(UICanvas canvas, float x, float y)
    {
        var rect = UIRect.Make("sparks", canvas.Rect);
        PlaceAt(rect, x, y, 0f, 0f);
        rect.Object.Add(new ParticleSystem { Recipe = ParticleRecipe.Get("soulParticles_hud") });
        rect.Object.Add<UIParticles>();
    }

    private static UIImage Image(UICanvas canvas, string picture, float x, float y, float width, float height)
    {
        var rect = UIRect.Make(picture, canvas.Rect);
        PlaceAt(rect, x, y, width, height);
        return rect.Object.Add(new UIImage { Picture = Pictures.Get(picture) });
    }

    private static UIText Text(UICanvas canvas, string text, UIFont font, int size, string color, float x, float y, float width, UIAlign align)
    {
        var rect = UIRect.Make("text", canvas.Rect);
        PlaceAt(rect, x, y, width, 30f);
        return rect.Object.Add(new UIText { Text = text, Font = font, FontSize = size, Tint = Color.Hex(color), Align = align });
    }

    /// <summary>
    /// The anchor is the upper left corner and y grows upwards on the canvas, so a distance
    /// downwards has to be negated.
    /// </summary>
    private static void PlaceAt(UIRect rect, float x, float y, float width, float height) =>
        rect.Place(Vector2.UnitY, new Vector2(x, -y), new Vector2(width, height));

    /// <summary>Pops up where a blow has landed, rises and fades.</summary>
    private sealed class DamageNumber : Component
    {
        private const float Full = 0.09f, Settled = 0.18f, Gone = 1.1f; // seconds

        /// <summary>
        /// Starting at Gone keeps the number hidden until the first Pop.
        /// </summary>
        private float age = Gone;
        private Vector2 place;

        public UIText text = null!;

        public static DamageNumber Make(UICanvas canvas, string number, string color, int size, float x, float y)
        {
            var text = Text(canvas, number, UIFont.Heading, size, color, x - 50f, y - 15f, 100f, UIAlign.Centre);
            text.Outline = new UIOutline(ink, 3.5f);
            // With the pivot in the middle the number swells evenly to all sides. The position
            // names the pivot, so it must be set again to the centre.
            text.Rect.Pivot = new Vector2(0.5f);
            text.Rect.AnchoredPosition = new Vector2(x, -y);
            return text.Object.Add(new DamageNumber { text = text });
        }

        public override void FirstFrame() => place = text.Rect.AnchoredPosition;

        public void Pop() => age = 0f;

        public override void Frame()
        {
            text.Enabled = age < Gone;
            if (!text.Enabled)
                return;
            // Grows from 0.9 to 1.6 until Full, then shrinks to 1 at Settled; Max holds it there
            // afterwards.
            float size = age < Full ? 0.9f + 0.7f * age / Full : MathF.Max(1f, 1.6f - 0.6f * (age - Full) / (Settled - Full));
            text.Object.LocalScale = new Vector2(size);
            // Reckoned from the resting place and not from the last frame, so another Pop starts
            // at the bottom again.
            text.Rect.AnchoredPosition = place + new Vector2(0f, 30f * age);
            // Opaque until 0.85 seconds, then faded out over the last quarter of a second.
            text.Tint = text.Tint.WithAlpha(Math.Clamp((Gone - age) * 4f, 0f, 1f));
            age += Clock.Delta;
        }
    }
}
