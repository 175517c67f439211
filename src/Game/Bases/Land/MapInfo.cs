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
    public static int GetBuildAreaLevel() => GameFlowManager.InBattleOrReplay()
        ? OpponentData.Get().GetBaseAreasUnlocked()
        : PlayerWallet.Get()?.GetAreaUnlockLevel() ?? 0;

    /// <summary>Call after land was bought.</summary>
    public void UpdateBuildableAreas() => SetUp(GetBuildAreaLevel());

    protected override void WhenCreated() => s_Singleton = this;

    protected override void PostLoadStart() => UpdateBuildableAreas();

    private void SetUp(int level)
    {
        // Land for sale is fenced off only at home; in a battle, squads would walk through the fence.
        bool isHome = !GameFlowManager.InBattleOrReplay();
        m_Zone2.Show(isOpen: level >= 1, isNext: isHome && level == 0);
        m_Zone3.Show(isOpen: level >= 2, isNext: isHome && level == 1);
        for (int i = 0; i < m_Water.Length; i++)
            m_Water[i]?.Active = i == level;
        m_PlayerBaseOnly?.Active = GameFlowManager.GetMode() == GameMode.Base;
    }

    /// <summary>The objects that mark one area of land.</summary>
    public sealed class Zone
    {
        public SceneObject? m_Unlocked;

        /// <summary>Shown when this area can be bought next.</summary>
        public SceneObject? m_NextUnlock;
        public SceneObject? m_Locked;

        internal void Show(bool isOpen, bool isNext)
        {
            m_Unlocked?.Active = isOpen;
            m_NextUnlock?.Active = isNext;
            m_Locked?.Active = !isOpen && !isNext;
        }
    }
}
