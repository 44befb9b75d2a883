namespace Cindervale.Engine;

// Quads that somebody keeps from frame to frame are collected in a batch of their own and handed over as a whole.
internal sealed partial class QuadBatch
{
    public bool IsEmpty => quadCount == 0;

    /// <summary>Any four corners, clockwise from the upper left.</summary>
    public void Add(Texture texture, in QuadVertex a, in QuadVertex b, in QuadVertex c, in QuadVertex d, Blend blend = Blend.Normal)
    {
        var to = Next(texture, blend == Blend.Light);
        to[3] = d;
        to[2] = c;
        to[1] = b;
        to[0] = a;
        if (blend != Blend.Additive)
            return;
        foreach (ref var corner in to)
            corner.Color &= 0x00ffffff;
    }

    /// <summary>Adds all quads of another batch, which must be free of clips.</summary>
    public void Add(QuadBatch kept)
    {
        if (kept.quadCount == 0)
            return;
        int needed = (quadCount + kept.quadCount) * 4;
        if (needed > vertices.Length)
            Array.Resize(ref vertices, Math.Max(needed, vertices.Length * 2));
        kept.Vertices.CopyTo(vertices.AsSpan(quadCount * 4));
        if (runCount + kept.runCount > runs.Length)
            Array.Resize(ref runs, Math.Max(runCount + kept.runCount, runs.Length * 2));
        foreach (var run in kept.Runs)
            runs[runCount++] = run with { FirstQuad = run.FirstQuad + quadCount, Stencil = stencil, Clip = clip };
        quadCount += kept.quadCount;
        current = null;
    }
}
