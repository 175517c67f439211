using System.Runtime.CompilerServices;

namespace Ironvale.Game;

/// <summary>The two colours that cover most of a model, apart from its lights and the plate that it stands on.</summary>
internal static class ModelColors
{
    /// <summary>Shades that differ by less than this, such as those of a painted gradient, are one colour.</summary>
    private const float SHADE = .12f;

    private static readonly ConditionalWeakTable<Model, Tuple<Color, Color>> s_Known = [];

    public static (Color Main, Color Other) Find(Model model)
    {
        Tuple<Color, Color> found = s_Known.GetValue(model, static model => Measure(model.Whole));
        return (found.Item1, found.Item2);
    }

    private static Tuple<Color, Color> Measure(Mesh mesh)
    {
        var areas = new Dictionary<(int, int, int), (Vector3 Sum, float Area)>();
        foreach (int[] face in mesh.Triangles().Chunk(3))
        {
            if (mesh.Uv[face[0]].X > 0 || mesh.Vertices[face[0]].Y < BrokenFloor.DECK)
                continue;
            Vector3 a = mesh.Vertices[face[0]], b = mesh.Vertices[face[1]], c = mesh.Vertices[face[2]];
            float area = Vector3.Cross(b - a, c - a).Length();
            Color own = mesh.Colors[face[0]];
            var color = new Vector3(own.R, own.G, own.B);
            (int, int, int) shade = ((int)(color.X / SHADE), (int)(color.Y / SHADE), (int)(color.Z / SHADE));
            (Vector3 sum, float total) = areas.GetValueOrDefault(shade);
            areas[shade] = (sum + color * area, total + area);
        }

        Color[] largest = [.. areas.Values.OrderByDescending(static shade => shade.Area).Take(2).Select(static shade => ToColor(shade.Sum / shade.Area))];
        return largest is [var first, ..] ? Tuple.Create(first, largest[^1]) : Tuple.Create(Color.White, Color.White);
    }

    private static Color ToColor(Vector3 color) => new(color.X, color.Y, color.Z);
}
