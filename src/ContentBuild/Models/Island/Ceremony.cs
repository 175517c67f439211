/*
 * Builds eight props in code out of drums, boxes, rods and sheets. Models only pairs names with
 * methods; geometry is added when a recipe's method is run on a MeshBuilder, the one object these
 * methods write to. They share nothing else but colours, so their order does not matter. Positions
 * are in the model's own space with y up, and mirrored parts are drawn once for each value in
 * BothSides.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>The props of the opening ceremony that the first battle interrupts.</summary>
internal sealed class Ceremony : IModelSource
{
    private static readonly Vector3 s_Satin = Hex(0xE0304E), s_Ribbon = Hex(0xFFD23C);

    public IEnumerable<ModelRecipe> Models =>
    [
        new("Ceremony_Ribbon_Model01", Ribbon), new("Ceremony_Scissors_Model01", Scissors), new("Ceremony_Podium_Model01", Podium),
        new("Ceremony_Balloons_Model01", Balloons), new("Ceremony_Lift_Model01", Lift),
        Confetti("Red", s_Satin), Confetti("Gold", s_Ribbon), Confetti("Ice", Ice),
    ];

    private static ModelRecipe Confetti(string name, Vector3 colour) => new($"Ceremony_Confetti{name}", m =>
    {
        // The using limits the glow to this one sheet, a flat rectangle of 1 by .7 around the
        // origin.
        using (m.Glowing(.4f))
            m.Sheet(V(-.5f, 0, -.35f), V(.5f, 0, -.35f), V(.5f, 0, .35f), V(-.5f, 0, .35f), colour);
    });

    /// <summary>Stretched along x between two posts, with a bow in the middle.</summary>
    private static void Ribbon(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            m.Drum(side * 2.3f, 0, 0, .3f, .14f, Gunmetal * 1.5f);
            m.Drum(side * 2.3f, .1f, 0, .09f, 1.75f, Gold, 8);
            m.Ball(V(side * 2.3f, 1.95f, 0), .2f, Gold);
            // Each half is 2.3 long around x = ±1.15, so it runs from its post to x = 0, where the
            // halves meet behind the bow.
            m.Box(side * 1.15f, 1.25f, 0, 2.3f, .34f, .05f, s_Ribbon, 0, closed: true);
            m.Horn(V(0, 1.42f, 0), new Vector2(.2f, .14f), V(side * .85f, 1.72f, 0), new Vector2(.62f, .24f), s_Ribbon);
            m.Horn(V(0, 1.42f, 0), new Vector2(.16f, .06f), V(side * .5f, .6f, -.1f), new Vector2(.34f, .06f), s_Ribbon * .85f);
        }

        m.Ball(V(0, 1.44f, 0), .22f, s_Satin);
    }

    /// <summary>Open, standing on their handles.</summary>
    private static void Scissors(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            // A blade starts on the other side of its tip, so the two cross: x goes from -.08 to
            // .42 and is 0 at y = .84, where the pivot ball sits.
            m.Horn(V(side * -.08f, .62f, 0), new Vector2(.24f, .06f), V(side * .42f, 2, 0), new Vector2(.03f, .03f), White);
            Vector3 grip = V(side * -.27f, .3f, 0);
            // Nine points in steps of 45 degrees: the last repeats the first and closes the ring.
            m.Pipe(.055f, Gold, [.. Enumerable.Range(0, 9).Select(i => grip + V(MathF.Sin(i * MathF.PI / 4) * .2f, MathF.Cos(i * MathF.PI / 4) * .27f, 0))]);
        }

        m.Ball(V(0, .84f, 0), .09f, Gold);
    }

    private static void Podium(MeshBuilder m)
    {
        m.Drum(0, 0, 0, 1.15f, .22f, DarkSlate, 8, top: Crimson);
        // Starts .02 below the top of the lower drum, so no gap shows between the steps.
        m.Drum(0, .2f, 0, .8f, .25f, Gold, 8, top: s_Satin * .85f);
    }

    private static void Balloons(MeshBuilder m)
    {
        Vector3[] colours = [s_Satin, Paper, Ice * .9f, s_Satin, Gold];
        m.Box(0, 0, 0, .3f, .2f, .3f, DarkSlate);
        // Counted after the weight is drawn, so that the sway below begins with the strings and
        // balloons and leaves the weight still.
        int from = m.Corners.Count;
        for (int i = 0; i < colours.Length; i++)
        {
            // A step of 2.4 radians, about 137.5 degrees, keeps successive balloons apart, while
            // their height climbs from 1.7 to 2.38.
            Vector3 top = V(MathF.Sin(i * 2.4f) * .42f, 1.7f + i * .17f, MathF.Cos(i * 2.4f) * .42f);
            m.Rod(V(0, .2f, 0), top, .012f, Paper, 3);
            m.Pebble(top, V(.28f, .34f, .28f), colours[i]);
        }

        m.SwayFrom(from, static place => place.Y);
    }

    /// <summary>An open cabin on a cable that leads out of sight.</summary>
    private static void Lift(MeshBuilder m)
    {
        // The floor's upper face is at y = 0, where the corner posts begin.
        m.Box(0, -.2f, 0, 1.7f, .2f, 1.7f, DarkSlate, top: Crimson, closed: true);
        m.Box(0, 2.7f, 0, 1.7f, .16f, 1.7f, DarkSlate, top: Crimson, closed: true);
        m.Pane(0, 2.62f, 0, 1.2f, .08f, 1.2f, Ice, 1);
        foreach (int x in BothSides)
        {
            foreach (int z in BothSides)
                m.Rod(V(x * .76f, 0, z * .76f), V(x * .76f, 2.7f, z * .76f), .05f, Gold, 6);
            m.Rod(V(x * .76f, .6f, -.76f), V(x * .76f, .6f, .76f), .04f, Gold, 6);
        }

        m.Rod(V(0, 2.8f, 0), V(0, 40, 0), .05f, Gunmetal, 5);
    }
}
