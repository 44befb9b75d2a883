namespace Cindervale;

/// <summary>What one of the great is about to throw all at once: it burns already, and is larger than anything in a hand.</summary>
internal sealed class Armful
{
    public const int Bombs = 3;

    private const float Size = 1.9f, RadiusOfGlow = 0.8f, LightOfGlow = 0.75f; // the second one in units
    private const float WidthOfTrail = 0.42f, WidthOfCore = 0.16f, Lasts = 0.13f; // units, seconds
    private const int Order = 20; // before all else that he holds

    private readonly Sprite[] looks = new Sprite[Bombs], glows = new Sprite[Bombs];
    private readonly Trail[] trails = new Trail[Bombs], cores = new Trail[Bombs];
    private bool isShown;

    /// <param name="into">It hangs on that, and is gone with it.</param>
    public Armful(SceneObject into)
    {
        for (int i = 0; i < Bombs; i++)
        {
            var bomb = new SceneObject("InArms", into, active: false);
            looks[i] = bomb.Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = Order + 2 });
            glows[i] = bomb.AddChild("Glow").Add(new Sprite { Picture = Pictures.Get("fx/glow"), Blend = Blend.Additive, SortingLayer = SortingLayers.HeldItems, SortingOrder = Order + 3 });
            glows[i].Object.LocalScale = new Vector2(RadiusOfGlow * 2f / glows[i].Picture!.WorldSize.X);
            trails[i] = bomb.Add(new Trail { Width = WidthOfTrail, Seconds = Lasts, Blend = Blend.Normal, SortingLayer = SortingLayers.HeldItems, SortingOrder = Order });
            cores[i] = bomb.Add(new Trail { Width = WidthOfCore, Seconds = Lasts, Blend = Blend.Normal, SortingLayer = SortingLayers.HeldItems, SortingOrder = Order + 1 });
        }
    }

    /// <param name="template">Of what will fly.</param>
    public void Show(ProjectileProfile template)
    {
        if (isShown)
            return;
        isShown = true;
        var light = template.elementID.LightColor;
        for (int i = 0; i < Bombs; i++)
        {
            looks[i].Picture = Pictures.Get(template.picture);
            glows[i].Tint = light.WithAlpha(LightOfGlow);
            (trails[i].Color, trails[i].EndColor) = (light, light.WithAlpha(0f));
            (cores[i].Color, cores[i].EndColor) = (CreatureTellProfile.Red.eyeColor, CreatureTellProfile.Red.eyeColor.WithAlpha(0f));
            looks[i].Object.Active = true;
        }
    }

    /// <summary>In the world.</summary>
    public void Place(int bomb, Vector2 place, float angle, float size = 1f)
    {
        var thing = looks[bomb].Object;
        thing.Position = place;
        thing.Angle = angle;
        thing.LocalScale = new Vector2(Size * size);
    }

    /// <summary>Null if nobody has seen it there.</summary>
    public Vector2? PlaceOf(int bomb) => isShown ? looks[bomb].Object.Position : null;

    /// <summary>It has left his hands, or fallen out of them.</summary>
    public void Hide()
    {
        if (!isShown)
            return;
        isShown = false;
        foreach (var look in looks)
            look.Object.Active = false;
    }
}
