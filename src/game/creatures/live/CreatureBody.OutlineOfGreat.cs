namespace Cindervale;

// One of the great is far larger than his body: he grows with his wounds, and his hat alone may be as wide as two heroes. So how far he and a hero are seen apart follows from what is
// drawn of both, and not from where their bodies are. He gives way, rather before a wall than before a hero, and the hero only as far as he can't.
public sealed partial class CreatureBody
{
    private const float Touching = 0.95f; // of the way at which nothing of one is before the other
    private const float BeforeWall = 0.25f; // units of his body: there is no other place for him
    private const float FarthestFromGreat = 1.2f; // units
    private const float GlidesBy = 3f; // units a second, but out of a hero at once: nobody rocks with each blow

    /// <summary>Units that each of two heroes leaves him too little between them: then they make room for him.</summary>
    private float pressedBy;

    /// <summary>Where their bodies are, one would not see all of a hero and of one of the great.</summary>
    internal bool SharesOutline { get; private set; }

    private bool AreHeroAndGreat(CreatureBody other) => BelongsToAPlayer ? other.creature.IsElite : creature.IsElite && other.BelongsToAPlayer;

    private bool IsInOneOutline()
    {
        if (!BelongsToAPlayer && !creature.IsElite)
            return false;
        var own = ColliderBounds;
        foreach (var other in (BelongsToAPlayer ? db.faction_dark : db.faction_light).creaturesOnScreen)
        {
            if (other.Exists() && other.body is { HasFigureThatParts: true } body && body.Exists() && AreHeroAndGreat(body) && IsBeside(own, body.ColliderBounds)
                && own.Centre.X - body.ColliderBounds.Centre.X is var lead && MathF.Abs(lead) < BetweenOutlines(body, lead))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whatever else would move him: a wall, a friend, or that he has somewhere to come back to.</summary>
    /// <param name="before">Where he stood in the last frame, in units to the east of his body.</param>
    private float StandClearOfHeroes(float before, float aside)
    {
        var (west, east) = RoomBesideRock();
        var own = ColliderBounds;
        foreach (var hero in db.faction_light.creaturesOnScreen)
        {
            if (!hero.Exists() || hero.body is not { BelongsToAPlayer: true } body || !body.Exists())
                continue;
            float lead = own.Centre.X - body.ColliderBounds.Centre.X, side = MathF.Abs(lead) < ChangesSides ? lead + before : lead;
            float between = BetweenFigures(body, side);
            if (between == 0f)
                continue;
            if (side > 0f)
                west = MathF.Max(west, between - lead);
            else
                east = MathF.Min(east, -between - lead);
        }

        pressedBy = MathF.Max(0f, (west - east) * 0.5f);
        float step = GlidesBy * Clock.FrameDelta;
        aside = Math.Clamp(aside, before - step, before + step);
        aside = west <= east ? Math.Clamp(aside, west, east) : (west + east) * 0.5f;
        return FreeWay(own, Math.Clamp(aside, -FarthestOfElites, FarthestOfElites));
    }

    /// <summary>Units by which he is seen behind his body: his blow reaches as far as from there.</summary>
    internal float StandsBackBy => creature.IsElite ? MathF.Max(0f, IsFacingWest ? glider.Aside : -glider.Aside) : 0f;

    /// <summary>Likewise, and a head that has grown doesn't hang over the hero.</summary>
    private float BetweenFigures(CreatureBody other, float lead)
    {
        float between = BetweenOutlines(other, lead);
        return (BelongsToAPlayer ? other : this).Chapter == 0 ? between
            : MathF.Max(between, Between(other) * LevelWith(other, ColliderBounds.Centre.Y - other.ColliderBounds.Centre.Y));
    }

    /// <summary>Units from middle to middle at which one sees all of both, as they are now.</summary>
    /// <param name="lead">Of this one, to the east.</param>
    private float BetweenOutlines(CreatureBody other, float lead)
    {
        var (hero, great) = BelongsToAPlayer ? (this, other) : (other, this);
        float side = BelongsToAPlayer == lead > 0f ? 1f : -1f; // on which the hero is
        Box torso = great.Torso, his = hero.Torso, head = great.Head ?? torso, face = hero.Head ?? his;
        return MathF.Max(MathF.Max(WayBetween(torso, his, side), WayBetween(torso, face, side)), MathF.Max(WayBetween(head, his, side), WayBetween(head, face, side)));
    }

    private Box Torso => OfBody(puppet?[PuppetPart.Torso]?.Get<Sprite>()?.WorldBounds ?? ColliderBounds);

    /// <summary>As large as in the open: how far he stands off doesn't change with the room.</summary>
    private Box? Head => Face is { } face ? OfBody(Box.Around(face.Centre, face.Size / motion.HeadShown)) : null;

    /// <summary>Where a part of his figure would be if nothing had moved that aside; X from his middle.</summary>
    private Box OfBody(in Box part)
    {
        var way = glider.Way.PlusX(ColliderBounds.Centre.X);
        return new Box(part.Min - way, part.Max - way);
    }

    /// <summary>Both are as round as they are wide and high.</summary>
    private static float WayBetween(in Box great, in Box hero, float side)
    {
        float above = MathF.Abs(great.Centre.Y - hero.Centre.Y), reach = (great.Height + hero.Height) * 0.5f;
        if (above >= reach) // also if neither has a height
            return 0f;
        float share = above / reach;
        return MathF.Max(0f, side * (great.Centre.X - hero.Centre.X) + Touching * (great.Width + hero.Width) * 0.5f * MathF.Sqrt(1f - share * share));
    }
}
