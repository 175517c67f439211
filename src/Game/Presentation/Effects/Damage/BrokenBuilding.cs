using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// Breaks a building into a few large pieces, and finds out how they come to lie in front of its <see cref="Remnant"/>. Its top stays there, or its
/// gun, between its <see cref="BrokenWalls"/> and some stones; all else sinks into the ground.
/// </summary>
internal sealed class BrokenBuilding
{
    /// <summary>Metres above the ground, at most: soldiers that cross the ruin stand out above it.</summary>
    private const float HIGHEST = 1.15f, HIGHEST_MACHINE = .7f, HIGHEST_WALL = .5f, HIGHEST_FOOT = .32f;

    /// <summary>Shares of the building's width: solids that break, and those that are lost, also from machines.</summary>
    private const float LARGE = .42f, TINY = .3f, TINY_PART = .24f, TINY_ON_SLOW_DEVICES = .5f;

    /// <summary>How many times as high as wide a tower is, which keels over.</summary>
    private const float TOWER = 1.35f;

    /// <summary>Degrees by which roofs lean, at least, and by how much some do more: one that is nearly upright would look like a low building.</summary>
    private const float ASKEW = 34, ASKEW_MORE = 18;

    /// <summary>Degrees to each side by which parts come to lie turned, at most.</summary>
    private const float TURN = 38;

    /// <summary>Degrees by which what stays lies turned from one kind to the next, and those of the first kind.</summary>
    private const float NEXT_TURN = 42, FIRST_TURN = -63;

    /// <summary>The share of the paint that is charred, at the ground, by how much less with each metre above it, and by how much patches differ.</summary>
    private const float CHARRED = .8f, LIGHTER = .27f, PATCHES = .2f;

    /// <summary>
    /// The share of the paint that is charred at the ground on what stays, and the part of its height where that ends. One sees by its colours what
    /// stood there, and by its place on the ground that it is beaten.
    /// </summary>
    private const float SOOTY = .85f, CLEAN = .58f;

    /// <summary>The least share of the paint that is charred on a gun that stays: in its own colours, it would look like one that shoots.</summary>
    private const float CHARRED_GUN = .72f;

    /// <summary>How much of the building's width what stays may cover: the scorched ground shows around it.</summary>
    private const float TELLING = .72f;

    /// <summary>
    /// Where what stays of a large form is broken open, in its sizes from the middle towards the viewer: a tank that only leans would look whole.
    /// </summary>
    private const float OPEN = .14f;

    private static readonly Vector3 s_Char = Hex(0x37302D);

    /// <summary>On the ground, as the camera sees it.</summary>
    private static readonly Vector3 s_Away = V(GameView.Away.X, 0, GameView.Away.Y), s_Right = V(GameView.Away.Y, 0, -GameView.Away.X);

    private readonly Model m_Intact;
    private readonly ModelPieces m_Pieces;
    private readonly HashSet<int> m_Machine;
    private readonly Bounds m_Plate;
    private readonly float m_Width, m_Top;
    private readonly int m_Seed, m_Kind;

    /// <summary>To which side it falls.</summary>
    private readonly int m_Side;
    private readonly List<Fragment> m_Fragments = [];
    private readonly bool m_IsSimple, m_IsGun;

    /// <param name="kind">Changes how the same building breaks.</param>
    /// <param name="isSimple">Leaves out what is small, for slow devices.</param>
    public BrokenBuilding(Model intact, ModelPieces pieces, int kind, bool isSimple)
    {
        m_IsSimple = isSimple;
        m_Intact = intact;
        m_Pieces = pieces;
        m_Machine = MovingPart.Find(intact, pieces);
        m_Plate = Bounds.Of(intact.Whole.Vertices.Where(static place => place.Y < BrokenFloor.DECK));
        m_IsGun = m_Machine.Count > 0 && BuildingData.IsDefence(intact.Name);
        m_Width = MathF.Min(m_Plate.Size.X, m_Plate.Size.Z);
        m_Seed = intact.Name.Sum(static letter => letter) + kind;
        m_Kind = kind;
        m_Side = m_Seed % 2 == 0 ? 1 : -1;
        m_Top = intact.Whole.Bounds.Max.Y;
        Break();
    }

    public IReadOnlyList<Fragment> Fragments => m_Fragments;

    private void Break()
    {
        var solids = m_Intact.Whole.Triangles().Chunk(3).GroupBy(face => m_Pieces.Of(face[0])).ToList();
        List<RuinCorner[]> machine = [], left = [], right = [];
        List<List<RuinCorner[]>> top = [];
        float cut = float.Lerp(m_Plate.Max.Y, m_Top, m_IsGun ? 2 : m_Top > m_Width * TOWER ? .4f : .5f);
        foreach (IGrouping<int, int[]> solid in solids)
        {
            Bounds bounds = m_Pieces.BoundsOf(solid.Key);
            bool isMachine = m_Machine.Contains(solid.Key);
            if (bounds.Max.Y < BrokenFloor.DECK
                || bounds.Size.Length() < m_Width * (isMachine ? TINY_PART : m_IsSimple ? TINY_ON_SLOW_DEVICES : TINY))
                continue;
            List<RuinCorner[]> faces = [.. solid.Select(face => face.Select(GetCorner).ToArray())];
            if (isMachine)
                machine.AddRange(faces);
            else
                Divide(faces, bounds, cut, solid.Key, top, left, right);
        }

        bool isTower = m_Machine.Count == 0 && m_Top > m_Width * TOWER;
        float wall = m_IsGun ? HIGHEST_FOOT : HIGHEST_WALL;
        Lay([left], At(-.22f, .16f), -s_Right, 16, wall, .35f, .06f);
        Lay([right], At(.22f, .16f), s_Right, 20, wall, .5f, .1f);
        Vector3 front = At(m_Side * .06f, -.1f);
        if (isTower)
            Lay(top, front, s_Right * m_Side, 80, HIGHEST, .6f, .02f, stays: !m_IsGun);
        else
            Lay(top, front, s_Right * (m_Side * .6f) - s_Away, ASKEW + ASKEW_MORE * Chance(m_Seed, 5), HIGHEST, 1.3f, 0, stays: !m_IsGun);
        AddFloor();
        AddRemnant();
        AddWalls();
        Lay([machine], At(m_Side * .12f, -.2f), s_Right * m_Side - s_Away * .5f, 74, HIGHEST_MACHINE, 2, 0, stays: m_IsGun, tumbles: true);
    }

    /// <summary>A place on the ground, in widths of the building to the right and away from the camera.</summary>
    private Vector3 At(float right, float away) => (s_Right * right + s_Away * away) * m_Width;

    /// <summary>Large solids break; small ones go with the part in which they are.</summary>
    private void Divide(
        List<RuinCorner[]> faces, Bounds bounds, float cut, int seed, List<List<RuinCorner[]>> top, List<RuinCorner[]> left, List<RuinCorner[]> right)
    {
        Vector3 upwards = Vector3.Normalize(V(.5f * Chance(seed, 1) - .25f, 1, .5f * Chance(seed, 2) - .25f));
        Vector3 aside = Vector3.Normalize(s_Right + s_Away * (Chance(seed, 3) - .5f) + V(0, .3f * Chance(seed, 4), 0));
        var across = new Plane(upwards, -Vector3.Dot(upwards, V(0, cut, 0)));
        var along = new Plane(aside, -Vector3.Dot(aside, V(0, cut * .5f, 0)));
        if (bounds.Size.Length() < m_Width * LARGE)
        {
            if (Plane.DotCoordinate(across, bounds.Center) > 0)
                top.Add(faces);
            else
                (Plane.DotCoordinate(along, bounds.Center) > 0 ? right : left).AddRange(faces);
            return;
        }

        (List<RuinCorner[]> below, List<RuinCorner[]> above) = SolidCut.Cut(faces, across);
        (List<RuinCorner[]> before, List<RuinCorner[]> beyond) = SolidCut.Cut(below, along);
        top.Add(above);
        left.AddRange(before);
        right.AddRange(beyond);
    }

    /// <summary>Tips a part over, and sinks it into the ground as far as it is too high.</summary>
    /// <param name="to">The middle of the place where it comes to lie.</param>
    /// <param name="way">The direction in which it tips over, by so many degrees.</param>
    /// <param name="stays">Whether it tells what stood here, when the others have sunk.</param>
    private void Lay(List<List<RuinCorner[]>> solids, Vector3 to, Vector3 way, float degrees, float highest, float toss, float delay,
        bool stays = false, bool tumbles = false)
    {
        List<RuinCorner[]> faces = [.. solids.SelectMany(static solid => solid)];
        if (faces.Count == 0)
            return;
        Vector3 center = Bounds.Of(faces.SelectMany(static face => face).Select(static corner => corner.Place)).Center;
        Vector3 axis = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
        Quaternion turn = Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees))
            * Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(TURN * (2 * Chance(m_Seed, faces.Count) - 1)));
        if (stays)
            turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(FIRST_TURN + NEXT_TURN * m_Kind)) * turn;
        if (stays && !tumbles)
            faces = [.. solids.SelectMany(solid => BreakOpen(solid, turn))];
        var lying = Bounds.Of(faces.SelectMany(static face => face).Select(corner => Vector3.Transform(corner.Place - center, turn)));
        float scale = MathF.Min(1, m_Width * (stays ? TELLING : .98f) / MathF.Max(lying.Size.X, lying.Size.Z));
        float height = MathF.Min(-lying.Min.Y * scale - .06f, highest - lying.Max.Y * scale);
        Vector3 end = KeepOnPlate(to, lying, scale);
        List<RuinCorner[]> burnt = [.. faces.Select(face => face.Select(corner =>
            Burn(corner, height + Vector3.Transform(corner.Place - center, turn).Y * scale, stays ? highest * CLEAN : null)).ToArray())];
        m_Fragments.Add(new Fragment(burnt, center, end with { Y = height }, turn, scale, toss, delay, tumbles) { IsClear = stays, Stays = stays });
    }

    /// <summary>Cuts off the side of a large solid that would be seen when it lies, so that one looks into it.</summary>
    private List<RuinCorner[]> BreakOpen(List<RuinCorner[]> solid, Quaternion turn)
    {
        if (solid.Count == 0)
            return solid;
        var bounds = Bounds.Of(solid.SelectMany(static face => face).Select(static corner => corner.Place));
        if (bounds.Size.Length() < m_Width * LARGE)
            return solid;
        Vector3 towards = Vector3.Normalize(s_Right * (m_Side * .9f) - s_Away * .7f + V(0, .6f, 0));
        Vector3 normal = Vector3.Transform(towards, Quaternion.Inverse(turn));
        float reach = Vector3.Dot(Vector3.Abs(normal), bounds.Size);
        return SolidCut.Cut(solid, new Plane(normal, -Vector3.Dot(normal, bounds.Center) - OPEN * reach)).Before;
    }

    /// <summary>Returns where a part comes to lie so that nothing of it is beyond the building's cells.</summary>
    private Vector3 KeepOnPlate(Vector3 to, Bounds lying, float scale)
    {
        Vector3 room = Vector3.Max((m_Plate.Size - lying.Size * scale) / 2, Vector3.Zero);
        return Vector3.Clamp(to, -room, room) - lying.Center * scale;
    }

    /// <summary>Blocks of the plate are pushed up.</summary>
    private void AddFloor()
    {
        const float RISE = .5f;
        Vector3 middle = m_Plate.Center with { Y = 0 };
        List<RuinCorner[]> faces = [.. RuinMesh.Convert(BrokenFloor.Build(m_Intact.Whole, m_Plate, m_Seed))];
        m_Fragments.Add(new Fragment(faces, middle, middle, Quaternion.Identity, 1, 0, 0)
        {
            Start = middle - Vector3.UnitY * RISE, Stays = true,
        });
    }

    private void AddRemnant()
    {
        const int FORMS = 3, SIMPLE_FORMS = 1;
        Vector3 middle = m_Plate.Center with { Y = 0 };
        bool isBare = m_IsSimple || m_IsGun;
        List<RuinCorner[]> faces = new Remnant(m_Intact, m_Pieces, m_Plate, m_Seed)
            .Build(m_Machine, isBare ? SIMPLE_FORMS : FORMS, hasRoof: !isBare);
        m_Fragments.Add(new Fragment(faces, middle, middle, Quaternion.Identity, 1, 0, 0) { IsClear = true });
    }

    private void AddWalls()
    {
        Vector3 middle = m_Plate.Center with { Y = 0 };
        m_Fragments.Add(new Fragment(new BrokenWalls(m_Intact.Whole, m_Plate, m_Seed).Faces, middle, middle, Quaternion.Identity, 1, 0, 0)
        {
            IsClear = true, Stays = true,
        });
    }

    private RuinCorner GetCorner(int source)
    {
        Mesh mesh = m_Intact.Whole;
        Color own = mesh.Colors[source];
        Vector3 color = V(own.R, own.G, own.B);
        // Nothing is lit any more.
        return new RuinCorner(mesh.Vertices[source], mesh.Uv[source].X > 0 ? Mix(color, s_Char, .7f) : color, MathF.Max(own.A, .55f));
    }

    /// <param name="height">Metres above the ground where it comes to lie.</param>
    /// <param name="clean">The height from which on it keeps its colours, if any.</param>
    private RuinCorner Burn(RuinCorner corner, float height, float? clean)
    {
        if (clean is { } end)
            return corner with { Paint = Mix(corner.Paint, s_Char, MathF.Max(SOOTY * Maths.Smooth(end, 0, height), m_IsGun ? CHARRED_GUN : 0)) };
        Vector3 place = corner.Place;
        float blotch = Chance((int)MathF.Round(place.X * 1.6f) + m_Seed, (int)MathF.Round((place.Z + place.Y) * 1.6f));
        float charred = CHARRED - LIGHTER * MathF.Max(height, 0) + PATCHES * (2 * blotch - 1);
        return corner with { Paint = Mix(corner.Paint, s_Char, Math.Clamp(charred, 0, 1)) };
    }
}
