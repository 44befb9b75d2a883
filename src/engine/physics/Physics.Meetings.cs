namespace Cindervale.Engine;

/// <summary>What happens when colliders of two layers come together.</summary>
public enum Meeting : byte
{
    /// <summary>They pass through each other and nobody is told.</summary>
    Nothing,

    /// <summary>They pass through each other, and both are told of the touch.</summary>
    Notice,

    /// <summary>They push each other, and both are told of the touch.</summary>
    Push,
}

// Which layers meet. Queries don't care: they find everything on the layers they are asked for.
public static partial class Physics
{
    private static readonly int[] pushes = new int[32]; // for each layer a mask of others
    private static readonly int[] notices = new int[32];

    /// <summary>Says what happens between any layer of the first mask and any of the second. All layers push each other until told otherwise.</summary>
    public static void SetMeetings(int layers, int otherLayers, Meeting meeting)
    {
        for (int layer = 0; layer < 32; layer++)
        {
            int others = ((layers & 1 << layer) != 0 ? otherLayers : 0) | ((otherLayers & 1 << layer) != 0 ? layers : 0);
            pushes[layer] = meeting == Meeting.Push ? pushes[layer] | others : pushes[layer] & ~others;
            notices[layer] = meeting == Meeting.Notice ? notices[layer] | others : notices[layer] & ~others;
        }

        MeetingsChanged();
    }

    public static Meeting MeetingOf(int layer, int otherLayer) =>
        (pushes[layer] & 1 << otherLayer) != 0 ? Meeting.Push
        : (notices[layer] & 1 << otherLayer) != 0 ? Meeting.Notice
        : Meeting.Nothing;

    /// <summary>The layers that a layer meets in any way.</summary>
    internal static int MetBy(int layer) => pushes[layer] | notices[layer];

    private static void ResetMeetings()
    {
        Array.Fill(pushes, -1);
        Array.Fill(notices, 0);
    }
}
