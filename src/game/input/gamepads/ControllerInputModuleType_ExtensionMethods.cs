/*
 * Finds the localised description of a controller input module type; a type without one gets a
 * fixed marker text, not an exception.
 */
namespace Cindervale;

public static partial class ExtensionMethods
{
    public static string Description(this ControllerInputModuleType type) => type switch
    {
        ControllerInputModuleType.GamepadKit_Native => GetString("Controller_GamepadKitNative_Description"),
        ControllerInputModuleType.GamepadKit_Legacy => GetString("Controller_GamepadKitLegacy_Description"),
        _ => "<ControllerInputModuleType.Description>",
    };
}
