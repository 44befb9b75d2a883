namespace Cindervale;

// A blow of one of the great that comes to nothing opens him for one answer, and the next one for two. Only the third in a row, or his heaviest, brings him down on his knee:
// so a fight with him is many short exchanges, and no shield ends it.
public sealed partial class CreatureAI
{
    private const float OpenForOneBlow = 0.7f, OpenForTwo = 0.8f; // seconds
    private const int BlowsToBeSpent = 3; // in vain, in a row

    private int openings; // in a row, before the blow that he has announced last
    private bool isOpened; // by that one
    private float announcedAt; // game time

    /// <summary>He is down on his knee for a whole row, if the blow that he has announced last comes to nothing.</summary>
    internal bool IsSpent => creature.IsElite && (openings >= BlowsToBeSpent - 1 || IsHeaviest);

    /// <summary>The blow that ends a row, the one shot for which he digs in his heels, or what only he can do.</summary>
    private bool IsHeaviest => announcedWay == WayOfTheGreat.Feat || announcedWay == (Weapon is RangedWeapon ? WayOfTheGreat.Rush : WayOfTheGreat.Row);

    /// <summary>Seconds. The great put more into it.</summary>
    internal float OpenFor => IsSpent ? SpentFor : creature.IsElite && openings == 0 ? OpenForOneBlow : OpenForTwo;

    /// <summary>He begins to burn again, here or on the machine that leads him. If the last one has struck somebody, he begins anew.</summary>
    private void CountOpenings()
    {
        if (isOpened)
            openings = IsSpent ? 0 : openings + 1;
        else if (Body.HasStruckSince(announcedAt))
            openings = 0;
        (isOpened, announcedAt) = (false, Clock.Time);
    }
}
