using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Cindervale.Engine;

/// <summary>
/// Breaks any drawing in two along a jagged line. Both halves get an edge of ink there, as if they had been drawn so.
/// </summary>
/// <param name="Corners">Of what breaks off, in picture units from the socket "at-eye", y up.</param>
/// <param name="IsPiece">That is what is shown, in a frame of its own; otherwise all the rest is.</param>
public sealed partial record Fracture(Vector2[] Corners, bool IsPiece)
{
    private const string Ink = "#1a0f22", Everything = "M-999-999H999V999H-999Z";
    private static readonly Vector2 edge = new(4f, -5f); // from what breaks off to the rest
    private static readonly Vector2 usualEye = new(16f, 32f);

    internal string Apply(string svg)
    {
        const string Defs = "</defs>", End = "</svg>";

        var (frame, sockets) = PictureText.Read(svg);
        var eye = EyeOf(sockets);
        int from = svg.IndexOf(Defs, StringComparison.Ordinal) is var defs and >= 0 ? defs + Defs.Length : svg.IndexOf('>') + 1;
        string head = svg[..from], drawing = svg[from..svg.LastIndexOf(End, StringComparison.Ordinal)];
        if (IsPiece)
        {
            var piece = FrameOfPiece(frame, eye);
            head = ViewBox().Replace(head, string.Create(CultureInfo.InvariantCulture, $"viewBox=\"{piece.Min.X} {-piece.Max.Y} {piece.Width} {piece.Height}\""));
        }

        string clips = Clip("broken", eye) + Clip("edge", eye + (IsPiece ? edge : -edge));
        return $"{head}{clips}<g clip-path=\"url(#edge)\">{Color().Replace(drawing, Ink)}</g><g clip-path=\"url(#broken)\">{drawing}</g>{End}";
    }

    private string Clip(string name, Vector2 eye)
    {
        var path = new StringBuilder(IsPiece ? "" : Everything);
        char command = 'M';
        foreach (var corner in Corners)
        {
            path.Append(CultureInfo.InvariantCulture, $"{command}{eye.X + corner.X} {-eye.Y - corner.Y}");
            command = 'L';
        }

        return $"<clipPath id=\"{name}\"><path clip-rule=\"evenodd\" d=\"{path}Z\"/></clipPath>";
    }

    internal PictureText Measure(PictureText whole) => IsPiece ? whole with { Frame = FrameOfPiece(whole.Frame, EyeOf(whole.Sockets)) } : whole;

    internal static Vector2 EyeOf(Dictionary<string, Vector2> sockets) => sockets.GetValueOrDefault("at-eye", usualEye);

    private Box FrameOfPiece(Box frame, Vector2 eye)
    {
        var (min, max) = (frame.Max, frame.Min);
        foreach (var corner in Corners)
        {
            var place = Vector2.Clamp(eye + corner, frame.Min, frame.Max);
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }

        return new Box(min, max);
    }

    [GeneratedRegex("#[0-9a-fA-F]{6}")]
    private static partial Regex Color();

    [GeneratedRegex("viewBox=\"[^\"]*\"")]
    private static partial Regex ViewBox();
}
