namespace Cindervale;

/// <summary>Gives all texts the font that a language needs. Only those in the usual font change.</summary>
public static class FontManager
{
    public static void SetFontForAllTextComponents(Language? language)
    {
        if (language == null)
            return;
        UIFont.SetWriting(language.writing, dotsCapitalI: language.id == LanguageID.Turkish);
        UIFont.Replace(UIFont.Regular, language.UsesCustomFont ? language.CustomFont : null);
    }
}
