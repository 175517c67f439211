namespace Ironvale.Game;

/// <summary>Which template shows which kind of data.</summary>
public sealed class TypeGameObjectTuple
{
    [Authored] public Type? Type { get; set; }
    [Authored] public SceneObject? ExampleWidget { get; set; }
}
