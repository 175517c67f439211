namespace Ironvale.Game;

/// <summary>Walks over a whole subtree.</summary>
public static class TransformExtensions
{
    /// <summary>The node before its children, children in order.</summary>
    public static void ApplyRecursively(this Transform transform, Action<Transform> action)
    {
        action(transform);
        foreach (Transform child in transform.Children)
            child.ApplyRecursively(action);
    }
}
