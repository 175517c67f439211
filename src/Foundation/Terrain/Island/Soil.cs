/*
 * Turns the colour texts of an island's SoilData into vectors once, when the object is created, so
 * that later readers parse nothing. Each colour passes through Read, which StillWater also calls
 * for its sky. The floors and the tide pool are built with the island's shape as well.
 */
namespace Ironvale.Game.Island;

/// <summary>The colours with which the ground is painted.</summary>
/// <param name="shape">Decides how much room floors have.</param>
internal sealed class Soil(SoilData data, IslandShape shape)
{
    public Vector3 Grass { get; } = Read(data.Grass);

    public Vector3 LightGrass { get; } = Read(data.LightGrass);

    public Vector3 DarkGrass { get; } = Read(data.DarkGrass);

    public Vector3 Dirt { get; } = Read(data.Dirt);

    public Vector3 DarkDirt { get; } = Read(data.DarkDirt);

    public Vector3 Road { get; } = Read(data.Road);

    public Vector3 Sand { get; } = Read(data.Sand);

    public Vector3 WetSand { get; } = Read(data.WetSand);

    public Vector3 Yard { get; } = Read(data.Yard);

    public Vector3 Paving { get; } = Read(data.Paving);

    public Vector3 Works { get; } = Read(data.Works);

    /// <summary>
    /// Keeps the order of the data, which is the order of painting.
    /// </summary>
    public Floor[] Floors { get; } = [.. data.Floors.Select(floor => new Floor(floor, shape))];

    public TidePool Pool { get; } = new(shape, data.Floors);

    /// <summary>
    /// Only red, green and blue are kept; alpha is dropped.
    /// </summary>
    public static Vector3 Read(string text)
    {
        Color color = Color.Parse(text);
        return new Vector3(color.R, color.G, color.B);
    }
}
