namespace Ironvale.Game.Island;

/// <summary>One placed plant or rock.</summary>
internal readonly record struct Plant(PlantKind Kind, Vector3 Place, Matrix4x4 Matrix)
{
    /// <summary>Grass and flowers are too thin to cast one.</summary>
    public bool HasShadow => Kind is not (PlantKind.Tuft or PlantKind.Flower);
}
