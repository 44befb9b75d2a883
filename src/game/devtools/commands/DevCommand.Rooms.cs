namespace Cindervale;

// Where the party goes, and what it finds there.
public sealed partial class DevCommand
{
    private static readonly ushort[] roomNumbers = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 15, 16, 20, 21, 25, 26, 30, 35, 40, 50, 60, 75, 99, 100];

    private static IEnumerable<DevCommand> ForRooms()
    {
        yield return InRun("Skip Room", SkipRoom);
        yield return InRun("Force Enter Eastern Corridor", static () =>
        {
            var corridor = Room.GetEasternCorridorStruct(Run.netIDDatabase);
            corridor?.MakePlayersEnterCorridor();
            return corridor != null;
        });
        yield return InRun(
            "Warp West", static () => Corridor(DungeonRoomObjectID.CorridorWest) is { } corridor && MoveHeroesTo(corridor.Object.Position.PlusX(-2f)));
        foreach (ushort number in roomNumbers)
            yield return InRun($"Warp To Room Number {number}", () => WarpTo(number), With("DevCommand_WarpToRoomNumber", number));
        foreach (ushort number in roomNumbers)
            yield return Force($"Go To Room Number {number}", cheats.forceRoomNumber, number, With("DevCommand_GoToRoomNumber", number));
        foreach (ushort rooms in (ushort[])[1, 2, 3, 5, 10, 20])
            yield return InRun($"Go Back {rooms} Rooms", () => GoBack(rooms));

        foreach (var modifier in RoomModifier.All)
            yield return Anytime($"Add Room Modifier {modifier.ID}", () => AddRoomModifier(modifier), With("DevCommand_AddRoomModifier", () => modifier.Name));
        for (byte total = 0; total <= 5; total++)
            yield return Force($"Force Room Modifiers {total}", cheats.forceRoomModifiers, total, With("DevCommand_ForceRoomModifiers", total));
        foreach (float angle in (float[])[-20f, -10f, -5f, 5f, 10f, 20f, 45f])
            yield return Force($"Force Tilted Angle: {angle}°", cheats.forceTiltedAngle, angle);

        yield return SwitchOn("Force Elites", cheats.forceElites);
        foreach (var template in CreatureTemplate.All.Where(static template => template.isMainEnemy))
            yield return Force($"Force Enemy {template.id}", cheats.forceEnemy, template.id, With("DevCommand_ForceEnemy", () => template.Name));
        foreach (byte density in (byte[])[0, 1, 2, 5, 10, 20, 50])
            yield return Force($"Monster Density {density}", cheats.monsterDensity, density, With("DevCommand_MonsterDensity", density));
        foreach (var group in Ruleset.Default.TrapGroups)
        {
            string traps = string.Join(", ", group.trapIDs).Replace("Trap_", "", StringComparison.Ordinal);
            yield return Force($"Force Trap Group {traps}", cheats.forceTrapGroup, group, With("DevCommand_ForceTrapGroup", () => traps));
        }

        foreach (var area in LockedAreaProfile.All)
            yield return Force($"Force Locked Area {area.id}", cheats.forceLockedArea, area.id, With("DevCommand_ForceLockedArea", area.id));
        foreach (var sequence in DungeonRoomSequence.All)
            yield return Force($"Force Room Sequence {sequence.id}", cheats.forceRoomSequence, sequence.id, With("DevCommand_ForceRoomSequence", sequence.id));
        foreach (var skin in DungeonRoomSkin.All)
            yield return Force($"Force Room Skin {skin.id}", cheats.forceRoomSkin, skin, With("DevCommand_ForceRoomSkin", skin.id));

        foreach (var offering in OfferingProfile.All)
        {
            yield return InRun(
                $"Spawn Pedestal {offering.offeringID}", () => SpawnPedestal(offering.offeringID), With("DevCommand_SpawnPedestal", () => offering.Name));
        }

        yield return InRun(
            "Spawn Golden Kitten Statue", static () => Conjuring.Place(new DungeonRoomObjectStruct(DungeonRoomObjectID.KittenStatue, CellOfFirstHero)) != null);
    }

    #region What they do

    private static Vector2 CellOfFirstHero => Game.GetClosestVectorToPosition(FirstBody.Object.Position);

    private static DungeonRoomObject_Corridor? Corridor(DungeonRoomObjectID id) =>
        Run.netIDDatabase.GetDungeonRoomObjectStructForRoom(Room.netID, id)?.roomObject as DungeonRoomObject_Corridor;

    private static bool MoveHeroesTo(Vector2 position)
    {
        ForEach(hero => hero.creature!.body!.Object.Position = position);
        return true;
    }

    /// <summary>Whatever stands in the way: the party finds itself in the corridor.</summary>
    private static bool SkipRoom()
    {
        if (Corridor(DungeonRoomObjectID.CorridorEast) is not { } corridor)
        {
            game.canvas_miniWarnings.ShowWarning_Dev("Can't skip. East corridor not found.");
            return false;
        }

        corridor.doingSkipRoom = true;
        return MoveHeroesTo(corridor.Object.Position.PlusX(2f));
    }

    private static void WarpTo(ushort roomNumber) => game.dungeonRoomTransitioner.BeginTransitioningToRoom(
        Room.GetEasternCorridorStruct(Run.netIDDatabase)?.netID ?? NetID.zero, roomNumber, LoadingSpeed.Quick, repositionPlayerCreatures: true,
        saveGameWhenDone: false, DungeonRoomLoadType.DevCommandWarp);

    /// <summary>The next door leads to a room that the party knows.</summary>
    private static bool GoBack(ushort rooms)
    {
        ushort target = (ushort)(Run.CurrentRoomNumber - rooms); // too far back is a huge number
        if (target == 0 || target > Run.highestRoomNumberReached)
            return false;
        cheats.forceRoomNumber.Force(target);
        return true;
    }

    /// <summary>New rooms have exactly the rules that were chosen; the present one has this one, too, as far as it can still follow.</summary>
    private static void AddRoomModifier(RoomModifier modifier)
    {
        if (!cheats.specificRoomModifiers.Contains(modifier.ID))
            cheats.specificRoomModifiers.Add(modifier.ID);
        cheats.forceRoomModifiers.isEnabled = true;
        if (!SomebodyIsInARoom || Room.HasModifier(modifier.ID))
            return;
        Room.AddRoomModifierAndRollCustomData(modifier, game.seedFactory_generic);
        if (modifier.GetTiltedAngle(Room) != 0f)
            Room.Dev_SetRoomModifierCustomData(new RoomModifierCustomData(modifier.ID, 0f)); // it stands as it was built
    }

    private static bool SpawnPedestal(OfferingID offeringID)
    {
        var curseID = Run.RollRandomCurseForPedestal(game.seedFactory_generic)?.ID ?? CurseID.Null;
        return Conjuring.Place(
            new PedestalStruct(CellOfFirstHero, new OfferingStruct(offeringID, curseID, hasBeenUsed: false), NetID.zero, maskCurse: false)) != null;
    }

    #endregion
}
