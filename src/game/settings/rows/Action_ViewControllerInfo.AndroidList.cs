namespace Cindervale;

public sealed partial class Action_ViewControllerInfo
{
    /// <summary>Pads that are known to work with phones and tablets. A star marks those that many people have.</summary>
    private const string AndroidControllerBBCode = """
        [b]8BitDo:[/b]
        • FC30 Pro
        • N30 Pro 2
        • NES30 Pro
        • SF30 Pro
        • SFC30
        • SN30 Pro ★
        • SNES30
        [dim]Other models should work too.[/dim]

        [b]BETOP:[/b]
        • 潘多拉无线手柄 BTP-2282
        • 卡洛蓝牙六轴版 BTP-2171TN
        • 北通阿修罗X1-畅享版 BTP-AX1T
        [dim]Other models should work too.[/dim]

        [b]GameSir:[/b]
        • G3s
        • G3w
        • G4s
        • T4 Pro ★
        [dim]Other models should work too.[/dim]

        [b]IPEGA:[/b]
        • PG-9021
        • PG-9023
        • PG-9025
        • PG-9037
        • PG-9055
        • PG-9068
        • PG-9129

        [b]Microsoft:[/b]
        • Xbox 360 Controller
        • Xbox One Wireless Controller [dim](Bluetooth)[/dim] ★

        [b]MOGA:[/b]
        • Hero Power
        • Pro
        • Pro Power
        • XP5-X Plus ★

        [b]PXN:[/b]
        • PXN-P3
        • PXN-P30

        [b]Razer:[/b]
        • Kishi
        • Kishi V2 ★

        [b]Sony:[/b]
        • PlayStation 3 controller
        • PlayStation 5 controller [dim](Bluetooth)[/dim] ★

        [b]SteelSeries:[/b]
        • Free
        • Stratus XL

        [b]Other:[/b]
        • BTC-938 Controller
        • DroidBOX GPD XD PlayON
        • EasySMX ESM-9101 ★
        • FIX XBG-301
        • FlarePlay Controller
        • Green Throttle Atlas
        • Krom Kloud
        • Mad Catz C.T.R.L.R
        • Nintendo Switch Pro Controller ★
        • NVIDIA SHIELD Controller [dim](excluding SHIELD Portable)[/dim]
        • Red Samurai Wireless Controller
        • Samsung GP20
        """;
}
