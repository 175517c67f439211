using System.Runtime.CompilerServices;
using static Ironvale.Engine.ModelMaths;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>
/// Cloth tape that ties up a building: two level turns that lie against its walls.
/// Its uv is the place along the whole tape, from 0 to 1, and across it, from -1 to 1.
/// </summary>
internal sealed class TapeMesh
{
    /// <summary>The tape's width as a share of the building's, and its limits in metres.</summary>
    private const float WIDTH = .11f, NARROWEST = .4f, WIDEST = .52f;

    /// <summary>The distance between the wall and the tape, as a share of the building's width.</summary>
    private const float GAP = .035f;

    /// <summary>How far from the middle of the building there must be walls on all sides, as a share of its width.</summary>
    private const float ROOM = .3f;

    /// <summary>The least length of the shorter turn as a share of the longer one: a tower isn't tied up together with the house below it.</summary>
    private const float ALIKE = .8f;

    /// <summary>How far its edges may lean inwards, as a share of half its width: on a round roof it would look like a patch.</summary>
    private const float STIFF = .35f;

    /// <summary>Metres after which the tape has another corner, and those by which it may miss the walls in between.</summary>
    private const float STEP = 1.3f, MISS = .04f;

    /// <summary>Where the middle between the turns may be, as shares of the height of the walls. The first one with walls on all sides is taken.</summary>
    private static readonly float[] s_Heights = [.6f, .5f, .4f, .7f, .3f, .2f, .55f, .45f, .65f, .35f, .25f];

    /// <summary>The distance of each turn from the middle between them, in widths of the tape. On low walls they lie upon each other.</summary>
    private static readonly float[] s_Apart = [.8f, .55f, 0];

    private static readonly ConditionalWeakTable<Model, Task<Mesh>> s_Known = [];

    private readonly TapedWalls m_Walls;
    private readonly float m_Half;
    private readonly List<Vector3> m_Places = [], m_Normals = [];
    private readonly List<Vector2> m_Uv = [];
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
        Wind(middle + apart, gap, .5f);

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
                from + .5f * way / TapedWalls.WAYS, isFirst: way == 0);
            before = way;

            float Lean(float distance) => Math.Clamp(distance, MathF.Max(far[here] - m_Half * STIFF, far[here] * .7f), far[here] + m_Half);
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

    /// <summary>Goes on with the strip by a corner on each of its edges.</summary>
    private void AddPair(Vector3 low, Vector3 high, Vector3 facing, float along, bool isFirst)
    {
        int corner = m_Places.Count;
        m_Places.AddRange([low, high]);
        m_Normals.AddRange([facing, facing]);
        m_Uv.AddRange([new Vector2(along, -1), new Vector2(along, 1)]);
        if (!isFirst)
            m_Triangles.AddRange([corner - 2, corner - 1, corner, corner, corner - 1, corner + 1]);
    }

    private Mesh Bake()
    {
        var mesh = new Mesh { Name = "Tape", Vertices = [.. m_Places], Normals = [.. m_Normals], Uv = [.. m_Uv] };
        mesh.SetTriangles([.. m_Triangles]);
        mesh.Upload();
        return mesh;
    }
}
