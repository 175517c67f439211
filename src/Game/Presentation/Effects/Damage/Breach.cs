using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// A hole in a damaged building: a torn rim, the thickness of the wall, charred beams, and the dark or the fire behind them. It is cut out
/// of copies of the building's own faces, so it can neither float nor reach beyond them.
/// </summary>
internal sealed class Breach
{
    /// <summary>How strongly fire glows. The shader lets it flicker, and knows it by this.</summary>
    public const float FIRE = 1.1f;

    /// <summary>How far it lies in front of the building, in metres, and each further layer of it.</summary>
    public const float LIFT = .03f, LAYER = .02f;

    /// <summary>Holes of a smaller radius aren't seen, in metres.</summary>
    private const float LEAST = .3f;

    private const int CORNERS = 9;

    /// <summary>As shares of the radius: how thick the wall is, and how much higher or lower its faces may be.</summary>
    private const float THICKNESS = .34f, DEPTH = .55f;

    /// <summary>
    /// Faces with a smaller share of its area stay as they are, like rafters in it, and such pieces of it are left out: each costs time in every frame.
    /// </summary>
    private const float DETAIL = .1f, SCRAP = .006f;

    /// <summary>Faces turned further away than this, as a cosine, belong to another side of the building.</summary>
    private const float SAME_SIDE = .3f;

    /// <summary>What is inside glows a little: no light falls on what does, so it stays dark.</summary>
    private const float UNLIT = .3f;

    private static readonly Vector3 s_Break = Hex(0xD9B184), s_Char = Hex(0x2E2422), s_Dark = Hex(0x33241F), s_Ember = Hex(0x9C3018),
        s_Flame = Hex(0xF07A20), s_Heart = Hex(0xFFD470);

    private readonly Mesh m_Mesh;
    private readonly Vector3 m_Middle, m_Normal, m_Right, m_Up, m_Rim;
    private readonly float m_Heat, m_Scrap;
    private readonly int m_Seed;
    private readonly List<int[]> m_Faces = [];
    private readonly List<BreachCorner> m_Corners = [];

    /// <param name="wound">Its middle.</param>
    /// <param name="heat">From 0, a dark hole, to 1, a furnace.</param>
    public Breach(Mesh mesh, SurfacePoint wound, float radius, float heat)
    {
        (m_Mesh, m_Middle, m_Heat, m_Scrap) = (mesh, wound.On(mesh), heat, radius * radius * SCRAP);
        m_Normal = NormalOf([wound.A, wound.B, wound.C]);
        m_Right = Vector3.Normalize(Vector3.Cross(GameView.TowardsCamera, Vector3.UnitY));
        m_Up = Vector3.Normalize(Vector3.Cross(m_Right, m_Normal));
        m_Right = Vector3.Cross(m_Normal, m_Up);
        Color own = mesh.Colors[wound.A];
        m_Rim = Mix(V(own.R, own.G, own.B), s_Break, .65f);
        m_Seed = (int)(m_Middle.X * 50) + (int)(m_Middle.Z * 50) * 977;
        m_Faces = [.. mesh.Triangles().Chunk(3).Where(face => IsNear(face, radius))];
        m_Faces = [.. m_Faces.Where(face => !IsHidden(face))];
        Vector2[] outline = [.. Enumerable.Range(0, CORNERS).Select(corner => FindCorner(corner, radius))];
        float reach = outline.Average(static corner => corner.Length());
        if (reach > LEAST)
            Open(outline, reach);
    }

    /// <summary>Three for each triangle.</summary>
    public IReadOnlyList<BreachCorner> Corners => m_Corners;

    private Vector3 NormalOf(int[] face)
    {
        Vector3 a = m_Mesh.Vertices[face[0]];
        Vector3 normal = Vector3.Normalize(Vector3.Cross(m_Mesh.Vertices[face[1]] - a, m_Mesh.Vertices[face[2]] - a));
        return Vector3.Dot(normal, m_Mesh.Normals[face[0]]) < 0 ? -normal : normal;
    }

    /// <summary>Whether a face is on the same side of the building, and not far from the hole.</summary>
    private bool IsNear(int[] face, float radius)
    {
        Vector3 normal = NormalOf(face);
        if (!(Vector3.Dot(normal, m_Normal) > SAME_SIDE) || Vector3.Dot(normal, GameView.TowardsCamera) < 0)
            return false;
        var bounds = Bounds.Of(face.Select(corner => Flatten(m_Mesh.Vertices[corner])));
        Vector3 reach = V(radius, radius, radius * DEPTH);
        Vector2 a = On(face[0]);
        if (MathF.Abs(Cross(On(face[1]) - a, On(face[2]) - a)) < radius * radius * DETAIL)
            return false;
        Vector3 shared = Vector3.Min(bounds.Max, reach) - Vector3.Max(bounds.Min, -reach);
        return MathF.Min(shared.X, MathF.Min(shared.Y, shared.Z)) >= 0;
    }

    /// <summary>Whether a single other face lies over all of it.</summary>
    private bool IsHidden(int[] face)
    {
        const float GAP = .02f;
        Vector3[] corners = [.. face.Select(corner => Flatten(m_Mesh.Vertices[corner]))];
        return m_Faces.Exists(other => other != face && Array.TrueForAll(corners, corner =>
        {
            Vector2 place = V(corner.X, corner.Y);
            Vector2[] above = [On(other[0]), On(other[1]), On(other[2])];
            Vector3 weights = Weigh(place, above, Cross(above[1] - above[0], above[2] - above[0]));
            return MathF.Min(weights.X, MathF.Min(weights.Y, weights.Z)) >= -.01f
                && Enumerable.Range(0, 3).Sum(i => Flatten(m_Mesh.Vertices[other[i]]).Z * weights[i]) > corner.Z + GAP;
        }));
    }

    /// <summary>To the right, upwards, and out of the wall.</summary>
    private Vector3 Flatten(Vector3 place) =>
        V(Vector3.Dot(place - m_Middle, m_Right), Vector3.Dot(place - m_Middle, m_Up), Vector3.Dot(place - m_Middle, m_Normal));

    /// <summary>Alternately far out and near. It ends where its side of the building does.</summary>
    private Vector2 FindCorner(int corner, float radius)
    {
        float angle = (corner + .6f * Chance(corner, m_Seed)) * MathF.Tau / CORNERS;
        float reach = (corner % 2 == 0 ? .84f : .62f) + .2f * Chance(corner, m_Seed + 2);
        Vector2 way = V(MathF.Cos(angle), MathF.Sin(angle)) * (reach * radius);
        for (float share = .2f; share <= 1; share += .1f)
        {
            if (!m_Faces.Exists(face => Covers(face, way * share)))
                return way * (share - .2f);
        }

        return way;
    }

    private bool Covers(int[] face, Vector2 place)
    {
        Vector2 a = On(face[0]), b = On(face[1]), c = On(face[2]);
        float first = Cross(b - a, place - a), second = Cross(c - b, place - b), third = Cross(a - c, place - c);
        return first >= 0 == second >= 0 && second >= 0 == third >= 0;
    }

    private Vector2 On(int vertex) => Flatten(m_Mesh.Vertices[vertex]) is var place ? V(place.X, place.Y) : default;

    private void Open(Vector2[] outline, float reach)
    {
        // The player looks into it from above, and so sees the thickness of the wall at the side that is away from him.
        Vector3 seen = GameView.TowardsCamera / MathF.Max(Vector3.Dot(GameView.TowardsCamera, m_Normal), .45f) - m_Normal;
        Vector2 shift = V(Vector3.Dot(seen, m_Right), Vector3.Dot(seen, m_Up)) * (THICKNESS * reach);
        Vector2[] hole = [.. outline.Select((corner, i) => corner * (.8f + .12f * Chance(i, m_Seed + 1)))];
        Vector2[] floor = [.. hole.Select(corner =>
            corner * Math.Clamp(.93f + Vector2.Dot(corner, shift) / MathF.Max(corner.LengthSquared(), .01f), .3f, .95f))];
        float glow = m_Heat > 0 ? FIRE : UNLIT;
        Tone rim = new(m_Rim * .9f, 0), singed = new(Mix(m_Rim, s_Char, .45f), 0);
        Tone wall = new(Mix(m_Rim, s_Char, .55f), 0), deep = new(Mix(m_Rim, s_Char, .85f), 0);
        Tone back = new(Mix(s_Dark, s_Ember, m_Heat), glow), fire = new(Mix(s_Dark * .7f, Mix(s_Flame, s_Heart, m_Heat), m_Heat), glow);
        for (int i = 0; i < CORNERS; i++)
        {
            int next = (i + 1) % CORNERS;
            AddBand((outline[i], outline[next]), (hole[i], hole[next]), rim, singed);
            AddBand((hole[i], hole[next]), (floor[i], floor[next]), wall, deep);
            Add([floor[i], floor[next], shift * .5f], [back, back, fire], 0);
        }

        AddBeam(hole[1], hole[6], .12f * reach);
        AddBeam(hole[4], hole[8], .1f * reach);
        for (int i = 0; i < CORNERS; i += 2)
            AddSplinter(outline[i], hole[(i + 1) % CORNERS], .1f * reach);
    }

    private void AddBand((Vector2 A, Vector2 B) outer, (Vector2 A, Vector2 B) inner, Tone outside, Tone inside)
    {
        Add([outer.A, outer.B, inner.B], [outside, outside, inside], 0);
        Add([outer.A, inner.B, inner.A], [outside, inside, inside], 0);
    }

    /// <summary>What held the wall or the roof. Its end has broken off.</summary>
    private void AddBeam(Vector2 from, Vector2 to, float width)
    {
        Vector2 side = Vector2.Normalize(V(from.Y - to.Y, to.X - from.X)) * width;
        Tone light = new(Mix(m_Rim, s_Char, .45f + .5f * m_Heat), 0), dark = new(Mix(m_Rim, s_Char, .8f + .2f * m_Heat), 0);
        Add([from - side, from + side, to], [light, dark, dark], 1);
    }

    /// <summary>A torn board at the rim that points into the hole.</summary>
    private void AddSplinter(Vector2 rim, Vector2 beside, float width)
    {
        Vector2 side = Vector2.Normalize(V(-rim.Y, rim.X)) * width;
        Tone pale = new(m_Rim * 1.05f, 0), singed = new(Mix(m_Rim, s_Char, .4f), 0);
        Add([rim * .96f - side, rim * .96f + side, Vector2.Lerp(rim, beside, .3f) * .46f], [pale, pale, singed], 2);
    }

    /// <summary>Paints a triangle on all faces below it.</summary>
    private void Add(Vector2[] places, Tone[] tones, int layer)
    {
        float area = Cross(places[1] - places[0], places[2] - places[0]);
        if (!(MathF.Abs(area) > 1e-4f))
            return;
        foreach (int[] face in m_Faces)
        {
            Vector2[] corners = [On(face[0]), On(face[1]), On(face[2])];
            float size = Cross(corners[1] - corners[0], corners[2] - corners[0]);
            if (MathF.Abs(size) < 1e-6f)
                continue;
            List<Vector2> shared = [.. places];
            for (int i = 0; i < 3 && shared.Count > 2; i++)
                shared = Clip(shared, corners[i], corners[(i + 1) % 3], MathF.Sign(size));
            if (shared.Count < 3 || AreaOf(shared) < m_Scrap)
                continue;
            BreachCorner[] painted = [.. shared.Select(place => Paint(face, Weigh(place, corners, size), tones, Weigh(place, places, area), layer))];
            for (int i = 2; i < painted.Length; i++)
                AddFace(painted[0], painted[i - 1], painted[i]);
        }
    }

    private void AddFace(BreachCorner a, BreachCorner b, BreachCorner c)
    {
        bool isSeen = Vector3.Dot(Vector3.Cross(b.Place - a.Place, c.Place - a.Place), GameView.TowardsCamera) > 0;
        m_Corners.AddRange(isSeen ? [a, b, c] : [b, a, c]);
    }

    private static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    private static float AreaOf(List<Vector2> shape) =>
        MathF.Abs(Enumerable.Range(0, shape.Count).Sum(i => Cross(shape[i], shape[(i + 1) % shape.Count]))) / 2;

    private static Vector3 Weigh(Vector2 place, Vector2[] corners, float area) =>
        V(Cross(corners[1] - place, corners[2] - place), Cross(corners[2] - place, corners[0] - place), Cross(corners[0] - place, corners[1] - place)) / area;

    /// <summary>Returns the part of a convex shape on one side of a line.</summary>
    private static List<Vector2> Clip(List<Vector2> shape, Vector2 from, Vector2 to, int side)
    {
        List<Vector2> left = [];
        for (int i = 0; i < shape.Count; i++)
        {
            Vector2 place = shape[i], next = shape[(i + 1) % shape.Count];
            float here = Cross(to - from, place - from) * side, there = Cross(to - from, next - from) * side;
            if (here >= 0)
                left.Add(place);
            if (here >= 0 != there >= 0)
                left.Add(Vector2.Lerp(place, next, here / (here - there)));
        }

        return left;
    }

    private BreachCorner Paint(int[] face, Vector3 onFace, Tone[] tones, Vector3 onShape, int layer)
    {
        Vector3 place = Vector3.Zero, normal = Vector3.Zero, paint = Vector3.Zero;
        float open = 0;
        for (int i = 0; i < 3; i++)
        {
            place += m_Mesh.Vertices[face[i]] * onFace[i];
            normal += m_Mesh.Normals[face[i]] * onFace[i];
            open += m_Mesh.Colors[face[i]].A * onFace[i];
            paint += tones[i].Paint * onShape[i];
        }

        return new BreachCorner(place + GameView.TowardsCamera * (LIFT + LAYER * layer), normal, new Color(paint.X, paint.Y, paint.Z, open),
            tones[0].Glow, m_Mesh.Uv2[face[0]]);
    }

    private readonly record struct Tone(Vector3 Paint, float Glow);
}
