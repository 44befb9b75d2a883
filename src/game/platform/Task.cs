namespace Cindervale;

/// <summary>An achievement, and how far the player is on the way to it.</summary>
public sealed partial class Task : CinderClass
{
    public void CommitToDiskAndSubmitTaskProgress() => Unfinished.Note("progress of achievements");
}
