namespace Cindervale;

public static partial class ExtensionMethods
{
    public static string DisplayName(this ControllerInputModuleType type) => type switch
    {
        ControllerInputModuleType.GamepadKit_Native => GetString("Controller_GamepadKitNative"),
        ControllerInputModuleType.GamepadKit_Legacy => GetString("Controller_GamepadKitLegacy"),
        ControllerInputModuleType.SteamInput => GetString("Controller_SteamInput"),
        _ => "<ControllerInputModuleType.DisplayName>",
    };

    public static string Description(this ControllerInputModuleType type) => type switch
    {
        ControllerInputModuleType.GamepadKit_Native => GetString("Controller_GamepadKitNative_Description"),
        ControllerInputModuleType.GamepadKit_Legacy => GetString("Controller_GamepadKitLegacy_Description"),
        _ => "<ControllerInputModuleType.Description>",
    };
}
