namespace Cindervale;

// The ball of one of the great is as heavy as he is: larger to see, with a broad band of fire behind it while it is on its way to a hero, and it goes down into the floor
// with whomever it has struck. Where it comes down, the floor breaks. How far it reaches, and how much it hurts, is the same as ever.
public sealed partial class Flail
{
    private const float SizeOfGreatBall = 1.4f;
    private const float WidthOfGreatTrail = 1.15f, SecondsOfGreatTrail = 0.3f, AlphaOfGreatTrail = 0.85f;
    private const float SlamsDownAt = 14f; // units a second
    private const float BreaksFloorFrom = 5f; // likewise
    private const float FloorBelow = 2.2f; // units
    private const float UnderFoot = 0.6f; // units below his middle: any other rock is a wall
    /// <summary>In his hand it is like any other: it would hide his face.</summary>
    private Vector2 SizeOfBallAt(float length) => new(IsOfGreatOne ? float.Lerp(1f, hammered > 0f ? SizeOfHammer : SizeOfGreatBall, MathF.Min(1f, length / FullSizeAt)) : 1f);

    /// <summary>It flares up as its owner turns gold, and goes out with the ball: a round that strikes nobody doesn't look like a blow.</summary>
    private void ShowGreatArc()
    {
        if (!IsOfGreatOne)
            return;
        float strength = meant != null || hammered > 0f ? heat : 0f;
        (trail.Width, trail.Seconds) = (float.Lerp(WidthOfTrail, WidthOfGreatTrail, strength), float.Lerp(SecondsOfTrail, SecondsOfGreatTrail, strength));
        trail.Color = ColorOfBlow.WithAlpha(float.Lerp(AlphaOfTrail, AlphaOfGreatTrail, strength));
    }

    /// <summary>It was meant for a hero, and has met the floor.</summary>
    private void StrikeFloor(Vector2 place)
    {
        if (IsOfGreatOne && meant != null && place.Y < Heart.Y - UnderFoot)
            BreakFloor(place);
    }

    /// <summary>At arm's length it is home again before it has fallen: so the floor breaks below him at once.</summary>
    private void SlamDown()
    {
        var place = look.Object.Position;
        meant = null;
        Drop();
        fallSpeed = SlamsDownAt;
        if (Physics.LineCast(place, place.PlusY(-FloorBelow), Layer.Block_Bitmask).First is { } floor)
            BreakFloor(floor.Point);
    }

    private void Land(Vector2 place)
    {
        if (IsOfGreatOne && fallSpeed >= BreaksFloorFrom)
            BreakFloor(place);
    }
}
