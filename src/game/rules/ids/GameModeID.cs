/*
 * Numbers the game modes in blocks: general ones from 1, weapon challenges from 1000 and enemy
 * challenges from 2000. Since saves hold the number, a member must keep the one it has, and a new
 * challenge takes an unused one in its block. The order of the menus comes from GameMode.All, not
 * from here.
 */
namespace Cindervale;

/// <summary>Saved in runs and high scores.</summary>
public enum GameModeID : ushort
{
    Null = 0,
    ClassicEndless = 1,
    KittenCollectathon = 2,
    WeaponChallenge_Axe = 1000,
    WeaponChallenge_Bow = 1001,
    WeaponChallenge_ElementalBall = 1002,
    WeaponChallenge_Flail = 1003,
    WeaponChallenge_Katana = 1004,
    WeaponChallenge_LightningOrb = 1005,
    WeaponChallenge_StunBomb = 1006,
    WeaponChallenge_Scythe = 1007,
    WeaponChallenge_Grenade = 1008,
    WeaponChallenge_ElementalStaff = 1009,
    WeaponChallenge_Boomerang = 1010,
    EnemyChallenge_Mages = 2000,
    EnemyChallenge_Warriors = 2001,
    EnemyChallenge_Conductors = 2002,
    EnemyChallenge_Bushido = 2003,
    EnemyChallenge_Archers = 2004,
    EnemyChallenge_Bandits = 2005,
    EnemyChallenge_Zavivus = 2006,
    EnemyChallenge_Leapers = 2007,
    EnemyChallenge_FlailKnights = 2008,
    EnemyChallenge_FlameLords = 2009,
    EnemyChallenge_Grenadiers = 2010,
    EnemyChallenge_Outlanders = 2011,
    EnemyChallenge_Bloats = 2012,
}
