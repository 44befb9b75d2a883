/*
 * Which way a flip is going; zero means no flip is running.
 */
namespace Cindervale;

public enum FlipperState : byte
{
    Null = 0,
    FlippingWest = 1,
    FlippingEast = 2,
}
