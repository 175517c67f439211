using Ironvale.ContentBuild.Data;
using Ironvale.Game.Island;

namespace Ironvale.ContentBuild.Checks;

/// <summary>No ground has the hue of water, or players would take it for a pond.</summary>
internal sealed class GroundHueCheck : IContentCheck
{
    /// <summary>How strong a blue may be, from 0 to 1.</summary>
    private const float GREY = .2f;

    private static readonly FloorPattern[] s_Broad = [FloorPattern.Courses, FloorPattern.Patches, FloorPattern.Emblem];

    public IEnumerable<Problem> Check(ContentSet content) =>
        from found in content.AllRoots()
        where found.Source.SceneRoots != null
        let island = found.Root.GetBelow<HomeIsland>(inactive: true)
        where island != null
        from color in GetColors(island.LoadData().Soil)
        where IsWatery(Color.Parse(color))
        select Problem.At($"islands/{island.DataName}.json", 1, $"the ground colour {color} reads as water");

    private static IEnumerable<string> GetColors(SoilData soil) =>
    [
        soil.Grass, soil.LightGrass, soil.DarkGrass, soil.Dirt, soil.DarkDirt, soil.Road, soil.Sand, soil.WetSand, soil.Yard,
        .. soil.Floors.Where(static floor => s_Broad.Contains(Enum.Parse<FloorPattern>(floor.Pattern))).Select(static floor => floor.Color),
    ];

    /// <summary>Whether red is clearly the weakest part, and there is nearly as much blue as green.</summary>
    private static bool IsWatery(Color color) =>
        color.R < MathF.Min(color.G, color.B) && color.B > .9f * color.G && color.R < (1 - GREY) * MathF.Max(color.G, color.B);
}
