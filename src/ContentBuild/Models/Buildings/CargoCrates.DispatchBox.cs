using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <content>Skarn's dispatch boxes: the more valuable, the more steps their lid has. All are sealed.</content>
internal sealed partial class CargoCrates
{
    private static void DispatchBox(MeshBuilder m, CrateLook look)
    {
        Vector3 wall = Mix(look.Body, Slate, look.Rank == 0 ? .7f : .15f);
        look = look with { Lining = Crimson };
        using (Sized(m, look))
        using (m.Joint("bn_box01"))
        {
            Walls(m, look, wall, 1, Slate);
            foreach (int side in BothSides)
            {
                foreach (int end in BothSides)
                    Corner(m, side, end, .07f, .22f, RIM, look.Rank < 2 ? Gunmetal * 1.6f : look.Metal);
                m.Pane(side * .42f, .40f, DEPTH / 2 + .005f, .42f, .06f, .02f, Ice, .9f);
                m.Box(side * (WIDTH / 2 + .03f), .40f, 0, .06f, .08f, .44f, Gunmetal * 1.6f, .02f, closed: true);
            }

            using (m.Joint("bn_lid01", V(0, RIM, -DEPTH / 2)))
                SealedLid(m, look, wall);
        }
    }

    private static void SealedLid(MeshBuilder m, CrateLook look, Vector3 wall)
    {
        int steps = 1 + (look.Rank + 1) / 2;
        float foot = RIM + LID;
        Quilt(m, look, wall * .8f);
        for (int i = 0; i < steps; i++, foot += .10f)
        {
            float width = WIDTH + .10f - i * .26f, depth = DEPTH + .10f - i * .20f;
            m.Prism(Outline.Rectangle(width, depth, .12f), foot, foot + .10f, .03f, i % 2 == 0 ? wall * 1.1f : look.Metal, closed: true);
            m.Box(0, foot + .01f, 0, .30f, .10f, depth + .03f, Crimson * 1.2f, .01f);
        }

        m.Drum(0, foot, 0, .21f, .06f, Crimson * 1.5f, 9, .02f);
        m.Drum(0, foot + .05f, 0, .13f, .03f, look.Metal, 8, .01f);
        Lock(m, look);
    }
}
