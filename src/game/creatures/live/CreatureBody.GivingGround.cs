namespace Cindervale;

// Whoever is struck gives ground, and a hero goes after his blow: so a fight moves through its room.
public sealed partial class CreatureBody
{
    private const float Haste = 13f; // of the way that is left, in a second
    private const float FarOff = 4f, StillNear = 2f; // units from whoever struck: from there on he gives none, and up to there all of it
    private const float LeastToLeap = 0.15f; // units that a wall keeps him from giving

    private const float LeastOfTheGreat = 0.2f, RoomAtWall = 0.5f; // units
    private const float MoreOfTheGreat = 1.8f;
    private static readonly Vector2 outOfAir = new(3.4f, 1.2f), offWall = new(-1.6f, 4f), offWallLightly = new(-1f, 2.4f); // units a second

    private const float RoomToBeThrown = 1.8f, RoomPastStriker = 3.2f; // units
    private static readonly Vector2 thrownClear = new(5f, 4f), thrownPast = new(7f, 5f); // units a second

    private const float HurledUp = 5.6f; // units a second
    private static readonly float[] roomToBeHurled = [4f, 3.2f, 2.4f]; // units

    private Vector2? hurledTo; // by one of the great, until he comes down or leaps again: the middle of his body there

    [Own] private float ground; // units that it is still to give, to the west if negative

    /// <summary>Nobody drives others out of his own reach.</summary>
    /// <param name="fromX">Where whoever struck stands.</param>
    /// <returns>0 to 1.</returns>
    private float ShareOfGround(float fromX) => Math.Clamp((FarOff - MathF.Abs(Object.Position.X - fromX)) / StillNear, 0f, 1f);

    /// <summary>The great give more than others, and some to every weapon: of their size, nobody would see less.</summary>
    /// <param name="usual">Units.</param>
    internal float WayToGive(float usual) => IsBoulder ? usual * WayOfBoulder : IsGreat ? MathF.Max(usual, LeastOfTheGreat) * MoreOfTheGreat : usual;

    /// <summary>An elite in the air has no ground to give: the blow only sends him down (<see cref="StayHeavy"/>).</summary>
    /// <param name="fromX">Where whoever struck stands.</param>
    /// <param name="way">Units; below 0 he goes after him.</param>
    public void GiveGround(float fromX, float way)
    {
        if (IsOnItsKnees || creature.ai.GetsOut)
            return; // a whole row reaches it there
        if (creature.IsElite && !HasAFootOnRock)
        {
            Game.Knockback(thisRigidbody, fromX, outOfAir);
            return;
        }

        float distance = Object.Position.X - fromX;
        (ground, skids) = (MathF.CopySign(way * ShareOfGround(fromX), way * distance), false);
        if (!BelongsToAPlayer)
            creature.ai.MakeUpFor(MathF.Abs(ground) / (IsGreat ? MoreOfTheGreat : 1f) / MovementSpeed); // what the great give besides costs them time
    }

    /// <summary>As far as there is firm ground, and never against a player's will.</summary>
    private void StepWithBlow()
    {
        if (ground == 0f)
            return;
        float step = ground * (1f - MathF.Exp(-(skids ? HasteOfSkid : Haste) * Clock.FrameDelta));
        bool isHeld = thisRigidbody.Kind != BodyKind.Dynamic || !isGrounded;
        if (BelongsToAPlayer)
            isHeld |= pendingMovementDirection != Direction.None || IsHeldOffTowards(ground < 0f ? Direction.West : Direction.East);
        bool steps = !isHeld && StepAside(step, ColliderBounds);
        if (!steps && !isHeld && !BelongsToAPlayer && MathF.Abs(ground) > LeastToLeap && !creature.ai.LeapOntoStep(ground))
            StrikeWall(ground, offWallLightly);
        ground = steps && MathF.Abs(ground) > Patience ? ground - step : 0f;
        Skid();
    }

    /// <summary>
    /// A heavy blow gives a hero room to answer: it throws him away from whoever struck or, if a wall or a trap is behind him, past that one.
    /// </summary>
    internal void BeThrownClearOf(CreatureBody striker)
    {
        float away = CenterPointPosition.X < striker.CenterPointPosition.X ? -1f : 1f;
        if (MayBeThrown(away * RoomToBeThrown, striker))
        {
            thisRigidbody.Velocity = thrownClear with { X = thrownClear.X * away };
        }
        else if (MayBeThrown(-away * RoomPastStriker, striker))
        {
            if (!Passes(striker.MainCreatureCollider.thisCollider))
                SlipPast(striker);
            thisRigidbody.Velocity = thrownPast with { X = -thrownPast.X * away };
        }
    }

    /// <summary>Over the small ones who stand there, but never against a wall, nor into a pit or a trap.</summary>
    private bool BeHurled(float away, CreatureBody striker, float[] rooms, float up)
    {
        if (up < ThrownOver && FriendBehind(away) != null && BeHurled(away, striker, rooms, ThrownOver))
            return true;
        foreach (float room in rooms)
        {
            var velocity = new Vector2(away * room * Physics.Gravity / (2f * up), up);
            if (!MayBeThrown(away * room, striker, isOverFoes: true) || !HasFloorAt(ColliderBounds, away * room)
                || FindSafeLanding(velocity, room, lowest: ColliderBounds.Min.Y - DeeperThanGreat) is not { } landing
                || room != rooms[^1] && FriendWhoLandsAt(landing) != null)
            {
                continue;
            }

            (hurledTo, thisRigidbody.Velocity) = (landing, velocity);
            SlipPastFoesWithin(room);
            return true;
        }

        return false;
    }

    private void SlipPastFoesWithin(float distance)
    {
        var centre = CenterPointPosition;
        foreach (var foe in db.faction_dark.CreaturesInFight)
        {
            if (foe.Exists() && foe.body is { } other && other.Exists() && !Passes(other.MainCreatureCollider.thisCollider)
                && Vector2.Distance(other.CenterPointPosition, centre) < distance)
            {
                SlipPast(other);
            }
        }
    }

    /// <summary>Also on the rim of a ledge, with the middle of his body in the air.</summary>
    private bool IsDownFromHurl => thisRigidbody.Velocity.Y <= 0f && HasAFootOnRock;

    private void ComeDownFromHurl()
    {
        if (IsHurled && BelongsToAPlayer)
            game.particles.Play("heroIsFlungDown", ColliderBottomWorldPosition);
        hurledTo = null;
    }

    /// <summary>A wall behind the great holds them, so one sees them strike it and come off it: else a heavy blow would look as if nothing had been.</summary>
    /// <param name="fromX">Where the blow came from.</param>
    /// <param name="velocity">Away from there.</param>
    /// <returns>Whether a wall was in his way.</returns>
    private bool BeThrown(float fromX, Vector2 velocity)
    {
        if (velocity.X != 0f && StrikeWall(Object.Position.X - fromX, offWall))
            return true;
        Game.Knockback(thisRigidbody, fromX, velocity);
        return false;
    }

    /// <param name="way">To the west if negative.</param>
    /// <param name="velocity">With which he comes off it.</param>
    /// <returns>False if there is none.</returns>
    private bool StrikeWall(float way, Vector2 velocity)
    {
        var own = ColliderBounds;
        float side = way < 0f ? -1f : 1f, back = own.Centre.X + side * own.Width * 0.5f;
        if (!IsGreat || IsBoss || !IsWallBeside(own, back + side * RoomAtWall))
            return false;
        game.particles.Play("wallIsStruck", own.Centre with { X = back }, size: velocity.Y / offWall.Y);
        BraceForBlow();
        thisRigidbody.Velocity = velocity with { X = velocity.X * side };
        return true;
    }

    /// <param name="way">Units, to the west if negative.</param>
    /// <param name="striker">Whoever else stands there would only be the next.</param>
    /// <param name="isOverFoes">He flies over them, and they step out of his place.</param>
    private bool MayBeThrown(float way, CreatureBody striker, bool isOverFoes = false)
    {
        const float Step = 0.5f; // units
        var own = ColliderBounds;
        for (float done = Step; done <= MathF.Abs(way); done += Step)
        {
            if (IsWallBeside(own, own.Centre.X + MathF.CopySign(done + own.Width * 0.5f, way)))
                return false;
        }

        var place = new Box(own.Min.PlusX(way), own.Max.PlusX(way));
        foreach (var collider in Physics.InBox(place.Enlarged(AirToHeroes), Layer.Creature_Bitmask, except: thisRigidbody))
        {
            if (collider.Creature is { } other && other != striker.creature && !(isOverFoes && !other.BelongsToAPlayer))
                return false;
        }

        return MayBeLedTo(place, own);
    }
}
