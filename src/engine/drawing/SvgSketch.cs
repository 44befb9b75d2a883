/*
 * Turns SVG text into calls on a Skia canvas in two passes: the text is first read whole into a
 * tree of nodes with an index by id, then the tree is walked and drawn. Since the index is
 * complete before the walk begins, a use, clip or gradient may name something written further
 * down. On the way, Inherit gives a node its own Style and changes the canvas, and Draw puts the
 * canvas back behind it. PathOf makes the Skia path of a shape once and leaves it on the node,
 * until the tree is disposed of at the end. One paint serves all shapes, so a shader or dash set
 * on it is taken off again after use.
 */
using System.Globalization;
using System.Xml;
using SkiaSharp;

namespace Cindervale.Engine;

/// <summary>
/// Draws the part of SVG that our pictures are made of: paths, circles and ellipses with flat colours or gradients, groups, uses and clips.
/// </summary>
/// <remarks>
/// A full SVG library draws the same, but needs a second to warm up, and players wait for 500 pictures at every start. What is not known
/// here throws <see cref="NotSupportedException"/> or <see cref="FormatException"/>, so that the library can take over.
/// </remarks>
internal sealed class SvgSketch
{
    private readonly Dictionary<string, Node> byId = [];
    private readonly Node root;

    private sealed class Node(string name)
    {
        public readonly string Name = name;
        public readonly List<(string Name, string Value)> Attributes = [];
        public readonly List<Node> Children = [];
        public SKPath? Path; // many shapes are drawn three times and clip a fourth one

        /// <summary>
        /// Null where the attribute is missing, so that callers can put the default of SVG in its
        /// place with ??.
        /// </summary>
        public string? this[string name]
        {
            get
            {
                foreach (var attribute in Attributes)
                {
                    if (attribute.Name == name)
                        return attribute.Value;
                }

                return null;
            }
        }
    }

    /// <summary>What shapes take over from the groups and uses around them.</summary>
    private readonly record struct Style(string Fill, float FillOpacity, bool EvenOdd, string Stroke, float StrokeOpacity, float Width, float Miter,
        string Join, string Dashes, float DashOffset)
    {
        /// <summary>
        /// The initial values of SVG: black filling by the nonzero rule, no stroke, and a miter
        /// limit of 4.
        /// </summary>
        public static readonly Style Default = new("#000", 1f, false, "none", 1f, 1f, 4f, "miter", "none", 0f);
    }

    private SvgSketch(string text)
    {
        using var reader = XmlReader.Create(
            new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreWhitespace = true, IgnoreComments = true });
        // Skips the XML declaration and the like: Read expects the reader to stand on the start of
        // an element.
        reader.MoveToContent();
        root = Read(reader);
    }

    /// <summary>Draws in picture units, y down.</summary>
    public static void Draw(string text, SKCanvas canvas)
    {
        // Reading makes no Skia paths, only drawing does, so this may stand before the try.
        var sketch = new SvgSketch(text);
        try
        {
            using var paint = new SKPaint { IsAntialias = true };
            // Begins below the root, whose own attributes (a viewBox, say) are none that Inherit
            // would accept.
            foreach (var node in sketch.root.Children)
                sketch.Draw(node, canvas, paint, Style.Default);
        }
        finally
        {
            Dispose(sketch.root);
        }
    }

    /// <summary>
    /// Frees the paths that PathOf has left on this node and on those below it.
    /// </summary>
    private static void Dispose(Node node)
    {
        node.Path?.Dispose();
        foreach (var child in node.Children)
            Dispose(child);
    }

    /// <summary>
    /// Expects the reader on a start tag and leaves it on the matching end tag, or on the last
    /// attribute if the element is empty. The next Read of the caller goes on from there in both
    /// cases.
    /// </summary>
    private Node Read(XmlReader reader)
    {
        var node = new Node(reader.LocalName);
        // Must be asked before the attributes: once the reader stands on one of them, it no longer
        // answers for the element.
        bool isEmpty = reader.IsEmptyElement;
        while (reader.MoveToNextAttribute())
        {
            // If two elements bear the same id, the first one keeps it.
            if (reader.Name == "id")
                byId.TryAdd(reader.Value, node);
            // Attributes keep their prefix while elements lose theirs: "xlink:href" is not the
            // same as "href" and is refused in Inherit and Gradient.
            node.Attributes.Add((reader.Name, reader.Value));
        }

        if (isEmpty)
            return node;
        while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
        {
            if (reader.NodeType == XmlNodeType.Element)
                node.Children.Add(Read(reader));
            else
                throw new NotSupportedException($"text inside {node.Name}");
        }

        return node;
    }

    private void Draw(Node node, SKCanvas canvas, SKPaint paint, Style style)
    {
        // These draw nothing where they stand. Leaving before Inherit also spares their
        // attributes, such as gradientUnits, from being refused as unknown.
        if (node.Name is "defs" or "clipPath" or "linearGradient" or "radialGradient" or "title" or "desc")
            return;

        // A node may save the canvas up to three times: for its transform, its clip and the offset
        // of a use. Going back to the count undoes them all, however many there were.
        int saved = canvas.SaveCount;
        // Style is a value and is copied on change, so what a node sets reaches those below it but
        // not its siblings.
        style = Inherit(node, style, canvas);
        switch (node.Name)
        {
            case "g":
                foreach (var child in node.Children)
                    Draw(child, canvas, paint, style);
                break;
            case "use":
                Move(node, canvas);
                // The target inherits from the use, not from the place where it is written; its
                // own attributes still win.
                Draw(Target(node["href"]), canvas, paint, style);
                break;
            default:
                var path = PathOf(node);
                // Set at each drawing, because the path is shared: two uses of one shape may bring
                // different fill rules.
                path.FillType = style.EvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;
                if (style.Fill != "none")
                {
                    paint.Style = SKPaintStyle.Fill;
                    Paint(canvas, path, paint, style.Fill, style.FillOpacity);
                }
                // Skia draws a stroke of width 0 as a hairline, where SVG wants none. The stroke
                // comes after the filling and so lies over its inner half.
                if (style.Stroke != "none" && style.Width > 0f)
                {
                    paint.Style = SKPaintStyle.Stroke;
                    paint.StrokeWidth = style.Width;
                    paint.StrokeMiter = style.Miter;
                    paint.StrokeJoin = style.Join switch { "round" => SKStrokeJoin.Round, "bevel" => SKStrokeJoin.Bevel, _ => SKStrokeJoin.Miter };
                    if (style.Dashes != "none")
                        paint.PathEffect = Dashes(style);
                    Paint(canvas, path, paint, style.Stroke, style.StrokeOpacity);
                    paint.PathEffect = null;
                }
                break;
        }

        canvas.RestoreToCount(saved);
    }

    /// <summary>Reads every attribute once; those that move or clip act on the canvas.</summary>
    private Style Inherit(Node node, Style style, SKCanvas canvas)
    {
        string? clip = null;
        foreach (var (name, value) in node.Attributes)
        {
            switch (name)
            {
                case "fill": style = style with { Fill = value }; break;
                // Replaces the inherited value and is not multiplied by it: 0.5 in a group and 0.8
                // on its shape give 0.8.
                case "fill-opacity": style = style with { FillOpacity = Number(value) }; break;
                case "fill-rule": style = style with { EvenOdd = value == "evenodd" }; break;
                case "stroke": style = style with { Stroke = value }; break;
                case "stroke-opacity": style = style with { StrokeOpacity = Number(value) }; break;
                case "stroke-width": style = style with { Width = Number(value) }; break;
                case "stroke-miterlimit": style = style with { Miter = Number(value) }; break;
                case "stroke-linejoin": style = style with { Join = value }; break;
                case "stroke-dasharray": style = style with { Dashes = value }; break;
                case "stroke-dashoffset": style = style with { DashOffset = Number(value) }; break;
                case "clip-path": clip = value; break;
                case "transform":
                    // Saved before the change, so that RestoreToCount in Draw can take it back.
                    canvas.Save();
                    canvas.Concat(Transform(value));
                    break;
                // Known, but read elsewhere: by Read, Move, PathOf, Target or Outline.
                case "id" or "d" or "href" or "x" or "y" or "cx" or "cy" or "r" or "rx" or "ry" or "clip-rule": break;
                default: throw new NotSupportedException($"the attribute {name}");
            }
        }

        // The clip counts in the units of what it clips, so it comes after the transform, wherever it is written.
        if (clip != null)
        {
            canvas.Save();
            using var outline = ClipOf(Target(clip));
            canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
        }
        return style;
    }

    private static void Move(Node use, SKCanvas canvas)
    {
        float x = Number(use["x"] ?? "0"), y = Number(use["y"] ?? "0");
        if (x == 0f && y == 0f)
            return;
        canvas.Save();
        canvas.Translate(x, y);
    }

    /// <summary>
    /// Joins the outlines of all children into one path, which the caller has to dispose of. A clip
    /// without children gives an empty path, and then nothing of the clipped node is seen.
    /// </summary>
    private SKPath ClipOf(Node clip)
    {
        if (clip.Name != "clipPath" || clip["clip-path"] != null || clip["transform"] != null)
            throw new NotSupportedException("a clip of this kind");
        SKPath? all = null;
        foreach (var node in clip.Children)
        {
            var part = Outline(node);
            if (all == null)
            {
                all = part;
                continue;
            }
            // Op makes a new path and leaves both sources alone, so they are freed here. It heeds
            // the fill rule of each part, which adding one outline to the other would lose.
            var both = all.Op(part, SKPathOp.Union);
            all.Dispose();
            part.Dispose();
            all = both;
        }

        return all ?? new SKPath();
    }

    /// <summary>
    /// Gives a path of its own, never the one kept on the node: it is transformed here and disposed
    /// of in ClipOf.
    /// </summary>
    private SKPath Outline(Node node)
    {
        if (node["clip-path"] != null)
            throw new NotSupportedException("a clip inside a clip");
        SKPath path;
        if (node.Name == "use")
        {
            path = Outline(Target(node["href"]));
            // The offset goes before the transform below, as in Draw, where Move acts inside the
            // transform: with x=3 and scale(2), a point at 1 comes to (1 + 3) * 2 = 8.
            path.Transform(SKMatrix.CreateTranslation(Number(node["x"] ?? "0"), Number(node["y"] ?? "0")));
        }
        else
        {
            // The copy would take over the fill type that the last drawing left on the path. For a
            // clip only clip-rule counts, so it starts from nonzero.
            path = new SKPath(PathOf(node)) { FillType = SKPathFillType.Winding };
        }
        if (node["clip-rule"] == "evenodd")
            path.FillType = SKPathFillType.EvenOdd;
        if (node["transform"] is { } transform)
            path.Transform(Transform(transform));
        return path;
    }

    /// <summary>
    /// The path belongs to the node: callers may set its fill type, but must copy it before they
    /// transform or dispose of it.
    /// </summary>
    private static SKPath PathOf(Node node)
    {
        if (node.Path != null)
            return node.Path;
        switch (node.Name)
        {
            case "path":
                node.Path = SKPath.ParseSvgPathData(node["d"] ?? "") ?? throw new FormatException($"the path {node["d"]} cannot be read");
                break;
            case "circle" or "ellipse":
                float radius = Number(node["r"] ?? "0"), across = Number(node["rx"] ?? "0"), up = Number(node["ry"] ?? "0");
                float x = Number(node["cx"] ?? "0"), y = Number(node["cy"] ?? "0");
                // A circle goes by r alone, an ellipse by rx and ry. With cx=5 and r=2 the oval
                // reaches from 3 to 7.
                if (node.Name == "circle")
                    across = up = radius;
                using (var outline = new SKPathBuilder())
                {
                    outline.AddOval(new SKRect(x - across, y - up, x + across, y + up));
                    node.Path = outline.Detach();
                }
                break;
            default: throw new NotSupportedException($"the element {node.Name}");
        }

        return node.Path;
    }

    #region Colours

    /// <summary>
    /// Takes "#..." as a flat colour and all else as a reference to a gradient. A colour by name,
    /// such as "red", therefore ends in the FormatException of Target.
    /// </summary>
    private void Paint(SKCanvas canvas, SKPath path, SKPaint paint, string color, float opacity)
    {
        if (color.StartsWith('#'))
        {
            paint.Color = ColorOf(color, opacity);
            canvas.DrawPath(path, paint);
            return;
        }

        using var shader = Gradient(Target(color), path, opacity);
        // The alpha of the paint would be multiplied with the shader, and the opacity is already
        // in the colours of the gradient, so the paint must be opaque.
        paint.Color = 0xff000000;
        paint.Shader = shader;
        canvas.DrawPath(path, paint);
        paint.Shader = null;
    }

    private static SKShader Gradient(Node node, SKPath path, float opacity)
    {
        // Gradients do not pass through Inherit, so what would change their look and is not drawn
        // here must be refused by name.
        if (node["href"] != null || node["xlink:href"] != null || node["fx"] != null || node["fy"] != null || node["spreadMethod"] != null)
            throw new NotSupportedException("a gradient that refers to another one, or has a focus");
        var colors = new SKColor[node.Children.Count];
        var places = new float[colors.Length];
        for (int i = 0; i < colors.Length; i++)
        {
            var stop = node.Children[i];
            // Both opacities go into the colour of the stop: 0.5 for the shape and 0.5 for the
            // stop give 0.25, an alpha of 64.
            colors[i] = ColorOf(stop["stop-color"] ?? "#000", opacity * Number(stop["stop-opacity"] ?? "1"));
            places[i] = Number(stop["offset"] ?? "0");
        }

        var place = node["gradientTransform"] is { } transform ? Transform(transform) : SKMatrix.Identity;
        if (node["gradientUnits"] != "userSpaceOnUse")
        {
            // Without userSpaceOnUse, 0 to 1 spans the box of the shape: with Left 10 and Width
            // 20, 0.5 lies at 20. The gradient's own transform works inside these units and so is
            // applied first. TightBounds leaves out control points that lie beyond the curve.
            var box = path.TightBounds;
            place = new SKMatrix(box.Width, 0f, box.Left, 0f, box.Height, box.Top, 0f, 0f, 1f).PreConcat(place);
        }
        if (node.Name == "linearGradient")
        {
            return SKShader.CreateLinearGradient(
                new SKPoint(Number(node["x1"] ?? "0"), Number(node["y1"] ?? "0")), new SKPoint(Number(node["x2"] ?? "1"), Number(node["y2"] ?? "0")),
                colors, places, SKShaderTileMode.Clamp, place);
        }
        if (node.Name != "radialGradient")
            throw new NotSupportedException("a gradient of this kind");
        return SKShader.CreateRadialGradient(
            new SKPoint(Number(node["cx"] ?? "0.5"), Number(node["cy"] ?? "0.5")), Number(node["r"] ?? "0.5"), colors, places, SKShaderTileMode.Clamp, place);
    }

    /// <summary>
    /// Accepts #rgb and #rrggbb; the alpha comes from the opacity alone, rounded, so that 0.5 gives
    /// 128.
    /// </summary>
    private static SKColor ColorOf(string text, float opacity)
    {
        if (!uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint value) || text.Length is not (4 or 7))
            throw new NotSupportedException($"the colour {text}");
        // Doubles each digit: #abc is 0xabc, and 0xa00 * 0x1100 = 0xaa0000, 0xb0 * 0x110 = 0xbb00,
        // 0xc * 0x11 = 0xcc, together 0xaabbcc.
        if (text.Length == 4)
            value = (value & 0xf00) * 0x1100 | (value & 0xf0) * 0x110 | (value & 0xf) * 0x11;
        return new SKColor(value | (uint)(Math.Clamp(opacity, 0f, 1f) * 255f + 0.5f) << 24);
    }

    private static SKPathEffect Dashes(in Style style)
    {
        var lengths = Numbers(style.Dashes);
        // Skia wants pairs of dash and gap. SVG repeats an odd list, so "5 3 2" becomes 5 3 2 5 3
        // 2.
        if (lengths.Length % 2 == 1)
            lengths = [.. lengths, .. lengths];
        return SKPathEffect.CreateDash(lengths, style.DashOffset);
    }

    #endregion

    #region Words and numbers

    /// <summary>From "#name" or "url(#name)".</summary>
    private Node Target(string? reference)
    {
        // Null becomes an empty span, so a use without href ends in the same exception as an
        // unknown id.
        var id = reference.AsSpan();
        if (id.StartsWith("url(") && id.EndsWith(")"))
            id = id[4..^1];
        return id is ['#', ..] && byId.TryGetValue(id[1..].ToString(), out var node) ? node : throw new FormatException($"'{reference}' leads nowhere");
    }

    /// <summary>
    /// The culture is fixed, as players' systems may write a decimal comma. Units and percent signs
    /// throw FormatException.
    /// </summary>
    private static float Number(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    /// <summary>Numbers may follow each other without a blank where a sign or a second point parts them.</summary>
    private static float[] Numbers(ReadOnlySpan<char> text)
    {
        var numbers = new List<float>(6);
        while (true)
        {
            text = text.TrimStart(" ,\n\r\t");
            if (text.IsEmpty)
                return [.. numbers];
            // The first character is taken unseen, as it may be a sign; so each round also gets
            // further. "1.5.5-2" gives 1.5, .5 and -2. An exponent is not known: "1e3" breaks off
            // at the e, which then throws.
            int end = 1;
            bool hasPoint = text[0] == '.';
            while (end < text.Length && (char.IsAsciiDigit(text[end]) || text[end] == '.' && !hasPoint))
                hasPoint |= text[end++] == '.';
            numbers.Add(float.Parse(text[..end], NumberStyles.Float, CultureInfo.InvariantCulture));
            text = text[end..];
        }
    }

    /// <summary>
    /// Steps apply from right to left, as in SVG: "translate(10,0) scale(2)" brings a point at 1
    /// first to 2, then to 12. Other steps, such as skewX, or an unexpected count of numbers throw.
    /// </summary>
    private static SKMatrix Transform(string value)
    {
        var all = SKMatrix.Identity;
        var text = value.AsSpan();
        while (text.IndexOf('(') is var open and >= 0)
        {
            int close = text.IndexOf(')');
            var numbers = Numbers(text[(open + 1)..close]);
            // SVG writes a matrix column by column, SKMatrix takes it row by row; hence the order
            // 0, 2, 4, 1, 3, 5.
            var step = (text[..open].Trim(" ,").ToString(), numbers.Length) switch
            {
                ("translate", 1) => SKMatrix.CreateTranslation(numbers[0], 0f),
                ("translate", 2) => SKMatrix.CreateTranslation(numbers[0], numbers[1]),
                ("scale", 1) => SKMatrix.CreateScale(numbers[0], numbers[0]),
                ("scale", 2) => SKMatrix.CreateScale(numbers[0], numbers[1]),
                ("rotate", 1) => SKMatrix.CreateRotationDegrees(numbers[0]),
                ("rotate", 3) => SKMatrix.CreateRotationDegrees(numbers[0], numbers[1], numbers[2]),
                ("matrix", 6) => new SKMatrix(numbers[0], numbers[2], numbers[4], numbers[1], numbers[3], numbers[5], 0f, 0f, 1f),
                _ => throw new NotSupportedException($"the transform {value}"),
            };
            all = all.PreConcat(step);
            text = text[(close + 1)..];
        }

        return all;
    }

    #endregion
}
