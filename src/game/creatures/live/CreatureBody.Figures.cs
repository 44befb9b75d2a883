namespace Cindervale;

// Bodies may meet: who leaps over another, is thrown into him or sees stars can't make room at once. But each is to be seen, so their figures part meanwhile.
public sealed partial class CreatureBody
{
    // Units.
    private const float StrikesFrom = 1.45f, WaitsFrom = 1.8f, WindsUpFrom = 2.3f, BetweenFoes = 2.1f; // from middle to middle: each face is seen, and of foes all that they hold
    private const float LargeHead = 0.8f, LargeHeadOfStriker = 0.7f; // more: that of an elite. Where he strikes from, his weapon has to reach
    private const float HalfAHead = 1f; // likewise, for each time that he has grown
    private const float FarthestOfFoes = 1f, FarthestOfElites = 1.5f, FarthestOfHeroes = 0.85f; // they still stand where they can be struck
    private const float SlimmerThanBody = 0.1f, WidthInWall = 0.45f; // on each side; that of an elite, who would seem to stand in the wall
    private const float HeadInWall = 0.2f; // likewise: of his head
    private const int LinesThroughHead = 4; // between which he looks for a wall
    private const float ChangesSides = 0.3f, HeroesChangeSides = 0.6f; // whoever walks past another: two who run after the same foe don't leap to and fro
    private const float HeightOfFigure = 1.9f, HighestFigure = 3.5f; // the second one with the head of one of the great, into which a hero comes down
    private const float Passing = 0.6f; // above or below: they part little by little

    private const float ComesInFor = 0.1f; // seconds before his blow

    // Most stand still, and all who stand near them ask in each frame.
    private (Box Body, int Changes, float West, float East) toRock;

    /// <summary>Heroes stand where their players have led them, and whoever strikes stands where he strikes.</summary>
    private int Steadiness => BelongsToAPlayer ? 2 : creature.ai.IsCommitted ? 1 : 0;

    private float FarthestAside => SizeOfFigures * (BelongsToAPlayer ? SharesOutline ? FarthestFromGreat : FarthestOfHeroes : creature.IsElite ? FarthestOfElites : FarthestOfFoes);

    internal float XOfFigure => puppet?[PuppetPart.Torso] is { } torso ? torso.Position.X : CenterPointPosition.X + glider.Way.X;

    /// <summary>Where blows have thrown it, but never in rock.</summary>
    internal Vector2 MiddleOfFigure
    {
        get
        {
            var (middle, seen) = (CenterPointPosition, new Vector2(XOfFigure, CenterPointPosition.Y + glider.Way.Y));
            return middle == seen || Physics.LineCast(middle, seen, Layer.Block_Bitmask).Any ? middle : seen;
        }
    }

    /// <summary>While friends are far from each other, all figures are drawn larger, and need as much more room.</summary>
    private static float SizeOfFigures => Camera.Main?.SizeOfFigures ?? 1f;

    private bool HasFigureThatParts => !profile.IsFlyer && !IsKitten && !IsBoss && CreatureStruct.IsAlive && creature is { IsNPC: false, IsMinion: false, ai.IsLedByScene: false };

    private void StandAside()
    {
        float before = glider.StandsAside;
        pressedBy = 0f;
        SharesOutline = FigureIsSeen && HasFigureThatParts && IsInOneOutline();
        if (BelongsToAPlayer || (Clock.FrameNumber + CreatureNetID.ushortValue) % 2 == 0) // a foe glides there slowly enough
            glider.StandsAside = !HasFigureThatParts || !FigureIsSeen ? 0f : StandsOnRim ? FindWayOntoRock() : FindWayAside(out _);
        glider.StandsAside = StandClearOfGreat(glider.StandsAside);
        if (BelongsToAPlayer && game.greatDuel.WayFromFallen(CenterPointPosition) is var way && way != 0f)
            glider.StandsAside = FreeWay(ColliderBounds, way);
        if (BelongsToAPlayer)
            glider.StandsAside = StandClearOfFriends(glider.StandsAside);
        if (creature.IsElite && FigureIsSeen && HasFigureThatParts)
            glider.StandsAside = StandClearOfHeroes(before, glider.StandsAside);
        // The body may be on its way to a wall.
        if (glider.Aside != 0f)
            glider.Aside = WayBeforeRock(ColliderBounds, glider.Aside);
        if (glider.StandsAside != 0f)
            glider.StandsAside = WayBeforeRock(ColliderBounds, glider.StandsAside);
    }

    /// <summary>The large head of one of the great is seen beside a wall, and not in it, wherever he leans. Where there is no room for it, he is smaller.</summary>
    private (float West, float East) RoomBesideRock()
    {
        if (motion.HeightOfFaceGrown == 0f || Head is not { } head)
            return (-FarthestOfElites, FarthestOfElites);
        float middle = ColliderBounds.Centre.X, reach = head.Width + FarthestOfElites, west = -reach, east = reach; // of the room, from there
        for (int i = 1; i < LinesThroughHead; i++)
        {
            var from = new Vector2(middle, float.Lerp(head.Min.Y, head.Max.Y, (float)i / LinesThroughHead));
            if (Physics.IsCovered(from, Layer.Block))
                continue;
            if (Physics.LineCast(from, from.PlusX(-reach), Layer.Block_Bitmask).First is { } onWest)
                west = MathF.Max(west, onWest.Point.X - middle);
            if (Physics.LineCast(from, from.PlusX(reach), Layer.Block_Bitmask).First is { } onEast)
                east = MathF.Min(east, onEast.Point.X - middle);
        }

        motion.FitBetween(west - HeadInWall, east + HeadInWall, head.Width);
        float least = west - HeadInWall - head.Min.X, most = east + HeadInWall - head.Max.X;
        if (least > most)
            least = most = (least + most) * 0.5f;
        return (Math.Clamp(least, -FarthestOfElites, FarthestOfElites), Math.Clamp(most, -FarthestOfElites, FarthestOfElites));
    }

    /// <summary>Only an edge of his feet does.</summary>
    private bool StandsOnRim => !isGrounded && MathF.Abs(thisRigidbody.Velocity.Y) < Hanging && HasAFootOnRock;

    /// <summary>To the nearest floor, or farther, if he has to stand aside there, but not into somebody else.</summary>
    private float FindWayOntoRock()
    {
        float least = WayOntoRock(ColliderBounds), aside = FindWayAside(out float wished);
        return wished * least < 0f ? 0f : MathF.Abs(aside) > MathF.Abs(least) ? aside : least;
    }

    /// <summary>The body may stand there, but the figure would seem to float beside the ledge.</summary>
    private float WayOntoRock(in Box own)
    {
        const float Step = 0.1f; // units
        for (float way = Step; way <= own.Width; way += Step)
        {
            if (HasFloorAt(own, -way))
                return -way;
            if (HasFloorAt(own, way))
                return way;
        }

        return 0f;
    }

    /// <param name="wished">As if there were floor everywhere, and no rock.</param>
    private float FindWayAside(out float wished)
    {
        var own = ColliderBounds;
        float way = 0f, outOfCornered = 0f, farthest = FarthestAside;
        float freeWest = FarthestAside, freeEast = FarthestAside; // no friend drives it into a hero
        foreach (var faction in (ReadOnlySpan<Faction>)[db.faction_light, db.faction_dark])
        {
            foreach (var other in faction.creaturesOnScreen)
            {
                if (other == creature || !other.Exists() || other.body is not { } body || !IsBeside(own, body.ColliderBounds) || !body.HasFigureThatParts)
                    continue;
                float share = WayBeside(body, own);
                if (BelongsToAPlayer && body.BelongsToAPlayer)
                    farthest = MathF.Max(farthest, MathF.Abs(share));
                if (Steadiness > body.Steadiness)
                    outOfCornered += share;
                else
                    way += body.BelongsToAPlayer ? share : Math.Clamp(share, -freeWest, freeEast);
                if (BelongsToAPlayer || !body.BelongsToAPlayer)
                    continue;
                float lead = own.Centre.X - body.ColliderBounds.Centre.X - body.glider.StandsAside, free = MathF.Max(0f, MathF.Abs(lead) - Between(body));
                if (lead > 0f)
                    freeWest = MathF.Min(freeWest, free);
                else
                    freeEast = MathF.Min(freeEast, free);
            }
        }

        if (way == 0f) // or one foe with a wall behind him would drive two heroes into one place
            way = outOfCornered;
        wished = Math.Clamp(way, -farthest, farthest);
        return FreeWay(own, wished);
    }

    private static bool IsBeside(in Box one, in Box other) =>
        MathF.Abs(one.Centre.X - other.Centre.X) < SizeOfFigures * (BetweenFoes + 2f * LargeHead)
        && MathF.Abs(one.Centre.Y - other.Centre.Y) < HighestFigure;

    private float Between(CreatureBody other) => SizeOfFigures
        * (BelongsToAPlayer && other.BelongsToAPlayer ? BetweenRestingHeroes
            : (BelongsToAPlayer ? other.FromHero : other.BelongsToAPlayer ? FromHero : BetweenFoes) + WidthOfHeadBeside(other) + other.WidthOfHeadBeside(this));

    /// <summary>Whoever burns has air before his face, and throws himself into his blow from there. A ball strikes where it is seen, and circles around its owner's figure.</summary>
    private float FromHero => creature.CurrentWeapon is Flail ? StrikesFrom
        : tell is { Threatens: true, SecondsLeft: > ComesInFor } ? WindsUpFrom
        : creature.ai.IsCommitted ? StrikesFrom : WaitsFrom;

    private float WidthOfHeadBeside(CreatureBody other) => !creature.IsElite ? 0f
        : (other.BelongsToAPlayer && creature.ai.IsCommitted ? LargeHeadOfStriker : LargeHead) + HalfAHead * (motion.TimesGrown - 1f);

    /// <summary>Its share of what is missing between the two.</summary>
    private float WayBeside(CreatureBody other, in Box own)
    {
        var its = other.ColliderBounds;
        bool yields = Steadiness < other.Steadiness;
        float seenAside = yields ? other.glider.StandsAside : 0f; // a friend may have moved him
        float lead = own.Centre.X - its.Centre.X - seenAside, above = own.Centre.Y - its.Centre.Y;
        bool areHeroes = BelongsToAPlayer && other.BelongsToAPlayer;
        float missing = AreHeroAndGreat(other) ? BetweenFigures(other, lead) - MathF.Abs(lead) : (Between(other) - MathF.Abs(lead)) * LevelWith(other, above);
        if (missing <= 0f)
            return 0f;
        if (MathF.Abs(lead) < (areHeroes ? HeroesChangeSides : ChangesSides))
            lead += glider.StandsAside - other.glider.StandsAside + seenAside; // as they are seen now
        bool isWest = lead == 0f ? CreatureNetID.ushortValue < other.CreatureNetID.ushortValue : lead < 0f;
        float side = isWest ? -1f : 1f;
        if (yields)
            return side * missing;
        // One of the great would throw him back into his friend: whoever stands behind makes room.
        if (areHeroes && HasGreatAt(side) != other.HasGreatAt(-side))
            return HasGreatAt(side) ? 0f : side * missing;
        // The other one takes half of it, or all that he can: then only what he has no room for is left.
        bool shares = Steadiness == other.Steadiness;
        float wished = MathF.Min(shares ? missing * 0.5f : missing, other.FarthestAside);
        float left = (shares || AreHeroAndGreat(other) ? missing : wished) - MathF.Abs(other.FreeWay(its, -side * wished));
        return side * (AreHeroAndGreat(other) ? MathF.Max(left, other.pressedBy) : left);
    }

    /// <summary>1 if one can hide the other, 0 if one is seen above him.</summary>
    private float LevelWith(CreatureBody other, float above)
    {
        float height = MathF.Max(HeightOfFigure, (above > 0f ? other : this).motion.HeightOfHeadGrown) - MathF.Abs(above);
        return Math.Clamp(height / Passing, 0f, 1f);
    }

    /// <summary>0 if all of it is seen beside somebody who stands before it, 1 if he would hide most of it.</summary>
    internal float CoveredBy(CreatureBody other)
    {
        const float Half = 0.6f; // of the way between two of whom all is seen
        Box own = ColliderBounds, its = other.ColliderBounds;
        if (!IsBeside(own, its) || !HasFigureThatParts || !other.HasFigureThatParts)
            return 0f;
        float between = Between(other), lead = MathF.Abs(own.Centre.X + glider.Aside - its.Centre.X - other.glider.Aside);
        return Math.Clamp((between - lead) / (between * Half), 0f, 1f) * LevelWith(other, own.Centre.Y - its.Centre.Y);
    }

    /// <summary>Its own flame would be one with that of a friend: first it steps out of him.</summary>
    internal bool StandsInFlame
    {
        get
        {
            const float Half = 0.5f;
            if (IsGreat || !KeepsDistance)
                return false;
            foreach (var friend in db.faction_dark.creaturesOnScreen)
            {
                if (friend != creature && friend.Exists() && friend.body is { tell: { Threatens: true } } other && CoveredBy(other) > Half)
                    return true;
            }

            return false;
        }
    }

    /// <summary>As far as it has floor, and no rock.</summary>
    private float FreeWay(in Box body, float wished)
    {
        const float Step = 0.15f; // units
        float way = WayBeforeRock(body, wished);
        while (way != 0f && (isGrounded || StandsOnRim) && !HasFloorAt(body, way))
            way = MathF.CopySign(MathF.Max(0f, MathF.Abs(way) - Step), way);
        return way;
    }

    /// <summary>In a pit, figures stand where bodies could.</summary>
    private float WayBeforeRock(in Box body, float wished)
    {
        if (wished == 0f)
            return 0f;
        int changes = Physics.ChangesIn(Layer.Block);
        if (toRock.Changes != changes || toRock.Body != body)
            toRock = (body, changes, float.NaN, float.NaN);
        ref float distance = ref wished < 0f ? ref toRock.West : ref toRock.East;
        if (float.IsNaN(distance))
            distance = DistanceToRock(body, MathF.Sign(wished));
        float free = MathF.Max(0f, distance - (!creature.IsElite ? 0f : SharesOutline ? -BeforeWall : WidthInWall));
        return free <= MathF.Abs(wished) ? MathF.CopySign(free, wished) : wished;
    }

    private static float DistanceToRock(in Box body, float side)
    {
        const float Farthest = FarthestOfElites * GameCamera.LargestFigures;
        return Physics.CircleCast(body.Centre, new Vector2(side, 0f), Farthest, body.Width * 0.5f - SlimmerThanBody, Layer.Block_Bitmask).First?.Distance
            ?? float.PositiveInfinity;
    }

    private bool HasFloorAt(in Box body, float aside) =>
        game.HasBlockOnPoint(Tilted(Object.Position, new Vector2(body.Centre.X + aside, body.Min.Y)).PlusY(-0.3f));
}
