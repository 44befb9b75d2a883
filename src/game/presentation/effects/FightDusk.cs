namespace Cindervale;

/// <summary>While somebody attacks the heroes, bright stone takes a deeper tone of its own colour: it does not outshine whoever fights. Light still falls on it.</summary>
public sealed class FightDusk : CinderBehaviour
{
    private const float Strongest = 0.38f;
    private const float DarkRock = 0.1f, BrightRock = 0.42f; // lightness: dark stone needs hardly any dusk
    private const float LightOfDusk = 0.2f, ColorOfDusk = 1.9f; // of the stone's
    private const float FallsFor = 0.5f, LiftsFor = 1.6f; // seconds
    private const float Beyond = 1.2f; // of the picture: the camera may still move
    private const int BeforeLight = 5; // of torches

    private Sprite dusk = null!;
    private float strength;

    public override void OnCreated() => dusk = Object.Add(new Sprite
    {
        Picture = new Picture("dusk", Texture.White, new Vector2(100f)),
        SortingLayer = SortingLayers.Block,
        SortingOrder = BeforeLight,
        OnlyInsideMasks = true, // on rock
        Enabled = false,
    });

    public override void Late()
    {
        strength = game.fightWatch.IsOn ? MathF.Min(1f, strength + Clock.FrameDelta / FallsFor) : MathF.Max(0f, strength - Clock.FrameDelta / LiftsFor);
        if (strength == 0f || !Camera.Main.Exists() || game.dungeonRoom?.scenery is not { Rock: var rock })
        {
            dusk.Enabled = false;
            return;
        }

        dusk.Enabled = true;
        var view = Camera.Main.View;
        (Object.Position, Object.LocalScale) = (view.Centre, view.Size * Beyond);
        float lightness = 0.3f * rock.R + 0.59f * rock.G + 0.11f * rock.B;
        float need = Math.Clamp((lightness - DarkRock) / (BrightRock - DarkRock), 0f, 1f);
        dusk.Tint = new Color(Deepen(rock.R), Deepen(rock.G), Deepen(rock.B), Strongest * need * strength);

        float Deepen(float part) => Math.Clamp((lightness + (part - lightness) * ColorOfDusk) * LightOfDusk, 0f, 1f);
    }
}
