/*
 * Lists the models of solid projectiles as recipes, each a name and a delegate that builds the
 * shape into a MeshBuilder. Shot wraps each delegate with the setting they share. Shapes that
 * differ only in size and colour share a method with parameters, while the rest have one of their
 * own. They keep no state and build around or along the origin, with the leading end towards +z.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>The shots that are solid objects. They fly along +z and are oversized, so that they read at the default zoom.</summary>
internal sealed class Ammunition : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        Shot("Jar", m => Canister(m, .17f, .36f, Hex(0x8FC23C), Brass)),
        Shot("Pot", m => Canister(m, .27f, .34f, Copper, Dark)),
        Shot("Keg", m => Canister(m, .24f, .54f, Plank, Dark)),
        Shot("Drum", Barrel),
        Shot("Ball", m => m.Ball(Vector3.Zero, .2f, Dark, 7, 4)),
        Shot("Parcel", m => Bundle(m, V(.44f, .32f, .52f), Sand, Teal)),
        Shot("Package", m => Bundle(m, V(.46f, .4f, .46f), LightSlate, Crimson)),
        Shot("Ledger", Ledger),
        Shot("Gavel", Gavel),
        Shot("Spear", m => Dart(m, .04f, .9f, Plank, Steel)),
        Shot("Harpoon", m => Dart(m, .06f, 1.2f, Dark, Brass)),
        Shot("Rocket", m => Dart(m, .14f, .9f, Cream, Orange)),
        Shot("Torpedo", m => Dart(m, .15f, 1, Gunmetal, Crimson)),
        Shot("Rivet", Rivet),
        Shot("Bullet", m => Dart(m, .13f, .6f, Brass, Cream)),
        Shot("Pen", m => Dart(m, .1f, .8f, Crimson, Gold)),
        Shot("Stamp", Stamp),
        Shot("Staple", m => Staple(m, .3f, .34f, .055f)),
        Shot("Clip", m => Staple(m, .2f, .54f, .045f)),
        Shot("Kite", m => Wing(m, .42f, Orange, Cream)),
        Shot("Writ", m => Wing(m, .9f, Paper, Crimson)),
    ];

    private static ModelRecipe Shot(string name, Action<MeshBuilder> build) => new("Ammo_" + name, m =>
    {
        // Set before the recipe runs, so that it holds for each shot, unless a recipe sets it
        // again.
        m.PaintHeight = 0;
        build(m);
    });

    private static void Canister(MeshBuilder m, float radius, float height, Vector3 body, Vector3 ends)
    {
        m.Drum(0, -height / 2, 0, radius, height, body, 7, 0);
        // A drum's y is its foot, so taking off half of the .08 centres each lid on an end of the
        // body. The jar, .36 high, gets lids from .14 to .22 and from -.22 to -.14.
        foreach (int side in BothSides)
            m.Drum(0, side * height / 2 - .04f, 0, radius * 1.08f, .08f, ends, 7, 0, closed: true);
    }

    /// <summary>An oil drum: a steel barrel with two hoops and a label, whose lids lie deep within their rims and have a bung.</summary>
    private static void Barrel(MeshBuilder m)
    {
        const float RADIUS = .25f, HOOP = .275f, RIM = .28f, LID = .225f, TOP = .3f, DEPTH = .045f;
        (float, float)[] half = [(RADIUS, .09f), (HOOP, .11f), (HOOP, .14f), (RADIUS, .16f), (RADIUS, TOP - .05f), (RIM, TOP - .05f), (RIM, TOP), (LID, TOP),
            (LID, TOP - DEPTH), (0, TOP - DEPTH)];
        foreach (int side in BothSides)
        {
            // The lower half is the upper one turned by half a circle, not mirrored, which would
            // turn its faces inside out.
            using (m.At(Matrix4x4.CreateRotationX(side < 0 ? MathF.PI : 0)))
            {
                // Nine colours for the nine edges between ten points. Crimson is the fourth, the
                // wall from .16 to .25 between hoop and rim.
                m.Lathe(half, 12, Dark, Dark, Dark, Crimson, Dark, Steel, Steel, Dark, Steel);
                // Stands on the sunken lid at .255 and ends at .295, just below the rim at .3.
                m.Drum(.11f, TOP - DEPTH, .04f, .05f, .04f, Dark, 7, 0);
            }
        }

        // Closes the gap between the halves, which both begin .09 from the middle.
        m.Lathe([(RADIUS, -.09f), (RADIUS, .09f)], 12, Warm);
    }

    private static void Bundle(MeshBuilder m, Vector3 size, Vector3 body, Vector3 strap)
    {
        m.Box(0, -size.Y / 2, 0, size.X, size.Y, size.Z, body, 0, closed: true);
        // Stands out by .015 above, below and at the sides, and covers a quarter of the length.
        m.Box(0, -size.Y / 2 - .015f, 0, size.X + .03f, size.Y + .03f, size.Z / 4, strap, 0, closed: true);
    }

    /// <summary>A thick book with a golden label.</summary>
    private static void Ledger(MeshBuilder m)
    {
        m.Box(.02f, -.1f, 0, .46f, .2f, .6f, Paper * 1.1f, 0, closed: true);
        // Covers lie right on the pages, from .10 to .14 and from -.14 to -.10, and overhang them
        // by .04 at both ends.
        foreach (int side in BothSides)
            m.Box(0, side * .12f - .02f, 0, .54f, .04f, .68f, Crimson, 0, closed: true);
        m.Box(-.26f, -.14f, 0, .05f, .28f, .68f, Crimson * .7f, 0, closed: true);
        // Labels are sunk .005 into the covers and rise .015 above them.
        foreach (int side in BothSides)
            m.Box(.03f, side * .145f - .01f, .04f, .26f, .02f, .3f, Gold, 0, closed: true);
    }

    private static void Gavel(MeshBuilder m)
    {
        m.Rod(V(0, -.28f, .2f), V(0, .28f, .2f), .18f, Crimson, 7, bevel: 0);
        // Ends on the axis of the head, which hides the end of the handle.
        m.Rod(V(0, 0, -.5f), V(0, 0, .2f), .055f, Gold, 5, bevel: 0);
    }

    private static void Rivet(MeshBuilder m)
    {
        m.Rod(V(0, 0, -.34f), V(0, 0, .1f), .1f, Copper, 6, bevel: 0);
        // The head flies first and narrows from .22 to .12.
        m.Rod(V(0, 0, .1f), V(0, 0, .28f), .22f, Brass, 7, .12f, 0);
    }

    /// <summary>Its inked face comes first.</summary>
    private static void Stamp(MeshBuilder m)
    {
        m.Rod(V(0, 0, -.42f), V(0, 0, .05f), .08f, Copper, 6, bevel: 0);
        m.Rod(V(0, 0, -.5f), V(0, 0, -.34f), .15f, Copper, 6, bevel: 0);
        m.Box(0, -.17f, .12f, .42f, .34f, .16f, Crimson, 0, closed: true);
        // Begins at .195, just inside the plate, which ends at .2, so no gap shows.
        m.Box(0, -.14f, .22f, .36f, .28f, .05f, Paper, 0, closed: true);
    }

    /// <summary>Of blue steel: white ones would look like gloves or feathers at the hands of whoever shoots them.</summary>
    private static void Staple(MeshBuilder m, float width, float length, float wire)
    {
        Vector3 steel = Hex(0x5F86B8);
        foreach (int side in BothSides)
            m.Rod(V(side * width / 2, 0, -length / 2), V(side * width / 2, 0, length / 2), wire, steel, 5, bevel: 0);
        // Joins the legs at the rear, so their open ends fly first.
        m.Rod(V(-width / 2, 0, -length / 2), V(width / 2, 0, -length / 2), wire, steel * 1.35f, 5, bevel: 0);
    }

    private static void Dart(MeshBuilder m, float radius, float length, Vector3 shaft, Vector3 tip)
    {
        // The origin is where shaft and tip meet: a spear of .9 has .63 behind it and .27 ahead.
        m.Rod(V(0, 0, -length * .7f), Vector3.Zero, radius, shaft, 6, bevel: 0);
        // Thin shafts still get a tip of .11, as the spear with its .04 does. The rocket keeps its
        // .14.
        m.Rod(Vector3.Zero, V(0, 0, length * .3f), MathF.Max(radius, .11f), tip, 6, .01f, 0);
    }

    private static void Wing(MeshBuilder m, float span, Vector3 left, Vector3 right)
    {
        // Both halves share the edge at x = 0. The heights .1 and .03 don't grow with the span, so
        // the wide writ is flatter than the kite.
        foreach (int side in BothSides)
            m.Sheet(V(0, 0, span), V(side * span, .1f, 0), V(side * span * .3f, .03f, -span), V(0, 0, -span * 1.2f), side < 0 ? left : right);
    }
}
