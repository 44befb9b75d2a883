using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace Cindervale.Engine;

/// <summary>
/// Makes effects from GLSL text while the game runs. The framework's own compiler needs tools that players and most build machines lack,
/// but on desktop OpenGL its compiled form is only a small container around the text.
/// </summary>
/// <remarks>
/// The text of a vertex shader reads the attributes place, uv, tint and flash and writes gl_Position; that of a pixel shader reads
/// <c>picture</c>. Both share the varyings <c>vTint</c>, <c>vFlash</c> and <c>vUv</c>, and each has its own named vec4 values.
/// </remarks>
internal static class GlslEffect
{
    private const int Signature = 0x5846474D;
    private const byte Version = 10;
    private const byte Vector = 1, Object = 3; // classes of parameters
    private const byte Single = 3, Texture2D = 7; // types of parameters

    private const string Varyings = """
        #ifdef GL_ES
        precision highp float;
        #endif
        varying vec4 vTint;
        varying vec4 vFlash;
        varying vec2 vUv;

        """;

    private const string VertexText = Varyings + """
        uniform vec4 vs_uniforms_vec4[2];
        uniform vec4 posFixup;
        attribute vec4 place;
        attribute vec4 tint;
        attribute vec4 flash;
        attribute vec4 uv;
        void main()
        {
            vec3 p = vec3(place.xy, 1.0);
            gl_Position = vec4(dot(p, vs_uniforms_vec4[0].xyz), dot(p, vs_uniforms_vec4[1].xyz), 0.0, 1.0);
            gl_Position.y = gl_Position.y * posFixup.y;
            gl_Position.xy += posFixup.zw * gl_Position.ww;
            vTint = tint;
            vFlash = flash;
            vUv = uv.xy;
        }
        """;

    /// <summary>The two rows of the matrix that leads to the screen, then the values that the pixel shader names.</summary>
    public static Effect Make(GraphicsDevice device, string pixelText, params string[] values)
    {
        var pixel = new StringBuilder(Varyings);
        pixel.Append("uniform sampler2D ps_s0;\n#define picture ps_s0\n");
        if (values.Length > 0)
            pixel.Append(null, $"uniform vec4 ps_uniforms_vec4[{values.Length}];\n");
        for (int i = 0; i < values.Length; i++)
            pixel.Append(null, $"#define {values[i]} ps_uniforms_vec4[{i}]\n");
        pixel.Append(pixelText);
        return new Effect(device, Pack(pixel.ToString(), ["viewX", "viewY"], values));
    }

    private static byte[] Pack(string pixelText, string[] vertexValues, string[] pixelValues)
    {
        var stream = new MemoryStream();
        var to = new BinaryWriter(stream, Encoding.ASCII);
        to.Write(Signature);
        to.Write(Version);
        to.Write((byte)0); // OpenGL
        to.Write(pixelText.GetHashCode(StringComparison.Ordinal)); // programs are shared by this key

        bool hasPixelValues = pixelValues.Length > 0;
        to.Write(hasPixelValues ? 2 : 1);
        WriteValues("vs_uniforms_vec4", vertexValues.Length, firstParameter: 0);
        if (hasPixelValues)
            WriteValues("ps_uniforms_vec4", pixelValues.Length, firstParameter: vertexValues.Length);

        int texture = vertexValues.Length + pixelValues.Length;
        to.Write(2);
        WriteText(isVertex: false, pixelText);
        to.Write((byte)1); // sampler
        to.Write([0, 0, 0]);
        to.Write(false);
        to.Write("ps_s0");
        to.Write((byte)texture);
        to.Write((byte)(hasPixelValues ? 1 : 0));
        if (hasPixelValues)
            to.Write((byte)1);
        to.Write((byte)0); // attributes

        WriteText(isVertex: true, VertexText);
        to.Write((byte)0);
        to.Write([1, 0]); // uses the first set of values
        to.Write((byte)4);
        WriteAttribute("place", VertexElementUsage.Position, 0);
        WriteAttribute("tint", VertexElementUsage.Color, 0);
        WriteAttribute("flash", VertexElementUsage.Color, 1);
        WriteAttribute("uv", VertexElementUsage.TextureCoordinate, 0);

        to.Write(texture + 1);
        foreach (var name in vertexValues.Concat(pixelValues))
        {
            WriteParameter(Vector, Single, name, rows: 1, columns: 4);
            to.Write(0L); // its first value: four zeros
            to.Write(0L);
        }

        WriteParameter(Object, Texture2D, "picture", rows: 0, columns: 0);

        to.Write(1);
        to.Write("quads");
        to.Write(0);
        to.Write(1);
        to.Write("");
        to.Write(0);
        to.Write(1); // vertex shader
        to.Write(0); // pixel shader
        to.Write([0, 0, 0]); // no states of its own
        to.Write(Signature);
        return stream.ToArray();

        void WriteValues(string name, int count, int firstParameter)
        {
            to.Write(name);
            to.Write((short)(count * 16));
            to.Write(count);
            for (int i = 0; i < count; i++)
            {
                to.Write(firstParameter + i);
                to.Write((ushort)(i * 16));
            }
        }

        void WriteText(bool isVertex, string text)
        {
            to.Write(isVertex);
            to.Write(text.Length);
            to.Write(Encoding.ASCII.GetBytes(text));
        }

        void WriteAttribute(string name, VertexElementUsage usage, byte index)
        {
            to.Write(name);
            to.Write((byte)usage);
            to.Write(index);
            to.Write((short)0);
        }

        void WriteParameter(byte kind, byte type, string name, byte rows, byte columns)
        {
            to.Write(kind);
            to.Write(type);
            to.Write(name);
            to.Write("");
            to.Write(0);
            to.Write(rows);
            to.Write(columns);
            to.Write(0);
            to.Write(0);
        }
    }
}
