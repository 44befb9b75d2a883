namespace Cindervale;

/// <summary>Lets soot drift through the room, or whatever else is in its air. At Christmas it snows everywhere.</summary>
public sealed class DungeonRoomSootEmitter : CinderBehaviour
{
    private const float SecondsInTheAir = 6f; // when a room is entered, as if nobody had just switched it on
    private const float SootPerFlake = 4f; // in the same time
    private const float EmberRate = 12f; // each second, on a whole screen

    public DungeonRoom room = null!;

    private ParticleSystem air = null!;
    private ParticleSystem embers = null!;

    public override void OnCreated()
    {
        air = Make();
        embers = Make();
        (embers.Recipe, embers.Rate) = (ParticleRecipe.Get("embersRise"), EmberRate);

        ParticleSystem Make() =>
            new SceneObject("Air", Object).Add(new ParticleSystem { SortingLayer = SortingLayers.WorldEffects, EmissionIsOn = false, OnlyOutsideMasks = true });
    }

    public void BeginForRoom()
    {
        Enabled = true;
        bool snows = game.CurrentHolidayIsChristmas;
        air.Recipe = ParticleRecipe.Get(snows ? "snowflakeSootParticles" : room.skin!.sootParticles);
        if (snows)
            air.Rate = ParticleRecipe.Get(room.skin!.sootParticles).Rate.To / SootPerFlake;
        embers.Object.Active = room.skin!.hasEmbers && !snows;
        Frame();
        if (!air.EmissionIsOn)
            return;
        air.Warm(SecondsInTheAir);
        embers.Warm(SecondsInTheAir);
    }

    public override void Frame()
    {
        air.EmissionIsOn = embers.EmissionIsOn = game.PlayerIsRompingThroughDungeon && app.options.showSootParticles.IsEnabled;
        if (!Camera.Main.Exists())
            return;
        Object.Position = Camera.Main.LooksAt;
        air.ShapeSize = embers.ShapeSize = Camera.Main.VisibleSize;
    }

    public override void OnDisabled()
    {
        air.EmissionIsOn = embers.EmissionIsOn = false;
        air.Clear();
        embers.Clear();
    }
}
