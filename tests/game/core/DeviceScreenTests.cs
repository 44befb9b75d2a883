/*
 * Checks the list of smaller picture sizes that GetMobileResolutions derives from a screen's full
 * size, written as one string so that order and rounding count too.
 */
namespace Cindervale.Tests;

public sealed class DeviceScreenTests
{
    /// <summary>
    /// The steps are tenths of the full size, rounded up: 2048 * 0.9 = 1843.2 becomes 1844. The
    /// wide list ends at a height of 560, so 996x560 has nothing below it.
    /// </summary>
    [TestCase("2400x1080", "2400x1080 2160x972 1920x864 1680x756 1440x648 1245x560", TestName = "wide: down to what menus need")]
    [TestCase("2048x1536", "1844x1383 1639x1229 1434x1076 1366x1024", TestName = "large and nearly square: without the largest")]
    [TestCase("996x560", "996x560", TestName = "small: as it is")]
    public void SmallerPicturesOfTheSameShape(string full, string expected)
    {
        var size = full.Split('x').Select(int.Parse).ToArray();
        var resolutions = DeviceScreen.GetMobileResolutions(new ScreenMode(size[0], size[1], 60));
        Assert.That(string.Join(' ', resolutions.Select(static mode => $"{mode.Width}x{mode.Height}")), Is.EqualTo(expected));
    }
}
