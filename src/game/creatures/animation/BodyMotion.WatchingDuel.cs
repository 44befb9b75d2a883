namespace Cindervale;

// Whoever looks on lives through the fight of one of the great: his blow into the floor throws all of them off their feet, his roar drives them back onto their heels, and when he is brought down,
// they can't believe it. That goes through the whole picture, from the two to its edge, and each time all do the same: so one sees from across the room that they are in it.
public sealed partial class BodyMotion
{
    private const string IsShaken = "isShaken", FleesRoar = "fleesRoar", Despairs = "despairs";
    private const float SeesGreatWithin = 16f; // units

    private bool hasShownFall; // since he stood last

    /// <summary>His blow has broken the floor.</summary>
    internal void ShakeThoseWhoWait()
    {
        if (creatureBody.creature is { IsElite: true, BelongsToAPlayer: false })
            ShowToOthers(Sight.Slam, SeesGreatWithin);
    }

    private void ShowRoar() => ShowToOthers(Sight.Roar, SeesGreatWithin);

    /// <summary>Once, however often he is struck down there.</summary>
    private void ShowFallOntoKnee()
    {
        if (knelt > 0f && !hasShownFall)
            ShowToOthers(Sight.Fall, SeesGreatWithin);
        hasShownFall = knelt > 0f;
    }
}
