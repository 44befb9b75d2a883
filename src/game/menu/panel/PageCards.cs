namespace Cindervale;

/// <summary>A fact about what a row begins, with a picture.</summary>
/// <param name="Legend">What it is about.</param>
/// <param name="Name">What is chosen.</param>
/// <param name="Picture">Of that.</param>
public readonly record struct PageCard(string Legend, string Name, Picture? Picture);

/// <summary>Facts with pictures, side by side below the words of a plain page, and a line below them that tells where they are chosen.</summary>
internal sealed class PageCards : CinderBehaviour
{
    private const float Height = 76f, Gap = 8f, HeightOfNote = 25f; // canvas units
    private const float AirAbove = 34f, AirBelow = 18f; // the words end with more air than cards need, the page goes on with less
    private const float PictureSize = 48f, BesidePicture = 61f, Edge = 8f;

    private readonly List<(UIRect Place, UIImage Picture, UIText Legend, UIText Name)> cards = [];
    private UIText note = null!;

    public static PageCards Make(UIRect parent)
    {
        var whole = UIRect.Make("cards", parent, active: false);
        var note = Widgets.Label("note", whole, 13, UIAlign.LowerLeft, Color.Hex("#a48fbb"));
        note.Wraps = false;
        return whole.Object.Add(new PageCards { note = note });
    }

    /// <param name="shown">None hides them all.</param>
    /// <param name="words">Below them.</param>
    /// <param name="top">Below the upper edge of the page.</param>
    /// <param name="width">Of the page.</param>
    /// <returns>Where the page goes on.</returns>
    public float Show(PageCard[] shown, string words, float top, float width)
    {
        Object.Active = shown.Length > 0;
        return Object.Active ? Fill(shown, words, top, width) : top;
    }

    private float Fill(PageCard[] shown, string words, float top, float width)
    {
        Object.Get<UIRect>()!.Place(new Vector2(0f, 1f), new Vector2(0f, AirAbove - top), new Vector2(width, Height + HeightOfNote));
        note.WriteToFit(words, 13, width);
        while (cards.Count < shown.Length)
            cards.Add(MakeCard());
        float widthOfCard = (width - Gap * (shown.Length - 1)) / shown.Length;
        for (int i = 0; i < cards.Count; i++)
        {
            var (place, picture, legend, name) = cards[i];
            place.Object.Active = i < shown.Length;
            if (i >= shown.Length)
                continue;
            place.Place(new Vector2(0f, 1f), new Vector2(i * (widthOfCard + Gap), 0f), new Vector2(widthOfCard, Height));
            picture.Picture = shown[i].Picture;
            (legend.Text, legend.FontSize) = (shown[i].Legend.InCapitals(), 11);
            if (legend.PreferredWidth > widthOfCard - BesidePicture - Edge)
                legend.FontSize = 9; // with large letters cards are narrow
            name.Text = shown[i].Name;
        }

        return top - AirAbove + Height + HeightOfNote + AirBelow;
    }

    private (UIRect, UIImage, UIText, UIText) MakeCard()
    {
        var card = Widgets.Image("card", Object.Get<UIRect>()!, "ui/panel_dark").Rect;
        var picture = Widgets.Image("picture", card, null);
        picture.KeepsAspect = true;
        picture.Rect.Place(new Vector2(0f, 0.5f), new Vector2(Edge, 0f), new Vector2(PictureSize));
        var legend = Widgets.Label("legend", card, 11, UIAlign.LowerLeft, Color.Hex("#a48fbb"));
        (legend.Font, legend.Wraps) = (UIFont.Bold, false);
        legend.Rect.Stretch(new UIEdges(BesidePicture, Edge, 10f, Height - 28f));
        var name = Widgets.Label("name", card, 15, UIAlign.UpperLeft);
        name.Font = UIFont.Bold;
        name.Rect.Stretch(new UIEdges(BesidePicture, Edge, 30f, 4f));
        return (card, picture, legend, name);
    }
}
