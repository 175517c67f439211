using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// Holds wall segments that were just removed. While a trap is dragged most of its wall stays in place, so the rebuilt wall reuses those
/// segments and only new ones play their rising animation.
/// </summary>
internal static class WallPiecePool
{
    private static readonly List<SceneObject> s_Segments = [];

    static WallPiecePool() => Host.OnReset(s_Segments.Clear);

    public static void TakeDown(SceneObject wall)
    {
        s_Segments.AddRange(wall.Transform.Children.Select(static segment => segment.Object));
        wall.Transform.DetachChildren();
        World.Destroy(wall);
    }

    /// <summary>Returns the segment that was at this position, if any.</summary>
    public static SceneObject? Reuse(Vector3 place)
    {
        SceneObject? found = s_Segments.Find(segment => segment.Exists() && Util.ApproximatelyXZ(segment.Transform.Position, place));
        if (found != null)
            s_Segments.Remove(found);
        return found;
    }

    /// <summary>Destroys the segments that were not reused.</summary>
    public static void Clear()
    {
        foreach (SceneObject segment in s_Segments)
            World.Destroy(segment);
        s_Segments.Clear();
    }
}
