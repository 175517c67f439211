using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>The Head Office, Skarn's headquarters.</summary>
public sealed class SkarnHeadquarters : IModelSource
{
    public IEnumerable<ModelRecipe> Models => Headquarters("SBuild_HQ", HeadOffice);

    /// <summary>Three slabs with a glass office on their corner.</summary>
    private static void HeadOffice(MeshBuilder m, int look)
    {
        m.PaintHeight = 4.2f;
        using (Slab(m, 6, look - 2))
        {
            Storey(m, .10f, 0, -.35f, 4.70f, 1.25f, 4.10f, Slate);
            Storey(m, .35f, 1.25f, -.55f, 3.90f, 1.00f, 3.30f, DarkSlate * 1.25f);
            Storey(m, .85f, 2.25f, -.75f, 2.50f, .80f, 2.40f, Slate);
            CornerGlass(m, -1.10f, 2.25f, .55f, 1.55f, 1.20f);
            Entrance(m, 1.72f);
            using (m.At(.10f, 0, -.35f))
                Numbers(m, 1, 4.70f, 4.10f, .34f, .20f, -1.80f, -1.45f);

            Hedge(m, 2.30f, 2.40f, .80f);
            m.Rod(V(2.15f, 3.0f, -1.55f), V(2.15f, 4.30f, -1.55f), .035f, LightSlate, 5);
            m.Sheet(V(2.15f, 3.45f, -1.55f), V(2.95f, 3.45f, -1.50f), V(2.95f, 4.22f, -1.50f), V(2.15f, 4.22f, -1.55f), Crimson);
            m.Box(1.35f, 3.05f, -1.05f, .80f, .34f, .60f, DarkSlate * 1.2f, .05f, Slate);
            Scanner(m, V(1.35f, 3.39f, -1.05f), look);
            m.Locator("loc_slot01", V(1.70f, 2.25f, .72f));
            m.Locator("loc_slot02", V(-1.05f, 2.25f, -1.45f));
            m.Locator("loc_spawn01", V(.35f, 0, 2.6f));
            if (look >= 2)
            {
                Strip(m, .10f, .30f, -.35f, 4.70f, 4.10f);
                Wing(m);
            }

            if (look >= 3)
                CornerGlass(m, 1.62f, 1.25f, .95f, .95f, .72f);
            if (look >= 4)
                Banner(m, V(-2.05f, 1.25f, -1.95f), 2.1f);
            if (look >= 5)
                ExecutiveParts(m);
            if (look >= 6)
            {
                GoldEaves(m, V(.85f, 3.05f, -.75f), 2.70f, 2.60f);
                m.Box(-1.62f, .90f, 2.76f, 1.96f, .06f, .05f, Gold, 0);
            }
        }
    }

    private static void Entrance(MeshBuilder m, float z)
    {
        m.Box(.35f, 0, z + .06f, 1.70f, .88f, .36f, DarkSlate, .03f, closed: true);
        m.Pane(.35f, .04f, z + .235f, 1.05f, .70f, .04f, Ice * .9f, .55f);
        m.Box(.35f, 0, z + .255f, .05f, .78f, .04f, Gunmetal, 0);
        m.Box(.35f, .82f, z + .38f, 1.90f, .10f, .74f, Crimson, .03f, Crimson * 1.12f, closed: true);
        m.Box(.35f, 0, z + .66f, 1.30f, .012f, .80f, DarkCrimson * 1.35f, 0);

        // a ceremonial ribbon
        foreach (int side in BothSides)
            m.Drum(.35f + side * .82f, 0, z + .95f, .055f, .42f, Gold, 7, .01f);

        m.Box(.35f, .30f, z + .95f, 1.60f, .08f, .02f, Crimson * 1.2f, 0, closed: true);
    }

    /// <summary>A rotating bar on the roof.</summary>
    private static void Scanner(MeshBuilder m, Vector3 foot, int look)
    {
        m.Rod(foot, foot + V(0, .42f, 0), .05f, LightSlate, 6);
        using (m.At(TurnX(-90) * Move(foot + V(0, .44f, 0))))
        using (m.Joint("bn_wheel01"))
        {
            m.Box(0, -.05f, 0, look >= 5 ? 1.15f : .85f, .10f, .16f, LightSlate, .01f, closed: true);
            m.Box(look >= 5 ? .50f : .36f, -.08f, 0, .14f, .16f, .22f, Crimson, .01f, closed: true);
            m.Pane(0, -.03f, .08f, .40f, .06f, .02f, Ice, .9f);
        }
    }

    /// <summary>An annex.</summary>
    private static void Wing(MeshBuilder m)
    {
        Storey(m, -1.62f, 0, 2.20f, 1.90f, .98f, 1.05f, DarkSlate * 1.3f);
        m.Box(-1.62f, .98f, 2.20f, 1.10f, .12f, .62f, Crimson, .03f);
        using (m.At(TurnX(-90) * Move(-1.62f, 1.10f, 2.28f)))
            Chevron(m, 0, 0, 0, .34f, Bone);
    }

    /// <summary>Roof guns that look like air conditioning, gold edges and a second light strip.</summary>
    private static void ExecutiveParts(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            using (m.At(side > 0 ? 1.80f : .28f, side > 0 ? 2.25f : 3.05f, side > 0 ? .72f : -.30f, -24))
            {
                m.Box(0, 0, 0, .56f, .34f, .56f, Gunmetal * 1.6f, .05f, LightSlate);
                m.Box(-.12f, .12f, .48f, .10f, .14f, .56f, LightSlate, .02f, closed: true);
                m.Box(.12f, .12f, .48f, .10f, .14f, .56f, LightSlate, .02f, closed: true);
                m.Box(0, .07f, .78f, .40f, .24f, .08f, Crimson, .02f, closed: true);
            }
        }

        GoldEaves(m, V(.10f, 1.25f, -.35f), 4.90f, 4.30f);
        GoldEaves(m, V(.35f, 2.25f, -.55f), 4.10f, 3.50f);
    }

    /// <summary>A gold edge on the two visible sides of a storey's roof.</summary>
    private static void GoldEaves(MeshBuilder m, Vector3 roof, float width, float depth)
    {
        m.Box(roof.X, roof.Y - .065f, roof.Z + depth / 2, width, .05f, .04f, Gold, 0);
        m.Box(roof.X - width / 2, roof.Y - .065f, roof.Z, .04f, .05f, depth, Gold, 0);
    }
}
