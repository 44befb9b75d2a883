#pragma warning disable IDE0060 // What stands in for a neutral body reads nothing yet.

namespace Cindervale;

/// <summary>A loose piece in the room: a part of a body, a coin, a heart.</summary>
public partial class Gib : CinderBehaviour
{
    public virtual bool CanBeCollectedByCreature(Creature creature, CreatureCollectionMethod method) => false;
    public virtual void OnCollectedByCreature(Creature creature) { }
}

/// <summary>What the slain leave behind.</summary>
public static partial class GibFactory
{
    /// <summary>The body bursts into its parts.</summary>
    public static void InstantiateCorpseGibs(Creature creature, Vector2 fromPosition, float extraForceY, NetworkedRoomStructBlob blob)
    {
        Unfinished.Note("bodies burst into their parts");
        Game.Global.particles.Play("bodyBursts", creature.body!.centerPoint.Position);
    }

    public static void CreateTreasure(GibTreasureID treasureID, Vector2 position, Vector2 fromPosition, NetworkedRoomStructBlob blob) =>
        Unfinished.Note("coins and gems in the room");

    public static void CreateSmallHeart(Creature from, Vector2 fromPosition, NetworkedRoomStructBlob blob) => Unfinished.Note("hearts in the room");

    /// <summary>A key or whatever else its record says that it drops.</summary>
    public static void CreateDeathGib(GibID gibID, Creature from, Vector2 fromPosition, NetworkedRoomStructBlob blob) => Unfinished.Note("keys in the room");

    /// <summary>It flies to one player's creature.</summary>
    public static void CreateSoul(Vector2 position, NetID targetCreatureNetID, NetworkedRoomStructBlob blob) => Unfinished.Note("souls in the room");
}
