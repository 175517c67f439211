/*
 * Lists the recipes for the crates of both factions and holds the parts that their two designs
 * share. Models pairs each grade with Chest and with DispatchBox; Crate wraps either builder so
 * that Finish runs it first and Camera adds the view afterwards. The designs open Sized, then call
 * Walls, which also fills the crate with cards and goods, and later Quilt and in most cases
 * Topping for the lid. The measures below tie these parts together, so changing one moves walls,
 * lid and fittings at once. TrimStage stands apart and uses the same camera place to thin out a
 * stage.
 */
using Ironvale.ContentBuild.Models.Cast;
using Ironvale.ContentBuild.Models.Effects;
using Ironvale.ContentBuild.Models.Store;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Reward crates: <c>Cargo_Gold_Model01</c> for Ironvale, <c>CargoSkarn_Gold_Model01</c> for Skarn. The lid opens on <c>bn_lid01</c>, and
/// the cards inside rise on <c>bn_cards01</c>; <c>bn_camera01</c> and <c>bn_cameraFOV01</c> (its x rotation is the field of view) frame the
/// drop.
/// </summary>
internal sealed partial class CargoCrates : IModelSource
{
    /// <summary>
    /// Height and distance also decide which faces TrimStage keeps. Looking down at 16 degrees, the
    /// view meets the middle of the crate at 2.55 - 5.9 * tan 16, about .86, which is RIM + LID.
    /// </summary>
    private const float FIELD_OF_VIEW = 32, CAMERA_PITCH = 16, CAMERA_HEIGHT = 2.55f, CAMERA_DISTANCE = 5.9f;

    /// <summary>The inner height of a lid, and where it closes on the walls.</summary>
    private const float LID = .1f, RIM = .76f;

    /// <summary>
    /// Outer measures along x and z and the thickness of a wall, all before Sized scales them.
    /// </summary>
    private const float WIDTH = 1.56f, DEPTH = 1.04f, WALL = .08f;

    /// <summary>The least width of worn edges.</summary>
    private const float EDGE = .016f;

    /// <summary>Fills the screen, but has many small round parts.</summary>
    private const float DETAIL = 1.45f;

    /// <summary>How far a face may turn away from the camera's place and still be seen, as the drop moves the camera.</summary>
    private const float LEEWAY = -.25f;

    /// <summary>Event crates, and the one for newcomers.</summary>
    public static CrateLook Festive { get; } = new(2, Hex(0x35B57C), White, Hex(0x1B6B4A), Hex(0xD8702A));

    /// <summary>
    /// Static initialisers run in textual order, so Festive has to stay above this table, or the
    /// Event grade would get an unset look. The name becomes part of the model's name, and the rank
    /// runs from 0 to 5.
    /// </summary>
    private static readonly (string Name, CrateLook Look)[] s_Grades =
    [
        ("Generic", new(0, Plank, Rope, Leather, DarkTeal)),
        ("Free", new(0, Plank, Orange, DarkTeal, DarkTeal, Ornament: CrateBow.Build)),
        ("Tutorial", new(0, Plank, Teal, Leather, DarkTeal)),
        ("Victory", new(1, Teal, Orange, DarkTeal, Orange * .7f, Ornament: Cup)),
        ("Bronze", new(1, Hex(0xB5672F), Hex(0xF0A868), Hex(0x5A3018), Hex(0x2E6B5C), Ornament: Handle)),
        ("Silver", new(2, Hex(0xA4B4C2), Hex(0xE6EEF4), Hex(0x50626F), Hex(0x2C5A8C), IsMetal: true)),
        ("Gold", new(3, Hex(0xF0A41A), Hex(0xFFE9B0), Hex(0x7C431A), Hex(0xA02A34), IsMetal: true)),
        ("Titanium", new(4, Hex(0x62748A), Hex(0x8FE4F6), Hex(0x28323F), Hex(0x1F7F96), IsMetal: true)),
        ("Platinum", new(5, Hex(0xD6DAEA), Hex(0xFFCE70), Hex(0x6C45B4), Hex(0x5B34A0), IsMetal: true)),
        ("Event", Festive),
        ("Hero", new(3, Hex(0x33548A), Hex(0xF2C464), Hex(0xB84A36), Hex(0xA02A34), HasStar: true)),
    ];

    /// <summary>
    /// Eleven grades in two designs and the two builder crates make 24 recipes, created anew on
    /// each read. The nameless recipe exists just to have its colours changed and its Build taken.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
    [
        .. s_Grades.SelectMany(static grade => new[]
        {
            Crate($"Cargo_{grade.Name}", m => Chest(m, grade.Look)),
            Crate($"CargoSkarn_{grade.Name}", m => DispatchBox(m, grade.Look)),
        }),
        Crate("Cargo_Builder", StorePacks.Toolbox),
        Crate("CargoSkarn_Builder", StorePacks.InSkarnColours(new ModelRecipe("", StorePacks.Toolbox)).Build),
    ];

    /// <summary>Removes the faces of a stage that the crate's camera never sees.</summary>
    public static void TrimStage(MeshBuilder m)
    {
        // The stage must be in the crate's coordinates, and its corners must come in threes, one
        // triangle after another.
        Vector3 camera = V(0, CAMERA_HEIGHT, CAMERA_DISTANCE);
        // The normal of the first corner stands for the whole face. A dot product above -.25 keeps
        // faces turned up to about 104 degrees from the camera. The result is copied into an array
        // because the query reads m.Corners, which is cleared next.
        Corner[] seen = [.. m.Corners.Chunk(3)
            .Where(face => Vector3.Dot(face[0].Normal, Vector3.Normalize(camera - face[0].Position)) > LEEWAY)
            .SelectMany(static face => face)];
        m.Corners.Clear();
        m.Corners.AddRange(seen);
    }

    /// <summary>
    /// The camera is added after the build has closed its scaled scope, so it stays put while the
    /// crates grow, and a better crate fills more of the view.
    /// </summary>
    private static ModelRecipe Crate(string name, Action<MeshBuilder> build) => new(name + "_Model01", m =>
    {
        Finish.Build(m, build, EDGE);
        Camera(m);
    })
    { Facing = ModelFacing.Backward, Animator = name, Detail = DETAIL };

    /// <summary>Better crates are larger, too.</summary>
    private static MeshBuilder.Scope Sized(MeshBuilder m, CrateLook look)
    {
        // The scale runs from .88 at rank 0 to 1.13 at rank 5. The caller must dispose of the
        // scope, but the paint height stays set on the builder.
        m.PaintHeight = 1.5f;
        return m.At(0, 0, 0, 0, .88f + look.Rank * .05f);
    }

    /// <summary>Four walls of boards around the cloth and the cards.</summary>
    private static void Walls(MeshBuilder m, CrateLook look, Vector3 colour, int boards, Vector3 card)
    {
        // Boards share the .70 between the foot at .06 and the rim: three are .233 high each, less
        // a gap of .01.
        float height = (RIM - .06f) / boards;
        using (m.Made(look.IsMetal ? Fabric.Iron : Fabric.WoodAcross))
        {
            for (int i = 0; i < boards; i++)
            {
                Vector3 board = colour * (1 - .09f * (i % 2));
                foreach (int side in BothSides)
                {
                    // Front and back take the full width. The side walls reach .04 into them, half
                    // a wall, which closes the corners.
                    m.Box(0, .06f + i * height, side * (DEPTH - WALL) / 2, WIDTH, height - .01f, WALL, board, .02f, closed: true);
                    m.Box(side * (WIDTH - WALL) / 2, .06f + i * height, 0, WALL, height - .01f, DEPTH - WALL, board, .02f, closed: true);
                }
            }
        }

        using (m.Glowing(.3f))
        {
            m.Box(0, .06f, 0, WIDTH - WALL, .03f, DEPTH - WALL, look.Lining, 0);
            foreach (int side in BothSides)
            {
                // The cloth is .03 thick, lies against the inner face of the wall and ends at .72,
                // below the rim.
                m.Box(0, .08f, side * (DEPTH / 2 - WALL - .015f), WIDTH - WALL * 2, RIM - .12f, .03f, look.Lining, 0);
                m.Box(side * (WIDTH / 2 - WALL - .015f), .08f, 0, .03f, RIM - .12f, DEPTH - WALL * 2, look.Lining, 0);
            }
        }

        // Cards and goods share this joint and so rise together, while the locator below stays
        // with the box.
        using (m.Joint("bn_cards01"))
        {
            Cards(m, card, look.Metal);
            Goods(m);
        }

        m.Locator("loc_loot01", V(0, .80f, 0));
    }

    /// <summary>A fitting around the outer ends of two walls, which doesn't reach through the cloth inside.</summary>
    private static void Corner(MeshBuilder m, int side, int end, float outwards, float length, float height, Vector3 colour)
    {
        // The thickness grows with outwards, so the inner face always lies .10 inside the outer
        // wall: through the wall's .08 and .02 into the cloth's .03.
        float x = WIDTH / 2 + outwards, z = DEPTH / 2 + outwards, thickness = outwards + WALL + .02f;
        using MeshBuilder.Scope iron = m.Made(Fabric.Iron);
        m.Box(side * (x - length / 2), 0, end * (z - thickness / 2), length, height, thickness, colour, .026f, closed: true);
        m.Box(side * (x - thickness / 2), 0, end * (z - length / 2), thickness, height, length, colour, .026f, closed: true);
        Rivet(m, V(side * (x - length * .72f), height * .55f, end * z), colour);
        Rivet(m, V(side * x, height * .55f, end * (z - length * .72f)), colour);
    }

    private static void Rivet(MeshBuilder m, Vector3 place, Vector3 colour)
    {
        using (m.Made(Fabric.Metal))
            m.Ball(place, .022f, colour * 1.1f, 5, 3);
    }

    /// <summary>Like the goods before them, they lie within the walls until the lid is open.</summary>
    private static void Cards(MeshBuilder m, Vector3 colour, Vector3 emblem)
    {
        // The middle card stands highest and foremost; each step outwards turns 4 degrees more,
        // drops .02 and goes back .06, so neighbours overlap without sharing a plane. The turns
        // come before the move, so a card pivots on its lower edge. At .18 + .54 the middle one
        // ends below the rim at .76.
        for (int i = -2; i <= 2; i++)
        {
            using (m.At(TurnX(-8) * TurnZ(i * -4) * Move(i * .2f, .18f - MathF.Abs(i) * .02f, -.08f - MathF.Abs(i) * .06f)))
            {
                m.Box(0, 0, 0, .38f, .54f, .03f, White, .01f, closed: true);
                m.Box(0, .035f, .012f, .31f, .47f, .025f, colour, 0, closed: true);
                // The square starts at -.07 to be centred on the origin, where the turn makes it a
                // diamond before it moves up the card.
                using (m.At(TurnZ(45) * Move(0, .27f, .03f)))
                    m.Box(0, -.07f, 0, .14f, .14f, .02f, emblem, 0, closed: true);
            }
        }
    }

    private static void Goods(MeshBuilder m)
    {
        // Three bars lie below and two above, fanned from -18 to 18 degrees.
        for (int i = 0; i < 5; i++)
        {
            using (m.At(TurnZ(i * 9 - 18) * Move(-.5f + i % 3 * .16f, .34f + i / 3 * .1f, .2f)))
                m.Box(0, 0, 0, .15f, .12f, .26f, Hex(0xC3CFDB), .02f, White);
        }

        // Coins lie four to a layer in three layers. The remainder scatters their tilt between -10
        // and 39 degrees, as in -10, 27, 14 and 1 for the first four, and repeats exactly in each
        // build.
        for (int i = 0; i < 12; i++)
        {
            using (m.At(TurnX(i * 37 % 50 - 10) * Move(-.05f + i % 4 * .1f, .36f + i / 4 * .06f, .16f + i % 3 * .07f)))
                m.Drum(0, 0, 0, .085f, .03f, Hex(0xFFC53D), 10, .01f);
        }

        using (m.At(.48f, .26f, .2f))
        {
            m.Drum(0, 0, 0, .15f, .36f, Hex(0x46566A), 12, .02f);
            m.Drum(0, .12f, 0, .157f, .12f, Orange, 12, .01f);
            m.Drum(.05f, .35f, .03f, .035f, .04f, Brass, 8, .01f);
        }
    }

    /// <summary>The hollow lower side of a lid: a rim around quilted cloth.</summary>
    private static void Quilt(MeshBuilder m, CrateLook look, Vector3 colour)
    {
        // The lid overhangs the walls by .03 on each side.
        float width = WIDTH + .06f, depth = DEPTH + .06f;
        foreach (int side in BothSides)
        {
            m.Box(0, RIM, side * (depth - WALL) / 2, width, LID, WALL, colour, .015f, closed: true);
            m.Box(side * (width - WALL) / 2, RIM, 0, WALL, LID, depth - WALL, colour, .015f, closed: true);
        }

        m.Box(0, RIM + LID - .012f, 0, width - WALL, .02f, depth - WALL, look.Lining * .75f, 0, closed: true);
        // Eight cushions in two rows of four are centred on the top of the rim. Their lower halves
        // show from inside, and the lid laid over them hides the upper ones.
        for (int i = 0; i < 8; i++)
        {
            Vector3 place = V((i % 4 - 1.5f) * .35f, RIM + LID, (i / 4 - .5f) * .44f);
            m.Pebble(place, V(.18f, .055f, .225f), look.Lining, 4, 12, 4);
        }

        for (int i = -1; i <= 1; i++)
            m.Ball(V(i * .35f, RIM + LID - .03f, 0), .035f, look.Metal, 6, 4);
    }

    /// <summary>What gives the better lids an outline of their own: knobs with a rail, lamps on posts, or wings.</summary>
    private static void Topping(MeshBuilder m, CrateLook look, float top, Vector3 metal)
    {
        // The ornament doesn't depend on the rank and may be null. It starts .02 below the top so
        // that no gap shows.
        using (m.At(0, top - .02f, 0))
            look.Ornament?.Invoke(m, metal);
        foreach (int side in BothSides)
        {
            // Ranks 0, 1 and 3 have no case and get nothing beyond the ornament.
            switch (look.Rank)
            {
                case 2:
                    m.Rod(V(side * .34f, top - .06f, 0), V(side * .34f, top + .16f, 0), .05f, metal, 8);
                    // Each side draws half of the rail, and the halves meet at x = 0.
                    m.Rod(V(0, top + .15f, 0), V(side * .44f, top + .15f, 0), .055f, metal, 8);
                    m.Ball(V(side * .46f, top + .15f, 0), .1f, metal, 10, 6);
                    break;
                case 4:
                    Post(m, side, 1, metal);
                    Post(m, side, -1, metal);
                    break;
                case 5:
                    for (int i = 0; i < 3; i++)
                    {
                        // Each feather starts .1 higher than the last and ends .22 higher but .1
                        // further in, so the tips fan out. They hang on the rim and ignore top.
                        Vector3 foot = V(side * .74f, RIM + .16f + i * .1f, 0), tip = V(side * (1.16f - i * .1f), RIM + .42f + i * .22f, -.04f);
                        m.Horn(foot, new Vector2(.16f, .3f), tip, new Vector2(.03f, .08f), metal);
                    }

                    break;
            }
        }
    }

    /// <summary>A trophy with two handles.</summary>
    private static void Cup(MeshBuilder m, Vector3 metal)
    {
        using MeshBuilder.Scope gold = m.Made(Fabric.Metal);
        // The pairs are radius and height: up the outside from the foot to the lip at .56, then
        // down the inside to the axis at .32, which leaves the cup hollow.
        m.Lathe([(.2f, 0), (.2f, .06f), (.06f, .12f), (.06f, .2f), (.18f, .3f), (.24f, .56f), (.2f, .56f), (.12f, .36f), (0, .32f)], 14, metal);
        foreach (int side in BothSides)
            Bend(m, .03f, metal * .9f, V(side * .22f, .5f, 0), V(side * .38f, .48f, 0), V(side * .36f, .34f, 0), V(side * .17f, .28f, 0));
    }

    /// <summary>A high one to carry it by.</summary>
    private static void Handle(MeshBuilder m, Vector3 metal)
    {
        using (m.Made(Fabric.Iron))
            Bend(m, .05f, metal, V(-.5f, -.02f, 0), V(-.48f, .24f, 0), V(-.3f, .34f, 0), V(.3f, .34f, 0), V(.48f, .24f, 0), V(.5f, -.02f, 0));
        using (m.Made(Fabric.Leather))
            m.Rod(V(-.2f, .34f, 0), V(.2f, .34f, 0), .085f, metal * .5f, 10);
    }

    /// <summary>A smooth tube through these points.</summary>
    private static void Bend(MeshBuilder m, float radius, Vector3 colour, params Vector3[] way) =>
        m.Tube(colour, 7, [.. SmoothWay.Through(way, 5).Select(place => (place, radius))]);

    /// <summary>
    /// It stands on the lid's rim, .04 in from the corner of the walls, so its place is the same
    /// for both designs. The lamp reaches down to .43 above the foot and covers the rod's end at
    /// .46.
    /// </summary>
    private static void Post(MeshBuilder m, int side, int end, Vector3 metal)
    {
        Vector3 foot = V(side * (WIDTH / 2 - .04f), RIM + .04f, end * (DEPTH / 2 - .04f));
        m.Rod(foot, foot + V(0, .46f, 0), .1f, metal, 6);
        using (m.Glowing(.8f))
            m.Ball(foot + V(0, .54f, 0), .11f, Ice, 8, 5);
    }

    private static void Camera(MeshBuilder m)
    {
        // Pitch and half turn come before the move, so they turn the camera on the spot to face
        // the crate. The locator inside the joint carries the field of view as its own x rotation.
        using (m.At(TurnX(CAMERA_PITCH) * TurnY(180) * Move(0, CAMERA_HEIGHT, CAMERA_DISTANCE)))
        using (m.Joint("bn_camera01"))
        using (m.At(TurnX(FIELD_OF_VIEW)))
            m.Locator("bn_cameraFOV01");
    }
}
