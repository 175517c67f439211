using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Waits for a game mode. In a battle it can play the first cards for the player.</summary>
public sealed class GameModeStep : TutorialStep
{
    public GameMode m_Mode;

    /// <summary>Where to play the unit cards, from the first one on.</summary>
    public CardEntry[] m_CardList = [];

    /// <summary>Negative leaves the action points as they are.</summary>
    public int m_StartingAP;
    public bool m_SkipPreBattle = true;

    protected override void OnUpdate()
    {
        if (Modes.IsChanging || Modes.Current != m_Mode)
            return;
        if (Modes.InBattle && m_SkipPreBattle)
        {
            if (ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is not { IsDoneLoading: true } hud)
                return;
            OpenBattle(hud);
        }

        SetDone();
    }

    private void OpenBattle(UnitHUD hud)
    {
        foreach ((int index, CardEntry entry) in m_CardList.Index())
            hud.GetCard(index, isSpell: false, isLeaderSpell: false)?.ForceUse(entry.m_Location);
        if (m_StartingAP >= 0)
            ActionPoints.Get()!.SetAP(m_StartingAP);
    }

    /// <summary>One card that is played for the player.</summary>
    public sealed class CardEntry
    {
        public Vector3 m_Location;
    }
}
