namespace Ironvale.Game.Core;

/// <summary>Marks an object as part of a static batch. The renderer already draws static meshes together, so nothing is merged.</summary>
public sealed class StaticBatch : Component
{
    public string Batch { get; set; } = "";
}
