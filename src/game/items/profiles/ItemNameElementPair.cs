namespace Cindervale;

/// <summary>One kind of item in one element, with everything that it may be called.</summary>
/// <param name="textID">Begins the IDs of its texts.</param>
/// <param name="elementID">Null for what has none, such as shields.</param>
/// <param name="projectileID">What a weapon of that element launches; Null for none.</param>
public sealed class ItemNameElementPair(string textID, ElementID elementID, ProjectileID projectileID = ProjectileID.Null) : CinderClass
{
    private const string BetweenNames = " | ";

    private LanguageString?[] namesFound = []; // by combo: a page of a bag asks for dozens

    internal string TextID => textID;
    public ElementID elementID { get; } = elementID;
    public ProjectileID projectileID { get; } = projectileID;

    public string DefaultName => GetString($"{textID}_Name");
    public string DefaultDescription => GetString($"{textID}_Description");

    public string GetFlavour(ItemTierID tierID) =>
        (Find($"{textID}_Flavour_Tier{(int)tierID}") ?? Find($"{textID}_Flavour_Tier1"))?.LocalisedString ?? "<ItemNameElementPair.GetFlavour>";

    /// <summary>The name with that number. Lists may have been longer when the item was made, or be shorter in another language.</summary>
    public string GetName(RarityTierCombo combo, int nameIndex)
    {
        if (FindNames(combo) is not { } list)
            return DefaultName;
        string names = list.LocalisedString;
        int left = nameIndex % CountNames(names);
        foreach (var name in names.AsSpan().Split(BetweenNames))
        {
            if (left-- == 0)
                return names[name];
        }

        return names;
    }

    /// <summary>The same in every language, or a seed would mean something else in each.</summary>
    public int GetTotalNames(RarityTierCombo combo) => FindNames(combo) is { } list ? CountNames(list.english) : 1;

    private static int CountNames(string list) => list.AsSpan().Count(BetweenNames) + 1;

    /// <summary>A tier need not have names of its own for every rarity: those of the first tier always fit.</summary>
    private LanguageString? FindNames(RarityTierCombo combo)
    {
        int place = (int)combo.comboID;
        var found = namesFound;
        if (place >= found.Length)
        {
            Array.Resize(ref found, place + 1);
            namesFound = found;
        }

        return found[place] ??= LookUpNames(combo);
    }

    private LanguageString? LookUpNames(RarityTierCombo combo) =>
        FindNames(combo.TierID, combo.RarityID) ?? FindNames(ItemTierID.Tier1_Stars, combo.RarityID)
        ?? FindNames(ItemTierID.Tier1_Stars, RarityID.Rarity1_Basic);

    private LanguageString? FindNames(ItemTierID tierID, RarityID rarityID) => Find($"{textID}_Names_Tier{(int)tierID}_Rarity{(int)rarityID}");

    private static LanguageString? Find(string stringID) => db.dict_stringIDs_languageStrings.GetValueOrDefault(stringID);
}
