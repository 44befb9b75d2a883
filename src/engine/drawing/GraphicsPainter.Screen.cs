/*
 * Works on the finished frame as a whole: ApplyScreenEffects lays blur, bloom, fringe, grain and
 * vignette over it in this order, then Show puts it on the screen or CopyFrame into a texture. All
 * of this goes through DrawInto, which fills a target with one quad. Blur and bloom share two
 * small pictures, and fringe keeps a copy of the frame, because a target cannot be read while it
 * is drawn into. These helpers are made at first need and released by DisposeScreenEffects. Until
 * Begin has made a frame, effects, Show and CopyFrame do nothing.
 */
using System.Globalization;
using Microsoft.Xna.Framework.Graphics;
using CardMatrix = Microsoft.Xna.Framework.Matrix;
using CardVector4 = Microsoft.Xna.Framework.Vector4;

namespace Cindervale.Engine;

// What happens to a whole picture: screen effects, showing and copying the frame.
internal sealed partial class GraphicsPainter
{
    // Lengths count in pixels at 1080 lines, so that every window looks alike.
    private const int SmallLines = 270; // the blurred pictures are a quarter as high: nobody sees more in them
    private const float BlurWidth = 4f; // of the bell, in their pixels
    private const float BloomShare = 0.37f;
    private const float FringeWidth = 16f;
    private const float GrainShare = 0.08f;
    private const int GrainSize = 256;

    /// <summary>
    /// In the order red, green, blue, which DrawFringe turns into a direction. Apart from the
    /// channel mask they overwrite, as opaque drawing does.
    /// </summary>
    private static readonly BlendState[] singleChannels =
    [
        new() { ColorWriteChannels = ColorWriteChannels.Red },
        new() { ColorWriteChannels = ColorWriteChannels.Green },
        new() { ColorWriteChannels = ColorWriteChannels.Blue },
    ];

    private static readonly Color night = Color.Hex("#0c0814");

    private readonly QuadBatch whole = new();
    private DynamicVertexBuffer? wholeVertices;
    private Effect? brightEffect;
    private Effect? blurEffect;
    private RenderTarget2D? copy;
    private RenderTarget2D? small;
    private RenderTarget2D? otherSmall;
    private Texture? vignette;
    private Texture? grain;

    private void MakeScreenEffects()
    {
        // Four looks, one frame pixel off along the diagonals; at 1080 lines each falls between
        // four pixels, so together they take in all 16 under one small pixel. What is darker than
        // about 0.47 gives nothing, and full white gives 0.85.
        brightEffect = TryMake("bloom", """
            vec3 bright(vec2 at) { return max(texture2D(picture, at).rgb * 1.6 - 0.75, 0.0); }
            void main()
            {
                vec2 d = texel.xy;
                vec3 sum = bright(vUv + d) + bright(vUv - d) + bright(vUv + vec2(d.x, -d.y)) + bright(vUv - vec2(d.x, -d.y));
                gl_FragColor = vec4(sum * 0.25, 1.0);
            }
            """, "texel");
        blurEffect = TryMake("blur", BlurText(), "texel");
    }

    /// <summary>A bell along one direction. Each look between two pixels takes both in their right shares.</summary>
    private static string BlurText()
    {
        // Three times BlurWidth, where a weight is down to about 0.011 of the middle one. It has
        // to be even, since the loop below takes the pixels in pairs: 1 and 2, up to 11 and 12.
        const int Reach = 12;
        var weights = new float[Reach + 1];
        for (int i = 0; i <= Reach; i++)
            weights[i] = MathF.Exp(-i * i / (2f * BlurWidth * BlurWidth));
        // Both sides count, the middle once. Divided by this, the shares add up to 1 and the
        // picture keeps its brightness.
        float sum = weights[0] + 2f * weights[1..].Sum();
        var text = new System.Text.StringBuilder("void main()\n{\n");
        // The invariant culture matters: a decimal comma would be no valid GLSL.
        text.Append(CultureInfo.InvariantCulture, $"vec4 sum = texture2D(picture, vUv) * {weights[0] / sum:f6};\n");
        for (int i = 1; i < Reach; i += 2)
        {
            float pair = weights[i] + weights[i + 1];
            // Pixels 1 and 2 weigh 0.969 and 0.882, so one look at 1.477 with their sum stands for
            // both. That makes 13 looks in place of 25, but only with a linear sampler.
            float at = (i * weights[i] + (i + 1) * weights[i + 1]) / pair;
            text.Append(CultureInfo.InvariantCulture,
                $"sum += (texture2D(picture, vUv + texel.xy * {at:f6}) + texture2D(picture, vUv - texel.xy * {at:f6})) * {pair / sum:f6};\n");
        }

        return text.Append("gl_FragColor = sum;\n}\n").ToString();
    }

    public void ApplyScreenEffects()
    {
        if (frame == null)
            return;
        // Switches blur, fringe and grain; bloom and vignette do not ask for it.
        bool extras = ScreenEffects.ExtrasAreOn;
        if (extras && ScreenEffects.Blur.Amount > 0f && blurEffect != null)
        {
            MakeSmall();
            DrawInto(small!, frame, BlendState.Opaque);
            Soften(ScreenEffects.Blur.Amount);
            // From an amount of 0.25 on, the small picture covers the frame wholly. Below that it
            // fades in, 0.1 giving 0.4, so the loss of detail does not come at one blow.
            DrawInto(frame, small!, cover, Color.White.WithAlpha(MathF.Min(1f, ScreenEffects.Blur.Amount * 4f)).Packed);
        }
        if (ScreenEffects.Bloom.Amount > 0f && brightEffect != null && blurEffect != null)
        {
            MakeSmall();
            brightEffect.Parameters["texel"].SetValue(new CardVector4(1f / frame.Width, 1f / frame.Height, 0f, 0f));
            DrawInto(small!, frame, BlendState.Opaque, effect: brightEffect);
            Soften(1f);
            // With its alpha byte cleared, the colour takes nothing away from the frame under the
            // cover state: the glow is only added.
            DrawInto(frame, small!, cover, Color.Blend(Color.Black, Color.White, BloomShare * ScreenEffects.Bloom.Amount).Packed & 0x00ffffff);
        }
        if (extras && ScreenEffects.Fringe.Amount > 0f)
            DrawFringe(ScreenEffects.Fringe.Amount);
        if (extras && ScreenEffects.Grain.Amount > 0f)
            DrawGrain(ScreenEffects.Grain.Amount);
        if (ScreenEffects.Vignette.Amount > 0f)
        {
            vignette ??= MakeVignette();
            DrawInto(frame, HandleOf(vignette)!, cover, Color.White.WithAlpha(ScreenEffects.Vignette.Amount).Packed);
        }
    }

    private void MakeSmall()
    {
        // 1920 by 1080 gives 480 by 270. The height is constant, so comparing the width is enough
        // to know whether the old pair still fits.
        int width = Math.Max(1, frame!.Width * SmallLines / frame.Height);
        if (small?.Width == width)
            return;
        small?.Dispose();
        otherSmall?.Dispose();
        small = new RenderTarget2D(device, width, SmallLines);
        otherSmall = new RenderTarget2D(device, width, SmallLines);
    }

    /// <summary>Blurs the small picture, first across, then up and down.</summary>
    private void Soften(float width)
    {
        // The result ends up in the small picture again, with the other as a stop between. The
        // width stretches the steps between the looks: 1 gives the full bell, 0.5 one half as
        // wide.
        var texel = blurEffect!.Parameters["texel"];
        texel.SetValue(new CardVector4(width / small!.Width, 0f, 0f, 0f));
        DrawInto(otherSmall!, small, BlendState.Opaque, effect: blurEffect);
        texel.SetValue(new CardVector4(0f, width / small.Height, 0f, 0f));
        DrawInto(small, otherSmall!, BlendState.Opaque, effect: blurEffect);
    }

    private void DrawFringe(float amount)
    {
        if (copy == null || copy.Width != frame!.Width || copy.Height != frame.Height)
        {
            copy?.Dispose();
            copy = new RenderTarget2D(device, frame!.Width, frame.Height);
        }
        // The copy must be taken before the first channel is drawn, or the later ones would read a
        // frame that has already changed.
        DrawInto(copy, frame, BlendState.Opaque);
        // A share of the width, as texture coordinates need it: at 1920 by 1080 the full amount
        // gives 16 / 1920, and at twice that size 32 pixels, which looks the same.
        float shift = amount * FringeWidth / 1080f * frame.Height / frame.Width;
        // Red is read from one shift to the left, green from its own place, blue from one shift to
        // the right. Each pass leaves the other channels and the alpha alone.
        for (int channel = 0; channel < singleChannels.Length; channel++)
            DrawInto(frame, copy, singleChannels[channel], uvStart: new Vector2((channel - 1) * shift, 0f));
    }

    private void DrawGrain(float amount)
    {
        grain ??= MakeGrain();
        // Another part of the noise each frame; the steps are far from all simple fractions, so it never seems to move.
        var start = new Vector2(Clock.FrameNumber * 0.618f % 1f, Clock.FrameNumber * 0.414f % 1f);
        // How often the noise repeats: 7.5 times across 1920 pixels, hence the wrapping sampler.
        // Above 1080 lines its grains grow with the picture; below, they stay one pixel large.
        var size = new Vector2(frame!.Width, frame.Height) / (GrainSize * MathF.Max(1f, frame.Height / 1080f));
        DrawInto(
            frame, HandleOf(grain)!, cover, Color.White.WithAlpha(amount * GrainShare).Packed, uvStart: start, uvSize: size, sampler: SamplerState.LinearWrap);
    }

    private static Texture MakeGrain()
    {
        var pixels = new uint[GrainSize * GrainSize];
        // Any start but 0 will do: shifting and xor would never lead away from 0. The same start
        // gives the same noise each time.
        uint x = 1;
        foreach (ref uint pixel in pixels.AsSpan())
        {
            x ^= x << 13;
            x ^= x >> 17;
            x ^= x << 5;
            // One byte of the number becomes -1 to 1. The sign chooses white or black, and the
            // square is the alpha, so weak grains fade faster: 0.5 gives 0.25.
            float light = (x >> 8 & 0xff) / 127.5f - 1f;
            pixel = (light > 0f ? Color.White : Color.Black).WithAlpha(light * light).Packed;
        }

        return Texture.FromPixels(GrainSize, GrainSize, pixels);
    }

    private static Texture MakeVignette()
    {
        // Small is enough, as it has only soft slopes and is stretched over the frame by the
        // linear sampler.
        const int Width = 160, Height = 90;
        var pixels = new uint[Width * Height];
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                var fromCentre = new Vector2((x + 0.5f) / Width, (y + 0.5f) / Height) * 2f - Vector2.One;
                // 0 up to 0.65 from the centre, 1 from 1.4 on, which is nearly the corner. The
                // middle of an edge, at 1, gets 0.47.
                float dark = Math.Clamp((fromCentre.Length() - 0.65f) / 0.75f, 0f, 1f);
                // A smooth step without a visible start or end, at most 0.6 strong: 0.47 becomes
                // 0.45 and then an alpha of 0.27.
                pixels[y * Width + x] = night.WithAlpha(0.6f * dark * dark * (3f - 2f * dark)).Packed;
            }
        }

        return Texture.FromPixels(Width, Height, pixels);
    }

    public void Show()
    {
        if (frame != null)
            DrawInto(null, frame, BlendState.Opaque);
    }

    public void CopyFrame(RenderTexture into)
    {
        if (frame != null)
            DrawInto(TargetOf(into), frame, BlendState.Opaque);
    }

    /// <summary>
    /// False as long as the texture has no render target, which it gets when something is first
    /// drawn into it. The span must have room for width times height pixels.
    /// </summary>
    public bool Read(RenderTexture texture, Span<uint> pixels)
    {
        if (texture.Handle is not RenderTarget2D target)
            return false;
        var all = new uint[texture.Width * texture.Height];
        target.GetData(all);
        all.CopyTo(pixels);
        return true;
    }

    /// <summary>Fills a target, or the screen, with a picture.</summary>
    private void DrawInto(RenderTarget2D? target, Texture2D picture, BlendState blend, uint color = uint.MaxValue, Effect? effect = null,
        Vector2 uvStart = default, Vector2? uvSize = null, SamplerState? sampler = null)
    {
        // Changes the target and most states of the device and does not put them back. Whoever
        // draws next sets its own, as Begin and Draw do.
        device.SetRenderTarget(target);
        effect ??= quadEffect ?? plainEffect;
        whole.Clear(null);
        // From the upper left corner, two units right and two down: all of the space from -1 to 1,
        // so the view below is the identity.
        whole.Add(new Vector2(-1f, 1f), new Vector2(2f, 0f), new Vector2(0f, -2f), Texture.White, uvStart, uvStart + (uvSize ?? Vector2.One), color);
        wholeVertices ??= new DynamicVertexBuffer(device, layout, 4, BufferUsage.WriteOnly); // the large one would be made anew each time
        wholeVertices.SetData(whole.VertexArray, 0, 4, SetDataOptions.Discard);
        device.SetVertexBuffer(wholeVertices);
        // Shared with the batches; the first six entries serve this single quad.
        device.Indices = indices;
        device.BlendState = blend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = wholeView;
        device.SamplerStates[0] = sampler ?? SamplerState.LinearClamp;
        if (effect == plainEffect)
            plainEffect.Projection = CardMatrix.Identity;
        else
            SetView(effect, Matrix3x2.Identity);
        effect.CurrentTechnique.Passes[0].Apply();
        // Only after Apply, which puts the effect's own texture parameter into this slot, and that
        // one is not set here.
        device.Textures[0] = picture;
        device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, 0, 2);
        device.Textures[0] = null; // it may be the next target
    }

    private void DisposeScreenEffects()
    {
        wholeVertices?.Dispose();
        brightEffect?.Dispose();
        blurEffect?.Dispose();
        copy?.Dispose();
        small?.Dispose();
        otherSmall?.Dispose();
        // These two are textures of the engine, so they go through Free, which also clears their
        // handles.
        if (vignette != null)
            Free(vignette);
        if (grain != null)
            Free(grain);
    }
}
