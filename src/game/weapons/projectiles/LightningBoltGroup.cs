namespace Cindervale;

/// <summary>
/// A stroke of lightning: grows piece by piece towards its target until a piece touches somebody, or its caster falls or sees stars. All whom that piece touches
/// are struck together, once; then the stroke fades.
/// </summary>
public sealed partial class LightningBoltGroup : CinderBehaviour
{
    // Seconds.
    private const float DelayBetweenBolts = 0.025f;
    private const float WaitDuration = 0.06f;
    private const float StaysOfHeroes = 0.06f; // longer: as long as the shape behind whomever it strikes, who twitches in it
    private const float FadeOutDuration = 0.07f;
    private const float LineStays = 0.22f; // burnt into the air by a hero's stroke

    private const int MaxBolts = 20;
    private const float MostDegreesAside = 25f;
    private const float GibRadius = 1.5f; // units, like the next ones
    public const float BacklashRadius = 2f;
    private const float TouchRadius = 0.4f;
    private const float Width = 0.17f;
    private const float WidthOfTheGreat = 0.23f;
    private const float WidthOfLine = 0.05f;
    private const float Beyond = 1.7f; // its branches are seen around whomever it strikes
    private const float StrengthOfGlow = 0.4f, StrengthAsItStrikes = 0.9f;
    private const float WiderAtFirst = 2.1f, AtFirst = 0.034f; // seconds: for two pictures it is at its brightest
    private const float SizeOfCrater = 3.2f; // of its picture
    private const float LightAmongFoes = 0.35f, SizeAmongFoes = 0.45f;
    private const float SizeOnHeroes = 0.7f, SizeBesideWound = 0.6f; // of its burst: the star of a hero's wound is larger, also if his own has leapt back to him
    private const float ReachesInto = 0.4f; // units from the middle of whomever it strikes
    private const float FarthestStone = 5f, PastEverybody = 0.25f; // units
    private const int WaysIntoStone = 8;
    private static readonly Color edgeOfBurntLine = Color.Hex("#170d3c"), edgeOfOthers = Color.Hex("#1c060c");
    private static readonly Color shadeOfHeroes = new(0.35f, 0.24f, 0.55f); // of their light: so it is also seen on those who light up

    // Of the stroke that leaps back.
    private const float Knee = 0.5f; // above their heads
    private const float Jag = 0.15f;
    private const float BacklashStays = 0.13f; // seconds longer than any other: he has to see what it was

    private static readonly float[] touchesAt = [0.35f, 0.8f]; // shares of a piece

    private readonly List<(SceneObject Piece, LightningArc Arc)> bolts = []; // also those of earlier strokes
    private int shownBolts;
    private int boltsOfWay; // the first ones; others reach into whoever was struck, or leap back
    private bool leapsBack;
    private int seedOfShape;
    private float widthAsItStrikes; // of those that blaze
    private float light = 1f; // of all
    private bool isBurntLine; // it has struck, and only where it was is still seen
    private Vector2 casterWas; // in the frame before
    private readonly List<Creature> hitCreatures = [];
    private readonly SeedFactory seedFactory = new();
    private readonly Timer timer = new();
    private LightningBoltGroupState state;
    private DamageBlob damageBlob;
    private SceneObject? target;
    private Vector2? aim; // where its caster was seen to aim: it strikes whoever is on that way, and ends there
    private Vector2 endPoint; // where the next piece begins
    private CreatureState? castingState;
    private Creature? caster; // of the state
    private Weapon? parentWeapon;
    private Trap? parentTrap;
    private Creature? thirdPartyCastingCreature;
    private float size;

    /// <summary>Another stroke of the same cast strikes this one.</summary>
    public Creature? creatureToExclude;

    /// <summary>All others, and those of traps, burn like whatever else hurts heroes.</summary>
    private bool IsOfHeroes => (thirdPartyCastingCreature ?? Wielder)?.Faction is { IsLight: true };

    private MagicLight Magic => MagicLight.Of(thirdPartyCastingCreature ?? Wielder, ElementID.Lightning);

    private bool IsOfTheGreat => !IsOfHeroes && Wielder is { IsElite: true };

    private Creature? Wielder => parentWeapon?.creature is { } creature && creature.Exists() ? creature : null;

    /// <param name="castingState">Ends with the stroke.</param>
    /// <param name="weapon">What it is cast with, if anything.</param>
    /// <param name="from">Where it begins.</param>
    /// <param name="target">Where it grows to.</param>
    /// <param name="seed">Every machine draws the same stroke.</param>
    /// <param name="trap">What casts it, if nobody does.</param>
    /// <param name="otherCaster">Somebody who casts without a weapon.</param>
    /// <param name="boltSize">Of each piece.</param>
    /// <param name="damageSource">Remembered with the damage.</param>
    /// <param name="aim">It grows to there instead, wherever the target is by then.</param>
    public static LightningBoltGroup CreateLightningBoltGroup(
        CreatureState? castingState, Weapon? weapon, Vector2 from, SceneObject? target, int seed, Trap? trap, Creature? otherCaster, ProjectileSizeID boltSize,
        DamageSource damageSource, Vector2? aim = null)
    {
        var tracker = castingState?.creature?.creatureStruct.AlterantTracker ?? trap?.trapStruct?.AlterantTracker
            ?? otherCaster?.creatureStruct.AlterantTracker;
        var group = Begin(castingState, weapon, from, target, seed, trap, otherCaster, boltSize, damageSource, aim, tracker);
        group.state = LightningBoltGroupState.CreatingLightningBolts;
        group.CreateLightningBolt();
        group.ShowWay();
        return group;
    }

    private static LightningBoltGroup Begin(
        CreatureState? castingState, Weapon? weapon, Vector2 from, SceneObject? target, int seed, Trap? trap, Creature? otherCaster, ProjectileSizeID boltSize,
        DamageSource damageSource, Vector2? aim, AlterantTracker? tracker)
    {
        db.lightningCastSoundProfile.PlaySoundEffect();
        var group = game.dungeonRoom.idleLightning.Take()
            ?? new SceneObject("Lightning", game.dungeonRoom.projectileContainer, active: false).Add<LightningBoltGroup>();
        group.Object.Position = from;
        (group.castingState, group.caster, group.thirdPartyCastingCreature) = (castingState, castingState?.creature, otherCaster);
        (group.parentWeapon, group.parentTrap, group.creatureToExclude) = (weapon, trap, null);
        (group.size, group.endPoint, group.target, group.aim) = (ProjectileSize.Get(boltSize).scale, from, target, aim);
        group.damageBlob = tracker == null ? new DamageBlob(1, InventoryItemID.Null, ElementID.Lightning)
            : new DamageBlob(tracker, trap == null ? weapon?.itemID ?? InventoryItemID.Null : InventoryItemID.Null, ElementID.Lightning, damageSource)
            {
                blowInRow = (byte)(trap == null && weapon != null ? weapon.BlowInRow : 0),
            };
        group.Object.Active = true;
        group.seedFactory.InitSeedFactory(seed);
        group.seedOfShape = seed;
        game.particles.In(group.Magic.Dye, "lightningGlowParticleSystem").Emit(1, from);
        group.casterWas = group.Wielder?.body?.CenterPointPosition ?? default;
        return group;
    }

    /// <summary>At somebody so many units away.</summary>
    public static float SecondsUntilArrival(float distance) => distance * DelayBetweenBolts;

    /// <summary>To whom it will strike, until it has, wherever its caster is by then.</summary>
    private void ShowWay()
    {
        if (state != LightningBoltGroupState.CreatingLightningBolts || IsOfHeroes || !target.Exists())
            return;
        AimWarning.Show(Object, endPoint, aim ?? target.Position, secondsLeft: 0f);
        Wielder?.body?.tell?.StrikeStill();
    }

    public override void Frame()
    {
        StayInHand();
        ShowWay();
        switch (state)
        {
            case LightningBoltGroupState.CreatingLightningBolts when timer.IsDone:
                if (shownBolts < MaxBolts)
                    CreateLightningBolt();
                else
                    SetState_WaitingToFadeOut();
                break;
            case LightningBoltGroupState.WaitingToFadeOut when !timer.IsDone:
                Calm();
                break;
            case LightningBoltGroupState.WaitingToFadeOut:
                state = LightningBoltGroupState.FadingOut;
                isBurntLine = IsOfHeroes && !leapsBack;
                timer.SetNewDuration(isBurntLine ? LineStays : FadeOutDuration);
                if (isBurntLine)
                    LeaveLine();
                break;
            case LightningBoltGroupState.FadingOut:
                float left = light * (1f - timer.PercentageDoneSmoothStep);
                for (int i = 0; i < shownBolts; i++)
                    bolts[i].Arc.Light = left;
                if (timer.IsDone)
                    ReturnToPool();
                break;
        }
    }

    /// <summary>Thin and behind everybody.</summary>
    private void LeaveLine()
    {
        for (int i = 0; i < shownBolts; i++)
        {
            var arc = bolts[i].Arc;
            (arc.Width, arc.Beyond, arc.Glow, arc.Core, arc.Edge) = (WidthOfLine, 0f, 0f, Magic.Color, edgeOfBurntLine);
            arc.SortingLayer = SortingLayers.GibsBehind;
        }
    }

    /// <summary>What leaps back to its caster stays before both as it is: else nobody would know what has struck him.</summary>
    private int BoltsThatStrike => leapsBack ? boltsOfWay : shownBolts;

    /// <summary>His own wound is brighter than whomever he has struck.</summary>
    private bool HurtsItsHero => leapsBack && IsOfHeroes;

    /// <summary>It stands behind whomever it strikes, and its branches around him: he is lit, not hidden.</summary>
    private void Blaze()
    {
        widthAsItStrikes = bolts[0].Arc.Width;
        for (int i = 0; i < BoltsThatStrike; i++)
        {
            var arc = bolts[i].Arc;
            if (!HurtsItsHero)
                (arc.Width, arc.Glow, arc.Beyond) = (widthAsItStrikes * WiderAtFirst, StrengthAsItStrikes, IsOfTheGreat ? 0f : Beyond);
            (arc.SortingLayer, arc.SortingOrder) = IsOfHeroes ? (SortingLayers.BehindFoes, 0) : (SortingLayers.MarksOfFoes, ContactShapes.BehindShapes);
        }
    }

    /// <summary>After its first moment it is thinner, and its branches die away.</summary>
    private void Calm()
    {
        if (widthAsItStrikes == 0f || timer.SecondsElapsed < AtFirst)
            return;
        for (int i = 0; i < BoltsThatStrike; i++)
        {
            var arc = bolts[i].Arc;
            (arc.Width, arc.Glow, arc.Branching) = (widthAsItStrikes, StrengthOfGlow, timer.PercentageRemaining);
        }
    }

    /// <summary>So ends that of one of the great: it needs no branches.</summary>
    private void ShowCrater(Vector2 end, CreatureBody? stoppedBy = null) => game.contacts.ShowCrater(end, SizeOfCrater, stoppedBy);

    /// <summary>It has met only friends of whoever cast it: one looks for one's own blows, and for theirs at heroes.</summary>
    private bool IsAmongFoes => !IsOfHeroes && !hitCreatures.Exists(static struck => struck.BelongsToAPlayer);

    private void BecomeFaint()
    {
        light = LightAmongFoes;
        for (int i = 0; i < shownBolts; i++)
        {
            var arc = bolts[i].Arc;
            (arc.Width, arc.Glow, arc.Beyond, arc.Light, arc.SortingLayer) = (Width, 0f, 0f, light, SortingLayers.BehindFoes);
        }

        widthAsItStrikes = 0f;
    }

    /// <summary>A shield has stopped it: it is of its colours from then on, for nobody was hurt.</summary>
    private void TurnBlue()
    {
        for (int i = 0; i < BoltsThatStrike; i++)
            (bolts[i].Arc.Color, bolts[i].Arc.Core) = (ContactShapes.blueOfShield, ContactShapes.whiteOfShield);
    }

    /// <summary>Whoever leaps or falls while it is still seen takes its beginning along; whom it has struck stays where he was.</summary>
    private void StayInHand()
    {
        if (isBurntLine || isFromAbove || Wielder?.body is not { } body || !body.Exists())
            return;
        if (leapsBack)
            EndIn(bolts[shownBolts - 1].Piece, HeadOf(body));
        var step = body.CenterPointPosition - casterWas;
        casterWas += step;
        for (int i = 0; i < boltsOfWay; i++)
        {
            var piece = bolts[i].Piece;
            var from = piece.Position + step * (1f - (float)i / boltsOfWay);
            var way = piece.Position + Turn.Direction(piece.LocalAngle) * piece.LocalScale.X + step * (1f - (i + 1f) / boltsOfWay) - from;
            (piece.Position, piece.LocalAngle, piece.LocalScale) = (from, Turn.AngleOf(way), piece.LocalScale with { X = way.Length() });
        }
    }

    private void ReturnToPool()
    {
        for (int i = 0; i < shownBolts; i++)
            bolts[i].Piece.Active = false;
        (shownBolts, boltsOfWay, leapsBack, isBurntLine, isFromAbove, widthAsItStrikes) = (0, 0, false, false, false, 0f);
        light = 1f;
        state = LightningBoltGroupState.Null;
        (caster, parentWeapon, parentTrap, thirdPartyCastingCreature, creatureToExclude, target) = (null, null, null, null, null, null);
        Object.Active = false;
        game.dungeonRoom.idleLightning.Return(this);
    }

    /// <summary>Whoever casts is free again, however the stroke ends.</summary>
    public override void OnDestroyed() => ReturnCastingState();

    private void SetState_WaitingToFadeOut()
    {
        ReturnCastingState();
        state = LightningBoltGroupState.WaitingToFadeOut;
        timer.SetNewDuration(WaitDuration + (leapsBack ? BacklashStays : isFromAbove ? StaysFromAbove : IsOfHeroes ? StaysOfHeroes : 0f));
    }

    /// <summary>It has struck nobody: whoever steps into what is left of it stands before that, and sees that it does him no harm.</summary>
    private void FadeAtOnce()
    {
        SetState_WaitingToFadeOut();
        if (IsOfHeroes)
            return;
        timer.Reset();
        for (int i = 0; i < shownBolts; i++)
            bolts[i].Arc.SortingLayer = SortingLayers.Projectiles;
    }

    private void ReturnCastingState()
    {
        if (castingState is { creature: { } held } && held == caster)
            castingState.ReturnCreatureStateToPool();
        castingState = null;
    }

    private void CreateLightningBolt()
    {
        if (!target.Exists() || caster is { IsAffectedByStunDebuff: true } or { IsAlive: false })
        {
            SetState_WaitingToFadeOut();
            return;
        }

        var from = endPoint;
        float radius = TouchRadius * size * seedFactory.GetRandomFloat(0.5f, 0.8f);
        var left = (aim ?? target.Position) - from;
        bool isLast = aim != null && left.LengthSquared() <= size * size;
        float aside = seedFactory.GetRandomFloat(-MostDegreesAside, MostDegreesAside);
        float angle = Turn.AngleOf(left) + (isLast ? 0f : aside);
        var way = Turn.Direction(angle) * size;
        endPoint = from + way;
        Show(from, angle, size, burns: !IsOfHeroes);
        boltsOfWay++;

        hitCreatures.Clear();
        MeetShields(from, endPoint, radius);
        foreach (float share in touchesAt)
            Touch(from + way * share, radius);
        if (hitCreatures.Count == 0)
        {
            if (isLast)
            {
                EndInStone();
                FadeAtOnce();
            }
            else
            {
                timer.SetNewDuration(DelayBetweenBolts);
            }

            return;
        }

        if (MeetsOnlySpared())
        {
            if (hitCreatures[0] is { IsElite: true, BelongsToAPlayer: false, body: { } great })
                great.LetPass(way);
            endPoint = from;
            bolts[--shownBolts].Piece.Active = false;
            boltsOfWay--;
            EndInStone();
            FadeAtOnce();
            return;
        }

        BecomeOneBolt();
        foreach (var creature in hitCreatures)
            ReachInto(WhereItEnds(creature));
        AddBacklash();
        var struckFirst = hitCreatures[0].body!.CenterPointPosition;
        for (int i = 0; i < hitCreatures.Count; i++)
            Strike(hitCreatures[i], hitCreatures[i] == Wielder ? struckFirst : from);
        Blaze();
        var stoppedBy = !IsOfHeroes && hitCreatures[0] is { body: { } first } holder && first.Exists() && holder.CanBlockDamageFromXPosition(Object.Position.X) ? first : null;
        if (stoppedBy != null)
            TurnBlue();
        if (IsAmongFoes)
            BecomeFaint();
        if (IsOfTheGreat)
            ShowCrater(endPoint, stoppedBy);
        SetState_WaitingToFadeOut();
    }

    /// <summary>Whom it was meant for has gone, or is spared. If it ended in the air beside him, it would seem to have struck him: so it turns off into the nearest stone.</summary>
    private void EndInStone()
    {
        var (from, end, nearest) = (endPoint, endPoint, FarthestStone);
        for (int i = 0; i < WaysIntoStone; i++)
        {
            var direction = Turn.Direction(360f * i / WaysIntoStone);
            if (Physics.LineCast(from, from + direction * nearest, Layer.Block_Bitmask).First is { } stone && IsFree(from, stone.Point))
                (end, nearest) = (stone.Point, stone.Distance);
        }

        if (end == from && IsOfTheGreat && hitCreatures.Count == 0)
            ShowCrater(end);
        if (end == from)
            return; // there is only air around it, and none of that answers
        Show(from, Turn.AngleOf(end - from), nearest, burns: !IsOfHeroes);
        game.particles.Play("lightningEndsInStone", end);
        if (IsOfTheGreat)
            ShowCrater(end);
        db.decalGroup_scorchMarks.CreateDecal(end, out _);
    }

    private bool IsFree(Vector2 from, Vector2 to)
    {
        foreach (var hit in Physics.CircleCast(from, to, PastEverybody, Layer.Creature_Bitmask))
        {
            if (hit.Collider.Creature is { } creature && creature != Wielder)
                return false;
        }

        return true;
    }

    /// <summary>Its last piece has met nobody whom it may hurt, but a hero who is spared: it never got there.</summary>
    private bool MeetsOnlySpared()
    {
        foreach (var creature in hitCreatures)
        {
            if (!creature.IsSpared || creature.CanBlockDamageFromXPosition(Object.Position.X))
                return false;
        }

        return hitCreatures.Count > 0;
    }

    private Vector2 WhereItEnds(Creature struck) =>
        struck.CanBlockDamageFromXPosition(Object.Position.X) && struck.CurrentShield is { } shield ? shield.Object.Position : struck.body!.CenterPointPosition;

    /// <summary>From the hand into whomever it strikes, with a few large jags: of many small pieces, all white, one sees none.</summary>
    private void BecomeOneBolt()
    {
        for (int i = 1; i < shownBolts; i++)
            bolts[i].Piece.Active = false;
        (shownBolts, boltsOfWay, endPoint) = (1, 1, WhereItEnds(hitCreatures[0]));
        EndIn(bolts[0].Piece, endPoint);
    }

    /// <summary>What touches somebody at its side, or whoever stands close, is seen to go to him.</summary>
    private void ReachInto(Vector2 middle)
    {
        var way = middle - endPoint;
        if (way.Length() > ReachesInto)
            Show(endPoint, Turn.AngleOf(way), way.Length(), burns: !IsOfHeroes);
    }

    private void Show(Vector2 from, float angle, float length, bool burns)
    {
        if (shownBolts == bolts.Count)
        {
            var added = new SceneObject("Bolt", Object, active: false);
            bolts.Add((added, added.Add(new LightningArc())));
        }

        var (piece, arc) = bolts[shownBolts++];
        (piece.Position, piece.LocalAngle, piece.LocalScale) = (from, angle, new Vector2(length, 1f));
        var red = CreatureTellProfile.Red;
        (arc.Color, arc.Core, arc.Edge) = burns ? (red.glowColor, red.eyeColor, edgeOfOthers) : (Magic.Color, Color.White, Magic.Color * shadeOfHeroes);
        (arc.Width, arc.Glow, arc.Light) = ((burns && IsOfTheGreat ? WidthOfTheGreat : Width) * damageBlob.Blow.weight, StrengthOfGlow, 1f);
        (arc.Beyond, arc.Branching, arc.Seed) = (0f, 1f, seedOfShape + shownBolts);
        (arc.SortingLayer, arc.SortingOrder) = (burns ? SortingLayers.Shots : SortingLayers.Projectiles, 0);
        piece.Active = true;
    }

    /// <summary>It ends at a shield, and doesn't wind around it to somebody who lowers it in the next moment.</summary>
    private void MeetShields(Vector2 from, Vector2 to, float radius)
    {
        foreach (var hit in Physics.CircleCast(from, to, radius, Layer.Shield_Bitmask))
        {
            if (hit.Collider.Owner is Shield { creature: { IsAlive: true } holder } && CanTouch(holder) && holder.CanBlockDamageFromXPosition(Object.Position.X)
                && !hitCreatures.Contains(holder))
            {
                hitCreatures.Add(holder);
            }
        }
    }

    private void Touch(Vector2 place, float radius)
    {
        foreach (var collider in Physics.InCircle(place, radius, Layer.Creature_Bitmask | Layer.Projectile_Bitmask))
        {
            if (collider.Owner is Projectile projectile)
            {
                if (OkayToMakeProjectileExplode(projectile))
                    projectile.Explode();
            }
            else if (collider.Creature is { IsAlive: true } creature && CanTouch(creature) && !hitCreatures.Contains(creature))
            {
                hitCreatures.Add(creature);
            }
        }

        if (!IsOfHeroes)
            return;
        foreach (var foe in CreatureBody.FoesSeenNear(new Box(place, place)))
        {
            if (CanTouch(foe) && !hitCreatures.Contains(foe) && foe.body!.TouchedBy(place, place) != null)
                hitCreatures.Add(foe);
        }
    }

    private bool CanTouch(Creature creature) => creature.Exists() && creature.body.Exists() && creature != caster && creature != creatureToExclude &&
        (!thirdPartyCastingCreature.Exists() || creature.Faction == thirdPartyCastingCreature.OpposingFaction) &&
        !(Wielder is { BelongsToAPlayer: true } && creature.BelongsToAPlayer && !creature.CanBlockDamageFromXPosition(Object.Position.X));

    /// <summary>Nobody sets off the bombs of his own side.</summary>
    public bool OkayToMakeProjectileExplode(Projectile? projectile) =>
        projectile.Exists() && !(projectile.FactionIsLight && IsOfHeroes);

    /// <summary>Lightning also strikes whoever casts it from too near, but no hero whom nothing has warned.</summary>
    private void AddBacklash()
    {
        if (Wielder is not { body: { } body } wielder || wielder == thirdPartyCastingCreature || hitCreatures.Contains(wielder)
            || wielder.BelongsToAPlayer && parentWeapon is LightningOrb { HasWarned: false })
        {
            return;
        }

        foreach (var creature in hitCreatures)
        {
            if (Vector2.Distance(creature.body!.CenterPointPosition, body.CenterPointPosition) > BacklashRadius)
                continue;
            LeapBack(creature.body, body);
            hitCreatures.Add(wielder);
            return;
        }
    }

    /// <summary>
    /// He sees what strikes him, and from where: above both, where neither they nor the stroke itself hide it, and down into his head, wherever it throws him. If he is a hero, it burns
    /// like all that hurts heroes.
    /// </summary>
    private void LeapBack(CreatureBody from, CreatureBody caster)
    {
        var (start, end) = (from.ExclamationPointPosition, HeadOf(caster));
        float aside = MathF.Sign(start.X - end.X) * Jag;
        var up = new Vector2(float.Lerp(start.X, end.X, 0.4f) - aside, MathF.Max(start.Y, end.Y) + Knee);
        var down = new Vector2(float.Lerp(start.X, end.X, 0.6f) + aside, up.Y - Knee * 0.5f);
        ShowPiece(start, up);
        ShowPiece(up, down);
        ShowPiece(down, end);
        leapsBack = true;

        void ShowPiece(Vector2 start, Vector2 end) => Show(
            start, Turn.AngleOf(end - start), Vector2.Distance(start, end), burns: Wielder is { BelongsToAPlayer: true });
    }

    private static Vector2 HeadOf(CreatureBody body) => body.Face?.Centre ?? body.ExclamationPointPosition;

    private static void EndIn(SceneObject piece, Vector2 place)
    {
        var way = place - piece.Position;
        (piece.LocalAngle, piece.LocalScale) = (Turn.AngleOf(way), piece.LocalScale with { X = way.Length() });
    }

    /// <summary>On a hero it has the colours of whatever hurts him, also if it was his own.</summary>
    private void ShowBurst(Creature struck, Vector2 centre, bool isLast, float share)
    {
        if (struck.BelongsToAPlayer)
            Creature.ShowLightning(centre, MagicLight.Of(null, ElementID.Lightning), isLast: false, SizeOnHeroes);
        else if (IsAmongFoes)
            Creature.ShowLightning(centre, Magic, isLast: false, SizeAmongFoes);
        else
            Creature.ShowLightning(centre, Magic, isLast && !HurtsItsHero, HurtsItsHero ? SizeBesideWound : share);
    }

    /// <returns>It has hurt him.</returns>
    private bool Strike(Creature creature, Vector2 from)
    {
        if (!creature.Exists() || creature.body is not { } body || !body.Exists())
            return false;
        if (creature.CanBlockDamageFromXPosition(isFromAbove ? body.CenterPointPosition.X : Object.Position.X))
        {
            if (creature.CurrentShield is not { } shield)
                return false;
            game.MakeGibsFly(shield.Object.Position, GibRadius);
            shield.DoOnBlockedLightningBoltCosmeticEffects();
            shield.OnBlockedDamage(damageBlob.amount, Wielder, parentWeapon?.row);
            return false;
        }

        if (parentTrap.Exists() && !creature.CanReceiveDamageFromTrap(parentTrap))
            return false;
        var centre = body.CenterPointPosition;
        game.MakeGibsFly(centre, GibRadius);
        var lastHit = Wielder is { } wielder
            ? new LastHitInfo(InventoryItemID.Weapon_LightningOrb, ElementID.Lightning, wielder.Faction?.id ?? FactionID.Null)
            : new LastHitInfo(InventoryItemID.Null, ElementID.Lightning, FactionID.Dark);
        var bloodType = body.bloodType;
        if (!creature.creatureStruct.ReceiveDamage(Wielder, from, damageBlob, parentTrap, lastHit))
            return false;
        if (creature == Wielder && creature.BelongsToAPlayer)
            game.ShowFloatingText(body.ExclamationPointPosition, "leapsBack", GetString("FloatingText_OwnLightning"));
        if (Wielder is { BelongsToAPlayer: true })
            game.contacts.Show(centre, centre - Object.Position, creature, damageBlob.isCrit);
        game.ShowWayThrough(creature, centre - Object.Position, damageBlob.isCrit);
        bool isLast = !creature.Exists() || !creature.IsAlive;
        if (parentWeapon is { row: var row })
            game.FeelBlow(Wielder, new Vector2(MathF.Sign(centre.X - Object.Position.X) * row.KickOf(damageBlob.Blow, isLast), 0f));
        game.SplashBloodAndCreateDecal(centre, bloodType);
        ShowBurst(creature, centre, isLast, body.motion.ShareOfBurst); // also on whoever has just burst
        db.decalGroup_scorchMarks.CreateDecal(centre, out _);
        return true;
    }
}

public enum LightningBoltGroupState : byte
{
    Null = 0,
    CreatingLightningBolts = 1,
    WaitingToFadeOut = 2,
    FadingOut = 3,
}

public sealed partial class DungeonRoom
{
    internal readonly FreeList<LightningBoltGroup> idleLightning = new();
}
