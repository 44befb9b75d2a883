namespace Cindervale;

public static partial class ExtensionMethods
{
    public static string DisplayName(this ControllerInputModuleType type) => type switch
    {
        ControllerInputModuleType.GamepadKit_Native => Database.TextOf("Controller_GamepadKitNative"),
        ControllerInputModuleType.GamepadKit_Legacy => Database.TextOf("Controller_GamepadKitLegacy"),
        ControllerInputModuleType.SteamInput => Database.TextOf("Controller_SteamInput"),
        _ => "<ControllerInputModuleType.DisplayName>",
    };

    public static string Description(this ControllerInputModuleType type) => type switch
    {
        ControllerInputModuleType.GamepadKit_Native => Database.TextOf("Controller_GamepadKitNative_Description"),
        ControllerInputModuleType.GamepadKit_Legacy => Database.TextOf("Controller_GamepadKitLegacy_Description"),
        _ => "<ControllerInputModuleType.Description>",
    };
}
