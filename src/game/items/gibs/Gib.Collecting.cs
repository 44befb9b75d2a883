/*
 * Pays out a collected piece and takes it out of the room. OnCollectedByCreature lets Reward pay
 * by gibType, then plays sound and sparks, calls the hook of the kind, and at last drops the
 * record and returns the piece. Receivers settles whether the collector alone or the living
 * friends on the couch get gold and healing.
 */
namespace Cindervale;

// What a creature gets for a piece that it collects.
public abstract partial class Gib
{
    public virtual bool CanBeCollectedByCreature(Creature creature, CreatureCollectionMethod method) => false;

    protected virtual void _OnCollectedByCreature(Creature creature) { }
    protected virtual bool EmitOnCollectedParticlesFromProfileIfAvailable => true;

    public void OnCollectedByCreature(Creature creature)
    {
        // If the collector is gone, nobody is paid, but the piece is still removed below.
        if (creature.Exists())
        {
            Reward(creature, creature.creatureStruct);
            profile.onCollectSoundProfile?.PlaySoundEffect();
            if (EmitOnCollectedParticlesFromProfileIfAvailable)
            {
                if (profile.onCollectedParticles is { } sparks)
                    game.particles[sparks].Emit(profile.onCollected_numberOfParticlesToEmit, CenterPoint);
                if (profile.onCollectedCircleParticle is { } circle)
                    game.particles[circle].Emit(1, CenterPoint);
            }

            _OnCollectedByCreature(creature);
            // Has to come before the removal, as it copies picture, place and size from the
            // sprite.
            if (profile.gibType is GibType.Gold or GibType.Heart)
                CollectedPiece.Show(spriteRenderer, creature);
        }

        RemoveFromNetIDDatabaseAndReturnToPool();
    }

    private void Reward(Creature creature, CreatureStruct collector)
    {
        var run = game.currentGameStruct;
        switch (profile.gibType)
        {
            case GibType.Gold:
                uint gold = run.Ruleset.GetGibTreasureGoldValue((GibTreasureID)id);
                // The collector's GoldFind is added once, before sharing, so each receiver gets
                // the same amount.
                if (run.Ruleset.GoldDropCalculation == GoldDropCalculation.Vanilla_Random)
                    gold = gold.Plus(collector.AlterantTracker[CoreAttributeID.GoldFind]);
                foreach (var receiver in Receivers(collector, run.Ruleset.CouchCoop_GoldCollectedIsGivenToEveryPlayer))
                    receiver.IncreaseGold(gold);
                break;
            case GibType.Heart:
                if (run.CurrentDungeonRoomStruct is { } room)
                    collector.journal?.RecordEvent_CollectedHeart(room.roomNumber);
                float share = collector.AlterantTracker.HeartHealAsFloat;
                foreach (var receiver in Receivers(collector, run.Ruleset.CouchCoop_HeartsCollectedHealEveryPlayer))
                    receiver.RecoverPercentageOfHealth(share, showFloatingText: true, tellServer: creature.IsControlledByDevice);
                break;
            case GibType.Soul:
                // When Decide returns true, the souls are not added here.
                if (!Others.Decide(Network.message_increaseSoulsForCreature, new(collector.netID, profile.soulsValue)))
                    collector.IncreaseSouls(profile.soulsValue, run);
                break;
            case GibType.SkullToken:
                // Belongs to the account, not to the creature that collected it, and is committed
                // to disk at once.
                game.account.skullTokens.quantity++;
                game.account.CommitAccountToDisk();
                break;
        }
    }

    /// <summary>
    /// One list serves each call, so a result holds only until the next; calling Receivers inside a
    /// loop over it would break that loop.
    /// </summary>
    private static readonly List<CreatureStruct> receivers = [];

    /// <summary>Friends on one couch share; the dead get nothing that somebody else picks up.</summary>
    private static List<CreatureStruct> Receivers(CreatureStruct collector, bool areShared)
    {
        receivers.Clear();
        // Alone, the collector is paid without the check for IsAlive that friends must pass.
        if (!areShared || !game.IsCouchCoop)
        {
            receivers.Add(collector);
            return receivers;
        }

        foreach (var player in game.currentGameStruct.netIDDatabase.playerStructs.Values)
        {
            if (player.CreatureStruct is { IsAlive: true } friend)
                receivers.Add(friend);
        }

        return receivers;
    }
}
