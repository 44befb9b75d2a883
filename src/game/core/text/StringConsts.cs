namespace Cindervale;

/// <summary>Texts that many places share.</summary>
public static partial class StringConsts
{
    // How option files spell them.
    public const string True = "true";
    public const string False = "false";

    public const string Scene_LoadingScene = "LoadingScene";
    public const string Scene_MusicDatabase = "MusicDatabase";
    public const string Scene_MainScene = "MainScene";
    public const string AssetBundleName_Music = "music";
    public const string AssetBundleName_SoundEffects = "sound_effects";

    public const string Period = ".";
    public const string comma = ",";
    public const string PlusSign = "+";
    public const string Star = "★";
    public const string LeftTriangle = "◀";
    public const string RightTriangle = "▶";
    public const string NonBreakingSpace = "\u00a0";
    public const string NewLine = "\n";
    public const string DoubleNewLine = "\n\n";
    public const string TinyNewLine = "<size=4>\n\n</size>";
    public const string OrangeWarningColorTag = "<color=#cc5600>";
    public const string ClosingColorTag = "</color>";
    public const string ClosingSizeTag = "</size>";

    // Blanks that leave room for a picture inside a text.
    public const string SpacesForPadlock = "      ";
    public const string RightPanel_BulletIndent = "    ";

    public const string Tag_Untagged = SceneObject.Untagged;

    public const string QuickLoadScreenshotFilename = "quickload_screenshot.png";
    public const string SessionID = "SessionID";

    public const int VersionStringMaxLength = 17;
    public const int CreatureNameMaxLength = 16;
}
