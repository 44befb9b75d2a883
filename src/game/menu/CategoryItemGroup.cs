namespace Cindervale;

/// <summary>A heading over rows.</summary>
public class CategoryItemGroup(string stringID_name) : CinderClass
{
    public virtual string LocalisedString => GetString(stringID_name);
}

/// <summary>Over what changed in one year.</summary>
public sealed class CategoryItemGroup_Year(ushort year) : CategoryItemGroup("")
{
    public override string LocalisedString { get; } = year.ToString(System.Globalization.CultureInfo.InvariantCulture);
}

/// <summary>For what only developers see: the same in every language.</summary>
public sealed class CategoryItemGroup_InPlainWords(string words) : CategoryItemGroup("")
{
    public override string LocalisedString => words;
}
