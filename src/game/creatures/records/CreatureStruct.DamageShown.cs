namespace Cindervale;

// How a hit is seen, heard and felt.
public partial class CreatureStruct
{
    private const float MoreOfCritical = 1.5f; // that the figure is thrown back
    private const float FirstOfRow = 0.85f, LastOfRow = CreatureBody.LastOfRow, LowerInRow = 0.3f; // likewise, and how much lower it sounds at the end of a row
    private const float GrievousHit = 0.25f; // of all health
    private const float Scratch = 0.3f; // of the strength of a grievous hit
    private const float PitchOfScratch = 1.12f, PitchOfGrievousHit = 0.84f; // of a hero's voice
    private const float LongerForGrievousHit = 0.05f; // seconds that his figure stands still
    private const float SizeOfWayToHeroes = 1.5f; // whatever struck him, he sees from where
    private const float ImpactOfTrapsOnFoes = 0.3f; // likewise
    private const float LeastImpactOnHeroes = 0.25f, MostImpactOnHeroes = 0.5f; // likewise, of their weapons: see WeaponRow.impact
    private const float LoudnessOfStanding = 0.5f; // beside that of the hit

    /// <summary>
    /// From 0 to 1, for all that lights up when a hero is hurt. A scratch is seen, a grievous hit is felt: if both looked alike, nobody would know when to run.
    /// </summary>
    public float StrengthOfHit(uint amount) => IsAlive ? Math.Clamp(amount / (GrievousHit * Math.Max(1, MaxHealth)), Scratch, 1f) : 1f;

    private void FeelHit(Creature hurt, uint amount)
    {
        db.playerReceiveDamageSoundProfile.PlaySofter(loudness: 1f, float.Lerp(PitchOfScratch, PitchOfGrievousHit, StrengthOfHit(amount)));
        hurt.Flinch(Creature.FlinchDuration_Default);
        hurt.player!.AddVibration_OnReceiveDamage(CurrentHealth, MaxHealth);
    }

    /// <summary>What somebody loses stays with him, away from whoever struck, who might take it for his own. What traps and foes do to foes is said in a low voice.</summary>
    /// <param name="body">Who has lost it.</param>
    /// <param name="amount">How much.</param>
    /// <param name="isCrit">Larger.</param>
    /// <param name="isHeroesDoing">Or that of traps and foes.</param>
    /// <param name="from">Where the blow came from.</param>
    /// <param name="isPoison">In a hero, it has a small number of its own: added to that of a blow, it would tell of one that nobody struck. In a foe, it is said in a low voice as well, but for the last one.</param>
    private static void ShowAmount(CreatureBody body, uint amount, bool isCrit, bool isHeroesDoing, Vector2 from, bool isPoison)
    {
        game.floatingTextFactory.TakeBackWordsAbout(body.CreatureNetID);
        if (body.BelongsToAPlayer && isPoison)
            game.ShowFloatingNumber(from, "heroIsPoisoned", '-', amount, body.CreatureNetID, bearer: body);
        else if (body.BelongsToAPlayer)
            game.ShowFloatingNumber(from, isCrit ? "heroReceivedDamage_crit" : "heroReceivedDamage", '-', amount, body.CreatureNetID, bearer: body);
        else if (!isHeroesDoing || isPoison && body.CreatureStruct.IsAlive)
            game.ShowFloatingNumber(body.ExclamationPointPosition, "enemyReceivedDamage_fromOthers", '-', amount);
        else if (body.CreatureStruct.IsAlive || !body.IsGreat) // that blow says more than a number
            game.ShowFloatingNumber(from, ProfileOfLoss(body, isHeavy: isCrit || body.WillReel), '-', amount, body.CreatureNetID, bearer: body);
    }

    private static string ProfileOfLoss(CreatureBody foe, bool isHeavy) =>
        !foe.CreatureStruct.IsAlive ? "enemyReceivedDamage_last"
        : foe.IsGreat ? isHeavy ? "greatReceivedDamage_crit" : "greatReceivedDamage"
        : isHeavy ? "enemyReceivedDamage_crit" : "enemyReceivedDamage";

    /// <summary>A shot may be anywhere around a hero when it strikes him: one looks for whoever has shot it, unless it has come back from behind.</summary>
    private static Vector2 WhereItCameFrom(Creature hero, in DamageBlob blow, Vector2 at, Creature? shooter)
    {
        if (WeaponRow.Get(blow.parentWeaponItemID) is not { reach: WeaponReach.Ranged, itemID: not (InventoryItemID.Weapon_Grenade or InventoryItemID.Weapon_StunBomb) }
            || !shooter.Exists() || shooter.body is not { } body || shooter == hero)
        {
            return at;
        }

        float middle = hero.body!.CenterPointPosition.X;
        return at.X > middle == body.CenterPointPosition.X > middle ? body.CenterPointPosition : at;
    }

    private void ShowHarm(Creature hurt, in DamageBlob damageBlob, uint amount, Vector2 from)
    {
        if (!damageBlob.amountIsFromPoisonDebuff && (BelongsToAPlayer || hurt.ShieldIsRaised && !hurt.CanBlockDamageFromXPosition(from.X)))
            Shield.ShowWayPast(hurt.body!, from, BelongsToAPlayer ? SizeOfWayToHeroes : 1f);
        if (damageBlob.isCrit)
        {
            game.PlayGoreSound_OnCrit();
            game.particles.Play("criticalHit", hurt.body!.CenterPointPosition, size: hurt.body.motion.ShareOfBurst);
        }

        float strength = hurt.strengthOfWound = StrengthOfHit(amount);
        if (BelongsToAPlayer && !damageBlob.amountIsFromPoisonDebuff)
            game.ShowWoundOfHero(hurt.body!, from, strength);
        if (!hurt.player.Exists() || HUD is not { } hud)
            return;
        hud.SplashBlood(strength);
        if (app.options.shakeUIOnHit.IsEnabled)
            hud.ShakeAllPanels(strength);
    }

    private void ShowHitOfPlayer(Creature? attacker, in DamageBlob damageBlob, uint amount, Creature? killer, DungeonRoomObjectID trapID, Vector2 from)
    {
        if (game.TotalHumanPlayers == 1)
        {
            float strength = StrengthOfHit(amount), way = damageBlob.amountIsFromPoisonDebuff ? 0f : MathF.Sign(creature!.body!.CenterPointPosition.X - from.X);
            game.ShowHitOnScreen(damageBlob.elementID, strength, hasDied: !IsAlive, way);
            game.FeelWound(creature, WeaponRow.Get(damageBlob.parentWeaponItemID), damageBlob.Blow, strength, way);
            if (!IsAlive)
                NameKiller(killer, trapID, damageBlob, from);
        }

        if (!IsAlive && attacker == creature && damageBlob.parentWeaponItemID != InventoryItemID.Null)
            game.account.OnPlayerSuicided(damageBlob.parentWeaponItemID, game.currentGameStruct.gameModeID);
    }

    /// <summary>Before all is night, the player reads who or what it was: below whoever did it, else where it struck him.</summary>
    private void NameKiller(Creature? killer, DungeonRoomObjectID trapID, in DamageBlob blow, Vector2 from)
    {
        const string Profile = "killer";
        bool isOwnDoing = killer == creature;
        if (!isOwnDoing && killer.Exists() && killer.body.Exists() && killer.Faction is { } faction && faction.creaturesOnScreen.Contains(killer))
        {
            game.floatingTextFactory.CreateFloatingText(
                killer.body.CenterPointPosition, FloatingTextProfile.all[Profile], UIText.Plain(killer.creatureStruct.Name), bearer: killer.body);
            return;
        }

        string name = !isOwnDoing && killer.Exists() ? UIText.Plain(killer.creatureStruct.Name)
            : trapID != DungeonRoomObjectID.Null ? GetString($"DungeonRoomEditor_Object_{trapID}")
            : InventoryItemProfile.Get(blow.parentWeaponItemID)?.GetGenericName(blow.elementID) ?? "";
        game.ShowFloatingText(from, Profile, isOwnDoing ? GetString("FloatingText_ByOwnHand").Replace("[item_name]", name, StringComparison.Ordinal) : name);
    }

    /// <summary>Flyers are struck away like balls.</summary>
    private void BounceOff(CreatureBody body, float attackerX, bool tellServer)
    {
        const float Push = 2f; // units per second
        var velocity = body.thisRigidbody.Velocity;
        float way = body.CenterPointPosition.X - attackerX;
        if (way != 0f)
            velocity.X = MathF.CopySign(MathF.Abs(velocity.X) + Push, way);
        velocity.Y = (velocity.Y > 0f ? -1f : 1f) - velocity.Y;
        body.thisRigidbody.Velocity = velocity;
        if (tellServer)
            SendZavivuRotationToServerIfNeeded();
    }

    /// <summary>Flyers tumble; other machines would soon have them somewhere else.</summary>
    public void SendZavivuRotationToServerIfNeeded()
    {
        if (!IsZavivu || creature is not { body: { } body })
            return;
        var rigidbody = body.thisRigidbody;
        var position = body.Object.Position;
        Others.Hear(
            Network.message_setCreatureRotationAndAngularVelocity, new(netID, rigidbody.Object.Angle, rigidbody.Spin, rigidbody.Velocity, position));
    }

    private void Survive(Creature hurt, Vector2 fromPosition, in DamageBlob damageBlob, uint amount, Trap? trap, bool isHeroesDoing)
    {
        var body = hurt.body!;
        bool isPoisonTick = damageBlob.amountIsFromPoisonDebuff;
        var weapon = isPoisonTick ? null : WeaponRow.Get(damageBlob.parentWeaponItemID);
        var blow = hurt.lastBlow;
        UpdateEliteHealthbarIfNeeded();
        if (trap.Exists())
            StaySafeFrom(trap, hurt);
        if (weapon != null)
            body.FallPastHeads();
        if (!isPoisonTick)
            body.BraceForBlow();
        bool isBeatenBack = body.BreakIfNeeded(isPoisonTick ? null : fromPosition.X);
        bool isHerosBlow = isHeroesDoing && !isPoisonTick;
        bool reels = isHerosBlow && !isBeatenBack && body.ReelIfNeeded(fromPosition.X);
        bool isStopped = isHerosBlow && hurt.ai.BeStopped(reels);
        float pitch = blow.pitch * (1f - LowerInRow * body.PartOfRow);
        var weight = WeightOfHit.Of(hurt, damageBlob.isCrit);
        if ((isHerosBlow || weapon != null) && body.IsFirm) // also what a friend has thrown
        {
            // He lights up for a moment only, and without any line around him: those belong to what is about to come.
            body.motion.StandBlow(fromPosition.X, weapon?.impact * blow.weight ?? 0f);
            if (isHerosBlow)
                body.StepBackUnderRow(fromPosition.X);
            if (weapon != null)
                PlayHit(weapon, pitch, weight.loudness);
            db.blowIsStoodSound.PlaySofter(LoudnessOfStanding, (weapon?.PitchOfHits ?? 1f) * pitch);
            RecalculateAlterantsForExtraDamage();
            hurt.ai.OnCreatureReceivedDamage(isBlow: true);
            return;
        }

        (isPoisonTick ? db.soundEffect_poisonTick : body.profile.onHitSoundProfile)?.PlaySoundEffect();
        if (weapon != null && !damageBlob.isCrit)
            PlayHit(weapon, pitch, isHerosBlow ? weight.loudness : 1f);
        if (!isPoisonTick && !isBeatenBack && !reels && !hurt.ai.GetsOut && !body.IsFlung && body.thisRigidbody.Kind != BodyKind.Kinematic)
        {
            if (damageBlob.knockback.LengthSquared() >= 1e-10f)
                Game.Knockback(body.thisRigidbody, fromPosition.X, damageBlob.knockback);
            else if (damageBlob.applyGenericTinyKnockback)
                game.MakeCreatureFly_GenericTinyKnockback(fromPosition, hurt);
        }

        float strength = BelongsToAPlayer ? StrengthOfHit(amount) : hurt.lastHit.factionID == FactionID.Dark ? Scratch : 1f;
        body.spriteHitFlasher.FlashSprites_RedHit(
            isPoisonTick ? "sickens" : BelongsToAPlayer ? "hurt" : weapon != null ? weapon.wound : body.IsFacingX(fromPosition.X) ? "struck" : "struckFromBehind",
            strength);
        if (BelongsToAPlayer && !isPoisonTick) // whatever it was: a thorn is felt like an arrow
        {
            bool trembles = damageBlob.parentWeaponItemID == InventoryItemID.Weapon_LightningOrb; // to and fro: further, and nobody would know where he stands
            bool isHurled = weapon != null && hurt.Slayer is { ai.HurlsHeroes: true };
            string push = isHurled ? "hurled" : weapon == null ? body.IsStruckUp(fromPosition) ? "tossed" : "staggers" : blow.push ?? weapon.push;
            float least = trembles ? 0f : MathF.Max(float.Lerp(LeastImpactOnHeroes, MostImpactOnHeroes, strength), BodyMotion.ImpactOfWound(push, strength));
            body.motion.Wince(fromPosition.X, strength, weapon is { reach: WeaponReach.Melee });
            body.motion.Recoil(fromPosition.X, MathF.Max(weapon?.impact * blow.weight ?? 0f, least), push);
            body.glider.HoldOnceMore((weapon?.StopOf(blow, damageBlob.isCrit) ?? FloatConsts.StopOfBlow) + LongerForGrievousHit * strength);
        }
        else if (trap.Exists() && !isBeatenBack)
        {
            bool flies = body.motion.IsOffHisFeet; // a blow or a blast has thrown him into it, and that goes on
            if (!flies)
                body.motion.Recoil(fromPosition.X, ImpactOfTrapsOnFoes);
            if (!isBoss && !flies)
                body.glider.Hold(FloatConsts.StopOfBlow);
        }
        else if (weapon != null)
        {
            float impact = weapon.impact * blow.weight * MathF.Max(damageBlob.isCrit || body.HasJustBroken ? MoreOfCritical : 0f, float.Lerp(FirstOfRow, LastOfRow, body.PartOfRow));
            if (isElite)
                body.motion.BeJolted(fromPosition.X, impact);
            if (!isBeatenBack && !body.IsFlung)
                body.motion.Recoil(fromPosition.X, impact, blow.push ?? weapon.pushOfFoes ?? weapon.push);
            if (!isBeatenBack && !reels && body is { KeepsDistance: true, IsFlung: false })
            {
                float share = MathF.Min(1f, (float)amount / Math.Max(1, MaxHealth));
                body.GiveGround(fromPosition.X, body.WayToGive(weapon.GroundOf(blow)) * (1f + share));
                if (isHeroesDoing)
                    hurt.ai.Stagger(impact, share);
            }

            if ((blow.markBelow ?? weapon.markBelow) is { } markBelow && body.IsGrounded)
                game.particles.Play(markBelow, body.ColliderBottomWorldPosition, size: body.motion.ShareOfBurst * (isHerosBlow ? weight.mark : 1f), color: Game.ColorOfMark(damageBlob.elementID, hurt.Striker));
            body.StayHeavy();
            float stop = MathF.Max(isHerosBlow ? weapon.StopOfHeroes(blow, weight, damageBlob.isCrit) : weapon.StopOf(blow, damageBlob.isCrit), body.StopOfBreaking);
            if (isHeroesDoing && (reels || isBeatenBack || impact >= CreatureBody.HeavyImpact))
                body.FlyIntoPack(fromPosition.X, impact, stop, reels);
            if (!isBoss)
                body.glider.Hold(stop);
        }

        if (isStopped && !isBeatenBack)
            hurt.ShowStopped();
        RecalculateAlterantsForExtraDamage();
        hurt.ai.OnCreatureReceivedDamage(isBlow: weapon != null);
        hurt.ShakeAndFlinchNeck();
    }

    private static void PlayHit(WeaponRow weapon, float pitch, float loudness)
    {
        if (weapon.hitSound != null)
            weapon.hitSound.PlaySofter(loudness, pitch);
        else
            game.PlayGoreSound_OnHit(weapon.PitchOfHits * pitch, loudness);
    }

    /// <summary>For a moment: nobody is ground to pieces between two teeth of the same trap.</summary>
    private void StaySafeFrom(Trap trap, Creature hurt)
    {
        hurt.trapDamageNullifier.NullifyTrapDamage(trap);
        switch (trap.trapStruct?.id)
        {
            case DungeonRoomObjectID.Trap_Pinwheel:
                pinwheelDamageCooldownTimer.SetNewDuration(FloatConsts.PinwheelDamageCooldownDuration);
                break;
            case DungeonRoomObjectID.Trap_ElementalSpinner_Fire or DungeonRoomObjectID.Trap_ElementalSpinner_Arcane
                or DungeonRoomObjectID.Trap_ElementalSpinner_Poison:
                elementalSpinnerTrapCooldownTimer.SetNewDuration(FloatConsts.ElementalSpinnerTrapCooldownDuration);
                break;
        }
    }

    public void UpdateEliteHealthbarIfNeeded()
    {
        if (isElite && creature.Exists())
            creature.UpdateEliteHealthbar();
    }
}

public partial class Database
{
    public readonly SoundEffectProfile blowIsStoodSound = new("blow_is_stood");
}
