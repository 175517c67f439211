namespace Ironvale.Engine;

/// <summary>A method call that a template binds by name, with an optional constant argument.</summary>
public sealed class BoundCall
{
    public EngineObject? On;

    public string Call = "";

    public bool HasArgument;

    public object? With;

    /// <param name="value">Passed to a method that takes an argument if the file specifies no constant.</param>
    public void Raise(object? value = null)
    {
        if (On.Exists())
            NamedCalls.Call(On, Call, HasArgument ? With : value);
    }
}
