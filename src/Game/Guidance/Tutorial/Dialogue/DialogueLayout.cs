namespace Ironvale.Game;

/// <summary>The dialogue box as it is laid out for the speaker on one side.</summary>
public sealed class DialogueLayout : Behaviour
{
    [Authored] private Text m_Text = null!;
    [Authored] private Text m_CharacterName = null!;

    /// <summary>Colours everything below it by faction.</summary>
    [Authored] private FactionColorSwapper m_Colors = null!;

    public void SetText(string text) => m_Text.Value = text;

    public void SetSpeaker(UnitData speaker)
    {
        m_CharacterName.Value = speaker.GetTextName();
        m_Colors.SetFaction(speaker.m_Faction);
    }
}
