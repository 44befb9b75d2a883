namespace Cindervale;

// What this machine tells from time to time because nobody else would notice.
public sealed partial class RelayClient
{
    // Seconds.
    private const float BetweenLooksAtPlace = 0.8f;
    private const float BetweenReportsOfDeeds = 2f;

    private readonly Timer placeTimer = new();
    private Vector2 lastPlace;
    private bool owesPlace;
    private readonly Timer deedsTimer = new();
    private JournalPage deedsToldLast;
    private readonly HashSet<NetID> movingGibs = [];

    public override void Frame()
    {
        base.Frame();
        if (!device.isOnline || !game.PlayerIsRompingThroughDungeon)
            return;
        if (game.GetFirstActiveHumanPlayer() is { creature: { body: { } body } hero } && hero.Exists())
        {
            ReportDeeds(hero.creatureStruct);
            ReportPlace(hero, body.Object.Position);
        }

        if (device.IsHostOrCaptain)
            ReportThingsThatCameToRest();
        LetGoOfWhatIsGone();
    }

    /// <summary>
    /// Whoever comes down on a corner may slip off its other side on the screens of his friends, so he tells them where he has come to rest. Whoever has fallen
    /// may still be pushed about, and tells it also meanwhile: they must find him.
    /// </summary>
    private void ReportPlace(Creature hero, Vector2 place)
    {
        if (!placeTimer.IsDone || game.dungeonRoomTransitioner.IsActiveOrFading)
            return;
        placeTimer.SetNewDuration(BetweenLooksAtPlace);
        bool moves = Vector2.DistanceSquared(place, lastPlace) >= 1e-10f;
        lastPlace = place;
        owesPlace |= moves;
        if (!owesPlace || moves && hero.IsAlive)
            return;
        owesPlace = false;
        Others.Hear(Network.message_setCreaturePosition, new(hero.NetID, place));
    }

    /// <summary>The page of the last room is completed first.</summary>
    private void ReportDeeds(CreatureStruct hero)
    {
        if (!deedsTimer.IsDone || hero.journal is not { } journal)
            return;
        deedsTimer.SetNewDuration(BetweenReportsOfDeeds);
        ReportDeeds(journal, deedsToldLast.roomNumber);
        ReportDeeds(journal, game.currentGameStruct.CurrentRoomNumber);
    }

    private void ReportDeeds(Journal journal, ushort room)
    {
        if (!journal.pages.TryGetValue(room, out var page) || page == deedsToldLast)
            return;
        deedsToldLast = page;
        Others.Hear(Network.message_setJournalPage, new(page));
    }

    /// <summary>A key must lie in the same place for everybody.</summary>
    private void ReportThingsThatCameToRest()
    {
        foreach (var gib in game.currentGameStruct.netIDDatabase.gibStructs.Values)
        {
            if (!gib.isImportant || !gib.gib.Exists() || gib.gib.thisRigidbody is not { } body)
                continue;
            if (body.Velocity != Vector2.Zero)
                movingGibs.Add(gib.netID);
            else if (movingGibs.Remove(gib.netID))
                Others.Hear(Network.message_setGibPosition, new(gib.netID, gib.gib.Object.Position, Vector2.Zero));
        }
    }

    /// <summary>Hands that hold a key which is elsewhere, and potions that are drunk for ever: a word came too late for them.</summary>
    private static void LetGoOfWhatIsGone()
    {
        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is not { creature: { } hero } record || !hero.Exists())
                continue;
            if (hero.GetCreatureState_DrinkingPotion is { timer_entireDuration.IsDone: true })
                hero.RemoveCreatureState(CreatureStateID.DrinkingPotion);
            if (!record.holdingImportantGibNetID.HasValue && hero.instantiatedTemporaryItem.Exists())
                record.UnassignTemporaryItem(showMainItem: !hero.ShieldIsRaised);
        }
    }
}
