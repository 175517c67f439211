namespace Ironvale.Game.Island;

/// <summary>The place of a building that was destroyed.</summary>
/// <param name="Turn">How its model stood there.</param>
internal sealed record Ruin(Plot Plot, Model Building, Quaternion Turn)
{
    /// <summary>The building's height in metres.</summary>
    public float Height { get; } = Building.Whole.Bounds.Max.Y;

    /// <summary>How much of what the fire has left is pale ash, from 0 to 1. The rest is soot. It is the same for all buildings of a kind.</summary>
    public float Ash { get; } = ModelMaths.Chance(Building.Name.Sum(static letter => letter), 3);

    /// <summary>Converts a place on the ground to the space of the building's model.</summary>
    public Vector2 ToLocal(float x, float z)
    {
        Vector3 local = Vector3.Transform(new Vector3(x - Plot.X, 0, z - Plot.Z), Quaternion.Conjugate(Turn));
        return new Vector2(local.X, local.Z);
    }

    /// <summary>The same in every run, for <see cref="GroundPlan.Stamp()"/>.</summary>
    public override string ToString() => $"{Plot} {Building.Name} {Turn}";
}
