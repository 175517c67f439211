/*
 * Turns a target rectangle and a texture region into triangles on the mesh that the caller passes
 * in, and keeps no state between calls. Nine-slices, tiles and straight fills become rectangles,
 * while a partial radial fill becomes a fan of triangles around the centre. Each piece also
 * carries its position within the whole target as fractions, next to its texture coordinates.
 */
namespace Ironvale.Engine;

/// <summary>Builds the geometry for each <see cref="ImageKind"/>.</summary>
internal static class ImageShapes
{
    private const int MAX_TILES = 4096;

    /// <summary>Nine-slice: the corners keep their size unless the rectangle is too small for them.</summary>
    /// <param name="mesh">Receives the triangles.</param>
    /// <param name="place">The rectangle to cover.</param>
    /// <param name="sprite">A sprite with borders.</param>
    /// <param name="color">Multiplied with the texture.</param>
    /// <param name="scale">Scales the borders, for rectangles not measured in canvas units.</param>
    public static void Slice(CanvasMesh mesh, Rect place, Sprite sprite, Color color, float scale = 1)
    {
        Vector4 border = sprite.Border * scale;
        // One factor shrinks all four borders, so corners keep their proportions. Borders of 30
        // and 30 in a width of 40 give 40 / 60, so each becomes 20 and the middle column vanishes.
        // The .001 avoids dividing by zero without borders.
        border *= MathF.Min(1, MathF.Min(place.Width / MathF.Max(border.X + border.Z, .001f), place.Height / MathF.Max(border.Y + border.W, .001f)));
        Span<float> x = [place.X, place.X + border.X, place.Right - border.Z, place.Right];
        Span<float> y = [place.Y, place.Y + border.Y, place.Top - border.W, place.Top];
        Vector2 unit = sprite.Uv.Size / sprite.Size;
        // Uses the unscaled border, because shrinking the corners on screen must not change which
        // part of the texture they show.
        Vector4 edge = sprite.Border * new Vector4(unit, unit.X, unit.Y);
        Span<float> u = [sprite.Uv.X, sprite.Uv.X + edge.X, sprite.Uv.Right - edge.Z, sprite.Uv.Right];
        Span<float> v = [sprite.Uv.Y, sprite.Uv.Y + edge.Y, sprite.Uv.Top - edge.W, sprite.Uv.Top];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                Rect part = Between(x, y, column, row);
                if (part.Width > .001f && part.Height > .001f)
                    mesh.Add(part, Between(u, v, column, row), color, Inside(part, place));
            }
        }
    }

    private static Rect Between(Span<float> x, Span<float> y, int column, int row) =>
        new(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);

    private static Rect Inside(Rect part, Rect whole) => new(
        (part.X - whole.X) / whole.Width, (part.Y - whole.Y) / whole.Height, part.Width / whole.Width, part.Height / whole.Height);

    public static void Tile(CanvasMesh mesh, Rect place, Sprite sprite, Color color)
    {
        // A step of at least one unit keeps the loops below advancing when the sprite has no size.
        Vector2 size = Vector2.Max(sprite.Size, Vector2.One);
        // Enlarges the tiles when too many would be needed. A 10 by 10 sprite on 1280 by 1280
        // needs 16384, so the size doubles to 20 and 4096 remain.
        if (place.Width / size.X * (place.Height / size.Y) > MAX_TILES)
            size *= MathF.Sqrt(place.Width / size.X * (place.Height / size.Y) / MAX_TILES);
        for (float y = place.Y; y < place.Top; y += size.Y)
        {
            for (float x = place.X; x < place.Right; x += size.X)
            {
                // The last column and row are cut at the edge, and their texture region by the
                // same share: width 100 with tiles of 40 ends in a tile of 20 that shows half the
                // sprite's width.
                Vector2 part = Vector2.Min(size, new Vector2(place.Right - x, place.Top - y));
                Vector2 uv = sprite.Uv.Size * part / size;
                var tile = new Rect(x, y, part.X, part.Y);
                mesh.Add(tile, new Rect(sprite.Uv.X, sprite.Uv.Y, uv.X, uv.Y), color, Inside(tile, place));
            }
        }
    }

    /// <summary>Adds the whole sprite, or its filled fraction.</summary>
    public static void Fill(CanvasMesh mesh, Rect place, Rect uv, Color color, float amount, FillFrom from)
    {
        if (amount <= 0)
            return;
        if (from == FillFrom.Radial && amount < 1)
        {
            Turn(mesh, place, uv, color, amount);
            return;
        }

        // Fractions of the whole, applied alike to place and texture so that the picture is cut,
        // not squeezed. An amount of .25 from the right gives x .75 and width .25. A complete
        // radial fill takes the default case.
        Rect part = from switch
        {
            FillFrom.Right => new Rect(1 - amount, 0, amount, 1),
            FillFrom.Bottom => new Rect(0, 0, 1, amount),
            FillFrom.Top => new Rect(0, 1 - amount, 1, amount),
            _ => new Rect(0, 0, amount, 1),
        };
        mesh.Add(Part(place, part), Part(uv, part), color, part);
    }

    private static Rect Part(Rect whole, Rect part) => new(
        whole.X + whole.Width * part.X, whole.Y + whole.Height * part.Y, whole.Width * part.Width, whole.Height * part.Height);

    /// <summary>A triangle fan around the centre, for radial fills.</summary>
    private static void Turn(CanvasMesh mesh, Rect place, Rect uv, Color color, float amount)
    {
        int middle = Corner(new Vector2(.5f)), last = Corner(new Vector2(.5f, 1));
        float end = amount * 8;
        // Odd eighths are the rectangle's corners, which the fan needs to follow the outline; even
        // ones lie on straight edges. An amount of .5 ends at 4, giving corners 1 and 3, then the
        // bottom centre. An end exactly on a corner is left to the closing call.
        for (int eighth = 1; eighth < end; eighth++)
        {
            if (eighth % 2 == 1)
                Next(EdgePoint(eighth));
        }

        Next(EdgePoint(end));

        void Next(Vector2 point)
        {
            int next = Corner(point);
            mesh.AddTriangle(middle, last, next);
            last = next;
        }

        int Corner(Vector2 share) => mesh.Add(new BatchVertex(
            new Vector3(place.Position + place.Size * share, 0), uv.Position + uv.Size * share, color.Packed, share));
    }

    /// <summary>The point on the edge of the unit square at a clockwise angle; 8 is a full turn.</summary>
    private static Vector2 EdgePoint(float eighths)
    {
        (float sine, float cosine) = MathF.SinCos(eighths * MathF.PI / 4);
        // Stretches the direction until its larger component is .5. One eighth has equal sine and
        // cosine and lands on the corner (1, 1); two eighths give (1, .5).
        float reach = .5f / MathF.Max(MathF.Abs(sine), MathF.Abs(cosine));
        return new Vector2(.5f + sine * reach, .5f + cosine * reach);
    }
}
