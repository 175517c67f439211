namespace Ironvale.Game.Developer;

/// <summary>Gives the sign to begin as soon as everything in the scene has loaded, as a change of modes does.</summary>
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
