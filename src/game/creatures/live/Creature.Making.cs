/*
 * Builds a live creature around a record, swaps its body, and takes it apart again.
 * InstantiateCreature makes a scene object that is still inactive, adds the parts, links creature
 * and record to each other and has ApplyBody build the body; state, items and elite looks follow,
 * since they hang on these. Then the object is switched on, and the record's values and a death
 * that has already happened are applied. ApplyBody also serves a creature in play, and then puts
 * items and looks on the new body itself. ReturnCreatureToPool gives back what is held, cuts the
 * link from the record and destroys the object.
 */
namespace Cindervale;

// How a record comes to life, and how it becomes only a record again.
public sealed partial class Creature
{
    /// <param name="record">Filed in the run.</param>
    /// <param name="allowAI">Not for those who are led by a scene.</param>
    /// <returns>Null if nobody knows how it looks.</returns>
    public static Creature? InstantiateCreature(CreatureStruct record, bool allowAI)
    {
        // Inactive until body, default state and items are in place, so that no half-made creature
        // takes part in the room.
        var thing = new SceneObject($"Creature {record.creatureTemplateID} {record.netID}", game.dungeonRoom.creatureContainer, active: false);
        var creature = thing.Add(new Creature());
        creature.AddParts(thing);
        // Both links come before ApplyBody, which reads the record for place and facing, and
        // through Template for the body to fall back on.
        creature.creatureStruct = record;
        record.creature = creature;
        if (record.BelongsToAPlayer)
            creature.player = creature.PlayerStruct?.player;
        // With isMidGame false, ApplyBody stops once the body stands and faces the right way; the
        // steps below do the rest.
        if (!creature.ApplyBody(record.creatureBodyID, isMidGame: false, MethodCaller.Creature_InstantiateCreature_ApplyBody))
        {
            // The record must not keep pointing at a creature whose object is destroyed here.
            record.creature = null;
            thing.Destroy();
            return null;
        }

        // The stack starts with the default state alone; it lies at the bottom, and whatever is
        // added later counts before it.
        creature.ClearStateStack();
        CreatureState.AffectCreature(db.creatureState_default, creature, duration: -1f);
        creature._EquipWeaponsAndItems(record, MethodCaller.Creature_InstantiateCreature_EquipWeaponsAndItems);
        if (record.creatureTemplateID != CreatureTemplateID.Custom)
            creature.ai.BeginPatrollingOrFollowing();
        creature.SetEliteStuff();
        record.ApplyDebuffsToNewCreature();
        if (record.BelongsToAPlayer && game.currentGameStruct.IsCoop)
            creature.InstantiateReviveTrigger();

        thing.Active = true;
        // AddParts left the will switched off; it is decided here, once the creature is complete
        // and active.
        creature.ai.Enabled = CreatureAI.ShouldBeEnabledForCreature(creature, allowAI);
        // Nothing pushes such a figure or bumps into it. OnStateStackChanged leaves NPCs out, so
        // no later state makes the body dynamic again.
        if (creature.IsNPC)
        {
            creature.body!.thisRigidbody.Kind = BodyKind.Kinematic;
            creature.body.MainCreatureCollider.thisCollider.Enabled = false;
        }

        record.ApplyValuesToCreature(creature);
        // A record may come in dead. A Zavivu goes through SlayOrFallOver, with no explosion
        // forced now; others are only marked as slain and laid down.
        if (!record.IsAlive)
        {
            if (creature.IsZavivu)
            {
                creature.SlayOrFallOver(creature.body!.CenterPointPosition, forceZavivuExplosionNow: false);
            }
            else
            {
                creature.hasBeenSlain = true; // before the run was loaded
                creature.FallOver();
            }
        }

        if (record.BelongsToAPlayer)
        {
            game.currentGameStruct.MakePlayerCollidersIgnorePlayerCollisions();
            creature.ShowName();
        }

        return creature;
    }

    private void AddParts(SceneObject thing)
    {
        // Off at first: InstantiateCreature switches it on at the end, if at all.
        ai = thing.Add(new CreatureAI { creature = this, Enabled = false });
        ai.nearbyEnemyExclaimer = thing.Add(new NearbyEnemyExclaimer { parentCreature = this });
        recordPlayer = thing.Add(new InputActionRecordPlayer { Enabled = false });
        trapDamageNullifier = thing.Add(new TrapDamageNullifier());
        hunterMarkSystem = thing.Add(new HunterMarkSystem { parentCreature = this });
        healthRegenTicker = thing.Add(new HealthRegenTicker { creature = this, Enabled = false });
        thing.Add(new OnlineHealthSyncer { creature = this });
        alterantRebuilder = thing.Add(new AlterantRebuilder { creature = this });
    }

    /// <summary>Gives it another body, which stands and looks as the old one did.</summary>
    /// <returns>False if there is no such body and its kind has none either; then everything stays as it was.</returns>
    public bool ApplyBody(CreatureBodyID bodyID, bool isMidGame, MethodCaller methodCaller)
    {
        var record = creatureStruct;
        // The wished body comes first, then that of the template; an unknown bodyID thus still
        // gives a figure if the template has one. This is settled before the old body is touched,
        // so a failure changes nothing.
        if ((CreatureBodyProfile.Get(bodyID) ?? CreatureBodyProfile.Get(Template?.creatureBodyID ?? CreatureBodyID.Null)) is not { } profile)
        {
            Log.Warn($"WARNING: Creature.ApplyBody: There is no body {bodyID}. methodCaller: {methodCaller}");
            return false;
        }

        // The record's place and facing serve a creature without a body; a living body knows
        // better and overrides them below, before it is destroyed.
        var (position, isFacingWest) = (record.CurrentBodyWorldPosition, record.facingWest);
        if (body.Exists())
        {
            (position, isFacingWest) = (body.Object.Position, body.IsFacingWest);
            body.Object.Destroy();
        }

        body = profile.Build(this, position);
        ConversationStarter.AddToIfNeeded(body);
        ScriptedSequenceStarter.AddIfNeeded(body);
        body.kitten?.AddReachOfBackerKitten();
        // Facing is set by a point 10 units to the side: at X = 3, one who faces west looks
        // towards -7, one who faces east towards 13.
        body.FacePositionXImmediately(position.X + (isFacingWest ? -10f : 10f));
        if (!isMidGame)
            return true;
        SetEliteStuff();
        _EquipWeaponsAndItems(record, methodCaller);
        InstantiateReviveTrigger();
        CurrentShield?.ResetPosition();
        if (BelongsToAPlayer)
        {
            game.currentGameStruct.MakePlayerCollidersIgnorePlayerCollisions();
            ShowName();
        }

        return true;
    }

    private void InstantiateReviveTrigger()
    {
        // A body has one trigger at most. A second call logs an error and keeps the first; a body
        // must exist already.
        if (body!.reviveTrigger.Exists())
        {
            Log.Error($"ERROR: reviveTrigger already exists for {body.Object.Name}");
            return;
        }

        body.reviveTrigger = CreatureReviveTrigger.AddTo(body);
    }

    /// <summary>Elites have large heads, and everybody sees how they fare.</summary>
    public void SetEliteStuff()
    {
        if (body?.neckRotator is not { } neck)
            return;
        if (!IsElite)
        {
            // An elite may become an ordinary creature on the same body, so the head shrinks back
            // and the bar is hidden, not destroyed.
            neck.Object.LocalScale = Vector2.One;
            if (body.eliteHealthbar.Exists())
                body.eliteHealthbar.Object.Active = false;
            return;
        }

        // What floats above the head moves up with it.
        var (exclamationPoint, parent) = (body.exclamationPoint, body.exclamationPoint.Parent);
        // It hangs on the neck just while that grows to 1.5, then returns to its former parent. On
        // a repeated call the neck already has that size, so it isn't moved twice.
        exclamationPoint.SetParent(neck.Object);
        neck.Object.LocalScale = new Vector2(EliteHeadScale);
        exclamationPoint.SetParent(parent);
        body.eliteHealthbarTargetPoint ??= new SceneObject("EliteHealthbarTargetPoint", body.shaker.Object);
        // Read after the head has grown, so that the bar floats at the raised height.
        body.eliteHealthbarTargetPoint.Position = exclamationPoint.Position;
        body.eliteHealthbar ??= EliteHealthbar.AddTo(body);
        body.eliteHealthbar.InitEliteHealthbar(body, creatureStruct.GetHealthPercentage);
    }

    public void UpdateEliteHealthbar()
    {
        if (body is { eliteHealthbar: { } bar } && bar.Exists())
            bar.SetPercentage(creatureStruct.GetHealthPercentage);
    }

    public void InstantiateSoulGroup() => soulGroup = SoulGroup.InstantiateSoulGroupForCreature(this);

    /// <summary>For the room editor: a puppet that stays where it is put.</summary>
    public void InitForDungeonRoomEditor()
    {
        body!.thisRigidbody.Kind = BodyKind.Static;
        body.MainCreatureCollider.thisCollider.Enabled = false;
        if (dungeonRoomEditor.Exists())
            Object.SetParent(dungeonRoomEditor.Object);
    }

    public void BecomeMinionForParent(Creature newParent)
    {
        // Leaving the former parent first keeps it out of two lists of minions at once.
        if (parentCreature.Exists())
            parentCreature.minions.Remove(this);
        parentCreature = newParent;
        newParent.minions.Add(this);
        // Both need a body by now: without one, EngineCollider is null.
        EngineCollider!.Ignore(newParent.EngineCollider!);
        ai.BeginPatrollingOrFollowing();
    }

    /// <summary>Leaves the room without dying; its record remains.</summary>
    public void ReturnCreatureToPool(bool reloadingScene)
    {
        if (weaponWheel2.Exists())
            weaponWheel2.Object.Destroy();
        if (soulGroup.Exists())
            soulGroup.ReturnSoulGroupToPool();
        if (instantiatedMainInventoryItem.Exists())
            instantiatedMainInventoryItem.ReturnToPool();
        if (instantiatedShield.Exists())
            instantiatedShield.ReturnToPool();
        (soulGroup, instantiatedMainInventoryItem, instantiatedShield) = (null, null, null);
        // The main item has gone back already, so it isn't to be shown after the throw.
        if (!device.isOnline && !reloadingScene)
            ThrowTemporaryItem(TemporaryItemThrowEvent.FullThrow, showMainItem: false);
        healthRegenTicker.Enabled = false;
        Object.Tag = SceneObject.Untagged;
        // States end while body and object still exist; the object is destroyed last.
        ReturnAllCreatureStatesToPools();
        // The record may already belong to a newer creature, whose link must stay.
        if (creatureStruct.creature == this)
            creatureStruct.creature = null;
        Object.Destroy();
    }
}
