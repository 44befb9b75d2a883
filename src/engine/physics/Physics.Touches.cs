/*
 * Turns the solver's contacts into touch notices for components. TellTouches, run once per step,
 * first walks the contacts and gathers one Touch per pair of colliders through AddTouch, then
 * drops pairs that no longer meet, and only then calls listeners. So no listener runs while the
 * contact list is being walked. What carries over between steps is the dictionary of known pairs,
 * which tells a touch that begins from one that lasts.
 */
using System.Runtime.InteropServices;

namespace Cindervale.Engine;

// Who touches whom. The solver is asked after each step, so whoever is told may create, move and destroy as it likes.
public static partial class Physics
{
    /// <summary>
    /// Step is the last step in which the pair was met. Index is its place in touches, or Unheard,
    /// and holds for that step only, since touches is emptied at the start of the next.
    /// </summary>
    private static readonly Dictionary<(long, long), (int Step, int Index)> touching = [];
    private static readonly List<Touch> touches = [];
    private static readonly List<(long, long)> ended = [];
    private static int stepNumber, pairs; // of those who touch in this step

    private const int Unheard = -1;

    private record struct Touch(Collider One, Collider Other, bool Began, int PointCount, Vector2 Point0, Vector2 Point1);

    internal static void TellTouches()
    {
        stepNumber++;
        touches.Clear();
        pairs = 0;
        for (var contact = World.ContactList.Next; contact != World.ContactList; contact = contact.Next)
        {
            // A pair without listeners is not recorded, so if the last listener goes and one comes
            // back later, the lasting touch counts as begun again.
            if (contact.IsTouching && contact.FixtureA.Tag is Collider one && contact.FixtureB.Tag is Collider other
                && (HasListeners(one) || HasListeners(other)))
            {
                AddTouch(contact, one, other);
            }
        }

        // Each pair met now is in the dictionary and counted once, so a surplus means some have
        // ended. With 4 known, one gone and one new, 5 stand against 4.
        if (touching.Count > pairs)
            ForgetEnded();
        for (int i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            Tell(new Contact(touch.One, touch.Other, touch.PointCount, touch.Point0, touch.Point1), touch.Began);
            Tell(new Contact(touch.Other, touch.One, touch.PointCount, touch.Point0, touch.Point1), touch.Began);
        }
    }

    /// <summary>Colliders of several parts touch in several places; that is one touch.</summary>
    private static void AddTouch(nkast.Aether.Physics2D.Dynamics.Contacts.Contact contact, Collider one, Collider other)
    {
        // PairOf gives the same key whichever collider comes first. The reference points into the
        // dictionary, so nothing may be added to it while known is in use.
        ref var known = ref CollectionsMarshal.GetValueRefOrAddDefault(touching, PairOf(one, other), out bool isKnown);
        bool isTrigger = one.IsTrigger || other.IsTrigger;
        if (!isKnown || known.Step != stepNumber)
        {
            pairs++;
            // A new pair is heard in any case; a known one only if it is solid and someone listens
            // for lasting touches.
            bool isHeard = !isKnown || !isTrigger && (HearsItLast(one) || HearsItLast(other));
            known = (stepNumber, isHeard ? touches.Count : Unheard);
            if (isHeard)
                touches.Add(new Touch(one, other, !isKnown, 0, default, default));
        }

        if (known.Index == Unheard)
            return; // most pieces that lie somewhere

        int count = isTrigger ? 0 : contact.Manifold.PointCount;
        ref var touch = ref CollectionsMarshal.AsSpan(touches)[known.Index];
        // Triggers leave with no points. Two is the limit over all contacts of a pair: after one
        // with 1 point, a second with 2 adds just its first.
        if (count == 0 || touch.PointCount == 2)
            return;
        contact.GetWorldManifold(out _, out var points);
        for (int i = 0; i < count && touch.PointCount < 2; i++)
        {
            var point = points[i].ToNumerics();
            if (touch.PointCount++ == 0)
                touch.Point0 = point;
            else
                touch.Point1 = point;
        }
    }

    private static void ForgetEnded()
    {
        ended.Clear();
        foreach (var (pair, known) in touching)
        {
            if (known.Step != stepNumber)
                ended.Add(pair);
        }

        foreach (var pair in ended)
            touching.Remove(pair);
    }

    /// <summary>Whoever was switched off and on again begins a new touch.</summary>
    private static (long, long) PairOf(Collider a, Collider b) => a.serial < b.serial ? (a.entry, b.entry) : (b.entry, a.entry);

    private static bool HasListeners(Collider collider) =>
        collider.Object.touchListeners > 0 || collider.body is { } body && body.Object.touchListeners > 0;

    private static bool HearsItLast(Collider collider) =>
        collider.Object.lastingTouchListeners > 0 || collider.body is { } body && body.Object.lastingTouchListeners > 0;

    private static void Tell(in Contact contact, bool began)
    {
        var thing = contact.Mine.Object;
        Tell(thing, contact, began);
        // The body's object hears of it too, but not twice when the collider sits on that same
        // object.
        if (contact.Mine.body is { } body && body.Object != thing)
            Tell(body.Object, contact, began);
    }

    private static void Tell(SceneObject thing, in Contact contact, bool began)
    {
        if (thing.touchListeners == 0)
            return;
        bool isTrigger = contact.Mine.IsTrigger || contact.Other.IsTrigger;
        if (isTrigger && !began)
            return;
        // The count is read anew each round, because a listener may add or remove components.
        for (int i = 0; i < thing.components.Count; i++)
        {
            // Any of them may have made either collider vanish.
            if (!contact.Mine.IsFindable || !contact.Other.IsFindable)
                return;
            var component = thing.components[i];
            if (!(began ? component.type.HasTouch : component.type.HasLastingTouch) || !component.running)
                continue;
            if (isTrigger)
                Scene.Call(component, contact, static (it, touch) => it.OnTriggerBegan(touch));
            else if (began)
                Scene.Call(component, contact, static (it, touch) => it.OnTouchBegan(touch));
            else
                Scene.Call(component, contact, static (it, touch) => it.OnTouchLasts(touch));
        }
    }
}
