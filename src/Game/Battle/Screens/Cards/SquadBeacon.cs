namespace Ironvale.Game.UI;

/// <summary>
/// An arrow over a squad in danger. Where a panel covers the squad, or it is out of sight, the arrow points there from the edge, with its face.
/// </summary>
public sealed class SquadBeacon : Behaviour
{
    /// <summary>Fraction of the way in a second at which a click brings the view to the squad.</summary>
    private const float PAN_SPEED = 4;

    /// <summary>Fraction of the window's height between the panels and the arrow's tip, so that it has room above and beside it.</summary>
    private const float MARGIN = .12f;

    private UnitSpawningPanel? m_Card;

    /// <summary>It goes as soon as the squad is in sight.</summary>
    private bool m_IsForHidden;

    /// <summary>Upright behind the arrow.</summary>
    [Authored] private Transform m_Face = null!;
    [Authored] private Image m_Portrait = null!;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public void Show(UnitSpawningPanel card) => Show(card, isForHidden: false);

    /// <summary>Points to a squad that is losing a fight out of sight, unless it shows another one. Call it every frame.</summary>
    public void Watch(UnitSpawningPanel? card)
    {
        if (!Object.Active && card?.IsHalfBeaten == true && !VictoryConditions.IsDecided()
            && FindUnit(card) is { } unit && !TopDownCameraManager.IsInFreeView(unit.GetDrawnPosition()))
            Show(card, isForHidden: true);
    }

    public void EndWarning() => Object.Active &= m_IsForHidden;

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
        if (m_IsForHidden && (isSeen || !m_Card!.IsHalfBeaten || VictoryConditions.IsDecided()))
        {
            Object.Active = false;
            return;
        }

        Vector2 head = FindTop(unit, camera);
        m_Face.Object.Active = !isSeen;
        Vector2 tip = isSeen ? ViewPointer.Clamp(head, view.FreeView, MARGIN) : ViewPointer.FindEdge(head, view.FreeView);
        ViewPointer.Point((RectTransform)Transform, m_Face, tip, head);
    }

    private static Unit? FindUnit(UnitSpawningPanel? card) => card?.GetUnits().Find(UnitSpawningPanel.IsAlive);

    /// <summary>Returns where the unit's head is on the screen, or its bar, which may have given way to others.</summary>
    private static Vector2 FindTop(Unit unit, Camera camera)
    {
        Vector3 head = camera.ToScreen(unit.GetDrawnPosition() + Vector3.UnitY * AttackCamera.GetDrawnHeight(unit));
        float bar = unit.GetUI()?.FindSignPlace(camera) is { } beside ? camera.ToScreen(beside).Y : head.Y;
        return new Vector2(head.X, MathF.Max(head.Y, bar));
    }

    private void Show(UnitSpawningPanel card, bool isForHidden)
    {
        m_Card = card;
        m_IsForHidden = isForHidden;
        m_Portrait.Sprite = SpriteLoader.GetImage(card.GetUnitData()!.GetCoreID());
        Object.Active = true;
        AfterFrame();
    }
}
