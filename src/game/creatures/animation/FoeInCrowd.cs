namespace Cindervale;

/// <summary>
/// Lets players read a crowd of foes: each is one piece with all that he holds, who strikes stands before the others, and who is struck before everybody.
/// </summary>
public sealed class FoeInCrowd : CinderBehaviour
{
    // Inside their layer.
    private const int BehindAll = -1; // a boss is large enough to be seen
    private const int IsStruck = 1;
    private const int Strikes = 2;
    private const int BeforeAll = 3;

    private CreatureBody body = null!;
    private SortGroup group = null!;

    public static void AddTo(SceneObject root, CreatureBody body) => root.Add(new FoeInCrowd
    {
        body = body,
        group = root.Add(new SortGroup { LiftedTo = SortingLayers.Foes, SortingOrder = body.IsBoss ? BehindAll : 0 }),
    });

    // After the tell has glowed on.
    public override void Late()
    {
        var flasher = body.spriteHitFlasher;
        group.SortingOrder = body.IsBoss ? BehindAll
            : flasher.IsAtItsBrightest ? BeforeAll
            : body.tell is { IsShowing: true } || body.creature.CurrentWeapon is { IsMeleeWeapon: true, IsBusySwinging: true } ? Strikes
            : flasher.Enabled ? IsStruck
            : 0;
        if (body.tell is { IsShowing: true, edge: { } edge })
            edge.Enabled = !body.IsShownAsStunned; // whoever sees stars does not strike now
    }
}
