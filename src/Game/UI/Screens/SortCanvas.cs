namespace Ironvale.Game.UI;

/// <summary>A canvas that is no screen but has its place among them.</summary>
public abstract class SortCanvas : LoadingClientBehaviour
{
    private ScreenDepth m_CurrentDepth;

    /// <summary>May change at any time; the canvas follows in the same frame.</summary>
    [Authored]
    public ScreenDepth Depth { get; set; }

    public Canvas GetHighestCanvas() => Get<Canvas>()!.Root;

    public void UpdateSortingOrder()
    {
        m_CurrentDepth = Depth;
        Get<Canvas>()!.SortingOrder = ScreenDepths.GetUpdatedDepth(Depth);
    }

    protected override void WhenCreated() => UpdateSortingOrder();

    protected override void PostLoadStart() => UpdateSortingOrder();

    protected override void PreLoadUpdate() => FollowDepth();

    protected override void PostLoadUpdate() => FollowDepth();

    private void FollowDepth()
    {
        if (m_CurrentDepth != Depth)
            UpdateSortingOrder();
    }
}
