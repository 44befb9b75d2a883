/*
 * Shows one of four pictures for a comparison, or hides itself; Make leaves it hidden until
 * SetComparisonIcon is called.
 */
namespace Cindervale;

/// <summary>Beside an item: is it better than what the hero has?</summary>
public sealed class ComparisonIcon : CinderBehaviour
{
    public UIImage image = null!;

    public static ComparisonIcon Make(UIRect parent)
    {
        var image = Widgets.Image("comparison", parent, null);
        image.KeepsAspect = true;
        image.Object.Active = false;
        return image.Object.Add(new ComparisonIcon { image = image });
    }

    public bool IsShowing => Object.Active;

    public void SetComparisonIcon(ComparisonIconType type)
    {
        // Types without a case give null, which switches the object off below.
        string? picture = type switch
        {
            ComparisonIconType.Worse => "ui/worse",
            ComparisonIconType.Neutral => "ui/neutral",
            ComparisonIconType.Better => "ui/better",
            ComparisonIconType.New => "ui/new",
            _ => null,
        };
        // When hiding, the last picture stays assigned; it can't be seen, and the next visible
        // type replaces it.
        if (picture != null)
            image.Picture = Pictures.Get(picture);
        Object.Active = picture != null;
    }
}
