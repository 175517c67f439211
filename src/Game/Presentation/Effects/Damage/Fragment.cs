namespace Ironvale.Game;

/// <summary>A large piece of a broken building, and how it falls.</summary>
/// <param name="Faces">In the space of the intact model, each with its three corners.</param>
/// <param name="Center">The point around which it turns, in the same space.</param>
/// <param name="End">Where that point comes to rest, with the ground at 0.</param>
/// <param name="Turn">From the intact building to its rest.</param>
/// <param name="Scale">Its size at rest.</param>
/// <param name="Toss">Metres by which it is thrown up on its way.</param>
/// <param name="Delay">Seconds until it starts to fall.</param>
/// <param name="Tumbles">Whether it turns over once more than it has to.</param>
internal sealed record Fragment(
    IReadOnlyList<RuinCorner[]> Faces, Vector3 Center, Vector3 End, Quaternion Turn, float Scale, float Toss, float Delay, bool Tumbles = false)
{
    /// <summary>Whether it keeps its colours, so that one sees what stood here.</summary>
    public bool IsClear { get; init; }

    /// <summary>Whether it is left when the others have sunk into the ground.</summary>
    public bool Stays { get; init; }

    /// <summary>Where its center is while the building stands.</summary>
    public Vector3 Start { get; init; } = Center;

    public Vector3 Settle(Vector3 place) => End + Vector3.Transform(place - Center, Turn) * Scale;
}
