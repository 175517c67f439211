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
        m_Hidden.ForEach(static canvas => canvas.Enabled = false);
    }

    protected override void WhenDisabled()
    {
        foreach (Canvas canvas in m_Hidden.Where(static canvas => canvas.Exists()))
            canvas.Enabled = true;
    }
}
