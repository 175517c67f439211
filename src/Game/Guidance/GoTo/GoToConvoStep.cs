namespace Ironvale.Game;

/// <summary>Plays the conversation of the tip that started a shortcut; without one, its own lines.</summary>
public sealed class GoToConvoStep : ConvoStep
{
    public override void SetTutorialKey(TutorialKey key, TutorialChunkBase chunk)
    {
        base.SetTutorialKey(key, chunk);
        if (chunk is not GoToChunkBase { m_TipID.Length: > 0 } shortcut || TipsManager.Get()?.GetTipDialog(shortcut.m_TipID) is not { } tip)
            return;
        m_Data = tip.m_Data;
        m_OverrideData = tip.m_OverrideData;
        m_TutorialBGColor = tip.m_TutorialBGColor;
        m_TutorialFullBGSprite = tip.m_TutorialFullBGSprite;
        m_LockAllInput = tip.m_LockAllInput;
    }
}
