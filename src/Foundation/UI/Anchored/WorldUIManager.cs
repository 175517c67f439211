namespace Ironvale.Game;

/// <summary>Holds the bars over the units of a battle.</summary>
public sealed class WorldUIManager : Behaviour
{
    private static WorldUIManager? s_Singleton;

    public static WorldUIManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Keeps the element's local position.</summary>
    public void Add(Transform element) => element.SetParent(Transform, keepWorld: false);

    protected override void WhenCreated() => s_Singleton = this;
}
