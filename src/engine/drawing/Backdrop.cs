namespace Cindervale.Engine;

/// <summary>
/// A sky and the land below it, far behind everything else: it fills each view, and hardly moves with the camera. Costs the same however large the place before it is.
/// </summary>
public sealed class Backdrop : Drawable
{
    /// <summary>What of the world lies before it: other cameras may look at other places.</summary>
    [Own] public Box Area;

    /// <summary>From the upper edge of the view to the lower one, evenly.</summary>
    [Own] public Color[] Sky = [];

    /// <summary>The farthest first.</summary>
    [Own] public BackdropLayer[] Layers = [];

    public override Box WorldBounds => Area;
    internal override bool HasContent => Sky.Length > 0;

    internal override void Draw(QuadBatch batch)
    {
        var view = batch.Camera!.View;
        var (left, band) = (view.Min.X, view.Height / (Sky.Length - 1));
        for (int i = 0; i < Sky.Length - 1; i++)
            Fill(batch, new Box(new Vector2(left, view.Max.Y - (i + 1) * band), new Vector2(view.Max.X, view.Max.Y - i * band)), Texture.White, default, Vector2.One, Sky[i], Sky[i + 1]);
        foreach (var layer in Layers)
            Draw(batch, layer, view);
    }

    private void Draw(QuadBatch batch, in BackdropLayer layer, in Box view)
    {
        if (layer.Picture is not { IsReady: true } picture)
            return;
        float scale = view.Height * layer.Size / picture.Frame.Width;
        var place = view.Centre + layer.At * view.Height + (Area.Centre - view.Centre) * layer.Nearness;
        place.X += layer.Drift * Clock.Time * view.Height;
        var (min, max) = (place + picture.Frame.Min * scale, place + picture.Frame.Max * scale);
        if (!layer.IsEndless)
        {
            Fill(batch, new Box(min, max), picture.Page!, picture.UvMin, picture.UvMax, layer.Top, layer.Bottom);
            return;
        }

        float width = max.X - min.X;
        for (float x = min.X - MathF.Ceiling((min.X - view.Min.X) / width) * width; x < view.Max.X; x += width)
            Fill(batch, new Box(min with { X = x }, max with { X = x + width }), picture.Page!, picture.UvMin, picture.UvMax, layer.Top, layer.Bottom);
        if (layer.IsLand && min.Y > view.Min.Y)
            Fill(batch, new Box(view.Min, new Vector2(view.Max.X, min.Y)), Texture.White, default, Vector2.One, layer.Bottom, layer.Bottom);
    }

    private static void Fill(QuadBatch batch, in Box box, Texture texture, Vector2 uvMin, Vector2 uvMax, Color top, Color bottom)
    {
        var (upper, lower) = (top.Packed, bottom.Packed);
        batch.Add(box.Min with { Y = box.Max.Y }, box.Max, box.Max with { Y = box.Min.Y }, box.Min, texture, uvMin, uvMax, upper, upper, lower, lower);
    }
}

/// <summary>All its measures count in heights of the view: however near the camera is, what is far away stays as large.</summary>
/// <param name="At">Its pivot, from the middle of the view, when the camera looks at the middle of the place.</param>
/// <param name="Size">Its width.</param>
/// <param name="Nearness">What part of the way of the camera it stays behind: 0 never leaves the picture.</param>
/// <param name="Top">Laid over the picture, and from there on more and more the colour of its lower edge.</param>
/// <param name="Drift">How far it moves in a second.</param>
/// <param name="IsEndless">Comes again and again, from one side of the view to the other.</param>
/// <param name="IsLand">Goes on below the picture.</param>
public readonly record struct BackdropLayer(
    Picture Picture, Vector2 At, float Size, float Nearness, Color Top, Color Bottom, float Drift = 0f, bool IsEndless = true, bool IsLand = true);
