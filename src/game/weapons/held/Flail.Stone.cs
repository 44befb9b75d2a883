namespace Cindervale;

// The ball goes through rock as if it was sand. One sees and hears where it goes in and comes out; what is in there is dark and faint.
public sealed partial class Flail
{
    private const float LoudnessOfStone = 0.5f, OfFoes = 0.25f;
    private const float DepthOfStone = 0.8f; // of the usual pitch

    private static readonly Color inStone = new(0.55f, 0.52f, 0.65f, 0.45f);

    private bool isInStone;
    private Vector2 seenAt; // in the frame before; (0, 0) if it has just begun

    private void MeetStone(WeaponStruct_Flail record)
    {
        var (from, to) = (seenAt == default ? rotator.Position : seenAt, look.Object.Position);
        seenAt = to;
        bool isIn = record.chainLength > 0f && !game.IsInRoom(to);
        if (isIn != isInStone)
        {
            isInStone = isIn;
            if (isIn)
                HideTrails();
            else if (record.chainLength > 0f)
                ShowTrails();
            if (CreatureBody is { flipper.IsFlipping: false })
                Scrape(isIn ? from : to, isIn ? to : from, isIn);
        }

        Darken();
    }

    /// <summary>At the face of the rock.</summary>
    private void Scrape(Vector2 outside, Vector2 inside, bool goesIn)
    {
        if (Physics.LineCast(outside, inside, Layer.Block_Bitmask).First is not { } face)
            return;
        game.particles.Play(goesIn ? "flailEntersStone" : "flailLeavesStone", face.Point);
        if (goesIn)
            db.meleeWeaponHitBlockSoundProfile.PlaySofter(creature is { BelongsToAPlayer: true } ? LoudnessOfStone : OfFoes, DepthOfStone);
    }

    /// <summary>Only what is in the rock; but a ball that burns is seen everywhere.</summary>
    private void Darken()
    {
        look.Tint = isInStone && !Burns ? inStone : Color.White;
        var hand = rotator.Position;
        float outside = 1f; // of the chain
        if (isInStone && Physics.LineCast(hand, look.Object.Position, Layer.Block_Bitmask).First is { } face)
            outside = Vector2.Distance(hand, face.Point) / Vector2.Distance(hand, look.Object.Position);
        for (int i = 0; i < chains.Length; i++)
            chains[i].Tint = (float)i / chains.Length > outside ? inStone : Color.White;
    }

    private void LeaveStone()
    {
        isInStone = false;
        Darken();
    }
}
