namespace Cindervale;

/// <summary>Gold lying about; what each is worth is up to the ruleset.</summary>
public enum GibTreasureID : byte
{
    Null = 0,
    Random = 1,
    GoldCoin_Value1 = 20,
    BlueGem_Value5 = 21,
    RedGem_Value20 = 22,
}
