/*
 * Calls the Fixed, Frame and Late steps of components, ordered by the key of their type and then
 * by serial. Join only queues a component and Leave only flags its lists; the next Run of a step
 * files and drops them through Tidy before it calls anybody, so member lists stand still while
 * they are walked. The bits in a component's listedIn tell which steps hold it, queued or filed,
 * and keep it from being entered twice.
 */
namespace Cindervale.Engine;

internal enum Step : byte { Fixed, Frame, Late }

/// <summary>All running components with a step, grouped and sorted as the <see cref="FrameOrder"/> wants it.</summary>
internal sealed class StepLists(FrameOrder order)
{
    /// <summary>
    /// Indexed by Step, with null where the type lacks that step. The order is asked for its keys
    /// only when a type first joins.
    /// </summary>
    private readonly Dictionary<ComponentType, StepList?[]> listsOf = [];
    private readonly StepList[][] lists = [[], [], []]; // replaced as a whole when one is added, since a pass may be walking them
    private int pass = 1;

    public FrameOrder Order => order;

    public void Join(Component component)
    {
        component.ranSince = pass;
        if (!listsOf.TryGetValue(component.type, out var own))
            listsOf.Add(component.type, own = FindLists(component.type));
        for (int step = 0; step < own.Length; step++)
        {
            // The bit outlasts a stop until the next Tidy, so whoever stops and runs again before
            // that keeps its old entry.
            if (own[step] is { } list && (component.listedIn & 1 << step) == 0)
            {
                component.listedIn |= 1 << step;
                list.Joining.Add(component);
            }
        }
    }

    /// <summary>It has stopped running.</summary>
    public void Leave(Component component)
    {
        if (component.listedIn == 0 || !listsOf.TryGetValue(component.type, out var own))
            return;
        foreach (var list in own)
            list?.HasLeavers = true;
    }

    public void Run(Step step)
    {
        var ordered = lists[(int)step];
        foreach (var list in ordered)
            list.Tidy((int)step);
        // A join during the walk now stamps ranSince with this very number, one between walks an
        // older one.
        pass++;
        foreach (var list in ordered)
            RunList(list.Members, step);
        pass++;
    }

    private void RunList(List<Component> members, Step step)
    {
        for (int i = 0; i < members.Count; i++)
        {
            var component = members[i];
            try
            {
                for (; i < members.Count; i++)
                {
                    component = members[i];
                    // The second test holds back a member that stopped and ran again during this
                    // pass; it waits for the next one.
                    if (!component.running || component.ranSince == pass)
                        continue;
                    if (!component.begun)
                    {
                        // Set before the call, so a FirstFrame that throws is not tried again.
                        component.begun = true;
                        component.FirstFrame();
                        if (!component.running)
                            continue;
                    }
                    switch (step)
                    {
                        case Step.Fixed: component.Fixed(); break;
                        case Step.Frame: component.Frame(); break;
                        default: component.Late(); break;
                    }
                }
            }
            catch (Exception exception) when (!Scene.LetExceptionsThrough)
            {
                // The outer loop then goes on behind the thrower, so one failure costs the others
                // nothing.
                Log.Exception(exception, component.ToString());
            }
        }
    }

    private StepList?[] FindLists(ComponentType type) =>
    [
        type.HasFixed ? ListAt(Step.Fixed, order.KeyOf(type.Type, late: false)) : null,
        type.HasFrame || type.HasFirstFrame ? ListAt(Step.Frame, order.KeyOf(type.Type, late: false)) : null,
        type.HasLate ? ListAt(Step.Late, order.KeyOf(type.Type, late: true)) : null,
    ];

    private StepList ListAt(Step step, int key)
    {
        var ordered = lists[(int)step];
        int at = 0;
        while (at < ordered.Length && ordered[at].Key < key)
            at++;
        // Types with equal keys share a list. With keys 10 and 30 present, 20 stops at index 1 and
        // goes between them.
        if (at == ordered.Length || ordered[at].Key != key)
            lists[(int)step] = ordered = [.. ordered[..at], new StepList(key), .. ordered[at..]];
        return ordered[at];
    }

    private sealed class StepList(int key)
    {
        public readonly int Key = key;
        public readonly List<Component> Members = [];
        public readonly List<Component> Joining = [];
        public bool HasLeavers;

        /// <summary>Drops who stopped running and files who joined, oldest first.</summary>
        public void Tidy(int step)
        {
            if (HasLeavers)
                DropLeavers(step);
            if (Joining.Count > 0)
                TakeIn(step);
        }

        private void DropLeavers(int step)
        {
            HasLeavers = false;
            int kept = 0;
            for (int i = 0; i < Members.Count; i++)
            {
                var member = Members[i];
                if (!member.running)
                {
                    member.listedIn &= ~(1 << step);
                    continue;
                }

                if (kept < i)
                    Members[kept] = member;
                kept++;
            }

            Members.RemoveRange(kept, Members.Count - kept);
        }

        /// <summary>Now and then somebody runs again who is older than hundreds of others: they only make room for him.</summary>
        private void TakeIn(int step)
        {
            int fresh = 0;
            bool sorted = true;
            for (int i = 0; i < Joining.Count; i++)
            {
                var component = Joining[i];
                if (!component.running)
                {
                    component.listedIn &= ~(1 << step);
                    continue;
                }

                // Compares with the last one kept, since those who stopped while queued are left
                // out.
                sorted &= fresh == 0 || Joining[fresh - 1].serial < component.serial;
                Joining[fresh++] = component;
            }

            Joining.RemoveRange(fresh, Joining.Count - fresh);
            if (!sorted)
                Joining.Sort(static (a, b) => a.serial.CompareTo(b.serial));

            int old = Members.Count - 1;
            Members.AddRange(Joining);
            // Merges from the back, so no member is overwritten before it has moved. Members 1, 5,
            // 9 and joiners 4, 12 place 12, 9, 5, 4 and stop; 1 was never touched.
            for (int to = Members.Count - 1, next = fresh - 1; next >= 0; to--)
                Members[to] = old >= 0 && Members[old].serial > Joining[next].serial ? Members[old--] : Joining[next--];
            Joining.Clear();
        }
    }
}
