namespace Cindervale;

/// <summary>Those that look along a line, and shoot at whoever crosses it.</summary>
public partial class Trap
{
    private const float delayAfterBeingBlockedByDarkCreature = 0.75f; // seconds

    private const float LineIsSeenFrom = 4f, LineIsClearFrom = 2f; // units beside it
    private const float LineIsSeenAhead = 0.55f; // seconds before it can shoot, as with foes
    private const float WidthOfLine = 0.2f, WidthAtShot = 0.26f, WidthOverHero = 0.17f; // units
    private const float LightAtShot = 0.5f; // it only shows the way: what hurts is brighter
    private const float MouthGrowsBy = 0.35f, MostOfFlash = 0.7f;
    private const float CalmFarOff = 0.65f; // while nobody is near its line: what burns brightly is near

    /// <summary>Whoever crosses it is shot at.</summary>
    public LightLine? watchedLine;

    /// <summary>Over whoever is about to be shot at: it must not hide his face.</summary>
    public LightLine? lineOverHero;

    /// <summary>Around the mouth, while its line is seen.</summary>
    public SpriteRim? muzzleRim;

    private readonly Timer linecastTimer = new();
    private readonly Timer blockedByDarkCreatureCooldownTimer = new();

    /// <summary>All that it watches, up to the next block.</summary>
    private Box Line
    {
        get
        {
            var (from, to) = (linecastPoint_start!.Position, EndOfLine);
            return new Box(Vector2.Min(from, to), Vector2.Max(from, to));
        }
    }

    private Vector2 EndOfLine =>
        Physics.LineCast(linecastPoint_start!.Position, linecastPoint_end!.Position, Layer.Block_Bitmask).First is { } wall ? wall.Point : linecastPoint_end.Position;

    /// <summary>Until it shoots at whoever stands in its line. As long as a foe stands before it, that is put off.</summary>
    private float SecondsUntilArmed => MathF.Max(
        blockedByDarkCreatureCooldownTimer.SecondsRemaining,
        tell is { IsShowing: true } glow ? glow.glowTimer.SecondsRemaining : MathF.Max(linecastTimer.SecondsRemaining, 0f) + CreatureTell.glowDuration);

    /// <summary>Before a hero who comes near, as far as the next block: thin as long as he can stay there, wide and before everybody when he is about to be shot at.</summary>
    private void ShowLine()
    {
        if (watchedLine is not { } light || lineOverHero is not { } over)
            return;
        if (!visibilitySprite.IsVisible)
        {
            light.Enabled = over.Enabled = muzzleRim!.Enabled = false;
            return;
        }

        var from = linecastPoint_start!.Position;
        float distance = DistanceOfHeroes(from, linecastPoint_end!.Position, LineIsSeenFrom);
        light.From = from;
        light.To = distance < LineIsSeenFrom ? EndOfLine : from;
        if (distance < LineIsSeenFrom)
            distance = DistanceOfHeroes(from, light.To, LineIsSeenFrom); // nobody behind the next block is meant
        float nearness = Math.Clamp((LineIsSeenFrom - distance) / (LineIsSeenFrom - LineIsClearFrom), 0f, 1f);
        float readiness = Math.Clamp((LineIsSeenAhead - SecondsUntilArmed) / (LineIsSeenAhead - WarnsFor), 0f, 1f);
        LookAhead();
        float strength = MathF.Max(nearness * readiness, Alarm);
        light.Enabled = muzzleRim!.Enabled = strength > 0f;
        muzzleRim.Width = HotPoints.WidthOfRim * strength;
        tell!.Calm = CalmFarOff * (1f - strength);
        muzzleRim.Color = CreatureTellProfile.LightOfTrap(Alarm);
        light.Color = muzzleRim.Color.WithAlpha(LightAtShot * strength);
        light.Core = CreatureTellProfile.Trap.eyeColor.WithAlpha(LightAtShot * strength);
        light.Width = float.Lerp(WidthOfLine, WidthAtShot, Alarm);
        light.WidthAtStart = WidthAtShot * Alarm;
        over.Enabled = Alarm > 0f;
        (over.From, over.To, over.Color, over.Core) = (light.From, light.To, CreatureTellProfile.Red.glowColor, CreatureTellProfile.Red.eyeColor);
        over.Width = over.WidthAtStart = WidthOverHero * Alarm;
        ShowMouth(light);
    }

    /// <summary>It flashes before it shoots, also before a foe who stands there.</summary>
    private void ShowMouth(LightLine light)
    {
        var (layer, order) = Alarm > 0f ? (SortingLayers.Heroes, short.MinValue) : (SortingLayers.Blades, (short)0);
        (light.SortingLayer, light.SortingOrder) = (layer, order);
        tell!.Object.LocalScale = new Vector2(1f + MouthGrowsBy * Alarm);
        foreach (var glow in tell.glows)
            (glow.SortingLayer, glow.SortingOrder, glow.Flash) = (layer, order, Color.White.WithAlpha(MostOfFlash * Alarm * Alarm));
    }

    private bool WillCrossLine(Creature hero, in Box body, float seconds) =>
        watchedLine is { } line && line.To != line.From && seconds >= SecondsUntilArmed && !IsHeldOffByItemOf(hero)
            && body.Overlaps(new Box(Vector2.Min(line.From, line.To), Vector2.Max(line.From, line.To)));

    private void WatchLine()
    {
        if (tell is { } glow && linecastTimer.IsDone)
        {
            if (!glow.IsShowing)
            {
                if (visibilitySprite.IsVisible && game.CanPlayMinorSoundEffects)
                {
                    glow.StartTell(profile.tellProfile);
                    profile.tellSound?.PlaySoundEffect();
                }
                return;
            }
            if (!glow.IsFullyPrimedForTrap)
                return;
        }

        if (!linecastTimer.IsDone || !visibilitySprite.IsVisible || !game.CanPlayMinorSoundEffects || FirstInLine is not { } creature)
            return;
        if (!creature.TriggersTraps || creature.SecondsWithoutMuzzles > 0f)
            blockedByDarkCreatureCooldownTimer.SetNewDuration(delayAfterBeingBlockedByDarkCreature);
        if (!blockedByDarkCreatureCooldownTimer.IsDone || IsHeldOffByItemOf(creature))
            return;

        linecastTimer.SetNewDuration(profile.timeBetweenAttacks);
        profile.attackSound?.PlaySoundEffect();
        profile.shoot!(this, creature);
        tell?.FadeOut();
    }

    /// <summary>What he carries before him is between him and a trap in the wall that he faces.</summary>
    private bool IsHeldOffByItemOf(Creature creature) =>
        positionID is TrapPositionID.EastBlock or TrapPositionID.WestBlock
            && creature is { instantiatedTemporaryItem: { blocksHorizontalLineOfSightTraps: true } item, body: { } body }
            && item.Exists() && (IsFacingWest ? body.IsFacingEast : body.IsFacingWest);

    /// <summary>Who stands in the way of the next shot, behind his shield or not.</summary>
    private Creature? FirstInLine =>
        Physics.LineCast(
            linecastPoint_start!.Position, linecastPoint_end!.Position, Layer.Block_Bitmask | Layer.CreaturesAndShields).First is { Collider.Body: { } body } &&
        body.Object.Get<CreatureBody>() is { } creatureBody
            ? creatureBody.creature
            : null;
}
