namespace Ironvale.Game;

/// <summary>How much of an island is open for building, and what shows it.</summary>
public sealed class MapInfo : LoadingClientBehaviour
{
    private static MapInfo? s_Singleton;

    /// <summary>The land of the first and of the second purchase.</summary>
    [Authored] private Zone m_Zone2 = new();
    [Authored] private Zone m_Zone3 = new();

    /// <summary>What borders the water at each stage.</summary>
    [Authored] private SceneObject?[] m_Water = [];

    /// <summary>What nobody needs in a battle.</summary>
    [Authored] private SceneObject? m_PlayerBaseOnly;

    public static MapInfo? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>0 for the first piece of land alone. In a battle it is the opponent's.</summary>
    public static int GetBuildAreaLevel() => GameFlowManager.InBattleOrReplay()
        ? OpponentData.Get().GetBaseAreasUnlocked()
        : PlayerWallet.Get()?.GetAreaUnlockLevel() ?? 0;

    /// <summary>After land was bought.</summary>
    public void UpdateBuildableAreas() => SetUp(GetBuildAreaLevel());

    protected override void WhenCreated() => s_Singleton = this;

    protected override void PostLoadStart() => UpdateBuildableAreas();

    private void SetUp(int level)
    {
        m_Zone2.Show(isOpen: level >= 1, isNext: level == 0);
        m_Zone3.Show(isOpen: level >= 2, isNext: level == 1);
        for (int i = 0; i < m_Water.Length; i++)
            m_Water[i]?.Active = i == level;
        m_PlayerBaseOnly?.Active = GameFlowManager.GetMode() == GameMode.Base;
    }

    /// <summary>What stands on or before a piece of land.</summary>
    public sealed class Zone
    {
        public SceneObject? m_Unlocked;

        /// <summary>It can be bought next.</summary>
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
