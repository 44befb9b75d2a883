/*
 * Puts a laid-out text on a brush as quads whose pixels come from the glyph atlas. One drawing
 * goes over the same lines once for each coat, with another colour and offset, and each letter
 * ends either on whole pixels or as a shape that may be scaled and slanted. All of it reads the
 * shared text block, which is only right after HeightAt has been called for the present width.
 */
namespace Cindervale.Engine;

// Everything behind the letters is drawn for the whole text before the first letter, so that no outline covers a neighbour.
public sealed partial class UIText
{
    private enum Coat : byte { Outline, Letter }

    internal override void Draw(UIBrush brush)
    {
        if (isHidden || text.Length == 0)
            return;
        // Called for what it does to the block, not for its result: it writes and breaks the text
        // again if text or width have changed.
        HeightAt(Rect.Width);
        // With an outline the shadow takes the wider outlined shape, or the outline would hide
        // part of it.
        if (shadow is { } behind)
            Draw(brush, outline == null ? Coat.Letter : Coat.Outline, behind.Color, behind.Offset);
        if (outline is { } around)
            Draw(brush, Coat.Outline, around.Color, Vector2.Zero);
        if (bevel is { } edges)
        {
            Draw(brush, Coat.Letter, edges.Dark, new Vector2(edges.Width, -edges.Width));
            Draw(brush, Coat.Letter, edges.Light, new Vector2(-edges.Width, edges.Width));
        }
        Draw(brush, Coat.Letter, null, Vector2.Zero);
    }

    /// <summary>Without a colour the letters have their own.</summary>
    private void Draw(UIBrush brush, Coat coat, Color? color, Vector2 offset)
    {
        var box = Rect.LocalBox;
        // A block higher than its box makes the difference negative: at a share of 0.5, 30 units
        // in a box of 20 start 5 above it and end 5 below.
        float top = box.Max.Y - (box.Height - block.Height) * align.Share(1) + offset.Y;
        var letters = block.Letters;
        uint usual = Packed(Tint);
        foreach (ref readonly var line in block.Lines)
        {
            float x = box.Min.X + (align.Share(0) == 0f ? line.Indent : (box.Width - line.Width) * align.Share(0)) + offset.X;
            // The limit counts through the whole text, so lines that begin beyond it run no round
            // at all.
            for (int i = line.First, end = Math.Min(line.First + line.Count, lettersShown); i < end; i++)
            {
                ref readonly var letter = ref letters[i];
                if (!letter.IsBlank)
                {
                    uint packed = letter.Color is { } tagged ? Packed(tagged with { A = tagged.A * Tint.A }) : usual;
                    if (packed >> 24 != 0)
                        DrawLetter(brush, letter, new Vector2(x, top - line.BaseLine), coat, packed);
                }
                x += letter.Advance;
            }
        }

        uint Packed(Color own)
        {
            // Alphas multiply, so shadow and outline fade with their letter: 0.5 given, 0.5 own
            // and 0.5 of the brush leave 0.125.
            var shown = color is { } given ? given with { A = given.A * own.A } : own;
            return shown.WithAlpha(shown.A * brush.Alpha).Packed;
        }
    }

    /// <summary>Letters are drawn pixel by pixel when first seen in a size. For a text with <see cref="MadeAtScale"/> that can be done before.</summary>
    public void MakeLetters()
    {
        // Null if either the scale or the canvas is missing.
        if (madeAtScale * Rect.Canvas?.PixelsPerUnit is not { } perUnit)
            return;
        HeightAt(Rect.Width);
        foreach (ref readonly var letter in block.Letters)
        {
            if (letter.IsBlank)
                continue;
            PixelsOf(letter, Coat.Letter, perUnit);
            if (outline != null)
                PixelsOf(letter, Coat.Outline, perUnit);
        }
    }

    /// <param name="letter">Of this text.</param>
    /// <param name="coat">The letter itself, or what lies around it.</param>
    /// <param name="perUnit">Pixels for a canvas unit in which letters are rasterised.</param>
    /// <param name="step">Between two pixels.</param>
    private GlyphPixels PixelsOf(in TextLetter letter, Coat coat, float perUnit, int step = 0)
    {
        int size = (int)(letter.Size * perUnit * GlyphAtlas.Steps + 0.5f);
        // At least one step, since zero asks for the bare letter. The outline must be set when
        // this coat is asked for.
        int outlineSteps = coat == Coat.Outline ? Math.Max(1, (int)(outline!.Value.Width * perUnit * GlyphAtlas.Steps + 0.5f)) : 0;
        return GlyphAtlas.Get(letter.Face, letter.Glyph, size, step, outlineSteps);
    }

    private void DrawLetter(UIBrush brush, in TextLetter letter, Vector2 at, Coat coat, uint color)
    {
        float perUnit = madeAtScale * brush.CanvasScale ?? brush.GlyphScale;
        if (brush.WantsWholePixels && brush.HasGlyphScale && slant == null && madeAtScale == null)
        {
            var pixel = Vector2.Transform(at, brush.ToPixels);
            // Half a step is added to round to the nearest one and carry into the next column.
            // With 4 steps, 10.3 gives column 10 and step 1, while 10.9 gives column 11 and step
            // 0.
            float column = MathF.Floor(pixel.X + 0.5f / GlyphAtlas.Steps);
            int step = (int)((pixel.X + 0.5f / GlyphAtlas.Steps - column) * GlyphAtlas.Steps);
            var sharp = PixelsOf(letter, coat, perUnit, step);
            var corner = new Vector2(column, MathF.Floor(pixel.Y + 0.5f));
            brush.AddPixels(sharp.Page, new Box(corner + sharp.Place.Min, corner + sharp.Place.Max), sharp.UvMin, sharp.UvMax, color);
            return;
        }
        var glyph = PixelsOf(letter, coat, perUnit);
        // The atlas measures in pixels, so dividing by the scale leads back to canvas units.
        DrawShape(brush, glyph.Page, new Box(at + glyph.Place.Min / perUnit, at + glyph.Place.Max / perUnit), glyph.UvMin, glyph.UvMax, color);
    }

    private void DrawShape(UIBrush brush, Texture page, in Box box, Vector2 uvMin, Vector2 uvMax, uint color)
    {
        Span<QuadVertex> corners =
        [
            new(new Vector2(box.Min.X, box.Max.Y), uvMin, color, 0),
            new(box.Max, new Vector2(uvMax.X, uvMin.Y), color, 0),
            new(new Vector2(box.Max.X, box.Min.Y), uvMax, color, 0),
            new(box.Min, new Vector2(uvMin.X, uvMax.Y), color, 0),
        ];
        if (slant is { } pulled)
        {
            var whole = Rect.LocalBox;
            // At least one unit, so that an empty rectangle does not divide by zero.
            var size = Vector2.Max(whole.Size, Vector2.One);
            // Each corner is pulled by its place in the whole rectangle, so neighbouring letters
            // lean together. With Lean(10), a corner at a quarter of the height moves 5 to the
            // left.
            foreach (ref var corner in corners)
                corner.Place += pulled.At((corner.Place - whole.Min) / size);
        }
        brush.AddShape(page, corners);
    }
}
