namespace Ironvale.Game.Island;

/// <summary>One placed plant or rock.</summary>
internal readonly record struct Plant(PlantKind Kind, Vector3 Place, Matrix4x4 Matrix)
{
    public bool IsRock => Kind is PlantKind.Stone or PlantKind.Rock;

    public bool IsTree => Kind is PlantKind.Tree or PlantKind.TallTree or PlantKind.Palm;

    /// <summary>What people and vehicles trample into the ground, as it is no obstacle to them.</summary>
    public bool IsTrampled => Kind is PlantKind.Rock or PlantKind.Supplies or >= PlantKind.Driftwood;

    /// <summary>What it covers of the ground.</summary>
    public Spot Spot => new(new Vector2(Place.X, Place.Z), Matrix.M22);

    /// <summary>Grass and flowers are too thin to cast one.</summary>
    public bool HasShadow => Kind is not (PlantKind.Tuft or PlantKind.Flower);
}
