namespace Ironvale.Game.Core.UI;

/// <summary>Keeps its rectangle over a world position.</summary>
public class UIWorldAnchor : Behaviour, IWorldMark
{
    private Vector3 m_LastPlace;

    /// <summary>If null, the position is in world space. If it is destroyed, its last position is kept.</summary>
    [Authored] public Transform? Parent { get; set; }

    [Authored] public Vector3 LocalPosition { get; set; }
    [Authored] public Vector3 WorldOffset { get; set; }

    /// <summary>In canvas units.</summary>
    [Authored] public Vector2 ScreenOffset { get; set; }

    /// <summary>Where its world position is seen, in pixels.</summary>
    public Vector2 ScreenPosition { get; private set; }

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public void Anchor(Vector3 worldPosition)
    {
        LocalPosition = Vector3.Zero;
        WorldOffset = worldPosition;
        AfterFrame();
    }

    public void Anchor(Transform? parent, Vector3 offset)
    {
        Parent = parent;
        LocalPosition = offset;
        AfterFrame();
    }

    protected override void AfterFrame()
    {
        if (Camera.Main is not { } camera || Transform is not RectTransform rect)
            return;
        Place(rect, camera);
        rect.AnchoredPosition += ScreenOffset;
    }

    /// <summary>Positions the rectangle as seen by a camera.</summary>
    /// <returns>The screen position in pixels.</returns>
    protected Vector2 Place(RectTransform rect, Camera camera)
    {
        if (Parent.Exists())
            m_LastPlace = Parent.ToWorld(LocalPosition);
        else if (Parent is null)
            m_LastPlace = LocalPosition;
        Vector3 seen = camera.ToScreen(m_LastPlace + WorldOffset);
        Vector2 screen = ScreenPosition = new Vector2(seen.X, seen.Y);
        rect.AnchorMin = rect.AnchorMax = Vector2.Zero;
        if (rect.Parent is RectTransform holder && holder.ToLocal(screen) is { } place)
            rect.AnchoredPosition = place - holder.Rect.Position;
        return screen;
    }
}
