namespace Ironvale.ContentBuild.Models.Events;

/// <summary>What an event's poster shows: scenery, units on it, and the sky's colours at the middle and at the edge.</summary>
internal sealed record PosterScene(string Name, Action<MeshBuilder> Scenery, uint Light, uint Sky, params PosterScene.Actor[] Actors)
{
    public bool IsSkarn => Name.EndsWith("_Skarn", StringComparison.Ordinal);

    public ModelRecipe Recipe => new(Name, Scenery) { Facing = ModelFacing.Backward };

    /// <summary>A unit whose longest side is scaled to <paramref name="Size"/>; at yaw 180 it faces the viewer.</summary>
    public sealed record Actor(string Card, float X, float Z, float Yaw, float Size)
    {
        public string Model => Card + "_Inv01";
    }
}
