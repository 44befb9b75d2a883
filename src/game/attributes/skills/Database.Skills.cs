/*
 * Holds the colours in which SkillDetail writes rank numbers and SkillPointGroup tints its dots.
 */
namespace Cindervale;

public partial class Database
{
    public static readonly Color color_skillDetailNumberFaded = Color.Hex("#9a8f78");
    public static readonly Color color_skillDetailNumberSelected = Color.Hex("#ffd27a");
    public static readonly Color skillPointDotColor = Color.Hex("#ffc145");
}
