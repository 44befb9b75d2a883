namespace Cindervale;

/// <summary>
/// What the great who throw balls lift over their heads: one as large as they are, in which five others go round. It flies in a high, slow arc to where its ring lies on the floor, breaks that open, and lets the five go:
/// two along the floor, two over the heads of all, and one straight up. Whoever has left the ring leaps over the ones or stands below the others. It strikes heroes only.
/// </summary>
public sealed class MotherOfBalls : CinderBehaviour
{
    // Units.
    internal const float Radius = 1.1f; // as it is drawn, without its flames
    internal const float Reach = 1.6f; // of its burst
    private const float SizeOfPicture = 1.1f;
    private const float AboveFloor = 0.35f; // there it bursts
    private const float MeetsAt = 0.8f; // from its middle: whoever leaps into it
    private const float ReachOfLight = 8f, ReachOfGlow = 5f;
    private const float Orbit = 0.5f;

    // Seconds.
    internal const float FliesFor = 0.95f;
    private const float WaitsFor = 0.12f; // between the end of his flame and the throw
    private const float FadesFor = 0.12f;
    private const float BetweenSparks = 0.034f;

    private const float SmallestSeen = 0.25f; // of its size
    private const float Spin = 150f, SpinInFlight = 420f, SpinOfCrown = -70f; // degrees a second
    private const float Beats = 3.4f, StrengthOfBeat = 0.05f; // a second
    private const int Order = short.MinValue + 2; // of the layer of heroes: before all foes, and behind each of them
    private const float WidthOfRim = 0.1f, WidthOfFlash = 0.08f; // units
    private const float WeightOfBurst = 2f; // of a bomb, in the picture
    private const float SizeOfCrater = 4.6f; // times its picture
    private const float PitchAtFirst = 0.55f, PitchOfBurst = 0.7f;
    private const int Sparks = 3;
    private const float SizeOfSparks = 2.2f;

    /// <summary>Units a second, and seconds until each of them ends, if it has met nobody by then.</summary>
    private static readonly (Vector2 Velocity, float Seconds)[] small =
        [(new(9f, 1.6f), 0.72f), (new(-9f, 1.6f), 0.72f), (new(5f, 12.5f), 0.6f), (new(-5f, 12.5f), 0.6f), (new(0f, 15f), 0.48f)];

    private SceneObject ball = null!, place = null!;
    private Sprite crown = null!, heart = null!, glow = null!, light = null!;
    private SpriteRim rim = null!;
    private readonly SceneObject[] five = new SceneObject[small.Length];
    private BlastRing ring = null!;

    private FireballWeapon weapon = null!;
    private Creature owner = null!;
    private MagicLight magic = null!;
    private DamageBlob damage;
    private readonly SeedFactory chance = new();
    private Vector2 from, to;
    private float height; // of its arc, in units over the straight line
    private float size, spin;
    private float thrownAt, carriedAt, sparksAt, fadesSince; // game time

    /// <summary>Until it is thrown, fades or bursts.</summary>
    internal bool IsCarried => Enabled && thrownAt == float.PositiveInfinity && fadesSince == float.PositiveInfinity;

    /// <summary>It is on its way to a place on the floor.</summary>
    internal bool Flies => Enabled && thrownAt < float.PositiveInfinity && fadesSince == float.PositiveInfinity;

    /// <summary>The middle of its burst, once it is thrown.</summary>
    internal Vector2 Goal => to;

    internal Box Bounds => Box.Around(ball.Position, new Vector2(2f * Radius * size));

    internal static MotherOfBalls Take(FireballWeapon weapon, Creature owner)
    {
        var mother = game.dungeonRoom.idleMothers.Take() ?? Build();
        (mother.weapon, mother.owner) = (weapon, owner);
        (mother.thrownAt, mother.fadesSince, mother.size, mother.sparksAt) = (float.PositiveInfinity, float.PositiveInfinity, 0f, 0f);
        mother.Dress(weapon.ElementID);
        mother.ring.Hide();
        mother.Object.Active = mother.Enabled = true;
        weapon.ProjectileTemplate?.onSpawnSoundProfile?.PlaySofter(loudness: 1f, PitchAtFirst);
        return mother;
    }

    #region Making

    private static MotherOfBalls Build()
    {
        var root = game.dungeonRoom.projectileContainer.AddChild("Mother");
        var mother = new MotherOfBalls { ball = root.AddChild("Ball"), place = root.AddChild("Place") };
        mother.light = AddLight("RoomLight", Blend.Light, SortingLayers.WallMarks, ReachOfLight);
        mother.glow = AddLight("Glow", Blend.Additive, SortingLayers.BehindFoes, ReachOfGlow);
        mother.crown = mother.ball.AddChild("Crown").Add(new Sprite { SortingLayer = SortingLayers.Heroes, SortingOrder = Order + 1 });
        mother.rim = CreatureTellProfile.Red.AddRim(mother.crown.Object, SortingLayers.Heroes, Order);
        mother.rim.HasDarkEdge = mother.rim.Enabled = true;
        mother.heart = mother.ball.AddChild("Heart").Add(new Sprite { SortingLayer = SortingLayers.Heroes, SortingOrder = Order + 2 });
        for (int i = 0; i < small.Length; i++)
        {
            mother.five[i] = mother.ball.AddChild("Small");
            mother.five[i].Add(new Sprite { SortingLayer = SortingLayers.Heroes, SortingOrder = Order + 3 });
        }

        mother.ring = BlastRing.Around(mother.place, Reach);
        return root.Add(mother);

        Sprite AddLight(string name, Blend blend, SortingLayer layer, float radius)
        {
            var disc = Pictures.Get("fx/glow");
            return new SceneObject(name, mother.ball) { LocalScale = new Vector2(radius * 2f / disc.WorldSize.X) }.Add(new Sprite { Picture = disc, Blend = blend, SortingLayer = layer, SortingOrder = Order });
        }
    }

    /// <summary>As all that is cast by foes it burns, and its shape tells the element.</summary>
    private void Dress(ElementID elementID)
    {
        magic = MagicLight.Of(owner, elementID);
        string kind = elementID switch { ElementID.Poison => "_poison", ElementID.Arcane => "_arcane", _ => "" };
        Pictures.Load(crown.Picture = magic.Of(Pictures.Get("shot/mother_crown" + kind)));
        Pictures.Load(heart.Picture = magic.Of(Pictures.Get("shot/mother" + kind)));
        if (weapon.ProjectileTemplate is not { picture: var picture })
            return;
        foreach (var one in five)
            Pictures.Load(one.Get<Sprite>()!.Picture = magic.Of(Pictures.Get(picture)));
    }

    #endregion
    #region Over his head

    /// <summary>For this frame.</summary>
    /// <param name="foot">What it rests on.</param>
    /// <param name="grown">0 to 1.</param>
    /// <param name="tell">His flame, which climbs around it as well.</param>
    internal void Carry(Vector2 foot, float grown, CreatureTell tell)
    {
        carriedAt = Clock.Time;
        size = MathF.Max(size, float.Lerp(SmallestSeen, 1f, 1f - (1f - grown) * (1f - grown)));
        ball.Position = foot.PlusY(Radius * size);
        (rim.Color, rim.Core) = tell.Flash > 0f ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(grown);
        rim.Width = WidthOfRim + WidthOfFlash * tell.Flash;
        if (Clock.Time < sparksAt)
            return;
        sparksAt = Clock.Time + 2f * BetweenSparks;
        game.particles.Play("motherGathers", ball.Position, colors: magic.Dye);
    }

    #endregion
    #region Its flight

    /// <param name="goal">On the floor.</param>
    /// <param name="newHeight">Of its arc, in units over the straight line.</param>
    /// <param name="newDamage">As that of any ball of his.</param>
    /// <param name="seed">The same on each machine.</param>
    internal void Throw(Vector2 goal, float newHeight, in DamageBlob newDamage, int seed)
    {
        (from, to, height, damage) = (ball.Position, goal.PlusY(AboveFloor), newHeight, newDamage);
        (thrownAt, size) = (Clock.Time, 1f);
        chance.InitSeedFactory(seed);
        place.Position = to;
        (rim.Color, rim.Core, rim.Width) = (CreatureTellProfile.Red.glowColor, CreatureTellProfile.Red.eyeColor, WidthOfRim);
    }

    /// <summary>Where it is after that share of its way.</summary>
    internal static Vector2 At(Vector2 from, Vector2 to, float height, float share) => Vector2.Lerp(from, to, share).PlusY(4f * height * share * (1f - share));

    public override void Frame()
    {
        if (fadesSince < float.PositiveInfinity)
        {
            Fade();
            return;
        }

        if (!owner.Exists() || !owner.IsAlive || !owner.body.Exists() || game.greatEnd.IsFalling || IsCarried && Clock.Time - carriedAt > WaitsFor)
        {
            GoOut();
            return;
        }

        if (Flies)
            Fly();
        if (Enabled)
            Show();
    }

    private void Fly()
    {
        float share = (Clock.Time - thrownAt) / FliesFor;
        ball.Position = At(from, to, height, MathF.Min(share, 1f));
        if (share >= 1f || MeetsHero())
        {
            Burst();
            return;
        }

        float secondsLeft = FliesFor * (1f - share);
        ring.Show(1f, secondsLeft);
        BlastRing.TellWhoStandsIn(to, Reach, secondsLeft);
        if (Clock.Time < sparksAt)
            return;
        sparksAt = Clock.Time + BetweenSparks;
        if (weapon.ProjectileTemplate?.TrailParticles is { } trail)
            game.particles.In(magic.Dye, trail).Emit(Sparks, ball.Position + Turn.Direction(spin * 2f) * (Radius * 0.7f), size: SizeOfSparks);
    }

    private bool MeetsHero()
    {
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero.Exists() && hero is { IsAlive: true, IsSpared: false, body: { IsGrounded: false } body } && body.Exists() && body.ColliderBounds.IsWithin(MeetsAt, ball.Position))
                return true;
        }

        return false;
    }

    private void Show()
    {
        spin = Turn.Normalised(spin + (Flies ? SpinInFlight : Spin) * Clock.FrameDelta);
        float beat = 1f + StrengthOfBeat * MathF.Sin(Clock.Time * Beats * MathF.Tau);
        ball.LocalScale = new Vector2(size * SizeOfPicture);
        crown.Object.LocalScale = new Vector2(beat);
        crown.Object.LocalAngle += SpinOfCrown * Clock.FrameDelta;
        heart.Object.LocalAngle = spin * 0.5f;
        for (int i = 0; i < five.Length; i++)
        {
            float angle = spin + i * 360f / five.Length;
            five[i].SetLocalPlacement(Turn.Direction(angle) * Orbit, angle + 90f, new Vector2(0.8f));
        }

        (light.Tint, glow.Tint) = (magic.Color.WithAlpha(0.95f * size), magic.Color.WithAlpha(0.45f * size));
    }

    #endregion
    #region Its end

    private void Burst()
    {
        var at = ball.Position;
        game.particles.Play("motherBursts", at, colors: magic.Dye);
        game.contacts.ShowCrater(at, SizeOfCrater);
        game.FeelBlast(at, WeightOfBurst);
        db.explosionSound.PlaySofter(loudness: 1f, PitchOfBurst);
        ExplosionFactory.CreateExplosion(at, Reach, game.CurrentRuleset.ExplosionForce_Grenade, owner, null, damage, game.CurrentRuleset.ExplosionExtraYForce_Grenade, ExplosionType.Generic, only: db.faction_light);
        foreach (var (velocity, seconds) in small)
        {
            if (Projectile.CreateProjectile(weapon, weapon.ProjectileTemplate, chance, at, 0f, db.faction_light) is { } one)
                one.LeapOutOfMother(velocity, seconds, Reach);
        }

        Return();
    }

    /// <summary>Nobody holds or throws it any more.</summary>
    internal void GoOut()
    {
        fadesSince = Clock.Time;
        ring.Hide();
    }

    private void Fade()
    {
        float left = 1f - (Clock.Time - fadesSince) / FadesFor;
        if (left <= 0f)
        {
            Return();
            return;
        }

        ball.LocalScale = new Vector2(size * SizeOfPicture * left);
    }

    private void Return()
    {
        if (weapon.Exists())
            weapon.Lose(this);
        ring.Hide();
        Object.Active = Enabled = false;
        game.dungeonRoom.idleMothers.Return(this);
    }

    #endregion
}

public sealed partial class DungeonRoom
{
    internal readonly FreeList<MotherOfBalls> idleMothers = new();
}

// One of the five that leap out of a large one.
public partial class Projectile
{
    private bool endsInAir;

    /// <param name="way">Units a second.</param>
    /// <param name="seconds">Until it ends, wherever it is.</param>
    /// <param name="reach">Of the burst, in units: whoever stood there has met that, and whoever is being hurled can't step aside.</param>
    internal void LeapOutOfMother(Vector2 way, float seconds, float reach)
    {
        Velocity = way;
        endsInAir = true;
        parentCollisionEnabler.Enabled = false; // nor does it ever turn on its owner
        destroyTimer.SetNewDuration(seconds);
        foreach (var friend in db.faction_dark.CreaturesInFight)
            PassThrough(friend);
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero.Exists() && hero.body is { } body && body.Exists() && (body.IsHurled || body.ColliderBounds.IsWithin(reach, Object.Position)))
                PassThrough(hero);
        }
    }
}
