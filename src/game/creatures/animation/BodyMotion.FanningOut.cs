namespace Cindervale;

// Several foes whom one blow, bolt or blast strikes are several to the eye as well: whoever is nearest to it lights up at once and fully, the others after him, one by one, and
// keep their colours. They fly apart like a fan, so that the heap opens where the blade went through. Where all are white, nobody knows whom he has met.
public sealed partial class BodyMotion
{
    private const float Together = 0.05f; // seconds between two blows that are one to the eye
    private const float Heap = 3.2f; // units: whoever is farther away is seen anyway
    private const float FallsApartIn = 0.7f; // seconds: longer than any blow throws somebody
    private const int LastInHeap = 3;
    private const float LightsUpAfter = 0.034f; // seconds, each after the one before him
    private const float LightInHeap = 0.45f; // of the first one's
    private const float LessAtWound = 0.65f; // of what bursts where the one before him is struck
    private const float FurtherInHeap = 0.4f, MostFurther = 1f + FurtherInHeap * LastInHeap; // times the way of the first one, each
    private const float MostUnits = 1000f; // from any blow
    private const float HigherInHeap = 0.35f; // units, each

    private float struckAt = float.NegativeInfinity; // game time
    private float toBlow; // units from where it came; below 0 for the slain, who come first
    private int placeInHeap;

    /// <summary>0 for whoever is struck alone, or is the nearest of several.</summary>
    internal int PlaceInHeap => Clock.Time - struckAt < FallsApartIn ? placeInHeap : 0;

    /// <summary>How large and bright all that is which bursts at his wound, from 0 to 1.</summary>
    internal float ShareOfBurst => MathF.Pow(LessAtWound, PlaceInHeap);

    private bool LightsUpLater => Clock.Time - struckAt < PlaceInHeap * LightsUpAfter;

    /// <summary>A hero's blow has reached this foe, and perhaps others in the same moment.</summary>
    internal void BeStruckAmongOthers(Vector2 from)
    {
        float distance = Vector2.Distance(creatureBody.CenterPointPosition, from);
        (struckAt, toBlow) = (Clock.Time, creatureBody.CreatureStruct.IsAlive ? distance : distance - MostUnits);
        FindPlaceInHeap();
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe.body is { } body && body != creatureBody && body.motion.IsStruckWith(this))
                body.motion.FindPlaceInHeap();
        }
    }

    private void FindPlaceInHeap()
    {
        placeInHeap = 0;
        foreach (var foe in db.faction_dark.creaturesOnScreen)
        {
            if (foe.Exists() && foe.body is { motion: var other } && other != this && IsStruckWith(other) && placeInHeap < LastInHeap
                && (other.toBlow < toBlow || other.toBlow == toBlow && foe.NetID.ushortValue < creatureBody.CreatureNetID.ushortValue))
            {
                placeInHeap++;
            }
        }
    }

    private bool IsStruckWith(BodyMotion other) => MathF.Abs(struckAt - other.struckAt) <= Together
        && Vector2.Distance(creatureBody.CenterPointPosition, other.creatureBody.CenterPointPosition) < Heap;
}
