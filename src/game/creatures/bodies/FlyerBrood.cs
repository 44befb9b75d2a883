namespace Cindervale;

/// <summary>
/// The small flyers of a room. They are all of one kind, but in each room they have other wings and another blade; the landscape gives them its colours
/// (<see cref="DungeonRoomSkin.coloursOfFlyers"/>).
/// </summary>
/// <param name="Wing">Both wings have it.</param>
/// <param name="Blade">As large as all others.</param>
public sealed record FlyerBrood(string Wing, string Blade) : IShared
{
    /// <summary>As many as a landscape has rooms.</summary>
    public static readonly FlyerBrood[] All =
    [
        new("enemy/zavivu/wing", "weapon/buzzsaw_blade"),
        new("enemy/zavivu/wing_sickle", "weapon/buzzsaw_hooks"),
        new("enemy/zavivu/wing_moth", "weapon/buzzsaw_ring"),
        new("enemy/zavivu/wing_shards", "weapon/buzzsaw_star"),
        new("enemy/zavivu/wing_dragonfly", "weapon/buzzsaw_paddles"),
    ];

    /// <summary>The first flyers that anybody meets, in room 2, are the plain ones.</summary>
    public static FlyerBrood OfRoom(int roomNumber) => All[Math.Max(0, roomNumber - 2) % All.Length];

    public void Dress(Puppet puppet, Recolouring? colours)
    {
        var wing = Pictures.Get(Wing, colours);
        puppet[PuppetPart.Wing]!.Get<Sprite>()!.Picture = wing;
        puppet[PuppetPart.FarWing]!.Get<Sprite>()!.Picture = wing;
    }
}
