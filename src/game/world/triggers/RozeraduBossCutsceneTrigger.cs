/*
 * Builds a burning altar that calls a boss when it is touched offline. A press makes the boss's
 * record, puts it into the run's database, arms it and then builds the creature. The altar keeps
 * no flag of its own: when its values arrive, BossIsHere searches the current room for such a
 * record, and PutOut takes away flames and touch area if there is one.
 */
namespace Cindervale;

/// <summary>An altar. Whoever touches it calls the boss, who comes only once.</summary>
public sealed class RozeraduBossCutsceneTrigger : DungeonRoomObject
{
    private static readonly Vector2 Floor = new(0f, -1f); // of the cell
    private static readonly Color fire = Color.Hex("#d09aff");

    public SceneObject flames = null!;
    public Interactable interactable = null!;

    public static RozeraduBossCutsceneTrigger Build(SceneObject thing)
    {
        var altar = new RozeraduBossCutsceneTrigger();
        var stone = thing.AddPicture("prop/boss_altar", Floor, SortingLayers.RoomBack);
        altar.flames = new SceneObject("Flames", stone.Object);
        altar.flames.Add(new Sprite { Picture = stone.Picture, Enabled = false }); // only its sockets
        Flames.Add(altar.flames, SortingLayers.RoomBack, 2, 0.8f, 1.5f, fire);
        altar.interactable = altar.AddReach(thing, tooltipHeight: 1.2f);
        return thing.Add(altar);
    }

    public override string GetInteractableActionStringForCreature(Creature creature) => GetString("Rozeradu_BeginBossSequence");

    public override void OnInstantiatedAfterReceivingStructValues()
    {
        if (BossIsHere)
            PutOut();
    }

    private static bool BossIsHere =>
        game.currentGameStruct.netIDDatabase.GetCreatureStruct(game.currentGameStruct.currentDungeonRoomNetID, CreatureTemplateID.Boss_Rozeradu) != null;

    private void PutOut() => flames.Active = interactable.Object.Active = false;

    /// <summary>Online nobody can make him: a creature needs a number of the server.</summary>
    public override bool CanInteractWith(CreatureStruct creatureStruct) => !device.isOnline;

    public override void OnCreaturePressedActionToInteract(Creature creature)
    {
        // CanInteractWith looks only at the connection, so a boss who is already in the room is
        // caught here.
        if (device.isOnline || BossIsHere)
            return;
        var run = game.currentGameStruct;
        // He faces whoever calls him: with the creature at x 3 and the altar at x 5, faceWest is
        // true, as 3 < 5.
        var boss = CreatureTemplate.Get(CreatureTemplateID.Boss_Rozeradu)!
            .CreateNpcCreatureStruct(spawnVector, faceWest: creature.body!.CenterPointPosition.X < Object.Position.X);
        (boss.factionID, boss.parentDungeonRoomNetID) = (FactionID.Dark, run.currentDungeonRoomNetID);
        (boss.isBoss, boss.level) = (true, run.roomNumberEnemiesLastLeveledUpIn);
        // The room is set by now, and BossIsHere searches by it. Weapon and body are made only
        // once the record is in the database.
        run.netIDDatabase.InsertNewStruct(boss, NetIDType.Master);
        boss.CreateInsertAndEquipStartingWeaponStruct();
        Creature.InstantiateCreature(boss, allowAI: true);
        game.EmitHomeRoomMysteryParticlesOneOff(Object.Position);
        PutOut();
    }
}

public partial class RoomObjectKind
{
    public static readonly RoomObjectKind rozeraduBossCutsceneTrigger = new(DungeonRoomObjectID.RozeraduBossCutsceneTrigger, RozeraduBossCutsceneTrigger.Build);
}
