namespace Cindervale;

public sealed partial class Shield : InventoryItem
{
    public ShieldState state = ShieldState.Lowered;

    /// <summary>Its pictures are darker on the back of its owner.</summary>
    public Color loweredColor = Color.White;

    public bool IsRaised => state == ShieldState.Raised;
    public bool IsLowered => state != ShieldState.Raised;

    /// <summary>Null if there is no such shield.</summary>
    public static Shield? CreateShieldFromStruct(ShieldStruct shieldStruct)
    {
        Unfinished.Note($"shields in the hand ({shieldStruct.itemID})");
        return null;
    }

    public void Raise(out bool becameRaised)
    {
        becameRaised = state != ShieldState.Raised;
        state = ShieldState.Raised;
    }

    public void Lower(out bool becameLowered)
    {
        becameLowered = state == ShieldState.Raised;
        state = ShieldState.Lowered;
    }

    public void Lower() => Lower(out _);

    /// <summary>It held.</summary>
    public void OnBlockedDamage(uint damageNegated)
    {
        Unfinished.Note("shields tell what they kept away");
        if (damageNegated > 0)
            game.particles.Play("shieldHolds", Object.Position, mirrored: creature is { body: { IsFacingWest: true } });
    }

    /// <summary>Its owner has another body.</summary>
    public void ResetPosition() => Unfinished.Note("shields in the hand");
}
