namespace Cindervale;

/// <summary>A yes or no that travels alone in a message.</summary>
public sealed class Boolean(bool value) : CinderClass
{
    public bool thisValue = value;

    public Boolean(DataReader reader) : this(reader.GetBool()) { }
}
