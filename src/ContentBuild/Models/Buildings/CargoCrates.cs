using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Reward crates: <c>Cargo_Gold_Model01</c> for Ironvale, <c>CargoSkarn_Gold_Model01</c> for Skarn. The lid opens on <c>bn_lid01</c>;
/// <c>bn_camera01</c> and <c>bn_cameraFOV01</c> (its x rotation is the field of view) frame the drop.
/// </summary>
internal sealed class CargoCrates : IModelSource
{
    private const float FIELD_OF_VIEW = 30, CAMERA_PITCH = 24, CAMERA_DISTANCE = 6.1f, CAMERA_TARGET = .72f;

    /// <summary>Better crates have better fittings but the same shape; the third grade adds feet, the fifth a crown.</summary>
    private static readonly (string Name, int Rank, Vector3 Body, Vector3 Metal)[] s_Grades =
    [
        ("Generic", 0, Plank, Orange),
        ("Free", 0, Plank, Rope),
        ("Tutorial", 0, Plank, Teal),
        ("Victory", 1, Teal, Orange),
        ("Bronze", 1, Hex(0xB98A58), Hex(0xC07A3C)),
        ("Silver", 2, Hex(0x7F93A0), Hex(0xD6DEE4)),
        ("Gold", 3, Hex(0xE0A534), Hex(0xA8452F)),
        ("Titanium", 4, Hex(0x3F5A78), Hex(0x9CD4E6)),
        ("Platinum", 5, Hex(0x5A3E7A), Hex(0xF0ECFA)),
        ("Event", 3, Hex(0x2F8F6E), Hex(0xFFD36A)),
    ];

    public IEnumerable<ModelRecipe> Models => s_Grades.SelectMany(g => new[]
    {
        Crate($"Cargo_{g.Name}", m => Chest(m, g.Rank, g.Body, g.Metal)),
        Crate($"CargoSkarn_{g.Name}", m => DispatchBox(m, g.Rank, g.Body, g.Metal)),
    });

    private static ModelRecipe Crate(string name, Action<MeshBuilder> build) =>
        new(name + "_Model01", build) { Facing = ModelFacing.Backward, Animator = name };

    /// <summary>A sea chest with an arched lid, straps and rope handles.</summary>
    public static void Chest(MeshBuilder m, int rank, Vector3 body, Vector3 metal)
    {
        Vector3 dark = body * .72f;
        m.PaintHeight = 1.5f;
        using (m.Joint("bn_box01"))
        {
            for (int i = 0; i < 3; i++)
                m.Box(0, .06f + i * .23f, 0, 1.56f, .22f, 1.04f, body * (1 - .05f * (i % 2)), .025f);
            Fittings(m, 0, rank, metal, dark);
            foreach (int side in BothSides)
                m.Pipe(.035f, Rope, V(side * .78f, .56f, -.20f), V(side * .92f, .44f, -.12f), V(side * .92f, .44f, .12f), V(side * .78f, .56f, .20f));
            Inside(m, metal);
            using (m.Joint("bn_lid01", V(0, .76f, -.52f)))
            {
                m.Prism(Outline.Rectangle(1.64f, 1.12f), .76f, .92f, .03f, dark, dark, 0, closed: true);
                using (m.At(0, .92f, 0))
                {
                    m.Prism(Outline.Rectangle(1.58f, 1.06f), 0, .16f, .02f, body * 1.06f, lean: .10f);
                    m.Prism(Outline.Rectangle(1.36f, .84f), .15f, .24f, .03f, body * 1.12f, lean: .10f);
                }

                foreach (int side in BothSides)
                    m.Box(side * .42f, .915f, 0, .17f, .265f, .94f, metal, .05f, lean: .07f);
                Lock(m, metal);
                Crown(m, rank, metal);
            }
        }

        Camera(m);
    }

    /// <summary>A dispatch box with a seal.</summary>
    private static void DispatchBox(MeshBuilder m, int rank, Vector3 body, Vector3 metal)
    {
        Vector3 wall = Mix(body, Slate, .55f);
        m.PaintHeight = 1.5f;
        using (m.Joint("bn_box01"))
        {
            m.Prism(Outline.Rectangle(1.60f, 1.08f, .14f), .06f, .78f, .03f, wall, wall * .8f);
            m.Pane(0, .40f, .54f, 1.20f, .06f, .02f, Ice, .9f);
            Fittings(m, .02f, rank, metal, Gunmetal * 1.4f);
            Inside(m, Ice);
            using (m.Joint("bn_lid01", V(0, .78f, -.52f)))
            {
                m.Prism(Outline.Rectangle(1.68f, 1.16f, .16f), .78f, 1.02f, .05f, wall * 1.15f, wall * 1.3f, .05f, closed: true);
                m.Box(0, 1.01f, 0, .34f, .05f, 1.06f, Crimson, .01f);
                using (m.At(0, 1.05f, .18f))
                {
                    m.Drum(0, 0, 0, .25f, .06f, Crimson * 1.25f, 9, .02f);
                    m.Drum(0, .05f, 0, .15f, .03f, metal, 8, .01f);
                }

                Lock(m, metal);
                Crown(m, rank, metal);
            }
        }

        Camera(m);
    }

    private static void Fittings(MeshBuilder m, float outwards, int rank, Vector3 metal, Vector3 strap)
    {
        foreach (int side in BothSides)
        {
            foreach (int end in BothSides)
            {
                m.Box(side * .42f, .02f, end * (.53f + outwards / 2), .17f, .74f, .05f, strap, .02f);
                m.Box(side * (.71f + outwards), 0, end * (.45f + outwards), .24f, rank >= 2 ? .34f : .20f, .24f, metal, .05f, closed: true);
                if (rank >= 3)
                    m.Ball(V(side * (.76f + outwards), .02f, end * (.50f + outwards)), .11f, metal, 7, 4);
            }
        }

        if (rank >= 4)
            m.Box(0, .58f, 0, 1.64f + outwards, .09f, 1.12f + outwards, metal, .02f);
    }

    /// <summary>The glow revealed when the lid opens.</summary>
    private static void Inside(MeshBuilder m, Vector3 colour)
    {
        using (m.Glowing(.9f))
            m.Box(0, .70f, 0, 1.36f, .055f, .84f, Mix(colour, White, .5f), 0);
        m.Locator("loc_loot01", V(0, .80f, 0));
    }

    private static void Lock(MeshBuilder m, Vector3 metal)
    {
        m.Box(0, .50f, .57f, .34f, .40f, .07f, metal, .04f, closed: true);
        m.Box(0, .58f, .612f, .07f, .18f, .012f, Ink, 0);
    }

    private static void Crown(MeshBuilder m, int rank, Vector3 metal)
    {
        for (int i = 0; i < 5 && rank >= 5; i++)
            m.Horn(V(i * .24f - .48f, 1.02f, -.10f), V(.20f, .10f), V(i * .27f - .54f, 1.40f - MathF.Abs(i - 2) * .06f, -.12f), V(.03f, .03f), metal);
    }

    private static void Camera(MeshBuilder m)
    {
        Vector3 place = V(0, CAMERA_TARGET + Sin(CAMERA_PITCH) * CAMERA_DISTANCE, Cos(CAMERA_PITCH) * CAMERA_DISTANCE);
        using (m.At(TurnX(CAMERA_PITCH) * TurnY(180) * Move(place)))
        using (m.Joint("bn_camera01"))
        using (m.At(TurnX(FIELD_OF_VIEW)))
            m.Locator("bn_cameraFOV01");
    }
}
