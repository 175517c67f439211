namespace Ironvale.Game;

/// <summary>Maps a data type to the template that shows it.</summary>
/// <remarks>Unused: the boards name their widgets themselves.</remarks>
public sealed class TypeGameObjectTuple
{
    [Authored] public Type? Type { get; set; }
    [Authored] public SceneObject? ExampleWidget { get; set; }
}
