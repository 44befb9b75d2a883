namespace Cindervale;

// Friends who fight see held shots: a close one, and a wide one for whoever needs it, also a floor above his friend. Neither breathes, and the picture rests while both are well inside
// of it. Where the wide one isn't enough for long, the picture parts (GameCamera.Parting.cs).
public sealed partial class GameCamera
{
    private const float FiguresInWide = 0.75f; // of their size in the close one
    private const float LargestShot = 1.1f; // of the default size
    private const float NeedsIt = 0.8f; // seconds until it goes back: who leaps or is thrown away is with his friend again by then
    private const float StaysWide = 3.5f; // seconds without need
    private const float NeedsLess = 0.94f; // of the close one
    private const float PaceOfShots = 11f; // part of the way for each second, twice: it is there within 0.4 s
    private const float MiddleOfShot = 0.6f, MostOfShot = 0.8f; // of what is free in the picture
    private const float BesideFriends = 1f; // units
    private const float IsThere = 0.3f; // units

    private readonly Timer shotTimer = new(), largerTimer = new();
    private bool isShot, isWide, goesToShot; // friends fight; the wide one; the picture is on its way
    private float closeShot, largerShot; // sizes; the second one, of the wide shot, while somebody needs more than usual
    private Vector2 middleOfShot;

    /// <summary>Also between two fights in a row.</summary>
    private bool FriendsFight
    {
        get
        {
            foreach (var hero in heroes)
            {
                if (hero.Fights)
                    return true;
            }

            return false;
        }
    }

    private float WideShot => closeShot / FiguresInWide;

    /// <param name="usual">For a fight at this place.</param>
    /// <param name="needed">By the heroes, and whoever is about to strike them: the wide shot is as large as that, until nobody has needed it for a while.</param>
    /// <param name="isUrgent">One of them would be outside.</param>
    private float SizeOfShot(float usual, float needed, bool isUrgent)
    {
        if (!isShot)
            (isShot, isWide, closeShot) = (true, needed > usual, usual);
        bool changes = isWide ? needed < closeShot * NeedsLess : needed > closeShot;
        if (!changes)
            shotTimer.SetNewDuration(isWide ? StaysWide : NeedsIt);
        else if (shotTimer.IsDone || isUrgent && !isWide)
            isWide = !isWide;
        if (needed > WideShot)
            largerTimer.SetNewDuration(StaysWide);
        largerShot = isWide && !isParted && largerTimer.IsRunning ? MathF.Max(largerShot, MathF.Min(needed, LargestShot * DefaultSize)) : 0f;
        return isWide ? MathF.Max(WideShot, largerShot) : closeShot;
    }

    /// <param name="wished">Where the picture would be if it followed them.</param>
    private Vector2 MiddleOfShotOr(Vector2 wished)
    {
        if (!isShot)
        {
            goesToShot = true;
            return middleOfShot = wished;
        }

        goesToShot |= !AreWellInside(middleOfShot);
        if (goesToShot)
        {
            middleOfShot = wished;
            goesToShot = Vector2.DistanceSquared(sharedMiddle, wished) > IsThere * IsThere || MathF.Abs(rise - risenForFoes) > IsThere;
        }

        return KeepStrikersInside(middleOfShot);
    }

    private bool AreWellInside(Vector2 middle)
    {
        var half = engineCamera.VisibleSize * 0.5f;
        float displays = HeightOfDisplays / engineCamera.PixelsPerUnit * 0.5f;
        half.Y -= displays;
        var most = Vector2.Clamp(figures.Size * 0.5f + new Vector2(BesideFriends), half * MiddleOfShot, half * MostOfShot);
        return Box.Around(middle.PlusY(displays), 2f * most).Contains(figures);
    }
}
