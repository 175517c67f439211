using System.Collections;

namespace Ironvale.Game.Island;

/// <summary>An animal that swims along the western and northern shores of its island, dives and comes back.</summary>
public sealed class SeaVisitor : Behaviour
{
    /// <summary>Metres from the shore, beyond the guns and boats in the water, and per second.</summary>
    private const float DISTANCE = 14, SPEED = 1.1f;

    /// <summary>Degrees from the east, as seen from the island's middle: a harbour may lie on the rest of the shore.</summary>
    private const int FIRST = 255, LAST = 60, STEP = 15;

    [Authored] private Template? m_Model;
    [Authored] private float m_Size = 1;

    protected override void WhenStarted()
    {
        if (HomeIsland.IsDressed)
            Run(Visit(Object.GetAbove<HomeIsland>()!));
    }

    private IEnumerator Visit(HomeIsland island)
    {
        yield return Wait.Until(() => island.IsGenerated);
        IslandShape shape = island.Shape!;
        Transform.Position = new Vector3(0, IslandShape.WATER, 0);
        Transform.LocalScale = new Vector3(m_Size);
        Vector3[] route = [.. Enumerable.Range(0, (FIRST - LAST) / STEP + 1).Select(i => PlaceOff(shape, FIRST - i * STEP) / m_Size)];
        SeaTraffic.Ferry(Transform, [m_Model!], route, SPEED / m_Size);
    }

    private static Vector3 PlaceOff(IslandShape shape, float angle)
    {
        const float FAR = 70;
        (float sine, float cosine) = MathF.SinCos(float.DegreesToRadians(angle));
        float radius = FAR;
        while (shape.Coast(cosine * radius, sine * radius) > DISTANCE)
            radius--;
        return new Vector3(cosine * radius, 0, sine * radius);
    }
}
