using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What goes on standing of a large building, charred towards its top: a corner of its wall, its stove or a mast. It is slender, so that nobody
/// disappears behind it.
/// </summary>
internal static class StandingRemnant
{
    /// <summary>Metres. Smaller buildings leave none.</summary>
    public const float LEAST_WIDTH = 2.4f;

    /// <summary>Where it stands, as a share of the building's width.</summary>
    public const float FROM_MIDDLE = .36f;

    /// <summary>Metres, and as a share of the building's height.</summary>
    private const float HIGHEST = 2.9f, HEIGHT = .95f;

    private const float WALL = .24f;

    /// <summary>How high a wall still is, from the corner outwards, as shares of its highest point.</summary>
    private static readonly float[] s_Torn = [1, .94f, .62f, .5f, .2f];

    private static readonly Vector3 s_Char = Hex(0x3A302C), s_Brick = Hex(0x9A5D44), s_Iron = Hex(0x5A5552);

    /// <summary>Built like any model, with +z towards the viewer and the ground at 0.</summary>
    /// <param name="corner">Its place, as the game has it.</param>
    public static MeshBuilder Build(Model intact, Vector3 corner, float top, float width, int seed)
    {
        var m = new MeshBuilder { PaintHeight = 0 };
        float height = MathF.Min(top * HEIGHT, HIGHEST);
        Vector3 paint = FindPaint(intact.Whole);
        // Its inner sides point to the middle of the building.
        using (m.At(Matrix4x4.CreateScale(-MathF.Sign(corner.X), 1, MathF.Sign(corner.Z)) * Move(corner.X, 0, -corner.Z)))
        {
            if (BuildingData.IsStore(intact.Name))
                AddCorner(m, height, width * .5f, paint);
            else if (seed / 3 % 2 == 0)
                AddStove(m, height, paint);
            else
                AddMast(m, height, paint);
        }

        return m;
    }

    /// <summary>Two walls of blocks, which break off in steps.</summary>
    private static void AddCorner(MeshBuilder m, float height, float length, Vector3 paint)
    {
        float block = length / s_Torn.Length;
        AddPillar(m, 0, 0, block, block, height, paint);
        for (int i = 1; i < s_Torn.Length; i++)
        {
            AddPillar(m, i * block, 0, block, WALL, height * s_Torn[i], paint);
            if (i < s_Torn.Length - 1)
                AddPillar(m, 0, i * block, WALL, block, height * s_Torn[i] * .8f, paint);
        }
    }

    /// <summary>A piece of wall in three tones: singed paint, burnt paint and char.</summary>
    private static void AddPillar(MeshBuilder m, float x, float z, float width, float depth, float height, Vector3 paint)
    {
        const float SINGED = .55f, BURNT = .3f;
        m.Box(x, 0, z, width, height * SINGED, depth, Mix(paint, s_Char, .05f), 0);
        m.Box(x, height * SINGED, z, width, height * BURNT, depth, Mix(paint, s_Char, .25f), 0);
        m.Box(x, height * (SINGED + BURNT), z, width, height * (1 - SINGED - BURNT), depth, Mix(paint, s_Char, .6f), 0, s_Char);
    }

    /// <summary>Its hearth and the chimney above it, of which the top has broken off.</summary>
    private static void AddStove(MeshBuilder m, float height, Vector3 paint)
    {
        Vector3 brick = Mix(s_Brick, paint, .35f);
        m.Box(.35f, 0, .3f, .9f, height * .3f, .7f, Mix(brick, s_Char, .2f), 0, Mix(brick, s_Char, .6f));
        m.Box(.35f, .06f, .64f, .46f, height * .18f, .06f, s_Char * .5f, 0);
        m.Box(.2f, height * .3f, .2f, .42f, height * .36f, .42f, brick, 0);
        using (m.At(TurnZ(-3) * Move(.2f, height * .66f, .2f)))
        {
            m.Box(0, 0, 0, .42f, height * .24f, .42f, Mix(brick, s_Char, .72f), 0, s_Char);
            m.Box(-.09f, height * .24f, 0, .22f, height * .1f, .4f, s_Char, 0);
        }
    }

    /// <summary>A bent post with what is left of its arms.</summary>
    private static void AddMast(MeshBuilder m, float height, Vector3 paint)
    {
        Vector3 knee = V(.12f, height * .62f, .06f), tip = V(.5f, height, .16f);
        m.Box(0, 0, 0, .5f, .3f, .5f, Mix(paint, s_Char, .4f), 0, s_Char);
        m.Rod(V(0, 0, 0), knee, .1f, Mix(s_Iron, paint, .5f), 5, bevel: 0);
        m.Rod(knee, tip, .085f, s_Char, 5, .05f, 0);
        m.Rod(V(-.42f, height * .66f, -.1f), V(.62f, height * .5f, .2f), .065f, s_Char, 4, bevel: 0);
        m.Rod(V(.85f, 0, .1f), V(.7f, height * .34f, .1f), .09f, s_Char, 4, .06f, 0);
        m.Rod(V(.05f, 0, .9f), V(.1f, height * .24f, .8f), .09f, s_Char, 4, .06f, 0);
    }

    /// <summary>Returns the colour of most of the walls.</summary>
    private static Vector3 FindPaint(Mesh mesh)
    {
        const int TONES = 8;
        IGrouping<Vector3, (Vector3 Colour, float Area)>? most = mesh.Triangles().Chunk(3)
            .Where(face => mesh.Vertices[face[0]].Y > BrokenFloor.DECK && MathF.Abs(mesh.Normals[face[0]].Y) < .5f && mesh.Uv[face[0]].X <= 0)
            .Select(face => (Colour: ColourOf(mesh.Colors[face[0]]), Area: AreaOf(face)))
            .GroupBy(static face => Vector3.Round(face.Colour * TONES)).MaxBy(static tone => tone.Sum(static face => face.Area));
        return most == null ? s_Iron : most.First().Colour;

        static Vector3 ColourOf(Color color) => V(color.R, color.G, color.B);
        float AreaOf(int[] face) => Vector3.Cross(
            mesh.Vertices[face[1]] - mesh.Vertices[face[0]], mesh.Vertices[face[2]] - mesh.Vertices[face[0]]).Length();
    }
}
