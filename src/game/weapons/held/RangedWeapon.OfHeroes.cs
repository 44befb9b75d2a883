namespace Cindervale;

// What a hero sees of each shot as it leaves his hand, though it may strike at arm's length in the same moment. It is as large as the arc of a blade, and as short.
public abstract partial class RangedWeapon
{
    /// <summary>Null for what is thrown: there, his arm tells enough.</summary>
    public Slash? release;

    /// <summary>Foes have none: theirs are known by the shot itself.</summary>
    /// <param name="way">Of the shot, in the world; zero for straight ahead.</param>
    protected void ShowRelease(Vector2 way)
    {
        if (release == null || IsOfFoe || CreatureBody is not { } body)
            return;
        var from = (release.IsStraight ? projectileSpawnPoint : containerToRotateForAutoAim).Position; // a staff swings round his hand
        var hand = Object.ToLocal(from);
        float angle = way == Vector2.Zero ? 0f : Turn.AngleOf(Object.ToLocal(from + way) - hand);
        release.Object.SetLocalPlacement(hand, angle, new Vector2(MathF.Sqrt(Blow.weight)));
        release.Color = ElementID == ElementID.Physical ? body.rim?.Color ?? row.light : ElementID.LightColor;
        release.Show(rises: BlowInRow == 1);
    }
}
