namespace Ironvale.Game.Island;

/// <summary>
/// The flat mesh of the sea, divided into squares. Each square belongs to one of the <see cref="Waters"/>, which are its sub-meshes: surf and
/// ponds cost as much as all the rest of the water, and most of the sea has neither.
/// </summary>
internal static class SeaSheet
{
    private const int SQUARES = 22;

    /// <summary>With those beyond the texture, on both sides.</summary>
    private const int COLUMNS = SQUARES + 2;

    /// <summary>How far the sheet reaches beyond what the shore texture covers.</summary>
    private const float MARGIN = 90;

    /// <summary>How many pixels of the texture lie between those that are looked at, and what may differ there, in metres.</summary>
    private const int STEP = 3;
    private const float TOLERANCE = .8f;

    /// <summary>From these distances on, the shader does without surf, and without light on the bottom.</summary>
    private const float SURF = 3, OPEN = 8;

    /// <summary>From this distance on, the shader has no use for the distance.</summary>
    private const float FAR = 11;

    /// <summary>Returns a sheet that may have all that water can have anywhere.</summary>
    public static Mesh BuildWhole()
    {
        const float REACH = 150;
        var sheet = new Mesh
        {
            Vertices = [new(-REACH, 0, -REACH), new(REACH, 0, -REACH), new(-REACH, 0, REACH), new(REACH, 0, REACH)],
            Normals = [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
        };
        sheet.SetTriangles(Corners(0, 2));
        sheet.Upload();
        return sheet;
    }

    /// <param name="shore">From <see cref="ShoreTexture"/>, still readable: not drawn yet.</param>
    public static Mesh Build(Texture shore)
    {
        Vector4 area = ShoreTexture.GetArea();
        float[] east = [.. GetLines(area.X, 1 / area.Z)], north = [.. GetLines(area.Y, 1 / area.W)];
        var sheet = new Mesh
        {
            Vertices = [.. north.SelectMany(z => east.Select(x => new Vector3(x, 0, z)))],
            Normals = [.. Enumerable.Repeat(Vector3.UnitY, north.Length * east.Length)],
            SubMeshes = Enum.GetValues<Waters>().Length,
        };
        ILookup<Waters, int> squares = Enumerable.Range(0, COLUMNS * COLUMNS)
            .ToLookup(square => Find(shore, square % COLUMNS - 1, square / COLUMNS - 1));
        foreach (IGrouping<Waters, int> waters in squares)
            sheet.SetTriangles([.. waters.SelectMany(square => Corners(square + square / COLUMNS, east.Length))], (int)waters.Key);
        sheet.Upload();
        return sheet;
    }

    private static IEnumerable<float> GetLines(float from, float width) =>
        [from - MARGIN, .. Enumerable.Range(0, SQUARES + 1).Select(i => from + width * i / SQUARES), from + width + MARGIN];

    private static int[] Corners(int at, int columns) => [at, at + columns, at + columns + 1, at, at + columns + 1, at + 1];

    private static Waters Find(Texture shore, int column, int row)
    {
        // Beyond the texture, its outermost pixels repeat.
        (column, row) = (Math.Clamp(column, 0, SQUARES - 1), Math.Clamp(row, 0, SQUARES - 1));
        float nearest = float.PositiveInfinity;
        for (int y = shore.Height * row / SQUARES; y < shore.Height * (row + 1) / SQUARES; y += STEP)
        {
            for (int x = shore.Width * column / SQUARES; x < shore.Width * (column + 1) / SQUARES; x += STEP)
            {
                (float distance, bool isPond) = ShoreTexture.Read(shore, x, y);
                if (isPond)
                    return Waters.All;
                nearest = MathF.Min(nearest, distance);
            }
        }

        return nearest > FAR + TOLERANCE ? Waters.FarOut
            : nearest > OPEN + TOLERANCE ? Waters.Open
            : nearest > SURF + TOLERANCE ? Waters.PastSurf
            : Waters.Shore;
    }
}
