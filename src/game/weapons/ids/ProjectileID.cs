/*
 * Numbers the kinds of projectile. A WeaponElement given none holds Null, which
 * WeaponRow.LaunchesProjectiles takes as launching nothing. The numbers follow no grouping:
 * variants of one name can lie far apart.
 */
namespace Cindervale;

public enum ProjectileID : ushort
{
    Null = 0,
    Fireball_Fire = 1,
    ArrowBlade = 2,
    StunBomb = 3,
    Canister = 4,
    Fireball_Poison = 5,
    Grenade = 6,
    Firewave_Fire = 7,
    Firewave_Poison = 8,
    Fireball_Arcane = 9,
    Firewave_Arcane = 10,
    Boomerang = 11,
    ArrowBlade_Arcane = 12,
    ArrowBlade_Poison = 13,
    DarkEruptionBolt = 14,
    MasterBeamSwirl = 15,
    Boomerang_Poison = 16,
    Leaf = 17,
    Temperament = 18,
    PorcupineQuill = 19,
    Grenade_Lightning = 20,
    Grenade_Poison = 21,
    DarkEruptionBolt_AlternateLook = 22,
}
