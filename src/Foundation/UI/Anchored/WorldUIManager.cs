namespace Ironvale.Game;

/// <summary>Holds the bars over the units of a battle.</summary>
public sealed class WorldUIManager : Behaviour
{
    private static WorldUIManager? s_Singleton;

    [Authored] private Transform m_Back = null!, m_Middle = null!, m_Front = null!;

    public static WorldUIManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Keeps the element's local position.</summary>
    public void Add(Transform element) => element.SetParent(m_Middle, keepWorld: false);

    /// <summary>The element is drawn before all others.</summary>
    /// <inheritdoc cref="Add"/>
    public void AddToFront(Transform element) => element.SetParent(m_Front, keepWorld: false);

    /// <summary>The element is drawn behind all bars.</summary>
    /// <inheritdoc cref="Add"/>
    public void AddToBack(Transform element) => element.SetParent(m_Back, keepWorld: false);

    protected override void WhenCreated() => s_Singleton = this;
}
