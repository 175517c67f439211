using Ironvale.ContentBuild.Models.Cast;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Gives things and buildings the looks of what one sees from nearby: smooth curves, round edges where the paint is worn, and the marks of what they
/// are made of.
/// </summary>
internal static class Finish
{
    /// <summary>The least width of worn edges, as a share of the model's diagonal.</summary>
    private const float EDGE = .007f;

    /// <summary>How much lighter they are, and how far their light turns away from the face.</summary>
    private const float WORN = 1.16f, BENT = .97f;

    /// <summary>Corners closer than half a millimetre are one.</summary>
    private const float SAME = .0005f;

    /// <summary>The same model for its pictures.</summary>
    public static ModelRecipe Of(ModelRecipe recipe)
    {
        Vector3[] places = [.. ModelCatalogue.Build(recipe).Corners.Select(static corner => corner.Position)];
        float size = Vector3.Distance(places.Aggregate(Vector3.Min), places.Aggregate(Vector3.Max));
        return recipe with { Detail = CastModels.CLOSE_DETAIL, NeverTurns = false, Build = m => Build(m, recipe.Build, size * EDGE) };
    }

    /// <param name="edge"><inheritdoc cref="MeshBuilder.Worked" path="/param"/></param>
    public static void Build(MeshBuilder m, Action<MeshBuilder> build, float edge)
    {
        using (m.Worked(edge))
            build(m);
        int[] pieces = FindPieces(m);
        Dictionary<int, Fabric> fibres = Enumerable.Range(0, pieces.Length).GroupBy(i => pieces[i])
            .ToDictionary(static piece => piece.Key, piece => FindFibres(m, piece));
        for (int i = 0; i < pieces.Length; i++)
        {
            Corner corner = m.Corners[i];
            if (corner.Glow > 0)
                continue;
            Fabric fabric = Fabrics.Find(corner.Livery) ?? Weathering.GetFabric(corner);
            m.Corners[i] = corner with
            {
                Livery = Fabrics.GetLivery(fabric == Fabric.WoodAcross ? fibres[pieces[i]] : fabric),
                Colour = corner.Colour * (IsEdge(m, i) ? WORN : 1),
            };
        }
    }

    private static bool IsEdge(MeshBuilder m, int corner)
    {
        int first = corner / 3 * 3;
        Vector3 a = m.Corners[first].Position, b = m.Corners[first + 1].Position, c = m.Corners[first + 2].Position;
        Vector3 face = Vector3.Normalize(Vector3.Cross(b - a, c - a));
        return Enumerable.Range(first, 3).All(i => Vector3.Dot(m.Corners[i].Normal, face) < BENT);
    }

    /// <summary>Wood is cut along its fibres, so they run along the longest side of each piece.</summary>
    private static Fabric FindFibres(MeshBuilder m, IEnumerable<int> piece)
    {
        Vector3[] places = [.. piece.Select(i => m.Corners[i].Position)];
        Vector3 size = places.Aggregate(Vector3.Max) - places.Aggregate(Vector3.Min);
        return size.X >= size.Y && size.X >= size.Z ? Fabric.WoodAcross : size.Y >= size.Z ? Fabric.WoodUp : Fabric.WoodBack;
    }

    /// <summary>Returns for each corner the number of its piece: faces that share a corner belong together.</summary>
    private static int[] FindPieces(MeshBuilder m)
    {
        var pieces = new int[m.Corners.Count];
        var parents = new List<int>();
        var known = new Dictionary<(int, int, int, int), int>();
        int Find(int piece)
        {
            while (parents[piece] != piece)
                piece = parents[piece] = parents[parents[piece]];
            return piece;
        }

        for (int i = 0; i < pieces.Length; i++)
        {
            Vector3 place = m.Corners[i].Position / SAME;
            var key = (m.Corners[i].Joint, (int)MathF.Round(place.X), (int)MathF.Round(place.Y), (int)MathF.Round(place.Z));
            if (!known.TryGetValue(key, out int piece))
            {
                piece = known[key] = parents.Count;
                parents.Add(piece);
            }

            pieces[i] = piece;
            if (i % 3 > 0)
                parents[Find(piece)] = Find(pieces[i - 1]);
        }

        return [.. pieces.Select(Find)];
    }
}
