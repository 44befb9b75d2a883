/*
 * Tells the couch co-op overlays for stun and poison from the generic default.
 */
namespace Cindervale;

public enum OverlayType : byte
{
    Generic = 0,
    CouchCoopStun = 1,
    CouchCoopPoison = 2,
}
