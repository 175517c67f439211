using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Paints a bank of mist as the map's viewer sees it from the south: billows of very different sizes, each before those to its north, small and low
/// towards the rim. For each point, it holds how light it is (red), how deep it lies within their outline (green), and how thick the haze is (blue).
/// </summary>
internal sealed class MistPaint
{
    /// <summary>Points of the picture for each metre.</summary>
    private const int FINENESS = 24;
    private const int WIDTH = (int)(MistCover.WIDTH * FINENESS), HEIGHT = (int)(MistCover.DEPTH * FINENESS);

    /// <summary>Metres for each unit of <see cref="Billows"/>.</summary>
    private const float UNIT = 2.4f;

    /// <summary>The sine and cosine of the angle at which the map is seen.</summary>
    private const float STEEP = .81f, FLAT = .59f;

    /// <summary>How far beyond the rim the last billows end.</summary>
    private const float FARTHEST = -2.3f;

    /// <summary>Billows are looked up by squares of this size, in metres; they reach a little beyond their radius.</summary>
    private const float TILE = 2, BLUR = .5f;

    /// <summary>Smaller billows on the upper side of each.</summary>
    private const int BUDS = 2;
    private const int TILES_ACROSS = (int)(MistCover.WIDTH / TILE), TILES_UP = (int)(MistCover.DEPTH / TILE);

    private static readonly Vector2 s_Corner = MistCover.PointAt(0);

    private readonly MistCover m_Cover;
    private readonly Billows[] m_Tiles =
        [.. Enumerable.Range(0, TILES_ACROSS * TILES_UP).Select(static _ => new Billows(new Vector3(-.45f, .8f, .42f), melt: .1f, crease: .06f))];

    private MistPaint(MistCover cover)
    {
        m_Cover = cover;
        Scatter(distance: 3.5f, least: 1.5f, most: 2.4f, from: 1.2f, to: 9);
        Scatter(distance: 2.5f, least: 1, most: 1.6f, from: .6f, to: 9);
        Scatter(distance: 1.25f, least: .65f, most: 1.1f, from: -.15f, to: 1.2f);
    }

    public static Texture Paint(MistCover cover)
    {
        var paint = new MistPaint(cover);
        var texture = new Texture(WIDTH, HEIGHT, name: "Mist") { Filter = TextureFilter.Mipmaps };
        Parallel.For(0, HEIGHT, y =>
        {
            for (int x = 0; x < WIDTH; x++)
                texture.SetPixel(x, y, paint.At(s_Corner + new Vector2(x + .5f, y + .5f) / FINENESS));
        });
        return texture;
    }

    /// <summary>Adds billows with a radius between two limits where the bank is so deep.</summary>
    private void Scatter(float distance, float least, float most, float from, float to)
    {
        int seed = (int)(distance * 100);
        for (int row = 0; row < MistCover.DEPTH / distance; row++)
        {
            for (int column = 0; column < MistCover.WIDTH / distance; column++)
            {
                float Chance(int kind) => ModelMaths.Chance(column + seed, row * 16 + kind);
                Vector2 place = s_Corner + new Vector2(column + (row & 1) * .5f + .6f * Chance(0), row + .6f * Chance(1)) * distance;
                float depth = m_Cover.At(place);
                if (depth < from || depth > to || depth < 0 && !m_Cover.IsSea(place))
                    continue;
                float radius = float.Lerp(least, most, Chance(2));
                Add(place, .45f * radius * (1 + Chance(3)), radius);
                for (int bud = 0; bud < BUDS; bud++)
                {
                    (float up, float aside) = MathF.SinCos((bud + Chance(4 + bud)) * MathF.PI / BUDS);
                    Add(place + new Vector2(aside * .8f, up * .45f) * radius, up * .5f * radius, radius * float.Lerp(.34f, .6f, Chance(4 + BUDS + bud)));
                }
            }
        }
    }

    private void Add(Vector2 place, float height, float radius)
    {
        var middle = new Vector3(place.X, place.Y * STEEP + height * FLAT, height * STEEP - place.Y * FLAT);
        Vector2 seat = new Vector2(middle.X, middle.Y / STEEP) - s_Corner, reach = new(radius + BLUR, (radius + BLUR) / STEEP);
        (int west, int south) = TileAt(seat - reach);
        (int east, int north) = TileAt(seat + reach);
        for (int row = south; row <= north; row++)
        {
            for (int column = west; column <= east; column++)
                m_Tiles[row * TILES_ACROSS + column].Add(middle / UNIT, radius / UNIT);
        }
    }

    private static (int Column, int Row) TileAt(Vector2 seat) =>
        (Math.Clamp((int)(seat.X / TILE), 0, TILES_ACROSS - 1), Math.Clamp((int)(seat.Y / TILE), 0, TILES_UP - 1));

    private Color At(Vector2 point)
    {
        const float NEAR = .4f, BULGE = .3f, FRAY = .25f, RAGGED = .5f;
        float deep = m_Cover.At(point);
        if (deep < FARTHEST)
            return Color.Clear;
        var ragged = new Vector2(Noise.Clouds(point.X, point.Y * 1.3f, 3) - .5f, Noise.Clouds(point.X + 40, point.Y * 1.3f, 3) - .5f);
        Vector2 frayed = point + ragged * FRAY;
        float haze = Maths.Smooth(-.6f, .1f, deep + ragged.X * RAGGED);
        (int column, int row) = TileAt(frayed - s_Corner);
        Vector2 slope = new(Rise(NEAR, 0) - Rise(-NEAR, 0), Rise(0, NEAR) - Rise(0, -NEAR));
        (float light, float depth, _) = m_Tiles[row * TILES_ACROSS + column]
            .At(new Vector2(frayed.X, frayed.Y * STEEP) / UNIT, Vector3.Normalize(new Vector3(-slope * BULGE, 1)));
        return new Color(light, depth, haze);

        float Rise(float x, float y) => m_Cover.At(point + new Vector2(x, y)) + 4 * Noise.At((point.X + x) * .3f, (point.Y + y) * .4f);
    }
}
