/*
 * Selects what a splash box shows; zero selects neither of its two contents.
 */
namespace Cindervale;

public enum SplashBoxMode : byte
{
    Null = 0,
    BackerSignScrawl = 1,
    ChinaInfo = 2,
}
