namespace Ironvale.Engine;

/// <summary>A method of an object in a template, to be called by name, with a constant argument or none.</summary>
public sealed class BoundCall
{
    public EngineObject? On;

    public string Call = "";

    public bool HasArgument;

    public object? With;

    /// <param name="value">Goes to a method that takes an argument when the file gives none.</param>
    public void Raise(object? value = null)
    {
        if (On.Exists())
            NamedCalls.Call(On, Call, HasArgument ? With : value);
    }
}
