namespace Cindervale;

/// <summary>
/// One of the great takes the light out of the room and sends it up. From there it comes down, through each roof, on the place of a hero, and then on wherever he has gone by then, one stroke after the
/// other. Each shows for half a second where. Whoever keeps going in one direction has left each place in time; who stands still or turns back hasn't. It hurts nobody twice.
/// </summary>
public sealed class LightningStorm : CinderBehaviour
{
    private const int Strokes = 4;

    // Seconds.
    private const float Between = 0.3f, FallsAfter = 0.6f;
    private const float RisesFor = 0.15f, FadesFor = 0.16f;
    private const float BetweenSparks = 0.05f, Flickers = 0.05f;

    // Units.
    internal const float Width = 1.1f;
    private const float Highest = 9f, Deepest = 8f; // from a hero's middle
    private const float BelowEdge = 0.25f; // of the picture
    private const float WidthOfBeam = 0.2f, WidthOfRunner = 0.12f;

    private const float LeastGrown = 0.04f, MostGrown = 0.45f; // of the width of a stroke
    private const float GlowOfBeam = 0.8f;
    private const int Seeds = 256;
    private static readonly Color ember = Color.Hex("#c8501e");

    private readonly Stroke[] strokes = new Stroke[Strokes];
    private readonly List<Creature> struck = [];
    private readonly SeedFactory chance = new();
    private LightningArc beam = null!; // from his hand to the edge of the picture
    private Weapon? weapon;
    private Creature? caster, hero;
    private CreatureState? castingState;
    private DungeonRoom room = null!;
    private Vector2 above; // him, at the edge of the picture
    private float begunAt, sparksAt; // game time
    private int gathersIn; // frame
    private int begun; // strokes
    private bool isLoose;

    internal static LightningStorm Over(Weapon weapon)
    {
        var storm = game.dungeonRoom.idleStorms.Take() ?? Build(new SceneObject("Storm", game.dungeonRoom.projectileContainer, active: false));
        (storm.weapon, storm.caster, storm.hero) = (weapon, weapon.creature, null);
        (storm.begun, storm.isLoose, storm.sparksAt, storm.gathersIn) = (0, false, Clock.Time, Clock.FrameNumber);
        storm.room = game.dungeonRoom;
        storm.Object.Active = true;
        return storm;
    }

    private static LightningStorm Build(SceneObject place)
    {
        var storm = place.Add<LightningStorm>();
        storm.beam = AddArc(place, WidthOfBeam);
        for (int i = 0; i < Strokes; i++)
        {
            var foot = new SceneObject("Stroke", place, active: false);
            storm.strokes[i] = new Stroke(foot, foot.Add(new LightColumn { Width = Width, SortingLayer = SortingLayers.Danger }), AddArc(place, WidthOfRunner));
        }

        return storm;
    }

    private static LightningArc AddArc(SceneObject place, float width) => new SceneObject("Arc", place, active: false).Add(
        new LightningArc { Width = width, Color = MagicLight.Of(null, ElementID.Lightning).Color, Edge = ember, Glow = GlowOfBeam, SortingLayer = SortingLayers.WorldEffects });

    /// <summary>He still winds up for it, or it goes on.</summary>
    internal bool IsOn(Weapon of) => weapon == of && Object.Exists();

    internal bool IsLoose(Weapon of) => isLoose && IsOn(of);

    /// <summary>For this frame.</summary>
    internal void Gather() => gathersIn = Clock.FrameNumber;

    internal void BreakLoose(Creature target, int seed)
    {
        (isLoose, hero, begunAt) = (true, target, Clock.Time);
        chance.InitSeedFactory(seed);
        castingState = CreatureState.AffectCreature(db.creatureState_castLightning, caster!, duration: -1f);
    }

    public override void Frame()
    {
        if (!GoesOn)
        {
            End();
            return;
        }

        game.fightDusk.TakeLight();
        ShowBeam();
        if (!isLoose)
            return;
        while (begun < Strokes && !HasItsVictim && Clock.Time >= begunAt + begun * Between && hero is { IsAlive: true, body: { } body } && body.Exists())
            BeginStroke(body);
        bool isOver = true;
        for (int i = 0; i < begun; i++)
            isOver &= Go(strokes[i]);
        if (isOver && (begun == Strokes || HasItsVictim || hero is not { IsAlive: true, body: { } left } || !left.Exists()))
            End();
    }

    /// <summary>What is still to come down goes out.</summary>
    private bool HasItsVictim => hero != null && struck.Contains(hero);

    /// <summary>Whoever kneels, falls or sees stars has lost it.</summary>
    private bool GoesOn => caster is { IsAlive: true, IsAffectedByStunDebuff: false, body: { motion.HasYetToRoar: false } body } && body.Exists() && weapon?.creature == caster
        && (isLoose || Clock.FrameNumber - gathersIn <= 1);

    private void BeginStroke(CreatureBody target)
    {
        var place = target.CenterPointPosition;
        var stroke = strokes[begun++];
        stroke.Foot.Position = place with { Y = Physics.LineCast(place, place.PlusY(-Deepest), Layer.Block_Bitmask).First?.Point.Y ?? place.Y - Deepest };
        stroke.Roof = Physics.LineCast(place, place.PlusY(Highest), Layer.Block_Bitmask).First?.Point;
        if (stroke.Roof is { } roof)
            game.particles.Play("roofTrickles", roof);
        (stroke.FallsAt, stroke.HasFallen) = (Clock.Time + FallsAfter, false);
        stroke.Foot.Active = true;
    }

    /// <summary>Whatever is between, it comes from the edge of the picture.</summary>
    private static float TopAbove(Vector2 floor) => Camera.Main.Exists() ? MathF.Max(Camera.Main.View.Max.Y - BelowEdge, floor.Y + Width) : floor.Y + Highest;

    /// <returns>It is over.</returns>
    private bool Go(Stroke stroke)
    {
        float left = stroke.FallsAt - Clock.Time;
        var (foot, column) = (stroke.Foot.Position, stroke.Column);
        column.Height = TopAbove(foot) - foot.Y;
        var top = foot.PlusY(column.Height);
        if (left > 0f && HasItsVictim)
        {
            column.Light = MathF.Max(0f, column.Light - Clock.FrameDelta / FadesFor);
            stroke.Foot.Active = column.Light > 0f;
            stroke.Runner.Object.Active = false;
            return column.Light == 0f;
        }

        if (left > 0f)
        {
            float done = 1f - left / FallsAfter;
            (column.Grown, column.Light) = (float.Lerp(LeastGrown, MostGrown, done * done * done), MathF.Min(1f, done * FallsAfter / RisesFor));
            (column.Color, column.Core) = left < CreatureTell.FlashBefore ? CreatureTellProfile.now : CreatureTellProfile.Red.FlameAt(done);
            Lead(stroke.Runner, above, top, Clock.Time);
            TellWhoStandsIn(foot.X, left);
            return false;
        }

        if (!stroke.HasFallen)
        {
            stroke.HasFallen = true;
            stroke.Runner.Object.Active = false;
            if (stroke.Roof is { } roof)
                game.particles.Play("greatBreaksRoof", roof);
            caster!.body!.hopper.Hop();
            LightningBoltGroup.Fall(weapon!, top, foot, Width, chance.GetRandomInt(0, Seeds), struck);
        }

        column.Grown = column.Light = MathF.Max(0f, 1f + left / FadesFor);
        stroke.Foot.Active = column.Light > 0f;
        return column.Light == 0f;
    }

    private static void TellWhoStandsIn(float x, float secondsLeft)
    {
        foreach (var one in db.faction_light.CreaturesInFight)
        {
            if (one.Exists() && one.body is { } body && body.Exists() && MathF.Abs(body.CenterPointPosition.X - x) < (Width + body.ColliderBounds.Width) * 0.5f)
                one.ExpectBlast(secondsLeft);
        }
    }

    private void ShowBeam()
    {
        var hand = weapon!.look.WorldBounds.Centre;
        above = new Vector2(hand.X, TopAbove(hand));
        Lead(beam, hand, above, Clock.Time);
        if (Clock.Time < sparksAt)
            return;
        sparksAt = Clock.Time + BetweenSparks;
        game.particles.Play("stormGathers", hand);
    }

    /// <summary>It never stands still.</summary>
    private static void Lead(LightningArc arc, Vector2 from, Vector2 to, float time)
    {
        var way = to - from;
        (arc.Object.Position, arc.Object.LocalAngle, arc.Object.LocalScale) = (from, Turn.AngleOf(way), new Vector2(way.Length(), 1f));
        arc.Seed = (int)(time / Flickers);
        arc.Object.Active = way.LengthSquared() > 0.01f;
    }

    private void End()
    {
        ReturnCastingState();
        foreach (var stroke in strokes)
            stroke.Foot.Active = stroke.Runner.Object.Active = false;
        beam.Object.Active = false;
        (weapon, caster, hero, isLoose) = (null, null, null, false);
        struck.Clear();
        Object.Active = false;
        room.idleStorms.Return(this);
    }

    /// <summary>Whoever has called it is free again, however it ends.</summary>
    public override void OnDestroyed() => ReturnCastingState();

    private void ReturnCastingState()
    {
        if (castingState is { creature: { } held } && held == caster)
            castingState.ReturnCreatureStateToPool();
        castingState = null;
    }

    private sealed class Stroke(SceneObject foot, LightColumn column, LightningArc runner)
    {
        public readonly SceneObject Foot = foot;
        public readonly LightColumn Column = column;
        public readonly LightningArc Runner = runner; // along the edge of the picture
        public Vector2? Roof;
        public float FallsAt; // game time
        public bool HasFallen;
    }
}

public sealed partial class DungeonRoom
{
    internal readonly FreeList<LightningStorm> idleStorms = new();
}
