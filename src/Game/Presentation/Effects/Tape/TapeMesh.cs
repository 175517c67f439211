using System.Runtime.CompilerServices;
using static Ironvale.Engine.ModelMaths;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>
/// Cloth tape that ties up a building: two level turns that lie against its walls, under a bow with loose ends.
/// The first uv is the place along the whole tape, from 0 to 1, and across it, from -1 to 1; the second one is how loose the tape is there.
/// </summary>
internal sealed class TapeMesh
{
    /// <summary>The tape's width as a share of the building's, and its limits in metres.</summary>
    private const float WIDTH = .08f, NARROWEST = .34f, WIDEST = .42f;

    /// <summary>The distance between the wall and the tape, as a share of the building's width.</summary>
    private const float GAP = .022f;

    /// <summary>How far from the middle of the building there must be walls on all sides, as a share of its width.</summary>
    private const float ROOM = .3f;

    /// <summary>The least length of the shorter turn as a share of the longer one: a tower isn't tied up together with the house below it.</summary>
    private const float ALIKE = .8f;

    /// <summary>Metres after which the tape has another corner, and those by which it may miss the walls in between.</summary>
    private const float STEP = 1.3f, MISS = .04f;

    /// <summary>The share of the tape that is wound; the rest is the bow.</summary>
    private const float WOUND = .85f;

    /// <summary>Where the middle between the turns may be, as shares of the height of the walls. The first one with walls on all sides is taken.</summary>
    private static readonly float[] s_Heights = [.6f, .5f, .4f, .7f, .3f, .2f, .55f, .45f, .65f, .35f, .25f];

    /// <summary>The distance of each turn from the middle between them, in widths of the tape. On low walls they lie upon each other.</summary>
    private static readonly float[] s_Apart = [.8f, .55f, 0];

    private static readonly ConditionalWeakTable<Model, Task<Mesh>> s_Known = [];

    private readonly TapedWalls m_Walls;
    private readonly float m_Half;
    private readonly List<Vector3> m_Places = [], m_Normals = [];
    private readonly List<Vector2> m_Uv = [], m_Loose = [];
    private readonly List<int> m_Triangles = [];

    private TapeMesh(TapedWalls walls)
    {
        m_Walls = walls;
        m_Half = Math.Clamp(m_Walls.Width * WIDTH, NARROWEST, WIDEST) / 2;
        (float middle, float apart) = s_Apart
            .SelectMany(_ => s_Heights, (apart, share) => (Middle: float.Lerp(walls.Foot, walls.Top, share), Apart: apart * m_Half * 2))
            .MaxBy(turns => MathF.Min(RoomAt(turns.Middle, turns.Apart), walls.Width * ROOM));
        float gap = walls.Width * GAP;
        Wind(middle - apart, gap, 0);
        Wind(middle + apart, gap, WOUND / 2);
        AddBow(m_Walls.PlaceAt(0, m_Walls.Measure(middle)[0] + gap * 2, middle), TapedWalls.GetWay(0), m_Half * 2);

        float RoomAt(float middle, float apart)
        {
            float[] low = walls.Measure(middle - apart), high = walls.Measure(middle + apart);
            return MathF.Min(low.Sum(), high.Sum()) < ALIKE * MathF.Max(low.Sum(), high.Sum()) ? 0 : MathF.Min(low.Min(), high.Min());
        }
    }

    /// <summary>Returns null until it has been made.</summary>
    /// <param name="shown">The building's model as it is now.</param>
    /// <param name="intact">The same without its damage.</param>
    public static Mesh? Of(Model shown, Model intact)
    {
        Task<Mesh> mesh = s_Known.TryGetValue(shown, out Task<Mesh>? known) ? known : Make(shown, intact);
        return mesh.IsCompletedSuccessfully ? mesh.Result : null;
    }

    /// <inheritdoc cref="Of"/>
    internal static Task<Mesh> Make(Model shown, Model intact) =>
        s_Known.GetValue(shown, shown => Task.Run(() => new TapeMesh(new TapedWalls(shown.Whole, intact)).Bake()));

    /// <summary>Adds one turn, whose edges lie against the walls on their own.</summary>
    private void Wind(float middle, float gap, float from)
    {
        float[] far = m_Walls.Measure(middle), low = m_Walls.Measure(middle - m_Half), high = m_Walls.Measure(middle + m_Half);
        Vector3[] places = [.. far.Select((distance, way) => Place(way, distance, 0))];
        int before = 0;
        for (int way = 0; way <= TapedWalls.WAYS; way++)
        {
            if (way > 0 && way < TapedWalls.WAYS && !IsCorner(places, before, way))
                continue;
            int here = way % TapedWalls.WAYS, next = (way + 1) % TapedWalls.WAYS, last = (way + TapedWalls.WAYS - 1) % TapedWalls.WAYS;
            Vector3 facing = Vector3.Normalize(Vector3.Cross(places[next] - places[last], Vector3.UnitY) with { Y = 0 });
            float lean = (Lean(high[here]) - Lean(low[here])) / (2 * m_Half);
            AddPair(Place(here, Lean(low[here]), -m_Half), Place(here, Lean(high[here]), m_Half), Vector3.Normalize(facing - Vector3.UnitY * lean),
                from + WOUND / 2 * way / TapedWalls.WAYS, 0, isFirst: way == 0);
            before = way;

            float Lean(float distance) => Math.Clamp(distance, MathF.Max(far[here] - m_Half, far[here] * .7f), far[here] + m_Half);
        }

        Vector3 Place(int way, float distance, float up) => m_Walls.PlaceAt(way, distance + gap, middle + up);
    }

    /// <summary>Whether the tape would leave the walls if it went straight on from the last corner to the place after this one.</summary>
    private static bool IsCorner(Vector3[] places, int before, int way)
    {
        Vector3 from = places[before], to = places[(way + 1) % places.Length];
        if (Vector3.Distance(from, to) > STEP)
            return true;
        for (int i = before + 1; i <= way; i++)
        {
            if (Maths.DistanceToLine(Util.Vector3To2(places[i]), Util.Vector3To2(from), Util.Vector3To2(to)) > MISS)
                return true;
        }

        return false;
    }

    /// <param name="size">The width of the tape.</param>
    private void AddBow(Vector3 middle, Vector3 facing, float size)
    {
        const int PARTS = 5;
        const float LOOP = 1.9f, TAIL = 2.6f, KNOT = .42f;
        Vector3 right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, facing));
        foreach (int side in BothSides)
        {
            for (int i = 0; i <= PARTS; i++)
            {
                float share = i / (float)PARTS, belly = MathF.Sin(MathF.Pow(share, .8f) * MathF.PI);
                float wide = size * (.16f + .5f * MathF.Sin(share * 2.3f));
                Vector3 loop = middle + right * (side * size * LOOP * share) + Vector3.UnitY * (size * .55f * share) + facing * (size * .7f * belly);
                Vector3 across = Vector3.Normalize(Vector3.UnitY - right * (side * .3f)) * wide * (i == PARTS ? .7f : 1);
                AddPair(loop - across, loop + across, Vector3.Normalize(facing + right * (side * (share - .4f)) + Vector3.UnitY * .3f), WOUND, 0, i == 0);
            }

            for (int i = 0; i <= PARTS; i++)
            {
                float share = i / (float)PARTS;
                Vector3 tail = middle + right * (side * size * (.2f + .8f * share)) - Vector3.UnitY * (size * TAIL * share)
                    + facing * (size * .25f * MathF.Sin(share * 4));
                Vector3 across = right * (size * .42f) + Vector3.UnitY * (side * size * .16f);
                AddPair(tail - across, tail + across, Vector3.Normalize(facing + Vector3.UnitY * (.5f * MathF.Cos(share * 4))), WOUND + .1f * share, share, i == 0);
            }
        }

        Vector3 knot = middle + facing * (size * .3f), half = Vector3.UnitY * (size * KNOT);
        for (int i = -1; i <= 1; i++)
        {
            Vector3 edge = knot + right * (i * size * KNOT) - facing * (i * i * size * .2f);
            AddPair(edge - half, edge + half, Vector3.Normalize(facing + right * i), WOUND, 0, i == -1);
        }
    }

    /// <summary>Goes on with the strip by a corner on each of its edges.</summary>
    private void AddPair(Vector3 low, Vector3 high, Vector3 facing, float along, float loose, bool isFirst)
    {
        int corner = m_Places.Count;
        m_Places.AddRange([low, high]);
        m_Normals.AddRange([facing, facing]);
        m_Uv.AddRange([new Vector2(along, -1), new Vector2(along, 1)]);
        m_Loose.AddRange([new Vector2(loose, 0), new Vector2(loose, 0)]);
        if (!isFirst)
            m_Triangles.AddRange([corner - 2, corner - 1, corner, corner, corner - 1, corner + 1]);
    }

    private Mesh Bake()
    {
        var mesh = new Mesh { Name = "Tape", Vertices = [.. m_Places], Normals = [.. m_Normals], Uv = [.. m_Uv], Uv2 = [.. m_Loose] };
        mesh.SetTriangles([.. m_Triangles]);
        mesh.Upload();
        return mesh;
    }
}
