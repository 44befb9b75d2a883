namespace Cindervale;

/// <summary>Texts that many places share.</summary>
public static partial class StringConsts
{
    // How option files spell them.
    public const string True = "true";
    public const string False = "false";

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
    public const string RightPanel_BulletIndent = "    ";

    public const int CreatureNameMaxLength = 16;
}
