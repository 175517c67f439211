namespace Ironvale.Game.UI;

/// <summary>
/// The sign of a squad in danger, whose colour also tells in a still picture which of several needs help first. A broken heart means that little is
/// left of a squad that isn't about to fall.
/// </summary>
public sealed class DangerSign : Behaviour
{
    /// <summary>Its size unless no other squad is more urgent, as a fraction.</summary>
    public const float CALM_SIZE = .72f;

    [Authored] private Image m_Image = null!;
    [Authored] private Sprite? m_Urgent, m_Waiting, m_Weak;

    /// <param name="danger">Of the squad.</param>
    /// <param name="isLeading">Whether no other squad is more urgent.</param>
    public void Show(SquadDanger danger, bool isLeading) =>
        m_Image.Sprite = danger != SquadDanger.Calling ? m_Weak : isLeading ? m_Urgent : m_Waiting;
}
