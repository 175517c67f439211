using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// A hole in a damaged building, as the player sees it: a fresh rim where it broke, charred beams, and the fire behind them. It lies on what is seen
/// there, like a painted sheet.
/// </summary>
internal sealed class Breach
{
    /// <summary>How strongly fire glows. The shader lets it flicker, and knows it by this.</summary>
    public const float FIRE = 1.1f;

    private const int CORNERS = 11;

    /// <summary>How far it lies in front of the building, and its beams in front of the fire, in metres.</summary>
    private const float LIFT = .2f, BEAM_LIFT = .26f;

    /// <summary>Share of the radius. Places further in front of or behind the middle belong to another part of the building.</summary>
    private const float DEEPEST = 1.1f;

    private static readonly Vector3 s_Break = Hex(0xCFA676), s_Char = Hex(0x2E2422), s_Ember = Hex(0x9C3018), s_Flame = Hex(0xF07A20),
        s_Heart = Hex(0xFFD470);

    private readonly SeenSurface m_Surface;
    private readonly Vector3 m_Middle, m_Rim;
    private readonly float m_Radius, m_Heat;
    private readonly int m_Seed;
    private readonly List<(Vector3 Place, Color Color, float Glow)> m_Corners = [];

    /// <param name="paint">The colour of the building there.</param>
    /// <param name="heat">From 0, a dark hole, to 1, a furnace.</param>
    public Breach(SeenSurface surface, Vector3 middle, Vector3 paint, float radius, float heat)
    {
        (m_Surface, m_Middle, m_Radius, m_Heat) = (surface, middle, radius, heat);
        m_Rim = Mix(paint, s_Break, .6f);
        m_Seed = (int)(middle.X * 50) + (int)(middle.Z * 50) * 977;
        Vector2[] outline = [.. Enumerable.Range(0, CORNERS).Select(GetCorner)];
        // The camera looks down on the lower edge, which therefore shows more of its thickness.
        Vector2[] hole = [.. outline.Select((corner, i) => corner * (.8f + .17f * Chance(i, m_Seed + 1)) + new Vector2(0, .05f * radius))];
        for (int i = 0; i < CORNERS; i++)
            AddSector(outline, hole, i, (i + 1) % CORNERS);
        AddBeams();
    }

    /// <summary>Three for each triangle.</summary>
    public IReadOnlyList<(Vector3 Place, Color Color, float Glow)> Corners => m_Corners;

    private Vector2 GetCorner(int i)
    {
        float angle = (i + .6f * Chance(i, m_Seed)) * MathF.Tau / CORNERS, reach = .66f + .4f * Chance(i, m_Seed + 2);
        var way = new Vector2(MathF.Cos(angle), MathF.Sin(angle) * .8f) * (reach * m_Radius);
        // It ends where the part of the building does.
        while (way.Length() > m_Radius * .2f && !IsNear(way * 1.15f))
            way *= .8f;
        return way;
    }

    private bool IsNear(Vector2 way) =>
        m_Surface.Find(m_Middle, way) is { } place && MathF.Abs(Vector3.Dot(place - m_Middle, GameView.TowardsCamera)) < m_Radius * DEEPEST;

    private void AddSector(Vector2[] outline, Vector2[] hole, int a, int b)
    {
        Vector2 heart = new(0, -.2f * m_Radius);
        (Vector2, Vector2) middle = (Vector2.Lerp(heart, hole[a], .55f), Vector2.Lerp(heart, hole[b], .55f));
        AddBand((outline[a], outline[b]), (hole[a], hole[b]), m_Rim, m_Rim * .75f, glow: 0);
        float glow = m_Heat > 0 ? FIRE : 0;
        Vector3 back = Mix(s_Char, s_Ember, m_Heat * .7f), fire = Mix(s_Char, s_Flame, m_Heat), core = Mix(s_Char, s_Heart, m_Heat);
        AddBand((hole[a], hole[b]), middle, back, fire, glow);
        AddBand(middle, (heart, heart), fire, core, glow);
    }

    private void AddBand((Vector2 A, Vector2 B) outer, (Vector2 A, Vector2 B) inner, Vector3 outside, Vector3 inside, float glow)
    {
        Add(outer.A, outside, glow);
        Add(outer.B, outside, glow);
        Add(inner.B, inside, glow);
        if (inner.A == inner.B)
            return;
        Add(outer.A, outside, glow);
        Add(inner.B, inside, glow);
        Add(inner.A, inside, glow);
    }

    /// <summary>A broken floor and two posts, which stand out against the fire.</summary>
    private void AddBeams()
    {
        float lean = .3f * (Chance(3, m_Seed) - .5f);
        AddBeam(new Vector2(-.62f, .08f - lean * .5f), new Vector2(.3f + lean, .1f + lean * .5f), .07f);
        AddBeam(new Vector2(-.3f, -.5f), new Vector2(-.26f + lean, .5f), .05f);
        AddBeam(new Vector2(.28f, -.46f), new Vector2(.3f - lean, .28f), .05f);
    }

    /// <summary>All as shares of the radius.</summary>
    private void AddBeam(Vector2 from, Vector2 to, float width)
    {
        Vector2 side = Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X)) * width;
        foreach (Vector2 corner in (ReadOnlySpan<Vector2>)[from - side, from + side, to + side, from - side, to + side, to - side * .2f])
            Add(corner * m_Radius, s_Char, glow: 0, BEAM_LIFT);
    }

    private void Add(Vector2 way, Vector3 color, float glow, float lift = LIFT)
    {
        Vector3 place = m_Surface.Find(m_Middle, way) ?? m_Middle;
        m_Corners.Add((place + GameView.TowardsCamera * lift, new Color(color.X, color.Y, color.Z), glow));
    }
}
