namespace Ironvale.Game.Island;

/// <summary>One placed plant or rock.</summary>
internal readonly record struct Plant(PlantKind Kind, Vector3 Place, Matrix4x4 Matrix)
{
    public bool IsRock => Kind is PlantKind.Stone or PlantKind.Rock;

    public bool IsTree => Kind is PlantKind.Tree or PlantKind.TallTree or PlantKind.Palm;

    /// <summary>What people and vehicles trample into the ground, as it is no obstacle to them.</summary>
    public bool IsTrampled => Kind is PlantKind.Rock or PlantKind.Supplies or PlantKind.Lamp or (>= PlantKind.Driftwood and not PlantKind.Marram);

    /// <summary>What it covers of the ground.</summary>
    public Spot Spot => new(new Vector2(Place.X, Place.Z), Matrix.M22);

    /// <summary>Null for what is too small or too thin to change the ground below it.</summary>
    public Root? Root
    {
        get
        {
            float radius = Kind switch
            {
                PlantKind.Tree or PlantKind.TallTree => .75f,
                PlantKind.Palm => .55f,
                PlantKind.Bush => .8f,
                PlantKind.Rock => .85f,
                PlantKind.Stone => .65f,
                PlantKind.Marram => .5f,
                PlantKind.Curio => .38f,
                _ => 0,
            } * Matrix.M22;
            return radius > .2f ? new Root(new Vector2(Place.X, Place.Z), radius, !IsRock && Kind != PlantKind.Curio) : null;
        }
    }

    /// <summary>Grass and flowers are too thin to cast one. That of a curio would stay where squads land and trample it.</summary>
    public bool HasShadow => Kind is not (PlantKind.Tuft or PlantKind.Flower or PlantKind.Marram or PlantKind.Curio);
}
