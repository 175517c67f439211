namespace Ironvale.Game.UI;

/// <summary>The sign of a squad in danger, whose colour also tells in a still picture which of several needs help first.</summary>
public sealed class DangerSign : Behaviour
{
    /// <summary>Its size while another squad is more urgent, as a fraction.</summary>
    public const float CALM_SIZE = .72f;

    [Authored] private Image m_Image = null!;
    [Authored] private Sprite? m_Urgent, m_Waiting;

    /// <param name="isLeading">Whether no other squad is more urgent.</param>
    public void Show(bool isLeading) => m_Image.Sprite = isLeading ? m_Urgent : m_Waiting;
}
