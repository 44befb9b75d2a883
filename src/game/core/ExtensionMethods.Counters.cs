namespace Cindervale;

/// <summary>Gold, health and the like never pass their ends: one coin too few must not make anybody rich.</summary>
public static partial class ExtensionMethods
{
    public static uint Plus(this uint number, uint more) => (uint)Math.Min((ulong)number + more, uint.MaxValue);
    public static uint Minus(this uint number, uint less) => number - Math.Min(number, less);

    /// <inheritdoc cref="Plus(uint, uint)"/>
    public static ushort Plus(this ushort number, uint more) => (ushort)Math.Min((ulong)number + more, ushort.MaxValue);

    /// <inheritdoc cref="Plus(uint, uint)"/>
    public static byte Plus(this byte number, uint more) => (byte)Math.Min((ulong)number + more, byte.MaxValue);
}
