namespace Cindervale;

/// <summary>
/// One of the great falls like a great one: when the light of the last blow is over, he reels, his legs give way, and only on his knees does he break apart. He is dead all the
/// while, and nobody's body any more: it is his pieces that go that way together, so nothing of it hurts, blocks or can be struck.
/// </summary>
public sealed class GreatFall
{
    /// <summary>Seconds after the stop of his <see cref="Triumph"/>.</summary>
    internal const float Lasts = 0.45f;

    private const float ReelsFor = 0.15f, IsDownAfter = 0.31f; // seconds
    private const float DeepestFloor = 5f; // units
    private const float LightOnKnees = 0.8f; // it goes out of him

    private readonly List<(Gib_BodyPart Piece, SceneObject Joint)> pieces = [];
    private Vector2 feet;
    private float height; // units, of his feet above the floor
    private bool hasMetFloor, isOver;

    /// <summary>Where he kneels.</summary>
    internal Vector2 Floor => feet.PlusY(-height);

    /// <summary>Null for whoever bursts at once.</summary>
    internal static GreatFall? Of(Creature slain) =>
        slain is { IsElite: true, BelongsToAPlayer: false, IsAboutToBurst: false, body: { IsBloat: false, profile.IsFlyer: false } } ? new() : null;

    internal void Take(Gib gib, SceneObject joint)
    {
        if (gib is Gib_BodyPart piece)
            pieces.Add((piece, joint));
    }

    /// <summary>His figure isn't seen any more, so it can show each piece its way.</summary>
    internal void Begin(CreatureBody body, Vector2 fromPosition)
    {
        feet = body.ColliderBottomWorldPosition;
        height = feet.Y - (Physics.LineCast(feet.PlusY(0.1f), feet.PlusY(-DeepestFloor), Layer.Block_Bitmask).First?.Point.Y ?? feet.Y - DeepestFloor);
        var (reels, kneels) = (body.motion.ReelsForTheLastTime(fromPosition.X), body.motion.GoesDownForGood());
        body.puppet!.Show(reels);
        foreach (var (piece, joint) in pieces)
            piece.GoDown(this, joint.Position, joint.Angle);
        body.puppet.Show(kneels);
        foreach (var (piece, joint) in pieces)
            piece.EndOnKnees(joint.Position, joint.Angle);
        body.puppet.Show(body.puppet.Rest);
        pieces.Clear();
    }

    /// <param name="seconds">Since the light of the blow.</param>
    /// <param name="stood">Where the piece was then.</param>
    /// <param name="reeled">Where it is thrown.</param>
    /// <param name="knelt">Where it ends.</param>
    internal (Vector2 Position, float Angle, float Light) PlaceOf(
        float seconds, (Vector2 At, float Angle) stood, (Vector2 At, float Angle) reeled, (Vector2 At, float Angle) knelt)
    {
        float thrown = Math.Clamp(seconds / ReelsFor, 0f, 1f), down = Math.Clamp((seconds - ReelsFor) / (IsDownAfter - ReelsFor), 0f, 1f);
        thrown = 1f - (1f - thrown) * (1f - thrown);
        down *= down; // like a stone
        if (down >= 1f)
            MeetFloor();
        var (from, to, share) = down > 0f ? (reeled, knelt, down) : (stood, reeled, thrown);
        float turn = MathF.IEEERemainder(to.Angle - from.Angle, 360f), fallen = MathF.Min(height, Physics.Gravity * 0.5f * seconds * seconds);
        return (Vector2.Lerp(from.At, to.At, share).PlusY(-fallen), from.Angle + turn * share, float.Lerp(1f, LightOnKnees, down));
    }

    private void MeetFloor()
    {
        if (hasMetFloor)
            return;
        hasMetFloor = true;
        game.particles.Play("greatOneKneels", feet.PlusY(-height));
        game.PlayGoreSound_OnHit(Blow.PitchOfLast);
    }

    /// <summary>The first piece that flies tells it for all.</summary>
    internal void BreakApart(Vector2 at)
    {
        if (isOver)
            return;
        isOver = true;
        game.particles.Play("greatOneBreaksApart", feet.PlusY(-height));
        game.particles.Play("bodyBursts", at);
        game.PlayGoreSound_OnDeath();
    }
}
