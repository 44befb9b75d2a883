namespace Cindervale;

/// <summary>
/// Shows where a foe is about to leap: a thin arrow over whoever stands between, and at its end, free beside the hero, his burning blade. A shield has to be turned
/// to that. He himself burns like everybody who is about to strike.
/// </summary>
public sealed class LeapWarning : CinderBehaviour
{
    public const float Duration = CreatureTell.LeastFlame; // time to turn and raise a shield

    private const float LastMoment = 0.15f; // seconds
    private const float ShortestWay = 1.5f; // units; whoever is that close is seen anyway
    private const float HeightOfArrow = 0.8f, HeightOfEnds = 0.45f, AboveHero = 1.15f; // units above the middle of a body: it flies over a hero's ears
    private const float FlightOfArrow = 0.12f; // seconds
    private const float BladeIsRaised = 115f, BladeIsDown = 75f; // degrees, from level
    private const float HandIsBehind = 0.1f; // units: a hero and his shield hide nothing of it
    private const float SizeOfBlade = 1.2f;
    private const float SizeOfGlint = 1.1f;

    private CreatureBody body = null!;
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
        var blade = new SceneObject("Blade", body.Object) { LocalScale = new Vector2(SizeOfBlade) }.Add(new Sprite { SortingLayer = SortingLayers.Shots });
        return new()
        {
            body = body,
            arrow = puppet.Object.Add(new ArchedArrow
            {
                SortingLayer = SortingLayers.Danger, // behind a hero's face
                SortingOrder = 1,
                Arch = Vector2.Zero,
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
        arrow.Enabled = blade.Enabled = rimOfBlade.Enabled = isFar;
        glint.Enabled = isFar && secondsLeft < LastMoment;
        if (!isFar)
            return;
        float strength = 1f - MathF.Pow(Math.Clamp(secondsLeft / Duration, 0f, 1f), 2f);
        var feet = body.BottomPointPosition;
        bool looksWest = target.CenterPointPosition.X < feet.X + way.X;
        arrow.From = body.CenterPointPosition.PlusY(HeightOfEnds);
        arrow.To = arrow.From + way;
        arrow.Arch.Y = MathF.Max(HeightOfArrow, target.CenterPointPosition.Y + AboveHero - (arrow.From.Y + arrow.To.Y) * 0.5f);
        arrow.Done = Math.Clamp((Duration - secondsLeft) / FlightOfArrow, 0f, 1f);
        DrawBlade(feet + way, looksWest ? -1f : 1f, target, strength);
        glint.Object.LocalScale = new Vector2(SizeOfGlint * (1f - secondsLeft / LastMoment));
    }

    /// <summary>It is drawn back, and then comes up, as in a hand.</summary>
    private void DrawBlade(Vector2 feet, float side, CreatureBody target, float strength)
    {
        if (body.creature.CurrentWeapon is not { } weapon)
            return;
        float angle = side * float.Lerp(BladeIsRaised, BladeIsDown, strength);
        blade.Picture = weapon.look.Picture;
        blade.FlipX = side < 0f;
        blade.NotOn = target.headRenderer;
        blade.Object.Position = new Vector2(feet.X - side * HandIsBehind, feet.Y + body.axeDownPoint.Position.Y - body.BottomPointPosition.Y);
        blade.Object.LocalAngle = angle;
        glint.Object.Position = blade.Object.Position + Turn.Direction(angle) * (side * weapon.row.length);
    }

    /// <summary>He has leapt, was struck, or thinks better of it.</summary>
    public override void Late()
    {
        if (lastShown == Clock.FrameNumber)
            return;
        Enabled = arrow.Enabled = blade.Enabled = rimOfBlade.Enabled = glint.Enabled = false;
    }
}
