/*
 * Holds one palette for each kind of island, which the model builders read to colour the same
 * shapes differently. The instances are shared, so builders scale or mix a colour into a new value
 * and leave the fields alone.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>The colours an island is made of: its ground, its rocks and everything that grows there.</summary>
public sealed record Soil(string Name)
{
    /// <summary>
    /// Because these are required, a colour added here does not compile until every soil sets it.
    /// </summary>
    public required Vector3 Grass, LightGrass, DarkGrass, Dirt, DarkDirt, Sand, Rock, Paving;
    public required Vector3 LeafDark, LeafLight, OtherLeafDark, OtherLeafLight, Trunk, Bush, Flower;

    public static Soil Ironvale { get; } = new("Ironvale")
    {
        Grass = Hex(0x7B9A4B),
        LightGrass = Hex(0x91AA58),
        DarkGrass = Hex(0x618648),
        Dirt = Hex(0xC29A62),
        DarkDirt = Hex(0xA67C4C),
        Sand = Hex(0xF0D9A0),
        Rock = Hex(0xA99A86),
        Paving = Hex(0xBDB4A2),
        LeafDark = Hex(0x3C6B3A),
        LeafLight = Hex(0x93B84A),
        OtherLeafDark = Hex(0x2F6A50),
        OtherLeafLight = Hex(0x6FB36A),
        Trunk = Hex(0x8A6242),
        Bush = Hex(0x7FA044),
        Flower = Hex(0xFFB640),
    };

    public static Soil Skarn { get; } = new("Skarn")
    {
        Grass = Hex(0x5C6F6C),
        LightGrass = Hex(0x6F8272),
        DarkGrass = Hex(0x4A5A60),
        Dirt = Hex(0x5E5858),
        DarkDirt = Hex(0x474348),
        Sand = Hex(0x918E88),
        Rock = Hex(0x656C7A),
        Paving = Hex(0x6A6F82),
        LeafDark = Hex(0x33304C),
        LeafLight = Hex(0x6E6391),
        OtherLeafDark = Hex(0x4A2440),
        OtherLeafLight = Hex(0x93455F),
        Trunk = Hex(0x3E3640),
        Bush = Hex(0x64607F),
        Flower = Hex(0x8FE6F0),
    };

    /// <summary>
    /// Must stay below both soils: static initialisers run from top to bottom, and above them this
    /// list would hold nulls. A soil that is added here gets its own set of plants.
    /// </summary>
    public static IReadOnlyList<Soil> All { get; } = [Ironvale, Skarn];
}
