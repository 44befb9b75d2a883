namespace Cindervale;

// Rock doesn't stop the ball: whoever holds it low swings it on. But nobody sees it in there. It strikes the face of the rock and is dragged along it, and leaps
// out again where the rock ends. Only a ball that burns at a hero behind the rock is seen everywhere, and its chain is dark in there.
public sealed partial class Flail
{
    private const float LoudnessOfStone = 0.5f, OfFoes = 0.25f;
    private const float DepthOfStone = 0.8f; // of the usual pitch
    private const float LeapsOut = 16f; // units a second
    private const float FarthestVictim = WeaponStruct_Flail.MaxChainLength + 1f; // units

    private static readonly Color inStone = new(0.55f, 0.52f, 0.65f, 0.45f);

    private bool isInStone;
    private float heldBack; // units that the ball is seen nearer to the hand, because of the rock

    private void MeetStone(WeaponStruct_Flail record)
    {
        var (heart, place) = (CreatureBody?.CenterPointPosition ?? rotator.Position, look.Object.Position); // his hand may touch the floor
        float way = Vector2.Distance(heart, place), free = way;
        Vector2? face = record.chainLength > 0f && Physics.LineCast(heart, place, Layer.Block_Bitmask).First is { } hit ? hit.Point : null;
        if (face is { } stone)
            free = MathF.Max(0f, Vector2.Distance(heart, stone) - ballCollider.Radius);
        if (face.HasValue != isInStone)
        {
            isInStone = face.HasValue;
            if (isInStone)
                HideTrails();
            else if (record.chainLength > 0f)
                ShowTrails();
            if (CreatureBody is { flipper.IsFlipping: false })
                Scrape(face ?? place);
        }

        bool isSeenInside = Burns && isInStone && HasHeroBehindStone(heart);
        heldBack = isSeenInside ? 0f : MathF.Min(way, MathF.Max(way - free, heldBack - LeapsOut * Clock.FrameDelta));
        if (heldBack > 0f)
        {
            look.Object.Position = Vector2.Lerp(place, heart, heldBack / way);
            LayChain(chains[0].Object.LocalPosition, look.Object.LocalPosition);
        }

        for (int i = 0; i < chains.Length; i++)
            chains[i].Tint = isSeenInside && way * i > free * chains.Length ? inStone : Color.White;
    }

    private static bool HasHeroBehindStone(Vector2 heart)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } body } hero && hero.Exists() && body.Exists() && Vector2.Distance(heart, body.CenterPointPosition) < FarthestVictim
                && Physics.LineCast(heart, body.CenterPointPosition, Layer.Block_Bitmask).Any)
            {
                return true;
            }
        }

        return false;
    }

    private void Scrape(Vector2 place)
    {
        game.particles.Play(isInStone ? "flailEntersStone" : "flailLeavesStone", place);
        if (isInStone)
            db.meleeWeaponHitBlockSoundProfile.PlaySofter(creature is { BelongsToAPlayer: true } ? LoudnessOfStone : OfFoes, DepthOfStone);
    }

    private void LeaveStone()
    {
        (isInStone, heldBack) = (false, 0f);
        foreach (var link in chains)
            link.Tint = Color.White;
    }
}
