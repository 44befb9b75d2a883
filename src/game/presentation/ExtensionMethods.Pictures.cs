namespace Cindervale;

public static partial class ExtensionMethods
{
    /// <summary>How the picture of something is called: "ExtraLuck" is drawn in "extra_luck".</summary>
    public static string ToPictureName(this string name)
    {
        Span<char> text = stackalloc char[2 * name.Length];
        int length = 0;
        for (int i = 0; i < name.Length; i++)
        {
            if (i > 0 && char.IsUpper(name[i]) && !char.IsUpper(name[i - 1]) && name[i - 1] != '_')
                text[length++] = '_';
            text[length++] = char.ToLowerInvariant(name[i]);
        }

        return new string(text[..length]);
    }

    /// <summary>Hangs a picture below an object.</summary>
    public static Sprite AddPicture(this SceneObject to, string picture, Vector2 at, SortingLayer layer, int order = 0) =>
        to.AddPicture(Pictures.Get(picture), at, layer, order);

    /// <inheritdoc cref="AddPicture(SceneObject, string, Vector2, SortingLayer, int)"/>
    public static Sprite AddPicture(this SceneObject to, Picture picture, Vector2 at, SortingLayer layer, int order = 0) =>
        new SceneObject(picture.Name, to) { LocalPosition = at }.Add(new Sprite { Picture = picture, SortingLayer = layer, SortingOrder = order });
}
