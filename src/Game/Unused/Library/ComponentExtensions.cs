/*
 * Lets component look-ups start from a component that may be missing. Each method turns the
 * component into its scene object through HomeOf and forwards to the method of the same name
 * there, which does the search and decides the result. Overloads without includeInactive pass
 * false where the target takes that flag.
 */
using System.Diagnostics.CodeAnalysis;

namespace Ironvale.Game;

/// <summary>Null-safe try-get look-ups starting from a component.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class ComponentExtensions
{
    /// <summary>
    /// When this returns true, the compiler treats the found value as not null.
    /// </summary>
    public static bool TryGetComponent<T>(this Component? component, [NotNullWhen(true)] out T? found) where T : class =>
        HomeOf(component).TryGetComponent(out found);

    public static bool TryGetComponentInChildren<T>(this Component? component, [NotNullWhen(true)] out T? found) where T : class =>
        HomeOf(component).TryGetComponentInChildren(false, out found);

    public static bool TryGetComponentInChildren<T>(this Component? component, bool includeInactive, [NotNullWhen(true)] out T? found) where T : class =>
        HomeOf(component).TryGetComponentInChildren(includeInactive, out found);

    public static bool TryGetComponentInParent<T>(this Component? component, [NotNullWhen(true)] out T? found) where T : class =>
        HomeOf(component).TryGetComponentInParent(out found);

    public static bool TryGetComponents<T>(this Component? component, out T[] found) where T : class =>
        HomeOf(component).TryGetComponents(out found);

    /// <summary>
    /// The caller owns the list; it is handed on as it is, and the other overload returns an array
    /// instead.
    /// </summary>
    public static bool TryGetComponents<T>(this Component? component, List<T> found) where T : class =>
        HomeOf(component).TryGetComponents(found);

    public static bool TryGetComponentsInChildren<T>(this Component? component, out T[] found) where T : class =>
        HomeOf(component).TryGetComponentsInChildren(false, out found);

    public static bool TryGetComponentsInChildren<T>(this Component? component, bool includeInactive, out T[] found) where T : class =>
        HomeOf(component).TryGetComponentsInChildren(includeInactive, out found);

    public static bool TryGetComponentsInChildren<T>(this Component? component, bool includeInactive, List<T> found) where T : class =>
        HomeOf(component).TryGetComponentsInChildren(includeInactive, found);

    public static bool TryGetComponentsInParent<T>(this Component? component, out T[] found) where T : class =>
        HomeOf(component).TryGetComponentsInParent(false, out found);

    public static bool TryGetComponentsInParent<T>(this Component? component, bool includeInactive, out T[] found) where T : class =>
        HomeOf(component).TryGetComponentsInParent(includeInactive, out found);

    /// <summary>
    /// The single look-up among parents takes no inactive flag, but the ones for several do, and
    /// here it is false.
    /// </summary>
    public static bool TryGetComponentsInParent<T>(this Component? component, List<T> found) where T : class =>
        HomeOf(component).TryGetComponentsInParent(false, found);

    public static bool TryGetComponentsInParent<T>(this Component? component, bool includeInactive, List<T> found) where T : class =>
        HomeOf(component).TryGetComponentsInParent(includeInactive, found);

    /// <summary>
    /// Returns null for a component that doesn't exist, so its Object is not read and the scene
    /// object's method receives the null. The return type matters: a SceneObject receiver selects
    /// the other set of methods, while a Component would make these call themselves.
    /// </summary>
    private static SceneObject? HomeOf(Component? component) => component.Exists() ? component.Object : null;
}
