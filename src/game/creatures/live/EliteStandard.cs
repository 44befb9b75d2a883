namespace Cindervale;

/// <summary>
/// By his shape alone one knows an elite from the other end of a room: he is larger, wears a mantle with a collar of fur, and carries a standard on his back.
/// It swings as he moves, and leans back under a low ceiling. In a fight he only raises it to strike, and never among others, whom it would hide: there it is faint. He loses it
/// with the first third of his health: where that happens, it stays. It hangs behind all foes, and not only behind him.
/// </summary>
public sealed class EliteStandard : CinderBehaviour
{
    // Of the figure as it was drawn.
    private const float Size = 1.14f, SizeOfFlag = 1.25f;
    private const float BehindNeck = 0.42f, AboveHair = 0.25f; // units

    private const float Length = 1.9f; // units
    private const float Leans = 20f, LeansMost = 84f; // degrees
    private const float LeansWhileHeWaits = 80f, LightWhileHeWaits = 0.5f, StrengthInCrowd = 0.3f;
    private const float Raises = 8f; // a second: of what it leans too much

    // As a pendulum swings.
    private const float Stiffness = 60f, Friction = 4f; // each second
    private const float Inertia = 9f; // degrees/s for each unit/s that he gains
    private const float Farthest = 40f; // degrees
    private const float Flutters = 5f; // degrees

    // Without him.
    private const float DeepestFall = 40f, Sinks = 0.12f; // units
    private const float Weight = 26f; // units/s for each second
    private const float LeansAtLast = 11f; // degrees
    private const float Quivers = 260f; // degrees/s

    private static readonly string[] flags = ["enemy/elite/flag", "enemy/elite/flag_torn", "enemy/elite/flag_rag"]; // by what he has lost
    private static readonly Color tintOfRemains = Color.Hex("#a89cb0"); // only the living shine

    private CreatureBody body = null!;
    private SceneObject flag = null!, mantle = null!;
    private Sprite cloth = null!, wood = null!; // of the flag and its pole
    private SortGroup behind = null!;
    private float lastWay; // units/s
    private float angle, speed;
    private float leans = Leans;
    private float light = 1f, strength = 1f;

    private bool hasFallen;
    private float falls; // for so many seconds; less than 0 while it hangs in the air
    private float floor; // its height

    public static void AddTo(CreatureBody body)
    {
        var puppet = body.puppet!;
        if (puppet[PuppetPart.Torso] is not { } torso || torso.Get<Sprite>()!.Picture!.Socket("at-head") is not { } neck)
            return;
        puppet.Object.LocalScale *= Size;
        puppet.Attach(PuppetPart.Torso, "enemy/elite/collar", "at-head", above: 6);
        var mantle = puppet.Attach(PuppetPart.Torso, "enemy/elite/mantle", "at-head", above: -72).Object;
        body.WearCrest();
        float hair = body.headRenderer is { WorldBounds.Max: var corner } ? torso.ToLocal(corner).Y : neck.Y / 100f;
        var pole = MakePart("enemy/elite/pole", torso, new Vector2(neck.X / 100f - BehindNeck, hair + AboveHair - Length * MathF.Cos(Leans * MathF.PI / 180f)), order: -5);
        foreach (string picture in flags)
            Pictures.Load(Pictures.Get(picture)); // or it would vanish for a moment
        var flag = MakePart(flags[0], pole, pole.Get<Sprite>()!.Picture!.Socket("at-flag")!.Value / 100f, order: -4);
        flag.LocalScale = new Vector2(SizeOfFlag);
        var behind = pole.Add(new SortGroup { LiftedTo = SortingLayers.Foes, SortingOrder = FoeInCrowd.BehindFigures });
        body.standard = pole.Add(new EliteStandard { body = body, behind = behind, flag = flag, cloth = flag.Get<Sprite>()!, wood = pole.Get<Sprite>()!, mantle = mantle });
    }

    private static SceneObject MakePart(string picture, SceneObject parent, Vector2 place, int order)
    {
        var part = new SceneObject(picture, parent) { LocalPosition = place };
        part.Add(new Sprite { Picture = Pictures.Get(picture), SortingLayer = SortingLayers.Creatures, SortingOrder = order });
        return part;
    }

    public override void Frame()
    {
        if (hasFallen)
        {
            Fall();
            return;
        }

        if (!body.FigureIsSeen)
            return;
        float way = body.OwnVelocity.X * (body.IsFacingWest ? -1f : 1f);
        speed += (way - lastWay) * Inertia;
        lastWay = way;
        Swing();
        var foot = Object.Position;
        float free = Physics.LineCast(foot, foot.PlusY(Length), Layer.Block_Bitmask).First is { } ceiling ? ceiling.Point.Y - foot.Y : Length;
        float fits = Math.Clamp(MathF.Acos(Math.Clamp(free / Length, 0f, 1f)) * 180f / MathF.PI, Leans, LeansMost);
        bool enters = body.motion.IsSeenToEnter, isCrowded = !enters && body.inCrowd is { IsCrowded: true };
        bool waits = !enters && game.fightWatch.IsOn && (isCrowded || body.tell is not ({ IsBrightest: true } or { StrikesStill: true }));
        if (waits)
            fits = MathF.Max(fits, LeansWhileHeWaits);
        float change = MathF.Min(Raises * Clock.FrameDelta, 1f);
        leans += (fits - leans) * change;
        light += ((waits ? LightWhileHeWaits : 1f) - light) * change;
        strength += ((isCrowded ? StrengthInCrowd : 1f) - strength) * change;
        behind.Light = body.inCrowd?.Light ?? 1f;
        cloth.Tint = Color.Blend(Color.Black, Color.White, light).WithAlpha(strength);
        wood.Tint = Color.White.WithAlpha(strength);
        Object.LocalAngle = leans + angle * 0.3f;
        mantle.LocalAngle = -angle * 0.5f;
        flag.LocalAngle = angle - leans * 0.6f + Flutters * MathF.Sin(Clock.Time * 4f + body.CreatureNetID.ushortValue);
    }

    private void Swing()
    {
        speed -= (angle * Stiffness + speed * Friction) * Clock.FrameDelta;
        angle = Math.Clamp(angle + speed * Clock.FrameDelta, -Farthest, Farthest);
    }

    /// <summary>He has lost so many thirds of his health: with the first one his standard, with the second one his mantle.</summary>
    /// <param name="parts">Up to two.</param>
    /// <param name="fromX">Where that blow came from; null if he came with it.</param>
    public void Suffer(int parts, float? fromX)
    {
        if (!hasFallen)
        {
            cloth.Picture = Pictures.Get(flags[parts]);
            speed += Quivers;
            mantle.LocalAngle = 0f; // nothing swings it any more
            if (fromX != null)
                StayBehind(FloatConsts.StopOfBreakingTheGreat);
            else
                (hasFallen, Object.Active) = (true, false);
        }

        if (parts + 1 < flags.Length)
            return;
        if (fromX is { } x)
            GibFactory.BreakOff(body, mantle, mantle.Get<Sprite>()!.Picture!, x);
        mantle.Active = false;
        body.standard = null;
    }

    /// <summary>It stands in the air as long as his pieces do, and then drops into the floor below.</summary>
    /// <param name="stop">Seconds.</param>
    public void StayBehind(float stop)
    {
        if (hasFallen)
            return;
        var foot = Object.Position;
        floor = Physics.LineCast(foot, foot.PlusY(-DeepestFall), Layer.Block_Bitmask).First is { } ground ? ground.Point.Y : foot.Y;
        (hasFallen, falls) = (true, -stop);
        behind.Enabled = false;
        Object.SetParent(game.dungeonRoom.Object);
        game.dungeonRoom.Keep(Object);
        foreach (var part in (ReadOnlySpan<SceneObject>)[Object, flag])
        {
            var sprite = part.Get<Sprite>()!;
            (sprite.SortingLayer, sprite.Tint) = (SortingLayers.RoomBack, tintOfRemains);
        }
    }

    private void Fall()
    {
        float step = Clock.FrameDelta;
        bool stood = Object.Position.Y <= floor - Sinks;
        falls += step;
        Swing();
        leans += (LeansAtLast - leans) * MathF.Min(Raises * step, 1f);
        float turned = leans + angle * 0.15f;
        Object.LocalAngle = MathF.CopySign(turned, Object.LocalAngle);
        flag.LocalAngle = angle - turned;
        if (falls > 0f && !stood)
        {
            Object.Position = Object.Position with { Y = MathF.Max(Object.Position.Y - falls * Weight * step, floor - Sinks) };
            if (Object.Position.Y > floor - Sinks)
                return;
            speed = Quivers;
            game.particles["dustClouds"].Emit(8, Object.Position.PlusY(Sinks));
            db.standardFallsSound.PlaySoundEffect();
        }

        Enabled = !stood || MathF.Abs(angle) + MathF.Abs(speed) > 0.5f;
    }
}
