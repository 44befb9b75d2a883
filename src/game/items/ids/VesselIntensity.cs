/*
 * Orders potion strengths from 1 to 17 without gaps, because MerchantItemGenerator subtracts from
 * them and steps through them with ++.
 */
namespace Cindervale;

/// <summary>The strength of a potion.</summary>
public enum VesselIntensity : byte
{
    Null = 0,
    Weak = 1,
    Bitter = 2,
    Coarse = 3,
    Strong = 4,
    Thick = 5,
    Hearty = 6,
    Rich = 7,
    Creamy = 8,
    Crisp = 9,
    Spicy = 10,
    Sweet = 11,
    Smooth = 12,
    Buttery = 13,
    Scrumptious = 14,
    Sparkling = 15,
    Heavenly = 16,
    Divine = 17,
}
