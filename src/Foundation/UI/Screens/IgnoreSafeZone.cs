namespace Ironvale.Game.UI;

/// <summary>Covers the whole window regardless of any safe zone, for backgrounds and dimmers.</summary>
public sealed class IgnoreSafeZone : Behaviour
{
    private RectTransform? m_Root;
    private Vector2? m_FittedSize;
    private bool m_Initialized;

    [Authored] public Vector2 AnchoredPositionOffset { get; private set; }

    protected override void WhenEnabled()
    {
        m_Initialized = false;
        m_FittedSize = null;
    }

    /// <summary>Follows the canvas, which has its final size only once its screen has loaded, and changes with the window.</summary>
    protected override void AfterFrame()
    {
        if (!m_Initialized)
            Initialize();
        if (m_Root == null || m_Root.Size == m_FittedSize)
            return;
        m_FittedSize = m_Root.Size;
        var rect = (RectTransform)Transform;
        rect.LocalScale = Vector3.One;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(.5f);
        rect.AnchoredPosition = AnchoredPositionOffset;
        rect.SizeDelta = m_Root.Size;
    }

    private void Initialize()
    {
        m_Initialized = true;
        m_Root = Object.GetHighest<Canvas>()?.Transform as RectTransform;
        if (m_Root == null)
            Log.Warning($"{Name} IgnoreSafeZone.Update() Unable to initialize, root is not a RectTransform");
    }
}
