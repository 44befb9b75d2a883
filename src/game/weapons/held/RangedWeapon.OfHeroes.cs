namespace Cindervale;

// What a hero sees of each shot as it leaves his hand, though it may strike at arm's length in the same moment. It is as large as the arc of a blade, and as short.
public abstract partial class RangedWeapon
{
    /// <summary>Null for stun bombs and boomerangs: there, his arm tells enough.</summary>
    public Slash? release;

    private static readonly Color heart = Color.Hex("#fff6ea");

    private Vector2 wayOfRelease, besideBody; // in the world

    /// <summary>Foes have none: one would take it for a blow that passes through whom it touches. What wounds is the shot itself.</summary>
    /// <param name="way">Of the shot, in the world; zero for straight ahead.</param>
    /// <param name="done">From 0 to 1, of the stroke that leads to it.</param>
    protected void ShowRelease(Vector2 way, float done = 1f)
    {
        if (release == null || IsOfFoe || CreatureBody is not { } body)
            return;
        wayOfRelease = way != Vector2.Zero ? way : new Vector2(body.IsFacingWest ? -1f : 1f, 0f);
        besideBody = (release.IsStraight ? projectileSpawnPoint : containerToRotateForAutoAim).Position - body.CenterPointPosition; // a staff swings round his hand
        release.Object.LocalScale = new Vector2(MathF.Sqrt(Blow.weight));
        (release.Color, release.Core) = (ElementID == ElementID.Physical ? body.rim?.Color ?? row.light : Magic.Color, heart);
        release.Shape = ElementID.ArcOfHeroes(row.arc);
        if (done < 1f)
            release.Grow(done, rises: false);
        else
            release.Show(rises: BlowInRow == 1);
        PlaceRelease(body);
    }

    /// <summary>It goes with him, but doesn't turn head over heels.</summary>
    public override void Late()
    {
        if (release is { IsShown: true } && CreatureBody is { } body)
            PlaceRelease(body);
    }

    private void PlaceRelease(CreatureBody body)
    {
        var from = body.CenterPointPosition + besideBody;
        var hand = Object.ToLocal(from);
        (release!.Object.LocalPosition, release.Object.LocalAngle) = (hand, Turn.AngleOf(Object.ToLocal(from + wayOfRelease) - hand));
    }
}
