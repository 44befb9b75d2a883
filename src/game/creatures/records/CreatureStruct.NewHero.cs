namespace Cindervale;

// A hero at the beginning of a run.
public partial class CreatureStruct
{
    /// <summary>Files a new hero and ties him to his player. Null if the player has no number yet.</summary>
    public static CreatureStruct? CreateInsertAndLinkNakedCreatureStructForPlayer(
        PlayerStruct playerStruct, CreatureBodyID creatureBodyID, CharacterClassID characterClassID, GameStruct gameStruct)
    {
        if (!playerStruct.netID.HasValue)
        {
            Log.Error("ERROR: playerStruct's netID must be assigned before we can create a basic creatureStruct");
            return null;
        }

        var hero = new CreatureStruct
        {
            creatureTemplateID = CreatureTemplateID.Custom,
            creatureBodyID = creatureBodyID,
            characterClassID = characterClassID,
            factionID = FactionID.Light,
            parentPlayerNetID = playerStruct.netID,
            seedFactory_rewards = new SeedFactory(),
        };
        playerStruct.parentNetIDDatabase!.InsertNewStruct(hero, NetIDType.Master);
        playerStruct.creatureNetID = hero.netID;
        hero.seedFactory_rewards.InitSeedFactory(gameStruct.seedFactory_playerCreatureCreation.GetRandomInt(int.MinValue, int.MaxValue));
        return hero;
    }
}
