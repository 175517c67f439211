namespace Ironvale.Game;

/// <summary>Holds the bars over the units of a battle.</summary>
public sealed class WorldUIManager : Behaviour
{
    private static WorldUIManager? s_Singleton;

    static WorldUIManager() => Host.OnReset(static () => s_Singleton = null);

    public static WorldUIManager? Get() => s_Singleton;

    /// <summary>Keeps the local place.</summary>
    public void Add(Transform element) => element.SetParent(Transform, keepWorld: false);

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenDestroyed() => s_Singleton = null;
}
