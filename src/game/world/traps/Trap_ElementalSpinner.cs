namespace Cindervale;

/// <summary>An arm of burning, stunning or poisonous balls that turns about a pivot. It is of steel with a thin line around it, and burns before a hero whom it is about to strike.
/// While it spares all heroes who are there, its balls are cold coals; before it hurts again, they catch fire one after the other, from the hub on.</summary>
public sealed class Trap_ElementalSpinner : Trap
{
    private const int totalBalls = 7; // with the hub
    private const float Radius = 0.24f;
    private const float Step = Radius * 2f;
    private const float HubScale = 0.6f;
    private const float WidthFromAfar = 0.03f, WidthOfRim = 0.07f, WidthInAlarm = 0.09f, RimFrom = 2f, RimFullAt = 0.5f; // units, the last two from a hero's middle to the end of the arm
    private const float LightOfGlow = 0.7f;
    private const float Coldness = 0.82f, Ignition = 0.85f; // of the colour over a ball that is out, and over one that catches fire
    private const float Calmness = 0.85f; // of the steel over one that strikes nobody for now
    private const float BetweenStuns = 10f; // seconds; in between it only hurts, or it would hold somebody for ever

    private static readonly Color coal = Color.Hex("#38323f"), edgeOfCoal = Color.Hex("#1a0f22");

    public SceneObject spinnerContainer = null!;
    public SortGroup whole = null!;
    public Sprite hub = null!; // like a ball

    /// <summary>From the innermost on.</summary>
    public SceneObject[] balls = [];
    public Sprite[] pictures = [], glows = []; // of them
    public SpriteRim[] rims = []; // around them

    private readonly Vector2[] positionsLastFrame = new Vector2[totalBalls - 1];

    public override float CurrentZRotation => spinnerContainer.LocalAngle;

    protected override float Light => 1f; // each ball has its own

    protected override void BuildMovingParts()
    {
        whole = containerToRotate.Add<SortGroup>();
        visibilitySprite = containerToRotate.AddPicture("prop/trap_spinner_base", Vector2.Zero, SortingLayers.SpinnerBase);
        spinnerContainer = new SceneObject("Arm", containerToRotate);
        (balls, pictures, glows, rims) = (new SceneObject[totalBalls - 1], new Sprite[totalBalls - 1], new Sprite[totalBalls - 1], new SpriteRim[totalBalls - 1]);
        for (int i = 1; i < totalBalls; i++)
        {
            // From the hub outward, they grow.
            var ball = balls[i - 1] = new SceneObject("Ball", spinnerContainer) { LocalPosition = new Vector2(0f, Radius + Step * i) };
            ball.LocalScale = new Vector2(MathF.Min((i + 1f) / totalBalls, 1f) * 0.5f + 0.5f);
            var glow = glows[i - 1] = ball.AddPicture("fx/glow", Vector2.Zero, SortingLayers.Blades);
            (glow.Blend, glow.Tint) = (Blend.Additive, CreatureTellProfile.Trap.glowColor.WithAlpha(LightOfGlow)); // green balls pass before green stone
            pictures[i - 1] = ball.AddPicture("prop/" + profile.picture, Vector2.Zero, SortingLayers.Blades, 2);
            rims[i - 1] = CreatureTellProfile.Trap.AddRim(pictures[i - 1].Object, SortingLayers.Blades, 1);
            (rims[i - 1].Enabled, rims[i - 1].HasDarkEdge) = (true, true); // they have the colours of the wall, too
        }
        hub = containerToRotate.AddPicture("prop/" + profile.picture, Vector2.Zero, SortingLayers.SpinnerBase, 2);
        hub.Object.LocalScale = new Vector2(HubScale);
    }

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        base.OnInstantiatedAfterReceivingStructValues();
        spinnerContainer.LocalAngle = trapStruct!.spinningTrapZRotation;
        SetLastFramePositionsAsCurrentPosition();
    }

    /// <summary>The pivot sits on the face of its block, or free in the air.</summary>
    public override void SetRuntimeVars(TrapPositionID newPositionID)
    {
        base.SetRuntimeVars(newPositionID);
        containerToRotate.LocalPosition = newPositionID switch
        {
            TrapPositionID.SpinnerTrap_Top => new Vector2(0f, 1f),
            TrapPositionID.SpinnerTrap_Right => new Vector2(1f, 0f),
            TrapPositionID.SpinnerTrap_Bottom => new Vector2(0f, -1f),
            TrapPositionID.SpinnerTrap_Left => new Vector2(-1f, 0f),
            _ => Vector2.Zero,
        };
    }

    public override Box Reach => Box.Around(spinnerContainer.Position, new Vector2(2f * (Radius + Step * totalBalls)));

    public override bool HurtsIn(in Box area)
    {
        foreach (var ball in balls)
        {
            if (area.Contains(ball.Position))
                return true;
        }

        return false;
    }

    protected override void SetLastFramePositionsAsCurrentPosition()
    {
        for (int i = 0; i < balls.Length; i++)
            positionsLastFrame[i] = balls[i].Position;
    }

    protected override void OnTrapUpdate()
    {
        spinnerContainer.LocalAngle += profile.rotationSpeed * Clock.Delta;
        if (visibilitySprite.IsVisible)
        {
            LookAhead();
            ShowRims();
        }

        if (visibilitySprite.IsVisible && game.CanPlayMinorSoundEffects)
        {
            for (int i = 0; i < balls.Length; i++)
            {
                foreach (var hit in Physics.CircleCast(positionsLastFrame[i], balls[i].Position, Radius, Layer.CreaturesAndShields))
                    Touch(hit, balls[i].Position);
            }
        }

        SetLastFramePositionsAsCurrentPosition();
    }

    private void ShowRims()
    {
        const float Arm = Radius + Step * totalBalls;
        float away = DistanceOfHeroes(spinnerContainer.Position, Arm + RimFrom) - Arm;
        float heat = Glow(whole, spinnerContainer.Position, balls[^1].Position, Radius);
        float strength = Burns < 1f ? 0f : Math.Clamp((RimFrom - away) / (RimFrom - RimFullAt), 0f, 1f);
        strength = MathF.Max(strength, Alarm);
        // Before a hero they are seen as a line around the whole arm: he sees what hurts him, and himself.
        var (steel, light) = (CreatureTellProfile.LightOfTrap(alarm: 0f), CreatureTellProfile.LightOfTrap(strength)); // red as soon as he is near
        var arm = PassesBehindGreat(spinnerContainer.Position, balls[^1].Position, Radius) ? SortingLayers.BehindFoes : SortingLayers.Blades;
        var magic = MagicLight.Of(null, profile.elementID);
        hub.Picture = magic.Of(hub.Picture!); // each landscape has its own
        float calmness = Calmness * MathF.Max(0f, 1f - 2f * strength);
        hub.Flash = steel.WithAlpha(calmness);
        var (layer, hole) = Alarm > 0f ? (SortingLayers.Shots, pictures) : (arm, []);
        for (int i = 0; i < rims.Length; i++)
        {
            rims[i].Width = float.Lerp(float.Lerp(WidthFromAfar, WidthOfRim, strength), WidthInAlarm, Alarm);
            float lit = Alarm > 0f ? 1f : Math.Clamp(Burns * rims.Length - i, 0f, 1f);
            pictures[i].Picture = magic.Of(pictures[i].Picture!);
            pictures[i].Flash = lit is > 0f and < 1f ? Color.White.WithAlpha(Ignition)
                : lit == 0f ? coal.WithAlpha(Coldness) : steel.WithAlpha(calmness);
            glows[i].Tint = light.WithAlpha(LightOfGlow * lit * strength);
            rims[i].Color = Color.Blend(edgeOfCoal, Color.Blend(CreatureTellProfile.embers, light, heat), lit);
            rims[i].Core = Color.Blend(rims[i].Color, CreatureTellProfile.Trap.eyeColor, strength);
            (rims[i].SortingLayer, rims[i].NotOn) = (layer, hole);
            pictures[i].SortingLayer = glows[i].SortingLayer = arm;
        }
    }

    protected override float SecondsSparing(Creature hero) =>
        MathF.Max(base.SecondsSparing(hero), hero.creatureStruct.elementalSpinnerTrapCooldownTimer.SecondsRemaining);

    protected override bool WillHurt(Creature hero, in Box body, float seconds)
    {
        var hub = spinnerContainer.Position;
        if (!body.IsWithin(Radius + Step * totalBalls, hub))
            return false;
        var turn = Matrix3x2.CreateRotation(profile.rotationSpeed * seconds * MathF.PI / 180f, hub);
        foreach (var ball in balls)
        {
            if (body.IsWithin(Radius, Vector2.Transform(ball.Position, turn)))
                return true;
        }

        return false;
    }

    private void Touch(in Hit hit, Vector2 ball)
    {
        if (hit.Collider.Body?.Object.Get<CreatureBody>() is not { } body || !body.Exists() || !body.creature.IsAlive)
            return;
        var creature = body.creature;
        var record = creature.creatureStruct;
        if (!record.elementalSpinnerTrapCooldownTimer.IsDone)
            return;
        record.elementalSpinnerTrapCooldownTimer.SetNewDuration(FloatConsts.ElementalSpinnerTrapCooldownDuration);
        var blob = NewDamageBlob();
        if (hit.Collider.Object.Layer == Layer.Shield || creature.CanBlockDamageFromXPosition(ball.X))
        {
            creature.CurrentShield?.OnBlockedDamage(blob.amount);
            return;
        }

        if (!creature.CanReceiveDamageFromTrap(this))
            return;
        if (id == DungeonRoomObjectID.Trap_ElementalSpinner_Arcane && creature.FreeSinceStun > BetweenStuns)
            blob.ImportDamageProfile(DamageProfile_Debuff.Stun);
        else if (id == DungeonRoomObjectID.Trap_ElementalSpinner_Poison)
            blob.ImportDamageProfile(DamageProfile_Debuff.CreateDamageProfileForPoison(blob.amount));
        Hurt(creature, blob, hit.Point, hit.Point, FactionID.Dark);
    }
}
