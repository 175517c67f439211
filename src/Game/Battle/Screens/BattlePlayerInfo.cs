namespace Ironvale.Game.UI;

/// <summary>The banner that names the opponent during scouting and combat.</summary>
public sealed class BattlePlayerInfo : Screen
{
    [Authored] private Text m_PlayerName = null!;
    [Authored] private Text m_PlayerLevel = null!;
    [Authored] private Text m_PlayerTrophies = null!;
    [Authored] private SceneObject m_PVPPanel = null!;

    /// <summary>While scouting, the banner is as wide as the panel below it. In a battle it hides no more than it must.</summary>
    [Authored] private LayoutEntry m_ScoutWidth = null!;

    private int m_ShownLevel = -1;

    protected override void OnPostLoadStart()
    {
        BattleInitData setup = BattleInitData.Get();
        m_PlayerName.Value = setup.GetTextName();
        m_PVPPanel.Active = setup.IsPvp();
        if (setup.IsPvp() || setup.IsChallenge())
            m_PlayerTrophies.Value = Core.Util.FormatNumber(OpponentData.Get().GetTrophies());

        // The first frame is drawn before the first update.
        ShowLevel();
    }

    protected override void OnOpen() => m_ScoutWidth.Enabled = ScreenManager.Get().IsScreenOpen(ScreenType.Scout);

    protected override void PostLoadUpdate() => ShowLevel();

    /// <summary>A camp's headquarters sets the level only when it is built.</summary>
    private void ShowLevel()
    {
        int level = OpponentData.Get().GetHQLevel();
        if (level == m_ShownLevel)
            return;
        m_ShownLevel = level;
        m_PlayerLevel.Value = $"{level}";
    }
}
