using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// Pieces of walls that were just taken down. While a trap is dragged most of its wall stays where it was: the next wall
/// takes those pieces, and only new ones rise.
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

    /// <summary>The piece that stood there, if any.</summary>
    public static SceneObject? Reuse(Vector3 place)
    {
        SceneObject? found = s_Segments.Find(segment => segment.Exists() && Util.ApproximatelyXZ(segment.Transform.Position, place));
        if (found != null)
            s_Segments.Remove(found);
        return found;
    }

    /// <summary>What nobody took is gone.</summary>
    public static void Clear()
    {
        foreach (SceneObject segment in s_Segments)
            World.Destroy(segment);
        s_Segments.Clear();
    }
}
