namespace Ironvale.Game;

/// <summary>Base of the behaviours that turn their object by a camera every frame.</summary>
public abstract class CameraBillboard : Behaviour
{
    /// <summary>Empty takes the main camera.</summary>
    public Transform? m_Camera;

    protected abstract void Turn(Transform camera);

    protected override void EachFrame()
    {
        if (!m_Camera.Exists())
            m_Camera = Camera.Main?.Transform;
        if (m_Camera != null)
            Turn(m_Camera);
    }
}
