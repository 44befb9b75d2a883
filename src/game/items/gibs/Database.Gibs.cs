/*
 * Builds the profiles of loose pieces and answers which profile and container belong to an id.
 * Rebuild_Gibs has the body pieces made first, then adds treasure, door debris, glass and weapon
 * parts, with Gem, Key and Debris filling in what their kinds share. Each group passes through
 * AddGibs, which makes its container and files the pieces in dict_gibs and, if flagged, in
 * randomTreasureGibs. The lookups only read these tables and depend on the rebuild having run.
 */
using static Cindervale.GibID;

namespace Cindervale;

// Every loose piece of the game. Those of bodies follow from the parts of their figures.
public partial class Database
{
    /// <summary>
    /// Holds one entry per id: the profile filed first, with the container of its group.
    /// </summary>
    private readonly OrderedMap<GibID, (GibProfile Profile, GibContainer Container)> dict_gibs = new();
    private readonly OrderedMap<CreatureBodyID, GibContainer> corpseGibs = new();
    /// <summary>
    /// Only the coin and the two gems carry the flag that brings them in here.
    /// </summary>
    private readonly List<GibProfile> randomTreasureGibs = [];

    /// <summary>
    /// Not set until Rebuild_Gibs has run, in spite of its type.
    /// </summary>
    public GibContainer gibContainer_treasure = null!;
    private GibContainer[] gibContainers_kittens = [];

    public readonly float heartHopperDuration = 1.1f; // seconds from one hop to the next
    public readonly float heartHopperStrength = 1.6f; // units a second, upwards

    private void Rebuild_Gibs()
    {
        Rebuild_CorpseGibs();
        // No profile says how much gold it is worth: on pickup, Reward asks the ruleset by id. The
        // heart's share comes from its collector, and only the soul brings its own number,
        // soulsValue. A new kind of gold therefore needs a value in the ruleset as well.
        gibContainer_treasure = AddGibs("treasure",
            new(Treasure_GoldCoin_Value1, Treasure, "item/coin")
            {
                gibType = GibType.Gold,
                layer = Layer.Gib_Treasure,
                canBeAddedToDatabaseAsRandomTreasure = true,
                onHitBlockSoundProfile = new("coin_lands"),
                onCollectSoundProfile = new("coin"),
                idleParticles = "idleParticles_treasure",
                onCollectedParticles = "onCollectedParticles_coin",
                onCollected_numberOfParticlesToEmit = 10,
                onCollectedCircleParticle = "onCollectedCircleParticle",
            },
            Gem(Treasure_BlueGem_Value5, "item/gem_blue", "gem"),
            Gem(Treasure_RedGem_Value20, "item/gem_red", "gem_large"),
            new(SmallHeart, Treasure, "item/heart_small")
            {
                gibType = GibType.Heart,
                layer = Layer.Gib_Treasure,
                onHitBlockSoundProfile = new("soft_lands"),
                onCollectSoundProfile = new("heart"),
                onCollectedParticles = "onCollectedParticles_heart",
                onCollected_numberOfParticlesToEmit = 12,
                onCollectedCircleParticle = "onCollectedCircleParticle",
            },
            Key(Key_Yellow, "item/key_yellow"),
            Key(Key_White, "item/key_white"),
            new(GibID.SkullToken, Treasure, "item/skull_token")
            {
                gibType = GibType.SkullToken,
                layer = Layer.Gib_TemporaryItem,
                emitDustCloudsOnGroundCollision = true,
                onHitBlockSoundProfile = new("bone_lands"),
                onCollectSoundProfile = new("skull_token"),
                idleParticles = "idleParticles_treasure",
                pulseParticleSystem = "pulseParticleSystem",
                onCollectedParticles = "onCollectedParticles_key",
                onCollected_numberOfParticlesToEmit = 14,
                onCollectedCircleParticle = "onCollectedCircleParticle",
            },
            new(Soul, static () => new Gib_Soul(), "item/soul_white")
            {
                gibType = GibType.Soul,
                layer = Layer.Gib_Treasure,
                soulsValue = 1,
                onCollectSoundProfile = new("soul"),
                onCollected_numberOfParticlesToEmit = 20,
            });

        // Three pictures serve six ids, each once large and once small, such as stone_chip_a at
        // 1.5 and at 1. The container is not kept here, since GetGibContainer finds it by any of
        // the ids.
        AddGibs("door",
            Debris(DoorGib01, "fx/stone_chip_a", "debris_lands", 1.5f),
            Debris(DoorGib02, "fx/stone_chip_b", "debris_lands", 1.6f),
            Debris(DoorGib03, "fx/wood_chip", "debris_lands", 1.3f),
            Debris(DoorGib04, "fx/stone_chip_a", "debris_lands", 1f),
            Debris(DoorGib05, "fx/stone_chip_b", "debris_lands", 1.1f),
            Debris(DoorGib06, "fx/wood_chip", "debris_lands", 0.9f));
        AddGibs("glass", Debris(GlassShard_01, "fx/glass_shard_a", "debris_lands"));
        // Canister and orb need classes of their own, so they are written out; Debris makes
        // nothing but Gib_Debris.
        AddGibs("weapons",
            Debris(ArrowBlade, "shot/arrow", "debris_lands"),
            Debris(ArrowBlade_Arcane, "shot/arrow_arcane", "debris_lands"),
            Debris(ArrowBlade_Poison, "shot/arrow_poison", "debris_lands"),
            Debris(FlailBall, "weapon/flail_ball", "debris_lands", isRound: true),
            Debris(FlailChainLink, "weapon/flail_link_a", "debris_lands"),
            new(Canister, static () => new Gib_Canister(), "shot/canister") { onHitBlockSoundProfile = new("debris_lands") },
            new(EliteOrb_AttackPower, static () => new EliteOrb(), "item/gem_violet") { isRound = true, onHitBlockSoundProfile = new("debris_lands") });
    }

    private GibContainer AddGibs(string name, params GibProfile[] gibs)
    {
        // The container gets the whole array, repeated ids included, while dict_gibs below keeps
        // the first of each.
        var container = new GibContainer(name, gibs);
        foreach (var gib in gibs)
        {
            if (!dict_gibs.ContainsKey(gib.id)) // the second leg of a body is the same as the first
                dict_gibs.Add(gib.id, (gib, container));
            // Not tied to the check above: a flagged profile with an id already filed would still
            // be listed, and so fill two places in the draw.
            if (gib.canBeAddedToDatabaseAsRandomTreasure)
                randomTreasureGibs.Add(gib);
        }

        return container;
    }

    /// <summary>Null for what does not exist.</summary>
    public GibProfile? GetGibTemplateByID(GibID id) => dict_gibs.TryGetValue(id, out var gib) ? gib.Profile : null;

    /// <summary>Who lends out such pieces.</summary>
    public GibContainer? GetGibContainer(GibID id) => dict_gibs.TryGetValue(id, out var gib) ? gib.Container : null;

    /// <summary>
    /// Each read draws again from the generic random source, so keep the result if it is needed
    /// twice. The index has to stay between 0 and Count - 1, which an empty list cannot offer.
    /// </summary>
    public GibProfile RandomTreasureGibTemplate => randomTreasureGibs[game.seedFactory_generic.GetRandomInt(0, randomTreasureGibs.Count)];

    #region Kinds

    /// <summary>
    /// Handed over as a method, not called here: the profile gets a way to make pieces, and each
    /// call makes a new one.
    /// </summary>
    private static Gib_Treasure Treasure() => new Gib_Treasure();

    private static GibProfile Gem(GibID id, string picture, string sound) => new(id, Treasure, picture)
    {
        gibType = GibType.Gold,
        layer = Layer.Gib_Treasure,
        canBeAddedToDatabaseAsRandomTreasure = true,
        onHitBlockSoundProfile = new("coin_lands"),
        onCollectSoundProfile = new(sound),
        idleParticles = "idleParticles_gem",
        onCollectedParticles = "onCollectedParticles_gem",
        onCollected_numberOfParticlesToEmit = 12,
        onCollectedCircleParticle = "onCollectedCircleParticle",
    };

    /// <summary>
    /// Without the random flag, a key is not drawn by RandomTreasureGibTemplate.
    /// </summary>
    private static GibProfile Key(GibID id, string picture) => new(id, Treasure, picture)
    {
        size = 1.3f, // nobody gets on without it
        layer = Layer.Gib_TemporaryItem,
        emitDustCloudsOnGroundCollision = true,
        onHitBlockSoundProfile = new("coin_lands"),
        idleParticles = "idleParticles_treasure",
        pulseParticleSystem = "pulseParticleSystem",
        onCollectedParticles = "onCollectedParticles_key",
        onCollected_numberOfParticlesToEmit = 14,
    };

    private static GibProfile Debris(GibID id, string picture, string sound, float size = 1f, bool isRound = false) =>
        new(id, static () => new Gib_Debris(), picture) { onHitBlockSoundProfile = new(sound), size = size, isRound = isRound };

    #endregion
}
