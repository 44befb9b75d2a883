/*
 * Groups entries under one name; a list permits repeated keys.
 */
namespace Cindervale;

public sealed class IniSection(string name)
{
    public readonly string name = name;
    public readonly List<IniEntry> entries = [];
}
