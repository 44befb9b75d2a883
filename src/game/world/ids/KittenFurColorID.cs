/*
 * Numbers the fur colours of kittens, plain and patterned alike; a field that nobody sets reads as
 * DefaultOrange.
 */
namespace Cindervale;

public enum KittenFurColorID : ushort
{
    DefaultOrange = 0,
    Amber = 1,
    Apricot = 2,
    Bengal = 3,
    Birman = 4,
    Black = 5,
    BlackAndWhite = 6,
    Blue = 7,
    Calico = 8,
    Caramel = 9,
    Chocolate = 10,
    Cinnamon = 11,
    Cream = 12,
    Fawn = 13,
    Ginger = 14,
    LightBrown = 15,
    LightOrange = 16,
    Lilac = 17,
    Tabby = 18,
    White = 19,
}
