/*
 * Draws batches of quads on the graphics card. For each camera, Begin chooses and clears a target
 * and Draw then sends a batch to it, run by run, with the blending, stencil, clipping and effect
 * that each run asks for. Draw goes into whatever target was set last, so Begin has to come before
 * it. Textures get their handles on the card when they are first written or drawn into. If the
 * driver refuses the quad shader, a plain effect draws in its place.
 */
using Microsoft.Xna.Framework.Graphics;
using CardBlend = Microsoft.Xna.Framework.Graphics.Blend;
using CardMatrix = Microsoft.Xna.Framework.Matrix;
using CardVector4 = Microsoft.Xna.Framework.Vector4;
using PixelBox = Microsoft.Xna.Framework.Rectangle;

namespace Cindervale.Engine;

/// <summary>Draws with the graphics card. Everything goes into a frame of our own, which is shown last and can be copied at any time.</summary>
internal sealed partial class GraphicsPainter : IPainter, IDisposable
{
    /// <summary>
    /// 24 bytes for each vertex: place, texture coordinates, tint, flash. It has to agree with
    /// QuadVertex, and its usages with the attributes that GlslEffect names.
    /// </summary>
    private static readonly VertexDeclaration layout = new(
        new VertexElement(0, VertexElementFormat.Vector2, VertexElementUsage.Position, 0),
        new VertexElement(8, VertexElementFormat.Vector2, VertexElementUsage.TextureCoordinate, 0),
        new VertexElement(16, VertexElementFormat.Color, VertexElementUsage.Color, 0),
        new VertexElement(20, VertexElementFormat.Color, VertexElementUsage.Color, 1));

    // Premultiplied colours: what has no alpha only adds, so this one state serves pictures and glows alike.
    private static readonly BlendState cover = BlendState.AlphaBlend;

    /// <summary>
    /// Gives what is there times (1 + light): 0.4 under a light of 0.5 becomes 0.6, and black stays
    /// black. The alpha of the target is kept.
    /// </summary>
    private static readonly BlendState light = new()
    {
        ColorSourceBlend = CardBlend.DestinationColor,
        ColorDestinationBlend = CardBlend.One,
        AlphaSourceBlend = CardBlend.Zero,
        AlphaDestinationBlend = CardBlend.One,
    };

    /// <summary>
    /// For marks, which change the stencil and leave the picture alone.
    /// </summary>
    private static readonly BlendState noColors = new() { ColorWriteChannels = ColorWriteChannels.None };

    // One bit for masks, one for figures.
    private static readonly DepthStencilState mark = Marking(1, leaves: 1), insideMarks = Testing(1, CompareFunction.Equal),
        outsideMarks = Testing(1, CompareFunction.NotEqual), markFigure = Marking(2, leaves: 2), insideFigure = Testing(2, CompareFunction.Equal),
        outsideFigure = Testing(2, CompareFunction.NotEqual), wipeFigure = Marking(2, leaves: 0);

    /// <summary>
    /// Replaces just the given bit, whatever was there before. Wiping a figure writes 0 through
    /// mask 2, so a stencil of 3 becomes 1 and the mask's bit survives.
    /// </summary>
    private static DepthStencilState Marking(int bit, int leaves) => new()
    {
        DepthBufferEnable = false,
        StencilEnable = true,
        StencilPass = StencilOperation.Replace,
        StencilWriteMask = bit,
        ReferenceStencil = leaves,
    };

    /// <summary>
    /// Looks at the given bit alone and changes nothing: a stencil of 3 counts as inside the marks
    /// and inside the figure.
    /// </summary>
    private static DepthStencilState Testing(int bit, CompareFunction passes) => new()
    {
        DepthBufferEnable = false,
        StencilEnable = true,
        StencilFunction = passes,
        StencilMask = bit,
        ReferenceStencil = bit,
    };

    /// <summary>
    /// Nothing is culled, since a mirrored quad turns its corners the other way round.
    /// </summary>
    private static readonly RasterizerState wholeView = new() { CullMode = CullMode.None };
    private static readonly RasterizerState clipped = new() { CullMode = CullMode.None, ScissorTestEnable = true };

    // Pictures are drawn at twice their usual size and shrink: half a step towards the larger one keeps their edges crisp.
    private static readonly SamplerState smooth = new()
    {
        Filter = TextureFilter.Linear,
        AddressU = TextureAddressMode.Clamp,
        AddressV = TextureAddressMode.Clamp,
        MipMapLevelOfDetailBias = -0.5f,
        MaxMipLevel = PictureRaster.Levels - 1,
    };

    private readonly GraphicsDevice device;
    /// <summary>
    /// Null if the driver refused it.
    /// </summary>
    private readonly Effect? quadEffect;
    private readonly BasicEffect plainEffect; // stands in for ours; it knows no flashes
    private readonly AlphaTestEffect maskEffect;
    /// <summary>
    /// Grows with the largest batch and is replaced together with the indices, so both serve the
    /// same number of quads.
    /// </summary>
    private DynamicVertexBuffer vertices;
    private IndexBuffer indices;
    /// <summary>
    /// Null until a camera first draws on the screen; made anew by Frame when the size or the
    /// antialiasing changes.
    /// </summary>
    private RenderTarget2D? frame;

    public GraphicsPainter(GraphicsDevice device)
    {
        this.device = device;
        plainEffect = new BasicEffect(device) { TextureEnabled = true, VertexColorEnabled = true };
        // Only pixels with an alpha above 127 pass and mark the stencil. Without this test a mask
        // would mark its whole quad, not its shape.
        maskEffect = new AlphaTestEffect(device) { ReferenceAlpha = 127 };
        // A flash that does not cover everything spares what is dark, above all the ink: eyes and outlines are what a figure is known by.
        quadEffect = TryMake("flashes", """
            void main()
            {
                vec4 color = texture2D(picture, vUv) * vTint;
                float ink = clamp(1.2 - 2.5 * dot(color.rgb, vec3(0.3, 0.6, 0.1)), 0.0, 1.0);
                float share = vFlash.a * (1.0 - ink * (1.0 - pow(vFlash.a, 4.0)));
                gl_FragColor = vec4(mix(color.rgb, vFlash.rgb * color.a, share), color.a);
            }
            """);
        MakeScreenEffects();
        (vertices, indices) = MakeBuffers(4096);
        // The one white pixel behind all plain areas. Draw skips runs whose texture has no handle,
        // so without this they would be missing.
        Write(Texture.White, 0, 0, 0, 1, 1, [uint.MaxValue]);
    }

    public GraphicsDevice Device => device;

    /// <summary>Samples for each pixel: 0, 2 or 4. Counts from the next frame on.</summary>
    public int AntiAliasing { get; set; }

    /// <summary>A shader that the driver refuses costs its effect, not the game.</summary>
    private Effect? TryMake(string what, string pixelText, params string[] values)
    {
        try
        {
            // The three vertices are all zero: the triangle covers no pixel, but it forces the
            // shader to be compiled and linked here, where a failure can still be caught.
            var effect = GlslEffect.Make(device, pixelText, values);
            effect.CurrentTechnique.Passes[0].Apply();
            device.DrawUserPrimitives(PrimitiveType.TriangleList, new QuadVertex[3], 0, 1, layout); // only now the driver reads it
            return effect;
        }
        catch (Exception exception)
        {
            Log.Warn($"The graphics driver does not take our shader for {what}: {exception.Message} The game goes on without.");
            return null;
        }
    }

    private (DynamicVertexBuffer, IndexBuffer) MakeBuffers(int quads)
    {
        // Two triangles for each quad, with the diagonal from its first to its third corner in
        // common: quad 1 gives 4, 5, 6 and 4, 6, 7. The corners must therefore come in order
        // around the quad.
        var order = new int[quads * 6];
        for (int quad = 0, at = 0; quad < quads; quad++)
        {
            int first = quad * 4;
            order[at++] = first;
            order[at++] = first + 1;
            order[at++] = first + 2;
            order[at++] = first;
            order[at++] = first + 2;
            order[at++] = first + 3;
        }

        // 16 bits would end at 65536 vertices, which is 16384 quads.
        var newIndices = new IndexBuffer(device, IndexElementSize.ThirtyTwoBits, order.Length, BufferUsage.WriteOnly);
        newIndices.SetData(order);
        return (new DynamicVertexBuffer(device, layout, quads * 4, BufferUsage.WriteOnly), newIndices);
    }

    #region Textures

    private readonly uint[] band = new uint[1 << 18]; // a megabyte on its way to the graphics card

    /// <summary>
    /// Null for a texture that has no handle yet. Render targets are textures, too, so what a
    /// camera has drawn can be shown like any picture.
    /// </summary>
    private static Texture2D? HandleOf(Texture texture) => texture.Handle as Texture2D;

    /// <summary>
    /// Replaces one rectangle of one level. The pixels come row by row without gaps, and a single
    /// row has to fit into the band.
    /// </summary>
    public void Write(Texture texture, int level, int x, int y, int width, int height, ReadOnlySpan<uint> pixels)
    {
        // Made at the first write, or again after it was disposed, with the size of the whole
        // texture and not of this part.
        if (texture.Handle is not Texture2D { IsDisposed: false } handle)
            texture.Handle = handle = new Texture2D(device, texture.Width, texture.Height, texture.Levels > 1, SurfaceFormat.Color);
        // The graphics library takes arrays only: large pictures go to it in bands.
        int rows = Math.Min(height, band.Length / width);
        for (int done = 0; done < height; done += rows)
        {
            // The last band may be shorter: 1024 by 600 pixels go in 256, 256 and 88 rows.
            rows = Math.Min(rows, height - done);
            pixels.Slice(done * width, rows * width).CopyTo(band);
            handle.SetData(level, new PixelBox(x, y + done, width, rows), band, 0, rows * width);
        }
    }

    public void Free(Texture texture)
    {
        // Does nothing for a texture without a handle. With the handle cleared, a later Write
        // makes a new one.
        HandleOf(texture)?.Dispose();
        texture.Handle = null;
    }

    private RenderTarget2D TargetOf(RenderTexture texture)
    {
        if (texture.Handle is RenderTarget2D { IsDisposed: false } made)
            return made;
        // The contents are preserved because a camera without a background draws over what is
        // there, and the stencil is needed for masks and figures.
        var target = new RenderTarget2D(
            device, texture.Width, texture.Height, false, SurfaceFormat.Color, DepthFormat.Depth24Stencil8, 0, RenderTargetUsage.PreserveContents);
        texture.Handle = target;
        return target;
    }

    #endregion

    public void Begin(RenderTexture? target, Color? background)
    {
        device.SetRenderTarget(target == null ? Frame() : TargetOf(target));
        // The colour is premultiplied here, as the blending expects. Without a background the
        // colours stay, but the stencil is cleared all the same, so no marks pass from one camera
        // to the next.
        if (background is { } color)
            device.Clear(ClearOptions.Target | ClearOptions.Stencil, new CardVector4(color.R * color.A, color.G * color.A, color.B * color.A, color.A), 1f, 0);
        else
            device.Clear(ClearOptions.Stencil, default(CardVector4), 1f, 0);
    }

    private RenderTarget2D Frame()
    {
        var size = device.PresentationParameters;
        // A window can be without any area for a while, but a target needs at least one pixel.
        int width = Math.Max(1, size.BackBufferWidth), height = Math.Max(1, size.BackBufferHeight);
        if (frame != null && frame.Width == width && frame.Height == height && frame.MultiSampleCount == AntiAliasing)
            return frame;
        frame?.Dispose();
        return frame = new RenderTarget2D(
            device, width, height, false, SurfaceFormat.Color, DepthFormat.Depth24Stencil8, AntiAliasing, RenderTargetUsage.PreserveContents);
    }

    public void Draw(QuadBatch batch, in Matrix3x2 toView)
    {
        int quads = batch.Vertices.Length / 4;
        if (quads == 0)
            return;
        // Rounded up to a power of two, so that a slowly growing batch does not need new buffers
        // each frame: 5000 quads make room for 8192.
        if (vertices.VertexCount < quads * 4)
        {
            vertices.Dispose();
            indices.Dispose();
            (vertices, indices) = MakeBuffers((int)BitOperations.RoundUpToPowerOf2((uint)quads));
        }

        // Discard hands out fresh memory, so the card can go on reading the vertices of the batch
        // before.
        vertices.SetData(batch.VertexArray, 0, quads * 4, SetDataOptions.Discard);
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
        device.SamplerStates[0] = smooth;

        // Before the loop, because an effect takes its matrix over in Apply. As nothing counts as
        // applied yet, the first run that is drawn brings the new view with it.
        SetView(toView);
        var applied = (Effect?)null;
        foreach (ref readonly var run in batch.Runs)
        {
            // A picture that is not on the card yet is left out for now, and the other runs go on.
            if (HandleOf(run.Texture) is not { IsDisposed: false } texture)
                continue;
            bool isMark = run.Stencil is Stencil.Mark or Stencil.MarkFigure or Stencil.WipeFigure;
            device.BlendState = isMark ? noColors : run.IsLight ? light : cover;
            device.DepthStencilState = run.Stencil switch
            {
                Stencil.Mark => mark,
                Stencil.InsideMarks => insideMarks,
                Stencil.OutsideMarks => outsideMarks,
                Stencil.MarkFigure => markFigure,
                Stencil.InsideFigure => insideFigure,
                Stencil.OutsideFigure => outsideFigure,
                Stencil.WipeFigure => wipeFigure,
                _ => DepthStencilState.None,
            };
            device.RasterizerState = run.Clip < 0 ? wholeView : clipped;
            // A negative clip means none. A run whose box lies outside the view is skipped before
            // the effect is noted as applied, so the next one still gets its Apply.
            if (run.Clip >= 0 && !Clip(batch.ClipOf(run)))
                continue;

            var effect = isMark ? maskEffect : quadEffect ?? plainEffect;
            if (isMark)
                maskEffect.Texture = texture;
            // Our effect and the plain one need this only after a change, as their texture goes
            // straight into the slot below. The mask effect holds its texture as a parameter,
            // which only Apply takes over.
            if (effect != applied || isMark)
                effect.CurrentTechnique.Passes[0].Apply();
            applied = effect;
            device.Textures[0] = texture;
            // Six indices and two triangles for each quad: a run of 3 from quad 10 starts at index
            // 60 and draws 6 triangles.
            device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, run.FirstQuad * 6, run.Count * 2);
        }
    }

    private void SetView(in Matrix3x2 toView)
    {
        // The flat matrix in four by four, for row vectors: the shift stands in the last row, and
        // depth is left as it is. The mask effect always gets it, since marks and pictures can
        // alternate in one batch.
        var matrix = new CardMatrix(toView.M11, toView.M12, 0f, 0f, toView.M21, toView.M22, 0f, 0f, 0f, 0f, 1f, 0f, toView.M31, toView.M32, 0f, 1f);
        maskEffect.Projection = matrix;
        if (quadEffect != null)
            SetView(quadEffect, toView);
        else
            plainEffect.Projection = matrix;
    }

    private static void SetView(Effect effect, in Matrix3x2 toView)
    {
        // The columns of the matrix, for the shader forms x and y as dot products with (x, y, 1).
        // GlslEffect writes these two parameters before all named values, so they are 0 and 1 in
        // each effect made there.
        effect.Parameters[0].SetValue(new CardVector4(toView.M11, toView.M21, toView.M31, 0f));
        effect.Parameters[1].SetValue(new CardVector4(toView.M12, toView.M22, toView.M32, 0f));
    }

    /// <summary>False if nothing is left to see.</summary>
    private bool Clip(in Box pixels)
    {
        var viewport = device.Viewport;
        int left = Math.Max(0, (int)MathF.Round(pixels.Min.X)), right = Math.Min(viewport.Width, (int)MathF.Round(pixels.Max.X));
        int bottom = Math.Max(0, (int)MathF.Round(pixels.Min.Y)), top = Math.Min(viewport.Height, (int)MathF.Round(pixels.Max.Y));
        if (left >= right || bottom >= top)
            return false;
        // Our pixels count from the lower edge, the card's from the upper: in a view 1080 high,
        // 100 to 300 becomes a top of 780 and a height of 200.
        device.ScissorRectangle = new PixelBox(left, viewport.Height - top, right - left, top - bottom);
        return true;
    }

    /// <summary>
    /// Releases what the painter made for itself. The handles of other textures and render textures
    /// are not touched; for textures that is the work of Free.
    /// </summary>
    public void Dispose()
    {
        vertices.Dispose();
        indices.Dispose();
        frame?.Dispose();
        quadEffect?.Dispose();
        plainEffect.Dispose();
        maskEffect.Dispose();
        DisposeScreenEffects();
    }
}
