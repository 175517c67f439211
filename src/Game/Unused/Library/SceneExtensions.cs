namespace Ironvale.Game;

/// <summary>Searches within one scene, including inactive objects.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class SceneExtensions
{
    public static T? FindSceneObjectOfType<T>(this Scene scene) where T : class =>
        scene.Roots.Select(static root => root.GetBelow<T>(inactive: true)).FirstOrDefault(static found => found != null);

    public static T[] FindSceneObjectsOfType<T>(this Scene scene) where T : class =>
        [.. scene.Roots.SelectMany(static root => root.GetAllBelow<T>(inactive: true))];

    /// <summary>Searches the active scene.</summary>
    public static T? FindSceneObjectOfType<T>() where T : class => Scenes.Active.FindSceneObjectOfType<T>();

    public static T[] FindSceneObjectsOfType<T>() where T : class => Scenes.Active.FindSceneObjectsOfType<T>();
}
