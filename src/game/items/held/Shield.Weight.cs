namespace Cindervale;

// How heavy it was that a shield has stopped: one sees, hears and feels it, as with a blow that lands. None of it moves a body or takes away a key.
public sealed partial class Shield
{
    private const float ImpactOfAxe = 0.39f, ImpactOfTraps = 0.25f; // see WeaponRow.impact
    private const float MoreOfGreatOnes = 1.25f;
    private const float LeastWeight = 0.4f, MostWeight = 1.5f;
    private const float BeforeIt = 0.3f; // units
    private const float LeastStop = 0.02f, StopForWeight = 0.08f; // seconds: steel in steel, and then both fly apart
    private const float LeastSize = 0.65f, SizeForWeight = 0.4f; // of its light
    private const float KickForWeight = 0.15f, SlopeOfKick = 0.4f; // units by which it throws the picture
    private const float HighestPitch = 1.2f, DeeperForWeight = 0.25f;

    /// <summary>1 for an axe.</summary>
    private static float WeightOf(WeaponRow? weapon, Creature? attacker, float weightOfBlow = 1f) =>
        Math.Clamp((weapon?.impact ?? ImpactOfTraps) / ImpactOfAxe * weightOfBlow * (IsGreat(attacker) ? MoreOfGreatOnes : 1f), LeastWeight, MostWeight);

    private static bool IsGreat(Creature? attacker) => attacker is { IsElite: true } or { IsBoss: true };

    private static float StopOf(float weight) => LeastStop + StopForWeight * weight;

    /// <summary>For as long, the blade rests on it.</summary>
    internal static float StopOf(in DamageBlob blow, Creature attacker) => StopOf(WeightOf(WeaponRow.Get(blow.parentWeaponItemID), attacker, blow.Blow.weight));

    /// <summary>It would only have thrown him back, so it counts as no blow.</summary>
    internal void StandRoar(Creature owner, CreatureBody body) => ShowWeight(owner, body, ShieldAnswer.toBlast, WeightOf(weapon: null, attacker: null));

    private void ShowWeight(Creature owner, CreatureBody body, ShieldAnswer answer, float weight)
    {
        float back = body.IsFacingWest ? 1f : -1f;
        game.particles.Play(answer.moment, Object.Position.PlusX(-back * BeforeIt), mirrored: body.IsFacingWest, size: LeastSize + SizeForWeight * weight);
        if (answer.throwsDust && body.IsGrounded)
            game.EmitDustClouds(body.Object.Position, body);
        body.motion.Withstand(body.Object.Position.X - back, weight, answer.motion);
        body.glider.Hold(StopOf(weight));
        db.shieldSound_block.PlaySofter(loudness: 1f, HighestPitch - DeeperForWeight * weight);
        if (answer.throwsDust)
            db.shieldSound_takesWeight.PlaySofter(MathF.Min(weight, 1f), HighestPitch - DeeperForWeight * weight);
        game.FeelBlow(owner, new Vector2(back, -SlopeOfKick) * (KickForWeight * weight));
        owner.player?.AddVibration_ShieldBlock(weight);
    }
}

/// <summary>What is seen of a shield that holds.</summary>
/// <param name="motion">One of assets/effects/motions.md: how its owner takes it.</param>
/// <param name="moment">One of assets/effects/moments.md.</param>
/// <param name="part">Of the weight of the weapon that he has to bear.</param>
internal sealed record ShieldAnswer(string motion, string moment, float part = 1f)
{
    private const float HeavyFrom = 0.8f;

    public static readonly ShieldAnswer toBlast = new(BodyMotion.DrivenBack, "shieldStopsBlast") { throwsDust = true };
    private static readonly ShieldAnswer toTrap = new("bearsShot", "shieldHolds"), toShot = new("bearsShot", "shieldStopsShot", part: 0.8f);
    private static readonly ShieldAnswer toGreatShot = new(BodyMotion.DrivenBack, "shieldStopsBlow") { throwsDust = true };
    private static readonly ShieldAnswer toLightning = new("bearsLightning", "shieldStopsLightning", part: 1.5f); // it weighs nothing, and shakes him all the same
    private static readonly ShieldAnswer toLightBlade = new("turnsBlade", "shieldTurnsBlade"), toHeavyBlade = new(BodyMotion.DrivenBack, "shieldStopsBlow") { throwsDust = true };

    /// <summary>Both feet slide, and it is heard in the ground.</summary>
    public bool throwsDust { get; private init; }

    /// <param name="weapon">Null for traps.</param>
    /// <param name="isOfGreat">It is as heavy as a blade.</param>
    public static ShieldAnswer ToShot(WeaponRow? weapon, bool isOfGreat) =>
        weapon == null ? toTrap : weapon.itemID == InventoryItemID.Weapon_LightningOrb ? toLightning : isOfGreat ? toGreatShot : toShot;

    public static ShieldAnswer ToBlade(float weight) => weight < HeavyFrom ? toLightBlade : toHeavyBlade;
}
