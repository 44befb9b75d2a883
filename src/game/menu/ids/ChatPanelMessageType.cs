/*
 * Sorts the messages of the chat panel by kind, from players' words to trades; unset is Null.
 */
namespace Cindervale;

public enum ChatPanelMessageType : byte
{
    Null = 0,
    PlayerMessage = 1,
    ServerMessage = 2,
    LevelUp = 3,
    System = 4,
    Controller = 5,
    System_Minimal = 6,
    SimpleItemAcquired = 7,
    RewardAcquired = 8,
    ItemPurchasedOrSold = 9,
    PlayerCustomEmote = 10,
}
