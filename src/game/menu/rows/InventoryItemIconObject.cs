namespace Cindervale;

/// <summary>An item as a picture of the interface, on a glow in the colour of its rarity. Bottles show what is in them.</summary>
public sealed class InventoryItemIconObject : CinderBehaviour
{
    private const float AngleOfWeapons = 35f; // they are drawn lying

    public UIImage glow = null!;

    /// <summary>The thing, or the bottle; what is in the bottle; its cork.</summary>
    public UIImage[] parts = [];
    public float size;
    private IconGlimmer glimmer = null!;

    /// <summary>What it shows.</summary>
    [Own] public InventoryItemStruct? item;

    /// <summary>Held at the left edge of its parent.</summary>
    public static InventoryItemIconObject Make(UIRect parent, Vector2 centre, float size)
    {
        var whole = UIRect.Make("item", parent);
        (whole.AnchorMin, whole.AnchorMax, whole.SizeDelta, whole.AnchoredPosition) = (new Vector2(0f, 0.5f), new Vector2(0f, 0.5f), new Vector2(size), centre);
        var glow = Widgets.Image("glow", whole, "fx/glow");
        glow.Rect.Stretch(new UIEdges(-0.2f * size));
        var parts = new UIImage[3];
        for (int i = 0; i < parts.Length; i++)
        {
            parts[i] = Widgets.Image("part", whole, null);
            parts[i].Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(size));
        }
        return whole.Object.Add(new InventoryItemIconObject { glow = glow, parts = parts, size = size, glimmer = IconGlimmer.Make(whole, size) });
    }

    /// <summary>Long weapons stand across their icon.</summary>
    public static float AngleOf(Picture picture) =>
        picture.Name.StartsWith("weapon/", StringComparison.Ordinal) && picture.Frame is var frame && frame.Width > 1.04f * frame.Height ? AngleOfWeapons : 0f;

    public void ShowItem(InventoryItemStruct newItem)
    {
        item = newItem;
        glow.Tint = newItem.ItemNameColor.WithAlpha(0.35f);
        glimmer.Show(IconGlimmer.Of(newItem));
        var vessel = (newItem as SimpleItemStruct)?.vesselStruct;
        parts[1].Object.Active = parts[2].Object.Active = vessel != null;
        if (vessel == null)
        {
            var picture = newItem.Picture;
            parts[0].Picture = picture;
            parts[0].KeepsAspect = true;
            parts[0].Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(size));
            parts[0].Object.LocalAngle = AngleOf(picture);
            return;
        }

        // All three hang on the same point, so each keeps its place within the bottle.
        parts[1].Tint = PotionObject.LiquidColorOf(vessel);
        parts[0].Object.LocalAngle = 0f;
        var whole = PotionObject.PictureOf(vessel, "body").Frame;
        float scale = size / (whole.Height * 1.2f);
        foreach (var (part, name) in parts.Zip(vesselParts))
        {
            part.Picture = PotionObject.PictureOf(vessel, name);
            part.KeepsAspect = false;
            var piece = part.Picture.Frame;
            part.Rect.Place(new Vector2(0.5f), (piece.Centre - whole.Centre) * scale, piece.Size * scale);
        }
    }

    /// <summary>For what is no item.</summary>
    public void ShowPicture(string name) => ShowPicture(Pictures.Get(name));
    public void ShowPicture(Picture picture)
    {
        item = null;
        glimmer.Show(null);
        glow.Tint = Color.White.WithAlpha(0.1f);
        parts[1].Object.Active = parts[2].Object.Active = false;
        parts[0].Picture = picture;
        parts[0].KeepsAspect = true;
        parts[0].Rect.Place(new Vector2(0.5f), Vector2.Zero, new Vector2(0.8f * size));
        parts[0].Object.LocalAngle = 0f;
    }

    private static readonly string[] vesselParts = ["body", "liquid", "cork"];
}
