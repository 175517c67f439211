namespace Ironvale.Game;

/// <summary>Maps a data type to the template that shows it.</summary>
public class TypeGameObjectTuple
{
    public Type Type = null!;
    public Template ExampleWidget = null!;
}
