namespace Ironvale.Game.Island;

/// <summary>One plant or rock on its place.</summary>
internal readonly record struct Plant(PlantKind Kind, Vector3 Place, Matrix4x4 Matrix)
{
    /// <summary>Blades of grass are too thin for one.</summary>
    public bool HasShadow => Kind is not (PlantKind.Tuft or PlantKind.Flower);
}
