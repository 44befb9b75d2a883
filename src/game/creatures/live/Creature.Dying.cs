/*
 * Carries a creature through its death and back onto its feet. SlayOrFallOver puts off calls made
 * in the fixed step, lets ChooseDeath pick one of four outcomes and then runs the steps in a set
 * order, with Leave last because it gives the creature back to the pool. A flyer comes through
 * twice: first it plummets, then a forced call bursts it. What drops is gathered in one blob for
 * the room and imported together. The flag hasBeenSlain holds back repeated deaths until StandUp
 * clears it, and Topple turns the body for both FallOver and StandUp.
 */
namespace Cindervale;

// How it falls, and how it stands up again.
public sealed partial class Creature
{
    /// <summary>
    /// A quarter turn that brings the head to the side of growing x; Topple looks for walls on that
    /// side only, so the sign can't change alone.
    /// </summary>
    private const float FallenAngle = -90f; // degrees
    /// <summary>
    /// Replaces the upward part of the flyer's velocity, whatever it was, while its sideways speed
    /// stays.
    /// </summary>
    private const float DyingFlyerLeap = 2f; // units per second
    private const float DyingFlyerTurn = 0.6f;
    private const float BloatReach = 2f; // units
    /// <summary>
    /// Used twice: for the push of the explosion and for how the corpse's pieces fly.
    /// </summary>
    private const float BloatForce = 2f;
    private const float BloatBlast = 3f;

    /// <summary>The end of a run can be put off once more.</summary>
    public bool CanRespawn_Offline => game.currentGameStruct is { difficultyMode.unlimitedLives: true } or { HasUnusedAnkh: true };

    /// <summary>What becomes of whoever has no health left.</summary>
    private enum Death : byte
    {
        /// <summary>A flyer falls to the floor first, and comes here again when it hits something.</summary>
        Plummets,

        /// <summary>A hero lies down and waits for the friends who still stand.</summary>
        FallsOver,

        /// <summary>The last hero of a party that gets another chance bursts, but stays in the run.</summary>
        BurstsAndReturns,
        /// <summary>
        /// The end for whoever is no hero, and for the last hero when no further chance is left.
        /// Only this outcome leads to Leave.
        /// </summary>
        BurstsAndLeaves,
    }

    /// <summary>
    /// The order decides. A flyer that has not fallen yet plummets before anything else is asked. A
    /// hero falls over while any hero stands, even if an ankh is unused; with nobody standing, the
    /// ankh or unlimited lives make it BurstsAndReturns, and without them the run is over for it.
    /// </summary>
    private Death ChooseDeath(GameStruct run, bool hasFinishedFall) =>
        IsZavivu && !hasFinishedFall ? Death.Plummets
        : !BelongsToAPlayer ? Death.BurstsAndLeaves
        : run.AnyPlayerCreatureStands ? Death.FallsOver
        : CanRespawn_Offline ? Death.BurstsAndReturns
        : Death.BurstsAndLeaves;

    /// <summary>The one way to die.</summary>
    /// <param name="fromPosition">Where the last blow came from.</param>
    /// <param name="forceZavivuExplosionNow">The flyer has finished its fall.</param>
    public void SlayOrFallOver(Vector2 fromPosition, bool forceZavivuExplosionNow)
    {
        // Nothing is slain within the fixed step: the call is queued with its arguments, and none
        // of the state below is touched yet.
        if (Clock.IsFixed)
        {
            game.queuedCreatureSlayer.QueueCreatureForSlaying(this, fromPosition, forceZavivuExplosionNow);
            return;
        }

        // A second blow on the same creature ends here. The forced call must pass, because the
        // flag was already set when the flyer began to plummet.
        if (hasBeenSlain && !forceZavivuExplosionNow)
            return;
        hasBeenSlain = true;
        if (!body.Exists())
        {
            Log.Warn("WARNING: Creature.SlayOrFallOver: body is null");
            return;
        }

        // The outcome is chosen once and kept, so that all later steps agree even though they
        // change the creature and the run.
        var run = game.currentGameStruct;
        var death = ChooseDeath(run, hasFinishedFall: forceZavivuExplosionNow);
        body.HideExclamation();
        PartFromMinions();
        if (death == Death.Plummets)
            Plummet(body);

        // Taken before the body topples or bursts, so blood, pieces and treasure start from where
        // the creature was when it died.
        var centre = body.GetCenterPoint(snapToCenterBounds: true).Position;
        game.SplashBloodAndCreateDecal(centre, body.bloodType);
        // The flyer's sound was played when it began to fall; its forced second pass stays silent
        // here.
        if (!forceZavivuExplosionNow)
            SoundDeath(body);
        if (body.IsBloat)
            ExplodeAsBloat(centre);
        // Without a room there is nowhere to put remains, and the rest is skipped too, including
        // FallOver and Leave.
        if (run.CurrentDungeonRoomStruct is not { } room)
        {
            Log.Warn("WARNING: Creature.SlayOrFallOver: roomStruct is null");
            return;
        }

        if (death == Death.FallsOver)
            FallOver();

        // Burst and LeaveThingsBehind both add to this one blob, which is imported after them.
        var remains = new NetworkedRoomStructBlob(room);
        // A plummeting flyer is not done yet: news, pieces and loot wait for the forced call,
        // otherwise they would come twice.
        if (death != Death.Plummets)
        {
            TellWhoDied(body, isSlain: death != Death.FallsOver, run, centre);
            if (death != Death.FallsOver)
                Burst(body, centre, fromPosition, remains);
            LeaveThingsBehind(creatureStruct, run, room, centre, fromPosition, remains);
        }

        // Stays empty for a plummeting flyer, and then there is nothing to import.
        if (remains.gibStructs.Count > 0)
            run.netIDDatabase.ImportRoomBlob(remains, out _);
        creatureStruct.RemoveDebuffsOfDeadCreature(this);
        HUD?.OnCreatureDied();
        if (BelongsToAPlayer)
            MournPlayer(body, run, death);
        if (creatureStruct.factionID == FactionID.Dark)
            LetHeroesFeelIt();
        if (!device.isOnline)
            ThrowTemporaryItem(TemporaryItemThrowEvent.CreatureDied, showMainItem: false);
        // Must stay last: it returns the creature to the pool, and the steps above still use its
        // body and record.
        if (death == Death.BurstsAndLeaves)
            Leave(run);
    }

    /// <summary>
    /// Cuts the tie on both sides, so neither the parent nor a minion keeps pointing at a creature
    /// that may go back to the pool.
    /// </summary>
    private void PartFromMinions()
    {
        if (parentCreature.Exists())
            parentCreature.minions.Remove(this);
        parentCreature = null;
        foreach (var minion in minions)
            minion.parentCreature = null;
        // Only after the loop, since a list must not change while foreach walks it.
        minions.Clear();
    }

    private void SoundDeath(CreatureBody dying)
    {
        dying.profile.deathSoundProfile?.PlaySoundEffect();
        if (!IsZavivu)
            game.PlayGoreSound_OnDeath();
    }

    /// <summary>
    /// The held item may add to the remains as well. With blood switched off, smoke takes the place
    /// of the corpse's pieces, but loot is not affected, as LeaveThingsBehind makes it.
    /// </summary>
    private void Burst(CreatureBody dying, Vector2 centre, Vector2 fromPosition, NetworkedRoomStructBlob remains)
    {
        if (instantiatedMainInventoryItem.Exists())
            instantiatedMainInventoryItem.OnParentCreatureBecameGibbed(remains);
        if (app.options.blood.IsEnabled)
            GibFactory.InstantiateCorpseGibs(this, fromPosition, dying.IsBloat ? BloatForce : 0f, remains);
        else
            game.EmitFamilyFriendlySmokePuffs(centre);
    }

    /// <summary>A slain flyer falls like a stone, turning; where it hits something, it bursts.</summary>
    private void Plummet(CreatureBody flyer)
    {
        // The body is handed over to physics: dynamic, free to turn and with full gravity. The AI
        // is switched off so that it no longer steers.
        var rigidbody = flyer.thisRigidbody;
        rigidbody.Kind = BodyKind.Dynamic;
        rigidbody.LocksRotation = false;
        rigidbody.GravityFactor = 1f;
        rigidbody.Velocity = rigidbody.Velocity with { Y = DyingFlyerLeap };
        rigidbody.ApplyTurningImpulse(DyingFlyerTurn);
        ai.Enabled = false;
    }

    /// <summary>Whoever stands around is hurt and stunned, its friends too.</summary>
    private void ExplodeAsBloat(Vector2 centre)
    {
        // The blow is built from the creature's own attributes, but the explosion gets no owner.
        var blow = new DamageBlob(creatureStruct.AlterantTracker, InventoryItemID.Null, ElementID.Arcane, DamageSource.Generic);
        blow.ImportDamageProfile(DamageProfile_Debuff.Stun);
        game.particles.Play("bloatBursts", centre);
        db.explosionProfile_bloatExplosion.PlaySoundEffect();
        ExplosionFactory.CreateExplosion(centre, BloatReach, BloatBlast, owner: null, projectile: null, blow, BloatForce, ExplosionType.Bloat);
        game.ShakeCamera();
    }

    private void TellWhoDied(CreatureBody dying, bool isSlain, GameStruct run, Vector2 centre)
    {
        // A player alone needs no news of their own death.
        if (BelongsToAPlayer && run.TotalPlayers == 1)
            return;
        if (isSlain && !device.isOnline)
            game.importantGibPoller.OnCreatureDied(NetID, centre);
        string name = UIText.Plain(creatureStruct.Name);
        string text = isSlain
            ? GetString("FloatingText_CreatureNameSlain").Replace("[creature_name]", name, StringComparison.Ordinal)
            : GetString("FloatingText_PlayerXDown").Replace("[player_name]", name, StringComparison.Ordinal);
        game.floatingTextFactory.CreateFloatingText(dying.ExclamationPointPosition, db.floatingTextProfile_creatureNameSlain, text);
        // Both cases get the floating text, but only a hero who fell over gets a row in the chat.
        if (!isSlain)
        {
            game.chatPanel.CreateRow(
                new(ChatPanelMessageType.System, NetID.zero, PartyNews.TextFor("Multiplayer_PlayerXHasFallen", "[player_name]", creatureStruct.Name)));
        }
    }

    /// <summary>
    /// Runs for fallen heroes as well as for the slain. Gold, hearts and the account's tally are
    /// only for enemies; the pieces named in the record are for everybody.
    /// </summary>
    private void LeaveThingsBehind(
        CreatureStruct record, GameStruct run, DungeonRoomStruct room, Vector2 centre, Vector2 fromPosition, NetworkedRoomStructBlob blob)
    {
        bool isEnemy = record.factionID == FactionID.Dark && !record.BelongsToAPlayer;
        if (isEnemy)
        {
            // Null if the last blow has no known creature behind it; gold then goes by the party's
            // average instead of the killer's own find.
            var killer = run.netIDDatabase.GetCreatureStruct(record.localLastHitInfo.creatureThatDealtDamageNetID);
            killer?.AlterantTracker.OnKilledCreature(this);
            var chance = game.seedFactory_generic;
            if (record.CanDropGoldOnDeath && !room.HasModifier(static rule => rule.NoGoldFromEnemies))
            {
                // The killer's gold find is capped before the cast: 70000 becomes 65535, where a
                // bare cast would wrap round to 4464.
                var treasures = run.Ruleset.GetGibTreasureIDsToDrop(
                    chance, run.AverageLuckForParty, room.roomNumber, Template is { isMinor: true }, record.isElite,
                    room.HasModifier(static rule => rule.MoreGoldOnDeath),
                    killer == null ? run.AverageGoldFindForParty : (ushort)Math.Min(killer.AlterantTracker[CoreAttributeID.GoldFind], ushort.MaxValue));
                foreach (var treasureID in treasures)
                    GibFactory.CreateTreasure(treasureID, centre, centre, blob);
            }

            // A ban beats the rule that mobs always drop hearts. Where that rule holds, no roll is
            // made, so the seeded chance is not advanced for it.
            bool heartsAreForbidden = record.IsZavivu || room.HasModifier(static rule => rule.NoHealing || rule.NoHeartsFromEnemies);
            if (!heartsAreForbidden && (room.HasModifier(static rule => rule.MobsAlwaysDropHearts) || chance.LuckyRoll(run.AverageHeartFindForParty)))
                GibFactory.CreateSmallHeart(this, fromPosition, blob);
            game.account.OnPlayerSlayedEnemyCreature(record, run.gameModeID);
        }

        if (record.IsKitten && !device.isOnline)
            session.LogAction(SessionActionID.SlayedKitten);
        foreach (var gibID in record.gibIDsToSpawnOnDeath)
            GibFactory.CreateDeathGib(gibID, this, fromPosition, blob);

        // Each human player with a creature gets a soul of their own, bound to that creature's ID.
        // The room counts the death once: with three heroes there are three souls, but the journal
        // grows by 1.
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

        // Wider than the enemy test above: this asks only for the faction, and every hero's
        // journal gets the kill, not just the killer's.
        if (record.factionID != FactionID.Dark)
            return;
        foreach (var player in game.activeHumanPlayers)
            player.creature?.creatureStruct.Journal.RecordEvent_SlainEnemy(room.roomNumber);
    }

    /// <summary>Of a flyer, also that it begins to fall.</summary>
    private static void LetHeroesFeelIt()
    {
        foreach (var player in game.activeHumanPlayers)
        {
            if (player.creature is { IsAlive: true })
                player.AddVibration_EnemySlain();
        }
    }

    /// <summary>
    /// What a hero's death does to the screen and to the run. It does nothing with the body except
    /// hide it before a respawn.
    /// </summary>
    private void MournPlayer(CreatureBody fallen, GameStruct run, Death death)
    {
        Log.Info($"Player {creatureStruct.Name} has fallen!");
        if (player.Exists())
            db.gameState_playerViewingCreatureInventory.OnHumanPlayerDied(player);
        // Friends still stand, so the run goes on and the overlays and menus stay as they are.
        if (death == Death.FallsOver)
            return;

        game.yourHealthIsLow.StopShowing();
        player?.StunnedOverlay?.BeginHidingOverlay();
        db.gameState_usingTouchscreenConfigurator.RemoveFromStack();
        canvasMenu.SlideDown(playSoundEffect: false);
        if (db.gameState_usingMiniPauseMenu.IsOnStack)
            game.miniPauseMenu.CloseMiniPauseMenu(playSoundEffect: false);
        if (death == Death.BurstsAndReturns)
        {
            fallen.Object.Active = false;
            fallen.Late();
            // Going on the stack can fail. The ankh is spent only after it worked, and only if
            // lives are limited.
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

    /// <summary>
    /// Takes the creature out of the run. A hero's record stays in the database; other records are
    /// removed with their items.
    /// </summary>
    private void Leave(GameStruct run)
    {
        var record = creatureStruct;
        record.AlterantTracker.OnThisCreatureDied(this);
        if (!record.BelongsToAPlayer)
        {
            (record.EliteChestStruct?.roomObject as DungeonRoomObject_TreasureChest)?.OnEliteCreatureSlain();
            // The ID must still lead to this very record; if another one has taken its place, that
            // one is left alone.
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
        // The shield, the states and the held item below hear of the fall even if there is no
        // body.
        if (body.Exists())
        {
            Topple(body, FallenAngle);
            body.spriteHitFlasher.SetFallen(true);
            body.reviveTrigger?.OnCreatureFellOver();
            body.squisher.Enabled = false;
            body.ForgetRequests();
        }

        CurrentShield?.Lower();
        // From the top down, so that an entry which takes itself off the stack does not shift
        // those still to come.
        for (int i = stateStack.Count - 1; i >= 0; i--)
            stateStack[i].OnCreatureHasFallen();
        if (instantiatedMainInventoryItem.Exists())
            instantiatedMainInventoryItem.OnCreatureFellOver();
    }

    /// <summary>
    /// A body turns about its feet: so that it does not lie in the floor, it is lifted by half its width. If there is a wall where its head comes to lie, it
    /// moves away from it: spikes there would hold it for good, also in the air.
    /// </summary>
    private static void Topple(CreatureBody body, float angle)
    {
        float before = body.Object.LocalAngle;
        // Already in that position: a second lift would raise or sink the body by another half
        // width.
        if (before == angle)
            return;
        // Falling raises the body and standing up lowers it by the same amount: a body 1 unit wide
        // goes up 0.5 and later down 0.5.
        float lift = body.profile.size.X * (angle == 0f ? -0.5f : 0.5f);
        var feet = body.Object.Position.PlusY(lift);
        var head = feet.PlusX(body.profile.size.Y);
        // Moves the body back by as much as the head would reach past the wall. For a head at x =
        // 2 and a wall at 1.5, the feet move by -0.5. Standing up does not undo this.
        if (angle != 0f && Physics.LineCast(feet, head, Layer.BlocksOrTraps).First is { } wall)
            feet += wall.Point - head;
        body.Object.LocalAngle = angle;
        body.Object.Position = feet;
        // Gets the old angle and height relative to the new ones: for a fall from 0 with a lift of
        // 0.5, that is 90 and -0.5. The step away from a wall is not passed on.
        body.motion.TopplesFrom(before - angle, -lift);
    }

    /// <param name="revivingPlayer">Null if nobody helped.</param>
    public void StandUp(PlayerStruct? revivingPlayer)
    {
        // Cleared first, even without a body, or the next death would be ignored by
        // SlayOrFallOver.
        hasBeenSlain = false;
        if (!body.Exists())
            return;
        body.reviveTrigger?.OnCreatureStoodUp();
        Topple(body, 0f);
        body.squisher.Enabled = true;
        body.spriteHitFlasher.SetFallen(false);
        game.currentGameStruct.MakePlayerCollidersIgnorePlayerCollisions();
        // Whoever still has health is only set upright; the healing, the sound and the news below
        // are for a true revival.
        if (creatureStruct.IsAlive)
            return;
        Log.Info($"Player {creatureStruct.Name} has been revived. Frame {Clock.FrameNumber}");
        trapDamageNullifier.NullifyAllTrapDamageForPostRevival();
        body.hopper.Hop();
        // Raises the health above zero, so it must come after the IsAlive test, which would
        // otherwise end the method.
        creatureStruct.ReceiveHealing(creatureStruct.AmountOfHealthToRegainOnRevival, showFloatingText: true, tellServer: false, HealingType.CreatureRevival);
        db.reviveDoneSound.PlaySoundEffect();
        if (player.Exists())
            game.account.OnBecameRevivedByTeammate();
        if (revivingPlayer != null)
        {
            string text = PartyNews.TextFor("Multiplayer_PlayerXRevivedY", "[player_x]", revivingPlayer.name)
                .Replace("[player_y]", UIText.Plain(creatureStruct.Name), StringComparison.Ordinal);
            game.chatPanel.CreateRow(new(ChatPanelMessageType.System, NetID.zero, text));
        }
    }
}
