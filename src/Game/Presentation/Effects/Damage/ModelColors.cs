using System.Runtime.CompilerServices;

namespace Ironvale.Game;

/// <summary>
/// The colour that covers most of a model, and the most vivid one of the next ones, apart from its lights and the plate that it stands on.
/// </summary>
internal static class ModelColors
{
    /// <summary>Shades that differ by less than this, such as those of a painted gradient, are one colour.</summary>
    private const float SHADE = .12f;

    /// <summary>How many of the largest colours are compared.</summary>
    private const int COMPARED = 8;

    private static readonly ConditionalWeakTable<Model, Tuple<Color, Color>> s_Known = [];

    public static (Color Main, Color Other) Find(Model model)
    {
        Tuple<Color, Color> found = s_Known.GetValue(model, static model => Measure(model.Whole));
        return (found.Item1, found.Item2);
    }

    /// <summary>Returns the colours of a model without its lights, those that cover the most of it first.</summary>
    /// <param name="getWeight">Returns how much a face counts, from its middle.</param>
    public static IEnumerable<Vector3> Rank(Mesh mesh, Func<Vector3, float> getWeight)
    {
        var areas = new Dictionary<(int, int, int), (Vector3 Sum, float Area)>();
        foreach (int[] face in mesh.Triangles().Chunk(3))
        {
            Vector3 a = mesh.Vertices[face[0]], b = mesh.Vertices[face[1]], c = mesh.Vertices[face[2]];
            float area = mesh.Uv[face[0]].X > 0 ? 0 : Vector3.Cross(b - a, c - a).Length() * getWeight((a + b + c) / 3);
            if (area <= 0)
                continue;
            Color own = mesh.Colors[face[0]];
            var color = new Vector3(own.R, own.G, own.B);
            (int, int, int) shade = ((int)(color.X / SHADE), (int)(color.Y / SHADE), (int)(color.Z / SHADE));
            (Vector3 sum, float total) = areas.GetValueOrDefault(shade);
            areas[shade] = (sum + color * area, total + area);
        }

        return areas.Values.OrderByDescending(static shade => shade.Area).Select(static shade => shade.Sum / shade.Area);
    }

    private static Tuple<Color, Color> Measure(Mesh mesh)
    {
        Vector3[] largest = [.. Rank(mesh, static middle => middle.Y < BrokenFloor.DECK ? 0 : 1).Take(COMPARED)];
        return largest is [var first, ..]
            ? Tuple.Create(ToColor(first), ToColor(largest.Skip(1).DefaultIfEmpty(first).MaxBy(GetVividness)))
            : Tuple.Create(Color.White, Color.White);
    }

    private static float GetVividness(Vector3 color) =>
        MathF.Max(color.X, MathF.Max(color.Y, color.Z)) - MathF.Min(color.X, MathF.Min(color.Y, color.Z));

    private static Color ToColor(Vector3 color) => new(color.X, color.Y, color.Z);
}
