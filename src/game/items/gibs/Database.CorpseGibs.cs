/*
 * Says into which pieces each body breaks. Rebuild_CorpseGibs describes the bodies; AddFigure,
 * AddFlyer and AddKitten turn a picture folder or a fur into profiles, and AddGibs files those and
 * gives back a container. AddBodyGibs then enters that container in corpseGibs under each body id,
 * while kittens are kept in an array by fur. GetGibContainerTemplate reads both, so the rebuild
 * has to run before the first creature is looked up.
 */
using static Cindervale.GibID;

namespace Cindervale;

// Into what a body breaks: its own head, torso and legs. Bodies without pieces of their own share those of their kin; fresh ones always look like whoever lost
// them.
public partial class Database
{
    /// <summary>
    /// Fur numbers 0 to 19 index gibContainers_kittens directly; a new fur needs the next number, a
    /// higher count here and three more ids in GibID.
    /// </summary>
    private const int FurColors = 20;

    private void Rebuild_CorpseGibs()
    {
        AddFigure("hero/cat_beast", Catbeast_Head, Catbeast_TorsoTop, Catbeast_TorsoBottom,
            CreatureBodyID.Catbeast, CreatureBodyID.Dog, CreatureBodyID.MrBigguns, CreatureBodyID.Merchant);
        AddFigure("hero/goat_lord", Goatlord_Head, Goatlord_TorsoMid, Goatlord_TorsoBottom, CreatureBodyID.GoatLord, CreatureBodyID.Rozeradu);
        AddFigure("hero/bandit", Bandit_Head, Bandit_TorsoTop, Bandit_TorsoBottom,
            CreatureBodyID.Bandit, CreatureBodyID.Blacksmith_Vedevare, CreatureBodyID.Blacksmith_Jeremiah, CreatureBodyID.Punisher);
        AddFigure("hero/bushido_girl", BushidoGirl_Head, BushidoGirl_TorsoTop, BushidoGirl_TorsoBottom,
            CreatureBodyID.BushidoGirl, CreatureBodyID.LadyCindervale, CreatureBodyID.Boss_Bushido);
        AddFigure("hero/ghoul", Ghoul_Head, Ghoul_TorsoTop, Ghoul_TorsoBottom, CreatureBodyID.Ghoul, CreatureBodyID.Skeleton, CreatureBodyID.TrainingDummy);
        AddFigure("enemy/outlander", Outlander_Head, Outlander_TorsoTop, Outlander_TorsoBottom, CreatureBodyID.Outlander, CreatureBodyID.OldManMazaar);
        AddFigure("enemy/flail_knight", FlailKnight_Head, FlailKnight_TorsoTop, FlailKnight_TorsoBottom,
            CreatureBodyID.FlailKnight, CreatureBodyID.FlailKnight2, CreatureBodyID.Guard);
        AddFigure("enemy/crescent_warrior", CrescentWarrior_Head, CrescentWarrior_TorsoTop, CrescentWarrior_TorsoBottom, CreatureBodyID.CrescentWarrior2);
        AddFigure("enemy/leaper", Leaper_Head, Leaper_TorsoTop, Leaper_TorsoBottom, CreatureBodyID.Leaper, CreatureBodyID.Leaper2, CreatureBodyID.Boss_Raven);
        AddFigure("enemy/flame_lord", RedMage_Head, RedMage_TorsoMid, RedMage_TorsoBottom,
            CreatureBodyID.HydraCultist, CreatureBodyID.Wisp, CreatureBodyID.Boss_Wisp, CreatureBodyID.Boss_Hydra);
        // Written out because the feet have an id each; AddFigure would give both legs the same
        // one.
        AddBodyGibs("enemy/fire_mage",
            [
                Part(FireMage2_Head, "enemy/fire_mage/head", PuppetPart.Head), Part(FireMage2_TorsoTop, "enemy/fire_mage/torso", PuppetPart.Torso),
                Part(FireMage2_Foot1, "enemy/fire_mage/leg", PuppetPart.Leg), Part(FireMage2_Foot2, "enemy/fire_mage/leg", PuppetPart.FarLeg),
            ],
            CreatureBodyID.FireMage2);
        AddFlyer("enemy/zavivu", Zavivu_Head, Zavivu_Body, CreatureBodyID.Zavivu);
        AddFlyer("enemy/golden_zavivu", GoldenZavivu_Head, GoldenZavivu_Body, CreatureBodyID.GoldenZavivu);
        // Three pictures make five pieces: the right scraps are the left ones mirrored.
        AddBodyGibs("enemy/bloat",
            [
                Scrap(Bloat_Head, "head"), Scrap(Bloat_TopRight, "scrap_top", isMirrored: true), Scrap(Bloat_BottomRight, "scrap_bottom", isMirrored: true),
                Scrap(Bloat_BottomLeft, "scrap_bottom"), Scrap(Bloat_TopLeft, "scrap_top"),
            ],
            CreatureBodyID.Bloat);

        gibContainers_kittens = new GibContainer[FurColors];
        for (int i = 0; i < FurColors; i++)
            gibContainers_kittens[i] = AddKitten((KittenFurColorID)i);
        // Serves a kitten body whose fur number is 20 or more, and lets HasRemains, which asks by
        // body id alone, answer for kittens.
        corpseGibs.Add(CreatureBodyID.Kitten, gibContainers_kittens[0]);
    }

    /// <summary>What a body breaks into. Null for a body that leaves nothing.</summary>
    public GibContainer? GetGibContainerTemplate(Creature creature)
    {
        // The fur of a backer's kitten goes before the forced one, which counts only if the backer
        // lookup yields none. The pattern "is var fur" matches whatever comes and just names it; a
        // number of 20 or more falls through to the lookup by body below.
        if (creature is { IsKitten: true, creatureStruct: var kitten }
            && (BackerKitten.Get(kitten.backerKittenNumber)?.furColorID ?? kitten.forceKittenFurColorID) is var fur && (int)fur < FurColors)
        {
            return gibContainers_kittens[(int)fur];
        }

        return creature.body is { } body && corpseGibs.TryGetValue(body.id, out var container) ? container : null;
    }

    internal bool HasRemains(CreatureBodyID body) => corpseGibs.ContainsKey(body);

    private void AddBodyGibs(string name, GibProfile[] gibs, params ReadOnlySpan<CreatureBodyID> bodies)
    {
        // One container for all the bodies named, so a Dog and a Merchant draw on the same pieces
        // as a Catbeast.
        var container = AddGibs(name, gibs);
        foreach (var body in bodies)
            corpseGibs.Add(body, container);
    }

    /// <summary>Robes hide no legs; there an arm flies instead.</summary>
    private void AddFigure(string folder, GibID head, GibID torso, GibID limb, params ReadOnlySpan<CreatureBodyID> bodies)
    {
        var top = Part(head, folder + "/head", PuppetPart.Head);
        var middle = Part(torso, folder + "/torso", PuppetPart.Torso);
        // The pictures decide: with hero/ghoul/leg present, the ghoul gets four pieces, otherwise
        // three with an arm. Both legs carry the limb id, so looking that id up finds the first
        // leg only.
        bool hasLegs = Pictures.Find(folder + "/leg") != null;
        AddBodyGibs(
            folder,
            hasLegs
                ? [top, middle, Part(limb, folder + "/leg", PuppetPart.Leg), Part(limb, folder + "/leg", PuppetPart.FarLeg)]
                : [top, middle, Part(limb, folder + "/arm", PuppetPart.Arm)],
            bodies);
    }

    /// <summary>
    /// The torso id is used twice, as torso and as wing with the same picture; a lookup by id finds
    /// the torso.
    /// </summary>
    private void AddFlyer(string folder, GibID head, GibID torso, CreatureBodyID body) => AddBodyGibs(
        folder,
        [Part(head, folder + "/head", PuppetPart.Head), Part(torso, folder + "/torso", PuppetPart.Torso), Part(torso, folder + "/torso", PuppetPart.Wing)],
        body);

    /// <summary>The coloured ones follow each other in threes.</summary>
    private GibContainer AddKitten(KittenFurColorID fur)
    {
        // Fur 1 starts at PixelKitten_Amber_Head, fur 2 three ids later; fur 3 takes head, torso
        // and tail at 6, 7 and 8 after it. GibID must therefore keep that order without gaps.
        int first = fur == KittenFurColorID.DefaultOrange ? (int)PixelKitten_Head : (int)PixelKitten_Amber_Head + ((int)fur - 1) * 3;
        return AddGibs(fur + " kitten", Piece(0, "head", PuppetPart.Head), Piece(1, "torso", PuppetPart.Torso), Piece(2, "tail", PuppetPart.Tail));

        GibProfile Piece(int index, string part, PuppetPart from) =>
            Part((GibID)(first + index), KittenFur.Get(fur).GetPictureName(part), from, KittenFur.Get(fur).recolouring);
    }

    private static GibProfile Part(GibID id, string picture, PuppetPart part, Recolouring? colors = null) =>
        new(id, static () => new Gib_BodyPart(), picture)
        {
            bodyPart = part,
            isHead = part == PuppetPart.Head,
            colors = colors,
            onHitBlockSoundProfile = new("soft_lands"),
        };

    /// <summary>
    /// Even the head counts as Torso here; isHead alone marks it.
    /// </summary>
    private static GibProfile Scrap(GibID id, string name, bool isMirrored = false) => new(id, static () => new Gib_BodyPart_Bloat(), "enemy/bloat/" + name)
    {
        bodyPart = PuppetPart.Torso,
        isMirrored = isMirrored,
        isHead = id == Bloat_Head,
        onHitBlockSoundProfile = new("soft_lands"),
    };
}
