namespace Ironvale.Game.UI;

/// <summary>
/// The sign of a weak squad, which is the same on the field, on its card and on the pointer to it: a dot, and a large, throbbing exclamation mark while
/// the squad calls for help.
/// </summary>
public sealed class DangerSign : Behaviour
{
    /// <summary>What it gains with each throb, as a fraction of its size.</summary>
    private const float THROB = .2f;

    /// <summary>Its size while the squad doesn't call, as a fraction.</summary>
    private const float SMALL = .42f;

    /// <summary>The part of the way between both sizes in a second.</summary>
    private const float SPEED = 5;

    /// <summary>From 0 while it is small to 1.</summary>
    private float m_Growth;

    [Authored] private Image m_Image = null!;
    [Authored] private Sprite? m_Calling, m_Lasting;

    /// <param name="danger">Of the squad.</param>
    /// <param name="scale">Of what it is on, which doesn't change its own size.</param>
    public void Show(SquadDanger danger, float scale = 1)
    {
        bool isCalling = danger == SquadDanger.Calling;
        m_Growth = Object.Active ? Maths.MoveTowards(m_Growth, isCalling ? 1 : 0, SPEED * Time.RealStep) : isCalling ? 1 : 0;
        m_Image.Sprite = isCalling ? m_Calling : m_Lasting;
        Object.Active = danger != SquadDanger.None;
        Transform.LocalScale = Vector3.One * (Maths.Lerp(SMALL, 1 + THROB * EndangeredSquad.Glow, m_Growth) / scale);
    }
}
