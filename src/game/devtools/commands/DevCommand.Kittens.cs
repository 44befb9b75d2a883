namespace Cindervale;

// How kittens look that are met from now on.
public sealed partial class DevCommand
{
    private static IEnumerable<DevCommand> ForKittens() =>
    [
        .. Looks("Eye Color", "DevCommand_ForceKittenEyeColor", cheats.forceKittenEyeColor),
        .. Looks("Fur Color", "DevCommand_ForceKittenFurColor", cheats.forceKittenFurColor),
        .. Looks("Hat", "DevCommand_ForceKittenHat", cheats.forceKittenHat),
        .. Looks("Style", "DevCommand_ForceKittenStyle", cheats.forceKittenStyle),
        .. Enum.GetValues<KittenFurColorID>().Where(static fur => fur != KittenFurColorID.DefaultOrange).Select(static fur =>
            InRun($"Spawn Kitten {fur}", () => SpawnCreature(CreatureTemplate.Get(CreatureTemplateID.Neutral_Kitten)!, fur), () =>
                GetString("DevCommand_SpawnCreature")
                    .Replace("[creature_name]", CreatureTemplate.Get(CreatureTemplateID.Neutral_Kitten)!.Name, StringComparison.Ordinal)
                + $"{Language.Current.singleSpace}({fur})")),
    ];

    private static IEnumerable<DevCommand> Looks<T>(string what, string stringID, Cheat<T> cheat) where T : struct, Enum =>
        Enum.GetValues<T>().Select(look => Force($"Force Kitten {what} {look}", cheat, look, With(stringID, look)));
}
