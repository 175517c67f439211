using Ironvale.Game;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// Balls of fire, drops and bits of scrap. Those that are nearly white get their colour from the effects, and change it as they
/// cool.
/// </summary>
internal sealed class Puffs : IModelSource
{
    /// <summary>Shows white as white-hot, and dark colours as they are.</summary>
    private const float GLOW = .9f;

    public IEnumerable<ModelRecipe> Models =>
    [
        new("FX_FlameStrip", FlameStrip),
        new("FX_Disc", Disc),
        Drop("FX_SoupDrop", 0xB8641C, 0xFFB45A, 17),
        Drop("FX_WaxDrop", 0xFF7A18, 0xFFD458, 19, glow: .35f),
        Drop("FX_Earth", 0x4A3020, 0x8A6238, 21),
        Drop("FX_Brine", 0x6FA82C, 0xD8F878, 19),
        Drop("FX_Water", 0x7FBCCC, 0xDCF0F4, 23),
        Drop("FX_Drop", 0xB0B0B0, 0xFFFFFF, 23),
        new("FX_Cloud", Cloud),
        new("FX_Scrap", Splinter),
        new("FX_Plank", m => m.Box(0, -.05f, 0, 1.3f, .1f, .24f, Palette.Plank, 0, lean: .03f, closed: true)),
        new("FX_Brick", m => m.Box(0, -.16f, 0, .72f, .32f, .38f, Hex(0xD8D8D8), .05f, Hex(0xF4F4F4), closed: true)),
        new("FX_Beam", Beam),
        new("FX_Tile", Tile),
        new("FX_WindowFrame", WindowFrame),
        new("FX_Gear", Gear),
        new("FX_Drawer", Drawer),
        new("FX_Barrel", Barrel),
        new("FX_Coin", Coin),
        new("FX_Ingot", m => m.Box(0, -.16f, 0, 1, .32f, .46f, Hex(0x7FA8CC), .08f, Hex(0xC4E0F4), closed: true)),
        new("FX_CrateCard", CrateCard),
        new("FX_Paper", Paper),
        new("FX_Form", Form),
    ];

    /// <summary>A broken board: one end is pale and pointed.</summary>
    private static void Splinter(MeshBuilder m)
    {
        m.Box(-.08f, -.06f, 0, .5f, .12f, .24f, Hex(0xF0F0F0), 0, closed: true);
        m.Rod(V(.15f, 0, -.03f), V(.38f, 0, .06f), .08f, Hex(0xF6DCB0), 4, .01f, 0);
    }

    /// <summary>A squared timber, which has splintered at one end and shows its pale core at the other.</summary>
    private static void Beam(MeshBuilder m)
    {
        Vector3 paint = Hex(0xE8E8E8), core = Hex(0xF2D6A4);
        m.Box(-.08f, -.09f, 0, .84f, .18f, .18f, paint, 0, closed: true);
        m.Rod(V(.32f, 0, .02f), V(.58f, .02f, .05f), .08f, core, 4, .01f, 0);
        m.Box(-.51f, -.07f, 0, .03f, .14f, .14f, core, 0, closed: true);
    }

    /// <summary>An arched roof tile with a pale edge.</summary>
    private static void Tile(MeshBuilder m)
    {
        const int STRIPS = 5;
        Vector3 paint = Hex(0xF0F0F0), inside = Hex(0xC4C4C4);
        for (int i = 0; i < STRIPS; i++)
        {
            m.Sheet(Arch(i, -.46f), Arch(i, .34f), Arch(i + 1, .34f), Arch(i + 1, -.46f), paint * (.84f + .06f * i), inside);
            m.Sheet(Arch(i, .34f), Arch(i, .46f), Arch(i + 1, .46f), Arch(i + 1, .34f), Hex(0xFFFFFF) * 1.25f, inside);
        }

        static Vector3 Arch(int strip, float along) => V(-.32f * Cos(strip * 180f / STRIPS), .3f * Sin(strip * 180f / STRIPS) - .12f, along);
    }

    /// <summary>Torn out of its wall, without the panes.</summary>
    private static void WindowFrame(MeshBuilder m)
    {
        const float WIDTH = .74f, HEIGHT = .96f, BAR = .13f;
        Vector3 paint = Hex(0xF6F6F6);
        foreach (int side in BothSides)
        {
            m.Box(side * (WIDTH - BAR) / 2, -.05f, 0, BAR, .1f, HEIGHT, paint, 0, closed: true);
            m.Box(0, -.05f, side * (HEIGHT - BAR) / 2, WIDTH - 2 * BAR, .1f, BAR, paint, 0, closed: true);
        }

        m.Box(0, -.03f, 0, .07f, .06f, HEIGHT - 2 * BAR, paint, 0, closed: true);
        m.Box(0, -.03f, .06f, WIDTH - 2 * BAR, .06f, .07f, paint, 0, closed: true);
    }

    private static void Gear(MeshBuilder m)
    {
        const int TEETH = 7;
        m.Drum(0, -.08f, 0, .36f, .16f, Hex(0xDCDCDC), 10, 0, Hex(0xF4F4F4), closed: true);
        m.Drum(0, -.1f, 0, .13f, .2f, Hex(0x3C3C40), 6, 0, closed: true);
        for (int i = 0; i < TEETH; i++)
        {
            using (m.At(0, 0, 0, i * 360f / TEETH))
                m.Box(0, -.07f, .4f, .15f, .14f, .16f, Hex(0xD0D0D0), 0, closed: true);
        }
    }

    /// <summary>With a raised middle, so that it isn't taken for a dot.</summary>
    private static void Coin(MeshBuilder m)
    {
        m.Drum(0, -.06f, 0, .42f, .12f, Hex(0xF0A018), 9, .03f, Hex(0xF0A018), closed: true);
        m.Drum(0, -.09f, 0, .25f, .18f, Hex(0xB8700C), 7, 0, Hex(0xC07810), closed: true);
    }

    /// <summary>A sheet that the air has bent.</summary>
    private static void Paper(MeshBuilder m)
    {
        ReadOnlySpan<(float Height, float Place)> folds = [(.2f, -.44f), (0, -.16f), (.02f, .18f), (.24f, .42f)];
        for (int i = 1; i < folds.Length; i++)
        {
            (float height, float place) = folds[i - 1];
            (float next, float end) = folds[i];
            m.Sheet(V(-.36f, height, place), V(.36f, height, place), V(.36f, next, end), V(-.36f, next, end), Palette.Paper);
        }
    }

    /// <summary>Flies out of an opening crate.</summary>
    private static void CrateCard(MeshBuilder m)
    {
        m.Box(0, -.5f, 0, .72f, 1, .05f, Palette.White, .01f, closed: true);
        foreach (int side in BothSides)
        {
            m.Box(0, -.44f, side * .02f, .6f, .88f, .03f, Palette.Teal, 0, closed: true);
            using (m.At(TurnZ(45) * Move(0, 0, side * .035f)))
                m.Box(0, -.14f, 0, .28f, .28f, .02f, Palette.Orange, 0, closed: true);
        }
    }

    /// <summary>Of a filing cabinet, with papers that stick out.</summary>
    private static void Drawer(MeshBuilder m)
    {
        m.Box(0, -.2f, 0, .6f, .36f, .9f, Palette.LightSlate, .02f, closed: true);
        m.Box(0, -.24f, .48f, .72f, .48f, .08f, Palette.Crimson, .02f, closed: true);
        m.Box(0, -.02f, .55f, .28f, .08f, .08f, Palette.Gold, 0, closed: true);
        m.Box(0, .1f, -.04f, .48f, .16f, .7f, Palette.Paper, 0, closed: true);
    }

    /// <summary>A curled sheet with a red letterhead, bold lines of text and a stamp, so that it is read as paper and not as a panel.</summary>
    private static void Form(MeshBuilder m)
    {
        const float CURL = .35f, INK = .03f;
        ReadOnlySpan<float> folds = [.5f, .36f, 0, -.5f];
        for (int i = 1; i < folds.Length; i++)
        {
            (float top, float foot) = (folds[i - 1], folds[i]);
            m.Sheet(At(-.36f, top), At(.36f, top), At(.36f, foot), At(-.36f, foot), i == 1 ? Palette.Crimson * 1.3f : Palette.Paper);
        }

        ReadOnlySpan<float> lines = [.27f, .2f, .27f, .02f];
        for (int i = 0; i < lines.Length; i++)
        {
            float top = .27f - i * .15f;
            m.Quad(At(-.27f, top, INK), At(lines[i], top, INK), At(lines[i], top - .07f, INK), At(-.27f, top - .07f, INK), Palette.DarkSlate);
        }

        m.Quad(At(0, -.28f, INK), At(.28f, -.2f, INK), At(.34f, -.38f, INK), At(.06f, -.46f, INK), Palette.Crimson * 1.7f);

        static Vector3 At(float x, float z, float above = 0) => V(x, z * z * CURL + above, z);
    }

    /// <summary>Of a gun, with a thick muzzle. It lies.</summary>
    private static void Barrel(MeshBuilder m)
    {
        using (m.At(TurnX(90)))
        {
            m.Drum(0, -.5f, 0, .2f, .34f, Hex(0xC8C8C8), 8, .02f, closed: true);
            m.Drum(0, -.16f, 0, .13f, .5f, Hex(0xE4E4E4), 8, 0, closed: true);
            m.Drum(0, .32f, 0, .19f, .16f, Hex(0xFFFFFF), 8, .02f, Hex(0x202024), closed: true);
        }
    }

    /// <summary>A low bank with a dome on it, a metre long.</summary>
    private static void Cloud(MeshBuilder m)
    {
        Vector3 shade = Hex(0x6C86AA), white = Hex(0xB8C6D8);
        m.Blob(V(0, .12f, 0), V(.36f, .18f, .27f), shade, white, 41, .06f);
        m.Blob(V(-.30f, .08f, .07f), V(.22f, .13f, .19f), shade, white, 43, .06f);
        m.Blob(V(.30f, .09f, -.05f), V(.23f, .15f, .20f), shade, white, 47, .06f);
        m.Blob(V(.06f, .27f, -.02f), V(.21f, .17f, .18f), shade, white, 53, .06f);
    }

    /// <summary>A strip from 0 to 1 that the shader turns towards the camera and paints; the pieces let it bend.</summary>
    private static void FlameStrip(MeshBuilder m)
    {
        const float PIECES = 12;
        using (m.Glowing(GLOW))
        {
            for (int i = 0; i < PIECES; i++)
                m.Quad(V(-1, i / PIECES, 0), V(1, i / PIECES, 0), V(1, (i + 1) / PIECES, 0), V(-1, (i + 1) / PIECES, 0), Vector3.One);
        }
    }

    /// <summary>A flat disc with a radius of 1 m, of so many pieces that it can follow the ground.</summary>
    private static void Disc(MeshBuilder m)
    {
        const int RINGS = 6, PIECES = 32;
        for (int ring = 0; ring < RINGS; ring++)
        {
            for (int i = 0; i < PIECES; i++)
                m.Quad(At(ring, i + 1), At(ring + 1, i + 1), At(ring + 1, i), At(ring, i), Vector3.One);
        }

        for (int i = 0; i < PIECES; i++)
            m.Quad(At(RINGS, i), At(RINGS, i + 1), At(RINGS, i + 1) + Vector3.UnitY, At(RINGS, i) + Vector3.UnitY, Vector3.One);

        static Vector3 At(int ring, int piece) => V(Cos(piece * 360f / PIECES), 0, Sin(piece * 360f / PIECES)) * (1.01f * ring / RINGS);
    }

    /// <summary>A solid lump about a metre across.</summary>
    private static ModelRecipe Drop(string name, int low, int high, int seed, float glow = 0) => new(name, m =>
    {
        using (m.Glowing(glow))
            m.Blob(Vector3.Zero, V(.5f, .5f, .5f), Hex(low), Hex(high), seed, .13f, 0);
    });
}
