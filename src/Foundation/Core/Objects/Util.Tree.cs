namespace Ironvale.Game.Core;

/// <summary>Searches up and down the scene tree. "Under" a node includes the node itself.</summary>
public static partial class Util
{
    public static Transform GetTopParent(Transform child) => child.Root;

    /// <summary>Also moves the child to its parent's position.</summary>
    public static void AssignParent(Transform child, Transform parent)
    {
        child.SetParent(parent, keepWorld: false);
        child.LocalPosition = Vector3.Zero;
        child.LocalRotation = Quaternion.Identity;
    }

    /// <summary>Like <see cref="SceneObject.SetLayer(int, bool)"/>, but objects that are on one of the given layers stay there.</summary>
    public static void SetLayer(SceneObject obj, int layer, bool recursive, IReadOnlyCollection<int> untouchableLayers)
    {
        if (!untouchableLayers.Contains(obj.Layer))
            obj.SetLayer(layer, tree: false);
        foreach (Transform child in recursive ? obj.Transform.Children : [])
            SetLayer(child.Object, layer, recursive, untouchableLayers);
    }

    /// <summary>A transform is not its own child.</summary>
    public static bool IsTransformMyChild(Transform parent, Transform child) => child != parent && child.IsBelow(parent);

    public static Transform? FindChildByTag(Transform parent, string tag) => FindUnder(parent, node => node.Object.Tag == tag);

    public static Transform? FindChildIgnoreCase(Transform parent, string name) =>
        FindUnder(parent, node => string.Equals(node.Name, name, StringComparison.OrdinalIgnoreCase));

    public static Transform? FindInTransformChildren(Transform parent, string? name) => Str.IsEmpty(name) ? null : parent.FindDeep(name!);

    /// <summary>Returns the node with the greatest world height; ignored nodes are skipped, but their children are not.</summary>
    public static Transform? FindHighestChild(Transform parent, Transform? highest = null, IReadOnlyCollection<Transform>? ignoredTransforms = null) =>
        FindExtreme(parent, highest, ignoredTransforms, 1);

    public static Transform? FindLowestChild(Transform parent, Transform? lowest = null, IReadOnlyCollection<Transform>? ignoredTransforms = null) =>
        FindExtreme(parent, lowest, ignoredTransforms, -1);

    /// <summary>The node that is furthest from the parent.</summary>
    public static Transform? FindFurthestChild(Transform parent, Transform? furthest = null, IReadOnlyCollection<Transform>? ignoredTransforms = null) =>
        parent.Object.GetAllBelow<Transform>(inactive: true).Except(ignoredTransforms ?? []).Prepend(furthest).OfType<Transform>()
            .MaxBy(node => Vector3.DistanceSquared(node.Position, parent.Position));

    /// <summary>The first point of a collider below the position, or the position itself.</summary>
    public static Vector3 FindGround(Vector3 position, Vector3 up, int layerMask) =>
        Collider.Raycast(new Ray(position + up, -Vector3.Normalize(up)), float.MaxValue, layerMask, out Vector3 point) != null ? point : position;

    /// <summary>Searches the object, its children, its parent and its parent's children.</summary>
    public static T? GetComponentInFamily<T>(SceneObject obj)
        where T : class
    {
        Transform? parent = obj.Transform.Parent;
        return obj.Get<T>() ?? InChildren<T>(obj.Transform) ?? parent?.Get<T>() ?? (parent == null ? null : InChildren<T>(parent));
    }

    public static T? GetComponentInHighestParent<T>(Transform transform)
        where T : class => transform.Object.GetHighest<T>();

    public static Vector3 GetWorldScale(Transform transform) => transform.LossyScale;

    private static Transform? FindUnder(Transform node, Predicate<Transform> test)
    {
        if (test(node))
            return node;
        foreach (Transform child in node.Children)
        {
            if (FindUnder(child, test) is { } found)
                return found;
        }

        return null;
    }

    private static Transform? FindExtreme(Transform node, Transform? best, IReadOnlyCollection<Transform>? ignored, int sign)
    {
        if (ignored?.Contains(node) != true && (best == null || (node.Position.Y - best.Position.Y) * sign > 0))
            best = node;
        foreach (Transform child in node.Children)
            best = FindExtreme(child, best, ignored, sign);
        return best;
    }

    private static T? InChildren<T>(Transform parent)
        where T : class => parent.Children.Select(static child => child.Get<T>()).FirstOrDefault(static found => found != null);
}
