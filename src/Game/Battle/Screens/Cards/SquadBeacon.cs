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

    /// <summary>The same for an arrow that points out of the window, and the width that it needs between the upper panels.</summary>
    private const float EDGE_MARGIN = .015f, WIDTH = .07f;

    private UnitSpawningPanel? m_Card;

    /// <summary>It goes as soon as the squad is in sight.</summary>
    private bool m_IsForHidden;

    /// <summary>Upright behind the arrow.</summary>
    [Authored] private Transform m_Face = null!;
    [Authored] private Image m_Portrait = null!;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public void Show(UnitSpawningPanel card) => Show(card, isForHidden: false);

    /// <summary>Points to a hero who is losing a fight out of sight, unless it warns of another squad. Call it every frame.</summary>
    public void Watch(UnitSpawningPanel? hero)
    {
        if (!Object.Active && hero?.IsHalfBeaten == true && !VictoryConditions.IsDecided()
            && FindUnit(hero) is { } unit && !TopDownCameraManager.IsInFreeView(unit.GetDrawnPosition()))
            Show(hero, isForHidden: true);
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

        Vector2 head = FindTop(unit, camera), tip = isSeen ? Clamp(head, view.FreeView, MARGIN) : FindEdge(head, view.FreeView), way = head - tip;
        Transform.LocalRotation = Maths.AngleAxis(way == Vector2.Zero ? 0 : MathF.Atan2(way.X, -way.Y) * 180 / MathF.PI, Vector3.UnitZ);
        m_Face.LocalRotation = Quaternion.Inverse(Transform.LocalRotation);
        m_Face.Object.Active = !isSeen;
        var rect = (RectTransform)Transform;
        if (rect.Parent is RectTransform parent && parent.ToLocal(tip) is { } place)
            rect.AnchoredPosition = place - parent.Rect.Position;
    }

    private static Unit? FindUnit(UnitSpawningPanel? card) => card?.GetUnits().Find(UnitSpawningPanel.IsAlive);

    /// <summary>Returns the point nearest to a hidden one that is above the cards and not behind a panel.</summary>
    private static Vector2 FindEdge(Vector2 hidden, Rect free)
    {
        Vector2 tip = Clamp(hidden, free with { Height = Display.Height - free.Y }, EDGE_MARGIN);
        Vector2 size = new(WIDTH * Display.Height);
        return tip - Vector2.UnitY * BarCover.GetOverlap(new Rect(tip.X - size.X / 2, tip.Y - size.Y, size.X, size.Y));
    }

    private static Vector2 Clamp(Vector2 point, Rect area, float margin)
    {
        Rect inner = area.Grow(-margin * Display.Height);
        return Vector2.Clamp(point, inner.Position, inner.Position + inner.Size);
    }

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
