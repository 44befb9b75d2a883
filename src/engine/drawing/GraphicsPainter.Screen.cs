using Microsoft.Xna.Framework.Graphics;

namespace Cindervale.Engine;

// What happens to a whole picture: screen effects, showing and copying the frame.
internal sealed partial class GraphicsPainter
{
    private static readonly Matrix3x2 sameView = Matrix3x2.Identity;
    private readonly QuadBatch whole = new();

    public void ApplyScreenEffects()
    {
    }

    public void Show()
    {
        device.SetRenderTarget(null);
        if (frame != null)
            DrawWhole(frame, BlendState.Opaque);
    }

    public void CopyFrame(RenderTexture into)
    {
        if (frame == null)
            return;
        device.SetRenderTarget(TargetOf(into));
        DrawWhole(frame, BlendState.Opaque);
        device.SetRenderTarget(null);
    }

    public bool Read(RenderTexture texture, Span<uint> pixels)
    {
        if (texture.Handle is not RenderTarget2D target)
            return false;
        var copy = new uint[texture.Width * texture.Height];
        target.GetData(copy);
        copy.CopyTo(pixels);
        return true;
    }

    /// <summary>Fills the present target with a picture.</summary>
    private void DrawWhole(Texture2D picture, BlendState blend, Effect? effect = null)
    {
        effect ??= quadEffect ?? plainEffect;
        whole.Clear(null);
        whole.Add(new Vector2(-1f, 1f), new Vector2(2f, 0f), new Vector2(0f, -2f), wholeTexture, Vector2.Zero, Vector2.One, uint.MaxValue);
        vertices.SetData(whole.VertexArray, 0, 4, SetDataOptions.Discard);
        device.SetVertexBuffer(vertices);
        device.Indices = indices;
        device.BlendState = blend;
        device.DepthStencilState = DepthStencilState.None;
        device.RasterizerState = wholeView;
        device.SamplerStates[0] = SamplerState.LinearClamp;
        if (effect == plainEffect)
            plainEffect.Parameters["MatrixTransform"].SetValue(Microsoft.Xna.Framework.Matrix.Identity);
        else
            SetView(effect, sameView);
        effect.CurrentTechnique.Passes[0].Apply();
        device.Textures[0] = picture;
        device.DrawIndexedPrimitives(PrimitiveType.TriangleList, 0, 0, 2);
    }

    private static readonly Texture wholeTexture = new(1, 1);

    private void DisposeEffects()
    {
    }
}
