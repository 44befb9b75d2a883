namespace Cindervale;

// The feat of the great: the ball doesn't circle. He heaves it from the floor behind him over his head, on all of its chain, and brings it down on a place that burns on the floor until
// then. It strikes whoever still stands there, and nobody on its way. Then it lies in its crater, and he has to drag it home.
public sealed partial class Flail
{
    // Seconds.
    private const float HammersFor = 0.8f; // from behind him to the floor
    private const float FollowsUntil = 0.5f; // before it lands: from then on the place stays where it is
    private const float LiesThereFor = 0.7f;

    // Units.
    private const float NearestOfHammer = 1.5f, FarthestOfHammer = 5.2f; // from his middle to the hero's
    private const float LeastOverHead = 1.9f; // of his middle: below a ceiling he takes the chain short
    private const float NearestOfPlace = 1.3f, FarthestOfPlace = 4.6f;
    private const float HeightOfHero = 1.3f; // above or below him, at most
    private const float HalfOfPlace = 1.45f; // where the floor breaks, to each side
    private const float OverPlace = 0.7f; // whoever has leapt higher is only struck by the ball itself
    private const float FollowsAt = 7f; // a second
    private const float FloorOfHero = 3.4f; // below his middle, at most
    private const float ChainAtFirst = 1f;
    private const float SizeOfHammer = 1.9f; // times that of others

    private const float BehindHim = 212f; // degrees, where 0 is before him
    private const float Falls = 2.1f; // a power: slowly up, and down at once
    private const float AllOutAt = 0.5f, ComesInFrom = 0.7f; // shares of the way: over his head it is on all of its chain

    private float hammered; // seconds since it has left the floor behind him; 0 if it circles
    private Vector2 landsAt; // on the floor
    private float highest; // Y, of the ball
    private float liesUntil; // game time

    internal override string? WindUpOfFeat => "heavesBall";

    internal override bool HasRoomForFeat(Vector2 from, Vector2 hero)
    {
        float away = MathF.Abs(hero.X - from.X);
        return away is >= NearestOfHammer and <= FarthestOfHammer && MathF.Abs(hero.Y - from.Y) <= HeightOfHero && FindStone(from, hero) == null
            && FindFloor(hero) != null && HeightOver(from) >= LeastOverHead;
    }

    /// <summary>Units, as far as the chain is long.</summary>
    private static float HeightOver(Vector2 place) => (FindStone(place, place.PlusY(WeaponStruct_Flail.MaxChainLength))?.Y ?? place.Y + WeaponStruct_Flail.MaxChainLength) - place.Y;

    /// <summary>Below the hero, as near to him as the chain reaches.</summary>
    private Vector2? FindPlace(CreatureBody body)
    {
        if (creature?.ai.VictimOfFeat?.body is not { CenterPointPosition: var hero } victim || !victim.Exists())
            return null;
        var from = body.CenterPointPosition;
        float way = hero.X - from.X;
        var place = hero with { X = from.X + MathF.CopySign(Math.Clamp(MathF.Abs(way), NearestOfPlace, FarthestOfPlace), way) };
        return FindStone(from, place) == null ? FindFloor(place) : null;
    }

    private static Vector2? FindFloor(Vector2 below) => FindStone(below, below.PlusY(-FloorOfHero));

    private void BeginHammer(CreatureBody body)
    {
        if (!DoesFeat || FindPlace(body) is not { } floor || HeightOver(body.CenterPointPosition) < LeastOverHead)
            return;
        StopDrawing();
        (hammered, landsAt, burntFor) = (Clock.FrameDelta, floor, 0f);
        highest = HeightOver(body.CenterPointPosition) + body.CenterPointPosition.Y - ballCollider.WorldRadius;
        row.attackSound?.PlaySofter(loudness: 1f, Blow.PitchOfLast);
    }

    private void Hammer(WeaponStruct_Flail record)
    {
        if (creature is not { } owner || CreatureBody is not { } body)
            return;
        hammered += Clock.FrameDelta;
        float left = MathF.Max(HammersFor - hammered, 0f), done = 1f - left / HammersFor;
        if (left > FollowsUntil && FindPlace(body) is { } floor)
            landsAt = MoveTowards(landsAt, floor, FollowsAt * Clock.FrameDelta);
        next = (next.Whom, left);
        burntFor += Clock.FrameDelta;
        SetHeat(MathF.Min(1f, heat + Clock.FrameDelta / FlaresUpIn));
        body.tell?.Calm = 1f - heat;
        if (!trail.IsShown)
            ShowTrails();
        ShowGreatArc();
        record.state = FlailState.Extending;
        SwingOver(record, done);
        LeapWarning.ShowBlow(body, landsAt, 2f * HalfOfPlace, left, HammersFor);
        struckAt = look.Object.Position;
        if (left == 0f)
            StrikePlace(record, owner, body);
    }

    private static Vector2 MoveTowards(Vector2 from, Vector2 to, float step) =>
        Vector2.Distance(from, to) <= step ? to : from + Vector2.Normalize(to - from) * step;

    private void SwingOver(WeaponStruct_Flail record, float done)
    {
        var hand = rotator.Position;
        var end = landsAt.PlusY(ballCollider.WorldRadius) - hand;
        float side = end.X < 0f ? -1f : 1f;
        float angle = float.Lerp(BehindHim, Turn.AngleOf(new Vector2(MathF.Abs(end.X), end.Y)), MathF.Pow(done, Falls));
        float length = float.Lerp(ChainAtFirst, WeaponStruct_Flail.MaxChainLength, Timer.SmoothStep(Math.Clamp(done / AllOutAt, 0f, 1f)));
        length = float.Lerp(length, end.Length(), Timer.SmoothStep(Math.Clamp((done - ComesInFrom) / (1f - ComesInFrom), 0f, 1f)));
        var way = Turn.Direction(angle) * length;
        if (way.Y > highest - hand.Y)
            way *= MathF.Max(0f, highest - hand.Y) / way.Y;
        record.chainLength = MathF.Max(way.Length(), ChainAtFirst);
        PlaceBall(hand + way with { X = way.X * side });
        MeetStone(record);
    }

    private void PlaceBall(Vector2 place)
    {
        var way = rotator.Parent!.ToLocal(place) - rotator.LocalPosition;
        rotator.LocalAngle = Turn.AngleOf(way) - 90f;
        ShowChain(way.Length());
    }

    /// <summary>All who stand there, once.</summary>
    private void StrikePlace(WeaponStruct_Flail record, Creature owner, CreatureBody body)
    {
        var ground = new Box(landsAt.PlusX(-HalfOfPlace), landsAt + new Vector2(HalfOfPlace, OverPlace));
        hammered = 0f;
        game.particles.Play("hammerLands", landsAt);
        BreakFloor(landsAt);
        foreach (var collider in Physics.InBox(ground.With(Box.Around(struckAt, new Vector2(2f * Reach))), Layer.Creature_Bitmask))
        {
            if (collider.Creature is { BelongsToAPlayer: true, body: { } hero } other && IsOpponent(owner, other) && cooldowns.IsOver(other.NetID) && !other.IsAffectedByStunDebuff
                && (hero.ColliderBounds.Min.Y < ground.Max.Y || hero.ColliderBounds.IsWithin(Reach, struckAt)))
            {
                Strike(owner, body, other, other.body!.CenterPointPosition);
            }
        }

        if (!isLimp)
        {
            SlamDown();
            owner.ai.DrawBallHome();
        }

        (droppedTo, liesUntil) = (landsAt.PlusY(ballCollider.WorldRadius), Clock.Time + LiesThereFor);
        record.chainLength = MathF.Max(record.chainLength, Vector2.Distance(droppedTo, rotator.Position));
    }
}
