/*
 * Tells the device assigner its purpose; the disconnection pause passes ReassignDevicesMidRomp.
 */
namespace Cindervale;

public enum InputDeviceAssignerIntention : byte
{
    EnterGameSetup = 0,
    ExecuteAction = 1,
    ReassignDevicesMidRomp = 2,
}
