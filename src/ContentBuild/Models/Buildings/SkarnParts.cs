using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>Shared parts of Skarn's buildings: slabs, storeys, light strips, numbers and hedges.</summary>
internal static class SkarnParts
{
    public const float PLINTH_HEIGHT = .17f;

    /// <summary>
    /// A pale stone slab, quiet on sand. Only that of a headquarters is dark, with a joint that glows. Build on top of it inside the scope.
    /// </summary>
    public static MeshBuilder.Scope Slab(MeshBuilder m, int cells)
    {
        bool isHeadquarters = cells >= 5;
        float size = cells - .08f, cut = cells > 2 ? .22f : .45f;
        Vector2[] outline = Outline.Rectangle(size, size, cut);
        Vector3 rim = isHeadquarters ? Gunmetal * 1.3f : Plinth * .95f;
        m.Prism(outline, 0, .10f, 0, rim, rim);
        if (isHeadquarters)
        {
            using (m.Glowing(.38f))
                m.Prism(Outline.Inset(outline, m.Detail < 1 ? .02f : .06f), .09f, .137f, 0, Ice * .8f);
        }

        m.Prism(Outline.Inset(outline, .15f), .09f, PLINTH_HEIGHT, 0, Plinth, Plinth * 1.2f);

        return m.At(0, PLINTH_HEIGHT, 0);
    }

    /// <summary>
    /// Rank is height: every upgrade stage puts another slab under a machine, which grows a little itself. Build on top of it inside the scope.
    /// </summary>
    /// <param name="rise">By how much the slabs are higher than usual, which tells machines apart from afar.</param>
    /// <param name="corners">Of their outline, if it isn't a square.</param>
    /// <param name="paint">Of the highest slab's side.</param>
    public static MeshBuilder.Scope Terraces(MeshBuilder m, int look, float width, float cut, float rise = 1, int corners = 4, Vector3? paint = null)
    {
        float top = 0;
        for (int i = 1; i < look; i++)
        {
            float height = (.12f + i * .08f) * rise, size = width - i * .12f;
            bool isTop = i == look - 1;
            Vector3 side = isTop && paint != null ? paint.Value : Mix(DarkSlate, LightSlate, i * .22f);
            Vector3 lid = Mix(DarkSlate, LightSlate, i * .22f + .25f);
            m.Prism(corners == 4 ? Outline.Rectangle(size, size, cut) : m.Polygon(corners, size * .54f), top, top + height, .06f, side, lid);
            top += height;
        }

        return m.At(0, top, 0, 0, .95f + look * .05f);
    }

    /// <summary>One storey: wall, strip of light, overhanging roof slab.</summary>
    public static void Storey(MeshBuilder m, float x, float y, float z, float width, float height, float depth, Vector3 wall, Vector3? roof = null)
    {
        m.Box(x, y, z, width, height - .10f, depth, wall, 0);
        using (m.At(x, y, z))
        {
            Windows(m, width, height, depth / 2);
            if (m.Detail >= 1)
            {
                using (m.At(0, 0, 0, -90))
                    Windows(m, depth, height, width / 2);
            }
        }

        // In front of the windows, which reach as high in a low storey.
        Strip(m, x, y + height - .26f, z, width + .02f, depth + .02f);
        m.Box(x, y + height - .13f, z, width + .10f, .13f, depth + .10f, DarkSlate * 1.1f, .035f, roof ?? Slate, closed: true);
    }

    /// <summary>A ribbon of windows, some of them lit.</summary>
    public static void Windows(MeshBuilder m, float width, float height, float z)
    {
        const float PANE = .40f;
        int count = (int)(width * .92f / PANE);
        if (count > 0)
            m.Box(0, height * .20f, z, count * PANE + .08f, height * .44f, .03f, DarkSlate * .8f, 0);

        for (int i = 0; i < count; i++)
        {
            bool late = Chance(i, (int)(width * 10)) > .66f;
            m.Pane((i - (count - 1) / 2f) * PANE, height * .20f + .045f, z + .008f, PANE - .07f, height * .44f - .09f, .03f,
                late ? Ice * .9f : Hex(0x4F7F97), late ? .5f : .20f);
        }
    }

    /// <summary>The light strip around a wall, which shortens as the building takes damage. From far away, its sides would break into dots.</summary>
    public static void Strip(MeshBuilder m, float x, float y, float z, float width, float depth)
    {
        // Any brighter, it would have a halo and burn to white.
        const float LIGHT = .45f;
        m.Pane(x, y, z + depth / 2, width * .82f, .055f, .03f, Ice, LIGHT);
        if (m.Detail < 1)
            return;
        m.Pane(x - width / 2, y, z, .03f, .055f, depth * .82f, Ice, LIGHT);
        m.Pane(x + width / 2, y, z, .03f, .055f, depth * .82f, Ice, LIGHT);
    }

    /// <summary>A seven-segment digit, on a wall that faces +z.</summary>
    public static void Number(MeshBuilder m, int digit, float x, float y, float z, float size, Vector3? colour = null)
    {
        // bars: top, upper left, upper right, middle, lower left, lower right, bottom
        int[] bars = [0b1110111, 0b0010010, 0b1011101, 0b1011011, 0b0111010, 0b1101011, 0b1101111, 0b1010010, 0b1111111, 0b1111011];
        (float X, float Y, bool Flat)[] places =
        [
            (0, 2, true), (-.5f, 1.5f, false), (.5f, 1.5f, false), (0, 1, true), (-.5f, .5f, false), (.5f, .5f, false), (0, 0, true),
        ];
        for (int i = 0; i < 7; i++)
        {
            if ((bars[digit] >> (6 - i) & 1) == 1)
            {
                (float px, float py, bool flat) = places[i];
                float w = (flat ? 1.18f : .24f) * size, h = (flat ? .24f : 1.18f) * size;
                m.Box(x + px * size, y + py * size - h / 2, z, w, h, .025f, colour ?? Bone, 0);
            }
        }
    }

    /// <summary>The same number on the front and on the left wall, the two the player sees.</summary>
    public static void Numbers(MeshBuilder m, int digit, float width, float depth, float y, float size, float shiftFront = 0, float shiftSide = 0)
    {
        Number(m, digit, shiftFront, y, depth / 2, size);
        using (m.At(0, 0, 0, -90))
            Number(m, digit, shiftSide, y, width / 2, size);
    }

    /// <summary>A rank badge in one piece that points up, on a wall that faces +z.</summary>
    public static void Chevron(MeshBuilder m, float x, float y, float z, float size, Vector3 colour)
    {
        // The notch comes first: the faces fan out from there, and everything is visible from it.
        Vector2[] outline = [new(0, -.25f), new(.82f, .265f), new(.82f, -.04f), new(0, -.555f), new(-.82f, -.04f), new(-.82f, .265f)];
        using (m.At(TurnX(90) * Move(x, y, z)))
            m.Prism([.. outline.Select(point => point * size)], -.015f, .015f, 0, colour);
    }

    /// <summary>A box-shaped hedge.</summary>
    public static void Hedge(MeshBuilder m, float x, float z, float width = .34f, float depth = .34f)
    {
        m.Box(x, 0, z, width, .14f, depth, Bone * .8f, .02f);
        m.Box(x, .13f, z, width * .84f, .24f, depth * .84f, Hex(0x3D5F5C), .03f, Hex(0x557F76));
    }

    public static void FileBox(MeshBuilder m, float x, float y, float z, float size, float yaw, Vector3 colour)
    {
        using (m.At(x, y, z, yaw))
        {
            m.Box(0, 0, 0, size, size * .80f, size, colour, .02f, colour * 1.15f);
            m.Box(0, size * .30f, size * .505f, size * .50f, size * .26f, .012f, Paper, 0);
        }
    }

    public static void Tank(MeshBuilder m, float x, float z, float radius, float height, Vector3 colour)
    {
        using (m.At(x, 0, z, 15))
        {
            m.Prism(m.Polygon(6, radius), 0, height, radius * .22f, colour, colour * 1.12f, .02f);
            using (m.Glowing(.5f))
                m.Prism(m.Polygon(6, radius * 1.07f), height * .42f, height * .50f, 0, Ice * .8f);

            m.Prism(m.Polygon(6, radius * .4f), height, height + .12f, .03f, Crimson);
        }
    }

    /// <summary>The glass corner of a headquarters. No other building has its crimson roof with two chevrons.</summary>
    public static void ChiefsOffice(MeshBuilder m, float x, float y, float z, float size, float height)
    {
        CornerGlass(m, x, y, z, size, height, Crimson);
        using (m.At(TurnX(-90) * Move(x, y + .24f + height, z - size * .12f)))
        {
            Chevron(m, 0, 0, 0, size * .42f, Bone);
            Chevron(m, 0, -size * .26f, 0, size * .42f, Bone);
        }
    }

    /// <summary>The sign of a headquarters.</summary>
    /// <inheritdoc cref="BuildingLooks.Standard"/>
    public static void ChevronStandard(MeshBuilder m, float corner, float height) =>
        BuildingLooks.Standard(m, corner, height, Crimson, Bone, () => Chevron(m, 0, -.10f, 0, .80f, Bone));

    /// <summary>Glass on all sides in frames, under a flat roof.</summary>
    public static void CornerGlass(MeshBuilder m, float x, float y, float z, float size, float height, Vector3? roof = null)
    {
        using (m.At(x, y, z))
        {
            m.Box(0, 0, 0, size + .14f, .10f, size + .14f, DarkSlate * 1.2f, .02f, closed: true);
            using (m.Glowing(.46f))
                m.Box(0, .10f, 0, size, height, size, Ice * .80f, 0);

            foreach ((int i, int k) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
                m.Box(i * size / 2, .10f, k * size / 2, .09f, height, .09f, Bone, 0);

            WindowFrame(m, size, height);
            using (m.At(0, 0, 0, -90))
                WindowFrame(m, size, height);

            m.Box(0, .10f + height, 0, size + .24f, .14f, size + .24f, (roof ?? LightSlate) * .7f, .05f, roof ?? LightSlate, closed: true);
        }
    }

    /// <summary>A parapet, two posts and a crossbar in front of the glass.</summary>
    private static void WindowFrame(MeshBuilder m, float size, float height)
    {
        float z = size / 2 + .01f;
        m.Box(0, .10f, z, size, height * .24f, .04f, Slate, 0);
        m.Box(0, .10f + height * .68f, z, size, height * .06f, .04f, Bone, 0);
        foreach (int side in BothSides)
            m.Box(side * size / 6, .10f + height * .24f, z, size * .045f, height * .76f, .04f, Bone, 0);
    }

    /// <summary>A rotating bar on the roof.</summary>
    public static void Scanner(MeshBuilder m, Vector3 foot)
    {
        m.Rod(foot, foot + V(0, .42f, 0), .05f, LightSlate, 6);
        using (m.At(TurnX(-90) * Move(foot + V(0, .44f, 0))))
        using (m.Joint("bn_wheel01"))
        {
            m.Box(0, -.05f, 0, .85f, .10f, .16f, LightSlate, .01f, closed: true);
            m.Box(.36f, -.08f, 0, .14f, .16f, .22f, Crimson, .01f, closed: true);
            m.Pane(0, -.03f, .08f, .40f, .06f, .02f, Ice, .9f);
        }
    }

    /// <summary>Brown paper, one band and an address label.</summary>
    public static void Parcel(MeshBuilder m, float size)
    {
        m.Box(0, 0, 0, size, size * .82f, size, Plank, .02f, Plank * 1.15f);
        m.Box(-size * .22f, -.004f, 0, size * .13f, size * .84f, size * 1.02f, Crimson, 0);
        m.Box(size * .18f, size * .825f, size * .05f, size * .42f, .008f, size * .50f, Paper, 0);
        m.Box(size * .18f, size * .835f, size * .12f, size * .28f, .006f, size * .06f, Slate, 0);
    }

    /// <summary>The upgrade stages on a roof: a cooler, then one more storey, then a smaller one on top.</summary>
    public static void Promote(MeshBuilder m, int look, float x, float y, float z, float size)
    {
        using MeshBuilder.Scope roof = m.At(x, y, z);
        if (look >= 3)
            Penthouse(m, 0, size);
        if (look >= 4)
            Penthouse(m, size * .55f, size * .72f);
        if (look >= 2)
        {
            float top = look switch { 2 => 0, 3 => size * .55f, _ => size * .95f };
            m.Box(0, top, 0, size * .40f, size * .24f, size * .34f, DarkSlate * 1.3f, .03f, LightSlate);
            SmokeSpot(m, V(0, top + size * .28f, 0));
        }
    }

    private static void Penthouse(MeshBuilder m, float y, float size)
    {
        m.Box(0, y, 0, size, size * .55f, size, DarkSlate * 1.3f, .05f, Slate);
        m.Pane(0, y + size * .18f, size / 2, size * .7f, size * .16f, .03f, Ice * .8f, .4f);
        m.Pane(-size / 2, y + size * .18f, 0, .03f, size * .16f, size * .7f, Ice * .8f, .4f);
    }

    /// <summary>A rigid flag with a chevron that always points to the centre of its building.</summary>
    public static void Banner(MeshBuilder m, Vector3 foot, float height)
    {
        Vector3 top = foot + V(0, height, 0);
        float length = height * (foot.X > 0 ? -.55f : .55f), drop = height * .42f;
        m.Rod(foot, top, .03f, LightSlate, 5);
        m.Sheet(top - V(0, drop, 0), top + V(length, -drop, .03f), top + V(length, 0, .03f), top, Crimson);
        using (m.At(top + V(length * .5f, -drop * .72f, .02f)))
            Chevron(m, 0, 0, 0, height * .16f, Bone);
    }

    /// <summary>A drone.</summary>
    public static void Tally(MeshBuilder m)
    {
        m.Lathe([(.05f, .04f), (.17f, .14f), (.17f, .20f), (.05f, .30f)], 6, DarkSlate, Crimson, Slate);
        m.Pane(0, .145f, .15f, .12f, .05f, .03f, Ice, .95f);
        m.Drum(0, .29f, 0, .02f, .07f, LightSlate, 5, 0);
        m.Box(0, .36f, 0, .40f, .015f, .05f, LightSlate, 0, closed: true);
    }
}
