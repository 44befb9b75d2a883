using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

/// <summary>Everything that can be drawn, kept in order from back to front, and the cameras that look at it.</summary>
internal static class Stage
{
    private const int MostCameras = 32;

    private static readonly List<Drawable> joining = [];
    private static readonly List<int> holes = []; // indexes of entries that count no more
    private static readonly List<(int From, int To, int Way)> rising = []; // entries that wait until there is room behind them
    private static readonly List<Sprite> moved = []; // since the last frame, of those that are no part of a figure
    private static readonly List<Camera> cameras = [];
    private static readonly List<Camera> looking = []; // those of this frame; their indexes are the bits of Drawable.seenBy
    private static readonly QuadBatch batch = new(room: 8 * 1024); // three times what a fight shows: growing takes as long as a whole frame
    private static Entry[] entries = new Entry[64];
    private static Look[] looks = new Look[64]; // at the same indexes
    private static int count;
    private static int[] inView = []; // indexes of entries that any camera sees: thousands of others need not come from memory to be left out
    private static int countInView;
    private static bool camerasSorted = true;
    private static readonly Box nowhere = new(new Vector2(float.PositiveInfinity), new Vector2(float.NegativeInfinity));

    private record struct Entry(SortKey Key, Drawable Thing);

    /// <summary>What each frame has to know of those that stand still, side by side: the things themselves lie scattered in memory.</summary>
    private struct Look
    {
        public Box Bounds;
        public uint LayerBit; // none: something has changed
        public uint SeenBy;
    }

    public static readonly List<SpriteMask> Masks = [];

    /// <summary>All running cameras in the order in which they draw.</summary>
    public static List<Camera> Cameras
    {
        get
        {
            if (!camerasSorted)
                cameras.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.serial.CompareTo(b.serial));
            camerasSorted = true;
            return cameras;
        }
    }

    public static void Join(Drawable thing)
    {
        thing.isStaged = true;
        thing.LayerChanged();
        thing.sortKey = SortKey.Of(thing, out thing.piece);
        Enter(thing);
    }

    public static void Leave(Drawable thing)
    {
        thing.isStaged = false;
        GiveUpPlace(thing);
        thing.seenBy = 0;
        thing.piece = null; // a weapon that nobody holds would keep its last owner in memory
        TellVisibility(thing);
    }

    /// <summary>Something that decides its place in the order has changed.</summary>
    public static void Sort(Drawable thing)
    {
        if (!thing.isStaged)
            return;
        var key = SortKey.Of(thing, out thing.piece);
        LookAgain(thing.place);
        if (key == thing.sortKey)
            return;
        thing.sortKey = key;
        Enter(thing);
    }

    public static void SortTree(SceneObject top)
    {
        var below = Lent<Drawable>.Take();
        top.GetAllBelow(below, alsoInactive: false);
        foreach (var thing in below)
            Sort(thing);
        Lent<Drawable>.Return(below);
    }

    public static void Join(Camera camera)
    {
        cameras.Add(camera);
        camerasSorted = false;
    }

    public static void Leave(Camera camera) => cameras.Remove(camera);

    public static void SortCameras() => camerasSorted = false;

    /// <summary>Where it is, or whether there is anything to see. One time too many does no harm.</summary>
    /// <param name="place">In the order of drawing.</param>
    public static void LookAgain(int place)
    {
        if (place >= 0)
            looks[place].LayerBit = 0;
    }

    public static void Moved(Sprite sprite) => moved.Add(sprite);

    private static void Enter(Drawable thing)
    {
        GiveUpPlace(thing);
        if (thing.isWaiting)
            return;
        thing.isWaiting = true;
        joining.Add(thing);
    }

    private static void GiveUpPlace(Drawable thing)
    {
        if (thing.place >= 0)
            holes.Add(thing.place);
        thing.place = -1;
    }

    /// <summary>
    /// Closes holes and lets new ones in. In each frame of a fight some change places, and thousands stay as they are: only those between are moved.
    /// </summary>
    private static void Tidy()
    {
        if (joining.Count == 0 && holes.Count == 0)
            return;
        joining.RemoveAll(static thing => // may have left again
        {
            thing.isWaiting = false;
            return !thing.isStaged;
        });
        joining.Sort(static (a, b) => a.sortKey.CompareTo(b.sortKey));
        holes.Sort();
        int fresh = joining.Count, total = count - holes.Count + fresh;
        if (total > entries.Length)
        {
            Array.Resize(ref entries, Math.Max(total, entries.Length * 2));
            Array.Resize(ref looks, entries.Length);
        }

        int way = 0; // of those from here on
        for (int from = 0, hole = 0, next = 0; from < count || next < fresh;)
        {
            int closed = hole < holes.Count ? holes[hole] : count, opened = next < fresh ? PlaceOf(joining[next].sortKey, from) : count;
            int to = Math.Min(closed, opened);
            if (way < 0)
                Move(from, to, way);
            else if (way > 0)
                rising.Add((from, to, way));
            from = to;
            if (next < fresh && opened <= closed)
            {
                joining[next++].place = to + way++;
            }
            else if (hole < holes.Count)
            {
                (from, way) = (from + 1, way - 1);
                hole++;
            }
        }

        for (int i = rising.Count - 1; i >= 0; i--)
            Move(rising[i].From, rising[i].To, rising[i].Way);
        foreach (var thing in joining)
        {
            entries[thing.place] = new Entry(thing.sortKey, thing);
            looks[thing.place] = new Look { SeenBy = thing.seenBy };
        }

        if (count > total)
            Array.Clear(entries, total, count - total);
        count = total;
        joining.Clear();
        holes.Clear();
        rising.Clear();
    }

    /// <summary>Before the first entry that is drawn later.</summary>
    private static int PlaceOf(in SortKey key, int from)
    {
        int to = count;
        while (from < to)
        {
            int middle = (from + to) / 2;
            if (entries[middle].Key.CompareTo(key) > 0)
                to = middle;
            else
                from = middle + 1;
        }

        return from;
    }

    private static void Move(int from, int to, int way)
    {
        Array.Copy(entries, from, entries, from + way, to - from);
        Array.Copy(looks, from, looks, from + way, to - from);
        foreach (ref readonly var entry in entries.AsSpan(from + way, to - from))
            entry.Thing.place += way;
    }

    /// <summary>When the cameras stand: works out who is in view, and tells those for whom that changed.</summary>
    public static void UpdateVisibility()
    {
        Tidy();
        looking.Clear();
        foreach (var camera in Cameras)
        {
            camera.latchedView = camera.View;
            if (looking.Count < MostCameras)
                looking.Add(camera);
        }

        countInView = 0;
        if (inView.Length < count)
            inView = new int[entries.Length];
        var changed = Lent<Drawable>.Take();
        foreach (var sprite in CollectionsMarshal.AsSpan(moved)) // in this order they lie near each other in memory, too
        {
            if (sprite.isStaged && looks[sprite.place].LayerBit != 0 && sprite.HasContent)
                looks[sprite.place].Bounds = sprite.WorldBounds;
        }

        moved.Clear();
        var views = CollectionsMarshal.AsSpan(looking);
        var staged = entries.AsSpan(0, count);
        var (noted, found) = (inView, 0);
        for (int i = 0; i < staged.Length; i++)
        {
            ref var look = ref looks[i];
            uint seen = look.LayerBit != 0 ? WhoSees(look.Bounds, look.LayerBit, views) : WhoSees(staged[i].Thing, ref look, views);
            noted[found] = i; // the next one takes its place if nobody sees it
            found += seen != 0 ? 1 : 0;
            if (seen == look.SeenBy)
                continue;
            var thing = staged[i].Thing;
            look.SeenBy = thing.seenBy = seen;
            if (seen != 0 != thing.isKnownVisible)
                changed.Add(thing);
        }

        countInView = found;
        foreach (var thing in changed)
            TellVisibility(thing); // some may be gone by now, or out of sight, through what the others did
        Lent<Drawable>.Return(changed);
    }

    // Not a part of the loop, which is compiled while hardly anything moves.
    [MethodImpl(MethodImplOptions.NoInlining)]
    private static uint WhoSees(Drawable thing, ref Look look, ReadOnlySpan<Camera> views)
    {
        bool hasContent = thing.HasContent;
        var bounds = hasContent ? thing.WorldBounds : nowhere;
        if (thing is Sprite { piece: null }) // others move without a word; one without a picture is nowhere until it has one
            (look.Bounds, look.LayerBit) = (bounds, thing.layerBit);
        return hasContent ? WhoSees(bounds, thing.layerBit, views) : 0;
    }

    /// <returns>A bit for each camera.</returns>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static uint WhoSees(in Box bounds, uint layerBit, ReadOnlySpan<Camera> views)
    {
        uint seen = 0;
        for (int c = 0; c < views.Length; c++)
        {
            if ((views[c].LayerMask & layerBit) != 0 && views[c].latchedView.Overlaps(bounds))
                seen |= 1u << c;
        }

        return seen;
    }

    /// <summary>Draws the frame: every camera in its order.</summary>
    public static void Draw(IPainter painter)
    {
        Pictures.Receive(painter, milliseconds: Pictures.Progress < 0.9f ? 100.0 : 4.0);
        for (int c = 0; c < looking.Count; c++)
        {
            var camera = looking[c];
            if (!camera.IsRunning)
                continue;
            batch.Clear(camera);
            if (camera.IsCovered)
            {
                FetchPictures(camera);
                painter.Begin(camera.Target, camera.Background);
                continue;
            }

            if (Masks.Count > 0)
            {
                batch.Use(Stencil.Mark);
                foreach (var mask in Masks)
                    mask.Draw(batch);
                batch.Use(Stencil.None);
            }

            foreach (int i in inView.AsSpan(0, countInView))
            {
                var thing = entries[i].Thing;
                if ((thing.seenBy & 1u << c) != 0) // it may also just have been switched off
                    Draw(thing);
            }

            painter.Begin(camera.Target, camera.Background);
            painter.Draw(batch, camera.ToView);
            if (camera == Camera.Main)
                painter.ApplyScreenEffects();
        }

        painter.Show();
    }

    /// <summary>Whoever draws himself asks for his pixels.</summary>
    private static void FetchPictures(Camera camera)
    {
        for (int i = 0; i < count; i++)
        {
            var thing = entries[i].Thing;
            if (thing.HasContent && (thing.layerBit & camera.LayerMask) != 0)
                Draw(thing);
        }
    }

    private static void Draw(Drawable thing)
    {
        try
        {
            thing.Draw(batch);
        }
        catch (Exception exception) when (!Scene.LetExceptionsThrough)
        {
            Log.Exception(exception, "drawing " + thing); // the others are seen all the same
        }
    }

    /// <summary>An empty stage for the next test.</summary>
    public static void Reset()
    {
        foreach (var thing in joining)
            thing.isWaiting = false;
        foreach (var entry in entries.AsSpan(0, count))
            entry.Thing.place = -1;
        joining.Clear();
        holes.Clear();
        moved.Clear();
        looking.Clear();
        countInView = 0;
        Array.Clear(entries);
        count = 0;
        Camera.Main = null;
        ScreenEffects.Reset();
    }

    private static void TellVisibility(Drawable thing)
    {
        bool visible = thing.seenBy != 0;
        if (visible == thing.isKnownVisible)
            return;
        thing.isKnownVisible = visible;
        var told = thing.Object.components;
        for (int i = 0; i < told.Count; i++)
        {
            if (!told[i].type.HasVisibility || !told[i].created || told[i].destroyed)
                continue;
            if (visible)
                Scene.Call(told[i], 0, static (it, _) => it.OnBecameVisible());
            else
                Scene.Call(told[i], 0, static (it, _) => it.OnBecameInvisible());
        }
    }
}
