namespace Ironvale.Game;

/// <summary>Hides the game's own UI while its object is active. The tutorial's canvases and those that outlive scenes stay.</summary>
public sealed class SkitCurtain : Behaviour
{
    private List<Canvas> m_Hidden = [];

    protected override void WhenEnabled()
    {
        Transform? tutorial = TutorialChunkPlayer.Get()?.Transform;
        m_Hidden = World.All<Canvas>().FindAll(canvas => canvas.Enabled && canvas.Object.Scene != Scenes.Persistent
            && !canvas.Transform.IsBelow(Transform) && (tutorial == null || !canvas.Transform.IsBelow(tutorial)));
        SetShown(false);
    }

    protected override void WhenDisabled() => SetShown(true);

    /// <summary>The bars over buildings show themselves anew in each frame.</summary>
    protected override void AfterFrame() => SetShown(false);

    private void SetShown(bool shown)
    {
        foreach (Canvas canvas in m_Hidden.Where(static canvas => canvas.Exists()))
            canvas.Enabled = shown;
    }
}
