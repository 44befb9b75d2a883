namespace Cindervale;

/// <summary>A kind of achievements: the heading above them, and a choice of the page's filter.</summary>
/// <param name="name">Of its text.</param>
/// <param name="hasWordForOne">"Weapons" hold one "Weapon"; what is done "Alone" has no other word.</param>
public sealed class TaskGroup(string name, bool hasWordForOne = true) : CategoryItemGroup("MenuGroup_Achievements_" + name)
{
    public string NameOfOne => GetString("MenuGroup_Achievements_" + name + (hasWordForOne ? "_One" : ""));
}
