namespace Ironvale.Game;

/// <summary>Base of the behaviours that turn their object by a camera every frame.</summary>
public abstract class CameraBillboard : Behaviour
{
    /// <summary>Empty takes the main camera.</summary>
    public Transform? m_Camera;

    /// <summary>After the camera and all that may carry the object: a sign that then turned with its unit would lean.</summary>
    public override int Order => 205;

    protected abstract void Turn(Transform camera);

    protected override void AfterFrame()
    {
        if (!m_Camera.Exists())
            m_Camera = Camera.Main?.Transform;
        if (m_Camera != null)
            Turn(m_Camera);
    }
}
