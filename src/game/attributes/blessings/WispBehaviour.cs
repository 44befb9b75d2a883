/*
 * Makes a small flame drift around the head of a creature. InstantiateWispBehaviour adds it unless
 * there is one already, and JoinCreature puts it on the body. From then on PickTarget chooses a
 * random point, a side to face and a time to wait, while Accompany eases the flame towards that
 * point and turns its picture. No health is given here: EmitHealParticles only shows the healing.
 */
namespace Cindervale;

/// <summary>A small flame that dances around a hero's head.</summary>
public sealed class WispBehaviour : Companion
{
    private const float speed = 2f; // part of the way in a second, when small
    private const float flipperDuration = 0.15f; // seconds
    private const int HealParticles = 20;
    private const float GlowRadius = 0.85f;

    private static readonly Color light = Color.Hex("#5fe8c0");

    private readonly Timer timer = new();
    private Vector2 newTargetPosition;
    private SceneObject flipper = null!;
    private float side = 1f; // to which it looks

    public static void InstantiateWispBehaviour(Creature creature)
    {
        if (!IsWanted(creature, creature.currentWispBehaviour))
            return;
        creature.currentWispBehaviour = Add<WispBehaviour>(creature);
        creature.currentWispBehaviour.JoinCreature(creature.body!);
    }

    /// <summary>It doesn't fly there from where its hero was before.</summary>
    public void JoinCreature(CreatureBody body)
    {
        // Must come before PickTarget, which compares the new point with this position to choose
        // the side.
        Object.Position = body.CenterPointPosition;
        PickTarget(body);
    }

    protected override void Build()
    {
        Lights.AddGlow(look, Vector2.Zero, GlowRadius, light.WithAlpha(0.5f), SortingLayers.WeaponTrail).Object.Add<Flicker>();
        flipper = new SceneObject("flipper", look);
        flipper.AddPicture("fx/healing_wisp", Vector2.Zero, SortingLayers.Projectiles).Object.Add(
            new Flicker { Brightness = 0f, Growth = new Vector2(-0.06f, 0.1f), Sway = 7f });
        new SceneObject("embers", look).Add(new ParticleSystem
        {
            Recipe = ParticleRecipe.Get("wisp_localParticles"),
            SortingLayer = SortingLayers.WeaponTrail,
            SortingOrder = 1,
        });
    }

    protected override void Accompany(CreatureBody body)
    {
        if (timer.IsDone)
            PickTarget(body);
        Object.Position = Vector2.Lerp(Object.Position, newTargetPosition, Math.Min(1f, Clock.Delta * speed));
        // From -1 to 1 the scale has 2 to go, so a whole turn takes 0.15 seconds. The clamp below
        // ends it exactly at the wanted side.
        float way = 2f / flipperDuration * Clock.Delta;
        flipper.LocalScale = new Vector2(flipper.LocalScale.X + Math.Clamp(side - flipper.LocalScale.X, -way, way), 1f);
    }

    private void PickTarget(CreatureBody body)
    {
        var chance = game.seedFactory_generic;
        // Up to 1.7 units to either side and 0.7 to 1.2 above the middle of the body, chosen again
        // every 1 to 1.3 seconds.
        newTargetPosition = body.CenterPointPosition + new Vector2(chance.GetRandomFloat(-1.7f, 1.7f), chance.GetRandomFloat(0.7f, 1.2f));
        timer.SetNewDuration(chance.GetRandomFloat(1f, 1.3f));
        side = newTargetPosition.X < Object.Position.X ? -1f : 1f;
    }

    /// <summary>Whenever its hero gets some health back.</summary>
    public void EmitHealParticles() => game.particles["wispOnHealParticles"].Emit(HealParticles, Object.Position);
}
