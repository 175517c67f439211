using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// The leading colour of a kind of building, by which a base is read from afar. Models are built in the common paints of their side; this repaints
/// them by what the card's name says: <c>…Stor</c> is a store, <c>…Prod</c> a producer, <c>…Def_</c> a gun unless it houses a crew, and the rest
/// supports the base. The headquarters alone keep the strongest contrast, and stores and producers are calm, so that guns stand out.
/// </summary>
internal sealed class KindColours
{
    private static readonly Vector3[] s_Slates = [Slate, DarkSlate, LightSlate, Gunmetal], s_Crimsons = [Crimson, DarkCrimson];
    private static readonly Vector3[] s_Teals = [Teal, DarkTeal, LightTeal], s_Oranges = [Orange, Oilskin], s_Creams = [Cream, Sand, Sailcloth];
    private static readonly Vector3[] s_Woods = [Wood, Plank];

    private static readonly KindColours
        s_SkarnHeadquarters = new(new Coat(s_Slates, Hex(0x0E1842), Hex(0x8C9FDC))),
        s_SkarnStore = new(new Coat(s_Slates, Hex(0x76777C), Hex(0xF2EAD8)), new Coat(s_Crimsons, Hex(0x39465C), Hex(0x6C7F9C))),
        s_SkarnProducer = new(new Coat(s_Slates, Hex(0x62482C), Hex(0xDCB672)), new Coat(s_Crimsons, Hex(0x3A3230), Hex(0x6E5A4C))),
        s_SkarnDefence = new(new Coat(s_Slates, Hex(0x14161E), Hex(0x5E6579))) { Moving = new Coat(s_Slates, Hex(0x4A0F18), Hex(0xD6454C)) },
        s_SkarnSupport = new(
            new Coat(s_Slates, Hex(0x32265E), Hex(0x9C86D0)), new Coat(s_Crimsons, Hex(0x1F5A62), Hex(0x3F9AA0)),
            new Coat([Bone, Paper], Hex(0x4A3C78), Hex(0xC9B9EC)));

    private static readonly KindColours
        s_IronvaleHeadquarters = new(),
        s_IronvaleStore = new(new Coat(s_Teals, Hex(0x8A8070), Hex(0xDDD3BE)), new Coat([.. s_Oranges, Copper, Brass], Hex(0x3E3026), Hex(0xA07C58))),
        s_IronvaleProducer = new(
            new Coat(s_Teals, Hex(0x7C5C34), Hex(0xD6AC5E)), new Coat([.. s_Oranges, Copper], Hex(0x86643A), Hex(0xDAB46A)),
            new Coat(s_Creams, Hex(0x66482C), Hex(0xC0965C))),
        s_IronvaleDefence = new(
            new Coat(s_Oranges, Hex(0xB08A50), Hex(0xF0DFB6)), new Coat([Olive, DarkOlive], DarkTeal * .7f, Teal * 1.15f),
            new Coat([Brass], Hex(0x1C2E34), Hex(0x4E666C)), new Coat(s_Creams, Hex(0x3C5A60), Hex(0xB4CCC6)))
        {
            Moving = new Coat([Copper], Hex(0x0F3F44), Hex(0x2FA8A0)),
        },
        s_IronvaleSupport = new(
            new Coat([.. s_Teals, Olive, DarkOlive], Hex(0x1C2F5C), Hex(0x5A86CC)), new Coat(s_Oranges, Hex(0x44586E), Hex(0xB2C4D2)),
            new Coat([Brass], Hex(0x5C5040), Hex(0xDCCBA4)));

    /// <summary>
    /// Late bases have dozens of guns. All are teal, so that one tells them from other buildings, but each kind has a tone of its own: dark, light and
    /// pale paint, by the end of their names.
    /// </summary>
    private static readonly (string Kind, KindColours Colours)[] s_IronvaleGuns =
    [
        ("Def_Cannon", Gun(Hex(0x0C2E38), Hex(0x3A93A4), Hex(0xC9B08C))),
        ("Def_Flak", Gun(Hex(0x17443A), Hex(0x58AE8C), Hex(0xD3D6B4))),
        ("Def_Lamp", Gun(Hex(0x0E3440), Hex(0x1F8794), Hex(0xE4E2DA))),
        ("Def_Lookout", Gun(Hex(0x14504E), Hex(0x3FB4A6), Hex(0x9AD8CE), White)),
    ];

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
        if (BuildingData.IsStore(card))
            return isSkarn ? s_SkarnStore : s_IronvaleStore;
        if (card.EndsWith("Prod", StringComparison.Ordinal))
            return isSkarn ? s_SkarnProducer : s_IronvaleProducer;
        if (card.Contains("Def_", StringComparison.Ordinal) && !s_Quarters.Any(card.EndsWith))
            return isSkarn ? s_SkarnDefence : FindGun(card) ?? s_IronvaleDefence;
        return isSkarn ? s_SkarnSupport : s_IronvaleSupport;
    }

    private static KindColours? FindGun(string card) =>
        Array.Find(s_IronvaleGuns, gun => card.EndsWith(gun.Kind, StringComparison.Ordinal)).Colours;

    private static KindColours Gun(Vector3 dark, Vector3 light, Vector3 pale, params Vector3[] otherCreams) => new(
        new Coat([.. s_Teals, DeepTeal, Olive, DarkOlive], dark, light), new Coat(s_Oranges, Hex(0xB08A50), Hex(0xF0DFB6)),
        new Coat([Brass], Hex(0x1C2E34), Hex(0x4E666C)), new Coat([.. s_Creams, .. otherCreams], dark, pale))
    {
        Moving = new Coat(s_Woods, dark, light),
    };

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
