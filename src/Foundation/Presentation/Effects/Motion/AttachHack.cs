namespace Ironvale.Game;

/// <summary>Follows another object without being its child, so it inherits neither its scale nor its destruction.</summary>
public sealed class AttachHack : Behaviour
{
    [Authored] private Transform? m_Parent;

    public override int Order => -200;

    public static void Attach(SceneObject child, Transform parent) => (child.Get<AttachHack>() ?? child.Add<AttachHack>()).SetParent(parent);

    public void SetParent(Transform? parent)
    {
        m_Parent = parent;
        Transform.SetParent(null);
        Follow();
    }

    protected override void WhenCreated() => SetParent(m_Parent);

    protected override void AfterFrame() => Follow();

    private void Follow()
    {
        if (m_Parent.Exists())
        {
            Transform.Position = m_Parent.Position;
            Transform.Rotation = m_Parent.Rotation;
        }
    }
}
