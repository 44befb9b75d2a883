/*
 * Builds a showroom that grows downwards from its entrance. Exhibition keeps a cursor of row and
 * column: Descend digs the shaft deeper and returns the column to its side, NextPlace opens the
 * next cell to the right, and the Show methods put something there. The sections of Fill therefore
 * depend on their order, each starting where the one before it stopped. Afterwards the blob is
 * imported, the creatures are armed and the doors of the room unlocked.
 */
namespace Cindervale;

/// <summary>Everything there is, in one place, for those who build the game: a shaft with a row of exhibits at every other cell.</summary>
public sealed class DungeonRoomProfile_SuperSecretDevRoom_Treasure() : DungeonRoomProfile(DungeonRoomID.SuperSecretDevRoom_Treasure)
{
    public override bool ShouldContainEasternDoor => false;

    protected override void _PopulateStructsWithStuff(GameStruct gameStruct, NetworkedRoomStructBlob blob, in DungeonRoomParams roomParams)
    {
        // The blob must be complete before it is imported in the next step.
        new Exhibition(gameStruct, blob, roomParams.roomNumber).Fill();
        gameStruct.netIDDatabase.ImportRoomBlob(blob, out _);
        foreach (var creature in blob.creatureStructs)
            creature.CreateInsertAndEquipStartingWeaponStruct();
        // Finds the doors by room number through the database, so the room has to be imported
        // before.
        gameStruct.netIDDatabase.UnlockAllDoorsForRoom(roomParams.roomNumber);
    }

    private sealed class Exhibition(GameStruct run, NetworkedRoomStructBlob blob, ushort roomNumber) : CinderClass
    {
        private const float Shaft = 3f; // its column

        /// <summary>
        /// The common base of all loot shown here. Each exhibit takes a copy by "with" and forces
        /// only what it wants to show; the rest, such as luck and source, stays the same.
        /// </summary>
        private readonly LootRollParams anyLoot = new(LootSource.RegularChest, roomNumber, blob.roomStruct.HasModifier(static modifier => modifier.LovelyLoot))
        {
            luckChance = run.AverageLuckForParty,
        };

        /// <summary>
        /// Depth of the shaft so far: begins at 0 and only ever sinks.
        /// </summary>
        private float row;
        /// <summary>
        /// The next free cell in the current row, counted from the one beside the shaft, 4.
        /// </summary>
        private float column;

        public void Fill()
        {
            blob.AddNumbered(new CorridorStruct(DungeonRoomObjectID.CorridorWest, Vector2.Zero));
            blob.Add(DungeonRoomObjectID.SpawnPoint, 1f, 0f);
            blob.OpenRow(0f, 1f, Shaft);
            // Set by hand because the first weapon is shown in the entrance row, without a Descend
            // that would do it.
            column = Shaft + 1f;
            foreach (var (i, weapon) in run.Ruleset.WeaponPool_ItemProfiles.Index())
            {
                // Each further weapon gets a row of its own; all its elements share that row, one
                // after the other.
                if (i > 0)
                    Descend(2);
                foreach (var pair in weapon.itemNameElementPairs)
                    ShowInEveryQuality(anyLoot with { forceItemProfile = weapon, forceElementID = pair.elementID });
            }

            Descend(2);
            foreach (var curse in Curse.All)
            {
                // Half of them lie there without their curse.
                var profile = run.Ruleset.GetRandomOfferingGroup(run.seedFactory_itemRolling).GetRandomOfferingProfile(run.seedFactory_itemRolling);
                // The coin is tossed with the game's generic stream, while the offering itself was
                // drawn from the run's stream for items.
                var offering = new OfferingStruct(profile.offeringID, game.seedFactory_generic.LuckyRoll(50) ? CurseID.Null : curse.ID, hasBeenUsed: false);
                blob.Add(new PedestalStruct(NextPlace(), offering, NetID.zero, maskCurse: false));
            }

            Descend(2);
            // Divine is included. The loop steps through the numbers of the enum, so the
            // intensities have to follow each other without gaps.
            for (var intensity = VesselIntensity.Weak; intensity <= VesselIntensity.Divine; intensity++)
                Show(anyLoot with { rollVessels = true, forceVesselIntensity = intensity, allowVesselExtensions = false });

            Descend(2);
            foreach (var extension in VesselExtension.All)
            {
                // The bound is one past Divine, so that Divine is among the draws.
                var intensity = (VesselIntensity)game.seedFactory_generic.GetRandomInt((int)VesselIntensity.Weak, (int)VesselIntensity.Divine + 1);
                Show(anyLoot with { rollVessels = true, forceVesselIntensity = intensity, forceVesselExtensionID = extension.id });
            }

            foreach (var shield in run.Ruleset.ShieldPool_ItemProfiles)
            {
                Descend(2);
                ShowInEveryQuality(anyLoot with { forceItemProfile = shield, initialRoomNumber = 1 });
            }

            foreach (var chamber in LockedAreaProfile.All)
            {
                Descend(2);
                // The chamber gets the shaft cell of the current row as its position. The cursor
                // does not learn how much room it takes.
                chamber.CreateLockedArea(new Vector2(Shaft, row), run, blob, out _, out _);
            }

            // These come from the default ruleset, whereas weapons, offerings and shields above
            // come from that of the run.
            foreach (var template in Ruleset.Default.AllEnemies)
                ShowCreature(template);
        }

        /// <summary>
        /// Opens every shaft cell on the way. From row 0, Descend(2) opens -1 and -2 and leaves the
        /// cursor at -2, so that row -1 stays solid beside the shaft and separates two rows of
        /// exhibits.
        /// </summary>
        private void Descend(int cells)
        {
            for (; cells > 0; cells--)
                blob.roomStruct.AddWallVector(new Vector2(Shaft, --row));
            column = Shaft + 1f;
        }

        /// <summary>
        /// Each call uses up a cell and opens it, so it may be called just once for an exhibit: in
        /// a fresh row it gives x 4, then 5, then 6.
        /// </summary>
        private Vector2 NextPlace()
        {
            var cell = new Vector2(column++, row);
            blob.roomStruct.AddWallVector(cell);
            return cell;
        }

        /// <summary>All rarities of the lowest tier, then the highest rarity of all others.</summary>
        private void ShowInEveryQuality(LootRollParams loot)
        {
            // Relies on the order of both lists, lowest tier first and highest rarity last. Four
            // rarities and three tiers would make 4 + 2 = 6 chests.
            foreach (var rarity in Rarity.All)
                Show(loot with { forceRarityTierComboID = RarityTierCombo.Of(ItemTier.All[0].id, rarity.id).comboID });
            foreach (var tier in ItemTier.All.Skip(1))
                Show(loot with { forceRarityTierComboID = RarityTierCombo.Of(tier.id, Rarity.All[^1].id).comboID });
        }

        private void Show(in LootRollParams loot)
        {
            // The place is taken before the outcome is known: if no chest comes back, its cell
            // stays open and empty and the next exhibit stands one further on.
            if (LootFactory.CreateTreasureChestStructWithRandomItem(run.netIDDatabase, run.seedFactory_itemRolling, NextPlace(), loot) is not { } chest)
                return;
            // Opened before it is added, so that it enters the room as an open chest.
            chest.chestState = TreasureChestState.Open;
            blob.Add(chest);
        }

        /// <summary>Each waits at the end of a crooked passage, so that one is met at a time.</summary>
        private void ShowCreature(CreatureTemplate template)
        {
            // Three cells, because a passage takes two rows. At row -10 it runs through x 4 to 6,
            // then on row -11 through x 6 to 9, where the creature waits. The next begins at -13;
            // at -12 it would touch the lower half of this one at x 6.
            Descend(3);
            blob.OpenRow(row, Shaft + 1f, Shaft + 3f);
            blob.OpenRow(row - 1f, Shaft + 3f, Shaft + 6f);
            var creature = blob.AddNpc(template.id, new Vector2(Shaft + 6f, row - 1f), faceWest: true);
            creature.factionID = FactionID.Dark;
            // At least level 1, even while the run's number is still 0; a 7 there gives level 7.
            creature.level = Math.Max((ushort)1, run.roomNumberEnemiesLastLeveledUpIn);
        }
    }
}
