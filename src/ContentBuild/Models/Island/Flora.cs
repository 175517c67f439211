using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>The vegetation colours of one faction's islands.</summary>
internal sealed record Flora
{
    public static Flora Ironvale { get; } = new()
    {
        LeafDark = Hex(0x3C6B3A),
        LeafLight = Hex(0x93B84A),
        OtherLeafDark = Hex(0x2F6A50),
        OtherLeafLight = Hex(0x6FB36A),
        Trunk = Hex(0x8A6242),
        Bush = Hex(0x7FA044),
        Blade = Hex(0x618648),
        LightBlade = Hex(0x91AA58),
        Flower = Hex(0xFFB640),
        Rock = Hex(0xA99A86),
    };

    public static Flora Skarn { get; } = new()
    {
        LeafDark = Hex(0x33304C),
        LeafLight = Hex(0x6E6391),
        OtherLeafDark = Hex(0x4A2440),
        OtherLeafLight = Hex(0x93455F),
        Trunk = Hex(0x3E3640),
        Bush = Hex(0x64607F),
        Blade = Hex(0x4A5A60),
        LightBlade = Hex(0x6F8272),
        Flower = Hex(0x8FE6F0),
        Rock = Hex(0x656C7A),
    };

    public required Vector3 LeafDark { get; init; }

    public required Vector3 LeafLight { get; init; }

    public required Vector3 OtherLeafDark { get; init; }

    public required Vector3 OtherLeafLight { get; init; }

    public required Vector3 Trunk { get; init; }

    public required Vector3 Bush { get; init; }

    public required Vector3 Blade { get; init; }

    public required Vector3 LightBlade { get; init; }

    public required Vector3 Flower { get; init; }

    public required Vector3 Rock { get; init; }
}
