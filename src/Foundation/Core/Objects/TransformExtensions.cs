namespace Ironvale.Game;

/// <summary>Traversal of a whole subtree.</summary>
public static class TransformExtensions
{
    /// <summary>Visits each node before its children, and children in order.</summary>
    public static void ApplyRecursively(this Transform transform, Action<Transform> action)
    {
        action(transform);
        foreach (Transform child in transform.Children)
            child.ApplyRecursively(action);
    }
}
