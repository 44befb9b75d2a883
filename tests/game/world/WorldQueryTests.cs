namespace Cindervale.Tests;

public sealed class WorldQueryTests : EngineTest
{
    private readonly Game game = new();

    // # a block, two units wide; S where the search starts, X what it finds. The lower left corner is (0, 0).
    private static Vector2? Search(string[] room, Func<Vector2, Vector2?> search, out Vector2? expected)
    {
        var start = Vector2.Zero;
        expected = null;
        for (int row = 0; row < room.Length; row++)
        {
            for (int column = 0; column < room[row].Length; column++)
            {
                var place = new Vector2(column * 2f, (room.Length - 1 - row) * 2f);
                switch (room[row][column])
                {
                    case '#':
                        new SceneObject("Block") { Layer = Layer.Block, LocalPosition = place }.Add(new BoxCollider { Size = new Vector2(2f) });
                        break;
                    case 'S':
                        start = place;
                        break;
                    case 'X':
                        expected = place;
                        break;
                }
            }
        }

        return search(start);
    }

    [Test]
    public void ALedgeIsFoundAndAWallEndsTheSearch()
    {
        string[] room = ["#S.X.#", "###.##"];
        var found = Search(room, start => game.GetOppositeLedgeToWalkTo(start, Direction.East), out var expected);
        Assert.That(Vector2.Distance(found!.Value, expected!.Value), Is.LessThan(1.01f));
        Assert.That(Search(room, start => game.GetOppositeLedgeToWalkTo(start, Direction.West), out _), Is.Null);
    }

    [Test]
    public void AShaftIsClimbedToItsWayOut()
    {
        var found = Search(["####", "#X..", "#.##", "#S##"], start => game.GetUpwardsLVacantLocation(start), out var expected);
        Assert.That(Vector2.Distance(found!.Value, expected!.Value), Is.LessThan(1.01f));
    }

    [TestCase(4f, 2f)]
    [TestCase(-3f, 0f)]
    [TestCase(0f, -1f)]
    public void AThrowLandsOnItsTarget(float x, float y)
    {
        const float Seconds = 1f;
        var thrown = Make("bomb", default, new Body(), new CircleCollider { Radius = 0.1f });
        thrown.Get<Body>()!.Velocity = Game.GetDesiredVelocity(Vector2.Zero, new Vector2(x, y), Seconds);
        Run(Seconds);
        Assert.That(Vector2.Distance(thrown.Position, new Vector2(x, y)), Is.LessThan(0.15f));
    }

    [TestCase(3f, -3f, 2f, -2f)]
    [TestCase(1f, 5f, 0f, 2f)]
    public void CellsOfTheGrid(float x, float y, float column, float row) =>
        Assert.That(Game.GetClosestVectorToPosition(new Vector2(x, y)), Is.EqualTo(new Vector2(column, row)));
}
