namespace Cindervale;

/// <summary>
/// Shows where a foe is about to leap and when: a thin arrow over whoever stands between, and at its end his red shadow with its blade turned to the hero. What
/// will strike burns: that shadow, and not he himself, for a shield turned to him would be turned the wrong way.
/// </summary>
public sealed class LeapWarning : CinderBehaviour
{
    public const float Duration = CreatureTell.LeastFlame; // time to turn and raise a shield

    private const float LastMoment = 0.15f; // seconds
    private const float LeastLight = 0.45f, MostLight = 0.7f; // of the shadow
    private const float ShortestWay = 1.5f; // units; whoever is that close is seen anyway
    private const float HeightOfArrow = 0.8f, HeightOfEnds = 0.45f; // units above the middle of his body: it flies over a hero's ears
    private const float FlightOfArrow = 0.12f; // seconds
    private const float BladeIsRaised = 84f, BladeIsDown = 52f; // degrees, from level: it leans over him, and is seen beside his head
    private const float HandIsAhead = 0.1f; // units
    private const float SizeOfGlint = 1.1f;

    private CreatureBody body = null!;
    private PuppetRim shadow = null!;
    private ArchedArrow arrow = null!;
    private Sprite blade = null!, glint = null!;
    private SpriteRim rimOfBlade = null!;
    private int lastShown;

    /// <summary>From where he stands.</summary>
    public Vector2 Way { get; private set; }

    /// <summary>For this frame.</summary>
    /// <param name="body">Who will leap.</param>
    /// <param name="to">Where his feet will be.</param>
    /// <param name="target">Whom he will face there.</param>
    /// <param name="secondsLeft">Not more than <see cref="Duration"/>.</param>
    public static void Show(CreatureBody body, Vector2 to, CreatureBody target, float secondsLeft)
    {
        if (body.puppet is not { } puppet)
            return;
        var warning = puppet.Object.Get<LeapWarning>() ?? puppet.Object.Add(Build(body, puppet));
        warning.Enabled = true;
        warning.Draw(to - body.BottomPointPosition, target, secondsLeft);
    }

    private static LeapWarning Build(CreatureBody body, Puppet puppet)
    {
        var blade = new SceneObject("Blade", body.Object).Add(new Sprite { SortingLayer = SortingLayers.Shots });
        return new()
        {
            body = body,
            shadow = puppet.Object.Add(new PuppetRim { SortingLayer = SortingLayers.Danger, ShinesThrough = true }),
            arrow = puppet.Object.Add(new ArchedArrow
            {
                SortingLayer = SortingLayers.Outlines,
                SortingOrder = 1,
                Arch = new Vector2(0f, HeightOfArrow),
                Color = CreatureTellProfile.Red.eyeColor,
                Edge = CreatureTellProfile.Red.glowColor,
            }),
            blade = blade,
            rimOfBlade = CreatureTellProfile.Red.AddRim(blade.Object, SortingLayers.Shots),
            glint = new SceneObject("Glint", body.Object).Add(new Sprite
            {
                Picture = Pictures.Get("fx/glint"),
                Blend = Blend.Additive,
                Tint = CreatureTellProfile.Red.eyeColor,
                SortingLayer = SortingLayers.Shots,
                SortingOrder = 1,
            }),
        };
    }

    private void Draw(Vector2 way, CreatureBody target, float secondsLeft)
    {
        Way = way;
        lastShown = Clock.FrameNumber;
        bool isFar = way.Length() > ShortestWay;
        body.tell?.landing = isFar ? shadow : null;
        shadow.Enabled = arrow.Enabled = blade.Enabled = rimOfBlade.Enabled = isFar;
        glint.Enabled = isFar && secondsLeft < LastMoment;
        if (!isFar)
            return;
        float strength = 1f - MathF.Pow(Math.Clamp(secondsLeft / Duration, 0f, 1f), 2f);
        var feet = body.BottomPointPosition;
        bool looksWest = target.CenterPointPosition.X < feet.X + way.X;
        shadow.Aside = way;
        shadow.MirroredAt = looksWest == body.IsFacingWest ? null : feet.X;
        shadow.Veil = CreatureTellProfile.Red.glowColor.WithAlpha(float.Lerp(LeastLight, MostLight, strength));
        arrow.From = body.CenterPointPosition.PlusY(HeightOfEnds);
        arrow.To = arrow.From + way;
        arrow.Done = Math.Clamp((Duration - secondsLeft) / FlightOfArrow, 0f, 1f);
        DrawBlade(feet + way, looksWest ? -1f : 1f, target, strength);
        glint.Object.LocalScale = new Vector2(SizeOfGlint * (1f - secondsLeft / LastMoment));
    }

    /// <summary>It comes down on the hero, and leaves his face free.</summary>
    private void DrawBlade(Vector2 feet, float side, CreatureBody target, float strength)
    {
        if (body.creature.CurrentWeapon is not { } weapon)
            return;
        float angle = side * float.Lerp(BladeIsRaised, BladeIsDown, strength);
        blade.Picture = weapon.look.Picture;
        blade.FlipX = side < 0f;
        blade.NotOn = target.headRenderer;
        blade.Object.Position = new Vector2(feet.X + side * HandIsAhead, feet.Y + body.axeDownPoint.Position.Y - body.BottomPointPosition.Y);
        blade.Object.LocalAngle = angle;
        glint.Object.Position = blade.Object.Position + Turn.Direction(angle) * (side * weapon.row.length);
    }

    /// <summary>He has leapt, was struck, or thinks better of it.</summary>
    public override void Late()
    {
        if (lastShown == Clock.FrameNumber)
            return;
        body.tell?.landing = null;
        Enabled = shadow.Enabled = arrow.Enabled = blade.Enabled = rimOfBlade.Enabled = glint.Enabled = false;
    }
}
