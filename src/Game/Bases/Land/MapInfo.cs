namespace Ironvale.Game;

/// <summary>Shows how much of an island is unlocked for building.</summary>
public sealed class MapInfo : LoadingClientBehaviour
{
    private static MapInfo? s_Singleton;

    /// <summary>The land of the first and of the second purchase.</summary>
    [Authored] private Zone m_Zone2 = new();
    [Authored] private Zone m_Zone3 = new();

    /// <summary>The water boundary for each unlock level.</summary>
    [Authored] private SceneObject?[] m_Water = [];

    /// <summary>Objects that are not needed in a battle.</summary>
    [Authored] private SceneObject? m_PlayerBaseOnly;

    public static MapInfo? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>0 means only the initial area. In a battle, returns the opponent's level.</summary>
    public static int GetBuildAreaLevel() => Modes.InBattleOrReplay
        ? OpponentData.Get().GetBaseAreasUnlocked()
        : PlayerWallet.Get()?.GetAreaUnlockLevel() ?? 0;

    /// <summary>Call after land was bought.</summary>
    public void UpdateBuildableAreas() => SetUp(GetBuildAreaLevel());

    public void SetUp(int buildableArea)
    {
        if (buildableArea >= 0 && buildableArea <= BaseLand.MaxAreaLevel)
        {
            m_Zone2.SetLocked(GetState(1));
            m_Zone3.SetLocked(GetState(2));
        }

        for (int i = 0; i < m_Water.Length; i++)
            m_Water[i]?.Active = i == buildableArea;
        m_PlayerBaseOnly?.Active = Modes.Current == GameMode.Base;

        Zone.State GetState(int area) =>
            buildableArea >= area ? Zone.State.Unlocked
            : buildableArea == area - 1 ? Zone.State.NextUnlock
            : Zone.State.Locked;
    }

    /// <summary>Merges the static meshes of each water boundary and each dressing in place.</summary>
    public void CombineMeshes()
    {
        Batch(m_Water);
        m_Zone2.Batch();
        m_Zone3.Batch();
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void PostLoadStart() => UpdateBuildableAreas();

    private static void Batch(params SceneObject?[] dressings)
    {
        foreach (SceneObject dressing in dressings.OfType<SceneObject>())
            MeshBatcher.Batch(dressing, dressing.Transform, includeInactive: false, MeshBatcher.ActionOnEnd.Destroy);
    }

    /// <summary>The objects that mark one area of land.</summary>
    public sealed class Zone
    {
        public SceneObject? m_Unlocked;

        /// <summary>Shown when this area can be bought next.</summary>
        public SceneObject? m_NextUnlockBattle, m_NextUnlockBase, m_NextUnlockBaseNoShadows;
        public SceneObject? m_Locked;

        public enum State
        {
            Unlocked,
            NextUnlock,
            Locked,
        }

        public void SetLocked(State state)
        {
            bool isNext = state == State.NextUnlock, isHome = Modes.Current == GameMode.Base;
            Show(m_Unlocked, state == State.Unlocked);
            Show(m_NextUnlockBattle, isNext && Modes.InBattleOrReplay);
            Show(m_NextUnlockBase, isNext && isHome);
            Show(m_Locked, state == State.Locked);
            m_NextUnlockBaseNoShadows?.Active = isNext && isHome;
        }

        public void Batch() => MapInfo.Batch(m_Unlocked, m_NextUnlockBattle, m_NextUnlockBase, m_NextUnlockBaseNoShadows, m_Locked);

        private static void Show(SceneObject? dressing, bool shown)
        {
            dressing?.Active = shown;
            if (shown && dressing != null && dressing.Get<ShadowCaster>() == null)
                dressing.Add<ShadowCaster>();
        }
    }
}
