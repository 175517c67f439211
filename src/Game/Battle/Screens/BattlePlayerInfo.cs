namespace Ironvale.Game.UI;

/// <summary>The banner that names the opponent during scouting and combat.</summary>
public sealed class BattlePlayerInfo : Screen
{
    [Authored] private Text m_PlayerName = null!;
    [Authored] private Text m_PlayerLevel = null!;
    [Authored] private Text m_PlayerTrophies = null!;
    [Authored] private SceneObject m_PVPPanel = null!;

    protected override void OnPostLoadStart()
    {
        BattleInitData setup = BattleInitData.Get();
        m_PlayerLevel.Value = $"{OpponentData.Get().GetHQLevel()}";
        m_PlayerName.Value = setup.GetTextName();
        m_PVPPanel.Active = setup.IsPvp();
        if (setup.IsPvp() || setup.IsChallenge())
            m_PlayerTrophies.Value = Core.Util.FormatNumber(OpponentData.Get().GetTrophies());
    }
}
