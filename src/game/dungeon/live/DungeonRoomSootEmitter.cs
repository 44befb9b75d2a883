namespace Cindervale;

/// <summary>Lets soot drift through the room, or whatever else is in its air. At Christmas it snows everywhere.</summary>
public sealed class DungeonRoomSootEmitter : CinderBehaviour
{
    private const float SecondsInTheAir = 6f; // when a room is entered, as if nobody had just switched it on

    public DungeonRoom room = null!;

    private ParticleSystem air = null!;

    public override void OnCreated() => air = Object.Add(new ParticleSystem { SortingLayer = SortingLayers.WorldEffects, EmissionIsOn = false, OnlyOutsideMasks = true });

    public void BeginForRoom()
    {
        Enabled = true;
        air.Recipe = ParticleRecipe.Get(game.CurrentHolidayIsChristmas ? "snowflakeSootParticles" : room.skin!.sootParticles);
        Frame();
        if (air.EmissionIsOn)
            air.Warm(SecondsInTheAir);
    }

    public override void Frame()
    {
        air.EmissionIsOn = game.PlayerIsRompingThroughDungeon && app.options.showSootParticles.IsEnabled;
        if (!Camera.Main.Exists())
            return;
        Object.Position = Camera.Main.Object.Position;
        air.ShapeSize = Camera.Main.VisibleSize;
    }

    public override void OnDisabled()
    {
        air.EmissionIsOn = false;
        air.Clear();
    }
}
