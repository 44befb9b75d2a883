namespace Cindervale;

/// <summary>What a screen lacks of a plain rectangle.</summary>
public readonly record struct DeviceScreenProfile(CornerRadius cornerRadius, ScreenStyle screenStyle)
{
    /// <summary>Phones by their model, as their system names it. An edition for phones needs the whole list.</summary>
    private static readonly Dictionary<string, DeviceScreenProfile> byModel = new()
    {
        ["fs8010"] = new(CornerRadius.Null, ScreenStyle.Notched),
        ["ph-1"] = new(CornerRadius.Null, ScreenStyle.Notched),
        ["gm1911"] = new(CornerRadius.Large, ScreenStyle.Regular),
        ["m1903f10g"] = new(CornerRadius.Medium, ScreenStyle.Regular),
        ["mzb7995in"] = new(CornerRadius.Small, ScreenStyle.Regular),
        ["sm-g715f"] = new(CornerRadius.Large, ScreenStyle.Regular),
    };

    /// <param name="model">Some name their maker first.</param>
    /// <returns>Null for all others.</returns>
    public static DeviceScreenProfile? Find(string model)
    {
        foreach (string word in model.ToLowerInvariant().Split(' '))
        {
            if (byModel.TryGetValue(word, out var profile))
                return profile;
        }

        return null;
    }
}

public enum CornerRadius : byte
{
    Null = 0,
    Small = 1,
    Medium = 2,
    Large = 3,
}

public enum ScreenStyle : byte
{
    Headless = 0,
    Regular = 1,
    Notched = 2,
}
