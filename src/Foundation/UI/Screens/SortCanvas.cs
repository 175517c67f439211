namespace Ironvale.Game.UI;

/// <summary>A canvas that is not a screen but is sorted among them.</summary>
public class SortCanvas : LoadingClientBehaviour
{
    private ScreenDepth m_CurrentDepth;
    private bool m_NeedsCamera;

    /// <summary>May be changed at any time; takes effect in the same frame.</summary>
    [Authored]
    public ScreenDepth Depth { get; set; }

    /// <summary>Restricts it to the middle of very wide windows.</summary>
    [Authored]
    public bool RegisterWithSafeZone { get; private set; }

    public Canvas GetHighestCanvas() => Get<Canvas>()!.Root;

    /// <summary>Layers from the loading screen up use no camera, so they stay visible while a scene loads.</summary>
    public void UpdateSortingOrder()
    {
        Canvas canvas = Get<Canvas>()!;
        m_CurrentDepth = Depth;
        canvas.SortingOrder = ScreenDepths.GetUpdatedDepth(Depth);
        if (Depth >= ScreenDepth.LoadingScreenBG || canvas.Mode == CanvasMode.World)
            return;
        m_NeedsCamera = true;
        canvas.Mode = CanvasMode.Camera;
    }

    protected override void WhenCreated() => UpdateSortingOrder();

    protected override void PreLoadUpdate() => FollowDepth();

    protected override void PostLoadStart()
    {
        UpdateSortingOrder();
        FindCamera();
        if (RegisterWithSafeZone)
            ScreenManager.Get().SetSafeZones((RectTransform)Transform);
    }

    protected override void PostLoadUpdate()
    {
        FindCamera();
        FollowDepth();
    }

    private void FollowDepth()
    {
        if (m_CurrentDepth != Depth)
            UpdateSortingOrder();
    }

    private void FindCamera()
    {
        if (m_NeedsCamera && !Get<Canvas>()!.Camera.Exists() && ScreenManager.Exists())
            ScreenManager.Get().FindCamera(Get<Canvas>()!);
    }
}
