namespace Cindervale;

// Heroes bend, lunge and tumble, and a head is as wide as two bodies: so how far apart two friends are seen in a fight follows from their heads, and not from where their bodies are.
public sealed partial class CreatureBody
{
    // Units.
    private const float BetweenHeads = 1.6f; // from middle to middle: each face is seen, and whose it is
    private const float HeightOfHead = 1.7f, HeadsPass = 0.8f; // above or below: they part little by little
    private const float FarthestFromFriend = 1.3f; // from his body: there he is struck
    private const float SameHead = 0.4f; // whoever is on which side stays there
    private const float SameFace = 1f; // in each direction: one is hidden
    private const float OverShoulder = 0.95f; // there he is seen instead, as in the second row of a picture

    // Units a second: out of a friend almost at once, and back when both are calm again.
    private const float PartsBy = 20f, ComesBackBy = 1.6f, RisesBy = 8f, SinksBy = 2.5f;

    /// <summary>In units to the east: that part of <see cref="Glider.StandsAside"/>.</summary>
    [Own] private float offFriend;

    /// <param name="aside">Where he would be seen without his friend.</param>
    private float StandClearOfFriends(float aside)
    {
        float wished = 0f, above = 0f;
        if (HasFigureThatParts && FigureIsSeen)
        {
            foreach (var friend in db.faction_light.CreaturesInFight)
            {
                if (OtherHero(friend) is not { HasFigureThatParts: true } other)
                    continue;
                wished += WayOff(other, aside);
                if (rim?.IsBehind(other.rim) == true && IsInHead(other))
                    above = OverShoulder;
            }
        }

        if (wished == 0f && above == 0f && offFriend == 0f && glider.Above == 0f)
            return aside;
        if (wished != 0f)
            wished = Math.Clamp(aside + wished, -FarthestFromFriend, FarthestFromFriend) - aside;
        offFriend = Approach(offFriend, wished, wished * offFriend < 0f || MathF.Abs(wished) > MathF.Abs(offFriend) ? PartsBy : ComesBackBy);
        glider.Above = Approach(glider.Above, above == 0f ? 0f : MathF.Min(above, RoomAbove), above > glider.Above ? RisesBy : SinksBy);
        return FreeWay(ColliderBounds, aside + offFriend);
    }

    private static float Approach(float value, float wished, float speed) => Math.Clamp(wished, value - speed * Clock.FrameDelta, value + speed * Clock.FrameDelta);

    private float RoomAbove => Physics.LineCast(CenterPointPosition, CenterPointPosition.PlusY(HeightOfFigure + OverShoulder), Layer.Block_Bitmask).First is { } rock
        ? MathF.Max(0f, rock.Point.Y - CenterPointPosition.Y - HeightOfFigure * 0.5f) : OverShoulder;

    /// <summary>Rock or an edge leaves the two no room, or one leaps past the other.</summary>
    private bool IsInHead(CreatureBody other) =>
        Face is { } face && other.Face is { } its && face.Centre - its.Centre is var seen && MathF.Abs(seen.X) < SameFace && seen.Y - glider.Above is > -SameFace and < SameFace;

    /// <summary>His share of what is missing between the two heads.</summary>
    private float WayOff(CreatureBody other, float aside)
    {
        if (Face is not { } face || other.Face is not { } its)
            return 0f;
        var seen = face.Centre - its.Centre;
        float level = Math.Clamp((HeightOfHead * SizeOfFigures - MathF.Abs(seen.Y - glider.Above + other.glider.Above)) / HeadsPass, 0f, 1f);
        float itsAside = other.glider.StandsAside - other.offFriend;
        float lead = seen.X - glider.Aside + aside + other.glider.Aside - itsAside; // without what parts them here
        float side = MathF.Abs(lead) > SameHead ? lead : seen.X;
        side = side > 0f || side == 0f && CreatureNetID.ushortValue > other.CreatureNetID.ushortValue ? 1f : -1f;
        float missing = (BetweenHeads * SizeOfFigures - lead * side) * level;
        if (missing <= 0f)
            return 0f;
        // Whoever fights one of the great is seen where he is.
        bool isHeld = HasGreatAt(side), itIsHeld = other.HasGreatAt(-side);
        float share = isHeld == itIsHeld ? missing * 0.5f : isHeld ? 0f : missing;
        // What one has no room for, the other takes.
        return side * (missing - other.RoomBeside(itsAside, side * (share - missing)));
    }

    /// <returns>How much of that way is free.</returns>
    private float RoomBeside(float aside, float way) => Math.Clamp((FreeWay(ColliderBounds, Math.Clamp(aside + way, -FarthestFromFriend, FarthestFromFriend)) - aside) * MathF.Sign(way), 0f, MathF.Abs(way));
}
