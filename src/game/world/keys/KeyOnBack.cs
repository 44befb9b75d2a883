namespace Cindervale;

/// <summary>
/// The key that a foe will drop hangs on a cord behind his back, swings as he moves, and glints now and then: in any crowd one sees who has it. It follows from his
/// record, which is saved and sent.
/// </summary>
public sealed class KeyOnBack : CinderBehaviour
{
    private const float Size = 1.5f; // of a key that lies on the floor

    // Units.
    private const float LengthOfCord = 0.3f, EndOfKey = 0.3f;
    private const float BehindBack = 0.12f;
    private const float Height = 0.92f; // of the body: as high as his neck

    // As a pendulum swings.
    private const float Stiffness = 70f, Friction = 3f; // each second
    private const float Inertia = 14f; // degrees/s for each unit/s that he gains
    private const float Farthest = 70f; // degrees

    private const float GlintsEvery = 2f; // seconds

    private CreatureBody body = null!;
    private Sprite key = null!;
    private readonly Timer untilGlint = new();
    private float lastWay; // units/s
    private float angle, speed;

    /// <summary>Only whoever has one gets it. Nobody asks who has that of a boss.</summary>
    public static void AddTo(CreatureBody body)
    {
        var profile = body.profile;
        if (body.IsBoss || body.creature.creatureStruct.gibIDsToSpawnOnDeath.Find(GibExtension.IsImportant).Template() is not { } kind)
            return;
        var cord = new SceneObject("Cord", body.puppet!.Body)
        {
            LocalPosition = new Vector2(-profile.size.X * 0.5f - BehindBack, profile.hover + profile.size.Y * Height),
        };
        cord.Add(new Sprite { Picture = Pictures.Get("item/key_cord"), SortingLayer = SortingLayers.Blades });
        var key = new SceneObject("Key", cord) { LocalPosition = new Vector2(0f, -LengthOfCord - EndOfKey * Size), LocalAngle = -90f, LocalScale = new Vector2(Size) }
            .Add(new Sprite { Picture = kind.Picture, SortingLayer = SortingLayers.Blades, SortingOrder = 1 });
        cord.Add(new KeyOnBack { body = body, key = key });
    }

    public override void Frame()
    {
        if (!key.IsVisible)
            return;
        float way = body.OwnVelocity.X * (body.IsFacingWest ? -1f : 1f);
        speed -= (way - lastWay) * Inertia + (angle * Stiffness + speed * Friction) * Clock.Delta;
        lastWay = way;
        angle = Math.Clamp(angle + speed * Clock.Delta, -Farthest, Farthest);
        Object.LocalAngle = angle;
        if (untilGlint.IsRunning)
            return;
        untilGlint.SetNewDuration(GlintsEvery);
        game.particles["idleParticles_treasure"].Emit(1, key.Object.Position);
    }
}
