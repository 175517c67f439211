/*
 * Turns component look-ups into tests that return whether anything was found and hand over the
 * result through an out parameter or the caller's list. An object that fails Exists gives false
 * before it is used. Overloads without an includeInactive flag pass false to the fuller one, where
 * there is one. Above collects from several ancestors, and Fill serves the list variants.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Null-safe try-get look-ups starting from a scene object.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class SceneObjectExtensions
{
    public static bool TryGetComponent<T>(this SceneObject? obj, [NotNullWhen(true)] out T? found) where T : class =>
        (found = obj.Exists() ? obj.Get<T>() : null) != null;

    public static bool TryGetComponentInChildren<T>(this SceneObject? obj, [NotNullWhen(true)] out T? found) where T : class =>
        obj.TryGetComponentInChildren(false, out found);

    public static bool TryGetComponentInChildren<T>(this SceneObject? obj, bool includeInactive, [NotNullWhen(true)] out T? found) where T : class =>
        (found = obj.Exists() ? obj.GetBelow<T>(includeInactive) : null) != null;

    public static bool TryGetComponentInParent<T>(this SceneObject? obj, [NotNullWhen(true)] out T? found) where T : class =>
        (found = obj.Exists() ? obj.GetAbove<T>() : null) != null;

    /// <summary>
    /// The array is never null: without an object or a match it is empty, which gives false.
    /// </summary>
    public static bool TryGetComponents<T>(this SceneObject? obj, out T[] found) where T : class =>
        (found = obj.Exists() ? [.. obj.GetAll<T>()] : []).Length > 0;

    /// <summary>
    /// The list is touched only if the object exists; otherwise the test stops before Fill and the
    /// list keeps its earlier contents.
    /// </summary>
    public static bool TryGetComponents<T>(this SceneObject? obj, List<T> found) where T : class =>
        obj.Exists() && Fill(found, obj.GetAll<T>());

    public static bool TryGetComponentsInChildren<T>(this SceneObject? obj, out T[] found) where T : class =>
        obj.TryGetComponentsInChildren(false, out found);

    public static bool TryGetComponentsInChildren<T>(this SceneObject? obj, bool includeInactive, out T[] found) where T : class =>
        (found = obj.Exists() ? [.. obj.GetAllBelow<T>(includeInactive)] : []).Length > 0;

    public static bool TryGetComponentsInChildren<T>(this SceneObject? obj, bool includeInactive, List<T> found) where T : class =>
        obj.Exists() && Fill(found, obj.GetAllBelow<T>(includeInactive));

    public static bool TryGetComponentsInParent<T>(this SceneObject? obj, out T[] found) where T : class =>
        obj.TryGetComponentsInParent(false, out found);

    /// <summary>
    /// Needs no Exists test here, since Above yields nothing for a missing object.
    /// </summary>
    public static bool TryGetComponentsInParent<T>(this SceneObject? obj, bool includeInactive, out T[] found) where T : class =>
        (found = [.. Above<T>(obj, includeInactive)]).Length > 0;

    public static bool TryGetComponentsInParent<T>(this SceneObject? obj, List<T> found) where T : class =>
        obj.TryGetComponentsInParent(false, found);

    public static bool TryGetComponentsInParent<T>(this SceneObject? obj, bool includeInactive, List<T> found) where T : class =>
        obj.Exists() && Fill(found, Above<T>(obj, includeInactive));

    /// <summary>
    /// Yields the components of the object itself first, then those of each ancestor in turn. As an
    /// iterator, it does its work only while the caller enumerates it.
    /// </summary>
    private static IEnumerable<T> Above<T>(SceneObject? obj, bool includeInactive) where T : class
    {
        for (Transform? place = obj.Exists() ? obj.Transform : null; place != null; place = place.Parent)
        {
            // Skips this object alone: the loop still moves on to the parent, so active ancestors
            // are found.
            if (!includeInactive && !place.Object.ActiveInTree)
                continue;
            foreach (T found in place.Object.GetAll<T>())
                yield return found;
        }
    }

    private static bool Fill<T>(List<T> list, IEnumerable<T> found)
    {
        // Clearing first makes the results replace the old contents, so one list can be reused.
        list.Clear();
        list.AddRange(found);
        return list.Count > 0;
    }
}
