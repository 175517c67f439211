/*
 * Checks the shape, glow and colours of the models whose names start with "Ground_". They are
 * built once into a static list that the tests share and only read. Corners come in threes, one
 * face after the other, and the helpers for area and mean colour rely on this.
 */
using Ironvale.ContentBuild.Models;
using Ironvale.Engine;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Tests;

public sealed class SpellGroundTests
{
    private static readonly (string Name, List<Corner> Corners)[] s_Grounds =
    [
        .. from recipe in ModelCatalogue.All
        where recipe.Name.StartsWith("Ground_", StringComparison.Ordinal)
        select (recipe.Name, ModelCatalogue.Build(recipe).Corners),
    ];

    [Fact]
    public void What_spells_cover_the_ground_with_ends_at_their_rim_and_goes_before_they_are_over()
    {
        Assert.NotEmpty(s_Grounds);
        Assert.All(s_Grounds, static ground =>
        {
            // Only the outermost corner counts: it must lie about one unit from the middle,
            // measured flat along the ground.
            Assert.InRange(ground.Corners.Max(static corner => V(corner.Position.X, corner.Position.Z).Length()), .85f, 1.06f);
            // The lower bound stays below .02, the limit under which a face counts as lasting in
            // the test of the tint.
            Assert.All(ground.Corners, static corner => Assert.InRange(corner.Glow, .01f, .68f));
            // A normal of length one may lean by about 8 degrees at most.
            Assert.All(ground.Corners, static corner => Assert.True(corner.Normal.Y > .99f));
        });
    }

    [Fact]
    public void No_two_of_them_have_the_same_colour()
    {
        (string Name, Vector3 Color)[] colors = [.. s_Grounds.Select(static ground => (ground.Name, MeanOf(ground.Corners)))];

        // The slice starts behind i, so each pair is compared once and the last ground has nothing
        // left to compare.
        for (int i = 0; i < colors.Length; i++)
            Assert.All(colors[(i + 1)..], other => Assert.True(Vector3.Distance(other.Color, colors[i].Color) > .04f, $"{other.Name} and {colors[i].Name}"));
    }

    /// <summary>The tint is drawn below a fight as long as the spell works.</summary>
    [Fact]
    public void What_stays_of_them_is_painted_hardly_more_than_once_over_their_circle() => Assert.All(s_Grounds, static ground =>
        Assert.InRange(ground.Corners.Where(static corner => corner.Glow < .02f).Chunk(3).Sum(AreaOf), 0, 1.2f * MathF.PI));

    private static float AreaOf(Corner[] face) =>
        Vector3.Cross(face[1].Position - face[0].Position, face[2].Position - face[0].Position).Length() / 2;

    /// <summary>Each face counts as much as it covers.</summary>
    private static Vector3 MeanOf(List<Corner> corners)
    {
        (Vector3 Color, float Area)[] faces = [.. corners.Chunk(3).Select(static face => (face[0].Colour, AreaOf(face)))];
        // Dividing by the whole area makes this a weighted mean: a face of area 3 beside one of
        // area 1 gives three quarters of the colour.
        return faces.Aggregate(Vector3.Zero, static (sum, face) => sum + face.Color * face.Area) / faces.Sum(static face => face.Area);
    }
}
