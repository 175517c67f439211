using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// The leading colour of a kind of building, by which a base is read from afar. Models are built in the common paints of their side; this repaints
/// them by the card's name: <c>…Def_</c> is a gun unless it houses a crew, and what has no colours of its own supports the base.
/// </summary>
internal sealed class KindColours
{
    private static readonly Vector3[] s_Slates = [Slate, DarkSlate, LightSlate, Gunmetal], s_Crimsons = [Crimson, DarkCrimson];
    private static readonly Vector3[] s_Teals = [Teal, DarkTeal, LightTeal], s_Oranges = [Orange, Oilskin], s_Creams = [Cream, Sand, Sailcloth];
    private static readonly Vector3[] s_Woods = [Wood, Plank];

    /// <summary>The colour of Ironvale's defences.</summary>
    private static readonly (Vector3 Dark, Vector3 Light) s_Sea = (Hex(0x0A4A50), Hex(0x2CC0B2));

    private static readonly KindColours
        s_SkarnHeadquarters = new(new Coat(s_Slates, Hex(0x0E1842), Hex(0x8C9FDC))),
        s_SkarnDefence = SkarnGun(new Coat(s_Slates, Hex(0x4A0F18), Hex(0xD6454C))),
        s_SkarnSupport = SkarnSupport(Hex(0x32265E), Hex(0x9C86D0));

    private static readonly KindColours
        s_IronvaleHeadquarters = new(),
        s_IronvaleDefence = IronvaleGun(s_Sea.Dark, s_Sea.Light),
        s_IronvaleSupport = IronvaleSupport(Hex(0x1C2F5C), Hex(0x5A86CC));

    private static readonly KindColours
        s_IronvaleOil = new(new Coat([.. s_Teals, DeepTeal], Hex(0x1C272E), Hex(0x678494))),
        s_SkarnOil = Office(Hex(0x24313A), Hex(0x90A9B6), Hex(0x6E2E0C), Hex(0xF08A30));

    /// <summary>
    /// Oil is petrol-grey and orange like its icon, metal yellow and intel green, so that one finds its quarter at a glance. Red is left to enemies.
    /// What supports the base is coloured by its purpose: heroes live in plum on both sides, and flyers, power and scouts have a colour of their own.
    /// The rest houses the crews that defend the base. Guns share the colour of their foot, and each kind has its own above it.
    /// </summary>
    private static readonly Dictionary<string, KindColours> s_Kinds = new()
    {
        ["BBuild_OilStor"] = s_IronvaleOil,
        ["BBuild_OilProd"] = s_IronvaleOil,
        ["BBuild_MetalStor"] = Works(Hex(0x6C400C), Hex(0xEAA82C)),
        ["BBuild_MetalProd"] = Works(Hex(0x6C400C), Hex(0xEAA82C)),
        ["BBuild_IntelStor"] = Works(Hex(0x0E362A), Hex(0x44AC74)),
        ["BBuild_IntelProd"] = Works(Hex(0x0E362A), Hex(0x44AC74)),
        ["BBuild_HeroPost"] = IronvaleSupport(Hex(0x3C1230), Hex(0xA03C62)),
        ["BBuild_Dynamo"] = IronvaleSupport(Hex(0x6E5A48), Hex(0xF4E8D0)),
        ["BBuild_Helipad"] = IronvaleSupport(Hex(0x7A300C), Hex(0xF08434)),
        ["BDef_Cannon"] = IronvaleGun(Hex(0x14181F), Hex(0x5C6C80)),
        ["BDef_Sprayer"] = IronvaleGun(Hex(0x5E2812), Hex(0xE88A4C)),
        ["BDef_Flak"] = IronvaleGun(Hex(0x7A4A10), Hex(0xF8BE3C)),
        ["BDef_Mortar"] = IronvaleGun(Hex(0x2C3618), Hex(0x98A84C)),
        ["BDef_Lamp"] = IronvaleGun(Hex(0x6E2014), Hex(0xF0704A), isPaintedAllOver: true),
        ["BDef_Loft"] = IronvaleSupport(Hex(0x7A300C), Hex(0xF08434)),

        ["SBuild_OilStor"] = s_SkarnOil,
        ["SBuild_OilProd"] = s_SkarnOil,
        ["SBuild_MetalStor"] = Office(Hex(0x54402A), Hex(0xE2B468), Hex(0x283648), Hex(0x5C7898)),
        ["SBuild_MetalProd"] = Office(Hex(0x4E3618), Hex(0xDCA04A), Hex(0x3A3230), Hex(0x6E5A4C)),
        ["SBuild_IntelStor"] = Office(Hex(0x1C4A3C), Hex(0x9CD8B0), Hex(0x1C4A3C), Hex(0x3C8C6C)),
        ["SBuild_IntelProd"] = Office(Hex(0x14402F), Hex(0x66B88A), Hex(0x6A161C), Hex(0xE0484A)),
        ["SBuild_Dynamo"] = SkarnSupport(Hex(0x1A3C5C), Hex(0x8CC8E4)),
        ["SBuild_HeroPost"] = SkarnSupport(Hex(0x4A1238), Hex(0xD0689C)),
        ["SBuild_Radar"] = SkarnSupport(Hex(0x5C6070), Hex(0xF0ECE4)),
        ["SBuild_Helipad"] = SkarnSupport(Hex(0x14306C), Hex(0x5C94E8)),
        ["SDef_Cannon"] = SkarnGun(new Coat([.. s_Slates, .. s_Crimsons], Hex(0x2C4878), Hex(0xC4DCF8))),
        ["SDef_Sprayer"] = SkarnGun(new Coat([.. s_Slates, .. s_Crimsons], Hex(0x7A2408), Hex(0xFF8A3C))),
        ["SDef_Mortar"] = SkarnGun(new Coat(s_Slates, Hex(0x6A625E), Hex(0xF2ECE2))),
        ["SDef_Flak"] = SkarnGun(new Coat([.. s_Slates, .. s_Crimsons], Hex(0x5C3A10), Hex(0xF0B840))),
        ["SDef_Lamp"] = SkarnGun(new Coat([.. s_Slates, .. s_Crimsons], Hex(0x6A625E), Hex(0xF2ECE2))),
        ["SDef_Loft"] = SkarnSupport(Hex(0x14306C), Hex(0x5C94E8)),
    };

    /// <summary>Walls are long, so they stay in the colours of stone.</summary>
    private static readonly KindColours s_Wall = new();

    /// <summary>Defences that don't shoot but send out soldiers.</summary>
    private static readonly string[] s_Quarters = ["Def_Barracks", "Def_Bunker", "Def_Loft"];

    private readonly Coat[] m_Coats;

    private KindColours(params Coat[] coats) => m_Coats = coats;

    /// <summary>For the gun on a defence, which stands out from its base.</summary>
    private Coat? Moving { get; init; }

    public static KindColours Of(string card)
    {
        bool isSkarn = card.StartsWith('S');
        if (BuildingData.IsHeadquarters(card))
            return isSkarn ? s_SkarnHeadquarters : s_IronvaleHeadquarters;
        if (card.EndsWith("_TankTrap", StringComparison.Ordinal))
            return s_Wall;
        if (s_Kinds.TryGetValue(card, out KindColours? own))
            return own;
        if (card.Contains("Def_", StringComparison.Ordinal) && !s_Quarters.Any(card.EndsWith))
            return isSkarn ? s_SkarnDefence : s_IronvaleDefence;
        return isSkarn ? s_SkarnSupport : s_IronvaleSupport;
    }

    /// <summary>Ironvale's stores and producers: the large shape is teal in the model, and small parts take the colours of old wood.</summary>
    private static KindColours Works(Vector3 dark, Vector3 light) => new(
        new Coat([.. s_Teals, DeepTeal], dark, light), new Coat([.. s_Oranges, Copper], Hex(0x2E2620), Hex(0x8E765C)));

    /// <summary>Skarn's stores and producers: walls, and what is crimson in the model.</summary>
    private static KindColours Office(Vector3 dark, Vector3 light, Vector3 darkTrim, Vector3 lightTrim) =>
        new(new Coat(s_Slates, dark, light), new Coat(s_Crimsons, darkTrim, lightTrim));

    /// <summary>The foot is in the colour of all defences, unless the whole building is one shape, as the lighthouse is.</summary>
    private static KindColours IronvaleGun(Vector3 dark, Vector3 light, bool isPaintedAllOver = false)
    {
        Vector3[] paints = [.. s_Teals, DeepTeal, Olive, DarkOlive];
        (Vector3 darkFoot, Vector3 lightFoot) = isPaintedAllOver ? (dark, light) : s_Sea;
        return new KindColours(
            new Coat(paints, darkFoot, lightFoot), new Coat(s_Oranges, Hex(0xB08A50), Hex(0xF6E8C4)), new Coat([Brass], Hex(0x1C2E34), Hex(0x4E666C)))
        {
            Moving = new Coat([.. paints, .. s_Woods, Copper], dark, light),
        };
    }

    private static KindColours IronvaleSupport(Vector3 dark, Vector3 light) => new(
        new Coat([.. s_Teals, Olive, DarkOlive], dark, light), new Coat(s_Oranges, Mix(dark, light, .4f), Mix(light, White, .3f)));

    private static KindColours SkarnGun(Coat moving) => new(new Coat(s_Slates, Hex(0x14161E), Hex(0x5E6579))) { Moving = moving };

    private static KindColours SkarnSupport(Vector3 dark, Vector3 light) => new(
        new Coat(s_Slates, dark, light), new Coat(s_Crimsons, Hex(0x1F5A62), Hex(0x3F9AA0)),
        new Coat([Bone, Paper], Mix(dark, light, .25f), Mix(light, White, .5f)));

    /// <summary>Repaints all that was built so far. Light keeps its colour.</summary>
    public void Paint(MeshBuilder m)
    {
        for (int i = 0; i < m.Corners.Count; i++)
        {
            Corner corner = m.Corners[i];
            if (corner.Glow == 0)
                m.Corners[i] = corner with { Colour = Repaint(corner.Colour, corner.Joint != m.Body) };
        }
    }

    private Vector3 Repaint(Vector3 colour, bool isMoving)
    {
        if (isMoving && Moving?.Covers(colour) == true)
            return Moving.Apply(colour);
        return m_Coats.FirstOrDefault(coat => coat.Covers(colour))?.Apply(colour) ?? colour;
    }
}
