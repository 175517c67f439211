using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Turns the unit room's model while the player drags across this element, and back when they let go. After a mere click it cheers.
/// </summary>
public sealed class RotateUnit : Behaviour, IPointerDown, IPointerUp
{
    private const float DEGREES_PER_MM = -6, RETURN_SHARE = .1f;

    /// <summary>The longest way of the pointer in mm that is still a click.</summary>
    private const float CLICK = 2;

    private Transform? m_RotationRoot;
    private bool m_Rotating;
    private Vector2 m_LastScreenPos, m_PressedAt;
    private Quaternion m_InitialRotation = Quaternion.Identity;

    /// <summary>If null, the unit room's spawn locator is used.</summary>
    [Authored] public Transform? Locator { get; private set; }

    public void PointerDown(PointerEvent pointer)
    {
        m_Rotating = true;
        m_LastScreenPos = m_PressedAt = Pointer.Position;
    }

    public void PointerUp(PointerEvent pointer)
    {
        m_Rotating = false;
        if (!m_RotationRoot.Exists() || Vector2.Distance(Pointer.Position, m_PressedAt) > CLICK * Core.Util.GetDPMM())
            return;
        foreach (Animator animator in m_RotationRoot.Object.GetAllBelow<Animator>())
            animator.Set("LevelUp");
    }

    protected override void WhenDisabled() => m_Rotating = false;

    protected override void EachFrame()
    {
        if (!m_RotationRoot.Exists() && !TryFindRoot())
            return;
        if (!m_Rotating)
        {
            m_RotationRoot!.Rotation = Maths.Slerp(m_RotationRoot.Rotation, m_InitialRotation, Time.Ease(RETURN_SHARE));
            return;
        }

        float degrees = (Pointer.Position.X - m_LastScreenPos.X) / Core.Util.GetDPMM() * DEGREES_PER_MM;
        m_RotationRoot!.Rotation = Maths.AngleAxis(degrees, Vector3.UnitY) * m_RotationRoot.Rotation;
        m_LastScreenPos = Pointer.Position;
    }

    private bool TryFindRoot()
    {
        Transform? locator = Locator ?? ScreenManager.Get().GetScreen<UnitCollection>(ScreenType.UnitCollectionRoom)?.GetCollectionRoom()?.SpawnLocator;
        if (locator is not { Children: [var model, ..] })
            return false;
        m_RotationRoot = model.ChildCount > 0 ? model.Child(0) : model;
        m_InitialRotation = m_RotationRoot.Rotation;
        return true;
    }
}
