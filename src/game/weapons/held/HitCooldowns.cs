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

    /// <summary>Until he can be struck again.</summary>
    public float SecondsLeft(NetID creature)
    {
        float left = 0f;
        foreach (var cooldown in running)
        {
            if (cooldown.Creature == creature)
                left = MathF.Max(left, cooldown.End - Clock.Time);
        }

        return left;
    }

    public void Start(NetID creature, float seconds) => running.Add((creature, Clock.Time + seconds));
    public void Clear() => running.Clear();
}
