namespace Cindervale;

// One of the great has room around him, and so has everybody while he burns, with all that he holds: nobody else who is small stands, hangs or flies in his figure, whatever either of them is about,
// for out of two in one outline no eye finds his face. Whoever gets there is carried out of it at once, as by a wind, rather behind him than before his hero, also over an edge, and where a wall stands he
// leaps. He strikes nobody from in there. Whoever still hasn't got out is a flat shape behind him (FoeInCrowd).
public sealed partial class CreatureBody
{
    // Units.
    private const float LeastHalfOfRoom = 2.2f, LeastHalfOfFlame = 1.6f, HalfOfSmallFigure = 0.6f; // from middle to middle; the second one of somebody small who burns
    private const float FarthestRoom = 3.6f;
    private const float BesideRoom = 0.25f; // there he is out of it for good
    private const float LeastToHop = 0.9f;
    private const float NearWayOut = 0.8f; // from his middle: so far out, he doesn't cross his whole figure to get behind him
    private const float Upwards = 0.3f; // a flyer rather leaves over his head
    private const float FromHeroInRoom = 1.6f; // nobody is carried into him

    private const float SpeedOfWind = 12f, HopsInWind = 3.4f; // units a second
    private const float StaysInSight = 0.15f, StrikesAgainAfter = 1.5f; // seconds

    [Own] private float leavesGreatTo; // -1 west, 1 east, 0 if he is in nobody's figure
    [Own] private bool turnsInGreat; // on that side is a wall
    [Own] private float inGreatFor; // seconds

    /// <summary>He threatens nobody from there, unless there is no way out.</summary>
    internal bool IsInGreat => inGreatFor is > 0f and < StrikesAgainAfter;

    /// <summary>He has not got out of it.</summary>
    internal bool IsLostInGreat => inGreatFor > StaysInSight;

    /// <summary>Nobody small stays in his figure.</summary>
    internal bool HasRoom => (creature.IsElite || tell is { Threatens: true }) && creature.IsAlive && KeepsDistance && !IsAway;

    private (Box Parts, int Frame) outline = (default, -1);

    /// <summary>As he is seen now, without his weapon and what his head wears.</summary>
    internal Box Outline
    {
        get
        {
            if (outline.Frame == Clock.FrameNumber)
                return outline.Parts;
            var parts = Face ?? ColliderBounds;
            foreach (var sprite in visiblitySpriteRenderers)
            {
                if (sprite != headRenderer)
                    parts = parts.With(sprite.WorldBounds);
            }

            outline = (parts, Clock.FrameNumber);
            return parts;
        }
    }

    /// <summary>Units from the middle of one who has room around him to where somebody stands, to the east, and from where on he stands beside him.</summary>
    /// <param name="Above">Likewise, upwards.</param>
    /// <param name="IsOfSmall">He only burns.</param>
    private readonly record struct PlaceInGreat(float Lead, float Half, float Above, bool IsOfSmall)
    {
        public float Missing(float side) => Half - Lead * side;
    }

    private PlaceInGreat? FindGreatAround(in Box place)
    {
        var around = place.Enlarged(FarthestRoom);
        for (int after = 0; db.faction_dark.NextGreatNear(around, ref after) is { } other;)
        {
            if (other == creature || !other.Exists() || other.body is not { HasRoom: true } great || !great.Exists() || !other.IsElite && tell is { Threatens: true }) // of two who burn, both stay
                continue;
            var (its, least) = (great.Outline, LeastHalfOfRoom);
            if (!other.IsElite)
                (its, least) = (other.CurrentWeapon is { look: { } look } and not Flail ? its.With(look.WorldBounds) : its, LeastHalfOfFlame);
            if (PlaceIn(its, place, least, !other.IsElite) is { } there)
                return there;
            if (other.ai.Landing is { } landing && PlaceIn(Box.Around(landing.PlusY((its.Height - great.ColliderBounds.Height) * 0.5f), its.Size), place, least, !other.IsElite) is { } below)
                return below;
        }

        return null;

        static PlaceInGreat? PlaceIn(in Box great, in Box place, float least, bool isOfSmall)
        {
            float lead = place.Centre.X - great.Centre.X, half = Math.Clamp(great.Width * 0.5f + HalfOfSmallFigure, least, FarthestRoom);
            return place.Min.Y < great.Max.Y && place.Max.Y > great.Min.Y && MathF.Abs(lead) < half + BesideRoom ? new(lead, half, place.Centre.Y - great.Centre.Y, isOfSmall) : null;
        }
    }

    internal static bool ShowsGreatIn(in Box place)
    {
        foreach (var other in db.faction_dark.creaturesOnScreen)
        {
            if (other.Exists() && other is { IsElite: true, body: { HasRoom: true } great } && great.Exists() && great.Outline.Overlaps(place))
                return true;
        }

        return false;
    }

    /// <summary>Nobody small plans to go there.</summary>
    internal bool WouldStandInGreat(Vector2 place) => !creature.IsElite && FindGreatAround(Box.Around(place, ColliderBounds.Size)) != null;

    /// <returns>He is in the figure of one of the great: nothing else moves him.</returns>
    private bool IsCarriedOutOfGreat()
    {
        var own = ColliderBounds;
        bool isSmall = IsFoe && !IsKitten && CreatureStruct.IsAlive && creature is { IsElite: false, IsMinion: false, ai.IsLedByScene: false } && thisRigidbody.Kind == BodyKind.Dynamic;
        if (!isSmall || FindGreatAround(own) is not { } there)
        {
            (leavesGreatTo, turnsInGreat, inGreatFor) = (0f, false, 0f);
            return false;
        }

        inGreatFor = MathF.Abs(there.Lead) < there.Half ? inGreatFor + Clock.FrameDelta : 0f;
        if (creature.ai.Flies || IsFlung || tell is { HasFlashed: true, IsOver: false })
            return false; // he is on his way, or strikes where he has said
        if (inGreatFor == 0f)
        {
            (leavesGreatTo, turnsInGreat) = (0f, false);
            return false;
        }

        if (profile.IsFlyer)
        {
            // It has the whole air.
            thisRigidbody.Velocity = Vector2.Normalize(new Vector2(there.Lead, MathF.Max(there.Above, 0f) + Upwards)) * SpeedOfWind;
            return true;
        }

        if (leavesGreatTo == 0f)
            leavesGreatTo = FindWayOutOf(there, own);
        if (leavesGreatTo == 0f)
        {
            creature.ai.LeapOutOfGreat();
            return false;
        }

        crowding = leavesGreatTo;
        float missing = there.Missing(leavesGreatTo) + BesideRoom * 0.5f, step = leavesGreatTo * MathF.Min(missing, SpeedOfWind * Clock.FrameDelta);
        float before = Object.Position.X;
        if (!WouldStepIntoTrap(Moved(own, new Vector2(step, 0f)), own))
            TakeStep(step);
        if (Object.Position.X != before)
        {
            if (isGrounded && missing > LeastToHop && creature.IsControlledByDevice)
                Hop(new Vector2(0f, HopsInWind));
        }
        else if (there.IsOfSmall)
        {
            leavesGreatTo = 0f;
        }
        else if (!turnsInGreat)
        {
            (leavesGreatTo, turnsInGreat) = (-leavesGreatTo, true);
        }
        else
        {
            creature.ai.LeapOutOfGreat();
        }

        return true;
    }

    /// <returns>0 if there is none.</returns>
    private float FindWayOutOf(PlaceInGreat there, in Box own)
    {
        float hero = float.PositiveInfinity; // units to the east of the great one
        foreach (var one in db.faction_light.CreaturesInFight)
        {
            if (one.Exists() && one.body is { } body && body.Exists() && body.CenterPointPosition.X - own.Centre.X + there.Lead is var its && MathF.Abs(its) < MathF.Abs(hero))
                hero = its;
        }

        float nearest = there.Lead < 0f ? -1f : 1f, behind = float.IsInfinity(hero) ? nearest : hero < 0f ? 1f : -1f;
        float wished = MathF.Abs(there.Lead) > NearWayOut && MathF.Abs(nearest * there.Half - hero) > FromHeroInRoom ? nearest : behind;
        if (there.IsOfSmall)
            return IsFree(wished, own) ? wished : IsFree(-wished, own) ? -wished : 0f;
        return MayLeave(wished, own) || !MayLeave(-wished, own) ? wished : -wished;

        // A heap with the hero is worse than one behind whoever burns, and so is a pit out of which no single leap leads.
        bool IsFree(float side, in Box from) => MathF.Abs(side * there.Half - hero) > FromHeroInRoom && MayLeave(side, from)
            && from.Centre.PlusX(side * there.Missing(side)) is var place && Physics.LineCast(place, place.PlusY(-from.Height * 0.5f - DeepestFall), Layer.Block_Bitmask).Any;

        bool MayLeave(float side, in Box from)
        {
            float way = side * there.Missing(side);
            var place = Moved(from, new Vector2(way, 0f));
            return !Physics.CircleCast(from.Centre, place.Centre, from.Width * 0.5f - SlimmerThanBody, Layer.Block_Bitmask).Any && !game.dungeonRoom.Endangers(HasFloorAt(from, way) ? place : place with { Min = place.Min.PlusY(-DepthOfPit) });
        }
    }

    /// <summary>His figure stands no nearer to one of the great than he does himself.</summary>
    private float StandClearOfGreat(float aside) => aside != 0f && IsFoe && !creature.IsElite && FindGreatAround(ColliderBounds) is { Lead: var lead } && lead * aside < 0f ? 0f : aside;
}
