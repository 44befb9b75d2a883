namespace Cindervale;

// Rock stops the ball, though it circles on: it strikes the face of the rock and is dragged along it, hurts nobody behind it, and leaps out again where the rock ends.
public sealed partial class Flail
{
    private const float LoudnessOfStone = 0.5f, OfFoes = 0.25f;
    private const float DepthOfStone = 0.8f; // of the usual pitch
    private const float LeapsOut = 45f; // units a second

    private bool isInStone;
    private float heldBack; // units that the ball is seen nearer to the hand, because of the rock

    /// <summary>From where it reaches whom no rock hides: his hand may touch the floor, and the great whirl theirs from high up.</summary>
    private Vector2 Heart => CreatureBody is not { } body ? rotator.Position : IsOfGreatOne ? body.eyePoint.Position : body.CenterPointPosition;

    /// <summary>Where a ball on its way strikes: there, or at the face of the rock in which that leads on.</summary>
    private Vector2 BeforeStone(Vector2 place)
    {
        var heart = Heart;
        return FindStone(heart, place) is { } stone ? Vector2.Lerp(heart, place, FreeWay(heart, stone) / Vector2.Distance(heart, place)) : place;
    }

    private void MeetStone(WeaponStruct_Flail record)
    {
        var (heart, place) = (Heart, look.Object.Position);
        var face = record.chainLength > 0f && stays <= 0f ? FindStone(heart, place) : null; // it has come there around the corner
        if (face.HasValue != isInStone)
        {
            isInStone = face.HasValue;
            if (isInStone)
            {
                HideTrails();
                StrikeFloor(face!.Value);
            }
            else if (record.chainLength > 0f)
            {
                ShowTrails();
            }

            if (CreatureBody is { flipper.IsFlipping: false })
                Scrape(face ?? place);
        }

        float way = Vector2.Distance(heart, place), free = face is { } stone ? FreeWay(heart, stone) : way;
        heldBack = MathF.Min(way, MathF.Max(way - free, heldBack - LeapsOut * Clock.FrameDelta));
        if (heldBack <= 0f)
            return;
        look.Object.Position = Vector2.Lerp(place, heart, heldBack / way);
        LayChain(chains[0].Object.LocalPosition, look.Object.LocalPosition);
    }

    private static Vector2? FindStone(Vector2 from, Vector2 to) => Physics.LineCast(from, to, Layer.Block_Bitmask).First?.Point;

    private float FreeWay(Vector2 heart, Vector2 stone) => MathF.Max(0f, Vector2.Distance(heart, stone) - ballCollider.Radius);

    private void Scrape(Vector2 place)
    {
        game.particles.Play(isInStone ? "flailEntersStone" : "flailLeavesStone", place);
        if (isInStone)
            db.meleeWeaponHitBlockSoundProfile.PlaySofter(creature is { BelongsToAPlayer: true } ? LoudnessOfStone : OfFoes, DepthOfStone);
    }

    private void LeaveStone() => (isInStone, heldBack) = (false, 0f);
}
