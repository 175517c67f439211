namespace Ironvale.Game.UI;

/// <summary>
/// An arrow over the last squad, which is in danger. Where a panel covers the squad, or it is out of sight, a badge with its face points there from
/// the edge.
/// </summary>
public sealed class SquadBeacon : Behaviour
{
    /// <summary>Fraction of the way in a second at which a click brings the view to the squad.</summary>
    private const float PAN_SPEED = 4;

    /// <summary>Fraction of the window's height between the panels and the arrow's tip, so that it has room above and beside it.</summary>
    private const float MARGIN = .12f;

    private readonly ViewPointer m_Pointer = new();
    private UnitSpawningPanel? m_Card;

    [Authored] private SceneObject m_Arrow = null!, m_Badge = null!;

    /// <summary>Stays upright.</summary>
    [Authored] private RectTransform m_Face = null!;
    [Authored] private Image m_Portrait = null!;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public void Show(UnitSpawningPanel card)
    {
        m_Card = card;
        m_Portrait.Sprite = SpriteLoader.GetImage(card.GetUnitData()!.GetCoreID());
        Object.Active = true;
        AfterFrame();
    }

    public bool IsOn(UnitSpawningPanel card) => Object.Active && m_Card == card;

    public void EndWarning() => Object.Active = false;

    /// <summary>The button of the warning calls it.</summary>
    public void Visit()
    {
        if (FindUnit(m_Card) is { } unit)
            TopDownCameraManager.PanForPlayer(unit.GetPosition(), PAN_SPEED);
    }

    protected override void AfterFrame()
    {
        if (FindUnit(m_Card) is not { } unit || TopDownCameraManager.Get() is not { } view || TopDownCameraManager.GetMainCamera() is not { } camera)
        {
            Object.Active = false;
            return;
        }

        bool isSeen = TopDownCameraManager.IsInFreeView(unit.GetDrawnPosition());
        Vector2 head = FindTop(unit, camera);
        (m_Arrow.Active, m_Badge.Active) = (isSeen, !isSeen);
        if (!isSeen)
        {
            m_Pointer.Point((RectTransform)Transform, m_Face, head, view.FreeView);
            return;
        }

        m_Pointer.Leave();
        ViewPointer.Turn((RectTransform)Transform, m_Face, ViewPointer.Clamp(head, view.FreeView, MARGIN), head);
    }

    protected override void WhenDisabled() => m_Pointer.Leave();

    private static Unit? FindUnit(UnitSpawningPanel? card) => card?.GetUnits().Find(UnitSpawningPanel.IsAlive);

    /// <summary>Returns where the unit's head is on the screen, or its bar, which may have given way to others.</summary>
    private static Vector2 FindTop(Unit unit, Camera camera)
    {
        Vector3 head = camera.ToScreen(unit.GetDrawnPosition() + Vector3.UnitY * AttackCamera.GetDrawnHeight(unit));
        float bar = unit.GetUI()?.FindSignPlace(camera) is { } beside ? camera.ToScreen(beside).Y : head.Y;
        return new Vector2(head.X, MathF.Max(head.Y, bar));
    }
}
