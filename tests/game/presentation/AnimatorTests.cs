/*
 * Starts a turning and a floating animator on things of their own and reads angle or height back
 * after simulated time; the empty registry is put in place before either test.
 */
namespace Cindervale.Tests;

/// <summary>Small things that move by themselves once they were started.</summary>
public sealed class AnimatorTests : EngineTest
{
    [SetUp]
    public void MakeRegistry() => Database.Global = new Database();

    [Test]
    public void ATurnShowsItsStartAtOnceEndsExactlyAndCanBeginAgain()
    {
        var turning = new OneOffRotator { zA = 10f, zB = 100f, duration = 0.5f };
        var thing = Make("thing", default, turning);
        turning.DoRotation();
        Assert.That(thing.LocalAngle, Is.EqualTo(10f));
        Run(seconds: 0.25f);
        // Half of the half second has passed, so the angle is 10 + 90 / 2 = 55; 4 degrees of play
        // is a little more than the 3 that one sixtieth of a second turns.
        Assert.That(thing.LocalAngle, Is.EqualTo(55f).Within(4f));
        turning.DoRotation();
        Assert.That(thing.LocalAngle, Is.EqualTo(10f));
        Run(seconds: 0.6f);
        Assert.That((thing.LocalAngle, turning.Enabled), Is.EqualTo((100f, false)));
    }

    [Test]
    public void WhatFloatsGoesUpAndDownForEver()
    {
        var floating = new LocalPositionLerper_Updatable
        {
            mode = LocalPositionLerperMode.ForChestFakeObject,
            positionB = new Vector2(0f, 1f),
            duration = 0.5f,
        };
        var thing = Make("thing", default, floating);
        floating.RestartLevitator();
        var heights = new List<float>();
        for (int i = 0; i < 180; i++)
        {
            Step();
            heights.Add(thing.LocalPosition.Y);
        }

        Assert.That((heights.Min(), heights.Max()), Is.EqualTo((0f, 1f)).Within(0.05f));
        // The first 120 heights are left out, so a movement that comes to rest low after its first
        // rounds fails here.
        Assert.That(heights.Skip(120).Max(), Is.GreaterThan(0.95f), "still going");
    }
}
