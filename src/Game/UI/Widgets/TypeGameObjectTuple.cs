namespace Ironvale.Game;

/// <summary>Maps a data type to the template that shows it.</summary>
public sealed class TypeGameObjectTuple
{
    [Authored] public Type? Type { get; set; }
    [Authored] public SceneObject? ExampleWidget { get; set; }
}
