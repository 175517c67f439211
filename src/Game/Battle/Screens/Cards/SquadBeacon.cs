namespace Ironvale.Game.UI;

/// <summary>An arrow over a squad in danger. Where a panel covers the squad, or it is out of sight, the arrow points there from the edge.</summary>
public sealed class SquadBeacon : Behaviour
{
    /// <summary>Fraction of the way in a second at which a click brings the view to the squad.</summary>
    private const float PAN_SPEED = 4;

    /// <summary>Fraction of the window's height between the arrow's tip and the panels, so that it has room above and beside it.</summary>
    private const float MARGIN = .12f;

    private UnitSpawningPanel? m_Card;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public void Show(UnitSpawningPanel card)
    {
        m_Card = card;
        Object.Active = true;
        AfterFrame();
    }

    /// <summary>The button of the warning calls it.</summary>
    public void Visit()
    {
        if (FindUnit() is { } unit)
            TopDownCameraManager.PanForPlayer(unit.GetPosition(), PAN_SPEED);
    }

    protected override void AfterFrame()
    {
        if (FindUnit() is not { } unit || TopDownCameraManager.Get() is not { } view || TopDownCameraManager.GetMainCamera() is not { } camera)
        {
            Object.Active = false;
            return;
        }

        Vector3 seen = camera.ToScreen(unit.GetDrawnPosition() + Vector3.UnitY * AttackCamera.GetDrawnHeight(unit));
        Rect free = view.FreeView.Grow(-MARGIN * Display.Height);
        Vector2 head = new(seen.X, seen.Y), tip = Vector2.Clamp(head, free.Position, free.Position + free.Size), way = head - tip;
        Transform.LocalRotation = Maths.AngleAxis(way == Vector2.Zero ? 0 : MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI, Vector3.UnitZ);
        var rect = (RectTransform)Transform;
        if (rect.Parent is RectTransform parent && parent.ToLocal(tip) is { } place)
            rect.AnchoredPosition = place - parent.Rect.Position;
    }

    private Unit? FindUnit() => m_Card?.GetUnits().Find(UnitSpawningPanel.IsAlive);
}
