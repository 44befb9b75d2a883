namespace Cindervale;

// How a hero's throw is seen. Its chain runs out from nothing, so at first the ball would lie before his face, and nobody would see a blow begin. So the stick
// is drawn back over the shoulder at once, and the ball comes over his head on a longer chain. Wherever the ball is seen, it strikes, and nowhere else: it
// stays there until whoever is struck is about to fly off, and then hurries after its way. A foe's is held back likewise if a hero stands right before him: it would rest
// on him until it strikes.
public sealed partial class Flail
{
    private const float DrawingDuration = 0.067f; // seconds
    private const float ComesForwardIn = 0.067f; // the body, with the ball
    private const float StickIsTurned = 70f; // degrees
    private const float BallLags = 50f; // degrees
    private const float MostSeconds = 0.2f; // thrown far, it is on its way long before it meets somebody
    private const float LeastChain = 1f; // units
    private const float StaysFor = 0.092f, GoesOnIn = 0.1f; // seconds after a blow: whoever was struck flies off as it leaves him
    private const float TrailsBehind = 0.16f; // of its length, the middle of a hero's chain as it sweeps round
    private const float ThicknessOfHeroes = 1.45f; // of their chains: among those of foes they find theirs

    private static readonly Vector2 overShoulder = new(-0.95f, 0.55f);

    /// <summary>With the hand at its lower end.</summary>
    public SceneObject stick = null!;

    public SceneObject endOfStick = null!;

    private float sinceThrow, drawnFor; // seconds
    private bool isHeldBack; // by a foe, until it strikes whoever stands right before him
    private float drawn; // 0 to 1
    private float lag; // degrees that the ball is seen behind where it is
    private Vector2 metAt;
    private float met; // 1 at whom it has struck, 0 once it is back on its way
    private float stays; // seconds

    public bool IsDrawn => drawnFor > 0f;
    private bool IsDrawnBack => IsDrawn && sinceThrow < DrawingDuration; // and strikes nobody yet

    private void BeginDrawing(CreatureBody body, float untilThere)
    {
        (sinceThrow, drawnFor) = (0f, Math.Clamp(untilThere, DrawingDuration, MostSeconds));
        body.motion.Play("whirls");
    }

    private void StopDrawing()
    {
        sinceThrow = drawnFor = drawn = lag = met = stays = 0f;
        isHeldBack = false;
        stick.SetLocalPlacement(Vector2.Zero, 0f, Vector2.One);
    }

    private void StayAt(Vector2 place, WeaponStruct_Flail record, CreatureBody body)
    {
        if (drawnFor > 0f && sinceThrow < drawnFor - ComesForwardIn)
            body.motion.Play("hurls");
        else if (body is { BelongsToAPlayer: true, creature.ShieldIsRaised: true })
            body.motion.Play("hurlsOverShield");
        StopDrawing();
        (metAt, met, stays, heldBack) = (place, 1f, StaysFor, 0f);
        ShowChain(record.chainLength - pulledIn);
        MeetStone(record);
    }

    private void Draw(CreatureBody? body)
    {
        if (stays > 0f)
            stays -= Clock.FrameDelta;
        else
            met = MathF.Max(0f, met - Clock.FrameDelta / GoesOnIn);
        if (isHeldBack)
            HoldBack();
        if (drawnFor == 0f)
            return;
        float comesForwardAt = drawnFor - ComesForwardIn;
        bool wasBehind = sinceThrow < comesForwardAt;
        sinceThrow += Clock.FrameDelta;
        if (wasBehind && sinceThrow >= comesForwardAt)
            body?.motion.Play("hurls");
        if (sinceThrow >= drawnFor)
        {
            StopDrawing();
            return;
        }

        float done = sinceThrow / drawnFor;
        DrawBack(MathF.Min(1f, sinceThrow / DrawingDuration) * (1f - done * done * done));
        if (sinceThrow < DrawingDuration)
            ClearTrails(); // that was no blow
    }

    /// <summary>He has lifted it already. If it meets nobody after all, it comes forward as well.</summary>
    private void HoldBack()
    {
        float done = next.Whom == null ? 1f : 1f - Math.Clamp(next.InSeconds / ComesForwardIn, 0f, 1f);
        DrawBack(MathF.Max(1f - done * done * done, drawn - Clock.FrameDelta / ComesForwardIn));
        isHeldBack = drawn > 0f;
    }

    private void DrawBack(float share)
    {
        (drawn, lag) = (share, BallLags * share);
        stick.SetLocalPlacement(overShoulder * share, StickIsTurned * share, Vector2.One);
    }

    /// <summary>The links lie between the stick and the ball.</summary>
    private void ShowChain(float length)
    {
        ball.LocalPosition = new Vector2(0f, length);
        var (from, to) = (Vector2.Zero, ball.LocalPosition);
        if (drawn > 0f)
        {
            from = rotator.ToLocal(endOfStick.Position);
            to = from + Turn.Direction(90f + lag) * float.Lerp(length, MathF.Max(length, LeastChain), drawn);
        }

        if (met > 0f)
            to = Vector2.Lerp(to, rotator.ToLocal(metAt), met * met * (3f - 2f * met));
        look.Object.SetLocalPlacement(to, ball.LocalAngle, SizeOfBallAt(length));
        LayChain(from, to);
    }

    private void LayChain(Vector2 from, Vector2 to)
    {
        var way = to - from;
        float angle = way == Vector2.Zero ? 90f : Turn.AngleOf(way), bend = IsOfFoe ? 0f : TrailsBehind;
        var size = new Vector2(1f, IsOfFoe && !IsOfGreatOne ? 1f : ThicknessOfHeroes);
        for (int i = 0; i < chains.Length; i++)
        {
            float share = (float)i / chains.Length, aside = 4f * bend * share * (1f - share), slope = 4f * bend * (1f - 2f * share);
            var place = from + way * share + new Vector2(-way.Y, way.X) * aside;
            chains[i].Object.SetLocalPlacement(place, angle + float.RadiansToDegrees(MathF.Atan(slope)), size);
        }
    }
}
