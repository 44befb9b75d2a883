namespace Cindervale;

/// <summary>
/// Goes off after a while, or when another shot strikes it, and with it all that lie in its blast. Heroes see when, and how far: one that may hurt them draws a trail, and once it lies there it blinks faster
/// and faster, in a ring as wide as its blast. Their own do so only in the last moments, while one of them stands in it, in his colour and a broken ring. Of several around a hero, the next one does, and the others are
/// small and dim until it is their turn.
/// </summary>
public sealed partial class Projectile_Grenade : Projectile
{
    private const float FirstBlink = 2.5f, LastBlink = 11f; // a second
    private const float Swelling = 0.35f; // of its size, at the end
    private const float SizeOfWaiting = 0.7f;
    private const float StepsBackIn = 0.12f; // seconds
    private const float HeroIsNear = 3.2f; // units: seen from farther away, all are as bright

    private const float SizeAtHand = 1.9f; // of a hero's: there one sees what he throws
    private const float LeavesHandFor = 0.034f, ShrinksFor = 0.07f; // seconds
    private const float FloorAnswers = 0.05f; // units by which the picture sinks where it comes down

    private const float RadiusOfBall = 0.3f; // units, as it is drawn: more than what bounces
    private const float Uprights = 720f; // degrees a second

    private const float Reaches = 1.1f; // units, from the middle of a flyer
    private const float SeenToFly = 0.12f; // seconds
    private const float BurnsFor = 0.12f; // seconds: as long as its fire is as wide as its blast

    /// <summary>It has come down, and stands up like a tumbler: else its neck would stick in the floor.</summary>
    private bool hasLanded;

    /// <summary>
    /// Seconds after it was thrown at arm's length, if a hero's has met a foe there, or one of the great has thrown it. Whoever is on its owner's side had no time to step aside.
    /// </summary>
    private float burstsAfter;

    private NetID knocked; // on its way
    private float tilt; // degrees

    public override bool ActsLikeGrenade => true;

    /// <summary>Also if another one sets it off.</summary>
    protected override float SecondsLeft
    {
        get
        {
            float left = destroyTimer.SecondsRemaining;
            foreach (var other in game.dungeonRoom.projectiles)
            {
                if (other is { ActsLikeGrenade: true, isBeingDestroyed: false } && Vector2.Distance(other.Object.Position, Object.Position) < GrenadeExplosionRadius)
                    left = MathF.Min(left, other.destroyTimer.SecondsRemaining);
            }

            return left;
        }
    }

    public override void OnEnabled()
    {
        ring!.Hide();
        (hasLanded, burstsAfter) = (false, float.PositiveInfinity);
        isOfCarpet = false;
        ring.Object.LocalPosition = Vector2.Zero;
        knocked = default;
        PlaceLook();
    }

    public override void OnTouchBegan(in Contact contact)
    {
        base.OnTouchBegan(contact);
        if (hasLanded || contact.Other.Object.Layer != Layer.Block)
            return;
        hasLanded = true;
        HideTrail();
        if (!FactionIsLight)
            return;
        ApplyLessBouncyPhysicsMaterial(); // it stays near whom it was thrown at, and no wall throws it back to its owner
        game.particles.Play("bombLands", Object.Position.PlusY(-circleCollider.WorldRadius));
        game.FeelBlow(Owner, new Vector2(0f, -FloorAnswers));
    }

    protected override void Meet(Creature creature)
    {
        base.Meet(creature);
        if (hasLanded || creature.Faction != faction?.OpposingFaction)
            return;
        if (Vector2.Distance(Object.Position, spawnPosition) < RangedWeapon.ArmsLength)
            burstsAfter = SeenToFly;
        if (knocked == creature.NetID)
            return;
        knocked = creature.NetID;
        Knock(creature);
    }

    /// <summary>One of the great has thrown it straight at him.</summary>
    /// <param name="seconds">Until it is there.</param>
    internal void BurstAtArmsLength(float seconds) => burstsAfter = MathF.Max(seconds, SeenToFly);

    public override bool Spares(Creature creature) => base.Spares(creature) || burstsAfter < float.PositiveInfinity && creature.Faction != faction?.OpposingFaction;

    /// <summary>What is thrown at a flyer goes off beside it, and not on the floor below, unless a hero stands there.</summary>
    private bool IsBesideFlyer => FactionIsLight && targetCreature is { IsAlive: true, body: { profile.IsFlyer: true } flyer } && flyer.Exists()
        && Vector2.Distance(flyer.CenterPointPosition, Object.Position) < Reaches && !IsBesideAHero();

    public override void Fixed()
    {
        if (FactionIsLight && !isBeingDestroyed && !hasLanded)
            MeetWhoIsTouched();
        if (!isBeingDestroyed && (FliesFor > burstsAfter || FliesFor > SeenToFly && IsBesideFlyer))
        {
            Explode();
        }
        else if (isBeingDestroyed && FactionIsLight && destroyTimer.SecondsElapsed < BurnsFor)
        {
            Blast(burnsOn: true);
        }

        base.Fixed();
    }

    public override void Frame()
    {
        GoOnInCarpet();
        base.Frame();
        if (isBeingDestroyed)
        {
            ring!.Hide();
            return;
        }

        WaitForTurn();
        float left = SecondsLeft, share = Math.Clamp(left / profile.maxTimeAlive, 0f, 1f);
        bool isLit = rim.Enabled && hasLanded && waits == 0f && left * float.Lerp(LastBlink, FirstBlink, share * 0.5f) % 1f < 0.5f;
        look.Flash = isLit ? (FactionIsLight ? Color.White : CreatureTellProfile.Red.eyeColor).WithAlpha(LightOfBlink) : default;
        look.Object.LocalScale = new Vector2(SizeOfLobbed * (1f + Swelling * (1f - share)) * float.Lerp(1f, SizeOfWaiting, waits) * GrownAtHand);
        PlaceLook();
        ShowRing(left);
        if (rim.Enabled)
            BlastRing.TellWhoStandsIn(ring!.Object.Position, GrenadeExplosionRadius, left);
    }

    private float GrownAtHand => FactionIsLight ? float.Lerp(SizeAtHand, 1f, Math.Clamp((FliesFor - LeavesHandFor) / ShrinksFor, 0f, 1f)) : 1f;

    private void WaitForTurn()
    {
        bool isLater = rim.Enabled && !isOfCarpet && Trap.DistanceOfHeroes(Object.Position, HeroIsNear) < HeroIsNear && AnotherBurstsFirst;
        float step = Clock.FrameDelta / StepsBackIn, before = waits;
        waits = Math.Clamp(isLater ? 1f : 0f, waits - step, waits + step);
        if (waits != before)
            ShowDanger();
    }

    /// <summary>
    /// And the blasts of both overlap, and it strikes whomever this one will: so there is always a bright ring around whoever has to leave. Of two that burst at once, it is the one
    /// that was thrown first.
    /// </summary>
    private bool AnotherBurstsFirst
    {
        get
        {
            bool isOlder = true;
            float left = destroyTimer.SecondsRemaining;
            foreach (var other in game.dungeonRoom.projectiles)
            {
                isOlder &= other != this;
                if (other != this && other is { ActsLikeGrenade: true, isBeingDestroyed: false, rim.Enabled: true }
                    && (other.destroyTimer.SecondsRemaining < left || isOlder && other.destroyTimer.SecondsRemaining == left)
                    && Vector2.Distance(other.Object.Position, Object.Position) < 2f * GrenadeExplosionRadius && StrikesAllOfMine(other))
                {
                    return true;
                }
            }

            return false;
        }
    }

    private bool StrikesAllOfMine(Projectile other)
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { body: { } hero } && hero.Exists() && hero.ColliderBounds.IsWithin(GrenadeExplosionRadius, Object.Position)
                && !hero.ColliderBounds.IsWithin(GrenadeExplosionRadius, other.Object.Position))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>On the floor, and not in it.</summary>
    private void PlaceLook()
    {
        tilt = hasLanded ? Turn.Towards(tilt, 0f, Uprights * Clock.FrameDelta) : Turn.Normalised(Object.Angle);
        look.Object.Position = Object.Position.PlusY(RadiusOfBall * look.Object.LocalScale.X * SeenSize - circleCollider.WorldRadius);
        look.Object.Angle = tilt;
    }
}
