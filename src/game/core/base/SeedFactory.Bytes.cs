/*
 * Moves random streams through records as JSON, drawing state included.
 */
namespace Cindervale;

public sealed partial class DataWriter
{
    /// <summary>
    /// JsonForRecords has already shortened the seed text, since a cut here would break the JSON.
    /// </summary>
    public void Put(SeedFactory value) => CV2_PutString(value.JsonForRecords, SeedFactory.LongestJson);
}

public sealed partial class DataReader
{
    public SeedFactory GetSeedFactory() => SeedFactory.CreateSeedFactoryFromJsonString(CV2_GetString(SeedFactory.LongestJson));
}
