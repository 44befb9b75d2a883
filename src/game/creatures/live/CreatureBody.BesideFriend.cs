namespace Cindervale;

// Heroes bend, lunge and tumble, and a head is as wide as two bodies: so how far apart two friends are seen in a fight follows from their heads, and not from where their bodies are. Wherever
// there is room for it, they are side by side by a whole head; where there is none, one is a whole head above the other, and behind him.
public sealed partial class CreatureBody
{
    // Units.
    private const float BetweenHeads = 1.6f; // from middle to middle: each face is seen, and whose it is
    private const float HeightOfHead = 1.7f, HeadsPass = 0.8f; // above or below: they part little by little
    private const float FarthestFromFriend = 1.3f; // from his body: there he is struck
    private const float SameHead = 0.4f; // whoever is on which side stays there
    private const float RowAbove = 1.5f; // from middle to middle: the second row of a picture
    private const float HidesFace = 1f, HidesNothing = 1.4f; // beside the other: in between he rises little by little
    private const float HighestOverFriend = 2f; // over his own body
    private const float Stacked = 0.3f; // from there on it is clear who is above

    // Units a second: out of a friend almost at once, and back when both are calm again.
    private const float PartsBy = 20f, ComesBackBy = 1.6f, RisesBy = 12f, SinksBy = 3f;

    /// <summary>In units to the east: that part of <see cref="Glider.StandsAside"/>.</summary>
    [Own] private float offFriend;

    /// <param name="aside">Where he would be seen without his friend.</param>
    private float StandClearOfFriends(float aside)
    {
        float wished = 0f, above = 0f;
        bool parts = HasFigureThatParts && FigureIsSeen;
        foreach (var friend in db.faction_light.CreaturesInFight)
            wished += parts && OtherHero(friend) is { HasFigureThatParts: true } other ? WayOff(other, aside) : 0f;
        if (wished != 0f)
            wished = Math.Clamp(aside + wished, -FarthestFromFriend, FarthestFromFriend) - aside;
        bool partsFurther = wished * offFriend < 0f || MathF.Abs(wished) > MathF.Abs(offFriend);
        offFriend = Approach(offFriend, wished, partsFurther ? PartsBy : ComesBackBy);
        float soon = wished == 0f && offFriend == 0f ? aside : FreeWay(ColliderBounds, aside + (partsFurther ? wished : offFriend));
        foreach (var friend in db.faction_light.CreaturesInFight)
            above = parts && OtherHero(friend) is { HasFigureThatParts: true } other ? MathF.Max(above, WayAbove(other, soon)) : above;
        if (above != 0f || glider.Above != 0f)
            glider.Above = Approach(glider.Above, above == 0f ? 0f : MathF.Min(above, RoomAbove), above > glider.Above ? RisesBy : SinksBy);
        return offFriend == 0f ? aside : FreeWay(ColliderBounds, aside + offFriend);
    }

    private static float Approach(float value, float wished, float speed) => Math.Clamp(wished, value - speed * Clock.FrameDelta, value + speed * Clock.FrameDelta);

    private float RoomAbove => Physics.LineCast(CenterPointPosition, CenterPointPosition.PlusY(HeightOfFigure * 0.5f + HighestOverFriend), Layer.Block_Bitmask).First is { } rock
        ? MathF.Max(0f, rock.Point.Y - CenterPointPosition.Y - HeightOfFigure * 0.5f) : HighestOverFriend;

    /// <summary>He is seen over the head of his friend, who hides the rest of him.</summary>
    internal bool IsSeenAbove(CreatureBody friend) => glider.Above - friend.glider.Above > Stacked;

    /// <summary>As far as rock or an edge leaves the two no room beside each other, the upper one is over the other.</summary>
    /// <param name="soon">Where he is seen once they have parted.</param>
    private float WayAbove(CreatureBody other, float soon)
    {
        if (Face is not { } face || other.Face is not { } its)
            return 0f;
        var way = face.Centre - its.Centre + new Vector2(soon - glider.Aside - other.glider.StandsAside + other.glider.Aside, other.glider.Above - glider.Above);
        bool isUpper = IsSeenAbove(other) || !other.IsSeenAbove(this) && (MathF.Abs(way.Y) > SameHead ? way.Y > 0f : rim?.IsBehind(other.rim) == true);
        float hidden = Math.Clamp((HidesNothing - MathF.Abs(way.X) / SizeOfFigures) / (HidesNothing - HidesFace), 0f, 1f);
        return !isUpper || hidden == 0f ? 0f : Math.Clamp(RowAbove * SizeOfFigures * hidden - way.Y, 0f, HighestOverFriend);
    }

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
