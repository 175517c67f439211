namespace Ironvale.Game;

/// <summary>Switches objects and components by the tutorial keys that the player owns when the scene has loaded.</summary>
public sealed class TutorialUnlockable : LoadingClientBehaviour
{
    public Logic m_Requires;
    public TutorialKey[] m_Keys = [];
    public SceneObject?[] m_Unlocked = [];
    public Behaviour?[] m_UnlockedBehaviours = [];
    public SceneObject?[] m_Locked = [];
    public Behaviour?[] m_LockedBehaviours = [];

    public enum Logic
    {
        All,
        Any,
    }

    /// <summary>An object that is deactivated here stays hidden when other code shows it.</summary>
    public static void SetObjectActive(SceneObject? target, bool active)
    {
        if (!target.Exists())
            return;
        if (active)
            World.DestroyNow(target.Get<TutorialDisable>());
        else if (target.Get<TutorialDisable>() == null)
            target.Add<TutorialDisable>();
        target.Active = active;
    }

    protected override void PostLoadStart()
    {
        // Developer scenes run without a tutorial. A chunk that granted its key early has ended with the last scene.
        bool isUnlocked = TutorialManager.Get() == null
            || (m_Requires == Logic.Any ? m_Keys.Any(TutorialManager.Owns) : m_Keys.All(TutorialManager.Owns));
        Switch(m_Unlocked, m_UnlockedBehaviours, isUnlocked);
        Switch(m_Locked, m_LockedBehaviours, !isUnlocked);
    }

    private static void Switch(SceneObject?[] objects, Behaviour?[] behaviours, bool on)
    {
        foreach (SceneObject? target in objects)
            SetObjectActive(target, on);
        foreach (Behaviour? behaviour in behaviours)
            behaviour?.Enabled = on;
    }
}
