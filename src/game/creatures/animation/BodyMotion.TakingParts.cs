namespace Cindervale;

// Those who wait are a chorus, and each of them has a part: one beats the floor, one creeps up, one dances with rage, one throws out his chest, one waves the others on, one feints. A part takes the whole
// body, so that a small picture shows it, no two who stand together have the same, and after one comes the next. Only right beside whoever burns, all hold their breath until he has struck:
// one sees him first. When somebody has struck or fallen, one sees who takes over from him.
public sealed partial class BodyMotion
{
    private const string TakesOver = "takesOver";

    private static readonly string[] parts = ["poundsFloor", "throwsOutChest", "leapsWithRage", "creepsUp", "dancesWithRage", "wavesOthersOn"]; // and a feint

    private bool HasPart => gesture is { Name: var name } && (name == Feint || Array.IndexOf(parts, name) >= 0);

    private string Feint => creatureBody.creature.CurrentWeapon?.row.feint ?? WeaponRow.AnyFeint;

    /// <summary>He is the next one who fights: he leaps up where he stands, and shouts.</summary>
    internal void TakeOver()
    {
        EndGesture();
        (gesturesAt, sight) = (Clock.Time + Motion.Get(TakesOver).Length, Sight.None);
        Play(TakesOver);
        creatureBody.profile.exclamationSoundProfile?.PlaySofter(Whisper * game.fightWatch.LoudnessAt(creatureBody.CenterPointPosition));
    }

    /// <summary>One that nobody around him has.</summary>
    private string ChoosePart()
    {
        int first = creatureBody.CreatureNetID.ushortValue + gestures;
        for (int i = 0; i < parts.Length; i++)
        {
            int next = (first + i) % (parts.Length + 1);
            string part = next == parts.Length ? Feint : parts[next];
            if (!IsTaken(part))
                return part;
        }

        return Feint;
    }

    private bool IsTaken(string part)
    {
        foreach (var friend in db.faction_dark.creaturesOnScreen)
        {
            if (friend.Exists() && friend.body?.motion is { } other && other != this && other.gesture?.Name == part
                && Vector2.Distance(friend.body.CenterPointPosition, creatureBody.CenterPointPosition) < SeenTogether)
            {
                return true;
            }
        }

        return false;
    }
}
