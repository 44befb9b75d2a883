/*
 * Decides whether a mark appears and which one, then puts an idle or new Decal into the current
 * room. The CreateDecal that picks at random rolls against the group's chance and hands on to the
 * one that takes an ID, which doesn't roll. Both ask Refusal first, so the player's options hold
 * either way. The Database part declares the groups and leads from a DecalID back to its group, so
 * that a mark known only by its ID can be made again.
 */
using static Cindervale.DecalID;

namespace Cindervale;

/// <summary>Marks of one kind.</summary>
/// <param name="decalType">What the player can switch off.</param>
/// <param name="chanceToCreateDecal">From 0 to 1, for each time that somebody asks.</param>
/// <param name="isPuddle">Lies on the floor, and splashes.</param>
/// <param name="templates">With their pictures.</param>
public sealed class DecalGroup(DecalType decalType, float chanceToCreateDecal, bool isPuddle, params (DecalID ID, string Picture)[] templates)
    : CinderClass, IShared
{
    public DecalType decalType { get; } = decalType;
    public bool isPuddle { get; } = isPuddle;
    public readonly (DecalID ID, string Picture)[] templates = templates;

    public bool IsBloody => decalType == DecalType.Blood;

    /// <summary>A mark, if the player wants to see such things and luck has it.</summary>
    public Decal? CreateDecal(Vector2 position, out DecalResult result)
    {
        // Unknown means that no option objects. If the roll below fails, the caller gets null
        // together with Unknown, which tells bad luck from a refusal.
        result = Refusal;
        var chance = game.seedFactory_generic;
        // A roll above the chance gives nothing: with 0.75, a roll of 0.8 ends here and one of 0.6
        // goes on. A chance of 1 can't fail, as no roll exceeds it.
        if (result != DecalResult.Unknown || chance.GetRandomFloat(0f, 1f) > chanceToCreateDecal)
            return null;
        return CreateDecal(templates[chance.GetRandomInt(0, templates.Length)].ID, position, chance.GetRandomFloat(0f, 360f), 1f, out result);
    }

    /// <summary>A certain one, as it was or as it must lie.</summary>
    public Decal? CreateDecal(DecalID id, Vector2 position, float zRotation, float xScale, out DecalResult result)
    {
        // Asked here as well, because callers such as Decal.CreatePuddleAtPositionIfNeeded come
        // straight to this overload with an ID.
        result = Refusal;
        if (result != DecalResult.Unknown)
            return null;
        game.dungeonRoom.MakeRoomForDecal(isPuddle);
        // Idle marks serve all groups but are split by isPuddle, since Decal.Make gives a collider
        // to puddles only. With none idle, a new one is made.
        var decal = game.IdleDecals(isPuddle).Take() ?? Decal.Make(isPuddle);
        // Appear also stores this group in the mark, which ReturnToGroup needs to find the right
        // idle list.
        decal.Appear(this, id, PictureOf(id), position, zRotation, xScale);
        result = DecalResult.DecalCreatedOkay;
        return decal;
    }

    /// <summary>
    /// An ID without a template falls back to the first picture, so templates must not be empty.
    /// BloodFloor, for one, belongs to the blood puddles but isn't among their templates, and is
    /// drawn as blood_puddle_a.
    /// </summary>
    private Picture PictureOf(DecalID id)
    {
        foreach (var (template, picture) in templates)
        {
            if (template == id)
                return Pictures.Get(picture);
        }

        return Pictures.Get(templates[0].Picture);
    }

    /// <summary>
    /// Read afresh on each call, so a changed option counts from the next mark on.
    /// DecalType.Generic matches no case and is never refused.
    /// </summary>
    private DecalResult Refusal => decalType switch
    {
        DecalType.ScorchMark when app.options.bullshotMode.IsEnabled => DecalResult.NullBecauseBullshotModeIsEnabled,
        DecalType.Blood when !app.options.blood.IsEnabled => DecalResult.NullBecauseBloodIsDisabled,
        _ => DecalResult.Unknown,
    };
}

public partial class Database
{
    public readonly DecalGroup decalGroup_bloodSplats = new(
        DecalType.Blood, 0.75f, isPuddle: false,
        (BloodSplat_01, "decal/blood_splat_a"), (BloodSplat_02, "decal/blood_splat_b"), (BloodSplat_03, "decal/blood_splat_c"),
        (BloodSplat_04, "decal/blood_splat_d"), (BloodSplat_05, "decal/blood_splat_e"), (BloodSplat_06, "decal/blood_splat_f"));

    public readonly DecalGroup decalGroup_bloodPuddles = new(
        DecalType.Blood, 0.5f, isPuddle: true, (BloodPuddle_01, "decal/blood_puddle_a"), (BloodPuddle_02, "decal/blood_puddle_b"),
        (BloodPuddle_03, "decal/blood_puddle_c"));

    public readonly DecalGroup decalGroup_poisonPuddles = new(
        DecalType.Generic, 1f, isPuddle: true, (PoisonPuddle_01, "decal/poison_puddle_a"), (PoisonPuddle_02, "decal/poison_puddle_b"),
        (PoisonPuddle_03, "decal/poison_puddle_c"));

    /// <summary>
    /// ScorchMark_04 is left to decalGroup_scorchMarks_always, so a random pick from this group
    /// can't yield it.
    /// </summary>
    public readonly DecalGroup decalGroup_scorchMarks = new(
        DecalType.ScorchMark, 0.7f, isPuddle: false, (ScorchMark_01, "decal/scorch_mark_a"), (ScorchMark_02, "decal/scorch_mark_b"),
        (ScorchMark_03, "decal/scorch_mark_c"));

    public readonly DecalGroup decalGroup_arrowBlades = new(
        DecalType.Generic, 1f, isPuddle: false, (ArrowStump_01, "decal/arrow_stump_a"), (ArrowStump_02, "decal/arrow_stump_b"),
        (ArrowStump_03, "decal/arrow_stump_c"));

    public readonly DecalGroup decalGroup_stunBombSplats = new(DecalType.Generic, 1f, isPuddle: false, (DecalID.StunBombSplat, "decal/stun_bomb_splat"));

    /// <summary>To which a saved mark belongs; null for what belongs to the look of a room.</summary>
    public DecalGroup? GetDecalGroup(DecalID id) => id switch
    {
        <= BloodSplat_06 => decalGroup_bloodSplats,
        <= BloodFloor => decalGroup_bloodPuddles,
        <= PoisonPuddle_03 => decalGroup_poisonPuddles,
        ScorchMark_04 => decalGroup_scorchMarks_always,
        <= ScorchMark_04 => decalGroup_scorchMarks,
        DecalID.StunBombSplat => decalGroup_stunBombSplats,
        <= ArrowStump_03 => decalGroup_arrowBlades,
        _ => null,
    };

    /// <summary>Of what leaves one whatever happens: large explosions.</summary>
    public readonly DecalGroup decalGroup_scorchMarks_always = new(DecalType.ScorchMark, 1f, isPuddle: false, (ScorchMark_04, "decal/scorch_mark_d"));
}

/// <summary>
/// Only DecalCreatedOkay comes with a mark; CreateDecal returns null with the others.
/// </summary>
public enum DecalResult : byte
{
    Unknown = 0,
    DecalCreatedOkay = 1,
    NullBecauseBloodIsDisabled = 2,
    NullBecauseBullshotModeIsEnabled = 3,
}
