/*
 * Holds one set of colours and prop builders for each kind of island. Ironvale and Skarn are
 * written out, and the other four are copies of Ironvale with some values replaced. The props are
 * kept as delegates to methods of Flotsam and Curios, so nothing is built here: whoever reads a
 * set calls them with a MeshBuilder. All values are init-only, so the shared static sets do not
 * change once made.
 */
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>The colours of the plants and small props of one kind of island.</summary>
internal sealed record Flora
{
    /// <summary>
    /// Must stay above the sets that use "with": static initialisers run from top to bottom, and
    /// copying it before it exists would fail on null.
    /// </summary>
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

    /// <summary>
    /// Sets every property itself, so changes to Ironvale or to the defaults below do not reach it.
    /// </summary>
    public static Flora Skarn { get; } = new()
    {
        LeafDark = Hex(0x38285E),
        LeafLight = Hex(0x7A58AC),
        OtherLeafDark = Hex(0x4A2440),
        OtherLeafLight = Hex(0x93455F),
        Trunk = Hex(0x3E3640),
        Bush = Hex(0x70529A),
        Blade = Hex(0x4F8C62),
        LightBlade = Hex(0x94C47C),
        Flower = Hex(0x8FE6F0),
        Rock = Hex(0x7E7D78),
        Crate = Hex(0x7E8494),
        Cask = Hex(0x902934),
        Post = Hex(0x353D50),
        Light = Hex(0x59E8FF),
        Flotsam = Island.Flotsam.Cabinet,
        Jetsam = Island.Flotsam.OfficeChair,
        Curio = Curios.Cones,
    };

    /// <summary>
    /// What is not listed comes from Ironvale. Here that includes Trunk and Rock, so a new trunk
    /// colour there also changes this set.
    /// </summary>
    public static Flora Autumn { get; } = Ironvale with
    {
        LeafDark = Hex(0xA8401F),
        LeafLight = Hex(0xF0A030),
        OtherLeafDark = Hex(0x8C2F22),
        OtherLeafLight = Hex(0xE2632A),
        Bush = Hex(0xC98A2E),
        Blade = Hex(0x8C7C42),
        LightBlade = Hex(0xC8A850),
        Flower = Hex(0xF4E3B0),
        Jetsam = Island.Flotsam.Kite,
    };

    public static Flora Blossom { get; } = Ironvale with
    {
        LeafDark = Hex(0xC76F8E),
        LeafLight = Hex(0xFBD3DC),
        OtherLeafDark = Hex(0x9A86C4),
        OtherLeafLight = Hex(0xE0D2F4),
        Bush = Hex(0x8FC08E),
        Blade = Hex(0x72A084),
        LightBlade = Hex(0xA6C79C),
        Flower = Hex(0xF4F0FF),
        Rock = Hex(0xB4B6BC),
        Flotsam = Island.Flotsam.Kite,
    };

    public static Flora Cinder { get; } = Ironvale with
    {
        LeafDark = Hex(0x5E4A34),
        LeafLight = Hex(0xB59A4A),
        OtherLeafDark = Hex(0x4E5236),
        OtherLeafLight = Hex(0x9AA050),
        Trunk = Hex(0x5A4038),
        Bush = Hex(0xA68C46),
        Blade = Hex(0x8C6A48),
        LightBlade = Hex(0xD0A65C),
        Flower = Hex(0xE8603C),
        Rock = Hex(0x8A5E4C),
        Jetsam = Island.Flotsam.Cabinet,
    };

    /// <summary>
    /// Only four colours differ; bushes, grass, props and the second kind of leaf follow Ironvale.
    /// </summary>
    public static Flora Chalk { get; } = Ironvale with
    {
        LeafDark = Hex(0x3F7458),
        LeafLight = Hex(0x95C05C),
        Flower = Hex(0xF08AA8),
        Rock = Hex(0xB9B1A2),
    };

    /// <summary>
    /// Required properties make the compiler reject a set built with new() that forgets one. A copy
    /// made by "with" already has them.
    /// </summary>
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

    /// <summary>
    /// Optional from here on. Ironvale leaves these at their defaults and its copies take them
    /// over, so a new default colour shows in every set but Skarn.
    /// </summary>
    public Vector3 Crate { get; init; } = Hex(0xC09060);

    public Vector3 Cask { get; init; } = Hex(0xC97B45);

    public Vector3 Post { get; init; } = Hex(0x1C7F7E);

    public Vector3 Light { get; init; } = Hex(0xFFC765);

    /// <summary>Two things that the sea has brought here.</summary>
    public Action<MeshBuilder> Flotsam { get; init; } = Island.Flotsam.Anchor;

    /// <summary>
    /// Autumn and Cinder replace this one and keep the anchor; Blossom replaces the other and keeps
    /// the piano.
    /// </summary>
    public Action<MeshBuilder> Jetsam { get; init; } = Island.Flotsam.Piano;

    /// <summary>What fills wide beaches where the island has nothing of its own for them.</summary>
    public Action<MeshBuilder> Curio { get; init; } = Curios.Pots;
}
