namespace Cindervale;

/// <summary>The base of the plain data classes of the game: records, rules, timers, random streams.</summary>
public abstract class CinderClass
{
    /// <summary>The tag that ends every tagged record.</summary>
    public const byte HeaderByte_Stop = 255;

    /// <summary>The public fields in the order of their declaration, as one line of JSON.</summary>
    public string JsonString => JsonCodec.FieldsOf(this);
}
