namespace Ironvale.Game.SM;

/// <summary>Destroys a part of the model at its start time, or earlier if the state is left.</summary>
public sealed class DestroyTrack : Track
{
    public enum Target
    {
        This,
        Parent,
        Top,
        JointInChildren,
    }

    public Target m_Search;
    public string m_JointName = "";

    public void Destroy() => World.Destroy(Find()?.Object);

    protected override bool HasEndEvent() => false;

    protected override void OnStart() => Destroy();

    protected override void OnCancelled() => Destroy();

    private Transform? Find() => !m_Root.Exists() ? null : m_Search switch
    {
        Target.Parent => m_Root.Parent,
        Target.Top => m_Root.Root,
        Target.JointInChildren => m_Root.FindDeep(m_JointName),
        _ => m_Root,
    };
}
