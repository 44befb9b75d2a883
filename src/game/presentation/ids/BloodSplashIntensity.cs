/*
 * Chooses how strong a splash is; a field left unset means Default.
 */
namespace Cindervale;

public enum BloodSplashIntensity : byte
{
    Default = 0,
    FallenCorpse = 1,
}
