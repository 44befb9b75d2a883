/*
 * Dresses one shared bottle to look like a given vessel. Game builds the bottle on first use and
 * keeps it; TemplateFor repaints its body and liquid on each call and hands back the same object,
 * so a later call changes what an earlier caller still holds. Size comes from the vessel's
 * intensity, colour from its extension.
 */
namespace Cindervale;

/// <summary>The bottle that a creature empties.</summary>
public sealed partial class PotionObject : CinderBehaviour
{
    private static readonly Color healthPotionColor = Color.Hex("#e8324a");

    public Sprite body = null!;
    public Sprite liquid = null!; // nobody drinks through the cork

    /// <summary>Copy it before you ask for another one.</summary>
    public static PotionObject TemplateFor(VesselStruct vessel)
    {
        var template = game.potionObjectTemplate;
        template.body.Picture = PictureOf(vessel, "body");
        template.liquid.Picture = PictureOf(vessel, "liquid");
        template.liquid.Tint = LiquidColorOf(vessel);
        return template;
    }

    /// <summary>Stronger ones come in larger bottles.</summary>
    /// <param name="vessel">What is in it.</param>
    /// <param name="part">"body", "liquid" or "cork".</param>
    public static Picture PictureOf(VesselStruct vessel, string part)
    {
        // Arms are tried from the top, so Thick itself is still small, Sweet still medium, and
        // whatever ranks above Sweet is large.
        string size = vessel.intensity switch
        {
            <= VesselIntensity.Thick => "small",
            <= VesselIntensity.Sweet => "medium",
            _ => "large",
        };
        return Pictures.Get($"item/potion_{size}_{part}");
    }

    /// <summary>
    /// A vessel without an extension gets the red of health potions.
    /// </summary>
    public static Color LiquidColorOf(VesselStruct vessel) => vessel.VesselExtension?.liquidColor ?? healthPotionColor;
}

public sealed partial class Game
{
    internal PotionObject potionObjectTemplate
    {
        get
        {
            if (field != null)
                return field;
            // Only the parent is made inactive here; the bottle below it keeps its own flag.
            var bottle = new SceneObject("Potion", new SceneObject("PotionTemplate", Object, active: false));
            Sprite Part(string name, int order) =>
                new SceneObject(name, bottle).Add(new Sprite { SortingLayer = SortingLayers.HeldItems, SortingOrder = order });
            return field = bottle.Add(new PotionObject { body = Part("body", 10), liquid = Part("liquid", 11) });
        }
    }
}
