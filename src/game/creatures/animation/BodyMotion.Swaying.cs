namespace Cindervale;

// One of the great is too heavy to be somewhere else in the next picture: whatever begins, his figure gets there in four or five. Only a blow jolts him at once, and his own comes when it has to.
public sealed partial class BodyMotion
{
    private const float FastestWay = 13f; // units a second
    private const float FastestLean = 600f, FastestHead = 720f; // degrees a second
    private const float JoltsFreelyFor = 0.034f; // seconds

    private (Vector2 Way, float Lean, float Head, bool IsEast) swayed; // as he was seen last
    private bool sways;

    private void Sway(ref Pose pose)
    {
        bool isFree = !sways || swayed.IsEast != creatureBody.IsFacingEast || Strikes || jolts is { IsRunning: true, SecondsElapsed: < JoltsFreelyFor };
        sways = creatureBody is { creature: { IsElite: true, IsAlive: true }, IsBloat: false, profile.IsFlyer: false };
        if (!isFree && sways)
        {
            var way = pose.Offset - swayed.Way;
            float most = FastestWay * Clock.FrameDelta, length = way.Length();
            if (length > most)
                pose.Offset = swayed.Way + way * (most / length);
            pose.Lean = Towards(pose.Lean, swayed.Lean, FastestLean * Clock.FrameDelta);
            pose.Head = Towards(pose.Head, swayed.Head, FastestHead * Clock.FrameDelta);
        }

        swayed = (pose.Offset, pose.Lean, pose.Head, creatureBody.IsFacingEast);
    }

    private static float Towards(float to, float from, float most) => Math.Clamp(to, from - most, from + most);
}
