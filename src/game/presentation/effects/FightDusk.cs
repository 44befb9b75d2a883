namespace Cindervale;

/// <summary>While somebody attacks the heroes, the room steps back: neither bright stone nor what lies and hangs about outshines whoever fights.</summary>
public sealed class FightDusk : CinderBehaviour
{
    private const float Darkest = 0.34f;
    private const float DarkRock = 0.1f, BrightRock = 0.42f; // lightness: dark rooms need hardly any dusk
    private const float FallsFor = 0.5f, LiftsFor = 1.6f; // seconds
    private const float Size = 80f; // units: more than any camera sees

    private static readonly Color night = Color.Hex("#0a0716");

    private Sprite dusk = null!;
    private float strength;

    public override void OnCreated() => dusk = Object.Add(new Sprite
    {
        Picture = new Picture("dusk", Texture.White, new Vector2(Size * 100f)),
        SortingLayer = SortingLayers.RoomBack,
        SortingOrder = short.MaxValue, // behind traps, chests and everybody who moves
        Enabled = false,
    });

    public override void Late()
    {
        strength = game.fightWatch.IsOn ? MathF.Min(1f, strength + Clock.FrameDelta / FallsFor) : MathF.Max(0f, strength - Clock.FrameDelta / LiftsFor);
        dusk.Enabled = strength > 0f && Camera.Main.Exists();
        if (!dusk.Enabled)
            return;
        dusk.Tint = night.WithAlpha(Darkest * strength * Need);
        Object.Position = Camera.Main!.Object.Position;
    }

    private static float Need
    {
        get
        {
            if (game.dungeonRoom is not { scenery.Rock: var rock })
                return 0f;
            float lightness = 0.3f * rock.R + 0.59f * rock.G + 0.11f * rock.B;
            return Math.Clamp((lightness - DarkRock) / (BrightRock - DarkRock), 0f, 1f);
        }
    }
}
