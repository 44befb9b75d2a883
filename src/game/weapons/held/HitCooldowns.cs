namespace Cindervale;

/// <summary>Whom something that never stops striking has just struck: he is left alone for a moment.</summary>
internal sealed class HitCooldowns
{
    private readonly List<(NetID Creature, float End)> running = new(8);

    /// <summary>False if he was struck a moment ago.</summary>
    public bool IsOver(NetID creature)
    {
        running.RemoveAll(static cooldown => Clock.Time >= cooldown.End);
        foreach (var cooldown in running)
        {
            if (cooldown.Creature == creature)
                return false;
        }

        return true;
    }

    public void Start(NetID creature, float seconds) => running.Add((creature, Clock.Time + seconds));
}
