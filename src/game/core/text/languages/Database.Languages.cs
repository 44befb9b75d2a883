/*
 * Builds the table of languages in code and answers look-ups by ID or ISO code. Rebuild_Languages
 * takes fresh rows from AllLanguages, puts them in the list, indexes them by code and then picks
 * out English. It must run before the look-ups or language_english are used, since until then both
 * collections are empty and the field is null. List and dictionary share the same Language
 * objects, and a rebuild replaces them, so a reference taken earlier points to a row that is no
 * longer in the table.
 */
namespace Cindervale;

// The languages: one row each, in the order of the language menu.
public partial class Database
{
    /// <summary>
    /// Keeps the order of AllLanguages, and GetLanguage returns the first row that fits, so order
    /// also decides between rows with the same ID. A row whose code is a duplicate stays here even
    /// though the dictionary refuses it.
    /// </summary>
    public readonly List<Language> languages = [];
    /// <summary>
    /// Filled through TryAdd, so of two rows with the same code it holds the earlier one.
    /// </summary>
    public readonly Dictionary<string, Language> dict_isoCodes_languages = [];
    /// <summary>
    /// Null until Rebuild_Languages has run; the null! only quiets the nullable check.
    /// </summary>
    public Language language_english = null!;

    private void Rebuild_Languages()
    {
        // Both collections are emptied first, so that a second run neither doubles the rows nor
        // reports each code as a duplicate of itself.
        languages.Clear();
        dict_isoCodes_languages.Clear();
        languages.AddRange(AllLanguages());
        foreach (var language in languages)
        {
            // TryAdd returns false for a code that is already there, where Add would throw. The
            // loop then goes on, so one pass reports every clash: if two rows had "fr", the first
            // would answer to it, and the second would be reported.
            if (!dict_isoCodes_languages.TryAdd(language.isoCode, language))
                RegistryFaults.Add($"There are two languages with the code {language.isoCode}.");
        }
        // Has to come after AddRange, because GetLanguage searches the list. The ! holds only
        // while AllLanguages has a row with LanguageID.English; without one the field would become
        // null and nothing here would report it.
        language_english = GetLanguage(LanguageID.English)!;
    }

    /// <summary>
    /// Walks the list from the start, which is cheap for so few rows. Unlike the codes, IDs are not
    /// checked for duplicates in Rebuild_Languages: a second row with the same ID could be found by
    /// its code but not by this method.
    /// </summary>
    public Language? GetLanguage(LanguageID id)
    {
        foreach (var language in languages)
        {
            if (language.id == id)
                return language;
        }

        // Reached when no row has the ID, and also for every ID before the first rebuild.
        return null;
    }

    /// <summary>
    /// The code must match exactly, including case: "pt" finds the Brazilian Portuguese row, while
    /// "PT" or "pt-BR" gives null. A null code throws.
    /// </summary>
    public Language? GetLanguageByIsoCode(string isoCode) => dict_isoCodes_languages.GetValueOrDefault(isoCode);

    /// <summary>
    /// Creates new objects on each call, so call it only to rebuild. A property that a row leaves
    /// out keeps its initialiser in Language: Italian names no CanvasMenu_RefreshButtonWidth and
    /// gets 200. This also holds for id and isoCode, which fall back to English. A forgotten
    /// isoCode shows up as a duplicate "en", but a forgotten id is not reported, and GetLanguage
    /// then cannot find the row under its own ID.
    /// </summary>
    private static Language[] AllLanguages() =>
    [
        new()
        {
            // The localSettingsKey must be unique and not empty, because Language.GetLanguage
            // matches it against the option text and takes the first fit. Values ending in
            // BreaksBefore must match the translated sentence exactly and start with a character
            // that may be lost: BreakBefore swaps it for a line break, so " in Room" becomes a new
            // line starting with "in Room". ColonAndSpace is otherwise colon plus singleSpace;
            // Japanese sets it to ": " because its singleSpace is empty and the sum would be just
            // ":".
            id = LanguageID.English, localSettingsKey = "English", isoCode = "en", phpCode = "en", isActive = true,
            nativeName = "English", nativeString_setLanguageToNativeName = "Play in English", nativeString_apply = "Use this",
            NativeString_TranslatedBy = "Translated by:",
            weaponUnlockBreaksBefore = " in Room",
        },
        new()
        {
            id = LanguageID.French, localSettingsKey = "French", isoCode = "fr", phpCode = "fr", isActive = true, ownLetters = "àâæçéèêëîïôœùû",
            nativeName = "Français", nativeString_setLanguageToNativeName = "Jouer en français", nativeString_apply = "Choisir",
            NativeString_TranslatedBy = "Traduit par:",
            decimalMark = ",", thousandSeparator = StringConsts.NonBreakingSpace, colon = StringConsts.NonBreakingSpace + ":",
            dateFormatForGameStruct = "dd/MM/yyyy HH:mm", dateFormat_YYYYMMDD = "dd/MM/yyyy",
            ItemManagement_SmallConfirmButtonSize = 0.5f, CanvasMenu_RefreshButtonWidth = 250f,
        },
        new()
        {
            id = LanguageID.German, localSettingsKey = "German", isoCode = "de", phpCode = "de", isActive = true, ownLetters = "äöüß",
            nativeName = "Deutsch", nativeString_setLanguageToNativeName = "Auf Deutsch spielen", nativeString_apply = "Übernehmen",
            NativeString_TranslatedBy = "Übersetzt von:",
            decimalMark = ",", thousandSeparator = ".", String_CtrlKey = "Strg", String_LeftCtrlKey = "Strg links", String_RightCtrlKey = "Strg rechts",
            dateFormatForGameStruct = "dd.MM.yyyy HH:mm", dateFormat_YYYYMMDD = "dd.MM.yyyy",
            BlessingContainer_GridCellHeight = Language.BlessingContainer_GridCellHeight_Tall,
            ItemManagement_SmallConfirmButtonSize = 0.55f, CanvasMenu_RefreshButtonWidth = 260f,
        },
        new()
        {
            id = LanguageID.Spanish, localSettingsKey = "Spanish", isoCode = "es", phpCode = "es", isActive = true, ownLetters = "áéíñóúü¿¡",
            nativeName = "Español", nativeString_setLanguageToNativeName = "Jugar en español", nativeString_apply = "Elegir",
            NativeString_TranslatedBy = "Traducido por:", String_LeaderboardHeader_TimeElapsed = "Hora",
            decimalMark = ",", thousandSeparator = ".",
            dateFormatForGameStruct = "dd/MM/yyyy HH:mm", dateFormat_YYYYMMDD = "dd/MM/yyyy",
            ItemManagement_SmallConfirmButtonSize = 0.5f, CanvasMenu_RefreshButtonWidth = 224f,
        },
        new()
        {
            id = LanguageID.Italian, localSettingsKey = "Italian", isoCode = "it", phpCode = "it", isActive = true, ownLetters = "àèéìòù",
            nativeName = "Italiano", nativeString_setLanguageToNativeName = "Gioca in italiano", nativeString_apply = "Scegli",
            NativeString_TranslatedBy = "Tradotto da:",
            decimalMark = ",", thousandSeparator = ".", dateFormatForGameStruct = "dd/MM/yyyy HH:mm", dateFormat_YYYYMMDD = "dd/MM/yyyy",
        },
        new()
        {
            id = LanguageID.PTBR, localSettingsKey = "PTBR", isoCode = "pt", phpCode = "ptbr", isActive = true, ownLetters = "áâãàçéêíóôõú",
            nativeName = "Português (Brasil)", nativeString_setLanguageToNativeName = "Jogar em português", nativeString_apply = "Escolher",
            NativeString_TranslatedBy = "Traduzido por:",
            decimalMark = ",", thousandSeparator = ".",
            dateFormatForGameStruct = "dd/MM/yyyy HH:mm", dateFormat_YYYYMMDD = "dd/MM/yyyy",
            characterUnlockBreaksBefore = " na Sala ",
            CanvasMenu_RefreshButtonWidth = 228f,
        },
        new()
        {
            id = LanguageID.Polish, localSettingsKey = "Polish", isoCode = "pl", phpCode = "pl", isActive = true, ownLetters = "ąćęłńóśźż",
            nativeName = "Polski", nativeString_setLanguageToNativeName = "Graj po polsku", nativeString_apply = "Wybierz",
            NativeString_TranslatedBy = "Tłumaczenie:",
            decimalMark = ",", thousandSeparator = StringConsts.NonBreakingSpace, dateFormatForGameStruct = "dd.MM.yyyy HH:mm",
            dateFormat_YYYYMMDD = "dd.MM.yyyy",
        },
        new()
        {
            id = LanguageID.Finnish, localSettingsKey = "Finnish", isoCode = "fi", phpCode = "fi", isActive = true, ownLetters = "äöå",
            nativeName = "Suomi", nativeString_setLanguageToNativeName = "Pelaa suomeksi", nativeString_apply = "Valitse",
            NativeString_TranslatedBy = "Kääntänyt:", AdvancedTabName = "Lisäasetukset",
            decimalMark = ",", thousandSeparator = StringConsts.NonBreakingSpace,
            dateFormatForGameStruct = "d.M.yyyy HH:mm", dateFormat_YYYYMMDD = "dd.MM.yyyy",
        },
        new()
        {
            id = LanguageID.Turkish, localSettingsKey = "Turkish", isoCode = "tr", phpCode = "tr", isActive = true, ownLetters = "çğıöşü",
            nativeName = "Türkçe", nativeString_setLanguageToNativeName = "Türkçe oyna", nativeString_apply = "Seç",
            NativeString_TranslatedBy = "Çeviren:",
            decimalMark = ",", thousandSeparator = ".", dateFormatForGameStruct = "dd.MM.yyyy HH:mm", dateFormat_YYYYMMDD = "dd.MM.yyyy",
        },
        new()
        {
            id = LanguageID.Russian, localSettingsKey = "Russian", isoCode = "ru", phpCode = "ru", isActive = true,
            ownLetters = "абвгдеёжзийклмнопрстуфхцчшщъыьэюя", nativeName = "Русский", nativeString_setLanguageToNativeName = "Играть на русском",
            nativeString_apply = "Выбрать", NativeString_TranslatedBy = "Автор перевода:",
            decimalMark = ",", thousandSeparator = StringConsts.NonBreakingSpace,
            dateFormatForGameStruct = "dd.MM.yyyy HH:mm", dateFormat_YYYYMMDD = "dd.MM.yyyy",
            weaponUnlockBreaksBefore = " в комнате ", characterUnlockBreaksBefore = " в комнате ",
            tabNames = [(TabID.Play2_Singleplayer, "Соло"), (TabID.Play2_CouchCoop, "Кооп"), (TabID.Play2_OnlineCoop, "Онлайн")],
            BlessingContainer_GridCellHeight = Language.BlessingContainer_GridCellHeight_Tall,
            ItemManagement_SmallConfirmButtonSize = 0.55f, CanvasMenu_RefreshButtonWidth = 230f, CoreAttributeCellWidth = 390f,
        },
        new()
        {
            id = LanguageID.Japanese, localSettingsKey = "Japanese", isoCode = "ja", phpCode = "ja", isActive = true,
            ownLetters = "あいうえおかきくけこさしすせそたちつてとなにぬねのはひふへほまみむめもやゆよらりるれろわをんがぎぐげござじずぜぞだぢづでどばびぶべぼぱぴぷぺぽぁぃぅぇぉっゃゅょー", nativeName = "日本語",
            nativeString_setLanguageToNativeName = "日本語で遊ぶ", nativeString_apply = "決定", NativeString_TranslatedBy = "翻訳：", UsesCustomFont = true,
            Parenthesis_Left = "（", Parenthesis_Right = "）", CommaAndSpace = "、", period = "。", singleSpace = "", ColonAndSpace = ": ",
            dateFormatForGameStruct = "yyyy/MM/dd HH:mm", dateFormat_YYYYMMDD = "yyyy/MM/dd",
        },
        new()
        {
            id = LanguageID.Korean, localSettingsKey = "Korean", isoCode = "ko", phpCode = "ko", isActive = true,
            nativeName = "한국어", nativeString_setLanguageToNativeName = "한국어로 플레이", nativeString_apply = "선택",
            NativeString_TranslatedBy = "역자:",
            dateFormatForGameStruct = "yyyy.MM.dd HH:mm", dateFormat_YYYYMMDD = "yyyy.MM.dd",
        },
        new()
        {
            id = LanguageID.ChineseSimplified, localSettingsKey = "ChineseSimplified", isoCode = "zh", phpCode = "zh", isActive = true,
            nativeName = "简体中文", nativeString_setLanguageToNativeName = "使用简体中文", nativeString_apply = "确定",
            NativeString_TranslatedBy = "翻译人：",
            Parenthesis_Left = "（", Parenthesis_Right = "）", singleSpace = "", CommaAndSpace = "，", colon = "：", ColonAndSpace = "：", period = "。",
            dateFormatForGameStruct = "yyyy-MM-dd HH:mm",
        },
    ];
}
