namespace Cindervale;

/// <summary>Lights the torches, candles and bowls of a room.</summary>
public static class Flames
{
    /// <summary>A dancing flame on the sockets of a picture, its glow behind it, and embers above.</summary>
    /// <param name="tint">Null for a common fire, which looks like those of the room in which it burns.</param>
    public static void Add(SceneObject thing, SortingLayer layer, int order, float size = 1f, float glow = 3f, Color? tint = null)
    {
        var picture = thing.Get<Sprite>()!.Picture!;
        foreach (var (socket, place) in picture.Sockets)
        {
            if (!socket.StartsWith("at-flame", StringComparison.Ordinal))
                continue;
            var at = place / 100f;
            var shine = Lights.AddGlow(thing, at + new Vector2(0f, 0.25f * size), glow, (tint ?? Color.Hex("#ff6a2c")).WithAlpha(0.55f), layer, order - 1);
            shine.Object.Add(new Flicker { Brightness = 0.2f });
            var flame = thing.AddPicture("fx/flame", at, layer, order);
            flame.Object.LocalScale = new Vector2(size);
            flame.Tint = tint ?? Color.White;
            flame.Object.Add(new Flicker { Brightness = 0f, Growth = new Vector2(-0.05f, 0.13f), Sway = 4f });
            var embers = new SceneObject("embers", thing) { LocalPosition = at + new Vector2(0f, 0.3f * size) }
                .Add(new ParticleSystem
                {
                    Recipe = ParticleRecipe.Get("torchEmbers"),
                    Rate = 5f * size,
                    Color = flame.Tint,
                    SortingLayer = layer,
                    SortingOrder = order + 1,
                });
            if (tint == null)
                flame.Object.Add(new CommonFlame { flame = flame, glow = shine, embers = embers });
        }
    }
}

/// <summary>Burns in the colours of its room.</summary>
public sealed class CommonFlame : Component
{
    public Sprite flame = null!, glow = null!;
    public ParticleSystem embers = null!;

    public void Burn(RoomFire fire)
    {
        if (fire.Recolouring is not { } colours)
            return;
        flame.Picture = Pictures.Get("fx/flame", colours);
        glow.Tint = fire.Edge.WithAlpha(glow.Tint.A);
        embers.Recipe = ParticleRecipe.Get("paleEmbers");
        embers.Color = fire.Haze;
    }
}
