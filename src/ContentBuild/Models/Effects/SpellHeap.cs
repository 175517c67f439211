/*
 * Describes heaps of things as lists of pieces and writes them into a mesh, ready to be drawn
 * without depth. The static properties hold the heaps; the helpers below make their pieces, each a
 * function that builds a shape, a matrix that places it and a height to hop. Build goes through
 * the pieces in their order, and Add lets each one build itself, takes its corners out of the mesh
 * again, drops the faces that point away from the camera and puts the rest back twice: as a dark
 * contour, then shaded.
 */
using Ironvale.Game;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>
/// A few solid things that a spell leaves on the ground, about two metres wide and lower than wide, seen from +z. They are drawn without depth, so
/// those behind come first. As the camera never turns, they have only the faces that it sees, and their colours contain their shade.
/// </summary>
internal sealed record SpellHeap(params SpellHeap.Piece[] Pieces)
{
    /// <summary>The beats of the first and the last thing.</summary>
    private const float FIRST = .052f, LAST = .074f;

    /// <summary>Of their dark contour, in metres.</summary>
    private const float EDGE = .055f;

    /// <summary>
    /// The direction towards the camera after Build has turned the heap by 180 degrees, hence the
    /// negative z. The root makes its length 1, which Outwards needs: a Y of .6 gives a z of -.8.
    /// </summary>
    private static readonly Vector3 s_View = V(0, GameView.TowardsCamera.Y, -MathF.Sqrt(1 - GameView.TowardsCamera.Y * GameView.TowardsCamera.Y));

    /// <summary>From the upper left.</summary>
    private static readonly Vector3 s_Light = Vector3.Normalize(V(.5f, .9f, -.25f));

    /// <summary>Flat things lean back, so that one sees what they are.</summary>
    private static readonly Matrix4x4 s_Upright = TurnY(180) * TurnX(58), s_Inverted = TurnX(58);

    /// <summary>
    /// Static members get their values in the order of the text. The heaps below use s_Upright and
    /// s_Inverted, so these have to stay above, or the matrices would still be zero when the pieces
    /// are made.
    /// </summary>
    public static SpellHeap Coins { get; } = new(Coinage(-.4f, -.35f, 4), Known("FX_Coin", V(-.36f, .86f, -.35f), 1.1f, TurnX(10), .3f),
        Coinage(.5f, -.05f, 3), Coinage(-.15f, .5f, 1));

    /// <summary>
    /// The loose forms start .03 above their stacks: .68 over a height of .65, and .38 over one of
    /// .35. Change them together.
    /// </summary>
    public static SpellHeap Forms { get; } = Reams(Hex(0xECD8A8));

    public static SpellHeap Copies { get; } = Reams(Hex(0xFCB4B0));

    /// <summary>
    /// The third box stands on the first, whose top is at .7 * .95 = .665. It comes last although
    /// it is further back than the second, so that it is drawn over the one that carries it.
    /// </summary>
    public static SpellHeap Parcels { get; } = new(Box(-.35f, 0, -.3f, .95f, 12), Box(.5f, 0, .1f, .7f, -18), Box(-.3f, .68f, -.3f, .55f, -25, .12f));

    public static SpellHeap Magnets { get; } = new(Known("FX_Magnet", V(-.42f, .42f, -.3f), 1.15f, s_Inverted * TurnZ(16)),
        Known("FX_Magnet", V(.45f, .34f, .2f), .95f, s_Inverted * TurnZ(-20)),
        Known("FX_Bolt", V(-.55f, 1.05f, -.2f), .5f, s_Upright * TurnZ(80), .2f));

    public static SpellHeap Stars { get; } = new(Known("FX_Star", V(-.35f, .4f, -.3f), 1.15f, s_Upright * TurnZ(14)),
        Known("FX_Star", V(.5f, .25f, .2f), .85f, TurnX(35) * TurnZ(-30), .12f));

    public static SpellHeap Cables { get; } = new(Cable(-.35f, -.2f, 1.5f),
        Known("FX_Bolt", V(.55f, .75f, .3f), 1.1f, s_Upright * TurnZ(12), .2f));

    public static SpellHeap Bulbs { get; } = new(Known("FX_Bulb", V(0, .65f, 0), 1.5f, s_Upright * TurnZ(14), .1f));

    public static SpellHeap Rivets { get; } = new(Known("Prop_Rivet", V(-.4f, .45f, -.25f), 1.5f, TurnX(-90) * TurnZ(18)),
        Known("Prop_Rivet", V(.4f, .4f, .2f), 1.3f, TurnX(-90) * TurnZ(-22)));

    public static SpellHeap Inkwells { get; } = new(Inkwell(-.3f, -.2f, 1), Inkwell(.45f, .3f, .7f));

    public static SpellHeap Bowls { get; } = new(Known("FX_Bowl", V(-.4f, .24f, -.3f), 1.2f, TurnX(-45), .1f),
        Known("FX_Bowl", V(.45f, .2f, .2f), 1.1f, TurnX(-45), .1f));

    /// <summary>
    /// The second keg is tipped over, so its axis lies at a height of .34: enough for its ends,
    /// whose radius is .32.
    /// </summary>
    public static SpellHeap Kegs { get; } = new(Keg(V(-.35f, 0, -.25f), Matrix4x4.Identity), Keg(V(.15f, .34f, .35f), TurnZ(-90) * TurnY(15)),
        Known("FX_Note", V(-.35f, 1.5f, -.2f), .8f, s_Upright, .35f));

    public static SpellHeap Needles { get; } = new(Known("FX_Needle", V(0, .5f, 0), 1.2f, s_Upright * TurnZ(12)));

    /// <summary>
    /// Both are the same model; the half turn lets the second show its other side.
    /// </summary>
    public static SpellHeap Clouds { get; } = new(Known("FX_Cloud", V(-.25f, 0, -.3f), 1.5f, Matrix4x4.Identity, .06f),
        Known("FX_Cloud", V(.35f, 0, .25f), 1.2f, TurnY(180), .06f));

    public static SpellHeap Pennants { get; } = new(Known("FX_Pennant", V(-.3f, .6f, -.25f), 1.1f, s_Upright * TurnZ(8)),
        Known("FX_Pennant", V(.5f, .45f, .2f), .85f, s_Upright * TurnZ(-10)));

    public static SpellHeap Bills { get; } = new(Known("FX_Receipt", V(-.4f, .6f, -.25f), 1.2f, s_Upright * TurnZ(12)),
        Known("FX_Receipt", V(.4f, .5f, .2f), 1.05f, s_Upright * TurnZ(-14), .1f));

    public static SpellHeap Pillows { get; } = new(Pillow(V(-.15f, .22f, -.1f), 14, Hex(0x9C74E0)), Pillow(V(0, .6f, -.1f), -20, Hex(0xDCC8FC), .1f));

    /// <param name="place">Of its middle, within 1 m around the painted one.</param>
    /// <param name="size">Half its width.</param>
    public void Build(MeshBuilder mesh, Vector2 place, float size)
    {
        // The Y of the place becomes z in the mesh. The half turn brings the side that the pieces
        // show towards +z round to the camera.
        using (mesh.At(place.X, 0, place.Y, 180, size))
        {
            // The beat is picked by chance between FIRST and LAST, not in the order of the pieces:
            // a draw of .5 gives .063. It depends on the number alone, so the first piece of each
            // heap has the same one.
            for (int i = 0; i < Pieces.Length; i++)
                Add(mesh, Pieces[i], float.Lerp(FIRST, LAST, Chance(i, 5)), size);
        }
    }

    /// <summary>The piece in front of its contour.</summary>
    private static void Add(MeshBuilder mesh, Piece piece, float beat, float size)
    {
        // Remembers where the piece begins, so that only its own corners are replaced and those
        // already in the mesh stay as they are.
        int first = mesh.Corners.Count;
        using (mesh.At(piece.Place))
            piece.Build(mesh);
        // Counts on three corners in a row for each triangle and judges it by the normal of the
        // first. The result is copied into an array at once, as the next statement removes the
        // corners from the mesh.
        Corner[] seen =
            [.. mesh.Corners[first..].Chunk(3).Where(static face => Vector3.Dot(face[0].Normal, s_View) > 0).SelectMany(static face => face)];
        mesh.Corners.RemoveRange(first, mesh.Corners.Count - first);
        // The mean of the visible corners, from which the contour grows. If none are visible this
        // divides by zero, but then there is no corner left to use it.
        Vector3 middle = seen.Aggregate(Vector3.Zero, static (sum, corner) => sum + corner.Position) / seen.Length;
        // The contour has to come first: without depth, the shaded copy covers it except for the
        // rim by which it was pushed outwards.
        mesh.Corners.AddRange(seen.Select(corner => Finished(corner, corner.Colour * .3f) with { Position = corner.Position + Outwards(corner) }));
        // The light uses the corner's own normal, before Finished replaces it. The factor is .7 on
        // faces turned away from the light and up to 1.1 on those that face it.
        mesh.Corners.AddRange(seen.Select(corner =>
            Finished(corner, corner.Colour * (.7f + .4f * MathF.Max(Vector3.Dot(corner.Normal, s_Light), 0)))));

        // As the shade is already in the colour, the normal just points up for each corner. Glow
        // carries the beat and Sway the hop, which is scaled here because the matrices act on
        // positions only.
        Corner Finished(Corner corner, Vector3 color) =>
            corner with { Colour = color, Normal = Vector3.UnitY, Glow = beat, Openness = 1, Sway = piece.Hop * size, Livery = 0 };

        // Takes out the part of the way that goes along the view, so that the shift is fully
        // visible to the camera. Its length is fixed at EDGE times the size, for instance .0825 at
        // 1.5, whatever the size of the piece.
        Vector3 Outwards(Corner corner)
        {
            Vector3 way = corner.Position - middle;
            return Vector3.Normalize(way - s_View * Vector3.Dot(way, s_View)) * (EDGE * size);
        }
    }

    /// <summary>Stacks with a loose form on each.</summary>
    private static SpellHeap Reams(Vector3 paper) => new(Ream(-.4f, -.3f, .65f, 10, paper),
        Known("FX_Form", V(-.38f, .68f, -.3f), .95f, TurnY(170), .2f), Ream(.55f, .2f, .35f, -14, paper),
        Known("FX_Form", V(.55f, .38f, .2f), .95f, TurnY(195), .3f));

    /// <summary>
    /// The catalogue is asked only when the piece is built, not when the heaps are initialised. The
    /// shape is turned, then scaled, then moved, so the place is not affected by the size.
    /// </summary>
    private static Piece Known(string model, Vector3 place, float size, Matrix4x4 turn, float hop = 0) =>
        new(mesh => ModelCatalogue.Find(model).Build(mesh), turn * Size(size) * Move(place), hop);

    /// <summary>A stack of coins.</summary>
    private static Piece Coinage(float x, float z, int count) => new(mesh =>
    {
        // Two points for each coin, at .7 and at the full thickness, split its side into a light
        // and a dark stripe that tells the coins apart. The first coin has them at .133 and .19.
        const float THICK = .19f, RADIUS = .46f;
        (float, float)[] profile = [(RADIUS, 0), .. Enumerable.Range(0, count).SelectMany(static i =>
            ((float, float)[])[(RADIUS, (i + .7f) * THICK), (RADIUS, (i + 1) * THICK)]), (.28f, count * THICK), (0, count * THICK)];
        // Lathe gets one tone for each gap between two points of the profile. A stack of 4 has 11
        // points and 10 tones, so both lists must grow alike; Inkwell and Keg keep to this too.
        Vector3[] tones =
            [.. Enumerable.Range(0, count).SelectMany(static _ => (Vector3[])[Hex(0xF8B828), Hex(0xA8640C)]), Hex(0xFCC83C), Hex(0xD08A14)];
        mesh.Lathe(profile, 10, tones);
    }, Move(x, 0, z), 0);

    /// <summary>
    /// The sides are darker than the top, which has the paper's full colour.
    /// </summary>
    private static Piece Ream(float x, float z, float height, float turn, Vector3 color) =>
        new(mesh => mesh.Box(0, 0, 0, .8f, height, 1, color * .85f, 0, color), TurnY(turn) * Move(x, 0, z), 0);

    /// <summary>With its tape.</summary>
    private static Piece Box(float x, float y, float z, float size, float turn, float hop = 0) => new(static mesh =>
    {
        mesh.Box(0, 0, 0, 1, .7f, .8f, Hex(0xC88C48), 0, Hex(0xE4B070));
        // Added after the box, as the later one covers the earlier. It is .02 deeper and starts
        // .01 higher, so it sticks out by .01 at the front, the back and the top.
        mesh.Box(0, .01f, 0, .2f, .7f, .82f, Hex(0x30A8B0), 0);
    }, TurnY(turn) * Size(size) * Move(x, y, z), hop);

    /// <summary>Torn out of the ground, with a bare end.</summary>
    private static Piece Cable(float x, float z, float size) => new(static mesh =>
    {
        mesh.Pipe(.13f, Hex(0x5C74B8), V(-.35f, 0, 0), V(-.3f, .45f, 0), V(0, .68f, 0), V(.25f, .55f, .1f));
        // Starts at the last point of the pipe and is thinner, so it looks like the core that
        // comes out of the cable. Both points have to be moved together.
        mesh.Rod(V(.25f, .55f, .1f), V(.42f, .4f, .16f), .09f, Hex(0xFCA850), 5, bevel: 0);
    }, Size(size) * Move(x, 0, z), 0);

    /// <summary>Full to the brim.</summary>
    private static Piece Inkwell(float x, float z, float size) => new(static mesh => mesh.Lathe(
        [(.5f, 0), (.5f, .4f), (.26f, .58f), (.3f, .74f), (.2f, .74f), (0, .7f)], 9,
        Hex(0x9040A0), Hex(0xB45CC0), Hex(0xF0D0F4), White, Hex(0x401850)),
        Size(size) * Move(x, 0, z), 0);

    /// <summary>
    /// The dark tones fall on the short steps from .2 to .3 and from .65 to .75, which makes them
    /// hoops; the last tone is the lid.
    /// </summary>
    private static Piece Keg(Vector3 place, Matrix4x4 turn) => new(static mesh => mesh.Lathe(
        [(.32f, 0), (.38f, .2f), (.42f, .3f), (.42f, .65f), (.38f, .75f), (.32f, .95f), (0, .95f)], 9,
        Plank, Dark, Plank * 1.15f, Dark, Plank, Plank * 1.3f),
        turn * Move(place), 0);

    /// <summary>
    /// The colour is the caller's, so that pillows in a pile can be told apart.
    /// </summary>
    private static Piece Pillow(Vector3 place, float turn, Vector3 color, float hop = 0) =>
        new(mesh => mesh.Pebble(default, V(.64f, .24f, .46f), color, 3.5f), TurnY(turn) * Move(place), hop);

    /// <param name="Hop">How high it hops, in metres.</param>
    internal readonly record struct Piece(Action<MeshBuilder> Build, Matrix4x4 Place, float Hop);
}
