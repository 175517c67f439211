namespace Ironvale.ContentBuild.Models.Paintings;

/// <summary>What a painting shows: scenery, units on it, and the sky's colours at the middle and at the edge.</summary>
internal sealed record Painting(
    string Name, PaintingFormat Format, Action<MeshBuilder> Scenery, uint Light, uint Sky, params Painting.Actor[] Actors)
{
    public bool IsSkarn => Name.EndsWith("_Skarn", StringComparison.Ordinal);

    /// <summary>The colour of the open sea up to the horizon; 0 if there is only sky behind the scenery.</summary>
    public uint Sea { get; init; }

    public ModelRecipe Recipe => new(Name, Scenery) { Facing = ModelFacing.Backward };

    /// <summary>A unit whose longest side is scaled to <paramref name="Size"/>; at yaw 180 it faces the viewer.</summary>
    public sealed record Actor(string Card, float X, float Z, float Yaw, float Size)
    {
        public string Model => Card + "_Inv01";
    }
}
