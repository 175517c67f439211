namespace Ironvale.Game;

/// <summary>Updates the activated warheads of a battle; it is created on demand and goes with the scene.</summary>
public sealed class WarheadManager : Behaviour
{
    private static WarheadManager? s_Singleton;

    private readonly ObjRefList<Warhead> m_Warheads = new(20);
    private readonly List<Warhead> m_Pass = new(20);

    public static WarheadManager Instance
    {
        get
        {
            if (!s_Singleton.Exists())
                s_Singleton = World.Create(nameof(WarheadManager)).Add<WarheadManager>();
            return s_Singleton;
        }
    }

    public static bool Exists => s_Singleton.Exists();

    public static void Add(Warhead warhead) => Instance.m_Warheads.Add(warhead);

    public static void Remove(Warhead warhead)
    {
        if (Exists)
            Instance.m_Warheads.Remove(warhead);
    }

    /// <summary>A warhead added during the pass waits for the next frame, whichever slot it takes.</summary>
    protected override void EachFrame()
    {
        m_Pass.Clear();
        foreach (Warhead? warhead in m_Warheads)
        {
            if (warhead.Exists())
                m_Pass.Add(warhead);
        }

        foreach (Warhead warhead in m_Pass)
            warhead.Update();
    }
}
