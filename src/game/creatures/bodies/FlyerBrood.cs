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
        new("enemy/zavivu/head_beak", "enemy/zavivu/wing_sickle", "weapon/buzzsaw_hooks", FlyerManner.Dives) { restsBetweenCuts = 1.2f },
        new("enemy/zavivu/head_moth", "enemy/zavivu/wing_moth", "weapon/buzzsaw_ring", FlyerManner.Flutters) { leastPace = 2.4f, restsBetweenCuts = 1.7f, guardsHome = true },
        new("enemy/zavivu/head_shards", "enemy/zavivu/wing_shards", "weapon/buzzsaw_star", FlyerManner.Slants) { leastPace = 5f, restsBetweenCuts = 1.2f, guardsHome = true },
        new("enemy/zavivu/head_pincers", "enemy/zavivu/wing_dragonfly", "weapon/buzzsaw_paddles", FlyerManner.Follows) { mostAroundHero = 3 },
    ];

    /// <summary>The others stay where they live until it is their turn.</summary>
    public int mostAroundHero { get; private init; } = 2;

    /// <summary>Units a second, on its way to a cut.</summary>
    public float leastPace { get; private init; } = 3f;

    /// <summary>Seconds after a cut in which it leaves him to the others.</summary>
    public float restsBetweenCuts { get; private init; } = 0.5f;

    /// <summary>It hunts nobody through the whole room until he strikes it.</summary>
    public bool guardsHome { get; private init; }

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

/// <summary>Where a flyer waits over the fight, from where it comes down in one line: see <c>CreatureAI.FlyingInTurns.cs</c>.</summary>
public enum FlyerManner : byte
{
    /// <summary>To and fro over the fight.</summary>
    Circles,

    /// <summary>In a wide circle, higher than all others.</summary>
    Dives,

    /// <summary>On one side of the hero, fluttering.</summary>
    Flutters,

    /// <summary>Far aside, so that it comes down at a slant: who leaps is over it.</summary>
    Slants,

    /// <summary>All in one row behind whoever comes first.</summary>
    Follows,
}
