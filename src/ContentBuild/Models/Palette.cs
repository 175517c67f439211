using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models;

/// <summary>
/// All colours of the models. Ironvale: 60 % sand and cream, 20 % olive, 12 % teal, 8 % orange. Skarn: 70 % slate, 15 % gunmetal, 10 % crimson, 5 %
/// cold light. Buildings are built in these paints, and <see cref="Buildings.KindColours"/> gives each kind its leading colour.
/// </summary>
public static class Palette
{
    // Ironvale
    public static Vector3 Sand { get; } = Hex(0xD8B67C);
    public static Vector3 Cream { get; } = Hex(0xF0DFB6);
    public static Vector3 Sailcloth { get; } = Hex(0xE9D3A0);
    public static Vector3 Olive { get; } = Hex(0x75803F);
    public static Vector3 DarkOlive { get; } = Hex(0x4B5530);
    public static Vector3 Teal { get; } = Hex(0x1C8F8E);
    public static Vector3 DeepTeal { get; } = Hex(0x14707A);
    public static Vector3 DarkTeal { get; } = Hex(0x155E66);
    public static Vector3 LightTeal { get; } = Hex(0x3CC0B4);

    /// <summary>Work clothes that neither sand nor grass swallows.</summary>
    public static Vector3 Denim { get; } = Hex(0x3A70A8);

    /// <summary>The parade uniform of those who signal.</summary>
    public static Vector3 BandViolet { get; } = Hex(0x6B3FA6);
    public static Vector3 Orange { get; } = Hex(0xF57C1F);
    public static Vector3 Oilskin { get; } = Hex(0xF2B13C);
    public static Vector3 Warm { get; } = Hex(0xFFC765);
    public static Vector3 Wood { get; } = Hex(0x9C6A3E);
    public static Vector3 Plank { get; } = Hex(0xC09060);
    public static Vector3 Rope { get; } = Hex(0xD9BE8A);
    public static Vector3 Copper { get; } = Hex(0xC97B45);
    public static Vector3 Brass { get; } = Hex(0xE0AE4A);
    public static Vector3 Pickle { get; } = Hex(0x8DB84A);
    public static Vector3 Stone { get; } = Hex(0xBDB4A2);
    public static Vector3 DarkStone { get; } = Hex(0x8E8778);

    // Skarn
    public static Vector3 Slate { get; } = Hex(0x66728E);
    public static Vector3 DarkSlate { get; } = Hex(0x3F485E);
    public static Vector3 LightSlate { get; } = Hex(0x98A4BC);
    public static Vector3 Gunmetal { get; } = Hex(0x262B36);
    public static Vector3 Crimson { get; } = Hex(0x902934);
    public static Vector3 DarkCrimson { get; } = Hex(0x64202A);
    public static Vector3 Ice { get; } = Hex(0x59E8FF);
    public static Vector3 Bone { get; } = Hex(0xCFC9C4);
    public static Vector3 Paper { get; } = Hex(0xEDE8E2);
    public static Vector3 Violet { get; } = Hex(0x5A4A78);
    public static Vector3 Plinth { get; } = Hex(0x98908A);
    public static Vector3 PaleIce { get; } = Hex(0x8FEAF8);
    public static Vector3 Wax { get; } = Hex(0xFF5B2E);
    public static Vector3 Gold { get; } = Hex(0xD9A63A);

    /// <summary>Slate with more colour, for coats that must be blue from afar.</summary>
    public static Vector3 Ledger { get; } = Hex(0x44639E);

    // Coats of the Concession's squads, one for each kind, as different in hue and lightness as they can be. None has the teal or the orange of
    // Ironvale, whose guns they fight, and none is grey like the beaten.
    public static Vector3 PostBlue { get; } = Hex(0x2B4CB4);
    public static Vector3 SealPlum { get; } = Hex(0x5E1F78);
    public static Vector3 SlipPink { get; } = Hex(0xFA88A8);
    public static Vector3 BottleGreen { get; } = Hex(0x1F8040);
    public static Vector3 Chocolate { get; } = Hex(0x74422A);
    public static Vector3 SafetyYellow { get; } = Hex(0xCBE62E);

    // Both
    public static Vector3 White { get; } = Hex(0xF4EEE0);
    public static Vector3 Steel { get; } = Hex(0x87929A);
    public static Vector3 Dark { get; } = Hex(0x3B4147);
    public static Vector3 Rubber { get; } = Hex(0x2B2D31);
    public static Vector3 Leather { get; } = Hex(0x7A4A2C);
    public static Vector3 Ink { get; } = Hex(0x1B1E26);

    /// <summary>What the player's leaders carry. The enemy's pennant is red.</summary>
    public static Vector3 PennantBlue { get; } = Hex(0x2F9BF0);

    // Skin and hair
    public static Vector3 Pale { get; } = Hex(0xE9B389);
    public static Vector3 Tan { get; } = Hex(0xD99A6C);
    public static Vector3 Brown { get; } = Hex(0xA5683F);
    public static Vector3 Umber { get; } = Hex(0x744529);
    public static Vector3 Ginger { get; } = Hex(0xAB4A22);
    public static Vector3 Auburn { get; } = Hex(0x6E3018);
    public static Vector3 Grey { get; } = Hex(0xA9A6A2);
    public static Vector3 Chestnut { get; } = Hex(0x5B3522);
}
