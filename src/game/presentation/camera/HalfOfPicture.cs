namespace Cindervale;

/// <summary>What one hero sees while his friend is too far away for one picture: himself, and whoever fights him, from as near as if he played alone.</summary>
internal sealed class HalfOfPicture
{
    private const float Nearest = 0.8f, Farthest = 1f; // of the default size
    private const float Near = 5.5f, StrikesFrom = 10f; // units to a foe who counts, and to one who is about to strike
    private const float AroundFoes = 0.9f, AroundGreat = 2f, RoomForHero = 2.4f, LeastRoom = 2f; // units
    private const float Pace = 8f, PaceToFoes = 5f; // part of the way for each second, twice: it sets out as softly as it arrives

    private const float AroundFriend = 1.2f; // units: he is seen in his own half

    private static readonly Vector2 rests = new(0.5f, 0.4f); // units: foes who hop about there don't move it

    private Vector2 beside, comesBeside; // from him to the middle of his fight
    private Vector2 comesTo;

    /// <summary>Where it looks.</summary>
    public Vector2 Middle { get; private set; }

    /// <summary>How much of the room it needs, of the default size.</summary>
    public float Size { get; private set; }

    public void Begin(Player player, Player friend, Vector2 usual)
    {
        var all = FightOf(player, out var hero);
        Size = Nearest;
        beside = comesBeside = Beside(all, hero, friend, usual * Size);
        comesTo = Middle = hero.Centre + beside;
    }

    /// <param name="player">Whose half it is.</param>
    /// <param name="friend">Who has the other one.</param>
    /// <param name="delta">Seconds.</param>
    /// <param name="usual">Units that it shows at the default size.</param>
    /// <param name="shown">The same now.</param>
    public void Look(Player player, Player friend, float delta, Vector2 usual, Vector2 shown)
    {
        var all = FightOf(player, out var hero);
        float part = Math.Clamp(delta * Pace, 0f, 1f), partToFoes = Math.Clamp(delta * PaceToFoes, 0f, 1f);
        Size = Math.Clamp(MathF.Max(all.Width / usual.X, all.Height / usual.Y), Nearest, Farthest);
        var wanted = Beside(all, hero, friend, shown);
        comesBeside = Vector2.Lerp(comesBeside, Vector2.Clamp(comesBeside, wanted - rests, wanted + rests), partToFoes);
        beside = Vector2.Lerp(beside, comesBeside, partToFoes);
        comesTo = Vector2.Lerp(comesTo, hero.Centre + beside, part);
        Middle = Vector2.Lerp(Middle, comesTo, part);
        // However he leaps or falls, he is in there.
        var most = Vector2.Max(shown * 0.5f - new Vector2(LeastRoom), Vector2.Zero);
        var figure = player.creature!.body!.ColliderBounds.Centre;
        Middle = Vector2.Clamp(Middle, figure - most, figure + most);
    }

    private static Vector2 Beside(in Box all, in Box hero, Player friend, Vector2 shown)
    {
        var most = Vector2.Max(shown * 0.5f - new Vector2(RoomForHero), Vector2.Zero);
        var wanted = Vector2.Clamp(all.Centre - hero.Centre, -most, most);
        var toFriend = friend.inView.Middle - hero.Centre - wanted;
        var inside = shown * 0.5f + new Vector2(AroundFriend) - Vector2.Abs(toFriend);
        if (inside.X > 0f && inside.Y > 0f)
            wanted -= inside.X < inside.Y ? new Vector2(MathF.CopySign(inside.X, toFriend.X), 0f) : new Vector2(0f, MathF.CopySign(inside.Y, toFriend.Y));
        return Vector2.Clamp(wanted, -most, most);
    }

    private static Box FightOf(Player player, out Box hero)
    {
        var body = player.creature!.body!;
        hero = Box.Around(player.inView.Middle, body.ColliderBounds.Size);
        var all = hero.Enlarged(RoomForHero);
        foreach (var foe in db.faction_dark.creaturesInRoom)
        {
            if (!foe.Exists() || foe is not { IsAlive: true, body: { } other } || !other.Exists()
                || !other.ColliderBounds.IsWithin(other.tell is { IsSeen: true } ? StrikesFrom : Near, hero.Centre))
            {
                continue;
            }

            if (other.tell is { IsSeen: true } && foe.CurrentWeapon is { } weapon)
                all = all.With(weapon.look.WorldBounds);
            all = all.With(other.ColliderBounds.Enlarged(foe.IsElite ? AroundGreat : AroundFoes));
        }

        return player.hud?.ModifierUIForChest?.TopInRoom is { } top ? all.With(new Box(top, top)) : all;
    }
}
