namespace Ironvale.Game.Developer;

/// <summary>Triggers the post-load start once everything in the scene has loaded, as a mode change does.</summary>
internal sealed class LoadingEnd : Behaviour
{
    public Action? Started { get; set; }

    protected override void EachFrame()
    {
        if (!LoadingManager.Get().IsDoneLoading || Time.FrameCount < 3)
            return;
        LoadingManager.Get().RequestPostLoadStart();
        Started?.Invoke();
        World.Destroy(Object);
    }
}
