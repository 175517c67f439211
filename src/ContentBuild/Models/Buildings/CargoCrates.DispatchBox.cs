/*
 * Builds the sealed metal box for the same looks that the chests use. DispatchBox swaps lining and
 * fabric in its own copy of the look, then adds fittings and a label to the shared Walls.
 * SealedLid stacks plates on the shared Quilt inside the lid's joint and tracks the height
 * reached, on which the seal and most toppings stand. The rank decides the number of plates and
 * whether Knobs, Promotion or the shared Topping finishes the lid.
 */
using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <content>Skarn's dispatch boxes: the more valuable, the more steps their lid has. All are sealed.</content>
internal sealed partial class CargoCrates
{
    private static void DispatchBox(MeshBuilder m, CrateLook look)
    {
        // Rank 0 is mostly slate; higher ranks keep 85% of their own colour.
        Vector3 wall = Mix(look.Body, Slate, look.Rank == 0 ? .7f : .15f);
        // The grades are shared with the chests, so the change is made to a copy. IsMetal makes
        // Walls use iron.
        look = look with { Lining = Crimson, IsMetal = true };
        using (Sized(m, look))
        using (m.Joint("bn_box01"))
        {
            Walls(m, look, wall, 1, Slate);
            foreach (int side in BothSides)
            {
                foreach (int end in BothSides)
                    Corner(m, side, end, .07f, .22f, RIM, look.Rank < 2 ? Gunmetal * 1.6f : look.Metal);
                m.Pane(side * .42f, .40f, DEPTH / 2 + .005f, .42f, .06f, .02f, Ice, .9f);
                m.Box(side * .44f, .1f, DEPTH / 2, .46f, .24f, .025f, wall * 1.18f, .01f, closed: true);
                m.Box(side * (WIDTH / 2 + .03f), .40f, 0, .06f, .08f, .44f, Gunmetal * 1.6f, .02f, closed: true);
            }

            // The label is built in layers: the panel ends .0125 before the wall, the paper .0275
            // and the printed lines .035, so none hides the next.
            m.Box(-.44f, .14f, DEPTH / 2 + .02f, .34f, .16f, .015f, Paper, 0);
            m.Box(-.48f, .24f, DEPTH / 2 + .03f, .2f, .025f, .01f, Crimson, 0);
            m.Box(-.45f, .18f, DEPTH / 2 + .03f, .26f, .02f, .01f, Slate, 0);
            for (int i = 0; i < 3; i++)
                SkarnParts.Chevron(m, .31f + i * .13f, .235f, DEPTH / 2 + .03f, .07f, Crimson * 1.4f);
            using (m.Joint("bn_lid01", V(0, RIM, -DEPTH / 2)))
                SealedLid(m, look, wall);
        }
    }

    private static void SealedLid(MeshBuilder m, CrateLook look, Vector3 wall)
    {
        // Integer division gives 1, 2, 2, 3, 3 and 4 steps for ranks 0 to 5.
        int steps = 1 + (look.Rank + 1) / 2;
        float foot = RIM + LID;
        Quilt(m, look, wall * .8f);
        // foot outlives the loop and ends as the top of the stack, such as 1.26 for four steps.
        for (int i = 0; i < steps; i++, foot += .10f)
        {
            float width = WIDTH + .10f - i * .26f, depth = DEPTH + .10f - i * .20f;
            Vector3 plate = i % 2 == 0 ? wall * 1.1f : look.Metal;
            using (m.Made(Fabric.Iron))
                m.Prism(Outline.Rectangle(width, depth, .12f), foot, foot + .10f, .03f, plate, closed: true);
            if (i == steps - 1)
                Panels(m, foot + .09f, width, depth, plate);
            // At .115 high and .01 up, the strap stands .025 above its step and .015 out at front
            // and back.
            using (m.Made(Fabric.Leather))
                m.Box(0, foot + .01f, 0, .30f, .115f, depth + .03f, Crimson * 1.2f, .01f);
        }

        m.Drum(0, foot, 0, .21f, .06f, Crimson * 1.5f, 9, .02f);
        m.Drum(0, foot + .05f, 0, .13f, .03f, look.Metal, 8, .01f);
        CrateLock.Build(m, look, V(0, .70f, DEPTH / 2 + .06f));
        if (look.Rank == 2)
            Knobs(m, look);
        else if (look.Rank == 3 && !look.HasStar)
            Promotion(m, look, foot);
        else
            Topping(m, look, foot, look.Rank == 5 ? Gold * 1.2f : look.Metal);
    }

    /// <summary>A riveted plate on each side of the strap.</summary>
    private static void Panels(MeshBuilder m, float foot, float width, float depth, Vector3 colour)
    {
        // The inner edge always comes out .19 from the middle, clear of the strap's .15, and the
        // outer edge .08 from the rim. A width of .54 or less would leave no plate.
        float wide = width / 2 - .27f, deep = depth - .2f;
        foreach (int side in BothSides)
        {
            float middle = side * (width / 2 - .08f - wide / 2);
            using (m.Made(Fabric.Iron))
                m.Prism(Outline.Shift(Outline.Rectangle(wide, deep, .05f), middle, 0), foot, foot + .025f, .012f, colour * .9f);
            for (int i = 0; i < 4; i++)
                Rivet(m, V(middle + (i % 2 - .5f) * (wide - .09f), foot + .028f, (i / 2 - .5f) * (deep - .09f)), colour);
        }
    }

    /// <summary>
    /// The height is fixed to suit the two steps of rank 2: centred at 1.00, the knobs bulge from
    /// the corners of the upper step, which ends at 1.06.
    /// </summary>
    private static void Knobs(MeshBuilder m, CrateLook look)
    {
        foreach (int side in BothSides)
        {
            foreach (int end in BothSides)
                m.Ball(V(side * WIDTH * .44f, RIM + LID + .14f, end * DEPTH * .4f), .12f, look.Metal, 10, 6);
        }
    }

    /// <summary>A handle in the shape of a chevron, behind the seal.</summary>
    private static void Promotion(MeshBuilder m, CrateLook look, float top)
    {
        foreach (int side in BothSides)
            m.Box(side * .37f, top - .02f, -.24f, .17f, .2f, .17f, look.Metal * .9f, .02f);
        // Scaling comes before the move, so the chevron gets five times as thick while its place
        // stays as given.
        using (m.At(Matrix4x4.CreateScale(1, 1, 5) * Move(0, top + .24f, -.24f)))
            SkarnParts.Chevron(m, 0, 0, 0, .56f, look.Metal);
    }
}
