/*
 * Checks how the place, angle and mirroring of a parent reach its children, and what happens to a
 * child that changes its parent. No frame is run, so world values must be right as soon as they
 * are read. Where turns are involved, comparisons allow for small float errors.
 */
namespace Cindervale.Tests;

public sealed class PlacementTests
{
    [SetUp]
    public void SetUp() => Scene.Reset();

    /// <summary>
    /// The child's place (2,1) is mirrored, then turned, then moved by (1,1). Plain gives (3,2); a
    /// quarter turn makes it (-1,2) and so (0,3); mirroring makes it (-2,1) and so (-1,2).
    /// </summary>
    [TestCase(0, 1, 0, 3, 2, TestName = "plain")]
    [TestCase(90, 1, 90, 0, 3, TestName = "turned")]
    [TestCase(0, -1, 0, -1, 2, TestName = "mirrored")]
    public void ChildrenFollow(float angle, float mirror, float childAngle, float x, float y)
    {
        var parent = new SceneObject("parent") { Position = new(1, 1), Angle = angle, LocalScale = new(mirror, 1) };
        var child = new SceneObject("child", parent) { LocalPosition = new(2, 1) };
        Assert.That(Vector2.Distance(child.Position, new(x, y)), Is.LessThan(1e-5f));
        Assert.That(child.Angle, Is.EqualTo(childAngle).Within(1e-3));
    }

    [Test]
    public void WhatMovesToAnotherParentStaysWhereItIs()
    {
        var from = new SceneObject("from") { Position = new(1, 1), Angle = 30 };
        var to = new SceneObject("to") { Position = new(-4, 2), Angle = -70, LocalScale = new(-1, 1) };
        var child = new SceneObject("child", from) { LocalPosition = new(2, 1), LocalAngle = 10 };
        // A point one unit ahead of the child. Together with the position it pins down the
        // direction, which has to survive the change of parent.
        var point = child.ToWorld(new(1, 0));

        child.SetParent(to);
        // The world angle is 30 + 10 under the first parent and must still be 40 under the second,
        // which is turned by -70 and mirrored.
        Assert.That(child.Angle, Is.EqualTo(40).Within(1e-3));
        // The new parent mirrors, so the child turns into a mirrored one; its place and its direction stay.
        Assert.That(Vector2.Distance(child.Position, from.ToWorld(new(2, 1))), Is.LessThan(1e-4f));
        Assert.That(Vector2.Distance(child.ToWorld(new(1, 0)), point), Is.LessThan(1e-4f));

        child.SetParent(from, keepWorldPlacement: false);
        // Wherever the child lies now, ToLocal must undo ToWorld and give back the 7.
        Assert.That(child.ToLocal(child.ToWorld(new(7, 8))).X, Is.EqualTo(7).Within(1e-4));
    }

    [Test]
    public void MovingAParentReachesEverythingBelow()
    {
        var top = new SceneObject("top");
        var bottom = new SceneObject("bottom", new SceneObject("middle", top)) { LocalPosition = new(1, 0) };
        // Reads the position before the top moves, so a value remembered from here would show up
        // as stale in the next check. The object in between is never touched itself.
        Assert.That(bottom.Position, Is.EqualTo(new Vector2(1, 0)));
        top.Position = new(5, 5);
        Assert.That(bottom.Position, Is.EqualTo(new Vector2(6, 5)));
        top.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI); // round its upright axis: what lay to the right lies to the left
        // The half turn takes the offset (1,0) to (-1,0), and from (5,5) that leads to (4,5).
        Assert.That(Vector2.Distance(bottom.Position, new(4, 5)), Is.LessThan(1e-5f));
    }
}
