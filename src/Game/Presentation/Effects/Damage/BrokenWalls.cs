using static Ironvale.Engine.ModelMaths;

namespace Ironvale.Game;

/// <summary>
/// What stands of a building to the end of a battle: jagged walls at the far edges of its floor, where they hide nobody, or posts that lean. They are
/// low and sooty, so that they don't look like something to attack, and each ruin has its own of a few outlines.
/// </summary>
internal sealed class BrokenWalls
{
    /// <summary>Metres: the height for each metre of the building's, and the least and greatest one.</summary>
    private const float HEIGHT = .4f, LOWEST = .9f, HIGHEST = 1.45f;

    /// <summary>Metres: the width of a part of a wall between two steps of its edge, and how thick walls and posts are.</summary>
    private const float STEP = .46f, THICK = .25f, POST = .22f;

    /// <summary>How far from the middle the walls stand, as a share of half of the floor.</summary>
    private const float INSET = .76f;

    /// <summary>How far posts lean, as a share of their height.</summary>
    private const float LEANING = .16f;

    /// <summary>The shares of dust on them, and of soot at the ground and where they broke, and by how much parts of a wall differ.</summary>
    private const float DUSTY = .35f, SOOT = .6f, BURNT = .3f, SHADES = .16f;

    /// <summary>How many boards lie around it, their metres, and how far from the middle they are, as a share of half of the floor.</summary>
    private const int BOARDS = 2;
    private const float LONG = 1.1f, WIDE = .24f, FLAT = .13f, NEAREST = .8f, FURTHEST = 1.05f;

    private static readonly Vector3 s_Char = Hex(0x2E2A2A), s_Dust = Hex(0xA59A8A);

    /// <summary>
    /// From corner to corner, as shares of the way from the middle to the edges, with the heights of its parts. The far corner is at (1, 1).
    /// </summary>
    private static readonly (Vector2 From, Vector2 To, float[] Heights)[][] s_Walls =
    [
        [(V(1, 1), V(-.5f, 1), [1, .92f, .5f, .62f, .2f]), (V(1, 1), V(1, .1f), [.8f, .45f, .18f])],
        [(V(-1, 1), V(.35f, 1), [.62f, 1, .42f, .16f])],
        [(V(1, .9f), V(1, -.8f), [.35f, .95f, .4f, .85f, .3f])],
        [(V(1, 1), V(.4f, 1), [.7f, .3f])],
    ];

    private static readonly (Vector2 Foot, float Height)[][] s_Posts =
        [[(V(-1, .9f), .55f)], [(V(1, .95f), 1), (V(1, -.5f), .6f)], [(V(-.6f, 1), .9f)], [(V(-.9f, 1), .8f), (V(1, -.1f), 1), (V(1, -.95f), .5f)]];

    private readonly Vector3 m_Middle, m_Half;
    private readonly float m_Height;
    private readonly int m_Seed;

    /// <param name="plate">What the building stands on.</param>
    public BrokenWalls(Mesh intact, Bounds plate, int seed)
    {
        (m_Middle, m_Half, m_Seed) = (plate.Center with { Y = 0 }, plate.Size / 2 * INSET, seed);
        float top = intact.Bounds.Max.Y;
        m_Height = Math.Clamp(top * HEIGHT, LOWEST, HIGHEST);
        Vector3[] paints =
        [
            .. ModelColors.Rank(intact, middle => middle.Y < BrokenFloor.DECK ? 0 : middle.Y < top / 2 ? 1 : .3f).Take(2)
                .Select(static paint => Mix(paint, s_Dust, DUSTY)).DefaultIfEmpty(s_Char),
        ];
        int outline = seed % s_Walls.Length;
        foreach ((Vector2 from, Vector2 to, float[] heights) in s_Walls[outline])
            AddWall(At(from), At(to), heights, paints[0]);
        foreach ((Vector2 foot, float height) in s_Posts[outline])
            AddPost(At(foot), height * m_Height, paints[^1]);
        for (int i = 0; i < BOARDS; i++)
            AddBoard(i, paints[i % paints.Length]);
    }

    public List<RuinCorner[]> Faces { get; } = [];

    /// <summary>Every other ruin has the outline of another one as in a mirror.</summary>
    private Vector3 At(Vector2 place) => m_Middle + (m_Seed / s_Walls.Length % 2 == 0 ? V(place.X, 0, place.Y) : V(place.Y, 0, place.X)) * m_Half;

    private void AddWall(Vector3 from, Vector3 to, float[] heights, Vector3 paint)
    {
        Vector3 way = Vector3.Normalize(to - from), across = V(way.Z, 0, -way.X) * (THICK / 2);
        int count = Math.Max((int)MathF.Round(Vector3.Distance(from, to) / STEP), 2);
        for (int i = 0; i < count; i++)
        {
            Vector3 start = Vector3.Lerp(from, to, (float)i / count), end = Vector3.Lerp(from, to, (i + 1f) / count);
            float height = m_Height * heights[i * heights.Length / count], slope = .3f * (Chance(i, m_Seed) - .5f);
            AddBlock([start - across, end - across, end + across, start + across], Vector3.Zero, height * (1 - slope), height * (1 + slope),
                paint * (1 + SHADES * (Chance(m_Seed, i) - .5f)));
        }
    }

    private void AddPost(Vector3 foot, float height, Vector3 paint)
    {
        const float HALF = POST / 2;
        Vector3 lean = Around(360 * Chance(m_Seed, (int)(foot.X * 8)), LEANING * height);
        AddBlock([foot + V(-HALF, 0, -HALF), foot + V(HALF, 0, -HALF), foot + V(HALF, 0, HALF), foot + V(-HALF, 0, HALF)], lean,
            height, height * .85f, paint);
    }

    /// <summary>It has been thrown to the side of the camera, where no wall stands.</summary>
    private void AddBoard(int number, Vector3 paint)
    {
        float chance = Chance(number, m_Seed + 3), way = 150 + 150 * (number + chance) / BOARDS;
        Vector3 place = m_Middle + Around(way, MathF.Min(m_Half.X, m_Half.Z) / INSET * float.Lerp(NEAREST, FURTHEST, Chance(m_Seed, number + 7)));
        Vector3 along = Around(360 * chance, LONG * (.6f + .4f * chance) / 2), across = Vector3.Normalize(V(along.Z, 0, -along.X)) * (WIDE / 2);
        AddBlock([place - along - across, place + along - across, place + along + across, place - along + across], Vector3.Zero, FLAT, FLAT * 2, paint);
    }

    /// <param name="lean">By how much its top lies beside its foot.</param>
    /// <param name="start">The height of its first and last corners.</param>
    /// <param name="end">That of the others.</param>
    private void AddBlock(Vector3[] feet, Vector3 lean, float start, float end, Vector3 paint)
    {
        Vector3[] tops = [.. feet.Select((foot, i) => foot + lean + V(0, i is 0 or 3 ? start : end, 0))];
        Vector3 middle = (feet[0] + feet[2] + tops[0] + tops[2]) / 4, sooty = Mix(paint, s_Char, SOOT), burnt = Mix(paint, s_Char, BURNT);
        for (int i = 0; i < 4; i++)
        {
            int next = (i + 1) % 4;
            Vector3 outwards = (feet[i] + tops[next]) / 2 - middle;
            Faces.Add(RuinCorner.Face(feet[i], feet[next], tops[next], outwards, sooty, sooty, paint));
            Faces.Add(RuinCorner.Face(feet[i], tops[next], tops[i], outwards, sooty, paint, paint));
        }

        Faces.Add(RuinCorner.Face(tops[0], tops[1], tops[2], Vector3.UnitY, burnt, burnt, burnt));
        Faces.Add(RuinCorner.Face(tops[0], tops[2], tops[3], Vector3.UnitY, burnt, burnt, burnt));
    }
}
