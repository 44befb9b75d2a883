namespace Cindervale;

/// <summary>
/// Magic that one of the great has driven into the floor. It waits there, seen by a crack and a shaft of light, breaks out like a pillar, stands for a moment, and wounds whoever touches it. Nobody is wounded by two of a row.
/// </summary>
public sealed class Projectile_Pillar : Projectile
{
    private const float StandsFor = 0.5f; // seconds
    private const float RisesIn = 0.07f, GoesIn = 0.2f; // likewise
    private const float FlashesFor = 0.12f; // likewise, before it breaks out
    private const float CracksIn = 0.1f; // likewise
    private const float LowFlames = 0.3f, HighFlames = 1.1f; // units, while it waits
    private const float HurtsWithin = 0.85f; // of its width: nobody is struck by the tips of its tongues
    private const float HeightOfLight = 0.35f; // of its height
    private const float Glow = 0.4f;
    private const float LightOfShaft = 0.75f;
    private const float JoltOfEach = 0.55f, JoltOfLast = 1.5f;
    private const float Tinted = 0.35f; // in its heart one sees what magic it is
    private const float SideOfShield = 0.5f; // units

    private static readonly Color heart = Color.Hex("#fff6d8");

    private FlamePillar pillar = null!;
    private float begins, breaksOut; // seconds after its launch
    private float height, wayOfRow, pitch;
    private bool isLast, isStopped, hasCracked, hasBrokenOut;
    private float gone; // 0 to 1

    /// <summary>Whoever is in it when it breaks out is wounded.</summary>
    internal Box Reach
    {
        get
        {
            var (foot, half) = (Object.Position, new Vector2(pillar.Width * HurtsWithin * 0.5f, 0f));
            return new Box(foot - half, foot + half.PlusY(height));
        }
    }

    /// <summary>0 while it stands.</summary>
    internal float SecondsUntilItBreaksOut => MathF.Max(0f, breaksOut - FliesFor);

    protected override void AddOwnLook() => pillar = transformToScaleForSize.Add(new FlamePillar { SortingLayer = SortingLayers.BehindFoes, Enabled = false });

    /// <param name="way">1 if the row runs east, else -1.</param>
    /// <param name="opensAfter">Seconds until the floor cracks.</param>
    /// <param name="breaksOutAfter">Seconds until it wounds.</param>
    /// <param name="size">Width and height, in units.</param>
    /// <param name="isUnderRock">It can't rise any higher.</param>
    /// <param name="step">Its place in the row.</param>
    /// <param name="isLastOfRow">It is as large as all that was before.</param>
    internal void Wait(float way, float opensAfter, float breaksOutAfter, Vector2 size, bool isUnderRock, int step, bool isLastOfRow)
    {
        (wayOfRow, begins, breaksOut, pillar.Width, height, isLast) = (way, opensAfter, breaksOutAfter, size.X, size.Y, isLastOfRow);
        (isStopped, pillar.Seed, pitch) = (isUnderRock, step * 0.37f, isLast ? 0.7f : 0.9f + 0.06f * step);
        (hasCracked, hasBrokenOut, gone) = (false, false, 0f);
        circleCollider.Enabled = false; // until then it touches neither bombs nor what lies there
        var danger = CreatureTellProfile.Red;
        (pillar.Color, pillar.Body, pillar.Heart) = (danger.glowColor, Color.Blend(magic.Color, profile.elementID.LightColor, Tinted), Color.Blend(heart, profile.elementID.LightColor, Tinted));
        pillar.Glow = profile.elementID.LightColor.WithAlpha(0.4f);
        (glow.SortingLayer, glow.SortingOrder) = (SortingLayers.BehindFoes, pillar.SortingOrder - 1); // it shines through the dark around a duel
        Frame();
    }

    protected override void StepTrack()
    {
        if (isBeingDestroyed || FliesFor <= 0f)
            return;
        if (height == 0f || FliesFor >= breaksOut + StandsFor)
        {
            StartDestroying();
            return;
        }

        if (!hasCracked && FliesFor >= begins)
        {
            hasCracked = true;
            game.particles.Play("floorOpens", Object.Position);
        }

        if (FliesFor < breaksOut)
            return;
        if (!hasBrokenOut)
            BreakOut();
        StrikeWhoStandsIn();
    }

    private void BreakOut()
    {
        hasBrokenOut = circleCollider.Enabled = true;
        game.particles.Play(isLast ? "lastPillarBreaksOut" : "pillarBreaksOut", Object.Position, colors: magic.Dye);
        game.FeelBlast(Object.Position, isLast ? JoltOfLast : JoltOfEach);
        profile.onBounceSoundProfile?.PlaySofter(loudness: 1f, pitch);
        if (isLast)
            db.explosionSound.PlaySoundEffect();
    }

    /// <summary>A shield that is held towards its owner stops it: the row comes from there. Whoever is thrown through it, perhaps by a roar, had no choice.</summary>
    private void StrikeWhoStandsIn()
    {
        foreach (var collider in Physics.InBox(Reach, Layer.Creature_Bitmask))
        {
            if (isBeingDestroyed)
                return;
            if (!CreaturesCanReceiveDamage || collider.Creature is not { body: { } body } creature || creature.Faction == faction || body.IsHurled || !CanStrikeOnWay(collider))
                continue;
            ProcessCollisionAndOrCollider(null, collider, ProjectileCollisionPhase.BouncingOrFlying, useContactPoint: true, out _, body.CenterPointPosition.PlusX(-wayOfRow * SideOfShield));
            SpareInRow(creature);
        }
    }

    private void SpareInRow(Creature struck)
    {
        foreach (var other in game.dungeonRoom.projectiles)
        {
            if (other != this && other is Projectile_Pillar && other.parentCreature == parentCreature)
                other.hitCreatureNetIDs.Add(struck.NetID);
        }
    }

    public override void Frame()
    {
        look.Enabled = rim.Enabled = ownRim.Enabled = night.Enabled = false;
        gone = isBeingDestroyed ? MathF.Min(1f, gone + Clock.FrameDelta / GoesIn) : 0f;
        pillar.Enabled = gone < 1f && FliesFor >= begins && height > 0f;
        glow.Enabled = roomLight.Enabled = pillar.Enabled && hasBrokenOut;
        if (!pillar.Enabled)
            return;
        float risen = (FliesFor - breaksOut) / RisesIn;
        pillar.IsStopped = isStopped && risen >= 1f;
        if (!hasBrokenOut)
            ShowWhereItWaits();
        else
            (pillar.Height, pillar.HeightOfShaft) = (height * Math.Clamp(risen, 0.3f, 1f), 0f);
        pillar.From = pillar.Height * gone;
        glow.Object.LocalPosition = roomLight.Object.LocalPosition = new Vector2(0f, height * HeightOfLight);
        glow.Tint = glow.Tint.WithAlpha(Glow * (1f - gone));
    }

    private void ShowWhereItWaits()
    {
        float left = breaksOut - FliesFor, done = Math.Clamp(1f - left / (breaksOut - begins), 0f, 1f);
        bool flashes = left < FlashesFor;
        pillar.Height = float.Lerp(LowFlames, HighFlames, done * done);
        pillar.HeightOfShaft = height * Math.Clamp((FliesFor - begins) / CracksIn, 0f, 1f) * (1f - gone);
        pillar.Shaft = (flashes ? CreatureTellProfile.now.Edge : CreatureTellProfile.Red.glowColor).WithAlpha(LightOfShaft * float.Lerp(0.6f, 1f, done));
    }

    protected override void _ReturnToPool()
    {
        (height, pillar.Enabled) = (0f, false);
        base._ReturnToPool();
    }
}
