/*
 * Tests the tables of motions, moments and poses, and the figures that they move. Mistakes in
 * tables are gathered in one list and asserted at the end, so that one run shows them all. The
 * other tests build puppets or play a motion frame by frame, and compare the result with the rest
 * pose, the ground or the template.
 */
namespace Cindervale.Tests;

public sealed class MotionTests : EngineTest
{
    [Test]
    public void AllTablesOfMotionsMomentsAndPosesCanBeRead()
    {
        var mistakes = new List<string>();
        var motions = Motion.Read(Asset("motions.md"), mistakes);
        ParticleMoments.Read(Asset("moments.md"), mistakes);
        PuppetRest.Read(Asset("puppets.md"), mistakes);
        // Motions refer to moments by name only, so each name is looked up in the other table. The
        // name "slash" is let through without a row there.
        mistakes.AddRange(
            motions.Values.SelectMany(static motion => motion.Moments).Where(static moment => !ParticleMoments.All.ContainsKey(moment) && moment != "slash")
                .Select(static moment => $"motions.md: there is no moment '{moment}'"));
        foreach (var row in WeaponRow.All)
        {
            mistakes.AddRange(
                new[] { row.push, row.windUp, row.launch }.Where(name => !motions.ContainsKey(name))
                    .Select(name => $"{row.itemID}: there is no motion '{name}'"));
            // These two names may be null and are then passed over, whereas the three motions
            // above must all exist.
            mistakes.AddRange(
                new[] { row.mark, row.markBelow }.Where(static name => name != null && !ParticleMoments.All.ContainsKey(name))
                    .Select(name => $"{row.itemID}: there is no moment '{name}'"));
        }

        Assert.That(mistakes, Is.Empty);
    }

    [Test]
    public void AMotionGivesTheFigureBackAsItWas()
    {
        var rest = PuppetRest.Of("hero/ghoul");
        var told = new List<string>();
        var player = new MotionPlayer();
        player.Play(Motion.Get("swing"));
        float furthest = 0f;
        for (int frame = 0; player.IsPlaying; frame++)
        {
            // Starts from rest in each frame, since Apply changes the pose it is given and would
            // otherwise build on its own last result.
            var pose = rest;
            player.Apply(ref pose, 1f / 60f, told.Add);
            furthest = MathF.Max(furthest, pose.ArmSlide);
            // The motion must be over within 14 frames, about 0.23 seconds. This also ends the
            // loop should the player never stop.
            Assert.That(frame, Is.LessThan(14));
            if (frame == 0)
                Assert.That(pose.Arm, Is.EqualTo(rest.Arm), "it begins where the arm is");
        }

        Assert.That(furthest, Is.GreaterThan(0.25f), "the arm slides forward");
        Assert.That(told, Is.EqualTo(new[] { "slash" }).AsCollection, "each moment comes once");
    }

    /// <summary>Every figure of the game must stand on its feet and show its head.</summary>
    [Test]
    public void AllFiguresCanBeBuilt()
    {
        foreach (var torso in Pictures.Names.Where(static name => name.EndsWith("/torso", StringComparison.Ordinal)))
        {
            // Cuts off the 6 characters of "/torso", so that "hero/ghoul/torso" would become
            // "hero/ghoul".
            var puppet = Puppet.Build(torso[..^6], null, default);
            var sprites = new List<Sprite>();
            puppet.Object.GetAllBelow(sprites);
            var bounds = sprites.Select(static sprite => sprite.WorldBounds).Aggregate(static (a, b) => a.With(b));
            Assert.That(bounds.Height, Is.InRange(0.7f, 5f), torso);
            // A figure without a leg, for which the indexer gives null, needn't reach down to
            // height 0.
            if (puppet[PuppetPart.Leg] != null)
                Assert.That(bounds.Min.Y, Is.EqualTo(0f).Within(0.3f), $"{torso} stands on the ground");
        }
    }

    [Test]
    public void ACopiedFigureMovesItsOwnParts()
    {
        var template = Puppet.Build("enemy/boss_raven", null, default);
        template.Object.Active = false;
        var copy = template.Copy();
        copy.Show(template.Rest with { Head = 30f, Flash = Color.White });
        Assert.That(copy[PuppetPart.Head]!.LocalAngle, Is.EqualTo(30f));
        Assert.That(copy[PuppetPart.Head]!.Get<Sprite>()!.Flash, Is.EqualTo(Color.White));
        // Fails if the copy still moved the parts of its template.
        Assert.That(template[PuppetPart.Head]!.LocalAngle, Is.Zero);
    }

    private static string Asset(string name) => System.IO.File.ReadAllText(Path.Combine(Files.ShippedFolder, "effects", name));
}
