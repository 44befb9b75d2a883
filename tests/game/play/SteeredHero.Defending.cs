/*
 * Chooses how the steered hero answers danger and presses the keys for it. Defends deals with what
 * cannot be blocked first, then with shots, then with the foe whose blow comes soonest; a result
 * of true means that his fingers are taken for this frame. The answer to a blow is drawn once from
 * a fixed list and remembered over the following frames, together with the foe and the time he was
 * last seen threatening. Drinking and the handling of traps are separate steps that share the
 * frame counter and the remembered times with it.
 */
namespace Cindervale.Tests;

// What a person does whom somebody threatens: he looks at whoever strikes next, and answers that one blow in one way. Now and then he is wrong.
internal sealed partial class SteeredHero
{
    private enum Defence { Shield, StepBack, Nothing }

    // Seconds before a blow.
    private const float StopsStrikingAt = 0.28f, StopsHeavyWeaponAt = 0.42f, TurnsAt = 0.35f, StepsBackAt = 0.35f, RaisesShieldAt = 0.22f;
    private const float ShotIsThereIn = 0.3f, SeesPillarFor = 0.35f;

    // Units.
    private const float ReachOfShooters = 1.6f, ReachOfLightning = 8f;
    /// <summary>
    /// Measured from the edge of the foe's body, not from its middle.
    /// </summary>
    private const float OutOfBlow = 1.9f;
    private const float Beside = 0.15f, Ahead = 0.5f, LongestWayOut = 3f;
    private const float RoomToDrink = 2.2f;

    private const float FeelsFaint = 0.5f; // share of his health

    // Frames.
    private const int SameBlow = 20;
    /// <summary>
    /// Renewed in each frame in which the danger lasts, so the shield stays up a few frames longer
    /// than the blow is seen. The same number sets when he strikes back.
    /// </summary>
    private const int KeepsShieldUpFor = 5;
    private const int AnswersFor = 60;
    private const int BetweenDrinks = 240;
    private const int WaitsForTrap = 30, SameTrap = 15, Leap = 40;

    /// <summary>
    /// Ten answers taken in turn: six with the shield, three steps back and one time nothing. A
    /// fixed order instead of dice lets a run be repeated.
    /// </summary>
    private static readonly Defence[] habits =
    [
        Defence.Shield, Defence.StepBack, Defence.Shield, Defence.Shield, Defence.StepBack, Defence.Shield, Defence.Nothing, Defence.Shield, Defence.Shield,
        Defence.StepBack,
    ];

    private Creature? striker;
    private Defence defence;
    private int defences;
    /// <summary>
    /// Starts 20 frames in the past, so that at frame 0 no blow counts as recent and Drinks is not
    /// held back by one.
    /// </summary>
    private int strikerSeenAt = -SameBlow, shieldUntil, answersUntil; // frames
    private int drinksAgainAt; // frame
    private int beforeTrapSince, lastBeforeTrap, leapsUntil; // frames
    private float shieldTo; // direction
    private Projectile? shotSeen;

    /// <returns>Whether that takes his fingers.</returns>
    private bool Defends(Creature hero, CreatureBody body)
    {
        // The order is one of rank. Each of these dangers ends the frame for him, so no striker is
        // looked for meanwhile and strikerSeenAt stays as it was.
        if (LeapsOverFeat(body))
            return true;
        var here = body.CenterPointPosition;
        if (BurstNear(body) is { } burst)
        {
            RunFrom(body, burst.X);
            return true;
        }

        if (PillarNear(body) is { } pillar)
        {
            Walk(here.X - pillar.X); // into the gap beside it
            return true;
        }

        if (LeavesStorm(hero, body))
            return true;
        if (FindShot(here) is { } shot)
        {
            // The same shot keeps its answer over the frames of its flight; a new one draws the
            // next. A shot merely sets the time and side of the shield here, so a striker found
            // below can still make him step back or turn.
            if (shot != shotSeen)
                (shotSeen, defence) = (shot, NextDefence());
            if (defence != Defence.Nothing)
                (shieldUntil, shieldTo) = (frame + KeepsShieldUpFor, shot.Object.Position.X - here.X);
        }

        var (foe, left) = FindStriker(here);
        if (foe != null)
        {
            // A foe seen again within 20 frames is still dealing the same blow, and the answer
            // stays. Otherwise the answer could change in each frame, and he would begin all of
            // them and finish none.
            if (foe != striker || frame - strikerSeenAt > SameBlow)
                defence = NextDefence();
            (striker, strikerSeenAt) = (foe, frame);
            float way = foe.body!.CenterPointPosition.X - here.X;
            bool isBeyond = MathF.Abs(way) - foe.body.ColliderBounds.Width * 0.5f > OutOfBlow;
            // Stepping back is given up if the foe's edge is already more than 1.9 units away, if
            // he does not stand, or if the ground behind is bad. A foe 3 units off and 1 wide has
            // his edge at 2.5, so such a blow is met with the shield. The change stays for the
            // rest of the blow.
            if (defence == Defence.StepBack && left < StepsBackAt && (isBeyond || !Stands(body) || !IsGoodGround(hero, body, -way)))
                defence = Defence.Shield; // some reach further
            if (defence == Defence.StepBack && left < StepsBackAt)
            {
                Walk(-way);
                return true;
            }

            // The shield goes up in the last 0.22 seconds. Before that he stops striking and faces
            // the foe: from 0.35 if he has to turn, else from 0.42 with a heavy weapon or 0.28
            // with another. With 0.3 seconds left, one who faces the foe with a light weapon still
            // strikes on.
            if (defence == Defence.Shield && left < RaisesShieldAt)
            {
                (shieldUntil, shieldTo) = (frame + KeepsShieldUpFor, way);
            }
            else if (defence == Defence.Shield && left < (!body.IsFacingX(here.X + way) ? TurnsAt : HasHeavyWeapon ? StopsHeavyWeaponAt : StopsStrikingAt))
            {
                Face(body, new Vector2(way, 0f));
                return true;
            }
        }
        else if (frame - strikerSeenAt == KeepsShieldUpFor && striker.Exists() && foes.Contains(striker) && (striker == threat || FindDuellist(here) == null)
            && !(threat.Exists() && foes.Contains(threat) && IsHalfSlain(threat) && Vector2.Distance(threat.body!.CenterPointPosition, here) < ComesByHimself))
        {
            (threat, answersUntil) = (striker, frame + AnswersFor); // he is open now
        }

        // Also true in frames without any danger, where shieldUntil has passed and his fingers are
        // free for something else.
        if (frame >= shieldUntil)
            return false;
        if (body.IsFacingX(here.X + shieldTo))
            Press(KeyCode.Right);
        else
            Walk(shieldTo); // nobody turns behind a raised shield
        return true;
    }

    /// <summary>
    /// Such a weapon makes him stop striking earlier, at 0.42 instead of 0.28 seconds before the
    /// blow.
    /// </summary>
    private bool HasHeavyWeapon => Hero!.creatureStruct.CurrentWeaponStruct is { itemID: InventoryItemID.Weapon_Scythe or InventoryItemID.Weapon_Flail };

    /// <summary>
    /// Counts on with each new blow or shot, and after the tenth answer begins again with the
    /// first.
    /// </summary>
    private Defence NextDefence() => habits[defences++ % habits.Length];

    /// <summary>Whose blow comes next, and in how many seconds.</summary>
    private (Creature? Foe, float Left) FindStriker(Vector2 here)
    {
        (Creature? Foe, float Left) next = (null, float.PositiveInfinity);
        // Foes still in the entrance count too, as their blows can reach him before they are among
        // the others.
        foreach (var foe in foes.Concat(foesInEntrance))
        {
            var body = foe.body!;
            // A blow under way has 0 seconds left and so comes before those that are still
            // announced. Past the check below, a foe who does not strike surely has a tell, which
            // SecondsLeft relies on.
            bool strikes = body.tell is { StrikesStill: true } || foe.CurrentWeapon is { IsMeleeWeapon: true, IsBusySwinging: true };
            if (!strikes && body.tell is not { Threatens: true })
                continue;
            // The orb is asked for first, since the arm for weapons that are not melee could take
            // it with a much shorter reach. A foe without a weapon falls to the last arm and gets
            // the reach of blades.
            float reach = foe.CurrentWeapon switch
            {
                { itemStruct.itemID: InventoryItemID.Weapon_LightningOrb } => ReachOfLightning,
                { IsMeleeWeapon: false } => ReachOfShooters,
                _ => ReachOfBlades,
            };
            float left = strikes ? 0f : body.tell!.SecondsLeft;
            // The reach is measured to the edge of the foe's body, by taking off half its width.
            // Of two blows with equal time left the first one found stays.
            if (left < next.Left && Vector2.Distance(here, body.CenterPointPosition) - body.ColliderBounds.Width * 0.5f < reach)
                next = (foe, left);
        }

        return next;
    }

    private static Projectile? FindShot(Vector2 here)
    {
        foreach (var shot in Game.dungeonRoom.projectiles)
        {
            if (shot is not { FactionIsLight: false, isBeingDestroyed: false, ActsLikeGrenade: false })
                continue;
            var (way, speed) = (here - shot.Object.Position, shot.Velocity);
            // The part of the shot's speed that points at him. The lower bound of 0.01 avoids a
            // division by zero when the shot is right on him.
            float closing = Vector2.Dot(way, speed) / MathF.Max(way.Length(), 0.01f);
            // A shot flying straight at him with speed 10 counts at 2 units, 0.2 seconds away, but
            // not yet at 4. The share of 0.8 leaves out those that head more than about 37 degrees
            // past him.
            if (closing > 1f && way.Length() / closing < ShotIsThereIn && closing > speed.Length() * 0.8f)
                return shot;
        }

        return null;
    }

    /// <summary>A bomb, a bloat that is about to burst, or where a large ball will come down.</summary>
    private Vector2? BurstNear(CreatureBody body)
    {
        if (Game.dungeonRoom.FindBombOfFoes(body.ColliderBounds) is { } bomb)
            return bomb.Object.Position;
        foreach (var foe in foes)
        {
            if (foe.CurrentWeapon is FireballWeapon { BurstsAt: { } goal } && body.ColliderBounds.IsWithin(MotherOfBalls.Reach, goal))
                return goal;
        }

        // Looks through all creature records and not just his foes, because a bursting bloat is to
        // be avoided whoever it belongs to.
        foreach (var record in Database.creatureStructs.Values)
        {
            if (record.creature is { body: { bloatModule: not null } other } bloat && (bloat.IsAboutToBurst || other.IsDoingBloatSequence)
                && Vector2.Distance(other.CenterPointPosition, body.CenterPointPosition) < RingOfBloat)
            {
                return other.CenterPointPosition;
            }
        }

        return null;
    }

    /// <summary>One that breaks out soon where he stands.</summary>
    private static Vector2? PillarNear(CreatureBody body)
    {
        // Made a little wider than he is, so a pillar that would just miss him counts as well.
        var own = body.ColliderBounds.Enlarged(Beside);
        foreach (var shot in Game.dungeonRoom.projectiles)
        {
            if (shot is Projectile_Pillar { isBeingDestroyed: false, SecondsUntilItBreaksOut: < SeesPillarFor } pillar && pillar.Reach.Overlaps(own))
                return shot.Object.Position;
        }

        return null;
    }

    private void RunFrom(CreatureBody body, float x)
    {
        float away = body.CenterPointPosition.X - x;
        // Tests one unit of the way out. If a wall bars it he turns round and hops towards the
        // danger to get past it, as running against the wall would keep him there.
        bool isBarred = !IsFree(body.CenterPointPosition, body.CenterPointPosition.PlusX(MathF.CopySign(1f, away)));
        Walk(isBarred ? -away : away);
        if (isBarred && body.IsGrounded)
            Tap(KeyCode.Space, every: 12); // over it
    }

    /// <summary>When he has little health left, and nobody is about to strike. Meanwhile he gives ground.</summary>
    private bool Drinks(Creature hero)
    {
        var (record, body) = (hero.creatureStruct, hero.body!);
        bool isDrinking = hero.CurrentState is { id: CreatureStateID.DrinkingPotion };
        // A drink already begun skips these conditions, so he goes on giving ground until it is
        // finished. A new one needs half his health or less, a potion that can heal, no blow
        // within 20 frames and nobody within 2.2 units.
        if (!isDrinking && (record.CurrentHealth > record.MaxHealth * FeelsFaint || !record.CanHealByPotion || frame < drinksAgainAt
            || frame - strikerSeenAt < SameBlow || CountFoes(body.CenterPointPosition, RoomToDrink) > 0))
        {
            return false;
        }

        if (!isDrinking)
        {
            // Set when the key is pressed and not when the potion has worked, so a drink that is
            // broken off also costs the wait of 240 frames.
            drinksAgainAt = frame + BetweenDrinks;
            Press(KeyCode.Q);
        }

        if (threat.Exists() && threat.body is { } foe && foe.Exists() && Vector2.Distance(foe.CenterPointPosition, body.CenterPointPosition) < ReachOfBlades)
        {
            float away = body.CenterPointPosition.X - foe.CenterPointPosition.X;
            // On bad ground he stays where he is and still returns true, so that no other step
            // uses his fingers while he drinks.
            if (IsGoodGround(hero, body, away))
                Walk(away);
        }

        return true;
    }

    #region Traps

    /// <summary>Out of spikes, blades and the line of a muzzle, to the nearest place beside them.</summary>
    private bool LeavesTrap(Creature hero, CreatureBody body)
    {
        // The wider box is used to judge the places he could go to, so that he does not stop right
        // at the edge of the trap. Whether he is in danger now is asked with his real size.
        var (room, own) = (Game.dungeonRoom, body.ColliderBounds.Enlarged(Beside));
        if (!body.IsGrounded)
        {
            LeapOverTrap(hero, body);
            return false;
        }

        // During a planned leap the trap below him is expected, and turning away would drop him
        // into it.
        if (frame < leapsUntil || !room.WillSoonHurt(hero, body.ColliderBounds))
            return false;
        // Tries 0.5, 1 and so on up to 3 units, left before right at each distance, so the nearest
        // place wins and left wins a tie. The key is pressed for this frame and the search made
        // again in the next.
        for (float step = Ahead; step <= LongestWayOut; step += Ahead)
        {
            for (int side = -1; side <= 1; side += 2)
            {
                float way = step * side;
                if (room.Endangers(Moved(own, way)) || !IsFree(body.CenterPointPosition, body.CenterPointPosition.PlusX(way)))
                    continue;
                Press(way > 0f ? KeyCode.D : KeyCode.A);
                return true;
            }
        }

        return false;
    }

    /// <summary>He would come down in it: he leaps once more.</summary>
    private void LeapOverTrap(Creature hero, CreatureBody body)
    {
        const float Ahead = 0.2f; // seconds
        // Where he will be in 0.2 seconds at his present speed, leaving out gravity. Falling at 5
        // units a second, he looks 1 unit below himself. This Ahead is in seconds and hides the
        // one of the class, which is in units.
        var way = body.thisRigidbody.Velocity * Ahead;
        if (way.Y < 0f && Game.dungeonRoom.WillSoonHurt(hero, Moved(body.ColliderBounds, way.X, way.Y)))
            Tap(KeyCode.Space, every: 6);
    }

    /// <summary>Before blades he waits until they have passed, and over spikes he jumps, as over what never goes.</summary>
    private bool StopsBeforeTrap(float direction)
    {
        var (room, hero) = (Game.dungeonRoom, Hero!);
        var own = hero.body!.ColliderBounds;
        if (direction == 0f || frame < leapsUntil)
            return false;
        var next = Moved(own, MathF.CopySign(Ahead, direction));
        // If he is already in a trap, stopping would keep him there, so this leaves it to his
        // other steps.
        if (room.FindTrapInWay(own) != null || !room.WillSoonHurt(hero, next))
            return false;
        // A gap of more than 15 frames means another trap or a new approach, and the waiting
        // begins afresh. Shorter gaps belong to the same wait.
        if (frame - lastBeforeTrap > SameTrap)
            beforeTrapSince = frame;
        lastBeforeTrap = frame;
        bool isLong = frame - beforeTrapSince > WaitsForTrap;
        // True makes him stop. Before blades first met at frame 100 he stands through frame 130
        // and leaps at 131; a trap that only waits is jumped at once. In the air he is held back
        // until he has landed.
        if (!hero.body.IsGrounded || !isLong && room.FindTrapInWay(next) is not { OnlyWaits: true })
            return true;
        // For 40 frames both checks for traps on the ground let him pass, or he would be stopped
        // again in the middle of the leap. Returning false lets him keep walking while he jumps.
        if (isLong)
            leapsUntil = frame + Leap;
        Tap(KeyCode.Space, every: 12);
        return false;
    }

    /// <summary>Or as good as: where the floor leans, he hops down it.</summary>
    private static bool Stands(CreatureBody body) => body.IsGrounded || Game.HasBlockOnPoint(body.BottomPointPosition.PlusY(-0.4f)) && body.thisRigidbody.Velocity.Y < 1f;

    /// <summary>
    /// Gives a shifted copy, so a place can be tested before he goes there; his own bounds stay as
    /// they are.
    /// </summary>
    private static Box Moved(in Box box, float x, float y = 0f) => new(box.Min + new Vector2(x, y), box.Max + new Vector2(x, y));

    /// <summary>There is floor for two steps, and nothing that hurts.</summary>
    private static bool IsGoodGround(Creature hero, CreatureBody body, float direction) =>
        HasFloor(body.CenterPointPosition, direction) && !Game.dungeonRoom.WillSoonHurt(hero, Moved(body.ColliderBounds, MathF.CopySign(1f, direction)));

    #endregion
}
