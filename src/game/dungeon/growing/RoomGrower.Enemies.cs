/*
 * Fills the planned room with enemies and settles who carries its keys. PlaceEnemies reads the
 * room's modifiers into fields, makes a group at each of up to monsterDensity floor cells, then
 * the guards of the kitten chamber, and lays down the keys that are left. Minor enemies come last,
 * in cells above the floor. The plan, the doors and the chamber must be there already, since
 * monsterDensity, eastDoor, chamberEnemyCells, whiteKeys and tiltedAngle are read here. Creatures
 * go into the shared blob as soon as they are made and are adjusted afterwards.
 */
namespace Cindervale;

internal sealed partial class RoomGrower
{
    private const float DistanceInPair = 0.25f; // cells to either side
    private const float HeightOfFlyers = 0.5f; // cells above the floor

    // Each goes to the next enemy that is made, the yellow one first.
    private byte yellowKeys;
    private byte whiteKeys;

    /// <summary>By luck; not those that are elite because of their key.</summary>
    private int elites;

    /// <summary>
    /// At most one of halfFill and wholeFill is set; the half wins where modifiers ask for both.
    /// </summary>
    private CreatureTemplate? halfFill;
    private bool isTurnOfHalfFill = true;
    private CreatureTemplate? wholeFill;
    private List<CreatureTemplate>? fighters; // only melee or only ranged
    private List<CreatureTemplate>? elementalists; // only of one element

    private void PlaceEnemies()
    {
        // The last room has no eastern door, because PlaceDoors stops before making one, so nobody
        // should carry a key for it.
        if (eastDoor == null)
            yellowKeys = 0;
        ReadRulesForEnemies();
        for (int i = 0; i < monsterDensity; i++)
        {
            // Where the floors run out, the room gets fewer enemies than planned.
            if (TakeSpawnableCell() is { } cell)
                CountEnemies(CreateMainEnemyStruct(cell, isGuardingKitten: false));
        }

        // Guards are made after the ordinary enemies, who thus have first claim on the yellow key.
        // A guard can take that one if it is left, but not the white one.
        foreach (var cell in chamberEnemyCells)
            CountEnemies(CreateMainEnemyStruct(cell, isGuardingKitten: true));
        LayDownKeysThatAreLeft();
        if (!gameMode.IsEnemyChallenge)
            PlaceMinorEnemies();
    }

    private void CountEnemies(int more) => room.journal_enemiesSpawned += (ushort)more;

    private void ReadRulesForEnemies()
    {
        halfFill = CreatureTemplate.Get(room.FromModifiers(static modifier => modifier.FillHalfRoomWithCreatureTemplateID));
        if (halfFill == null)
            wholeFill = CreatureTemplate.Get(room.FromModifiers(static modifier => modifier.FillWholeRoomWithCreatureTemplateID));

        // The last two conditions belong together: a suicidal template counts as Arcane whatever
        // weapon it starts with.
        if (room.FromModifiers(static modifier => modifier.RequireElement) is var element and not ElementID.Null)
            elementalists = MainEnemies(template => template.StartingWeaponElement == element || template.IsSuicidal && element == ElementID.Arcane);
        // Ranged wins if both modifiers are there. A list that stays empty is no error, as
        // DrawTemplate passes over it.
        if (room.HasModifier(static modifier => modifier.RangedOnly))
            fighters = MainEnemies(static template => template.StartingWeapon.IsRangedWeapon());
        else if (room.HasModifier(static modifier => modifier.MeleeOnly))
            fighters = MainEnemies(static template => template.StartingWeapon.IsMeleeWeapon());
    }

    private List<CreatureTemplate> MainEnemies(Predicate<CreatureTemplate> fits) => ruleset.MainEnemyTemplates.FindAll(fits);

    /// <summary>
    /// The upper bound of GetRandomInt is outside the range, so Count itself is not drawn. The list
    /// must not be empty, for it would have no element to give.
    /// </summary>
    private T DrawFrom<T>(IReadOnlyList<T> list) => list[sf.GetRandomInt(0, list.Count)];

    /// <summary>Makes an enemy, or several at one place where a rule or a curse wants it so.</summary>
    /// <param name="cell">Where they stand.</param>
    /// <param name="isGuardingKitten">Waits behind a white door, alone and never by luck an elite.</param>
    /// <returns>How many.</returns>
    private int CreateMainEnemyStruct(Vector2 cell, bool isGuardingKitten)
    {
        var template = DrawTemplate();
        // Decided once for the whole group, so elites counts groups and not creatures. The cheat
        // makes even guards elite.
        bool isElite = cheats.forceElites.isEnabled || !isGuardingKitten && RollElite();
        if (isElite)
            elites++;
        bool comesInPairs = !isGuardingKitten && room.HasModifier(static modifier => modifier.MobsSpawnInPairs);
        var (body, characterClass) = (template.creatureBodyID, template.characterClassID);
        // The two reasons for doubling multiply: the modifier and the run together give 2 * 2 = 4.
        // A guard escapes only the first, so the run can still double it.
        int members = (comesInPairs ? 2 : 1) * (run.EnemyShouldSpawnInPairs(template.enemyType) ? 2 : 1);

        var forcedWeapon = room.FromModifiers(static modifier => modifier.ForceWeaponID);
        if (!template.IsSuicidal && (forcedWeapon != InventoryItemID.Null || room.HasModifier(static modifier => modifier.RandomBodies)))
            body = ruleset.GetRandomCreatureBodyForEnemyScramble(sf);
        // Only the template is swapped here. The body scrambled above and the class of the
        // template drawn first are kept, and the loop writes them over those of the new template.
        if (forcedWeapon != InventoryItemID.Null && !template.IsSuicidal)
        {
            var armed = MainEnemies(enemy => enemy.StartingWeapon == forcedWeapon);
            if (armed.Count == 0)
            {
                Log.Error($"ERROR: game.nonAllocCreatureTemplates.Count is 0: no enemy fights with {forcedWeapon}.");
                // Nobody was made, so the caller must add nothing to the count of enemies.
                return 0;
            }

            template = DrawFrom(armed);
        }

        for (int member = 0; member < members; member++)
        {
            var enemy = NewEnemy(template, cell, isFirst: member == 0);
            (enemy.creatureBodyID, enemy.characterClassID) = (body, characterClass);
            enemy.CurrentBodyWorldPosition = WorldPosition(template.IsZavivu ? cell.PlusY(HeightOfFlyers) : cell);
            if (comesInPairs)
                enemy.SpawnVector = cell.PlusX(member == 0 ? -DistanceInPair : DistanceInPair);
            // A creature takes one key at most. With one key of each colour and a group of two,
            // the first takes the yellow one and stays as rolled, while the second takes the white
            // one and becomes elite.
            if (yellowKeys > 0)
            {
                yellowKeys--;
                enemy.gibIDsToSpawnOnDeath.Add(GibID.Key_Yellow);
            }
            else if (whiteKeys > 0 && !isGuardingKitten) // or the key would lie behind its own door
            {
                whiteKeys--;
                enemy.gibIDsToSpawnOnDeath.Add(GibID.Key_White);
                isElite = true; // and so is the rest of the group
            }

            enemy.isElite = isElite;
            enemy.facingWest = !isGuardingKitten;
            enemy.isGuardingKitten = isGuardingKitten;
            if (isGuardingKitten)
                enemy.aiOverride = CreatureAIOverride.StayStillUntilEnemyIsSeen;
        }

        return members;
    }

    /// <summary>
    /// The first rule that applies wins: challengers, cheat, half or whole fill, weapon, element,
    /// and last the free choice of the ruleset. A filled weapon list therefore hides the list of
    /// elements.
    /// </summary>
    private CreatureTemplate DrawTemplate()
    {
        if (gameMode is { IsEnemyChallenge: true, EnemyChallenge_EnemyCreatureTemplateIDs: { } challengers })
            return CreatureTemplate.Get(DrawFrom(challengers))!;
        if (cheats.forceEnemy.Decides(out var forced))
            return CreatureTemplate.Get(forced)!;
        if (halfFill != null && isTurnOfHalfFill)
        {
            isTurnOfHalfFill = false;
            return halfFill;
        }

        if (wholeFill != null)
            return wholeFill;
        if (fighters is { Count: > 0 })
            return DrawFrom(fighters);
        if (elementalists is { Count: > 0 })
            return DrawFrom(elementalists);
        // A free draw gives the next turn back to halfFill. With no weapon or element list, five
        // draws give fill, free, fill, free, fill.
        isTurnOfHalfFill = true;
        return ruleset.GetRandomDarkCreatureTemplate(sf, roomNumber);
    }

    /// <summary>
    /// ManyElites replaces the usual rule, including its check of the room number. With a minimum
    /// of 2, the first two groups that ask are elite without a roll, and later ones need luck.
    /// </summary>
    private bool RollElite()
    {
        if (room.HasModifier(static modifier => modifier.ManyElites))
            return elites < ruleset.RoomMod_ManyElites_MinimumAmount || sf.LuckyRoll(ruleset.RoomMod_ManyElites_SpawnChance);
        return ruleset.ElitesAreAllowedForRoom(roomNumber) && sf.LuckyRoll(ruleset.RoomGeneration_EliteSpawnChance);
    }

    /// <summary>
    /// The enemy is in the blob before it is returned. CreatureStruct is a class, so what the
    /// caller sets afterwards changes that same enemy.
    /// </summary>
    private CreatureStruct NewEnemy(CreatureTemplate template, Vector2 cell, bool isFirst)
    {
        var enemy = new CreatureStruct
        {
            creatureTemplateID = template.id,
            creatureBodyID = template.creatureBodyID,
            characterClassID = template.characterClassID,
            factionID = FactionID.Dark,
            level = run.roomNumberEnemiesLastLeveledUpIn,
            facingWest = true,
            spawnType = isFirst ? CreatureSpawnType.Regular : CreatureSpawnType.Extra,
            SpawnVector = cell,
            CurrentBodyWorldPosition = WorldPosition(cell),
        };
        blob.creatureStructs.Add(enemy);
        return enemy;
    }

    private Vector2 WorldPosition(Vector2 cell) => SpawnVector.ToWorldPositionWithTiltApplied(cell, tiltedAngle);

    /// <summary>A key that nobody carries lies on the floor, or the room could not be left.</summary>
    private void LayDownKeysThatAreLeft()
    {
        // Keys are left when too few creatures could take one, as when a guard is the only enemy
        // and the white key is not for him.
        for (; yellowKeys > 0; yellowKeys--)
            LayDown(GibID.Key_Yellow);
        for (; whiteKeys > 0; whiteKeys--)
            LayDown(GibID.Key_White);

        void LayDown(GibID keyID)
        {
            // Once the floors are used up, the leftmost one serves for each key that remains.
            var cell = room.leftmostSpawnableVector;
            if (room.spawnableVectors.Count > 0)
            {
                cell = room.spawnableVectors[0];
                room.spawnableVectors.RemoveAt(0);
            }

            blob.AddKey(keyID, cell, tiltedAngle);
        }
    }

    private void PlaceMinorEnemies()
    {
        var flyers = ruleset.MinorEnemies;
        // If the factor were 0.25, room 10 would get floor(2.5) = 2, or the ruleset's maximum if
        // that is lower. A result of 0 in early rooms ends the method below.
        int limit = Math.Min(
            (int)MathF.Floor(ruleset.RoomGeneration_MaximumMinorEnemiesDivisionFactor * roomNumber), ruleset.RoomGeneration_MaximumMinorEnemiesAllowed);
        if (limit < 1 || flyers.Length == 0)
            return;
        int members = run.EnemyShouldSpawnInPairs(EnemyType.Zavivu) ? 2 : 1;
        foreach (var cell in room.wallVectors)
        {
            // The cell beneath must be dug as well, so these start above the floor and take no
            // floor cell from anything else.
            if (!room.wallVectors.Contains(cell.PlusY(-1f)) || !sf.LuckyRoll(ruleset.RoomGeneration_MinorEnemySpawnChance))
                continue;
            var template = CreatureTemplate.Get(DrawFrom(flyers))!;
            for (int member = 0; member < members; member++)
                NewEnemy(template, cell, isFirst: member == 0);
            CountEnemies(1);
            // The limit counts places, not creatures: a limit of 3 allows 6 of them when they come
            // in twos.
            if (--limit == 0)
                return;
        }
    }
}
