namespace Cindervale;

/// <summary>
/// Fangs of stone that break out of the floor one after the other, away from whoever has driven his axe into it: up steps, over edges, as far as a wall. Whoever leaps as they come is
/// over them; they hurt as the axe does, and a shield stops them.
/// </summary>
internal sealed class Rift : CinderBehaviour
{
    // Units.
    internal const float Step = 0.3f;
    private const float Speed = 9f; // the second one a second
    private const float BeginsAt = 0.8f; // before its owner's middle
    private const float OverFloor = 0.3f, Climbs = 2.2f, Falls = 6f;
    private const float HalfWidth = 0.2f, HighestWound = 0.65f; // of a fang: a hero who is nearly over it is over it
    private const float AboveFloor = 3.5f; // the middle of a hero who leaps

    private const float HotFor = 0.14f; // seconds: later ones are only stone
    private const float LooksAgain = 0.1f;
    private const int EachLarge = 4;
    private const float Loudness = 0.55f, PitchAtFirst = 0.7f, HigherWithEach = 0.06f;

    private static readonly SoundEffectProfile breaksOut = new("axe_in_floor");

    private Axe axe = null!;
    private FloorRift look = null!;
    private SortGroup group = null!;
    private readonly List<Creature> met = [];
    private Vector2 source; // the middle of who has driven it in
    private int markedIn; // frame
    private int broken; // fangs
    private float lookedAt = float.NegativeInfinity; // game time

    private bool Runs => look.Age >= 0f;

    public static Rift Of(Axe axe)
    {
        var place = axe.Object.AddChild("Rift");
        return place.Add(new Rift
        {
            axe = axe,
            group = place.Add(new SortGroup { LiftedTo = SortingLayers.BehindFoes, GrowsAbout = Vector2.Zero, Growth = 0f }),
            look = place.Add(new FloorRift { SortingLayer = SortingLayers.Wall, Beat = Step / Speed, Enabled = false }),
        });
    }

    /// <summary>From there it gets to the hero.</summary>
    public static bool Reaches(Vector2 from, Vector2 hero)
    {
        Span<Vector2> places = stackalloc Vector2[FloorRift.MostPlaces];
        foreach (var place in places[..FindWay(places, from, hero.X < from.X ? -1f : 1f)])
        {
            if (MathF.Abs(place.X - hero.X) <= Step && hero.Y - place.Y is > 0f and < AboveFloor)
                return true;
        }

        return false;
    }

    /// <summary>For this frame: where it will run, and how soon.</summary>
    public void Mark(CreatureBody owner, CreatureTell tell)
    {
        if (Runs)
            End();
        markedIn = Clock.FrameNumber;
        if (Clock.Time - lookedAt >= LooksAgain)
            LookForWay(owner);
        look.Risen = CreatureTell.RisenAt(tell.SecondsLeft, CreatureTell.FlameDuration);
        look.Marked = MathF.Min(1f, 2f * look.Risen + 0.2f);
        (look.Color, look.Core) = tell.HasFlashed ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(look.Risen);
        look.Enabled = Enabled = true;
    }

    /// <summary>The axe is in the floor.</summary>
    public void Break(CreatureBody owner)
    {
        LookForWay(owner);
        source = owner.CenterPointPosition;
        (look.Age, look.Risen, broken) = (0f, 1f, 0);
        (look.Color, look.Core) = axe.ColorsOfFeat;
        group.LiftedTo = SortingLayers.Danger;
        look.Enabled = Enabled = true;
        met.Clear();
        if (look.Count == 0)
            return;
        game.particles.Play("riftOpens", look.Places[0]);
        game.FeelBlast(look.Places[0]);
        foreach (var hero in db.faction_light.CreaturesInFight)
        {
            if (hero.Exists() && hero.body is { CenterPointPosition.X: var x } && MathF.Abs(x - look.Places[0].X) < look.Count * Step)
                hero.shotTimer.SetNewDuration(MathF.Abs(x - look.Places[0].X) / Speed);
        }
    }

    private void LookForWay(CreatureBody owner)
    {
        lookedAt = Clock.Time;
        look.Count = FindWay(look.Places, owner.CenterPointPosition, owner.IsFacingWest ? -1f : 1f);
    }

    /// <summary>Along the floor, one step after the other.</summary>
    /// <returns>How many places.</returns>
    internal static int FindWay(Span<Vector2> places, Vector2 middle, float side)
    {
        if (Physics.LineCast(middle, middle.PlusY(-Falls), Layer.Block_Bitmask).First is not { Point.Y: var floor } || Physics.LineCast(middle, middle.PlusX(side * BeginsAt), Layer.Block_Bitmask).Any)
            return 0;
        int count = 0;
        for (float x = middle.X + side * BeginsAt; count < places.Length; x += side * Step)
        {
            var before = new Vector2(x - side * Step, floor + OverFloor);
            if (Physics.LineCast(before, before with { X = x }, Layer.Block_Bitmask).Any)
            {
                var above = before.PlusY(Climbs);
                if (Physics.LineCast(before, above, Layer.Block_Bitmask).Any || Physics.LineCast(above, above with { X = x }, Layer.Block_Bitmask).Any)
                    break;
                before = above;
            }

            if (Physics.LineCast(before with { X = x }, new Vector2(x, before.Y - Falls), Layer.Block_Bitmask).First is not { Point.Y: var next })
                break;
            places[count++] = new Vector2(x, floor = next);
        }

        return count;
    }

    public override void Frame()
    {
        if (!Runs)
            return;
        look.Age += Clock.FrameDelta;
        for (int reached = Math.Min(look.Count, (int)(look.Age / look.Beat) + 1); broken < reached;)
        {
            if (++broken % EachLarge == 0)
                BreakOut(look.Places[broken - 1]);
            if (broken == look.Count)
                EndAt(look.Places[broken - 1]);
        }

        StrikeHeroes();
        if (look.Age >= look.Lasts)
            End();
    }

    private void BreakOut(Vector2 place)
    {
        game.particles.Play("riftBreaksOut", place);
        breaksOut.PlaySofter(Loudness, PitchAtFirst + HigherWithEach * broken / EachLarge);
    }

    private void EndAt(Vector2 place)
    {
        game.particles.Play("riftEnds", place);
        game.FeelBlast(place);
    }

    /// <summary>Once each, and only the fangs that are still hot.</summary>
    private void StrikeHeroes()
    {
        for (int i = Math.Max(0, (int)((look.Age - HotFor) / look.Beat)); i < broken; i++)
        {
            var fang = new Box(look.Places[i].PlusX(-HalfWidth), look.Places[i] + new Vector2(HalfWidth, HighestWound));
            foreach (var hero in db.faction_light.CreaturesInFight)
            {
                if (!hero.Exists() || hero is not { IsAlive: true, body: { } body } || !body.Exists() || !body.ColliderBounds.Overlaps(fang) || met.Contains(hero))
                    continue;
                met.Add(hero);
                axe.StrikeFromAfar(hero, source, body.ColliderBounds.Centre with { Y = fang.Max.Y });
                break; // he may be gone, and others with him
            }
        }
    }

    /// <summary>He has struck in another way, or not at all.</summary>
    public override void Late()
    {
        if (!Runs && markedIn != Clock.FrameNumber)
            End();
    }

    public override void OnDisabled() => End();

    private void End()
    {
        (look.Age, look.Count, look.Enabled, lookedAt) = (-1f, 0, false, float.NegativeInfinity);
        group.LiftedTo = SortingLayers.BehindFoes;
        Enabled = false;
    }
}
