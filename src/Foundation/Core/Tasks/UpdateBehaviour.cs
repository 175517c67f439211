namespace Ironvale.Game.Core;

/// <summary>Calls registered callbacks every frame, for objects that are not components.</summary>
public sealed class UpdateBehaviour : Behaviour
{
    private static UpdateBehaviour? s_Singleton;

    private readonly List<Action> m_Updates = [];
    private readonly List<Action> m_Iterator = [];

    public static UpdateBehaviour Get()
    {
        if (s_Singleton.Exists())
            return s_Singleton;
        SceneObject home = World.Create("UpdateBehaviour");
        home.KeepAcrossScenes();
        return s_Singleton = home.Add<UpdateBehaviour>();
    }

    public void Add(Action update)
    {
        if (!m_Updates.Contains(update))
            m_Updates.Add(update);
    }

    public void Remove(Action update) => m_Updates.Remove(update);

    protected override void EachFrame()
    {
        // Callbacks may add and remove others; changes take effect in the next frame.
        m_Iterator.Clear();
        m_Iterator.AddRange(m_Updates);
        foreach (Action update in m_Iterator)
            update();
    }
}
