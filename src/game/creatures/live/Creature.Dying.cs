namespace Cindervale;

// How it falls, and how it stands up again.
public sealed partial class Creature
{
    private const float FallenAngle = -90f; // degrees
    private const float DyingFlyerFall = 5f; // units per second, at once: what hangs in the air is taken for somebody who lives
    private const float DyingFlyerWay = 6f; // likewise, away from whoever has slain it: it bursts clear of him and of those around him
    private const float DyingFlyerTurn = 0.6f;
    private const float BloatForce = 2f;
    private const float ForceOfRisingBlow = 3.5f;
    private const float BloatBlast = 3f;
    private const float AboveNumbers = 0.7f; // units
    private const float HeardEarlier = 0.1f; // seconds

    /// <summary>The end of a run can be put off once more.</summary>
    public bool CanRespawn_Offline => game.currentGameStruct is { difficultyMode.unlimitedLives: true } or { HasUnusedAnkh: true };

    /// <summary>What becomes of whoever has no health left.</summary>
    private enum Death : byte
    {
        /// <summary>A flyer falls to the floor first, and a bloat swells for a last time. Both come here again when they burst.</summary>
        BurstsSoon,

        /// <summary>A hero lies down and waits for the friends who still stand.</summary>
        FallsOver,

        /// <summary>The last hero of a party that gets another chance bursts, but stays in the run.</summary>
        BurstsAndReturns,
        BurstsAndLeaves,
    }

    internal int killsInRow; // of a hero; see Triumph
    internal float lastKillAt = float.NegativeInfinity; // game time

    /// <summary>Some are still a danger once they have been slain.</summary>
    public bool IsAboutToBurst => hasBeenSlain && BurstsAfterDeath;

    /// <summary>Whose last blow it was, as far as this machine knows.</summary>
    internal Creature? Slayer => game.currentGameStruct.netIDDatabase.GetCreatureStruct(creatureStruct.localLastHitInfo.creatureThatDealtDamageNetID)?.creature;

    /// <summary>It was a blow, a shot or a bomb. Poison comes from nowhere.</summary>
    internal bool FallsToHero => lastHit.factionID == FactionID.Light && lastHit.creatureThatDealtDamageNetID != default && WeaponRow.Get(lastHit.itemID) != null;

    private bool BurstsAfterDeath => IsZavivu || body is { IsBloat: true } && !BelongsToAPlayer;

    /// <summary>A bloat goes off by itself: nobody has slain it. Online, others may hear of that a moment before their own time is up.</summary>
    private bool HasSwollen => creatureStruct is { bloatState: BloatState.Chirping, bloatTimer.SecondsRemaining: < HeardEarlier };

    /// <summary>It goes off by itself, but one of the great who has been wounded is a triumph of heroes all the same, whoever struck him last.</summary>
    private bool IsDrivenToIt => IsElite && !creatureStruct.HasFullHealth;

    private Death ChooseDeath(GameStruct run, bool burstsNow) =>
        BurstsAfterDeath && !burstsNow ? Death.BurstsSoon
        : !BelongsToAPlayer ? Death.BurstsAndLeaves
        : run.AnyPlayerCreatureStands ? Death.FallsOver
        : CanRespawn_Offline ? Death.BurstsAndReturns
        : Death.BurstsAndLeaves;

    /// <summary>The one way to die.</summary>
    /// <param name="fromPosition">Where the last blow came from.</param>
    /// <param name="forceZavivuExplosionNow">Whoever bursts after his death does so now.</param>
    public void SlayOrFallOver(Vector2 fromPosition, bool forceZavivuExplosionNow)
    {
        if (Clock.IsFixed)
        {
            game.queuedCreatureSlayer.QueueCreatureForSlaying(this, fromPosition, forceZavivuExplosionNow);
            return;
        }

        if (hasBeenSlain && !forceZavivuExplosionNow)
            return;
        if (!body.Exists())
        {
            Log.Warn("WARNING: Creature.SlayOrFallOver: body is null");
            return;
        }

        var run = game.currentGameStruct;
        if (run.CurrentDungeonRoomStruct is not { } room)
        {
            // It must be able to die later.
            Log.Warn("WARNING: Creature.SlayOrFallOver: roomStruct is null");
            return;
        }

        body.ReturnToRoom(); // with all that he leaves behind
        if (IsElite && HasSwollen && !hasBeenSlain)
            body.BurstAtHeroes(); // before his end, in which nothing harms them
        var death = ChooseDeath(run, burstsNow: forceZavivuExplosionNow);
        bool isBlow = !IsAboutToBurst && (!HasSwollen || IsDrivenToIt); // else it only bursts now
        var triumph = isBlow || IsDrivenToIt ? Triumph.Over(this) : Triumph.none; // the gold of the great flies as far whenever they burst
        hasBeenSlain = true;
        body.HideExclamation();
        PartFromMinions();
        if (!BelongsToAPlayer)
            Projectile.EndShotsOf(this);
        if (death == Death.BurstsSoon)
            AwaitBurst(body, fromPosition, triumph);

        var centre = body.GetCenterPoint(snapToCenterBounds: true).Position;
        if (!forceZavivuExplosionNow)
            triumph.Begin(this, centre);
        game.SplashBloodAndCreateDecal(centre, body.bloodType);
        if (!forceZavivuExplosionNow)
            SoundDeath(body);
        if (body.IsBloat && death != Death.BurstsSoon)
            ExplodeAsBloat(centre);
        if (death == Death.FallsOver)
            FallOver();

        var remains = new NetworkedRoomStructBlob(room);
        if (isBlow && !triumph.isGreat && death == Death.BurstsAndLeaves && FallsToHero && WeaponRow.Get(lastHit.itemID) is { } weapon)
            body.FlyIntoPack(fromPosition.X, weapon.impact * lastBlow.weight * CreatureBody.LastOfRow, triumph.stop, isLast: app.options.blood.IsEnabled); // else he is smoke, and flies nowhere
        if (!BelongsToAPlayer)
            TellFriends();
        if (IsElite && isBlow)
            game.greatDuel.ShowFall(this, centre);
        if (isBlow)
            TellWhoDied(body, isSlain: death != Death.FallsOver, run, triumph);
        if (death != Death.BurstsSoon)
        {
            if (death != Death.FallsOver)
                Burst(body, centre, fromPosition, remains, triumph);
            LeaveThingsBehind(creatureStruct, run, room, centre, fromPosition, remains, triumph);
        }

        creatureStruct.RemoveDebuffsOfDeadCreature(this);
        if (remains.gibStructs.Count > 0)
            run.netIDDatabase.ImportRoomBlob(remains, out _);

        if (BelongsToAPlayer)
            MournPlayer(body, run, death);
        HUD?.OnCreatureDied();
        player?.StunnedOverlay?.BeginHidingOverlay();
        player?.PoisonOverlay?.BeginHidingOverlay();
        if (!device.isOnline)
            ThrowTemporaryItem(TemporaryItemThrowEvent.CreatureDied, showMainItem: false);
        if (death == Death.BurstsAndLeaves)
            Leave(run);
    }

    private void PartFromMinions()
    {
        if (parentCreature.Exists())
            parentCreature.minions.Remove(this);
        parentCreature = null;
        foreach (var minion in minions)
            minion.parentCreature = null;
        minions.Clear();
    }

    private void TellFriends()
    {
        if (IsElite)
            CreatureAI.ShowGreatFall(this);
        if (Faction is not { } faction)
            return;
        foreach (var friend in faction.creaturesOnScreen)
        {
            if (friend != this && friend.Exists() && friend is { IsAlive: true, body: not null } && lastHit.factionID == FactionID.Light)
                friend.ai.WitnessBlow(body!);
        }
    }

    private void SoundDeath(CreatureBody dying)
    {
        (BelongsToAPlayer ? db.heroFallsSound : dying.profile.deathSoundProfile)?.PlaySoundEffect(); // with closed eyes one knows who is down
        if (!IsZavivu)
            game.PlayGoreSound_OnDeath();
    }

    private void Burst(CreatureBody dying, Vector2 centre, Vector2 fromPosition, NetworkedRoomStructBlob remains, Triumph triumph)
    {
        if (!device.isOnline)
            game.importantGibPoller.OnCreatureDied(NetID, centre);
        if (instantiatedMainInventoryItem.Exists())
            instantiatedMainInventoryItem.OnParentCreatureBecameGibbed(remains);
        dying.standard?.StayBehind(triumph.stop);
        if (app.options.blood.IsEnabled)
            GibFactory.InstantiateCorpseGibs(this, fromPosition, dying.IsBloat ? BloatForce : lastBlow.rises ? ForceOfRisingBlow : 0f, remains, triumph);
        else
            game.EmitFamilyFriendlySmokePuffs(centre);
        if (triumph.isGreat && !GreatFall.IsOf(this))
            game.greatEnd.ComeDown(this, dying.ColliderBottomWorldPosition);
    }

    /// <summary>There is no light in its eyes any more, nor anything else of somebody who lives.</summary>
    private void AwaitBurst(CreatureBody dying, Vector2 fromPosition, Triumph triumph)
    {
        ai.StopTell(sendNetworkMessage: false);
        ai.Enabled = false;
        dying.tell?.Faintness = 0f;
        if (dying.headRenderer is { Picture: { } head } face)
            face.Picture = CreatureFigure.Lifeless(head);
        dying.eliteHealthbar?.Object.Active = false;
        dying.standard?.StayBehind(triumph.stop);
        dying.standard = null;
        if (instantiatedMainInventoryItem.Exists())
            instantiatedMainInventoryItem.OnCreatureFellOver();
        if (dying.bloatModule is { } bloat)
            bloat.SwellForTheLastTime(Slayer is { body: { } slayer } && slayer.Exists() ? slayer.CenterPointPosition.X : fromPosition.X);
        else
            Plummet(dying);
    }

    /// <summary>A slain flyer falls like a stone, turning; where it hits something, it bursts.</summary>
    private void Plummet(CreatureBody dying)
    {
        var flyer = dying.thisRigidbody;
        dying.spriteHitFlasher.FlashSprites_RedHit("wounded"); // it doesn't come apart yet, so it has to light up itself
        flyer.Kind = BodyKind.Dynamic;
        flyer.LocksRotation = false;
        flyer.GravityFactor = 1f;
        dying.MainCreatureCollider.thisCollider.Material = PhysicsMaterial.Usual; // it stays where it falls
        flyer.Velocity = flyer.Velocity with { Y = -DyingFlyerFall };
        if (!IsElite && Slayer is { body: { } slayer } && slayer.Exists())
            flyer.Velocity = new Vector2(MathF.CopySign(DyingFlyerWay, dying.CenterPointPosition.X - slayer.CenterPointPosition.X), -DyingFlyerFall);
        flyer.ApplyTurningImpulse(DyingFlyerTurn);
        game.particles.Play("machineBreaks", flyer.Object.Position);
        game.flightTrails.Begin(dying, LightOfLastHit ?? Color.White);
    }

    /// <summary>Whoever stands around is hurt and stunned, its friends too.</summary>
    private void ExplodeAsBloat(Vector2 centre)
    {
        var blow = new DamageBlob(creatureStruct.AlterantTracker, InventoryItemID.Null, ElementID.Arcane, DamageSource.Generic);
        blow.ImportDamageProfile(DamageProfile_Debuff.Stun);
        game.particles.Play(IsElite ? "greatBloatBursts" : "bloatBursts", centre);
        db.explosionProfile_bloatExplosion.PlaySoundEffect();
        ExplosionFactory.CreateExplosion(centre, BloatModule.Reach, BloatBlast, owner: null, projectile: null, blow, BloatForce, ExplosionType.Bloat, author: this);
        game.ShakeCamera();
        foreach (var player in game.activeHumanPlayers)
            player.AddVibration_BloatExplosion();
    }

    private void TellWhoDied(CreatureBody dying, bool isSlain, GameStruct run, Triumph triumph)
    {
        if (BelongsToAPlayer && run.netIDDatabase.playerStructs.Count == 1)
            return;
        string name = UIText.Plain(creatureStruct.Name);
        string text = isSlain
            ? GetString("FloatingText_CreatureNameSlain").Replace("[creature_name]", name, StringComparison.Ordinal)
            : GetString("FloatingText_PlayerXDown").Replace("[player_name]", name, StringComparison.Ordinal);
        if (!triumph.isGreat || !game.greatEnd.TellLater(text))
            game.ShowFloatingText(dying.ExclamationPointPosition.PlusY(triumph.words == null ? 0f : AboveNumbers), triumph.words ?? "creatureNameSlain", text);
        if (!isSlain && device.isOnline) // who sit side by side read it once, over the room
        {
            game.chatPanel.CreateRow(
                new(ChatPanelMessageType.System, NetID.zero, PartyNews.TextFor("Multiplayer_PlayerXHasFallen", "[player_name]", creatureStruct.Name)));
        }
    }

    private void LeaveThingsBehind(
        CreatureStruct record, GameStruct run, DungeonRoomStruct room, Vector2 centre, Vector2 fromPosition, NetworkedRoomStructBlob blob,
        Triumph triumph)
    {
        bool isEnemy = record.factionID == FactionID.Dark && !record.BelongsToAPlayer;
        if (isEnemy)
        {
            var killer = run.netIDDatabase.GetCreatureStruct(record.localLastHitInfo.creatureThatDealtDamageNetID);
            killer?.AlterantTracker.OnKilledCreature(this);
            var chance = game.seedFactory_generic;
            if (record.CanDropGoldOnDeath && !room.HasModifier(static rule => rule.NoGoldFromEnemies))
            {
                var treasures = run.Ruleset.GetGibTreasureIDsToDrop(
                    chance, run.AverageLuckForParty, room.roomNumber, Template is { isMinor: true }, record.isElite,
                    room.HasModifier(static rule => rule.MoreGoldOnDeath),
                    killer == null ? run.AverageGoldFindForParty : (ushort)Math.Min(killer.AlterantTracker[CoreAttributeID.GoldFind], ushort.MaxValue));
                foreach (var treasureID in treasures)
                    GibFactory.CreateTreasure(treasureID, centre, centre, blob, triumph);
            }

            bool heartsAreForbidden = record.IsZavivu || room.HasModifier(static rule => rule.NoHealing || rule.NoHeartsFromEnemies);
            if (!heartsAreForbidden && (room.HasModifier(static rule => rule.MobsAlwaysDropHearts) || chance.LuckyRoll(run.AverageHeartFindForParty)))
                GibFactory.CreateSmallHeart(this, fromPosition, blob);
            game.account.OnPlayerSlayedEnemyCreature(record, run.gameModeID);
        }

        if (record.IsKitten && !device.isOnline)
            session.LogAction(SessionActionID.SlayedKitten);
        foreach (var gibID in record.gibIDsToSpawnOnDeath)
            GibFactory.CreateDeathGib(gibID, this, fromPosition, blob);

        if (!record.BelongsToAPlayer && record.ShouldSpawnSoulOnDeath)
        {
            bool isWanted = false;
            foreach (var player in game.activeHumanPlayers)
            {
                if (player.creature is not { } collector || !collector.Exists())
                    continue;
                GibFactory.CreateSoul(centre, collector.NetID, blob);
                isWanted = true;
            }

            if (isWanted)
                room.journal_soulsSpawned++;
        }

        if (record.factionID != FactionID.Dark)
            return;
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature?.creatureStruct is not { } witness)
                continue;
            witness.Journal.RecordEvent_SlainEnemy(room.roomNumber);
            if (!witness.IsAlive)
                continue;
            player.AddVibration_EnemySlain();
            if (record.isBoss)
                player.AddVibration_BossSlain();
        }
    }

    private void MournPlayer(CreatureBody fallen, GameStruct run, Death death)
    {
        Log.Info($"Player {creatureStruct.Name} has fallen!");
        if (player.Exists())
            db.gameState_playerViewingCreatureInventory.OnHumanPlayerDied(player);
        if (death == Death.FallsOver)
            return;

        game.yourHealthIsLow.StopShowing();
        canvasMenu.SlideDownIfActive();
        if (db.gameState_usingMiniPauseMenu.IsOnStack)
            game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: false);
        if (death == Death.BurstsAndReturns)
        {
            fallen.Object.Active = false;
            fallen.Late();
            if (device.isOnline || !db.gameState_singleplayer_respawning.AddToStack())
                return;
            if (!run.difficultyMode.unlimitedLives)
                run.UseAnkh();
            db.gameState_singleplayer_respawning.SetRespawningVars(game.gameCamera.Position);
        }
        else if (!device.isOnline)
        {
            run.OnAllPlayersDied();
            game.youHaveDied.OnPartyDiedOrTouchedStatue(run.TotalEnemiesSlain, run.TotalRoomsCleared, run.TotalSecondsPlayed, GameOverEvent.PartyDied);
        }
    }

    private void Leave(GameStruct run)
    {
        var record = creatureStruct;
        record.AlterantTracker.OnThisCreatureDied(this);
        if (!record.BelongsToAPlayer)
        {
            (record.EliteChestStruct?.roomObject as DungeonRoomObject_TreasureChest)?.OnEliteCreatureSlain();
            if (record.netID.HasValue && run.netIDDatabase.GetCreatureStruct(record.netID) == record)
                run.netIDDatabase.RemoveCreatureStruct(record.netID, removeInventoryItemStructsToo: true, out _);
            if (record.IsKitten)
                run.OnKittenDied(record);
        }

        ReturnCreatureToPool(reloadingScene: false);
    }

    /// <summary>Lies down and waits for help.</summary>
    public void FallOver()
    {
        if (body.Exists())
        {
            Topple(body, FallenAngle);
            body.spriteHitFlasher.SetFallen(true);
            (body.Object.Get<ComingToRest>() ?? body.Object.Add(new ComingToRest { body = body })).Enabled = true;
            body.reviveTrigger?.OnCreatureFellOver();
            body.squisher.Enabled = false;
            body.ForgetRequests();
        }

        CurrentShield?.Lower();
        for (int i = stateStack.Count - 1; i >= 0; i--)
            stateStack[i].OnCreatureHasFallen();
        if (instantiatedMainInventoryItem.Exists())
            instantiatedMainInventoryItem.OnCreatureFellOver();
    }

    /// <summary>A body turns about its feet: so that it does not lie in the floor, it is lifted by half its width.</summary>
    private static void Topple(CreatureBody body, float angle)
    {
        float before = body.Object.LocalAngle;
        if (before == angle)
            return;
        float lift = body.profile.size.X * (angle == 0f ? -0.5f : 0.5f);
        body.Object.LocalAngle = angle;
        body.Object.Position += new Vector2(0f, lift);
        body.motion.TopplesFrom(before - angle, -lift);
    }

    /// <summary>Foes wait as long as traps do: whoever has just stood up can drink or step back before the next blow, and so can his friend beside him.</summary>
    private void ActFirst()
    {
        LetAnswer(TrapDamageNullifier.RevivalGracePeriod);
        attackAnnouncedTimer.SetNewDuration(TrapDamageNullifier.RevivalGracePeriod - CreatureTell.TotalDuration);
    }

    /// <param name="revivingPlayer">Null if nobody helped.</param>
    public void StandUp(PlayerStruct? revivingPlayer)
    {
        hasBeenSlain = false;
        if (!body.Exists())
            return;
        body.reviveTrigger?.OnCreatureStoodUp();
        Topple(body, 0f);
        body.spriteHitFlasher.SetFallen(false);
        body.squisher.Enabled = true;
        game.currentGameStruct.MakePlayerCollidersIgnorePlayerCollisions();
        creatureStruct.RegainDebuffsOfOfferings();
        if (creatureStruct.IsAlive)
            return;
        Log.Info($"Player {creatureStruct.Name} has been revived. Frame {Clock.FrameNumber}");
        trapDamageNullifier.NullifyAllTrapDamageForPostRevival();
        body.hopper.Hop();
        body.rim?.ComeForwardAfterRevival();
        creatureStruct.ReceiveHealing(creatureStruct.AmountOfHealthToRegainOnRevival, showFloatingText: true, tellServer: false, HealingType.CreatureRevival);
        db.reviveDoneSound.PlaySoundEffect();
        ActFirst();
        revivingPlayer?.Creature?.ActFirst();
        if (player.Exists())
            game.account.OnBecameRevivedByTeammate();
        if (revivingPlayer != null && device.isOnline)
        {
            string text = PartyNews.TextFor("Multiplayer_PlayerXRevivedY", "[player_x]", revivingPlayer.name)
                .Replace("[player_y]", UIText.Plain(creatureStruct.Name), StringComparison.Ordinal);
            game.chatPanel.CreateRow(new(ChatPanelMessageType.System, NetID.zero, text));
        }
    }
}
