namespace Cindervale;

// One foe stands over a hero who sees stars. He laughs, and then he raises his weapon, slowly, with all that he is, until it hangs over his head as for a blow from there: one
// sees what will come as soon as the hero can get away, and no second of the fight is empty. It has no light of its own: that begins with his threat.
public sealed partial class BodyMotion
{
    private const string LiftsWithBothHands = "castsSoon"; // whatever has no blade

    private const float RaisesAt = 1.2f, IsRaisedAt = 0.25f; // seconds before he threatens
    private const float ShareOfOthers = 0.5f; // of that: who will strike is never in doubt
    private const float OthersRaiseSooner = 0.5f; // seconds
    private const float StandsTaller = 0.1f; // of his size
    private const float AboveHisHead = 1.35f; // times as far as when he winds up
    private const float RaisedHighest = 0.4f; // seconds into his wind-up: there he would hold it
    private const float TremblesUnderIt = 0.6f; // of how he does just before a blow

    private Motion? raises;
    private float towers; // 0 to 1
    private float windsUpFrom; // seconds into his wind-up: his weapon is up already

    private float SizeOverDazed => towers > 0f ? float.Lerp(1f, Raised("size", usual: 1f) * (creatureBody.creature.IsElite ? SizeOfTheGreat : 1f) * grown, towers * ShareOfGuard) : 1f;

    private float Raised(string column, float usual) => raises?.At(column, RaisedHighest, usual) ?? usual;

    private void TowerOverDazed(ref Pose pose)
    {
        if (towers > 0f && woundUp == 0f && creatureBody.tell is { Threatens: true })
        {
            (windsUpFrom, towers, onGuard) = (IsRaisedAfter * towers, 0f, 0f);
            return;
        }

        if (creatureBody.creature is { CurrentWeapon: { } weapon, ai: { SurroundsDazed: true } ai })
        {
            var (left, most) = ai.ThreatensDazedIn is { } soon ? (soon, 1f) : (ai.DazedFor - OthersRaiseSooner, ShareOfOthers);
            raises = Motion.Get(creatureBody.creature.IsElite && weapon.row.windUpsOfTheGreat is [var overHead, ..] ? overHead : weapon is Flail or ElementalStaff || !creatureBody.creature.IsElite ? weapon.row.windUps[0] : LiftsWithBothHands);
            float part = Math.Clamp((RaisesAt - left) / (RaisesAt - IsRaisedAt), 0f, 1f);
            towers = MathF.Max(towers, most * part * part * (3f - 2f * part));
        }
        else
        {
            towers = MathF.Max(0f, towers - Clock.FrameDelta / LeavesGuard);
        }

        if (towers == 0f)
            return;
        raises!.Apply(ref pose, RaisedHighest, towers * onGuard);
        pose.Stretch *= 1f + StandsTaller * towers * onGuard;
        pose.Offset.X += Trembles * TremblesUnderIt * towers * onGuard * MathF.Sin(Clock.Time * BeatOfTrembling);
    }
}
