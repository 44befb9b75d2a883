namespace Cindervale;

// What rescued kittens bring.
public partial class GameStruct
{
    private const int KittensOfARun = TotalKittenShelves;
    private const int HeartsOfHealing = 7; // for each hero

    public int TotalBlessingsAcquired => acquiredBlessings.Count;

    /// <summary>Another one after each blessing.</summary>
    [NotSaved] public int BlessingsVersion { get; private set; } = Versions.Next();

    public bool PlayersHaveReceivedBlessing(BlessingID blessingID) => blessingID != BlessingID.Null && acquiredBlessings.Contains(blessingID);

    /// <summary>Each blessing comes once.</summary>
    /// <param name="blessing">Of the kitten that was rescued.</param>
    /// <param name="modifiedShelf">The kitten's place in the home room, or <see cref="KittenShelfStruct.empty"/> if nothing changed there.</param>
    public void ReceiveBlessing(Blessing blessing, out KittenShelfStruct modifiedShelf)
    {
        modifiedShelf = KittenShelfStruct.empty;
        if (acquiredBlessings.Contains(blessing.ID))
            return;
        acquiredBlessings.Add(blessing.ID);
        BlessingsVersion = Versions.Next();
        RecalculatePlayers(AlterantRebuildFilter.empty);

        if (blessing.ShouldBeAddedToEnemyCreatures)
        {
            foreach (var creature in netIDDatabase.GetCreatureStructsForDungeonRoom(currentDungeonRoomNetID))
            {
                if (creature.factionID == FactionID.Dark)
                    creature.QueueAlterantsForRebuilding(AlterantRebuildFilter.empty);
            }
        }
        else
        {
            if (device is not { isOnline: true })
                session?.LogAction(SessionActionID.RescuedKitten);
            if (blessing.HealPartyOnReceivedBlessing && game?.GetFirstActiveHumanPlayer() != null)
                HealParty(removeBadDebuffs: false, emitHearts: true, happensEverywhere: true);
        }

        modifiedShelf = GiveKittenItsLook(blessing.ID);
        if (acquiredBlessings.Count == KittensOfARun)
            game?.account.OnPerformedOneOffTask(TaskID.OneOff_Rescue9Kittens, gameModeID);
    }

    /// <summary>All that a kind soul can do for everybody who still stands.</summary>
    /// <param name="removeBadDebuffs">Poison and the like.</param>
    /// <param name="emitHearts">Above each.</param>
    /// <param name="happensEverywhere">Each machine does it by itself, and tells of its own heroes.</param>
    public void HealParty(bool removeBadDebuffs, bool emitHearts, bool happensEverywhere = false)
    {
        foreach (var player in netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { } hero)
                continue;
            if (player.player.Exists() && hero.CurrentHealth == 1)
                game.account.OnPerformedOneOffTask(TaskID.OneOff_HealFromLadyC, gameModeID);
            hero.ReceiveHealing(hero.MaxHealth, showFloatingText: false, tellServer: !happensEverywhere || player.player.Exists());
            if (emitHearts && hero.creature is { body: { } body })
                game.particles["heartHealParticles"].Emit(HeartsOfHealing, body.NameLabelWorldPosition);
            hero.HUD?.AnimateFullHealOverlay();
            if (removeBadDebuffs)
                hero.RemoveBadDebuffs();
        }

        db.fullHealGlimmerSoundProfile.PlaySoundEffect();
    }

    private KittenShelfStruct GiveKittenItsLook(BlessingID blessingID)
    {
        for (int i = 0; i < TotalKittenShelves; i++)
        {
            if (kittenShelfStructs[i].blessingID != blessingID)
                continue;
            kittenShelfStructs[i] = new KittenShelfStruct(KittenShelfState.Styled, blessingID, (sbyte)i);
            if (GetKittenOfShelf(i) is { } kitten)
                kitten.kittenStyle = LockedAreaProfile.Get(blessingID)?.kittenStyle ?? kitten.kittenStyle;
            return kittenShelfStructs[i];
        }

        return KittenShelfStruct.empty;
    }
}
