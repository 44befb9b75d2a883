namespace Cindervale;

/// <summary>
/// What a figure does besides walking and flinching, so that it looks alive: it breathes, swings its arms, lets its tail lag, squashes when it lands, and
/// keeps a hand on its weapon.
/// </summary>
public sealed partial class BodyMotion : CinderBehaviour
{
    private const float FarthestShoulder = 0.4f; // units that the shoulder comes forward at most
    private const float LongestArm = 2.5f; // times as it is drawn
    private const float BetweenBreaths = 1.85f; // seconds from one creature to the next: no simple part of a breath
    private const float ShortStep = 0.15f; // units
    private const float SwingOfArms = 0.3f; // of the angle of the legs
    private const float LeanOfWalkers = 2f; // degrees
    private const float TopplingDuration = 0.28f; // seconds
    private const float Lowest = 0.5f, Broadest = 1.4f; // of his own shape: whoever is struck while he ducks would be a smear
    private const float LowestWoundUp = 0.8f, BroadestWoundUp = 1.2f; // whoever is about to strike is still himself
    private const float HeightOfFace = 1.2f; // units above his feet
    private const float Passing = 0.4f; // units above or below a hero: he bends over him little by little
    private const float DepthOfFace = 0.2f; // units that a large head would sink into the floor

    private const float WingsRaised = 40f, WingsFolded = 24f; // degrees, of a flyer that dives
    private const float ShareOfFall = 0.7f; // of how steep it falls
    private const float BanksFor = 9f, MostBanked = 32f; // degrees, for each unit a second that it rises or sinks, and at most

    // For each unit that the ball of a flail is away.
    private const float LeanAgainstBall = 3.4f; // degrees
    private const float WayFromBall = 0.03f; // units
    private const float StretchByBall = 0.02f;

    // For each unit that the string of a bow is drawn back.
    private const float LeanWithBow = 24f; // degrees
    private const float WayWithBow = 0.16f; // units
    private const float LegWithBow = 30f; // degrees

    private const float FollowsThroughFor = 0.05f; // seconds

    public CreatureBody creatureBody = null!;
    public Puppet puppet = null!;

    private readonly Timer toppling = new();
    private float topplingFrom; // degrees from how it lies or stands now
    private float topplingHeight; // units above where it is now

    private bool isSeen;
    private MotionPlayer player;
    private MotionPlayer wound; // only its flash is seen, whatever else he does meanwhile
    private float light; // of his wound, from 0 to 1
    private bool lightsUpAnyway; // though he is about to strike: he has stood that blow
    private float stride; // 0 stands, 1 walks
    private float falling; // 0 stands, 1 falls
    private Picture? measuredArm;
    private Vector2 handOfArm; // from its shoulder
    private float slid; // units that the shoulder has come forward, as it is seen
    private float grasps; // times as long as it is drawn, a hero's arm reaches what he holds

    /// <param name="motion">One of assets/effects/motions.md.</param>
    /// <param name="pace">Half of it takes twice as long.</param>
    public void Play(string motion, float pace = 1f) => player.Play(Motion.Get(motion), pace);

    /// <summary>It is still seen.</summary>
    public bool Plays(string motion) => player.Name == motion;

    /// <summary>A blow, or poison.</summary>
    /// <param name="motion">One of assets/effects/motions.md.</param>
    /// <param name="newLight">How much of its flash is seen, from 0 to 1.</param>
    public void Suffer(string motion, float newLight)
    {
        (light, lightsUpAnyway) = (newLight, false);
        wound.Play(Motion.Get(motion));
        if (!IsSeenToStrike)
            player = wound;
    }

    /// <summary>For jumps and landings: the body goes on drawing back what takes its time, and is still thrown back by a bow.</summary>
    public void PlayUnlessItStrikes(string motion)
    {
        bool strikes = creatureBody.creature.CurrentWeapon switch
        {
            ScytheWeapon or ElementalStaff => creatureBody.creature.CurrentWeapon.IsBusySwinging,
            Flail flail => flail.IsDrawn,
            Bow bow => bow.bowString.Swings,
            _ => false,
        };
        if (!strikes)
            Play(motion);
    }

    /// <summary>The body has just been turned and moved; its figure takes its time to follow.</summary>
    /// <param name="angle">How it was turned before, from how it is turned now.</param>
    /// <param name="height">How much higher it was.</param>
    public void TopplesFrom(float angle, float height)
    {
        (topplingFrom, topplingHeight) = (angle, height);
        toppling.SetNewDuration(TopplingDuration);
        Frame();
    }

    public override void Frame()
    {
        shownIn = Clock.FrameNumber;
        isSeen = creatureBody.FigureIsSeen;
        if (isSeen || raised != null || driven != null || turnedWeapon != null) // he takes back what he has raised or turned
            Show(Clock.FrameDelta);
    }

    /// <summary>Then nothing may hide it: a friend's blade, a trap, poison.</summary>
    private bool IsSeenToStrike => !creatureBody.BelongsToAPlayer && creatureBody.tell is { Threatens: true } or { SecondsSinceBlow: < FollowsThroughFor };

    private void Show(float duration)
    {
        if (Clock.Scale <= 0f)
            return;
        var pose = puppet.Rest;
        if (creatureBody.creature.IsAlive)
            pose.Breathe(Clock.Time + creatureBody.CreatureNetID.ushortValue * BetweenBreaths);
        pose.Stretch = Vector2.One; // its owner breathes already
        Walk(ref pose);
        Fall(ref pose);
        Flap(ref pose);
        Stoop(ref pose);
        RoarOnceBeaten();
        var unseen = pose;
        if (roar.IsPlaying)
            roar.Apply(ref pose, duration);
        else
            player.Apply(ref HoldsBack ? ref unseen : ref pose, duration);
        if (MathF.Abs(pose.Offset.X) is > ShortStep and var way) // he goes after his blow, or his own weapon throws him back, but not into a wall
        {
            float free = MathF.Max(ShortStep, FreeWay(pose.Offset.X > 0f == creatureBody.IsFacingEast, way)) / way;
            (pose.Offset.X, pose.Lean) = (pose.Offset.X * free, pose.Lean * free);
        }

        if (wound.IsPlaying && LightsUpLater)
        {
            pose.Flash = Color.Clear;
        }
        else if (wound.IsPlaying)
        {
            var struck = puppet.Rest;
            wound.Apply(ref struck, duration);
            pose.Flash = IsSeenToStrike && !lightsUpAnyway ? Color.Clear : struck.Flash.WithAlpha(struck.Flash.A * light * (PlaceInHeap > 0 ? LightInHeap : 1f));
        }

        BeThrown(ref pose);
        PullAtBall(ref pose);
        DrawBow(ref pose);
        LookAlongArrow(ref pose);
        Topple(ref pose);
        TurnAround(ref pose);
        HoldWeapon(ref pose);
        BeOnGuard(ref pose);
        WindUp(ref pose);
        SeeStars(ref pose);
        BendAway(ref pose);
        Kneel(ref pose);
        StopShort(ref pose);
        bool strikes = woundUp > 0f && !stopped.HasDuration;
        var (broadest, lowest) = strikes ? (BroadestWoundUp, LowestWoundUp) : (Broadest, Lowest);
        pose.Stretch = new Vector2(MathF.Min(pose.Stretch.X, broadest), MathF.Max(pose.Stretch.Y, lowest));
        StandUpright(ref pose);
        ShowJolt(ref pose);
        Sway(ref pose);
        Grow(ref pose);
        Roll(ref pose);
        OpenMouth();
        Rage();
        slid = pose.ArmSlide;
        puppet.Show(pose);
        ShakeNewArrow();
        TurnWeaponBack();
        TakeWeaponAlong();
        TurnParts();
        TakeShieldAlong();
        TakeKeyAlong();
    }

    /// <summary>
    /// A foe's blow that meets nobody ends before the hero: what lies over him would look like a hit. Nor does the large head of an elite ever come over one,
    /// whatever bends it down: one sees two figures, and not a hero inside of his foe.
    /// </summary>
    private void StopShort(ref Pose pose)
    {
        if (creatureBody.BelongsToAPlayer || creatureBody.profile.IsFlyer || creatureBody.WidthOfFace is not { } width)
            return;
        if (creatureBody.creature is { IsElite: true, IsAlive: true })
        {
            foreach (var hero in db.faction_light.creaturesOnScreen)
            {
                if (hero.Exists() && hero.body is { BelongsToAPlayer: true } body && body.Exists())
                    StopBefore(body, width * Creature.EliteHeadScale * grown, ref pose);
            }
        }
        else if (creatureBody.creature is { CurrentWeapon: MeleeWeapon { HasMissed: true, SwingsPrimitively: true }, ai.Victim.body: { } victim })
        {
            StopBefore(victim, width, ref pose);
        }
    }

    private void StopBefore(CreatureBody hero, float widthOfHead, ref Pose pose)
    {
        var (own, his) = (creatureBody.ColliderBounds, hero.ColliderBounds);
        float height = HeightOfFace * grown + own.Height * 0.5f - MathF.Abs(his.Centre.Y - own.Centre.Y);
        float way = his.Centre.X + hero.glider.Aside - own.Centre.X - creatureBody.glider.Aside;
        float lead = pose.Offset.X - MathF.Sin(pose.Lean * MathF.PI / 180f) * HeightOfFace * grown;
        float free = MathF.Max(0f, MathF.Abs(way) - (his.Width + widthOfHead) * 0.5f);
        if (height <= 0f || MathF.Abs(lead) <= free || lead > 0f != (way > 0f == creatureBody.IsFacingEast))
            return;
        float share = float.Lerp(1f, free / MathF.Abs(lead), MathF.Min(1f, height / Passing));
        (pose.Offset.X, pose.Lean) = (pose.Offset.X * share, pose.Lean * share);
    }

    /// <summary>Whoever whirls a flail leans against its ball.</summary>
    private void PullAtBall(ref Pose pose)
    {
        if (creatureBody.creature.CurrentWeapon is not Flail { IsBusySwinging: true } flail)
            return;
        var way = flail.ball.Position - flail.rotator.Position;
        float forward = creatureBody.IsFacingEast ? way.X : -way.X;
        pose.Lean += LeanAgainstBall * forward;
        pose.Offset.X -= WayFromBall * forward;
        pose.Stretch *= new Vector2(1f - StretchByBall * way.Y, 1f + StretchByBall * way.Y);
    }

    private void DrawBow(ref Pose pose)
    {
        if (creatureBody.creature.CurrentWeapon is not Bow { bowString.Back: > 0f and var back })
            return;
        pose.Lean += LeanWithBow * back;
        pose.Offset.X -= WayWithBow * back;
        if (stride > 0f || !creatureBody.isGrounded)
            return;
        pose.Leg += LegWithBow * back;
        pose.FarLeg -= LegWithBow * back;
    }

    private void Topple(ref Pose pose)
    {
        bool lies = creatureBody.Object.LocalAngle != 0f;
        if (!lies && !toppling.IsRunning)
            return;
        float left = toppling.IsRunning ? 1f - toppling.PercentageDone * toppling.PercentageDone : 0f;
        pose.Lean += topplingFrom * left * (creatureBody.IsFacingWest ? -1f : 1f);
        pose.Offset += Upwards(topplingHeight * left + DepthOfFace * (lies ? 1f - left : left));
    }

    /// <summary>From the height in the room to the turned and mirrored space of the figure.</summary>
    private Vector2 Upwards(float height) => Object.ToLocal(Object.Position + new Vector2(0f, height));

    private void Walk(ref Pose pose)
    {
        var waddler = creatureBody.waddler;
        bool walks = waddler is { ShouldMoveLegs: true };
        stride += ((walks ? 1f : 0f) - stride) * MathF.Min(1f, 14f * Clock.FrameDelta);
        if (stride < 0.01f)
            return;
        float swing = waddler?.legWaddler is { legs: [var leg, ..] } ? leg.Object.LocalAngle * SwingOfArms * stride : 0f;
        pose.Arm -= swing;
        pose.FarArm += swing;
        pose.Tail -= 10f * stride;
        pose.Cape -= 12f * stride;
        pose.Lean -= LeanOfWalkers * stride;
    }

    /// <summary>Arms and legs search for hold.</summary>
    private void Fall(ref Pose pose)
    {
        bool falls = !creatureBody.isGrounded && !player.IsPlaying && !creatureBody.profile.IsFlyer && creatureBody.thisRigidbody.Velocity.Y < -1f;
        falling += ((falls ? 1f : 0f) - falling) * MathF.Min(1f, 12f * Clock.FrameDelta);
        if (falling < 0.01f)
            return;
        pose.Arm += 70f * falling;
        pose.FarArm += 50f * falling;
        pose.Leg += 16f * falling;
        pose.FarLeg -= 16f * falling;
        pose.Tail += 20f * falling;
        pose.Cape += 30f * falling;
    }

    private void Flap(ref Pose pose)
    {
        if (!creatureBody.profile.IsFlyer)
            return;
        float time = Clock.Time + creatureBody.CreatureNetID.ushortValue * 0.37f;
        float beat = MathF.Sin(time * 13f);
        pose.Wing += 2f - 18f * beat;
        pose.FarWing -= 50f + 16f * beat;
        pose.Offset.Y += 0.07f * MathF.Sin(time * 1.9f);
        pose.Arm += creatureBody.zavivuArm?.Angle ?? 0f; // bosses fly without a saw
        var dive = creatureBody.creature.ai.WayDown;
        if (dive == Vector2.Zero)
            (pose.Wing, pose.FarWing) = (pose.Wing * 0.4f - WingsRaised, pose.FarWing * 0.4f - WingsRaised);
        if (dive == null && !creatureBody.IsBoss)
            TurnAboutMiddle(ref pose, Math.Clamp(creatureBody.thisRigidbody.Velocity.Y * BanksFor, -MostBanked, MostBanked), creatureBody.profile.PointOfGrowth.Y);
        SpreadWings(ref pose, falls: dive is { } way && way != Vector2.Zero);
        if (dive is not { X: var aside, Y: var down } || dive == Vector2.Zero)
            return;

        // Head first, with folded wings, about its own middle; its arm still points at whoever is meant.
        float lean = MathF.Atan2(down, MathF.Abs(aside)) * ShareOfFall * 180f / MathF.PI;
        TurnAboutMiddle(ref pose, lean, creatureBody.profile.PointOfGrowth.Y);
        pose.Arm -= lean;
        (pose.Wing, pose.FarWing) = (WingsFolded, WingsFolded);
    }

    private bool FollowsWeapon =>
        puppet[PuppetPart.Arm] != null && puppet[PuppetPart.Weapon] == null && creatureBody.customWeaponPoint == null
        && creatureBody.creature is { instantiatedMainInventoryItem: { } item } && item.Exists() && item.IsActive;

    /// <summary>Arm and shoulder follow the weapon, wherever it is swung. A hand that has thrown it is free until it has the next one.</summary>
    private void HoldWeapon(ref Pose pose)
    {
        grasps = 1f;
        if (!FollowsWeapon || puppet[PuppetPart.Arm] is not { } arm || creatureBody.creature is not { instantiatedMainInventoryItem: { } item })
            return;
        if (creatureBody.BelongsToAPlayer) // his hand is where his body will be seen now, and not where it was
            puppet.Body.SetLocalPlacement(pose.Offset, pose.Lean, pose.Stretch);
        float length = HandOf(arm).Length();
        var way = arm.Parent!.ToLocal(Thrown(item.Grip.Position)) - arm.LocalPosition + new Vector2(slid, 0f);
        float slide = Math.Clamp(way.Length() - length, 0f, FarthestShoulder), held = item.PartInHand;
        way.X -= slide;
        if (creatureBody.BelongsToAPlayer && way.X > MathF.Abs(way.Y) && way.Length() > length) // what he draws back would lie over his face
            grasps = MathF.Min(way.Length() / length, LongestArm);
        pose.ArmSlide = float.Lerp(pose.ArmSlide, slide, held);
        if (way.LengthSquared() > 0.0001f)
            pose.Arm = float.Lerp(pose.Arm, MathF.Atan2(way.X, -way.Y) * 180f / MathF.PI, held);
    }

    /// <summary>As the arm is drawn now, from its shoulder.</summary>
    private Vector2 HandOf(SceneObject arm)
    {
        var picture = arm.Get<Sprite>()!.Picture!;
        if (measuredArm != picture)
            (measuredArm, handOfArm) = (picture, (picture.Socket("at-hand") ?? default) / 100f);
        return handOfArm;
    }
}
