namespace Cindervale;

/// <summary>How a soul looks, wherever one is seen: a white heart in a flame of its player's colour.</summary>
public sealed class SoulLook : CinderBehaviour
{
    private static readonly string[] recipes =
    [
        "soul_local", "soul_world", "soul_worldBig", "soulParticles_onCollected", "soulParticles_onCollectedCircle", "soul_onCollectedBlast",
    ];

    private CouchCoopPlayerProfile? profile;
    private Sprite flame = null!;
    private Sprite backgroundGlow = null!;
    private Sprite darkFrontHalo = null!;
    private readonly List<ParticleSystem> particleSystems = [];

    /// <param name="to">Moves and grows with it.</param>
    /// <param name="layer">Where it is drawn.</param>
    /// <param name="order">Of the glow; the flame lies above it.</param>
    /// <param name="leavesTrail">Sparks stay behind where it flies.</param>
    public static SoulLook AddTo(SceneObject to, SortingLayer layer, int order, bool leavesTrail)
    {
        var look = to.Add<SoulLook>();
        look.darkFrontHalo = Lights.AddGlow(to, Vector2.Zero, 0.62f, Color.White, layer, order);
        look.darkFrontHalo.Blend = Blend.Normal;
        look.backgroundGlow = Lights.AddGlow(to, Vector2.Zero, 0.95f, Color.White, layer, order + 1);
        look.flame = to.AddPicture("item/soul_white", Vector2.Zero, layer, order + 2);
        for (int i = 0; i < (leavesTrail ? 3 : 1); i++)
            look.particleSystems.Add(new SceneObject(recipes[i], to).Add(new ParticleSystem { SortingLayer = layer, SortingOrder = order }));
        return look;
    }

    public void ApplyColors(CouchCoopPlayerProfile newProfile)
    {
        if (profile == newProfile)
            return;
        profile = newProfile;
        flame.Tint = newProfile.soulColor_body;
        backgroundGlow.Tint = newProfile.soulColor_edge.WithAlpha(0.75f);
        darkFrontHalo.Tint = newProfile.soulColor_darkFrontHalo.WithAlpha(0.4f);
        for (int i = 0; i < particleSystems.Count; i++)
            particleSystems[i].Recipe = newProfile.InItsColors(recipes[i]);
    }

    /// <summary>It has arrived.</summary>
    public void Burst(Vector2 at, int sparks)
    {
        var colors = profile ?? db.couchCoopPlayerProfile_singleplayer;
        game.ParticlesOf(colors, "soulParticles_onCollectedCircle").Emit(1, at);
        game.ParticlesOf(colors, "soul_onCollectedBlast").Emit(sparks, at);
        game.ParticlesOf(colors, "soulParticles_onCollected").Emit(sparks, at);
    }
}
