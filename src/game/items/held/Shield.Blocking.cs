namespace Cindervale;

// What is seen, heard and remembered when a shield holds.
public sealed partial class Shield
{
    private const float OutsideOwner = 0.9f; // units from his middle
    private const float LoudnessOfBlade = 0.7f;
    private static readonly Vector2 wordAbove = new(-0.4f, 1.35f); // units from the middle of whoever holds it, away from the blow

    /// <param name="damageNegated">0 if the hit would have done nothing anyway.</param>
    /// <param name="attacker">Null for traps and whatever else nobody aims.</param>
    /// <param name="weapon">What it was shot or thrown with; null likewise.</param>
    /// <param name="isBlast">It strikes the whole shield at once.</param>
    public void OnBlockedDamage(uint damageNegated, Creature? attacker = null, WeaponRow? weapon = null, bool isBlast = false)
    {
        Hold(damageNegated, attacker, isBlast ? ShieldAnswer.toBlast : ShieldAnswer.ToShot(weapon, IsGreat(attacker)), WeightOf(weapon, attacker));
        if (creature is not { BelongsToAPlayer: true, body: { } body } owner || attacker is not { CurrentWeapon: RangedWeapon, body: { } shooter } || !shooter.Exists())
            return;
        if (Vector2.Distance(body.CenterPointPosition, shooter.CenterPointPosition) >= attacker.ai.ThrownBackWithin)
        {
            attacker.ai.OnShotStopped();
        }
        else
        {
            shooter.motion.BeParried(body.CenterPointPosition.X);
            attacker.ai.OnBladeStopped(owner); // he strikes with it as others do with a blade
        }
    }

    /// <summary>It throws back the blade and whoever strikes with it. That takes strength, and it is its owner's turn.</summary>
    public void StopBlade(in DamageBlob blow, Creature attacker, Weapon blade)
    {
        float weight = WeightOf(blade.row, attacker, blow.Blow.weight);
        Hold(blow.amount, attacker, ShieldAnswer.ToBlade(weight), weight);
        db.meleeWeaponHitBlockSoundProfile.PlaySofter(LoudnessOfBlade, blade.row.PitchOfHits);
        if (creature is not { body: { } body } owner)
            return;
        attacker.body?.glider.Hold(StopOf(weight));
        attacker.ai.OnBladeStopped(owner);
        if (attacker.body is { } great && great.Exists())
            body.BeThrownOffBlade(great);
    }

    private void Hold(uint damageNegated, Creature? attacker, ShieldAnswer answer, float weight)
    {
        if (attacker is { ai.Enabled: true })
            attacker.ai.OnStruckSomebody();
        if (creature is not { body: { } body } owner || !owner.Exists())
            return;
        if (attacker != null)
            owner.WinTurn();
        if (damageNegated > 0) // never on the face of whoever struck
        {
            var above = body.CenterPointPosition + wordAbove * new Vector2(body.IsFacingWest ? -1f : 1f, 1f);
            game.floatingTextFactory.CreateFloatingText(above, FloatingTextProfile.all["shieldBlocked"], GetString("FloatingText_Blocked"), victim: owner.NetID);
        }

        ShowWeight(owner, body, answer, weight * answer.part);
        if (owner.player.Exists())
            game.account.OnBlockedDamage(game.currentGameStruct.gameModeID);
        if (damageNegated > 0 && owner.creatureStruct is { GameStruct: { } run } record)
            record.journal?.RecordEvent_BlockedIncomingDamage(run.CurrentRoomNumber, damageNegated);
    }

    /// <summary>A blow has come from the side that it leaves open, or has wounded a hero: one sees its way.</summary>
    public static void ShowWayPast(CreatureBody owner, Vector2 from, float size = 1f)
    {
        var centre = owner.CenterPointPosition;
        var way = Projectile.GetDirection(from, centre);
        if (way == Vector2.Zero)
            return;
        game.particles.Play("getsPastShield", centre - way * OutsideOwner, mirrored: way.X < 0f, size, climb: Turn.AngleOf(new Vector2(MathF.Abs(way.X), way.Y)));
    }

    public void DoOnBlockedLightningBoltCosmeticEffects()
    {
        game.particles.Play("shieldHoldsLightning", Object.Position);
        db.electricityHitSoundProfile.PlaySoundEffect();
        db.decalGroup_scorchMarks.CreateDecal(Object.Position, out _);
    }
}

public partial class Database
{
    public readonly SoundEffectProfile shieldSound_raise = new("shield_raise");
    public readonly SoundEffectProfile shieldSound_lower = new("shield_lower");
    public readonly SoundEffectProfile shieldSound_block = new("shield_block");
    public readonly SoundEffectProfile shieldSound_takesWeight = new("shield_takes_weight");
}
