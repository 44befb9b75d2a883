namespace Cindervale;

// What one of the great has shot or cast is seen from afar to be his: it is two or three times as large, with a trail as broad as it is, and where it ends there is a crater of light, whether it has
// met a hero, his shield, or rock. It strikes as any other.
public partial class Projectile
{
    private const float SizeOfTheGreat = 2.1f, SizeOfHeavyShot = 3f; // of the picture only
    private const float BroaderTrail = 1.8f, BroaderTrailOfHeavyShot = 2.6f;
    private const float SizeOfCrater = 2.8f, SizeOfHeavyCrater = 3.8f; // of its picture

    private bool isOfTheGreat, isHeavy;

    /// <summary>One sees all of it until it is over, whomever it has struck.</summary>
    protected virtual bool IsPartOfFeat => false;

    private void KnowTheGreat()
    {
        isOfTheGreat = !FactionIsLight && Owner is { IsElite: true };
        isHeavy = isOfTheGreat && !profile.IsLobbed && Owner!.ai is { WayOfBlow: WayOfTheGreat.Rush, HasRoomToDigIn: true };
    }

    /// <summary>What can hurt nobody any more, such as a boomerang on its way home, draws no eye.</summary>
    private void ShrinkOnceHarmless()
    {
        var seen = transformToScaleForSize.LocalScale;
        transformToScaleForSize.LocalScale = new Vector2(MathF.CopySign(size.scale, seen.X), size.scale);
    }

    private float WidthOfGreatTrail => isHeavy ? BroaderTrailOfHeavyShot : isOfTheGreat ? BroaderTrail : 1f;

    /// <summary>A bomb has a burst of its own, which is as wide as it hurts.</summary>
    /// <param name="stoppedBy">Who holds the shield that it has met.</param>
    private void BreakOpen(Vector2 at, CreatureBody? stoppedBy = null)
    {
        if (!isOfTheGreat || ActsLikeGrenade)
            return;
        game.contacts.ShowCrater(at, isHeavy ? SizeOfHeavyCrater : SizeOfCrater, stoppedBy);
        if (isHeavy)
            game.FeelBlast(at);
    }
}
