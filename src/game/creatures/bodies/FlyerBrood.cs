namespace Cindervale;

/// <summary>
/// The small flyers of a room. They are all of one kind, but in each room they have another head, other wings, another blade and other manners; the landscape gives them
/// its colours (<see cref="DungeonRoomSkin.coloursOfFlyers"/>).
/// </summary>
/// <param name="Head">Its eyes are where those of all others are.</param>
/// <param name="Wing">Both wings have it.</param>
/// <param name="Blade">As large as all others.</param>
/// <param name="Manner">How all of them fly.</param>
public sealed record FlyerBrood(string Head, string Wing, string Blade, FlyerManner Manner) : IShared
{
    /// <summary>As many as a landscape has rooms.</summary>
    public static readonly FlyerBrood[] All =
    [
        new("enemy/zavivu/head", "enemy/zavivu/wing", "weapon/buzzsaw_blade", FlyerManner.Circles),
        new("enemy/zavivu/head_beak", "enemy/zavivu/wing_sickle", "weapon/buzzsaw_hooks", FlyerManner.Dives),
        new("enemy/zavivu/head_moth", "enemy/zavivu/wing_moth", "weapon/buzzsaw_ring", FlyerManner.Flutters),
        new("enemy/zavivu/head_shards", "enemy/zavivu/wing_shards", "weapon/buzzsaw_star", FlyerManner.Skims),
        new("enemy/zavivu/head_pincers", "enemy/zavivu/wing_dragonfly", "weapon/buzzsaw_paddles", FlyerManner.Follows),
    ];

    /// <summary>The first flyers that anybody meets, in room 2, are the plain ones.</summary>
    public static FlyerBrood OfRoom(int roomNumber) => All[Math.Max(0, roomNumber - 2) % All.Length];

    public void Dress(Puppet puppet, Recolouring? colours)
    {
        puppet[PuppetPart.Head]!.Get<Sprite>()!.Picture = Pictures.Get(Head, colours);
        var wing = Pictures.Get(Wing, colours);
        puppet[PuppetPart.Wing]!.Get<Sprite>()!.Picture = wing;
        puppet[PuppetPart.FarWing]!.Get<Sprite>()!.Picture = wing;
    }
}

/// <summary>How a flyer waits and comes down: see <c>CreatureAI.FlyingManners.cs</c>.</summary>
public enum FlyerManner : byte
{
    /// <summary>Over the fight, and then straight down.</summary>
    Circles,

    /// <summary>High up, and then in one line past the hero: who steps out of it is safe.</summary>
    Dives,

    /// <summary>To and fro, and far away after each cut.</summary>
    Flutters,

    /// <summary>Low over the floor, and up before the hero: who leaps is over it.</summary>
    Skims,

    /// <summary>All in one row behind whoever comes first.</summary>
    Follows,
}
