namespace Cindervale;

// Most rooms begin where the rock around the way in has broken open: behind it lies something that is seen at once, and that no room near has.
public sealed partial class DungeonRoom
{
    private const int RoomsForCarvedGate = 4; // one in so many begins in whole rock, with something large over the gate
    private const float SizeOfProspect = 2f; // it is far away: half as sharp as what is near
    private const float LookAtGable = 2f; // units
    private const float ShadeOfProspect = 0.3f; // of that on rock: it has a light of its own

    /// <summary>What lies around the way in, from the mouth of the corridor on.</summary>
    /// <param name="Name">Of its picture, <c>sky/way_[name]</c>.</param>
    /// <param name="EndOfWay">What falls into the corridor, in place of the night.</param>
    /// <param name="Look">Units by which the eye is raised as long as the party is on its way in: the best of it lies above or below.</param>
    /// <param name="Light">Of the picture. The room is lighter.</param>
    internal sealed record Prospect(string Name, Color EndOfWay, float Look, float Light)
    {
        public string Picture => $"sky/way_{Name}";
    }

    /// <summary>Rooms take them in turn. The best of the first, the third and so on lies below the way, that of the others above it.</summary>
    internal static readonly Prospect[] prospects =
    [
        new("lake", Color.Hex("#14586c"), -2.2f, 0.62f),
        new("town", Color.Hex("#3a4478"), 2.4f, 0.68f),
        new("viaduct", Color.Hex("#7c4468"), -2.2f, 0.64f),
        new("tree", Color.Hex("#3c6844"), 2.4f, 0.56f),
        new("balloons", Color.Hex("#3c5680"), -2.2f, 0.5f),
        new("clock", Color.Hex("#2c5c6c"), 2.4f, 0.56f),
        new("books", Color.Hex("#503430"), -2.2f, 0.5f),
        new("glass", Color.Hex("#583c84"), 2.4f, 0.54f),
    ];

    private Prospect? prospect; // null where the rock is whole
    private Box prospectArea; // in cells
    private Sprite prospectPicture = null!;

    internal static bool HasCarvedGate(int number) => number % RoomsForCarvedGate == RoomsForCarvedGate - 1;

    /// <summary>Never the one of the room before. Those with a carved gate are asked, too: there may be no room for it.</summary>
    /// <param name="number">Of the room.</param>
    /// <param name="isUnderSky">Above the way there is nothing but that, and what is best seen there must wait.</param>
    internal static Prospect ChooseProspect(int number, bool isUnderSky)
    {
        int next = number - number / RoomsForCarvedGate;
        if (HasCarvedGate(number))
            next += prospects.Length - 2; // the rooms before and after it have the two that follow
        if (isUnderSky && next % 2 != 0)
            next += prospects.Length / 2 + 1;
        return prospects[next % prospects.Length];
    }

    /// <summary>By how much the eye is raised there; null where it looks into the room.</summary>
    public float? LookOnWayIn(Vector2 cell)
    {
        if (passage.Count == 0 || cell.Y != passage[0].Y || cell.X > passage[^1].X)
            return null;
        return gable == null ? prospect?.Look : prospect == null ? LookAtGable : 0f; // between what stands above and what lies below
    }

    private void MakeProspect()
    {
        prospectPicture = new SceneObject("Prospect", shape).Add(new Sprite { SortingLayer = SortingLayers.Block, SortingOrder = -2, OnlyInsideMasks = true });
        prospectPicture.Object.Add(new HazeInFight { room = this });
    }

    /// <summary>As calm as the rock around it while anybody fights.</summary>
    private sealed class HazeInFight : CinderBehaviour
    {
        private const float Most = 0.45f;

        public DungeonRoom room = null!;

        public override void Frame()
        {
            if (room.prospect != null)
                room.prospectPicture.Flash = room.scenery.Deep.WithAlpha(Most * (Camera.Main?.Hush ?? 0f));
        }
    }

    /// <summary>Nothing else is carved there.</summary>
    private void ShowProspect()
    {
        prospectArea = default;
        prospectPicture.Picture = null;
        if (prospect == null)
            return;
        const float ToCells = SizeOfProspect / 100f / Scale;
        var picture = Pictures.Get(prospect.Picture);
        (prospectPicture.Picture, prospectPicture.Tint) = (picture, Grey(prospect.Light));
        prospectPicture.Object.SetLocalPlacement(passage[0] * Scale, 0f, new Vector2(SizeOfProspect));
        prospectArea = new Box(passage[0] + picture.Frame.Min * ToCells, passage[0] + picture.Frame.Max * ToCells);
        NoteBuried(prospectArea, picture);
    }
}
