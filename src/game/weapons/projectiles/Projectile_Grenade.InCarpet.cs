namespace Cindervale;

// One of several that one of the great has thrown at once. Each comes down where its ring has shown it since it left his hands, and goes off there in its turn: nobody is in its way, no hero
// kicks it aside, and nothing rolls.
public sealed partial class Projectile_Grenade
{
    private const float BroaderTrailInCarpet = 2.6f;
    private const float WeightOfLast = 2.2f, WeightOfLanding = 0.3f; // as that of a blast, in the picture
    private const float SpinInCarpet = 620f; // degrees a second

    private Vector2 thrownFrom, landing;
    private float landsAfter; // seconds
    private bool isOfCarpet, isLastOfCarpet;

    protected override bool IsOneOfMany => isOfCarpet;

    /// <param name="from">Where one has seen it last.</param>
    /// <param name="to">Where it comes down.</param>
    /// <param name="flight">Seconds.</param>
    /// <param name="fuse">Seconds from now until it bursts.</param>
    /// <param name="isLast">Of all that were thrown with it.</param>
    internal void FlyInCarpet(Vector2 from, Vector2 to, float flight, float fuse, bool isLast)
    {
        (thrownFrom, landing, landsAfter, isOfCarpet, isLastOfCarpet) = (from, to, flight, true, isLast);
        destroyTimer.SetNewDuration(fuse);
        thisRigidbody!.Simulated = circleCollider.Enabled = false;
        if (trail != null && trailCore != null)
        {
            (trail.Width, trailCore.Width) = (trail.Width * BroaderTrailInCarpet, trailCore.Width * BroaderTrailInCarpet);
            trail.Clear(); // they don't lead back to his hand
            trailCore.Clear();
        }

        GoOnInCarpet();
    }

    private void GoOnInCarpet()
    {
        if (!isOfCarpet || hasLanded)
            return;
        float seconds = MathF.Min(FliesFor, landsAfter);
        Object.Position = thrownFrom + (Game.GetDesiredVelocity(thrownFrom, landing, landsAfter) - new Vector2(0f, Physics.Gravity * seconds * 0.5f)) * seconds;
        Object.LocalAngle = SpinInCarpet * seconds * MathF.Sign(thrownFrom.X - landing.X);
        ring!.Object.Position = landing;
        if (seconds < landsAfter)
            return;
        hasLanded = true;
        HideTrail();
        game.particles.Play("bombLands", landing.PlusY(-circleCollider.WorldRadius));
        game.FeelBlast(landing, WeightOfLanding);
    }

    private void ShowBurstOfCarpet(Vector2 position)
    {
        game.particles.Play(isLastOfCarpet ? "carpetEnds" : "carpetBursts", position.PlusY(-circleCollider.WorldRadius), colors: magic.Dye);
        if (isLastOfCarpet)
            game.FeelBlast(position, WeightOfLast);
    }
}
